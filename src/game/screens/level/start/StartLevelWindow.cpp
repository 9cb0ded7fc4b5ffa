/*
 * Sets up the window before a level, either from the room or as a replay after a loss, and keeps
 * its parts in step with the chosen boosters. Both ways go through CommonSetup, which clears the
 * earlier state, subscribes to BoosterSelected and fills the shared blocks, and end in
 * SetupPlayButton, which sets what differs. Each booster change then passes through
 * OnBoosterSelectionChanged to the progress bar, the festive look and the listeners of
 * AllBoosterSelectionChanged. When a replay window closes, OnHide may leave the level.
 */
#include "game/screens/level/start/StartLevelWindow.h"

#include <utility>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/basics/text/RomanNumber.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/level/PlayedLevel.h"
#include "game/screens/level/start/EventItemPrestigeBonusView.h"
#include "game/screens/level/start/KestrimLevelProgressBar.h"
#include "game/screens/level/start/KestrimLevelView.h"
#include "game/screens/level/start/LevelTextFormatter.h"
#include "game/screens/level/start/LoseReasonsView.h"
#include "game/screens/rewards/flight/RewardsFlow.h"
#include "game/screens/room/popups/MetaPopupsManager.h"
#include "game/screens/scene/BaseLevelManager.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(StartLevelWindow, "Rerorod.Windows.Common.StartLevelWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Embedded});
    type.member("EpisodeName", &StartLevelWindow::EpisodeName);
    type.member("LoseReasonsView", &StartLevelWindow::LoseReasonsView);
    type.member("BoosterLayout", &StartLevelWindow::BoosterLayout);
    type.member("DifficultyGradeViewsGroup", &StartLevelWindow::DifficultyGradeViewsGroup);
    type.member("KestrimLevelView", &StartLevelWindow::KestrimLevelView);
    type.member("KestrimLevelProgressBar", &StartLevelWindow::KestrimLevelProgressBar);
    type.member("PlayButton", &StartLevelWindow::PlayButton);
    type.member("PlayButtonText", &StartLevelWindow::PlayButtonText);
    type.member("FirstTryRewardRoot", &StartLevelWindow::FirstTryRewardRoot);
    type.member("Background", &StartLevelWindow::Background);
    type.member("BigBackground", &StartLevelWindow::BigBackground);
    type.member("SmallBackground", &StartLevelWindow::SmallBackground);
    type.member("EventRewardRoot", &StartLevelWindow::EventRewardRoot);
    type.member("EventIcon", &StartLevelWindow::EventIcon);
    type.member("FirstTryInfoButton", &StartLevelWindow::FirstTryInfoButton);
    type.member("FirstTryInfoBubble", &StartLevelWindow::FirstTryInfoBubble);
    type.member("RewardsMultiplierText", &StartLevelWindow::RewardsMultiplierText);
    type.member("AdditionalCoinsCounterText", &StartLevelWindow::AdditionalCoinsCounterText);
    type.member("PrestigeBlockRoot", &StartLevelWindow::PrestigeBlockRoot);
    type.member("PrestigeRoundHeaderText", &StartLevelWindow::PrestigeRoundHeaderText);
    type.member("PrestigeTrophiesCounterText", &StartLevelWindow::PrestigeTrophiesCounterText);
    type.member("EventView", &StartLevelWindow::EventView);
    type.member("KestrimLevelViewRect", &StartLevelWindow::KestrimLevelViewRect);
    type.member("KestrimViewBackRect", &StartLevelWindow::KestrimViewBackRect);
    type.member("PrestigeActivePosition", &StartLevelWindow::PrestigeActivePosition);
    type.member("DefaultPosition", &StartLevelWindow::DefaultPosition);
}

// Earlier tries count as a loss for the booster layout: 0 attempts pass false, 2 pass true. The
// lose reasons stay hidden either way, because this is no replay.
void StartLevelWindow::SetupFromRoom() {
    CommonSetup(GameState::Instance().ProgressController->LevelTryAttempts() > 0);
    SetupPlayButton(false);
}

