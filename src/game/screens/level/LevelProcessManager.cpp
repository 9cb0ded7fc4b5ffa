#include "game/screens/level/LevelProcessManager.h"

#include "engine/tasks/Waits.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/RewardInfoProvider.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/LevelEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/ads/PlayAd.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/level/EndLevelEffectsController.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/level/NoAdsWindowFlow.h"
#include "game/screens/level/income/CascadeEventItemHandler.h"
#include "game/screens/scene/BaseLevelManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "ql/core/MBCallback.h"
#include "ql/log/Log.h"

namespace Rerorod {

LevelProcessManager::LevelProcessManager(QL::MBCallback* updateCallbackTool,
                                         std::shared_ptr<KitchenWindowsHelper> windowsHelper,
                                         const LevelStarter& starter)
    : UpdateCallbackTool(updateCallbackTool),
      _windowsHelper(std::move(windowsHelper)),
      _endLevelEffectsController(starter.EndLevelEffectsController) {
    Name = "LevelProcessManager";
    SetLastChanceWindowAppearance(true);
}

LevelProcessManager::~LevelProcessManager() {
    SetLastChanceWindowAppearance(false);
}

void LevelProcessManager::SetupHandlers() {
    _cascadeEventItemHandler = std::make_shared<CascadeEventItemHandler>();
    if (UpdateCallbackTool) UpdateCallbackTool->AddUpdateCallback({this, &LevelProcessManager::UpdateLimits});
}

void LevelProcessManager::DeInitHandlers() {
    if (_cascadeEventItemHandler) _cascadeEventItemHandler->DeInit();
    DeInitKitchenHandlers();
}

void LevelProcessManager::DeInit() {
    _isLevelActive = false;
    _isSceneOver = true;
    UpdateCallbackTool = nullptr;
    DeInitHandlers();
    _cascadeEventItemHandler.reset();
    CurLevelTypeHandler.reset();
    LevelTargetHandler.reset();
    SoftCurrencyHandler.reset();
    ServedVisitorsHandler.reset();
    ComboScoreHandler.reset();
    SetLastChanceWindowAppearance(false);
}

void LevelProcessManager::ShowPauseWindow() {
    _windowsHelper->TryShowPauseWindow();
}

void LevelProcessManager::AddInitialCascadeEventItems(int32_t amount) {
    if (_cascadeEventItemHandler) _cascadeEventItemHandler->AddItems(amount);
}

RewardItemInfo LevelProcessManager::GetLevelEventRewards() const {
    return _cascadeEventItemHandler ? *_cascadeEventItemHandler->EventItemReward : RewardItemInfo();
}

std::optional<RewardItemInfo> LevelProcessManager::CreateEventReward(int32_t count) {
    if (count == 0 || !GameState::Instance().CascadeEventController->IsEventActive()) return std::nullopt;
    return RewardItemInfo{"", RewardItemType::CascadeEvent, count, {}};
}

std::optional<RewardItemInfo> LevelProcessManager::CreateTournamentReward(int32_t count) {
    if (count == 0 || !GameState::Instance().TournamentController->IsEventRunning()) return std::nullopt;
    return RewardItemInfo{"", RewardItemType::Tournament, count, {}};
}

void LevelProcessManager::StartReplayFlow() {
    if (GameState::TryGetManager<BaseLevelManager>()) ReplayFlow().Forget();
}

Engine::Task<> LevelProcessManager::ReplayFlow() {
    GameState::Instance().PurchasesController->TryShowNewRegularSales(SaleShowTrigger::LevelLost);
    const bool withInterstitial =
        GameState::Instance().DefsController->FeaturesInfo()->ShowInterstitialBeforeReplay;
    if (withInterstitial) co_await PlayAd(AdPlacementType::InterstitialReplayLevel);
    if (_isLevelActive) _windowsHelper->ShowWindowOnLevelFail();
}

void LevelProcessManager::Revive() {
    if (_isLevelActive) ++_revivesCount;
}

void LevelProcessManager::CompleteLevel(LevelFinishReason finishReason) {
    if (!_isLevelActive) return;
    FinishLevel(finishReason);
    ShowEndLevelWindow(IsWinLevel());
}

void LevelProcessManager::LeaveLevel(bool tryShowWarning) {
    const LevelController& level = *GameState::Instance().LevelController;
    if (tryShowWarning && level.ShouldWarnOnLeave(level.CurLevelId) &&
        level.ShowLeaveWarning(level.CurLevelId))
        return;
    if (const auto crossword = CrosswordLevel::GameLogic::Instance) crossword->WinIfSolved();
    CompleteLevel(LevelFinishReason::PlayerLeft);
}

void LevelProcessManager::StartCompleteLevelWithRecommendation(BoosterType boosterType) {
    if (!_isLevelActive) return;
    FinishLevel(LevelFinishReason::LevelLost);
    const auto visitors = GameState::TryGetManager<IKitchenVisitors>();
    const auto haveLeft = visitors ? visitors->FinishVisitors() : Engine::Promise<>::Resolved();
    haveLeft
        .Then([this, alive = shared_from_this(), boosterType] { OnLevelFailWithRecommendation(boosterType); })
        .Catch(&QL::Log::TracePromiseException);
}

void LevelProcessManager::OnLevelFailWithRecommendation(BoosterType boosterType) {
    if (const auto level = GameState::TryGetManager<BaseLevelManager>())
        level->ShowStartLevelWindowWithRecommendation(boosterType);
}

void LevelProcessManager::ReplayLevel(const std::vector<BoosterType>& activeBoosters,
                                      const std::vector<BoosterType>& recommendedBoosters) {
    if (const auto level = GameState::TryGetManager<BaseLevelManager>())
        level->ReplayLevel(activeBoosters, recommendedBoosters);
}

void LevelProcessManager::ReturnFromLevel() {
    SoundHelper::ChangeMusicVolume(1);
    const auto level = GameState::TryGetManager<BaseLevelManager>();
    if (level && !_isSceneOver) level->ExitLevel();
}

bool LevelProcessManager::NeedToSkipInterstitial() const {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    return _isSceneOver || !ads || !ads->CanShowAd(AdPlacementType::InterstitialEndOfLevel);
}

void LevelProcessManager::SetLastChanceWindowAppearance(bool allow) {
    using QL::EventManager;
    EventManager::Unsubscribe<LevelAttemptTimeLeft>({this, &LevelProcessManager::OnLevelTimeLeft});
    EventManager::Unsubscribe<LevelAttemptVisitorsLeft>({this, &LevelProcessManager::OnLevelVisitorsLeft});
    if (!allow) return;
    EventManager::Subscribe<LevelAttemptTimeLeft>(this, {this, &LevelProcessManager::OnLevelTimeLeft});
    EventManager::Subscribe<LevelAttemptVisitorsLeft>(this,
                                                      {this, &LevelProcessManager::OnLevelVisitorsLeft});
}

void LevelProcessManager::ShowLastChanceWindowByTime() {
    _windowsHelper->TryShowLastChanceWindowByTime();
}

void LevelProcessManager::ShowLastChanceWindowByVisitor() {
    _windowsHelper->TryShowLastChanceWindowByVisitor();
}

void LevelProcessManager::FinishLevel(LevelFinishReason finishReason) {
    _isLevelActive = false;
    _lastFinishReason = finishReason;
    GameState& state = GameState::Instance();
    state.BoostersController->NextReplayFreeBoosters.Clear();

    // No save may hold the step forward without its rewards.
    const UnsaveGroup group = state.BeginGroupSave();
    const bool isFirstTry = state.ProgressController->LevelTryAttempts() == 0;
    if (IsWinLevel()) state.PurchasesController->TryShowNewRegularSales(SaleShowTrigger::LevelWon);
    state.ProgressController->CountLevelAttempt(IsWinLevel());
    if (const auto tutorials = GameState::TryGetManager<TutorialsManager>(); tutorials && !IsWinLevel())
        tutorials->ResetCurrentLevelTutorialsOnLevelLose();

    // The last level of a prestige round takes the round's config with it.
    _finishedLevel = PlayedLevel::Of(state.LevelController->CurLevelId);
    state.LevelController->FinishLevel(finishReason);
    if (IsWinLevel()) AddLevelRewards(_finishedLevel, isFirstTry);
    DeInitHandlers();
}

void LevelProcessManager::AddLevelRewards(const PlayedLevel& level, bool isFirstTry) {
    if (!level.Phrase && !level.Crossword) {
        QL::Log::TraceError(RerorodLogTag::Manager,
                            "LevelProcessManager.AddLevelRewards: level info is null");
        return;
    }
    RewardsController& rewards = *GameState::Instance().RewardsController;
    const RewardInfoProvider& provider = rewards.RewardInfoProvider;

    std::vector<RewardItemInfo> base = level.Phrase
                                           ? provider.GetLevelFinishRewardItems(*level.Phrase)
                                           : provider.GetCrosswordsLevelFinishRewardItems(*level.Crossword);
    if (_cascadeEventItemHandler) _cascadeEventItemHandler->CountFlyingItems();
    MutableSum(base, GetLevelEventRewards());
    if (const auto tournamentItem = GetTournamentRewards()) MutableSum(base, *tournamentItem);
    rewards.AddPendingRewards(base, "level_complete_base_reward", RewardsTrack::General);

    if (isFirstTry) {
        rewards.AddPendingRewards(SumRewards({}, provider.GetLevelDifficultyRewardItems(level.Difficulty())),
                                  "level_complete_first_try_reward", RewardsTrack::General);
    }
    if (const int32_t trophies = level.Trophies(); trophies > 0) {
        rewards.AddPendingRewards(
            {{Runtime::ToText(CurrencyType::Prestige), RewardItemType::Currency, trophies, {}}},
            "level_complete_prestige_reward", RewardsTrack::General);
    }
}

void LevelProcessManager::ShowEndLevelWindow(bool win) {
    if (!win) {
        OnLevelFail().Forget();
    } else if (_finishedLevel.IsCrossword() || !_endLevelEffectsController) {
        WinLevelFlow().Forget();
    } else {
        _endLevelEffectsController->TryPlayLevelCompletionEffect(
            [this, alive = shared_from_this()] { WinLevelFlow().Forget(); });
    }
}

Engine::Task<> LevelProcessManager::WinLevelFlow() {
    try {
        co_await _windowsHelper->TryShowWinWindow();
        co_await Engine::NextFrame();
        // An offer that depends on what the player's ads earn has to wait for the first of them.
        const auto noAds = GameState::TryGetManager<NoAdsOfferManager>();
        const bool isInterstitialFirst = noAds && noAds->IsFirstShowWithEcpm();
        if (isInterstitialFirst) co_await TryShowInterstitialAndWaitClose();
        co_await TryShowNoAdsOfferWindowAndWaitClose();
        if (!isInterstitialFirst) co_await TryShowInterstitialAndWaitClose();
    } catch (...) {
        // What is still pending, the main screen hands out.
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    ReturnFromLevel();
}

Engine::Task<> LevelProcessManager::TryShowInterstitialAndWaitClose() {
    if (NeedToSkipInterstitial()) co_return;
    const AdOutcome outcome = co_await PlayAd(AdPlacementType::InterstitialEndOfLevel);
    if (outcome == AdOutcome::NotStarted) co_return;
    GameState::Instance().AdvertisementController->ShownInterstitialAfterLevel = true;
    co_await Engine::NextFrame();
}

Engine::Task<> LevelProcessManager::TryShowNoAdsOfferWindowAndWaitClose() {
    const auto noAds = GameState::TryGetManager<NoAdsOfferManager>();
    if (!noAds || !noAds->NeedToAutoShowOffer() || NeedToSkipInterstitial()) co_return;
    const auto offer = NoAdsWindowFlow::RunFlow(_windowsHelper);
    co_await offer;
    GameState::Instance().AdvertisementController->LogNoAdsShownTime();
}

Engine::Task<> LevelProcessManager::OnLevelFail() {
    GameState::Instance().PauseController->PauseBy(this);
    const AdPlacementType placement = _lastFinishReason == LevelFinishReason::PlayerLeft
                                          ? AdPlacementType::InterstitialLevelLeft
                                          : AdPlacementType::InterstitialFailedLevel;
    co_await PlayAd(placement);
    ReturnFromLevel();
}

}  // namespace Rerorod
