/*
 * Drives a visitor's skeleton: which way it faces, which animation it plays, whether it is paused,
 * and where its canvas is sorted. The emotion last shown is remembered, so the animation restarts
 * only on a change, and the game's pause event is passed straight to the skeleton.
 */
#include "game/kitchen/visitors/VisitorView.h"

#include "engine/ui/Canvas.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorView, "Rerorod.Kitchen.Visitor.VisitorView") {
    type.base<GameComponent>();
}

DESCRIBE(VisitorViewPoolItem, "Rerorod.Utils.Pool.PoolItems.VisitorViewPoolItem") {
    type.base<Engine::Component>();
}

DESCRIBE(PoolVisitorView, "Rerorod.Utils.Pool.PoolTyped.PoolVisitorView") {
    type.base<Engine::Component>();
}

void VisitorView::OnCreate() {
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &VisitorView::OnGamePause});
}

SkeletonGraphicsWrapper& VisitorView::Animation() const {
    return *Owner().GetComponentInChildren<SkeletonGraphicsWrapper>(Engine::Inactive::Include);
}

void VisitorView::ShowEmotion(VisitorEmotionType type, bool lookingRight) {
    SkeletonGraphicsWrapper& figure = Animation();
    // Turned before the early return, so a visitor whose emotion stays the same can still face the
    // other way.
    figure.Owner().Transform.LocalScale.X = lookingRight ? 1 : -1;
    if (type == _currentEmotion) return;
    _currentEmotion = type;
    const bool isIdle = type == VisitorEmotionType::idle;
    // The enumerator's text is the animation's name, so the two must be renamed together.
    figure.SetupAnimation(Runtime::ToText(type), isIdle);
    if (!isIdle) figure.AddAnimation("idle", true);
}

void VisitorView::SetSortingOrder(int32_t order) {
    if (const auto canvas = Owner().GetComponent<Engine::Canvas>()) canvas->SortingOrder = order;
}

void VisitorView::HideAll() {
    Animation().Hide();
}

void VisitorView::OnGamePause(const OnPauseChanged& event) {
    Animation().SetupPause(event.IsPaused);
}

}  // namespace Rerorod
