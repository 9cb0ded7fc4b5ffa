/*
 * Flattens the object tree into a list of graphics from back to front, then draws it or searches
 * it for taps. Build walks the scenes with a scope that passes place, opacity, clip and sorting
 * down the tree, and collects items in runs, which are sorted as wholes. Paint reads the result
 * forwards, GraphicsAt backwards. Both work with the places, opacities and clips of the last
 * Build, so that has to come first and again after changes.
 */
#include "engine/ui/DrawList.h"

#include <algorithm>
#include <numeric>

#include "engine/graphics/Renderer.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/SortingGroup.h"

namespace Engine {

namespace {

Rect Intersect(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.X, b.X), std::max(a.Y, b.Y)};
    const Vector2 max{std::min(a.XMax(), b.XMax()), std::min(a.YMax(), b.YMax())};
    // Rectangles that do not meet give an empty one: 0 to 2 and 5 to 8 would have the width -3,
    // which becomes 0.
    return {min.X, min.Y, std::max(max.X - min.X, 0.f), std::max(max.Y - min.Y, 0.f)};
}

Rect Apply(const Matrix& place, const Rect& rect) {
    // Two opposite corners are enough for a place that moves, scales or mirrors. Mirroring swaps
    // them, hence the minimum and the absolute size: 0 to 2 scaled by -1 gives X = -2 and width 2.
    const Vector2 a = place.Apply(rect.Min()), b = place.Apply(rect.Max());
    return {std::min(a.X, b.X), std::min(a.Y, b.Y), std::abs(a.X - b.X), std::abs(a.Y - b.Y)};
}

}  // namespace

void DrawList::Build(const World& world) {
    _unsorted.clear();
    // Its index, 0, also tells Add that a scope has no run to draw in yet.
    _runs.assign(1, {});  // the group of all
    for (const auto& scene : world.Scenes()) Add(*scene);
    Add(const_cast<World&>(world).PersistentScene());
    Sort();
}

void DrawList::Add(const Scene& scene) {
    for (size_t i = 0; i < scene.Root().ChildCount(); ++i) Add(*scene.Root().Child(i), {});
}

void DrawList::Add(const SceneObject& object, const Scope& parent) {
    if (!object.IsActive()) return;
    // A copy, so that what this object changes reaches its children but not its siblings.
    Scope scope = parent;
    scope.Place = parent.Place * object.Transform.LocalToParent();
    scope.Z += object.Transform.Z;

    // What changes the scope counts for all graphics of the object, whichever was added first.
    _graphics.clear();
    for (const std::shared_ptr<Component>& owned : object.Components()) {
        Component* component = owned.get();
        if (!component->IsRunning()) {
            // A canvas that is not running hides its object and everything below; other stopped
            // components are merely passed over.
            if (dynamic_cast<Canvas*>(component)) return;
        } else if (auto* graphic = dynamic_cast<Graphic*>(component)) {
            _graphics.push_back(graphic);
        } else if (const auto* canvas = dynamic_cast<Canvas*>(component)) {
            const bool isRoot = !scope.Root;
            if (isRoot) scope.Root = canvas;
            // The root is set before this, because AddRun stores it in the run. An inner canvas
            // without OverrideSorting adds no run, and its widgets stay in the one around it.
            if (isRoot || canvas->OverrideSorting) scope.Run = AddRun(*canvas, object, scope);
        } else if (const auto* group = dynamic_cast<CanvasGroup*>(component)) {
            // Only opacity and the catching of taps matter here, so Interactable goes in as true
            // and its result is not used.
            const CanvasGroup::State state = group->Inside({scope.Alpha, true, scope.CatchesTaps});
            scope.Alpha = state.Alpha;
            scope.CatchesTaps = state.BlocksInput;
        } else if (dynamic_cast<RectMask*>(component)) {
            // Clips are kept in the space of the world or screen canvas, not of the object, so
            // that nested masks can be intersected.
            const Rect area = Apply(scope.Place, object.Transform.GetRect());
            scope.Clip = scope.Clip ? Intersect(*scope.Clip, area) : area;
        } else if (const auto* sorted = dynamic_cast<SortingGroup*>(component)) {
            // The new run is still a member of the group around it; only what follows in this
            // scope becomes a member of the new one.
            scope.Run = scope.Group = AddRun(*sorted, object, scope);
        }
    }
    // Has to end before the children are visited, since their calls clear and refill the same
    // _graphics.
    for (Graphic* graphic : _graphics) {
        const auto* sorting = dynamic_cast<Sortable*>(graphic);
        // A plain graphic outside any canvas or group opens a run with default sorting. It stays
        // in the scope, so the object's other plain graphics and those below share it.
        if (!sorting && scope.Run == 0) scope.Run = AddRun(Sortable(), object, scope);
        const size_t run = sorting ? AddRun(*sorting, object, scope) : scope.Run;
        _unsorted.push_back({graphic, scope.Place, scope.Alpha, scope.Clip, scope.CatchesTaps, run});
    }
    for (size_t i = 0; i < object.ChildCount(); ++i) Add(*object.Child(i), scope);
}

