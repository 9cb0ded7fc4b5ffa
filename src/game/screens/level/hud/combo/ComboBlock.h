#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/level/hud/combo/ComboBounce.h"

namespace Engine {
class CanvasGroup;
}  // namespace Engine

namespace Rerorod {

struct ComboStepChanged;
class MultilayerTextGradientColorChanger;
class SkeletonGraphicsWrapper;
class TextWrapper;

/// The words of a combo, "Combo x3". They come with its first step and bounce with each further one; from the
/// ninth on it is a mega combo, which counts anew.
class ComboBlock : public Engine::Component {
public:
    static constexpr int32_t MegaComboStartStep = 9;

    Engine::Ref<TextWrapper> StepText;
    Engine::Ref<TextWrapper> ComboText;
    Engine::Ref<TextWrapper> MegaComboStepText;
    Engine::Ref<TextWrapper> MegaComboText;
    Engine::Ref<Engine::CanvasGroup> ComboTextCanvasGroup;
    Engine::Ref<SkeletonGraphicsWrapper> MegaAppearanceEffect;
    Engine::Ref<Rerorod::MultilayerTextGradientColorChanger> MultilayerTextGradientColorChanger;

    // Scales, and the seconds in which they are reached
    float ComboAppearanceDuration = 0.2f;
    float ComboAppearanceScaleIn = 1.25f;
    float ComboAppearanceScaleInDuration = 0.2f;
    float ComboAppearanceScaleOut = 1;
    float ComboAppearanceScaleOutDuration = 0.17f;
    float MegaAppearanceScaleIn = 1.5f;
    float MegaAppearanceScaleInDuration = 0.2f;
    float MegaAppearanceScaleOut = 1;
    float MegaAppearanceScaleOutDuration = 0.17f;
    ComboBounce Bounce;

    void Init();
    bool IsMegaComboActive() const { return _step >= MegaComboStartStep; }
    /// Only an animated step is written and heard.
    void SetupStepText(int32_t step, bool animated);
    void UpdateViewScale(int32_t step);

private:
    void OnComboStep(const ComboStepChanged& event);
    void ShowLabels();

    int32_t _step = -1;
    Engine::Sequence _scaleSequence;
};

}  // namespace Rerorod
