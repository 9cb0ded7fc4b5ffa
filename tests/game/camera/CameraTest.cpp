#include <doctest/doctest.h>

#include <cmath>

#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "game/common_ui/camera/AspectUtility.h"
#include "game/common_ui/camera/CamData.h"
#include "game/common_ui/camera/CameraScroll.h"
#include "game/common_ui/camera/CameraUtility.h"
#include "game/events/SceneEvents.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector2;

namespace {

/// A camera that shows 1600 x 900 units, on a screen of 16:9.
struct Scene {
    Scene() {
        SetScreen(1600, 900);
        Camera->IsMain = true;
        Camera->OrthographicSize = 450;
    }
    ~Scene() { Engine::Device::Shared() = Engine::Device(); }
    static void SetScreen(int width, int height) {
        Engine::Device::Shared().Profile.Screen = {.Width = width, .Height = height};
    }
    Vector2 Place() const { return Camera->Owner().Transform.GetPosition(); }

    Engine::World World;
    Ref<Engine::Camera> Camera = SceneObject::Create("Camera")->AddComponent<Engine::Camera>();
};

struct ScrollScene : Scene {
    ScrollScene() {
        const auto content = SceneObject::Create("Content");
        content->Transform.SetSize({4600, 1900});
        const auto area = SceneObject::Create("Area");
        area->SetActive(false);
        Scroll = area->AddComponent<CameraScroll>();
        Scroll->Content = content;
        Scroll->InitialPosition = {100, 50};
        area->SetActive(true);
    }
    void Drag(Vector2 delta) {
        Engine::PointerEvent event;
        event.Delta = delta;
        Scroll->OnDrag(event);
        World.Step(0.02);
    }

    Ref<CameraScroll> Scroll;
};

}  // namespace

TEST_CASE("a wide screen gets bars") {
    Scene scene;
    struct Case {
        int Width, Height;
        double Left, Share;
    };
    int changes = 0;
    QL::EventManager::Subscribe<CameraHasChanged>(
        &scene, {&scene, "changes", [&](const CameraHasChanged&) { ++changes; }});
    const auto aspect = scene.Camera->Owner().AddComponent<AspectUtility>();
    aspect->FireEvent = true;
    scene.World.Step();
    for (const Case& test : {Case{1080, 2340, 0, 1}, {2560, 1080, 0.017, 0.966}, {1600, 900, 0, 1}}) {
        CAPTURE(test.Width);
        scene.SetScreen(test.Width, test.Height);
        const int before = changes;
        scene.World.Step();
        CHECK(changes == before);  // it is told when all can have adapted
        scene.World.Step();
        CHECK(changes == before + 1);
        CHECK(scene.Camera->Viewport.X == doctest::Approx(test.Left).epsilon(0.02));
        CHECK(scene.Camera->Viewport.Width == doctest::Approx(test.Share).epsilon(0.001));
    }
    CHECK(changes == 4);
}

TEST_CASE("changes of the camera are noticed") {
    Engine::World world;
    CameraUtility& utility = CameraUtility::Instance();
    int cameras = 0, changes = 0;
    utility.OnCameraChanged.Subscribe(&utility,
                                      {&cameras, "", [&](const Ref<Engine::Camera>&) { ++cameras; }});
    utility.OnCameraParamsChanged.Subscribe(&utility, {&changes, "", [&] { ++changes; }});
    CHECK_FALSE(utility.Camera());
    world.Step();
    CHECK(changes == 0);

    const auto camera = SceneObject::Create("Camera")->AddComponent<Engine::Camera>();
    camera->IsMain = true;
    cameras = 0;
    const auto changesAfter = [&](const std::function<void()>& change) {
        changes = 0;
        change();
        world.Step();
        world.Step();
        return changes;
    };
    CHECK(changesAfter([] {}) == 1);
    CHECK(cameras == 1);
    CHECK(changesAfter([] {}) == 0);
    CHECK(changesAfter([&] { camera->OrthographicSize = 7; }) == 1);
    CHECK(changesAfter([&] { camera->Viewport.Width = 0.5f; }) == 1);
    CHECK(changesAfter([&] { camera->Owner().Transform.SetPosition({1e-6f, 0}); }) == 0);
    CHECK(changesAfter([&] { camera->Owner().Transform.SetPosition({1, 0}); }) == 1);
    camera->Destroy();
    CHECK_FALSE(utility.Camera());
}