size_t DrawList::AddRun(const Sortable& sorting, const SceneObject& owner, const Scope& scope) {
    // Under a canvas Z counts as 0, so there only layer, order and the place in the tree decide.
    _runs.push_back({sorting.SortingLayer, sorting.SortingOrder, scope.Root ? 0 : scope.Z, scope.Group,
                     _runs[scope.Group].Depth + 1, &owner, scope.Root, 0});
    return _runs.size() - 1;
}

bool DrawList::IsBehind(size_t a, size_t b) const {
    // Members of different groups stand where their groups do; a group's own widgets lie behind its members.
    const int depthA = _runs[a].Depth, depthB = _runs[b].Depth;
    // Lifts the deeper run to the depth of the other. Say a group of order 5 has a member of order
    // -1, and a run of order 0 stands outside: the member is compared as its group, 5 against 0,
    // and lies in front.
    size_t first = a, second = b;
    while (_runs[first].Depth > depthB) first = _runs[first].Group;
    while (_runs[second].Depth > depthA) second = _runs[second].Group;
    // One contains the other, or both are the same run. The strict comparison makes a run not lie
    // behind itself, as std::sort demands.
    if (first == second) return depthA < depthB;
    // Both are equally deep now, so they climb in step until they are members of one group, at the
    // latest that of all.
    while (_runs[first].Group != _runs[second].Group) {
        first = _runs[first].Group;
        second = _runs[second].Group;
    }
    const Run &x = _runs[first], &y = _runs[second];
    if (x.Layer != y.Layer) return x.Layer < y.Layer;
    if (x.Order != y.Order) return x.Order < y.Order;
    // A larger Z is farther away. If all else is equal, the run added first lies behind, which
    // leaves no ties and keeps the order of the tree.
    if (x.Z != y.Z) return x.Z > y.Z;
    return first < second;
}

void DrawList::Sort() {
    std::vector<size_t> order(_runs.size());
    std::iota(order.begin(), order.end(), 0);
    std::sort(order.begin(), order.end(), [&](size_t a, size_t b) { return IsBehind(a, b); });
    for (size_t i = 0; i < order.size(); ++i) _runs[order[i]].Rank = i;

    // Each run's items follow each other, as they were found.
    std::vector<size_t> places(_runs.size() + 1);
    // Counts the items of each rank one place further on, so that the sums below become the
    // starts: counts of 0, 2 and 3 turn into starts at 0, 0 and 2.
    for (const Item& item : _unsorted) ++places[_runs[item.Run].Rank + 1];
    std::partial_sum(places.begin(), places.end(), places.begin());
    _items.resize(_unsorted.size());
    // Each start moves on as it is used, so items of one run keep the order in which Add found
    // them.
    for (const Item& item : _unsorted) _items[places[_runs[item.Run].Rank]++] = item;
}

