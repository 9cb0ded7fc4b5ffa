/*
 * Plays tweens in a world whose clock is moved by hand and compares positions, scales and
 * callbacks at chosen moments. The first and last cases deal with the life of a sequence held in a
 * field: replaced, completed, stopped, or overwritten by its own callback. The others check where
 * flights, followers and effects end. Run goes slightly past the nominal duration wherever an
 * exact end value is compared.
 */
#include <doctest/doctest.h>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/Configs.h"
#include "game/basics/motion/TweenHelper.h"

using namespace Rerorod;
using Engine::SceneObject;
using Engine::Sequence;
using Engine::Vector3;

TEST_CASE("a view replaces and resets its animation") {
    Engine::World world;
    const auto view = SceneObject::Create("View");
    int calls = 0;
    // Hands the old sequence in and stores the new one in the same variable, as a view does with
    // its field.
    const auto begin = [&](Sequence& sequence) {
        sequence = TweenHelper::ReplaceSequence(view, sequence);
        sequence.Append(MoveTo(*view, {10, 0}, 1));
        sequence.AppendCallback([&] { ++calls; });
    };

    Sequence sequence;
    begin(sequence);
    const Sequence first = sequence;
    begin(sequence);
    // Replacing finishes the old move, so the view is already at 10 although no time has passed,
    // but the callback of the old sequence is not called.
    CHECK_FALSE(first.IsActive());
    CHECK(calls == 0);
    CHECK(view->Transform.GetPosition() == Vector3(10, 0));

    // With both flags set the sequence is completed and its callback runs. Repeating the call on
    // an ended sequence must not run it twice.
    TweenHelper::ResetSequence(sequence, true, true);
    CHECK(calls == 1);
    TweenHelper::ResetSequence(sequence, true, true);  // has ended
    CHECK(calls == 1);

    view->Transform.SetPosition({0, 0});
    begin(sequence);
    world.Run(0.5);
    // Without completion the view stays where half a second has brought it, short of the target.
    TweenHelper::ResetSequence(sequence, false);
    CHECK(view->Transform.GetPosition().X < 9);

    Configs::Current().EnableTweenLogs = true;
    world.SetActiveScene(*world.OpenScene("Start"));
    CHECK(TweenHelper::CreateSequence(view).Id() == "'View' (from 'Start')");
    Configs::Current().EnableTweenLogs = false;
}

TEST_CASE("items fly to their target") {
    Engine::World world;
    const auto item = SceneObject::Create("Item"), end = SceneObject::Create("End"),
               middle = SceneObject::Create("Middle");
    end->Transform.SetPosition({100, 0});
    end->Transform.LocalScale = {2, 2, 1};
    middle->Transform.SetPosition({50, 80});

    const Sequence flight = TweenHelper::CreateSequence(item);
    flight.AppendInterval(1);
    TweenHelper::SendItemTo(flight, *item, *end, middle.Get(), 2);
    // The flight follows an interval of 1 and is given 2, and the whole lasts 2 seconds, not 3.
    CHECK(flight.Duration() == doctest::Approx(2));
    world.Run(1.4);
    // Start and end both lie at height 0, so any height comes from the middle point at 80.
    CHECK(item->Transform.GetPosition().Y > 20);
    world.Run(0.7);
    CHECK(item->Transform.GetPosition() == Vector3(100, 0));
    CHECK(item->Transform.LocalScale == Vector3(2, 2, 1));

    item->Transform.SetPosition({0, 0});
    const Sequence second = TweenHelper::CreateSequence(item);
    TweenHelper::SendItemToInsert(second, *item, *end, nullptr, 0.3);
    // Inserted at 0.3, the flight takes the remaining 0.5 seconds; a null middle point is
    // accepted.
    CHECK(second.Duration() == doctest::Approx(0.8));
}

TEST_CASE("an object keeps up with a target that moves") {
    // The goal (5, 7) is relative to the target. The target jumps to (50, 50) halfway, so the end
    // is (55, 57) and not the (5, 7) valid at the start. The variants for one axis leave the other
    // coordinate at its initial 1 or 2.
    const struct {
        Engine::Tween (*Move)(SceneObject&, const Engine::Ref<SceneObject>&, Vector3, double);
        Vector3 End;
    } cases[] = {
        {&TweenHelper::DOMoveInTargetLocalSpace, {55, 57}},
        {&TweenHelper::DOMoveXInTargetLocalSpace, {55, 2}},
        {&TweenHelper::DOMoveYInTargetLocalSpace, {1, 57}},
    };
    for (const auto& [move, end] : cases) {
        Engine::World world;
        const auto moved = SceneObject::Create("Moved"), target = SceneObject::Create("Target");
        moved->Transform.SetPosition({1, 2});
        move(*moved, target, {5, 7}, 1);
        world.Run(0.5);
        target->Transform.SetPosition({50, 50});
        world.Run(0.6);
        CHECK(moved->Transform.GetPosition() == end);
    }
}

TEST_CASE("effects leave things as they were") {
    Engine::World world;
    const auto object = SceneObject::Create("Object");
    object->Transform.LocalScale = {2, 2, 1};
    Sequence shake;
    AnimationKitchenUtils::PlayShakeAnim(shake, *object);
    const Sequence first = shake;
    world.Run(0.1);
    CHECK(object->Transform.LocalScale.X > 2);
    AnimationKitchenUtils::PlayShakeAnim(shake, *object);
    // A call during a running shake keeps that shake. Starting anew from the enlarged scale would
    // make the enlargement permanent.
    CHECK(shake == first);
    world.Run(0.4);
    CHECK(object->Transform.LocalScale == Vector3(2, 2, 1));
    AnimationKitchenUtils::PlayShakeAnim(shake, *object);
    CHECK(shake.IsPlaying());

    const auto effect = SceneObject::Create("Effect");
    const auto group = effect->AddComponent<Engine::CanvasGroup>();
    effect->SetActive(false);
    // Switches the inactive object on, raises it by 30 while it fades, and switches it off again
    // between 1.5 and 2.1 seconds.
    TweenHelper::DoRewardEffect(*effect, 30);
    world.Run(1.5);
    CHECK(effect->Transform.GetPosition() == Vector3(0, 30));
    CHECK(group->Alpha < 1);
    CHECK(effect->IsActive());
    world.Run(0.6);
    CHECK_FALSE(effect->IsActive());
}

TEST_CASE("a sequence that a completed one puts in its place goes on") {
    Engine::World world;
    const auto view = SceneObject::Create("View");
    Sequence field = TweenHelper::CreateSequence(view);
    // The callback writes to the variable that ResetSequence is working on, so the reset must not
    // clear or stop what it finds there after completing the old sequence.
    field.AppendInterval(1).AppendCallback([&] { field = MoveTo(*view, {10, 0}, 1); });
    TweenHelper::ResetSequence(field, true, true);
    CHECK(field.IsActive());
    TweenHelper::CheckSequences();
    // The replacement has had no time to run, so it is CheckSequences that ended it.
    CHECK_FALSE(field.IsActive());
}
