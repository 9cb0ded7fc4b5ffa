#pragma once

#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/pool/SimplePool.h"

namespace Engine {
class CanvasGroup;
class Image;
class ParticleSystem;
class SceneObject;
class Trail;
}  // namespace Engine

namespace Rerorod {

class BoosterAssetsHolder;

/// A booster's picture that pops up in the middle of a level and then flies onto the cell that it opens. It
/// only makes the two sequences: the effect decides when they play.
class BoosterEffectItemView : public Engine::Component {
public:
    // Popping up; times are seconds
    float FadeInDuration = 0.2f;
    float ScaleInStepDuration = 0.2f;
    float StartInScale = 0.2f;
    float FirstStepInScale = 1.2f;
    float SecondStepInScale = 0.98f;
    float EndStepInScale = 1;

    // The flight; different curves bend it
    float MoveOutDelay = 0.1f;
    float MoveOutDuration = 0.5f;
    Engine::Ease CurveX;
    Engine::Ease CurveY;
    float FirstStepOutScale = 1.4f;
    float FirstOutScaleDuration = 0.1f;
    float SecondStepOutScale = 1;
    float SecondOutScaleDuration = 0.2f;
    float EndStepOutScale = 0.2f;
    float EndOutScaleDuration = 0.3f;

    // The trail behind it
    float TrailRendererWidthDelay = 0.1f;
    float TrailRendererStartWidth = 0;
    float TrailRendererFirstStepWidth = 100;
    float TrailRendererFirstStepDuration = 0.3f;
    float TrailRendererSecondStepWidth = 50;
    float TrailRendererSecondStepDuration = 0.2f;
    float TrailRendererEndWidth = 25;
    float TrailRendererEndDuration = 0.1f;

    std::vector<Engine::Ref<Engine::ParticleSystem>> AppearParticles;
    Engine::Ref<Rerorod::BoosterAssetsHolder> BoosterAssetsHolder;
    Engine::Ref<Engine::Image> IconImage;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    Engine::Ref<Engine::Trail> TrailRenderer;

    void SetupIcon(BoosterType type);
    Engine::Sequence GetInSequence();
    /// Ends with Deinit.
    Engine::Sequence GetOutSequence(const Engine::Ref<Engine::SceneObject>& target);
    /// Gives the view back to its pool.
    void Deinit();

private:
    Engine::Sequence TrailSequence();
};

class BoosterEffectItemViewPool : public SimplePool<BoosterEffectItemView> {};

}  // namespace Rerorod
