/*
 * Flies a tray of foods to an order's place and then returns it to its pool. FlyToOrderPlace fills
 * the tray and runs movement and scaling side by side in one sequence, whose callback at
 * FlyingDuration ends the flight. Pausing the game freezes that sequence, and the callback with
 * it.
 */
#include "game/kitchen/places/effects/FlyingToOrderPlace.h"

#include "engine/motion/TransformTweens.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/pools/FlyingOrdersPool.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FlyingToOrderPlace, "Rerorod.Kitchen.Place.FlyingToOrderPlace") {
    type.base<PlaceCommonViewBase>();
}

void FlyingToOrderPlace::Init(LevelStarter& starter) {
    PlaceCommonViewBase::Init(starter);
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &FlyingToOrderPlace::OnGamePause});
}

void FlyingToOrderPlace::FlyToOrderPlace(const FoodList& foods, const Engine::SceneObject& destination,
                                         float initialScale,
                                         const std::optional<Engine::Ease>& customScaleEase) {
    constexpr double pathTime = 0.43, slowShrinkTime = 0.2838, fastShrinkTime = 0.2419;
    ReceiveFoods(foods, true);
    Engine::SceneObject& tray = Owner();
    const auto path = ConstructPath(tray.Transform.GetPosition(), destination.Transform.GetPosition());
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.Append(Engine::MoveAlong(tray, path, pathTime).SetEase(Engine::Ease::InOutCubic));
    if (customScaleEase) {
        tray.Transform.LocalScale = {};
        // The initialScale has no part in this branch; the tray ends at scale 1.
        _sequence.Insert(0, Engine::ScaleTo(tray, 1, FlyingDuration).SetEase(*customScaleEase));
    } else {
        tray.Transform.LocalScale = {initialScale, initialScale, initialScale};
        // From an initial scale of 2 the tray reaches 1.8 after 0.2838 s and 0 after 0.5257 s, so
        // it is still shrinking when the path ends at 0.43 s. A shorter FlyingDuration would take
        // it away before it has vanished.
        _sequence.Insert(0, Engine::ScaleTo(tray, 0.9f * initialScale, slowShrinkTime))
            .Insert(slowShrinkTime, Engine::ScaleTo(tray, 0, fastShrinkTime));
    }
    _sequence.InsertCallback(FlyingDuration, [this] {
        PoolItem->ReturnToPool();
        FreePlace(false);
    });
}

std::vector<Engine::Vector3> FlyingToOrderPlace::ConstructPath(Engine::Vector3 start,
                                                               Engine::Vector3 destination) {
    // The bend lies a tenth of the way across and halfway in height: from (0, 0) to (10, 4) the
    // tray passes (1, 2).
    return {{Engine::Lerp(start.X, destination.X, 0.1f), Engine::Lerp(start.Y, destination.Y, 0.5f), 0},
            destination};
}

void FlyingToOrderPlace::OnGamePause(const OnPauseChanged& event) {
    _sequence.SetTimeScale(event.IsPaused ? 0 : 1);
}

}  // namespace Rerorod
