/*
 * Game events drive this code, and one level context links them. A level start fills the context,
 * booster events add to it, and a finish reads it to build the analytics record before clearing
 * it. Pausing or quitting sends a made-up finish through the same path but leaves the context in
 * place for the real one. User properties are recomputed from the progress controller around these
 * steps, so the order of updating, logging and clearing matters.
 */
#include "game/core/analytics/sub_controllers/ProgressAnalyticsSubController.h"

#include <algorithm>

#include "game/basics/ActiveBoosterInfo.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/analytics/FirebaseAnalyticsWrapper.h"
#include "game/core/analytics/records/EconomyRecords.h"
#include "game/core/analytics/records/OfferRecords.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/state/DefsController.h"
#include "game/events/ResourceEvents.h"
#include "game/events/ServiceEvents.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/core/EngineContext.h"

namespace Rerorod {

namespace {

/// The counts of won levels that the attribution hears of.
constexpr int32_t LevelWonLevelNumbers[] = {2,   4,   5,   6,   8,   10,  15,  20,  25,  30,
                                            35,  40,  45,  50,  60,  70,  80,  90,  100, 110,
                                            120, 130, 140, 150, 180, 210, 240, 270, 300};

// A scene that was loaded without custom data yields the usage of a default CustomLoadingData.
RandomBoosterUsage RandomBoosterUsageOfScene() {
    return OrvantaContext::Instance()
        .LoadingService->CustomLoadingData.value_or(CustomLoadingData())
        .RandomBoosterUsage;
}

// The first phrase alone decides a level's theme, and a level without phrases matches no theme.
bool HasTheme(const LevelInfo& level, const std::string& theme) {
    return !level.Phrases.empty() && level.Phrases.front().Theme == theme;
}

}  // namespace

void ProgressAnalyticsSubController::Init() {
    using Self = ProgressAnalyticsSubController;
    On<LevelStarted>(std::bind_front(&Self::OnLevelStarted, this));
    On<LevelFinished>(std::bind_front(&Self::OnLevelFinished, this));
    On<BoosterActivated>(
        [this](const BoosterActivated& use) { AddBoosterUse(use.BoosterType, use.IsPurchasedBooster); });
    On<LevelLastChanceBoosterUsed>(
        [this](const LevelLastChanceBoosterUsed& use) { AddBoosterUse(use.BoosterType, true); });
    On<PrestigeModeRoundStarted>([this](const PrestigeModeRoundStarted&) { OnPrestigeRoundStarted(); });
    RefreshOn<AbTestChangedVariant>();

    On<RewardCollected>([](const RewardCollected& reward) {
        // The first item's source stands for the whole reward, so an empty list has to be skipped
        // before front() is called.
        if (!reward.Items.empty())
            Analytics().LogEvent(RewardReceivedEvent(reward.Items.front()->Source, reward.Items));
    });
    On<SaleStarted>([this](const SaleStarted& sale) {
        Refresh();
        Analytics().LogEvent(OfferStartedEvent(sale.SaleName, sale.GroupId));
    });
    On<SaleEnded>([this](const SaleEnded& sale) {
        Refresh();
        Analytics().LogEvent(OfferEndedEvent(sale.SaleName, sale.GroupId, sale.Reason));
    });

    // Pause and quit both lead to SuspendLevel, whose flag keeps a pause followed by a quit from
    // being logged twice.
    QL::EngineContext::Instance().OnPause.Subscribe(this, {this, &Self::OnPause});
    QL::EngineContext::Instance().OnQuit.Subscribe(this, {this, &Self::SuspendLevel});
}

void ProgressAnalyticsSubController::UpdateUserProperties(bool skipLevelAndChapterProgress) {
    const ProgressController& progress = *Game().ProgressController;
    const bool isPrestige = progress.IsPrestigeRunning();
    // The won level's episode and config name come from the context, because the progress may
    // already have moved on to the next episode. With no level in the context the current values
    // are used even if the flag is set.
    const bool isAboutWonLevel = skipLevelAndChapterProgress && _context.Level;
    // Finished levels are counted, so the level to play is one more. After the 12th regular win
    // the flagged call sends 12 as the linear count, and the plain refresh that follows sends 13.
    const int32_t next = skipLevelAndChapterProgress ? 0 : 1;
    const KitchenId episode = isAboutWonLevel ? _context.Level->KitchenId : progress.CurrentEpisode();

    Set(UserProperties::CurEpisodeName, (isPrestige ? "Prestige" : "") + episode.KitchenName);
    Set(UserProperties::KitchenConfigName,
        isAboutWonLevel ? _context.KitchenConfigName : GetKitchenConfigName());
    Set(UserProperties::GameplayType,
        Game().DefsController->FeaturesInfo()->NewGameplay ? "crossword" : "cryptogram");
    Set(UserProperties::TotalLevelCount, progress.TotalLevels() + next);
    Set(UserProperties::LinearLevelCount, progress.FinishedRegularLevelsCount() + next);
    Set(UserProperties::CurEpisodeLevel, progress.MaxProgressLevel().LevelIndex + next);
    Set(UserProperties::PrestigeMode, isPrestige);
    Set(UserProperties::PrestigeRound, progress.PrestigeRound());
    Set(UserProperties::ProgressPrestigeLevels, isPrestige ? progress.FinishedCurrentTypeLevelsCount() : 0);
    Set(UserProperties::PrestigeTotalLevels, isPrestige ? progress.TotalPrestigeLevels() + next : 0);
    UpdateThemeProperties();
}

// Sends the theme of the current level and its position among the levels of that theme. If the
// first three levels have the themes A, B and A, the level at index 2 is number 2 of theme A. A
// missing config or an index outside it leaves "none" and 0.
void ProgressAnalyticsSubController::UpdateThemeProperties() {
    const LevelId level = Game().ProgressController->CurrentLevelId();
    const auto config = Game().BalanceController->TryGetLevelsConfig(level.LevelType);
    std::string theme = "none";
    int64_t themeLevel = 0;
    if (config && level.LevelIndex >= 0 && level.LevelIndex < std::ssize(config->KitchenLevelInfo.Levels)) {
        const auto first = config->KitchenLevelInfo.Levels.begin();
        const auto current = first + level.LevelIndex;
        if (!current->Phrases.empty()) theme = current->Phrases.front().Theme;
        // The end of the range is current + 1 so that the current level counts itself; a level
        // with phrases therefore gets at least 1.
        themeLevel =
            std::count_if(first, current + 1, [&](const LevelInfo& info) { return HasTheme(info, theme); });
    }
    Set(UserProperties::CurTheme, theme);
    Set(UserProperties::CurThemeLevel, themeLevel);
}

// Joins the config's name and the variant chosen for the current locale with an underscore, so the
// result can change with the language.
std::string ProgressAnalyticsSubController::GetKitchenConfigName() const {
    const std::string name = "GameLevelsConfig";
    return name + "_" +
           OrvantaContext::Instance().ConfigsLoader->ChooseVariant(
               name, Game().LocaleController->CurrentLocaleCode());
}

// The level's index within the round is zero-based, so index 4 is sent as 5. When a win has
// already opened a new round, the controller's index belongs to that round, and the caller passes
// the level of the previous one instead. Levels outside prestige get the default info.
EventPrestigeInfo ProgressAnalyticsSubController::GetPrestigeInfo(
    const LevelId& level, std::optional<int32_t> previousRoundLevel) const {
    if (!level.IsPrestige()) return {};
    const int32_t inRound = Game().ProgressController->PrestigeController->CurrentPrestigeLevelIndex();
    return {true, level.LevelIndex, previousRoundLevel.value_or(inRound) + 1};
}

void ProgressAnalyticsSubController::OnLevelStarted(const LevelStarted& start) {
    // Replacing the whole context drops the boosters and the suspend flag of an earlier level. It
    // has to come before the loop, which adds the boosters of this start to the new context.
    _context = {start.CurLevelId, GetKitchenConfigName()};
    for (const ActiveBoosterInfo& booster : start.ActiveBoosters)
        AddBoosterUse(booster.BoosterType, booster.IsPurchased);
    Refresh();
    Analytics().LogEvent(LevelStartedEvent(start.CurLevelId, _context.UsedBoosters,
                                           RandomBoosterUsageOfScene(),
                                           GetPrestigeInfo(start.CurLevelId, {})));
}

void ProgressAnalyticsSubController::AddBoosterUse(BoosterType type, bool isPurchased) {
    BoosterUseAmount& amount = _context.UsedBoosters[type];
    ++amount.AllUsagesAmount;
    // The bool adds 0 or 1: one free and one purchased use of a type give 2 uses in all and 1
    // purchased.
    amount.PurchasedBoostsUsageAmount += isPurchased;
}

void ProgressAnalyticsSubController::OnLevelFinished(const LevelFinished& finish) {
    const bool isLogged = TryLogFinish(finish);
    // Only a logged suspension keeps the context, since the real finish still needs the level and
    // its boosters. In all other cases it is emptied, and further finishes are not logged until a
    // level starts again.
    if (!isLogged || finish.FinishReason != LevelFinishReason::PausedOrClosedApp) _context = {};
    // After a win this replaces the values of the won level, which were set for the finish event,
    // with those of the level to play next.
    if (isLogged) Refresh();
}

std::optional<std::vector<RewardItemInfo>> ProgressAnalyticsSubController::GetLevelRewards(
    const LevelId& level) const {
    const RewardInfoProvider& rewards = Game().RewardsController->RewardInfoProvider;
    // The crosswords lookup comes first, so a level found there never reaches the lookup below.
    if (const auto info = Game().BalanceController->GetCrosswordsLevelInfoById(level))
        return rewards.GetCrosswordsLevelFinishRewardItems(*info);
    if (const auto info = Game().BalanceController->GetLevelInfoById(level))
        return rewards.GetLevelFinishRewardItems(*info);
    return std::nullopt;
}

// Returns true only if the event was sent. That takes a level in the context, a reason other than
// a cheat, a running session and a level that some config knows.
bool ProgressAnalyticsSubController::TryLogFinish(const LevelFinished& finish) {
    if (!_context.Level || finish.FinishReason == LevelFinishReason::Cheat) return false;
    const auto session = GameState::TryGetManager<ILevelSession>();
    auto rewards = GetLevelRewards(*_context.Level);
    if (!session || !rewards) return false;

    if (finish.FinishReason == LevelFinishReason::LevelWon) {
        ReportMilestones();
        // This precedes the event below, so that the properties describe the won level while its
        // finish is logged.
        UpdateUserProperties(true);
    } else {
        // A level that was not won earned nothing, but the event still takes a list, so it is
        // emptied.
        rewards->clear();
    }
    const auto previousRoundLevel =
        finish.NewPrestigeRoundStarted ? std::optional(finish.PreviousPrestigeRoundLevel) : std::nullopt;
    Analytics().LogEvent(LevelFinishedEvent(
        *_context.Level, finish.FinishReason, _context.UsedBoosters, RandomBoosterUsageOfScene(),
        GetPrestigeInfo(finish.CurLevelId, previousRoundLevel),
        Game().TarvelgameLevelController->TotalMistakes(), session->RevivesCount(),
        Game().LevelController->GetLevelTime(), session->RidoAttemptsCount(), *rewards));
    return true;
}

/// The level that was just won is counted already.
void ProgressAnalyticsSubController::ReportMilestones() const {
    const ProgressController& progress = *Game().ProgressController;
    // This holds at each multiple of 30, so the 30th, 60th and 90th regular wins send the same
    // event name.
    if (!progress.IsPrestigeRunning() && progress.FinishedRegularLevelsCount() % 30 == 0)
        FirebaseAnalyticsWrapper::LogEvent("level_30_won");
    const int32_t won = progress.TotalCompletedLevelsCount();
    // The search relies on the table being in ascending order, so new numbers must be put in their
    // place. A count of 25 sends "level_25_won", while 26 sends nothing.
    if (std::ranges::binary_search(LevelWonLevelNumbers, won))
        QL::AppsflyerWrapper::LogEvent(Runtime::Format("level_{0}_won", won));
}

void ProgressAnalyticsSubController::OnPause(bool isPaused) {
    if (isPaused) SuspendLevel();
}

void ProgressAnalyticsSubController::SuspendLevel() {
    // The exchange sets the flag and returns its old value, so the first call for a level goes on
    // and later ones stop here. Without a level the flag is not touched. It falls back to false
    // when the context is replaced.
    if (!_context.Level || std::exchange(_context.AlreadySentPauseOrQuitEvent, true)) return;
    // Taking the path of a real finish gives the suspension the same record, with rewards left
    // empty because the reason is not a win.
    OnLevelFinished({.CurLevelId = *_context.Level,
                     .FinishReason = LevelFinishReason::PausedOrClosedApp,
                     .AttemptCount = 1});
}

void ProgressAnalyticsSubController::OnPrestigeRoundStarted() {
    // The round that has just begun is not won yet: the start of round 3 reports 2, and round 1
    // reports nothing.
    const int32_t wonRounds = Game().ProgressController->PrestigeRound() - 1;
    if (wonRounds > 0) QL::AppsflyerWrapper::LogEvent(Runtime::Format("prestige_round_{0}_won", wonRounds));
    Refresh();
}

}  // namespace Rerorod
