#pragma once

#include "game/kitchen/places/BaseRerorodPlace.h"

namespace Rerorod {

class RerorodTimerView;
class TimerPoolsHolder;

/// Marks the spot where a place's timer is seen while it cooks.
class RerorodTimerHolder : public BaseLevelComponent {
public:
    /// The nearest one, unless the template names it.
    Engine::Ref<BaseRerorodPlace> Rerorod;
    /// Whoever sets the level up gives it.
    Engine::Ref<TimerPoolsHolder> TimersPools;

    RerorodTimerView& View();
    void ReturnToPool();
    void TryFindIRerorod();

    void PostInit(LevelStarter&) override;

private:
    void OnStarted(BaseRerorodPlace* place);
    void OnUpdate(const RerorodTimerState& state);
    void OnStopped(BaseRerorodPlace*) { ReturnToPool(); }
    void OnStateChanged(const FoodPlaceState&) { ReturnToPool(); }

    Engine::Ref<RerorodTimerView> _rerorodTimerView;
    TimerType _type = TimerType::Regular;
};

}  // namespace Rerorod
