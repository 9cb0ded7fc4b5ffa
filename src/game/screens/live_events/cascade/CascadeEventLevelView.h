#pragma once

#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class ParticleSystem;
}

namespace Rerorod {

class EventItemIconView;
class TextWrapper;
struct CascadeEventLevelProgressChanged;

/// Counts, beside the puzzle, the letters of the event that this level has earned.
class CascadeEventLevelView : public BaseLevelComponent {
public:
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<TextWrapper> ProgressText;
    Engine::Ref<Rerorod::EventItemIconView> EventItemIconView;
    Engine::Ref<Engine::ParticleSystem> Particle;
    /// Goes out and comes back.
    Engine::Curve BounceCurve;
    float BounceStrength = 1.25f;

    void Init(LevelStarter& starter) override;

private:
    void OnProgressChanged(const CascadeEventLevelProgressChanged& change);

    Engine::Sequence _bounce;
    Engine::Vector3 _defaultScale;
};

}  // namespace Rerorod
