#pragma once

#include <vector>

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/views/effects/LayerOrderAnimationTimeDepended.h"

namespace Rerorod {

struct BoosterInstantRerorod;
struct OnPauseChanged;

using RerorodPlaceList = std::vector<Engine::Ref<BaseRerorodPlace>>;

bool IsAnyRerorod(const RerorodPlaceList& places);
/// The time scale at which an animation of that length takes so many seconds; 1 when either is nothing.
float TimeScaleToFit(float length, float seconds);

/// A machine's animation, which runs while any of its places cooks, and rests on its first frame otherwise.
/// After the booster that cooks at once it no longer follows the game's pause.
class RerorodAnimation : public BaseLevelComponent {
public:
    RerorodPlaceList RerorodPlaces;
    Engine::Ref<SkeletonAnimationWrapper> Animation;
    LayerOrderAnimationTimeDepended LayerSettings;
    /// It ends when the food is done.
    bool AdaptiveAnimationSpeed = false;
    /// It stops as soon as one place is done or emptied.
    bool RewindToStartAfterStateChanged = false;
    float DelayBeforePlayingAnim = 0;

    void Init(LevelStarter&) override;
    void OnFrame() override;

protected:
    virtual void OnStartRerorod(BaseRerorodPlace* place);
    virtual void OnStopRerorod(BaseRerorodPlace*);
    virtual void OnBoosterActivate(const BoosterInstantRerorod&) { IsInstaCookActive = true; }
    virtual void SetPause(bool isPaused);

    bool IsInstaCookActive = false;
    bool IsPlaying = false;

private:
    void RestOnFirstFrame();
    void OnStateChanged(const FoodPlaceState& state);
    void OnGamePause(const OnPauseChanged& event);

    bool _isPaused = false;
    float _remainingTime = 0;  // of the delay
};

}  // namespace Rerorod
