/*
 * Checks how canvases, cameras, groups and the safe area relate the pixels of the screen to the
 * units of widgets. Two tests change the screen of the shared device and put it back at the end,
 * because others count on it: the pixels expected elsewhere belong to a screen of 1080 x 2340.
 */
#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/SafeArea.h"

using namespace Engine;

TEST_CASE("a canvas covers the screen in units of its reference resolution, whatever the screen becomes") {
    World world;
    Screen& screen = Device::Shared().Profile.Screen;
    const Screen before = screen;
    const auto object = SceneObject::Create("Canvas");
    const auto canvas = object->AddComponent<Canvas>();

    struct Case {
        int Width, Height;
        float Match;
        Vector2 Expected;
    };
    // At a match of 0 the width is kept: 1536 units across give 1536 * 2340 / 1080 = 3328 up. At
    // 0.5 the ratios of width and height, 2 and 1, combine to their geometric mean of 1.41421, so
    // 3072 pixels become about 2172 units and 3326 become 2352.
    for (const Case& c :
         {Case{1080, 2340, 1, {3326 * 1080 / 2340.f, 3326}}, Case{1080, 2340, 0, {1536, 3328}},
          Case{1920, 1080, 1, {3326 * 1920 / 1080.f, 3326}},
          Case{3072, 3326, 0.5f, {1536 * 1.41421f, 3326 / 1.41421f}}}) {
        screen.Width = c.Width;
        screen.Height = c.Height;
        canvas->MatchWidthOrHeight = c.Match;
        world.Step();
        CHECK(object->Transform.GetSize().X == doctest::Approx(c.Expected.X));
        CHECK(object->Transform.GetSize().Y == doctest::Approx(c.Expected.Y));
        // Over the screen the world is measured in pixels.
        const Rect area = object->Transform.WorldRect();
        CHECK(area.X == doctest::Approx(0).epsilon(0.01));
        CHECK(area.XMax() == doctest::Approx(c.Width));
        CHECK(area.YMax() == doctest::Approx(c.Height));
    }
    screen = before;
}

TEST_CASE("a canvas of a camera covers what the camera shows, and points lead from pixels to widgets") {
    World world;
    const auto camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    // Half of 3326, so the camera shows as many units as the canvas is high and the canvas keeps a
    // scale of 1.
    camera->OrthographicSize = 1663;
    camera->Owner().Transform.SetPosition({5000, 100});
    const auto object = SceneObject::Create("Windows");
    const auto canvas = object->AddComponent<Canvas>();
    canvas->WorldCamera = camera;
    world.Step();

    CHECK(object->Transform.GetPosition() == Vector3(5000, 100));
    CHECK(object->Transform.LocalScale.X == doctest::Approx(1));
    CHECK(object->Transform.ToLocal(ScreenToWorld(*object, {0, 2340})).Y == doctest::Approx(1663));
    CHECK((WorldToScreen(*object, {5000, 100}) - Vector2{540, 1170}).Length() < 0.01f);

    // The middle half of the width: its centre stays at pixel 540, while 540 of the 1080 pixels
    // count for the aspect.
    camera->Viewport = {0.25f, 0, 0.5f, 1};
    CHECK((camera->WorldToScreen({5000, 100}) - Vector2{540, 1170}).Length() < 0.01f);
    CHECK(camera->Aspect() == doctest::Approx(540 / 2340.f));
}

TEST_CASE("groups add up, but for one that ignores its parents") {
    World world;
    const auto outer = SceneObject::Create("Outer")->AddComponent<CanvasGroup>();
    const auto inner = SceneObject::Create("Inner", &outer->Owner())->AddComponent<CanvasGroup>();
    outer->Alpha = 0.5f;
    outer->Interactable = false;
    inner->Alpha = 0.5f;
    inner->BlocksInput = false;

    // Alpha multiplies, 0.5 * 0.5, and a refusal by either group holds for the inner object.
    CanvasGroup::State state = CanvasGroup::Of(inner->Owner());
    CHECK(state.Alpha == 0.25f);
    CHECK_FALSE(state.Interactable);
    CHECK_FALSE(state.BlocksInput);
    inner->IgnoresParents = true;
    state = CanvasGroup::Of(inner->Owner());
    CHECK(state.Alpha == 0.5f);
    CHECK(state.Interactable);
    inner->SetEnabled(false);
    // A disabled group no longer counts, so its refusal of input is gone.
    CHECK(CanvasGroup::Of(inner->Owner()).BlocksInput);
}

TEST_CASE("the safe area keeps clear of notches") {
    World world;
    Screen& screen = Device::Shared().Profile.Screen;
    const Rect before = screen.SafeArea;
    // 117 pixels off the bottom and as many off the top leave 2106 of 2340, which is 0.9 of the
    // height.
    screen.SafeArea = {0, 117, 1080, 2340 - 234};
    const auto canvas = SceneObject::Create("Canvas");
    canvas->AddComponent<Canvas>();
    const auto panel = SceneObject::Create("Panel", canvas);
    panel->AddComponent<SafeArea>();
    // Without a size of its own the panel takes what its anchors give.
    panel->Transform.SizeDelta = {};
    CHECK(panel->Transform.GetSize().Y == doctest::Approx(3326 * 0.9f));
    screen.SafeArea = before;
}