// The order matters: CommonSetup initialises the booster layout, and only then can the earlier
// boosters be selected in it again.
void StartLevelWindow::SetupReplayWindow() {
    CommonSetup(true);
    if (const auto boosters = GameState::TryGetManager<BoosterManager>())
        BoosterLayout->TryPreSelectBoosters(boosters->PreSelectedBoosters);
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    const auto limits = session ? session->CurLevelTypeHandler : nullptr;
    // The reason is worked out from the kind of limit the level has. A level with a time limit
    // shows the time as lost; one without, or a missing session, shows the visitors.
    LoseReasonsView->Init(limits && limits->HasTimeLimit() ? LevelLoseReason::Time
                                                           : LevelLoseReason::Visitors);
    SetupPlayButton(true);
}

void StartLevelWindow::SetupRecommendation(BoosterType boosterType) {
    // The booster's button must be there to be selected, and the window must not come up blank.
    if (!_isSetUp) SetupReplayWindow();
    BoosterLayout->ForceSelectBooster(boosterType, false, false);
}

std::vector<BoosterType> StartLevelWindow::ActiveBoosters() const {
    return BoosterLayout->ActiveBoosters();
}

// Can be called again on a window in use. DeInit comes first, so the handler is not subscribed
// twice, and it clears _isSetUp and _levelId, which is why both are set only afterwards.
void StartLevelWindow::CommonSetup(bool isLost) {
    DeInit();
    _isSetUp = true;
    if (const auto manager = GameState::TryGetManager<BaseLevelManager>()) {
        const PlayedLevel level = PlayedLevel::Of(manager->CurrentLevelId);
        // A level with neither a phrase nor a crossword leaves _levelId at its default.
        if (level.Phrase || level.Crossword) _levelId = level.Id;
    }
    KestrimLevelView->Init(LevelTextFormatter::GetLevelIndexText());
    // Subscribed before the layout is filled, so that selections made during the set-up also reach
    // the handler. KestrimLevelView is initialised before that, because it must remember the
    // regular pictures before a selection can switch the look.
    QL::EventManager::Subscribe<BoosterSelected>(this, {this, &StartLevelWindow::OnBoosterSelectionChanged});
    BoosterLayout->Init(isLost);
    EpisodeName->SetupText(LevelTextFormatter::GetLevelHeaderText());
    DifficultyGradeViewsGroup->Setup(CurrentLevelDifficulty());
    // Boosters already earned from ads are selected again here, since the layout has just been
    // initialised.
    if (const auto ads = GameState::TryGetManager<AdvertisementManager>())
        BoosterLayout->ForceSelectBoosters(ads->CurrentPreLevelAdBoost(), true, true);
    SetupFirstTryBlock();
    SetupPrestigeBlock();
}

void StartLevelWindow::SetupPlayButton(bool isReplay) {
    LoseReasonsView->Owner().SetActive(isReplay);
    PlayButtonText->SetText(isReplay ? "Windows.StartLevelWindow.ReplayText"
                                     : "Windows.StartLevelWindow.PlayText");
    // Replaces the earlier listeners, so that one tap does not run the handler several times.
    PlayButton->RemoveAllAndAddListener({this, &StartLevelWindow::OnTapPlayButton});
    // Only a replay has a level behind it to leave; from the room, closing the window just closes
    // it.
    _exitsLevelOnClose = isReplay;
    Controller()->Hidden().Then([this] { OnHide(); });
}

// Shown only before the first try, on a level above the Normal grade, and when its rewards include
// soft currency. One failed attempt is enough to hide it.
void StartLevelWindow::SetupFirstTryBlock() {
    const GameState& state = GameState::Instance();
    const DifficultyGrade grade = CurrentLevelDifficulty();
    const auto rewards = state.RewardsController->RewardInfoProvider.GetLevelDifficultyRewardItems(grade);
    const RewardItemInfo* coins = GetRewardItem(rewards, CurrencyType::Soft);
    FirstTryRewardRoot->SetActive(state.ProgressController->LevelTryAttempts() == 0 &&
                                  grade != DifficultyGrade::Normal && coins);
    // Past this line coins is not null, because the block is active only when a coin reward was
    // found.
    if (!FirstTryRewardRoot->IsActive()) return;

    FirstTryInfoButton->RemoveAllAndAddListener({FirstTryInfoBubble.Get(), &PlainBubble::Show});
    AdditionalCoinsCounterText->Value = Runtime::Format("+{0}", coins->Value);
    const CascadeEventController& events = *state.CascadeEventController;
    EventRewardRoot->SetActive(events.IsEventActive());
    // The larger background makes room for the event reward. The native size is applied after the
    // sprite, since the two differ in size.
    Background->Sprite = events.IsEventActive() ? BigBackground : SmallBackground;
    Background->SetNativeSize();
    if (!events.IsEventActive()) return;
    EventIcon->Sprite = events.GetEventSpriteFromResources(CascadeEventCdnResourcesNames::EventIcon);
    // A multiplier of 2 reads "x2". The icon and this text are filled only for a running event,
    // and EventRewardRoot is hidden otherwise.
    RewardsMultiplierText->Value = Runtime::Format("x{0}", events.GetDifficultyEventItemsMultiplier(grade));
}

