/*
 * Builds two separate sequences, one that brings in the block with its rewards and one that fades
 * in the multiplier. Both builders set the hidden starting state as soon as they are called, and
 * the returned sequence then reveals it. Building the main one also clears the multiplier, so the
 * multiplier's sequence belongs after it.
 */
#include "game/screens/level/win/WinWindowTotalBlock.h"

#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/sound/SoundHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowTotalBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowTotalBlock") {
    type.base<WinWindowBaseBlock>();
    type.member("TotalBlockContentRectTransform", &WinWindowTotalBlock::TotalBlockContentRectTransform);
    type.member("TotalMultiplierCanvasGroup", &WinWindowTotalBlock::TotalMultiplierCanvasGroup);
    type.member("TotalMultiplierText", &WinWindowTotalBlock::TotalMultiplierText);
    type.member("StretchAndReturnEffect", &WinWindowTotalBlock::StretchAndReturnEffect);
}

Engine::Sequence WinWindowTotalBlock::GetMainAnimationSequence() {
    Hide();
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    // Sound and layout freeze wait for the callback at 0.2 seconds. Join then starts the stretch
    // together with the fade, not after it.
    sequence.AppendInterval(0.2)
        .AppendCallback([this] {
            SoundHelper::PlaySound({"Total_Appear", "Common"});
            FreezeLayout();
        })
        .Append(FadeTo(*MainBlockCanvasGroup, 1, 0.2))
        .Join(StretchAndReturnEffect.GetStretchAnimation(*TotalBlockContentRectTransform));
    SetAllActiveRewardsAnimations(sequence);
    return sequence;
}

Engine::Sequence WinWindowTotalBlock::GetTotalMultiplierSequence(float multiplier) {
    TotalMultiplierCanvasGroup->Alpha = 0;
    // The text changes while its group is fully transparent, so the swap is not seen.
    TotalMultiplierText->Value = Runtime::Format(TotalMultiplierTextTemplate, multiplier);
    return TweenHelper::CreateSequence(this).AppendInterval(0.2).Append(
        FadeTo(*TotalMultiplierCanvasGroup, 1, 0.2));
}

void WinWindowTotalBlock::Hide() {
    WinWindowBaseBlock::Hide();
    // The multiplier fades through its own canvas group, so it is reset here in addition to the
    // base block.
    TotalMultiplierCanvasGroup->Alpha = 0;
}

}  // namespace Rerorod
