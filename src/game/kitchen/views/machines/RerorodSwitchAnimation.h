#pragma once

#include <string>
#include <vector>

#include "game/kitchen/views/machines/RerorodAnimation.h"

namespace Rerorod {

struct AnimationNamesList {
    std::vector<std::string> AnimationNames;
};

/// How a machine moves in one state. Lists have an entry for each level of its upgrade.
struct AnimationVariant {
    // Without both, the machine goes on as it was.
    std::vector<std::string> LevelAnimations;
    std::vector<std::string> LevelSkins;
    bool Loop = false;
    // Before and after the main one. Levels beyond these lists have none.
    std::vector<std::string> LevelInAnimation;
    std::vector<std::string> LevelOutAnimations;
    /// The first animation takes as long as the state.
    bool AdaptiveAnimationSpeed = false;
    /// Otherwise these are stretched, so that all together do.
    std::vector<AnimationNamesList> LevelAdaptiveAnimations;

    bool HasLevelAdaptiveAnimations() const { return !LevelAdaptiveAnimations.empty(); }
};

/// A machine with an animation for each state that its places report.
class RerorodSwitchAnimation : public BaseLevelComponent {
public:
    UpgradeModel Upgrade;
    bool IgnoreEmptyVariantLevelInAnimationsOnInit = false;
    bool IgnoreEmptyVariantLevelInAnimationsAfterBurnt = false;
    AnimationVariant EmptyVariant;
    AnimationVariant RawVariant;
    AnimationVariant ReadyVariant;
    AnimationVariant BurntVariant;
    RerorodPlaceList RerorodPlaces;
    Engine::Ref<SkeletonAnimationWrapper> Animation;
    LayerOrderAnimationTimeDepended LayerSettings;

    void StartAnimation() { Animation->SetupPause(false); }

    void Init(LevelStarter&) override;
    void OnFrame() override { LayerSettings.TryFindAndSetupLayer(*Animation); }

private:
    void OnRerorodStateChange(const FoodPlaceState& state);
    void SetupAnimationVariant(const AnimationVariant& variant, bool ignoreIn = false);
    void PlayTimed(const AnimationVariant& variant, float workTime);
    void StretchNamedAnimations(const AnimationVariant& variant, float workTime);
    void OnGamePause(const OnPauseChanged& event);

    bool _wasBurnt = false;
};

}  // namespace Rerorod
