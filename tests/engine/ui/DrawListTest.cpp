/*
 * Checks the order in which graphics are drawn and the order in which a tap finds them, which runs
 * the other way, from front to back. The helpers build small trees in the current world and turn
 * lists of graphics into names, so an expectation reads as one string with a space after every
 * name. DrawingOrder builds a fresh list on every call and so shows changes without a step of the
 * world.
 */
#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/HoleOverlay.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/SortingGroup.h"
#include "engine/ui/SpriteRenderer.h"

using namespace Engine;

namespace {

Ref<SceneObject> Add(std::string name, const Ref<SceneObject>& parent = nullptr, Vector2 size = {100, 100}) {
    const auto object = SceneObject::Create(std::move(name), parent);
    object->Transform.SetSize(size);
    return object;
}

Ref<Image> AddImage(std::string name, const Ref<SceneObject>& parent, Vector2 size = {100, 100}) {
    return Add(std::move(name), parent, size)->AddComponent<Image>();
}

// T has to have a SortingLayer and a SortingOrder, as Canvas, SpriteRenderer and SortingGroup do.
template <class T>
Ref<T> AddSorted(std::string name, SortingLayer layer, int order, const Ref<SceneObject>& parent = nullptr) {
    const auto component = Add(std::move(name), parent)->AddComponent<T>();
    component->SortingLayer = layer;
    component->SortingOrder = order;
    return component;
}

std::string Names(const std::vector<Ref<Graphic>>& graphics) {
    std::string names;
    for (const auto& graphic : graphics) names += graphic->Owner().Name + " ";
    return names;
}

std::string DrawingOrder(const World& world) {
    DrawList list;
    list.Build(world);
    std::vector<Ref<Graphic>> graphics;
    for (const DrawList::Item& item : list.Items()) graphics.emplace_back(item.Graphic);
    return Names(graphics);
}

}  // namespace

TEST_CASE("one order of drawing holds for everything: layer, order, then the tree") {
    World world;
    const auto canvas = AddSorted<Canvas>("Canvas", "UI", 0);
    const Ref<SceneObject> root = &canvas->Owner();
    AddImage("a", root);
    const auto nested = AddSorted<Canvas>("Nested", "UI", 5, root);
    AddImage("over", &nested->Owner());
    AddImage("b", root);
    // The layer outweighs the order: -1 in Kitchen/Front still comes after 2 in Default.
    AddSorted<SpriteRenderer>("front", "Kitchen/Front", -1);
    AddSorted<SpriteRenderer>("second", "Default", 2);
    AddSorted<SpriteRenderer>("first", "Default", 1);
    // The group takes its place as a whole at Default 1. Its members are sorted among themselves,
    // so g2 is drawn before far although its own layer is UI/Front.
    const auto group = AddSorted<SortingGroup>("Group", "Default", 1);
    AddSorted<SpriteRenderer>("g2", "UI/Front", 9, &group->Owner());
    AddSorted<SpriteRenderer>("g1", "Default", 9, &group->Owner());
    const auto far = AddSorted<SpriteRenderer>("far", "Default", 2);
    // With layer and order equal to those of second, the greater Z is drawn first, although far
    // was made later.
    far->Owner().Transform.Z = 10;

    CHECK(DrawingOrder(world) == "first g1 g2 far second front a over b ");
    // Until now the nested canvas kept its place in the tree and its order of 5 had no effect; now
    // over is drawn after b.
    nested->OverrideSorting = true;
    CHECK(DrawingOrder(world) == "first g1 g2 far second front a b over ");
    nested->Owner().SetActive(false);
    root->Child(0)->SetAsLastSibling();
    CHECK(DrawingOrder(world) == "first g1 g2 far second front b a ");
    canvas->SetEnabled(false);
    CHECK(DrawingOrder(world) == "first g1 g2 far second front ");
    CHECK(SortingLayer::FromId(SortingLayer("UI").Id()) == SortingLayer("UI"));
}

