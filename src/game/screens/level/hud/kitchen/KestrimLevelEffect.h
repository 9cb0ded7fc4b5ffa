#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/EventHandler.h"

namespace Engine {
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class BaseAnimationWrapper;

/// The waves of a kitchen level that is played with all boosters. Hidden until somebody starts them.
class KestrimLevelEffect : public BaseLevelComponent {
public:
    Engine::Ref<BaseAnimationWrapper> Waves;
    Engine::Ref<Engine::ParticleSystem> Sparks;
    std::string StartAnimation;
    std::string LoopAnimation;

    void StartAppearAnimation(BaseAnimationWrapper& animation, QL::EventAction<void> onAnimationEnd);
    void OnWavesTransitionEnded();

    void Init(LevelStarter&) override { Hide(); }
};

}  // namespace Rerorod
