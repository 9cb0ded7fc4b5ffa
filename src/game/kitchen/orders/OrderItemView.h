#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/tasks/Promise.h"
#include "game/basics/ids/SoundId.h"
#include "game/kitchen/model/FoodController.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class FlyingItemsManager;
struct OnPauseChanged;
class SkeletonGraphicsWrapper;

/// Draws a slot of a bubble: its dish, and then the checkmark, from which the dish's money flies.
class OrderItemView : public BaseLevelComponent {
public:
    // The three effects may be missing.
    Engine::Ref<SkeletonGraphicsWrapper> CheckmarkAnimation;
    Engine::Ref<SkeletonGraphicsWrapper> BoosterShockwave;
    Engine::Ref<Engine::ParticleSystem> BoosterShockwaveParticles;
    std::string DefaultSkin;
    std::string AnimationName;
    std::string BoosterShockwaveAnimationName;
    SoundId BubbleTipSound;

    using BaseLevelComponent::Show;
    void Show(const FoodControllers& foods);
    /// Resolves at its end, or when it is cut short.
    Engine::Promise<> ShowCompleteOrderAnimation(float animationDelay, int32_t dishRewardValue);
    void SpawnCoinsAnimations(int32_t dishRewardValue);
    /// The shockwave, which goes with each checkmark.
    void TryPlayBoosterAnimation();
    void ResetAnimationSequences();

    void Init(LevelStarter& starter) override;
    void OnDisable() override { _sequence.Kill(); }

private:
    void ResetEffects();
    void PlayEffects();
    void OnGamePause(const OnPauseChanged& event);

    Engine::Ref<FlyingItemsManager> _flyingItemsManager;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