TEST_CASE("the player drags the camera, within the world") {
    ScrollScene scene;
    CHECK(scene.Place() == Vector2{100, 50});
    scene.Scroll->OnBeginDrag({});
    scene.Drag({-10, -10});
    CHECK(scene.Place() == Vector2{115, 50});
    scene.Drag({1000, 0});
    CHECK(scene.Place() == Vector2{0, 50});
    scene.Drag({-5000, 0});
    CHECK(scene.Place().X == doctest::Approx(3000));
    CHECK(scene.Scroll->GetNormalizedPosition() == doctest::Approx(1));
    scene.Scroll->SetNormalizedPosition(0.5f);
    CHECK(scene.Place().X == doctest::Approx(1500));

    scene.Scroll->AllowYMoving = true;
    scene.Drag({0, -5000});
    CHECK(scene.Place().Y == 1000);
    scene.Scroll->AllowMoving = false;
    scene.Drag({100, 100});
    CHECK(scene.Place().Y == 1000);

    SUBCASE("a narrow screen can go further to the sides") {
        scene.SetScreen(900, 900);
        scene.Scroll->SetInstantPosition({-9999, 0});
        CHECK(scene.Place().X == doctest::Approx(-350));
        scene.Scroll->SetInstantPosition({9999, 0});
        CHECK(scene.Place().X == doctest::Approx(3350));
    }
    SUBCASE("a world smaller than the screen stands in the middle") {
        scene.Scroll->Content->Transform.SetSize({1000, 500});
        for (const float x : {-10.f, 10.f}) {
            scene.Scroll->SetInstantPosition({x, x});
            CHECK(scene.Place() == Vector2{-300, -200});
        }
    }
}

TEST_CASE("the camera runs on after a drag, and comes to rest") {
    ScrollScene scene;
    scene.Scroll->OnBeginDrag({});
    for (int i = 0; i < 10; ++i) scene.Drag({-20, 0});
    scene.World.Step(0);  // a frame that takes no time says nothing about the speed
    scene.Scroll->OnEndDrag({});
    const float end = scene.Place().X;
    scene.World.Step(0.02);
    const float next = scene.Place().X;
    CHECK(next > end + 10);
    CHECK(next < end + 30);
    scene.World.Run(2);
    const float rest = scene.Place().X;
    CHECK(rest > next);
    scene.World.Run(1);
    CHECK(scene.Place().X == rest);
}

TEST_CASE("events send the camera somewhere") {
    ScrollScene scene;
    scene.Scroll->TargetingOffset = {10, 0};
    const auto fire = [](float x, bool force) { QL::EventManager::Fire(ScrollMoveTo{x, 500, force}); };
    fire(1010, true);
    CHECK(scene.Place() == Vector2{1000, 50});
    fire(2010, false);
    scene.World.Run(0.3);
    CHECK(scene.Place().X > 1100);
    CHECK(scene.Place().X < 1990);
    fire(510, false);  // from where the first one leads
    CHECK(scene.Place().X == 2000);
    scene.World.Run(1);
    CHECK(scene.Place().X == 500);
    fire(810, false);
    scene.World.Run(0.1);
    QL::EventManager::Fire(ScrollStop{});
    CHECK(scene.Place().X == 800);
    fire(910, false);
    CHECK(CameraScroll::Instance() == scene.Scroll);
    scene.Scroll->SetEnabled(false);
    CHECK(scene.Place().X == 900);
    CHECK_FALSE(CameraScroll::Instance());
}

TEST_CASE("a camera that is held moves only by force, until the frame ends") {
    ScrollScene scene;
    scene.Scroll->IsAllowed = false;
    scene.Scroll->SetNormalizedPosition(1);
    CHECK(scene.Place().X == 100);
    scene.Scroll->ForceNormalizedPosition(0.5f);
    scene.Drag({10, 0});
    CHECK(scene.Place().X == 1500);
    scene.Drag({10, 0});
    CHECK(scene.Place().X == 1485);
}

TEST_CASE("a camera's view is measured against one of 16:9") {
    Engine::World world;
    const auto camera = Engine::SceneObject::Create("camera")->AddComponent<Engine::Camera>();
    camera->OrthographicSize = 10;
    const float screen = camera->Aspect();
    for (const auto& [aspect, additionalWidth] : {std::pair(0.5f, -25.5556f), {1.785f, 0}, {2, 4.4444f}}) {
        camera->Viewport.Width = aspect / screen;
        CHECK(Rerorod::CamData(*camera).CameraAdditionalWidth ==
              doctest::Approx(additionalWidth).epsilon(0.001));
    }
}