// Needs both a running prestige round and an active event; with only one of them the block stays
// hidden.
void StartLevelWindow::SetupPrestigeBlock() {
    ProgressController& progress = *GameState::Instance().ProgressController;
    CascadeEventController& events = *GameState::Instance().CascadeEventController;
    const bool isShown = progress.IsPrestigeRunning() && events.IsEventActive();
    PrestigeBlockRoot->SetActive(isShown);
    // Moved before the early return, so that a window reused after a prestige level gets its
    // default position back.
    for (const Engine::Ref<Engine::SceneObject>& block : {KestrimLevelViewRect, KestrimViewBackRect})
        block->Transform.AnchoredPosition = isShown ? PrestigeActivePosition : DefaultPosition;
    if (!isShown) return;
    PrestigeRoundHeaderText->SetTextFormat("Windows.StartLevelWindow.PrestigeBlock.Header",
                                           ToRoman(progress.PrestigeRound()));
    PrestigeTrophiesCounterText->Value =
        Runtime::Format("x<size=120%>{0}", progress.PrestigeTrophiesReward());
    // The active event's id is asked for only here, after isShown has made sure that an event is
    // running.
    EventView->Init(events, progress, events.ActiveEventManager()->ActiveEventId());
}

// The event's own data is not used. The count and the full set are read from the layout, so the
// result does not depend on which booster changed.
void StartLevelWindow::OnBoosterSelectionChanged(const BoosterSelected&) {
    const bool isAllSelected = BoosterLayout->AllBoostersSelected();
    KestrimLevelProgressBar->Refresh(BoosterLayout->SelectedBoostersCount());
    KestrimLevelView->Refresh(isAllSelected);
    // Sent with every booster change and not only when the full set is reached or broken, so
    // listeners must cope with the same value twice in a row.
    QL::EventManager::Fire(AllBoosterSelectionChanged{isAllSelected});
}

void StartLevelWindow::OnTapPlayButton() {
    // The id is the one CommonSetup took from the level manager. A tap is dropped when it does not
    // pass the check or when there is no level manager.
    if (!GameState::TryGetManager<BaseLevelManager>() || !LevelId::CheckLevelValid(_levelId, true)) return;
    const auto popups = GameState::TryGetManager<MetaPopupsManager>();
    if (popups) popups->BlockPopupTriggers();
    if (!GameState::TryGetManager<PlayLevelFlowManager>()) return;
    if (popups) popups->UnblockPopupTriggers();
    RewardsFlow::CancelFlow();
}

// Runs once the window is hidden, whichever way it was closed, and so has to tell leaving apart
// from going on to another try.
void StartLevelWindow::OnHide() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    // The next try may be on its way.
    const bool isLoading = OrvantaContext::Instance().LoadingService->LoadingInProcess();
    // The flag is cleared even when the level is not left. SetupPlayButton registers this handler
    // with each set-up, and a second run then finds false and does not leave the level again.
    if (std::exchange(_exitsLevelOnClose, false) && session && !isLoading) session->ReturnFromLevel();
}

// Undoes CommonSetup and takes the play button's listener away. _exitsLevelOnClose is not touched
// here, so a replay window that is taken down before it is hidden can still leave the level in
// OnHide.
void StartLevelWindow::DeInit() {
    _isSetUp = false;
    _levelId = {};
    DifficultyGradeViewsGroup->DeInit();
    KestrimLevelView->Deinit();
    KestrimLevelProgressBar->Deinit();
    QL::EventManager::Unsubscribe<BoosterSelected>({this, &StartLevelWindow::OnBoosterSelectionChanged});
    PlayButton->RemoveAllListeners();
}

}  // namespace Rerorod
