#include "game/screens/level/win/WinWindow.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/win/WinWindowEffects.h"
#include "game/screens/level/win/WinWindowPhraseBlock.h"
#include "game/screens/level/win/WinWindowRewardItem.h"
#include "game/screens/level/win/WinWindowSkillCheckBlock.h"
#include "game/screens/level/win/WinWindowTotalBlock.h"
#include "game/screens/live_events/EventItemIconView.h"
#include "game/screens/room/RoomBackgroundSetter.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(WinWindow, "Rerorod.Windows.Kitchen.WinWindow.WinWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Kitchen, .IsCached = true});
    type.member("Effects", &WinWindow::Effects);
    type.member("SkillCheckBlock", &WinWindow::SkillCheckBlock);
    type.member("BackgroundSetter", &WinWindow::BackgroundSetter);
    type.member("PhraseBlock", &WinWindow::PhraseBlock);
    type.member("Emblem", &WinWindow::Emblem);
    type.member("TotalIncomeGroup", &WinWindow::TotalIncomeGroup);
    type.member("EnergyIncomeGroup", &WinWindow::EnergyIncomeGroup);
    type.member("CascadeEventIncomeGroup", &WinWindow::CascadeEventIncomeGroup);
    type.member("PrestigeCoinsGroup", &WinWindow::PrestigeCoinsGroup);
    type.member("BoosterIncomeGroup", &WinWindow::BoosterIncomeGroup);
    type.member("BoosterView", &WinWindow::BoosterView);
    type.member("EventItemIconView", &WinWindow::EventItemIconView);
    type.member("GetIncomeButton", &WinWindow::GetIncomeButton);
    type.member("GetIncomeText", &WinWindow::GetIncomeText);
    type.member("TotalBlockRect", &WinWindow::TotalBlockRect);
    type.member("TotalBlockDefaultHeight", &WinWindow::TotalBlockDefaultHeight);
    type.member("TotalBlockFinishedHeight", &WinWindow::TotalBlockFinishedHeight);
    type.member("TotalBlockFinishedScale", &WinWindow::TotalBlockFinishedScale);
    type.member("GetIncomeRect", &WinWindow::GetIncomeRect);
    type.member("GetIncomeButtonDefaultHeight", &WinWindow::GetIncomeButtonDefaultHeight);
    type.member("GetIncomeButtonFinishedHeight", &WinWindow::GetIncomeButtonFinishedHeight);
}

void WinWindow::Init() {
    const GameState& state = GameState::Instance();
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    const PlayedLevel level =
        session ? session->FinishedLevel() : PlayedLevel::Of(state.LevelController->PrevLevelId);
    ShowLevel(level);

    ShowRewards(state.RewardsController->GetAllPendingRewardInfos(RewardsTrack::General), level.Trophies());
    state.RewardsController->CollectAllPendingRewards(RewardsTrack::General);

    const bool hasAd = SkillCheckBlock->TryInitSkillCheck(
        _totalIncome, state.ProgressController->TotalCompletedLevelsCount(),
        [this] { OnSkillCheckStarted(); }, [this](float multiplier) { OnSkillCheckFinished(multiplier); });
    Arrange(hasAd && SkillCheckBlock->NeedToShowSkillCheckBlock());
    GetIncomeText->SetText(hasAd ? IncomeButtonWithAd : IncomeButtonWithoutAd);
    GetIncomeButton->RemoveAllAndAddListener({this, &WinWindow::Hide});

    Effects->Init();
    Controller()->Shown().Then([this] { OnShow(); });
}

void WinWindow::ShowLevel(const PlayedLevel& level) {
    const bool hasPhrase = level.Phrase && !level.Phrase->Phrases.empty();
    PhraseBlock->Owner().SetActive(hasPhrase);
    Emblem->SetActive(!hasPhrase);
    if (hasPhrase) {
        const PhraseItemInfo& phrase = level.Phrase->Phrases.front();
        PhraseBlock->Init(phrase.PhraseRaw, phrase.Author);
    }
    BackgroundSetter->SetupSprite(level.Id);
}