TEST_CASE("a tap meets the front graphic first, and only what may catch it") {
    World world;
    const auto canvas = Add("Canvas");
    // Without a reference resolution the canvas counts in pixels, so sizes can be compared with
    // taps.
    canvas->AddComponent<Canvas>()->ReferenceResolution = {};
    const auto back = AddImage("back", canvas, {1000, 2000});
    const auto panel = Add("Panel", canvas, {200, 200});
    const auto front = AddImage("front", panel, {400, 400});
    world.Step();
    // 150 to the side lies inside front, which reaches 200 from the middle, but outside the panel,
    // which reaches 100. That is where a mask on the panel makes a difference.
    const Vector2 middle{540, 1170}, beside = middle + Vector2{150, 0};
    const auto at = [](Vector2 pixel) { return Names(GraphicsAt(pixel)); };

    CHECK(at(middle) == "front back ");
    CHECK(at(beside) == "front back ");
    front->Owner().Transform.LocalScale = {};
    CHECK_MESSAGE(at(middle) == "back ", "what is scaled to nothing catches nothing");
    front->Owner().Transform.LocalScale = {1, 1, 1};
    panel->AddComponent<RectMask>();
    CHECK(at(beside) == "back ");
    const auto group = panel->AddComponent<CanvasGroup>();
    group->BlocksInput = false;
    CHECK(at(middle) == "back ");
    group->BlocksInput = true;
    // Front reaches 200 to each side, so a padding of 210 moves one edge 10 past the middle.
    front->RaycastPadding = {210, 0, 0, 0};
    CHECK(at(middle) == "back ");
    front->RaycastPadding = {};
    front->Owner().Transform.LocalScale = {};
    CHECK(at(middle) == "back ");
    front->Owner().Transform.LocalScale = {1, 1, 1};
    back->RaycastTarget = false;
    CHECK(at(middle) == "front ");

    const auto cover = Add("cover", canvas, {1000, 2000})->AddComponent<HoleOverlay>();
    // The last value of a hole tells whether taps go through it. The point 80 above the middle is
    // in the second hole, which spans 75 to 125, and the cover still catches it.
    cover->Holes = {{{0, 0}, {50, 50}, true}, {{0, 100}, {50, 50}, false}};
    CHECK(at(middle) == "front ");
    CHECK(at(middle + Vector2{0, 80}) == "cover front ");

    // A filter on the canvas holds for the graphics below it, so refusing every point leaves
    // nothing to tap.
    struct Nowhere : Component, HitFilter {
        bool Accepts(Vector2) const override { return false; }
    };
    canvas->AddComponent<Nowhere>();
    CHECK(at(middle) == "");
}

TEST_CASE("a canvas over all cameras lies before a camera's canvas, and a camera sees only its layers") {
    World world;
    const auto camera = Add("Camera")->AddComponent<Camera>();
    // Twice 1170 units on 2340 pixels make one unit one pixel.
    camera->OrthographicSize = 1170;
    camera->IsMain = true;
    const auto ofCamera = AddSorted<Canvas>("Windows", "UI/Front", 100);
    ofCamera->WorldCamera = camera;
    AddImage("window", &ofCamera->Owner());
    const auto overlay = AddSorted<Canvas>("Overlay", "Default", 0);
    AddImage("loading", &overlay->Owner());
    const auto inWorld = AddSorted<Canvas>("Bubble", "Default", 0);
    inWorld->Space = CanvasSpace::World;
    inWorld->Owner().Transform.SetPosition({0, 0});
    AddImage("bubble", &inWorld->Owner());
    world.Step();
    CHECK(Names(GraphicsAt({540, 1170})) == "loading window bubble ");

    inWorld->Owner().Layer = "Kitchen";
    // Kitchen is not in the camera's list, so the bubble vanishes, while the window's canvas keeps
    // the layer it had.
    camera->VisibleLayers = {{""}};
    CHECK(Names(GraphicsAt({540, 1170})) == "loading window ");
    // The window goes with its camera; the overlay needs none.
    camera->SetEnabled(false);
    CHECK(Names(GraphicsAt({540, 1170})) == "loading ");
}