bool DrawList::IsSeenBy(const Item& item, const Camera* camera) const {
    const Run& run = _runs[item.Run];
    const bool isOfScreen = run.Root && run.Root->Space == CanvasSpace::Screen;
    // A screen canvas shows only through its own camera; a null camera stands for the pass over
    // all cameras, and so matches canvases without one.
    if (isOfScreen && run.Root->WorldCamera.Get() != camera) return false;
    if (!camera) return isOfScreen;
    // The layer is that of the root canvas or of the object that opened the run, not of the single
    // graphic. The answer is thus the same for a whole run, and Paint asks once for each.
    return camera->Sees(isOfScreen ? run.Root->Owner() : *run.Owner);
}

void DrawList::Paint(Renderer& renderer, const Camera* camera) const {
    const Item* last = nullptr;
    bool isSeen = false;
    std::optional<Rect> clip;
    for (const Item& item : _items) {
        if (!last || last->Run != item.Run) isSeen = IsSeenBy(item, camera);
        last = &item;
        if (!isSeen) continue;
        const Color tint = item.Graphic->Tint();
        if (item.Opacity * tint.A <= 0) continue;
        // Neighbours with the same clip share one call. As the comparison starts without a clip,
        // the renderer has to arrive without one too.
        if (clip != item.Clip) renderer.SetClip(clip = item.Clip);
        // A graphic that throws is reported, and the rest are still drawn.
        try {
            item.Graphic->Paint({renderer, item.Place, item.Opacity, tint});
        } catch (...) {
            Console::Exception(Runtime::ExceptionPtr::Current());
        }
    }
}

// Every filter on the graphic's object and above it has to agree; one refusal is enough. They are
// asked in pixels of the screen, not in the graphic's own space.
static bool IsAccepted(const Graphic& graphic, Vector2 pixel) {
    for (const SceneObject* object = &graphic.Owner(); object; object = object->Parent().Get()) {
        for (const Ref<HitFilter>& filter : object->GetComponents<HitFilter>()) {
            if (!filter->Accepts(pixel)) return false;
        }
    }
    return true;
}

std::vector<Ref<Graphic>> DrawList::GraphicsAt(Vector2 pixel) const {
    std::vector<Camera*> viewers = Camera::All();
    // Null stands for the canvases over all cameras. It goes last because the loop runs backwards:
    // those come first, then the cameras from the one that draws last.
    viewers.push_back(nullptr);

    std::vector<Ref<Graphic>> found;
    for (auto viewer = viewers.rbegin(); viewer != viewers.rend(); ++viewer) {
        const Camera* camera = *viewer;
        // What a camera draws on a texture is not on the screen, so no tap reaches it this way.
        if (camera && (camera->Target || !camera->PixelRect().Contains(pixel))) continue;
        // In the space of the items' places and clips, as this viewer sees it.
        const Vector2 point = camera ? camera->ScreenToWorld(pixel) : pixel;
        for (auto item = _items.rbegin(); item != _items.rend(); ++item) {
            const Graphic& graphic = *item->Graphic;
            // A place without a determinant has no inverse to bring the point into the graphic's
            // own space. These tests also spare most items the search through the filters.
            if (!graphic.RaycastTarget || !item->CatchesTaps || item->Place.Determinant() == 0 ||
                (item->Clip && !item->Clip->Contains(point)) || !IsSeenBy(*item, camera)) {
                continue;
            }
            const bool isScaledAway = item->Place.A * item->Place.D == item->Place.B * item->Place.C;
            if (!isScaledAway && graphic.Catches(item->Place.Inverse().Apply(point)) &&
                IsAccepted(graphic, pixel))
                found.emplace_back(item->Graphic);
        }
    }
    return found;
}

std::vector<Ref<Graphic>> GraphicsAt(Vector2 pixel) {
    // Builds a list of its own, so the answer fits the tree as it is now, at the cost of a walk
    // through the whole world for each call.
    DrawList list;
    list.Build(World::Get());
    return list.GraphicsAt(pixel);
}

}  // namespace Engine
