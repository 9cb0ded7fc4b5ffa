#pragma once

#include <string>
#include <vector>

#include "engine/ui/SpriteRenderer.h"
#include "game/basics/KitchenModels.h"
#include "game/common_ui/SkeletonWrappers.h"
#include "game/kitchen/views/FoodProviderView.h"
#include "game/kitchen/views/effects/AnimationPause.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

struct OnPauseChanged;

/// The looks of a food provider. Lists have an entry for each level of the provider's upgrade.

class SpriteFoodProviderView : public FoodProviderView {
public:
    /// That of its own object, unless set.
    Engine::Ref<Engine::SpriteRenderer> TargetSprite;
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
};

class AnimatedProviderViewBase : public FoodProviderView {
public:
    /// That of its own object, unless set; only that one follows the game's pause.
    Engine::Ref<SkeletonAnimationWrapper> TargetAnimation;
    std::vector<std::string> LevelSkins;

protected:
    /// Before anything is drawn.
    void FindAnimation(const char* viewName);
    void UpdateSkin();

private:
    void OnGamePause(const OnPauseChanged& event);

    AnimationPause _pause;
};

/// Plays its animation once whenever food is asked for.
class AnimationFoodProviderView : public AnimatedProviderViewBase {
public:
    std::vector<std::string> LevelAnimations;
    bool PlayOnStart = false;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
    void OnFoodProvideAttempted(FoodProvider* provider) override;
};

struct PortionsAnimsInfo {
    /// Each shows a portion being taken, and ends with as many left as its place in the list says.
    std::vector<std::string> PortionsAnimations;
};

/// Shows how many portions are left.
class AnimationFoodProviderPortionsView : public AnimatedProviderViewBase {
public:
    std::vector<PortionsAnimsInfo> LevelAnimations;
    /// Portions that arrive are there at once.
    bool StartPaused = true;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
    void UpdatePortionAnim(bool startPaused);
    void OnFoodProvided(FoodProvider*);
    void OnFoodReceived(FoodProvider*) { UpdatePortionAnim(StartPaused); }

    std::vector<std::string> _portionsAnims;
    int32_t _portionsAmount = -1;
};

/// Gives a provider the view of an upgrade's level, and hides the others.
class UpgradeDependentFoodProviderViewInitializer : public BaseLevelComponent {
public:
    UpgradeModel Upgrade;
    Engine::Ref<FoodProvider> Provider;
    std::vector<Engine::Ref<FoodProviderView>> FoodProviderViews;

    void Init(LevelStarter&) override;
};

}  // namespace Rerorod
