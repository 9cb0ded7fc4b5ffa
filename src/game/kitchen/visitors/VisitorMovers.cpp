/*
 * Moves visitors to and from a seat with two sequences per mover: WalkSequence slides the mover's
 * own object, StepSequence bobs the visitor hung beneath it. Play calls PickUp for fresh sequences
 * and the start position, then appends steps and walk, which run over the same time. Callbacks in
 * the walk set the sorting order and report the end.
 */
#include "game/kitchen/visitors/VisitorMovers.h"

#include "engine/motion/TransformTweens.h"
#include "game/basics/TweenHelper.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseVisitorMover, "Rerorod.Kitchen.Visitor.BaseVisitorMover")
{ type.base<Engine::Component>(); }

DESCRIBE(VisitorComeInMover, "Rerorod.Kitchen.Visitor.VisitorComeInMover")
{ type.base<BaseVisitorMover>(); }

DESCRIBE(VisitorComeOutMover, "Rerorod.Kitchen.Visitor.VisitorComeOutMover")
{ type.base<BaseVisitorMover>(); }

// Has to run before Play: until then StepCount and Distance are 0, so there are no steps and the
// way out leads nowhere.
void BaseVisitorMover::Init(int32_t stepCount, float moveYDistance, float distance, Engine::Ease walkEase) {
    StepCount = stepCount;
    MoveYDistance = moveYDistance;
    Distance = distance;
    WalkEase = std::move(walkEase);
}

// Given to both sequences, or the steps would drift from the walk.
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

// Renews both sequences, so nothing of an earlier walk is left when the new one is appended.
void BaseVisitorMover::PickUp(VisitorViewPoolItem& visitor, Engine::Vector3 start) {
    // Before the move: a walk that is cut short jumps to its end.
    WalkSequence = TweenHelper::ReplaceSequence(this, WalkSequence);
    StepSequence = TweenHelper::ReplaceSequence(this, StepSequence);
    Owner().Transform.SetLocalPosition(start);
    MakeTransformChild(&Owner(), visitor.Owner());
}

void BaseVisitorMover::AppendSteps(VisitorViewPoolItem& visitor, float firstY, float secondY,
                                   float duration) {
    // With StepCount 2, heights 50 and 0 and a duration of 4, the visitor rises and falls twice in
    // moves of 1 each.
    for (int32_t step = 0; step < StepCount; ++step) {
        for (const float y : {firstY, secondY})
            StepSequence.Append(Engine::MoveTo(visitor.Owner(), Engine::Coordinate::Y, y,
                                               duration / static_cast<float>(2 * StepCount),
                                               Engine::Space::Local));
    }
}

void VisitorComeInMover::Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft,
                              float duration, std::function<void()> completeAction) {
    const Engine::Ref<VisitorView> view = visitor.View();
    PickUp(visitor, startLocalPosition);
    AppendSteps(visitor, MoveYDistance, 0, duration);
    // The first callback sets the order to -1 for the walk; the later one undoes it before
    // completeAction.
    WalkSequence
        .AppendCallback([view, isLeft] {
            view->Show();
            view->ShowEmotion(VisitorEmotionType::idle, isLeft);
            view->SetSortingOrder(-1);
        })
        .Append(Engine::MoveTo(Owner(), Engine::Coordinate::X, 0, duration, Engine::Space::Local)
                    .SetEase(WalkEase))
        .AppendCallback([view] { view->SetSortingOrder(0); })
        .AppendCallback(std::move(completeAction));
}

// Runs from a callback when the visitor sets off, not when Play is called, so the holder is asked
// at that moment.
static int32_t NextComeOutOrder() {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    return (visitors ? visitors->VisitorsHolder->CalculateComeOutLayerOffset() : 0) -
           VisitorsHolder::MaxComeOutOffset;
}

void VisitorComeOutMover::Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft,
                               float duration, std::function<void()> completeAction) {
    constexpr double farewell = 1.5;  // seconds
    const Engine::Ref<VisitorView> view = visitor.View();
    // Left visitors go on to a greater X and right ones to a smaller, by Distance from wherever
    // they start.
    const Engine::Vector3 end = startLocalPosition + Engine::Vector3(isLeft ? Distance : -Distance, 0);
    PickUp(visitor, startLocalPosition);
    StepSequence.AppendInterval(farewell);
    AppendSteps(visitor, 0, -MoveYDistance, duration);
    Owner().SetActive(true);
    // completeAction comes before the object is switched off, so the visitor can be taken from
    // under it while it is still active.
    WalkSequence.AppendInterval(farewell)
        .AppendCallback([view] { view->SetSortingOrder(NextComeOutOrder()); })
        .Append(Engine::MoveTo(Owner(), end, duration, Engine::Space::Local).SetEase(WalkEase))
        .AppendCallback([view] { view->SetSortingOrder(0); })
        .AppendCallback(std::move(completeAction))
        .AppendCallback([this] { Owner().SetActive(false); });
}

}  // namespace Rerorod
