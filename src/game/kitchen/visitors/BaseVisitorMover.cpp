/*
 * Holds what the walks in and out share: one sequence for the way and one for the bobbing. PickUp
 * has to come first, as it renews both and hangs the visitor under this object; derived movers
 * then fill them. Pausing, stopping and the time scale act on both, so steps and walk stay
 * together.
 */
#include "game/kitchen/visitors/BaseVisitorMover.h"

#include "engine/motion/TransformTweens.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseVisitorMover, "Rerorod.Kitchen.Visitor.BaseVisitorMover") {
    type.base<Engine::Component>();
}

void BaseVisitorMover::Init(int32_t stepCount, float moveYDistance, float distance, Engine::Ease walkEase) {
    StepCount = stepCount;
    MoveYDistance = moveYDistance;
    Distance = distance;
    WalkEase = std::move(walkEase);
}

void BaseVisitorMover::SetupTimeScale(float timeScale) {
    WalkSequence.SetTimeScale(timeScale);
    StepSequence.SetTimeScale(timeScale);
}

void BaseVisitorMover::Pause() {
    WalkSequence.Pause();
    StepSequence.Pause();
}

void BaseVisitorMover::Resume() {
    WalkSequence.Play();
    StepSequence.Play();
}

void BaseVisitorMover::Stop() {
    WalkSequence.Kill();
    StepSequence.Kill();
}

void BaseVisitorMover::PickUp(VisitorViewPoolItem& visitor, Engine::Vector3 start) {
    // Before the move: a walk that is cut short jumps to its end.
    WalkSequence = TweenHelper::ReplaceSequence(this, WalkSequence);
    StepSequence = TweenHelper::ReplaceSequence(this, StepSequence);
    // The walk moves this object and the steps move the visitor within it, so the two do not fight
    // over one position.
    Owner().Transform.SetLocalPosition(start);
    MakeTransformChild(&Owner(), visitor.Owner());
}

void BaseVisitorMover::AppendSteps(VisitorViewPoolItem& visitor, float firstY, float secondY,
                                   float duration) {
    // Each step has two moves, so a duration of 3 with StepCount 2 gives four moves of 0.75. A
    // StepCount of 0 appends nothing and never divides.
    for (int32_t step = 0; step < StepCount; ++step) {
        for (const float y : {firstY, secondY})
            StepSequence.Append(Engine::MoveTo(visitor.Owner(), Engine::Coordinate::Y, y,
                                               duration / static_cast<float>(2 * StepCount),
                                               Engine::Space::Local));
    }
}

}  // namespace Rerorod
