/*
 * Plays clips on a small tree and checks what their tracks and events do as the world steps. A
 * track finds its target by child name, with an empty name for the player's own object, and sets a
 * place or a component's member from up to four curves. Play returns a Tween that stays active
 * until the clip is over.
 */
#include <doctest/doctest.h>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"

using namespace Engine;
using doctest::Approx;

TEST_CASE("a clip moves places and described members of named children") {
    World world;
    const ConsoleRecorder console;
    const Ref<SceneObject> root = SceneObject::Create("root");
    const Ref<SceneObject> child = SceneObject::Create("child", root);
    child->Transform.AnchoredPosition = {3, 7};
    const Ref<SkeletonGraphic> graphic = child->AddComponent<SkeletonGraphic>();
    const Ref<ClipPlayer> player = root->AddComponent<ClipPlayer>();
    std::string heard;
    player->OnEvent = [&](const std::string& name) { heard += name + " "; };

    const Curve up = Curve::Lines({{0, 0}, {1, 1}}), wide = Curve::Lines({{0, 0}, {1, 100}});
    player->Clips = {
        {"appear",
         0,
         false,
         {{"child", "position", wide, {}, {}, {}},
          {"child", "SkeletonGraphic.Color", {}, {}, {}, up},
          {"child", "SkeletonGraphic.TimeScale", up, {}, {}, {}},
          {"", "rotation", wide, {}, {}, {}},
          {"gone", "rotation", wide, {}, {}, {}},
          {"child", "SkeletonGraphic.Skin", wide, {}, {}, {}}},
         {{0.5f, "half"}, {1, "end"}}},
        {"spin", 0.5f, true, {{"child", "rotation", wide, {}, {}, {}}}, {{0, "round"}}},
    };
    const Tween playing = player->Play("appear");
    // The two warnings belong to the tracks for the child "gone" and for Skin. The other four
    // tracks still run.
    CHECK(console.Count(ConsoleLevel::Warning) == 2);
    world.Step(0.5);
    // Only the first curve of the position track has keys, so y stays at 7.
    CHECK(child->Transform.AnchoredPosition == Vector2{50, 7});
    CHECK(graphic->Color.A == Approx(0.5));
    CHECK(graphic->TimeScale == Approx(0.5));
    CHECK(root->Transform.Rotation == Approx(50));
    world.Step(0.5);
    CHECK(heard == "half end ");
    CHECK_FALSE(playing.IsActive());

    player->Speed = 2;
    player->Play("spin");
    // At double speed this is 0.75 seconds of a clip 0.5 long, so it stands at 0.25 of its second
    // round. The event at 0 is heard at the start and again at the wrap.
    world.Step(0.375);
    CHECK(child->Transform.Rotation == Approx(25));
    CHECK(heard == "half end round round ");
    player->SetEnabled(false);
    world.Step(0.1);
    CHECK(child->Transform.Rotation == Approx(25));

    const Tween missing = player->Play("nothing");
    CHECK(console.Contains("no clip nothing"));
    // A clip that isn't found still returns a Tween, and that ends with the next step, so whoever
    // waits for it goes on.
    world.Step(0);
    CHECK_FALSE(missing.IsActive());
}
