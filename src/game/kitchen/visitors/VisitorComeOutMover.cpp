/*
 * Lets a visitor stand for the farewell, then carries the visitor off sideways, reports the end
 * and switches its own object off.
 */
#include "game/kitchen/visitors/VisitorComeOutMover.h"

#include "engine/motion/TransformTweens.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorComeOutMover, "Rerorod.Kitchen.Visitor.VisitorComeOutMover") {
    type.base<BaseVisitorMover>();
}

static int32_t NextComeOutOrder() {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    // Without a manager the offset counts as 0, which gives -MaxComeOutOffset.
    return (visitors ? visitors->VisitorsHolder->CalculateComeOutLayerOffset() : 0) -
           VisitorsHolder::MaxComeOutOffset;
}

void VisitorComeOutMover::Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft,
                               float duration, std::function<void()> completeAction) {
    constexpr double farewell = 1.5;  // seconds
    const Engine::Ref<VisitorView> view = visitor.View();
    // From X 0 with a Distance of 2500, a left visitor ends at 2500 and a right one at -2500.
    const Engine::Vector3 end = startLocalPosition + Engine::Vector3(isLeft ? Distance : -Distance, 0);
    PickUp(visitor, startLocalPosition);
    // The steps wait as long as the walk does; without this the visitor would bob on the spot.
    StepSequence.AppendInterval(farewell);
    AppendSteps(visitor, 0, -MoveYDistance, duration);
    // The last callback of an earlier walk switched this object off.
    Owner().SetActive(true);
    WalkSequence.AppendInterval(farewell)
        .AppendCallback([view] { view->SetSortingOrder(NextComeOutOrder()); })
        .Append(Engine::MoveTo(Owner(), end, duration, Engine::Space::Local).SetEase(WalkEase))
        .AppendCallback([view] { view->SetSortingOrder(0); })
        .AppendCallback(std::move(completeAction))
        .AppendCallback([this] { Owner().SetActive(false); });
}

}  // namespace Rerorod
