#pragma once

#include "game/common_ui/SkeletonAnimationWrapper.h"

namespace Rerorod {

/// A cup that fills during a part of the time in which the teapot pours.
class ComplexDrinkCupAnimation : public Engine::Component {
public:
    Engine::Ref<SkeletonAnimationWrapper> Animation;

    /// It fills between two shares of a pour, which takes `expectedTime` seconds at time scale 1.
    void Init(Engine::Vector2 startEndAnimTime, float expectedTime);
    void SetTimescale(float timescale);
    /// The pour begins.
    void Play();
    /// Empty, until the next pour.
    void Reset();
    void SetPause(bool isPaused);

    void OnFrame() override;

private:
    void StartFilling();
    void OnFilled() { _isPlaying = false; }

    float _delayBeforePouring = 0;
    float _timeLeft = 0;  // of that delay
    float _localTimescale = 1;
    float _timeScaleMultiplier = 1;
    bool _isPaused = false;
    bool _isPlaying = false;
};

}  // namespace Rerorod
