/*
 * Walks a visitor in to X 0 of the mover's parent while the visitor bobs.
 */
#include "game/kitchen/visitors/VisitorComeInMover.h"

#include "engine/motion/TransformTweens.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorComeInMover, "Rerorod.Kitchen.Visitor.VisitorComeInMover") {
    type.base<BaseVisitorMover>();
}

void VisitorComeInMover::Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft,
                              float duration, std::function<void()> completeAction) {
    const Engine::Ref<VisitorView> view = visitor.View();
    PickUp(visitor, startLocalPosition);
    // Up to MoveYDistance and back to 0, so the last step ends at the visitor's resting height.
    AppendSteps(visitor, MoveYDistance, 0, duration);
    // The order is -1 during the walk and goes back to 0 before completeAction, so that action
    // finds the visitor in the final order.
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

}  // namespace Rerorod