void WinWindow::ShowRewards(const std::vector<RewardItemInfo>& rewards, int32_t trophies) {
    const auto countOf = [](const RewardItemInfo* reward) { return reward ? reward->Value : 0; };

    _totalIncome = countOf(GetRewardItem(rewards, CurrencyType::Soft));
    TotalIncomeGroup->Setup(_totalIncome, true);
    PrestigeCoinsGroup->Setup(trophies, false);

    const RewardItemInfo* booster = GetRewardItem(rewards, RewardItemType::Booster);
    BoosterIncomeGroup->Setup(countOf(booster), false);
    if (booster) BoosterView->SetupDefaultView(BoosterTypeFactory::Parse(booster->Name, BoosterType::None));

    const bool canShowEventItems = GameState::Instance().CascadeEventController->IsEventActive() &&
                                   EventItemIconView->SetupEventItemSprite(false);
    CascadeEventIncomeGroup->Setup(
        canShowEventItems ? countOf(GetRewardItem(rewards, RewardItemType::CascadeEvent)) : 0, false);

    const RewardItemInfo* endless = GetRewardItem(rewards, RewardItemType::EndlessEnergy);
    if (endless && !endless->Duration.IsZero())
        EnergyIncomeGroup->SetupEndless(endless->Duration);
    else
        EnergyIncomeGroup->Setup(countOf(GetRewardItem(rewards, RewardItemType::Energy)), false);
}

void WinWindow::Arrange(bool withWheel) {
    TotalBlockRect->Transform.AnchoredPosition.Y =
        static_cast<float>(withWheel ? TotalBlockDefaultHeight : TotalBlockFinishedHeight);
    const float rowWidth = Effects->TotalRewardBlock->LayoutGroup->GetLayoutSize(Engine::Axis::X).Preferred;
    const float scale =
        std::min(withWheel ? 1 : TotalBlockFinishedScale, TotalBlockRect->Transform.GetSize().X / rowWidth);
    TotalBlockRect->Transform.LocalScale = {scale, scale, 1};

    GetIncomeRect->Transform.AnchoredPosition.Y =
        static_cast<float>(withWheel ? GetIncomeButtonDefaultHeight : GetIncomeButtonFinishedHeight);
    GetIncomeButton->Button()->Interactable = true;
}

void WinWindow::OnShow() {
    Effects->PlayEffectOnOpen();
    SoundHelper::ChangeMusicVolume(0.2f);
    SoundHelper::PlaySound({"Level_win", "Common"});
}

void WinWindow::OnSkillCheckStarted() {
    GetIncomeButton->Button()->Interactable = false;
}

void WinWindow::OnSkillCheckFinished(float multiplier) {
    Arrange(false);
    GetIncomeText->SetText(IncomeButtonWithoutAd);
    if (multiplier < 0) return;
    Effects->PlayAfterSkillCheckAdAnim(multiplier);
    const float bonus = std::max(multiplier - 1, 0.0f) * static_cast<float>(_totalIncome);
    const int32_t coins = Runtime::TruncateToInt32(Runtime::RoundHalfEven(bonus));
    _totalIncome += coins;
    TotalIncomeGroup->SetupAnimatedValue(_totalIncome);
    AddSkillCheckIncome(coins);
}

void WinWindow::AddSkillCheckIncome(int32_t income) {
    if (income == 0) return;
    RewardsController& rewards = *GameState::Instance().RewardsController;
    rewards.AddPendingRewards({{Runtime::ToText(CurrencyType::Soft), RewardItemType::Currency, income, {}}},
                              "skill_check_additional_reward", RewardsTrack::General);
    rewards.CollectAllPendingRewards(RewardsTrack::General);
}

void WinWindow::DeInit() {
    Effects->Deinit();
    SkillCheckBlock->Deinit();
}

}  // namespace Rerorod
