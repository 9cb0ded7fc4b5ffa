#include "game/screens/level/win/WinWindowSkillCheckBlock.h"

#include "engine/motion/FadeTweens.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "game/config/ads/AdsConfig.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/rewards/SkillCheckController.h"
#include "game/core/state/GameState.h"
#include "game/screens/ads/PlayAd.h"
#include "game/screens/level/win/WinWindowRadialSkillCheck.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowSkillCheckBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowSkillCheckBlock") {
    type.base<Engine::Component>();
    type.member("ContentRectTransform", &WinWindowSkillCheckBlock::ContentRectTransform);
    type.member("CanvasGroup", &WinWindowSkillCheckBlock::CanvasGroup);
    type.member("SkillCheck", &WinWindowSkillCheckBlock::SkillCheck);
    type.member("GetRewardButton", &WinWindowSkillCheckBlock::GetRewardButton);
    type.member("ButtonHighlight", &WinWindowSkillCheckBlock::ButtonHighlight);
    type.member("StretchAndReturnEffect", &WinWindowSkillCheckBlock::StretchAndReturnEffect);
}

bool WinWindowSkillCheckBlock::TryInitSkillCheck(int32_t coins, int32_t level,
                                                 std::function<void()> onSkillCheckStarted,
                                                 std::function<void(float)> onSkillCheckFinished) {
    Deinit();
    _coinsCount = coins;
    _level = level;
    _onSkillCheckStarted = std::move(onSkillCheckStarted);
    _onAdWatchedAction = std::move(onSkillCheckFinished);

    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    const auto placement = ads ? ads->GetPlacementInfo(AdPlacement) : nullptr;
    _hasAd = placement && ads->IsPlacementAvailable(AdPlacement);
    GetRewardButton->Owner().SetActive(_hasAd);
    if (!_hasAd) return false;

    SkillCheck->Init(coins, level, placement->CycleTime.Sec());
    GetRewardButton->RemoveAllAndAddListener({this, &WinWindowSkillCheckBlock::OnButtonClick});
    return true;
}

bool WinWindowSkillCheckBlock::NeedToShowSkillCheckBlock() const {
    return GameState::Instance().SkillCheckController->CanShowSkillCheckBlock(_coinsCount, _level);
}

Engine::Sequence WinWindowSkillCheckBlock::GetMainAnimationSequence() {
    ResetAnimations();
    return TweenHelper::CreateSequence(this)
        .AppendInterval(0.2)
        .Append(StretchAndReturnEffect.GetStretchAnimation(*ContentRectTransform))
        .Join(FadeTo(*CanvasGroup, 1, 0.2))
        .AppendCallback([this] { EnableInteraction(); });
}

void WinWindowSkillCheckBlock::Deinit() {
    TweenHelper::ResetSequence(_sequence, false);
    _onAdWatchedAction = nullptr;
    ResetAnimations();
    DisableInteraction();
    CanvasGroup->Alpha = 0;
    SkillCheck->Deinit();
}

void WinWindowSkillCheckBlock::EnableInteraction() {
    CanvasGroup->Interactable = CanvasGroup->BlocksInput = true;
    if (_hasAd) ButtonHighlight->PlayAppearAnimation();
}

void WinWindowSkillCheckBlock::DisableInteraction() {
    CanvasGroup->Interactable = CanvasGroup->BlocksInput = false;
}

void WinWindowSkillCheckBlock::ResetAnimations() {
    ButtonHighlight->ResetAnimation();
}

void WinWindowSkillCheckBlock::OnButtonClick() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    if (!InternetWatcher::IsInternetAvailable() || !ads || !ads->CanShowAd(AdPlacement))
        return ExplainMissingAd(AdPlacement);
    SkillCheck->StopMovement();
    DisableInteraction();
    ResetAnimations();
    // A moment to see where the wheel stands.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.AppendInterval(1).AppendCallback([this] { ShowAd(); });
    if (_onSkillCheckStarted) _onSkillCheckStarted();
}

void WinWindowSkillCheckBlock::ShowAd() {
    PlayAd(AdPlacement).Then([block = Engine::Ref(this)](AdOutcome outcome) {
        if (block) block->OnAdWatched(outcome == AdOutcome::Watched);
    });
}

void WinWindowSkillCheckBlock::OnAdWatched(bool watched) {
    CanvasGroup->Alpha = 0;
    if (const auto report = std::exchange(_onAdWatchedAction, nullptr))
        report(watched ? SkillCheck->GetMultiplier() : NoBonus);
}

}  // namespace Rerorod
