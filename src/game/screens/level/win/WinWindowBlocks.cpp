#include "game/screens/level/win/WinWindowBlocks.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/basics/TweenHelper.h"
#include "game/core/sound/SoundHelper.h"
#include "game/screens/level/win/WinWindowRewardItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowPhraseBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowPhraseBlock")
{
    type.base<Engine::Component>();
    type.member("PhraseBlock", &WinWindowPhraseBlock::PhraseBlock);
    type.member("PhraseCanvasGroup", &WinWindowPhraseBlock::PhraseCanvasGroup);
    type.member("PhraseText", &WinWindowPhraseBlock::PhraseText);
    type.member("ReferenceText", &WinWindowPhraseBlock::ReferenceText);
    type.member("StretchAndReturnEffect", &WinWindowPhraseBlock::StretchAndReturnEffect);
}

DESCRIBE(WinWindowBaseBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowBaseBlock")
{
    type.base<Engine::Component>();
    type.member("MainBlockCanvasGroup", &WinWindowBaseBlock::MainBlockCanvasGroup);
    type.member("RewardLines", &WinWindowBaseBlock::RewardLines);
    type.member("LayoutGroup", &WinWindowBaseBlock::LayoutGroup);
}

DESCRIBE(WinWindowTotalBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowTotalBlock")
{
    type.base<WinWindowBaseBlock>();
    type.member("TotalBlockContentRectTransform", &WinWindowTotalBlock::TotalBlockContentRectTransform);
    type.member("TotalMultiplierCanvasGroup", &WinWindowTotalBlock::TotalMultiplierCanvasGroup);
    type.member("TotalMultiplierText", &WinWindowTotalBlock::TotalMultiplierText);
    type.member("StretchAndReturnEffect", &WinWindowTotalBlock::StretchAndReturnEffect);
}

DESCRIBE(WinWindowRewardBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowRewardBlock")
{ type.base<WinWindowBaseBlock>(); }

void WinWindowPhraseBlock::Init(const std::string& phraseText, const std::string& referenceText) {
    PhraseCanvasGroup->Alpha = 0;
    PhraseText->Value = phraseText;
    ReferenceText->Value = referenceText;
}

Engine::Sequence WinWindowPhraseBlock::GetAnimationSequence() {
    PhraseCanvasGroup->Alpha = 0;
    return TweenHelper::CreateSequence(this)
        .Append(StretchAndReturnEffect.GetStretchAnimation(*PhraseBlock))
        .Join(FadeTo(*PhraseCanvasGroup, 1, 0.5));
}

void WinWindowBaseBlock::Deinit() {
    for (const auto& line : RewardLines) line->Reset();
    LayoutGroup->SetEnabled(true);
    Hide();
}

void WinWindowBaseBlock::SetAllActiveRewardsAnimations(const Engine::Sequence& sequence) {
    float delay = 0;
    for (const auto& line : RewardLines) {
        if (!line->Owner().IsActive()) continue;
        sequence.Join(line->GetItemAnimSequence(delay, 0.5f));
        delay += 0.2f;
    }
}

void WinWindowBaseBlock::FreezeLayout() {
    LayoutGroup->SetEnabled(false);
}

Engine::Sequence WinWindowTotalBlock::GetMainAnimationSequence() {
    Hide();
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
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
    TotalMultiplierText->Value = Runtime::Format(TotalMultiplierTextTemplate, multiplier);
    return TweenHelper::CreateSequence(this).AppendInterval(0.2).Append(
        FadeTo(*TotalMultiplierCanvasGroup, 1, 0.2));
}

void WinWindowTotalBlock::Hide() {
    WinWindowBaseBlock::Hide();
    TotalMultiplierCanvasGroup->Alpha = 0;
}

Engine::Sequence WinWindowRewardBlock::GetMainAnimationSequence() {
    MainBlockCanvasGroup->Alpha = 1;
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    SetAllActiveRewardsAnimations(sequence);
    return sequence.AppendCallback([this] { FreezeLayout(); }).AppendInterval(1);
}

Engine::Sequence WinWindowRewardBlock::GetHideItemsAnimations() {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this).AppendInterval(1);
    for (const auto& line : RewardLines) {
        sequence
            .Insert(1, MoveTo(line->Owner(), Engine::Coordinate::X, 0, 0.5, Engine::Space::Local)
                           .SetEase(Engine::Ease::InQuart))
            .Join(ScaleTo(line->Owner(), 0, 0.5).SetEase(Engine::Ease::InQuart));
    }
    return sequence;
}

}  // namespace Rerorod
