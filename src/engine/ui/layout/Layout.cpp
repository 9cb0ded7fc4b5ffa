/*
 * Keeps the list of enabled layout controllers and lets them arrange their objects in a fixed
 * order, from the outside in, first all widths and then all heights. Controllers enter and leave
 * the list as they are enabled and disabled. A part of the tree can also be arranged at once, with
 * or without making its controllers forget what they know. The size an object wants is gathered
 * here from its components, for controllers to ask about.
 */
#include "engine/ui/layout/Layout.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/LayoutController.h"
#include "engine/ui/layout/LayoutElement.h"

namespace Engine {

DESCRIBE_ENUM(Axis, "Engine.Axis", X, Y)

DESCRIBE(LayoutController, "Engine.LayoutController") {
    type.base<Component>();
}

Layout::Layout() {
    World::Get().OnPhase(FramePhase::Layout, {this, &Layout::Run});
}

void LayoutController::OnEnable() {
    // What it remembers from before it was disabled may no longer hold.
    Forget();
    World::Get().Part<Layout>()._controllers.push_back(this);
}

void LayoutController::OnDisable() {
    std::erase(World::Get().Part<Layout>()._controllers, this);
}

void Layout::RebuildNow(const Ref<SceneObject>& object) {
    const auto controllers = World::Get().Part<Layout>().Within(*object);
    // All of them forget before the first one arranges. Refreshing skips this step and leaves
    // their memory as it is.
    for (LayoutController* controller : controllers) controller->Forget();
    Arrange(controllers);
}

void Layout::Refresh(const Ref<SceneObject>& object) {
    Arrange(World::Get().Part<Layout>().Within(*object));
}

std::vector<LayoutController*> Layout::Within(const SceneObject& object) const {
    // Filters a copy, so the list of registered controllers stays whole.
    std::vector<LayoutController*> controllers = _controllers;
    std::erase_if(controllers, [&](const LayoutController* c) { return !c->Owner().IsInside(object); });
    return controllers;
}

void Layout::Arrange(const std::vector<LayoutController*>& controllers) {
    struct Turn {
        int Order;
        LayoutController* Controller;
    };
    std::vector<Turn> turns;
    for (LayoutController* controller : controllers) {
        int depth = 0;
        for (Ref<SceneObject> o = controller->Owner().Parent(); o; o = o->Parent()) ++depth;
        // Parents come before children, and on one object whatever sizes it comes before whatever
        // fills it. A root's fitter gets 0, its group 1, a child's fitter 2 and the child's group
        // 3.
        turns.push_back({2 * depth + !controller->SizesOwnObject(), controller});
    }
    // Stable, so controllers with equal order keep the sequence in which they were enabled.
    std::stable_sort(turns.begin(), turns.end(),
                     [](const Turn& a, const Turn& b) { return a.Order < b.Order; });

    // Widths have to be final in the whole tree before any height, as wrapped text grows taller in
    // a narrower object.
    for (const Axis axis : {Axis::X, Axis::Y}) {
        for (const Turn& turn : turns) Guard([&] { turn.Controller->Arrange(axis); });
    }
}

LayoutSize Layout::SizeOf(const SceneObject& object, Axis axis) {
    LayoutSize size;
    const LayoutElement* wish = nullptr;
    for (const Ref<Component>& component : object.GetComponents<Component>()) {
        if (!component->IsRunning()) continue;
        if (const auto* graphic = dynamic_cast<const Graphic*>(component.Get())) {
            Vector2 wanted = graphic->PreferredSize();
            const float width = object.Transform.GetSize().X;
            // A text that would like 300 in an object 200 wide is measured again at 200, which
            // gives its height with the line breaks.
            if (axis == Axis::Y && wanted.X > width) wanted = graphic->PreferredSize(width);
            size.Preferred = std::max(size.Preferred, On(axis, wanted));
        } else if (const auto* element = dynamic_cast<const LayoutElement*>(component.Get())) {
            // Kept for after the loop, since it changes the combined result and must not depend on
            // the order of components. If there are several, the last one counts.
            wish = element;
        } else if (const auto* other = dynamic_cast<const ILayoutElement*>(component.Get())) {
            const LayoutSize wanted = other->GetLayoutSize(axis);
            size = {std::max(size.Min, wanted.Min), std::max(size.Preferred, wanted.Preferred),
                    std::max(size.Flexible, wanted.Flexible)};
        }
    }
    if (wish) size = wish->Change(size, axis);
    // A minimum of 80 lifts a preferred size of 50 to 80, also after the element's changes.
    size.Preferred = std::max(size.Preferred, size.Min);
    return size;
}

}  // namespace Engine
