#pragma once

#include <string>

#include "game/kitchen/views/machines/RerorodAnimation.h"
#include "game/kitchen/views/pouring/ComplexPouringAnimationBehaviour.h"

namespace Rerorod {

/// A drink machine: each of its places that begins sends the teapot to the cup of the same number.
class ComplexDrinkPouringAnimation : public RerorodAnimation {
public:
    Engine::Ref<ComplexPouringAnimationBehaviour> Behaviour;

    void Init(LevelStarter& starter) override;

private:
    void OnStartRerorod(BaseRerorodPlace* place) override;
    void OnStopRerorod(BaseRerorodPlace*) override {}
    void OnBoosterActivate(const BoosterInstantRerorod& event) override;
    void SetPause(bool isPaused) override { Behaviour->SetPause(isPaused); }
};

/// The teapot's shadow, which leaves and returns with it.
class ComplexPouringShadowAnimation : public BaseLevelComponent {
public:
    Engine::Ref<SkeletonAnimationWrapper> Animation;
    Engine::Ref<ComplexPouringAnimationBehaviour> Behaviour;
    std::string RaiseAnimationName;
    std::string PutDownAnimationName;

    void StartAnimation() { Animation->SetupPause(false); }

    void Init(LevelStarter&) override;

private:
    void OnStepChanged(const PouringAnimationStepInfo& step);
    void OnGamePause(const OnPauseChanged& event);
};

}  // namespace Rerorod
