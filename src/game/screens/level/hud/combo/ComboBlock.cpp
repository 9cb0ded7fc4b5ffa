/*
 * Shows how far a combo has come and scales the words that say so. Two paths lead in:
 * ComboStepChanged drives the scale through UpdateViewScale, while SetupStepText, which ComboView
 * calls, stores the step and writes it. The stored step alone decides whether the regular or the
 * mega pair of labels is on. Steps count from 0, so the number written is one higher than the
 * step.
 */
#include "game/screens/level/hud/combo/ComboBlock.h"

#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/events/KitchenEvents.h"
#include "game/screens/level/hud/combo/MultilayerTextGradientColorChanger.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(ComboBlock, "Rerorod.Kitchen.UI.ComboBlock") {
    type.base<Engine::Component>();
    type.member("StepText", &ComboBlock::StepText);
    type.member("ComboText", &ComboBlock::ComboText);
    type.member("MegaComboStepText", &ComboBlock::MegaComboStepText);
    type.member("MegaComboText", &ComboBlock::MegaComboText);
    type.member("ComboTextCanvasGroup", &ComboBlock::ComboTextCanvasGroup);
    type.member("MegaAppearanceEffect", &ComboBlock::MegaAppearanceEffect);
    type.member("MultilayerTextGradientColorChanger", &ComboBlock::MultilayerTextGradientColorChanger);
    type.member("ComboAppearanceDuration", &ComboBlock::ComboAppearanceDuration);
    type.member("ComboAppearanceScaleIn", &ComboBlock::ComboAppearanceScaleIn);
    type.member("ComboAppearanceScaleInDuration", &ComboBlock::ComboAppearanceScaleInDuration);
    type.member("ComboAppearanceScaleOut", &ComboBlock::ComboAppearanceScaleOut);
    type.member("ComboAppearanceScaleOutDuration", &ComboBlock::ComboAppearanceScaleOutDuration);
    type.member("MegaAppearanceScaleIn", &ComboBlock::MegaAppearanceScaleIn);
    type.member("MegaAppearanceScaleInDuration", &ComboBlock::MegaAppearanceScaleInDuration);
    type.member("MegaAppearanceScaleOut", &ComboBlock::MegaAppearanceScaleOut);
    type.member("MegaAppearanceScaleOutDuration", &ComboBlock::MegaAppearanceScaleOutDuration);
    type.member("Bounce", &ComboBlock::Bounce);
}

// Until the first event the regular labels are on but scaled to nothing. The step of -1 is set
// without animation, so neither a number nor a sound comes of it.
void ComboBlock::Init() {
    SetupStepText(-1, false);
    UpdateViewScale(-1);
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &ComboBlock::OnComboStep});
}

void ComboBlock::OnComboStep(const ComboStepChanged& event) {
    UpdateViewScale(event.Step);
}

void ComboBlock::SetupStepText(int32_t step, bool animated) {
    _step = step;
    ShowLabels();
    if (!animated) return;
    // Step 8 writes x9 in the regular label. Step 9 turns the mega pair on and writes 9 - 9 + 1,
    // so x1, and step 10 writes x2. The step must be stored before this, as the choice of label
    // reads it.
    if (IsMegaComboActive())
        MegaComboStepText->SetupText(Runtime::Format("x{0}", step - MegaComboStartStep + 1));
    else
        StepText->SetupText(Runtime::Format("x{0}", step + 1));
    // ComboSounds answers this event and not ComboStepChanged, so a sound belongs to a step that
    // has been written.
    QL::EventManager::Fire(ComboStepView{step});
}

void ComboBlock::ShowLabels() {
    for (const auto& label : {StepText, ComboText}) label->Owner().SetActive(!IsMegaComboActive());
    for (const auto& label : {MegaComboStepText, MegaComboText})
        label->Owner().SetActive(IsMegaComboActive());
}

void ComboBlock::UpdateViewScale(int32_t step) {
    _scaleSequence = TweenHelper::ReplaceSequence(this, _scaleSequence, false);
    // Steps -1 and 0 both hide the words, so a combo is first seen at step 1, as x2. The sequence
    // has been replaced by then, so that no earlier scaling is kept as the current one.
    if (step < 1) {
        Owner().Transform.LocalScale = {};
        return;
    }
    const auto scaleTo = [this](float scale, float seconds) {
        return Engine::ScaleTo(Owner(), scale, seconds).SetEase(Engine::Ease::OutCubic);
    };
    // Step 1 puts the colour back to its start; every later step moves it on by one offset.
    MultilayerTextGradientColorChanger->SetTextColor(step == 1);
    if (step == 1) {
        // The fade and the first scaling run side by side, and the return to the resting scale
        // follows them. With the default durations that is 0.2 and then 0.17 seconds.
        _scaleSequence
            .Append(Engine::FadeTo(*ComboTextCanvasGroup, 1, ComboAppearanceDuration)
                        .SetEase(Engine::Ease::InCubic))
            .Join(scaleTo(ComboAppearanceScaleIn, ComboAppearanceScaleInDuration))
            .Append(scaleTo(ComboAppearanceScaleOut, ComboAppearanceScaleOutDuration));
    } else if (step == MegaComboStartStep) {
        MegaAppearanceEffect->PlayFirstAnimation();
        _scaleSequence.Append(scaleTo(MegaAppearanceScaleIn, MegaAppearanceScaleInDuration))
            .Append(scaleTo(MegaAppearanceScaleOut, MegaAppearanceScaleOutDuration));
    } else {
        Bounce.AppendTo(_scaleSequence, Owner());
    }
}

}  // namespace Rerorod
