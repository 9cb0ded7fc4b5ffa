#include "game/screens/boosters/effects/CascadeEventEffectItemView.h"

#include <utility>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/LevelEvents.h"
#include "game/screens/live_events/EventItemIconView.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CascadeEventEffectItemView, "Rerorod.Level.Core.CascadeEventEffectItemView") {
    type.base<Engine::Component>();
    type.member("EventItemIconView", &CascadeEventEffectItemView::EventItemIconView);
    type.member("MoveDuration", &CascadeEventEffectItemView::MoveDuration);
    type.member("ScaleDuration", &CascadeEventEffectItemView::ScaleDuration);
    type.member("ScalePower", &CascadeEventEffectItemView::ScalePower);
    type.member("CurveX", &CascadeEventEffectItemView::CurveX);
    type.member("CurveY", &CascadeEventEffectItemView::CurveY);
}

void CascadeEventEffectItemView::OnEnable() {
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &CascadeEventEffectItemView::OnLevelFinished});
}

void CascadeEventEffectItemView::OnDisable() {
    QL::EventManager::Unsubscribe<LevelFinished>({this, &CascadeEventEffectItemView::OnLevelFinished});
}

void CascadeEventEffectItemView::StartSequence(Engine::Vector3 startPosition, Engine::Vector3 endPosition,
                                               std::function<void()> onEnd) {
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _onEnd = std::move(onEnd);
    EventItemIconView->SetupEventItemSprite(true);
    Owner().SetActive(true);
    Owner().Transform.SetPosition(startPosition);
    _sequence
        .Append(
            Engine::PunchScale(Owner(), {.Strength = {ScalePower, ScalePower, ScalePower}}, ScaleDuration))
        .Join(Engine::MoveTo(Owner(), Engine::Coordinate::X, endPosition.X, MoveDuration).SetEase(CurveX))
        .Join(Engine::MoveTo(Owner(), Engine::Coordinate::Y, endPosition.Y, MoveDuration).SetEase(CurveY))
        .AppendCallback([this] { Arrive(); });
}

void CascadeEventEffectItemView::OnLevelFinished(const LevelFinished&) {
    TweenHelper::ResetSequence(_sequence);
    Arrive();
}

void CascadeEventEffectItemView::Arrive() {
    if (const auto onEnd = std::exchange(_onEnd, nullptr)) onEnd();
    Deinit();
}

void CascadeEventEffectItemView::Deinit() {
    Owner().Transform.SetLocalPosition({});
    Owner().Transform.LocalScale = {1, 1, 1};
    Owner().SetActive(false);
    _onEnd = nullptr;
}

}  // namespace Rerorod
