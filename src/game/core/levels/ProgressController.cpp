/*
 * Turns the stored indexes into the next level to play and moves them on when a level is won.
 * FinishLevel is the main path: a win goes through AdvanceLevel, a new prestige round may begin,
 * and then the events go out, so that listeners read the advanced state. The prestige controller
 * works on the same _state, which is why the constructor, Load and Reset each pass it on. PostLoad
 * subscribes to LevelStarted and Reset unsubscribes. The episode methods find their records in
 * _state by kitchen name.
 */
#include "game/core/levels/ProgressController.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

ProgressController::ProgressController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      PrestigeController(std::make_unique<Rerorod::PrestigeController>(owner, *context.ConfigsLoader)) {
    PrestigeController->UpdateState(_state);
}

// Defined here and not in the header, where PrestigeController is only declared: unique_ptr needs
// the complete type to delete it.
ProgressController::~ProgressController() = default;

void ProgressController::Load(std::shared_ptr<BaseState> state) {
    StateController::Load(std::move(state));
    PrestigeController->UpdateState(_state);
}

void ProgressController::PostLoad() {
    // The prestige round is measured by the refresh that the A/B tests begin with: one of their groups may
    // have a longer one.
    StateController::PostLoad();
    ReportLevelToCrashLogger();
    QL::EventManager::Subscribe<LevelStarted>(this, {this, &ProgressController::OnLevelStarted});
}

void ProgressController::TryRefreshConfig() {
    // Their turn comes later, but the round is measured by what they know.
    Owner.DefsController->TryRefreshConfig();
    Owner.BalanceController->TryRefreshConfig();
    PrestigeController->TryRefreshConfig();
}

void ProgressController::Reset() {
    StateController::Reset();
    PrestigeController->UpdateState(_state);
    QL::EventManager::Unsubscribe<LevelStarted>({this, &ProgressController::OnLevelStarted});
}

LevelId ProgressController::CurrentLevelId() const {
    const bool isNewGameplay = Owner.DefsController->FeaturesInfo()->NewGameplay;
    const auto type = isNewGameplay ? LevelHandlerType::CrosswordRegular : LevelHandlerType::Regular;
    // Indexes start at 0, so with 300 regular levels 299 is the last one and 300 leads to the
    // prestige level. The index is tested as well as the flag: if the config grows to 310 levels
    // while prestige runs, index 300 is a regular level again.
    if (IsPrestigeRunning() && _state->CurrentLevelIndex >= Owner.BalanceController->GetLevelsCount(type))
        return PrestigeController->GetCurrentPrestigeLevelId(isNewGameplay);
    return {CurrentEpisode(), _state->CurrentLevelIndex, type};
}

LevelId ProgressController::MaxProgressLevel() const {
    return {CurrentEpisode(), _state->CurrentLevelIndex, LevelHandlerType::Regular};
}

// This tally is kept per level until FinishLevel drops it on a win; CountLevelAttempt keeps
// another that spans levels.
void ProgressController::RegisterLevelAttempt(const LevelId& level) {
    if (level.IsValid()) ++_state->UnfinishedLevels[level.ToString()];
}

int32_t ProgressController::GetLevelTryCount(const LevelId& level) const {
    return level.IsValid() ? _state->UnfinishedLevels.Get(level.ToString()) : 0;
}

void ProgressController::CountLevelAttempt(bool win) {
    _state->CountLevelAttempt(win);
    Owner.Save(false);
}

int32_t ProgressController::LevelTryAttempts() const {
    return _state->LevelTryAttempts;
}

int32_t ProgressController::LastLevelTryAttempts() const {
    return _state->LastLevelTryAttempts;
}

int32_t ProgressController::MinimalLevelAttemptsForBoosterRecommendation() const {
    return Owner.DefsController->BalanceInfo()
        ->ReplayBoosterRecommendationInfo.ShowRecommendationWindowMinAttempts;
}

// A loss comes through here too: it sets the reason and fires LevelFinished, but advances no level
// and keeps the tally of tries. The reason is stored first, so that a listener already finds it.
void ProgressController::FinishLevel(const LevelId& levelId, LevelFinishReason reason) {
    LastLevelFinishReason = reason;
    if (IsWin(reason)) AdvanceLevel(levelId);

    // Read before the next call, which may begin a round with another maximum: the event carries
    // that of the round just played.
    const int32_t levelsOfRound = PrestigeController->CurrentPrestigeRoundMaxLevel();
    const bool isNewRound = TryStartNewPrestigeRound();
    // A level without a recorded start is reported as one attempt. The tally is removed only after
    // this event, so listeners can still ask GetLevelTryCount.
    QL::EventManager::Fire(LevelFinished{.CurLevelId = levelId,
                                         .FinishReason = reason,
                                         .AttemptCount = _state->UnfinishedLevels.Get(levelId.ToString(), 1),
                                         .PreviousPrestigeRoundLevel = levelsOfRound,
                                         .NewPrestigeRoundStarted = isNewRound});
    if (!IsWin(reason)) return;

    _state->UnfinishedLevels.Remove(levelId.ToString());
    ReportLevelToCrashLogger();
    QL::EventManager::Fire(UpdateProgress{CurrentLevelId()});
}

void ProgressController::AdvanceLevel(const LevelId& levelId) {
    if (IsPrestigeRunning()) ++_state->PrestigeState.TotalPrestigeLevelsCompleted;
    if (!LevelId::CheckLevelValid(levelId, true)) return;
    // Taken from the finished level and not incremented: finishing level index 4 twice leaves 5
    // both times. The prestige index below counts wins instead.
    if (levelId.IsRegular()) _state->CurrentLevelIndex = levelId.LevelIndex + 1;
    if (levelId.IsPrestige()) ++_state->PrestigeState.CurrentPrestigeRoundLevelIndex;
}

bool ProgressController::TryStartNewPrestigeRound() {
    if (!PrestigeController->TryStartNewRound()) return false;
    Owner.Save(false);
    return true;
}

void ProgressController::ReportLevelToCrashLogger() const {
    if (const auto& logger = OrvantaContext::Instance().CustomCrashlyticsLogger)
        logger->SetLevelId(CurrentLevelId());
}

int32_t ProgressController::FinishedRegularLevelsCount() const {
    return _state->FinishedRegularLevelsCount();
}

int32_t ProgressController::FinishedPrestigeLevelsCount() const {
    return _state->FinishedPrestigeLevelsCount();
}

int32_t ProgressController::FinishedCurrentTypeLevelsCount() const {
    return IsPrestigeRunning() ? FinishedPrestigeLevelsCount() : FinishedRegularLevelsCount();
}

int32_t ProgressController::TotalCompletedLevelsCount() const {
    return FinishedRegularLevelsCount() + FinishedPrestigeLevelsCount();
}

void ProgressController::StartPrestige() {
    PrestigeController->StartPrestige();
    Owner.Save(false);
}

bool ProgressController::IsPrestigeRunning() const {
    return PrestigeController->IsPrestigeRunning();
}

int32_t ProgressController::PrestigeRound() const {
    return PrestigeController->PrestigeRoundIndex();
}

int32_t ProgressController::PrestigeTrophiesReward() const {
    return PrestigeController->PrestigeTrophiesReward;
}

int32_t ProgressController::TotalPrestigeLevels() const {
    return GetTotalPrestigeLevels(FinishedRegularLevelsCount(), PrestigeRound(),
                                  FinishedPrestigeLevelsCount());
}

// Round 0 means that none has begun and gives 0. With 300 regular levels, round 3 and 40 finished
// prestige levels the result is 40 + 300 * 2 = 640.
int32_t ProgressController::GetTotalPrestigeLevels(int32_t finishedRegularLevels, int32_t prestigeRoundIndex,
                                                   int32_t finishedPrestigeLevels) {
    return prestigeRoundIndex < 1 ? 0
                                  : finishedPrestigeLevels + finishedRegularLevels * (prestigeRoundIndex - 1);
}

const std::vector<std::string>& ProgressController::FinishedEpisodes() const {
    return _state->FinishedEpisodes;
}

bool ProgressController::HasUnlockToken() const {
    return _state->HasNewEpisodeToken;
}

// Takes the first kitchen in list order that has a record, is not flagged complete and is not
// among the finished ones. When none fits, the last finished one is returned, or an empty name if
// there is none.
std::string ProgressController::GetCurrentEpisode() const {
    const std::vector<std::string>& finished = FinishedEpisodes();
    for (const std::string& name : RestaurantsList()) {
        const EpisodeState* episode = _state->GetEpisodeState(name, false);
        if (episode && !episode->IsCompleted && std::ranges::count(finished, name) == 0) return name;
    }
    return finished.empty() ? "" : finished.back();
}

std::string ProgressController::GetNextEpisodeName(const std::string& currentEpisode) const {
    const std::vector<std::string> names = RestaurantsList();
    const auto current = std::ranges::find(names, currentEpisode);
    // The distance to the end covers two cases at once: 0 when the name is unknown, 1 when it is
    // the last. From 2 on there is an element at current[1].
    return names.end() - current > 1 ? current[1] : "";
}

LevelId ProgressController::GetCurrentEpisodeLevel(const std::string& episodeName) const {
    if (episodeName.empty()) return {};
    const EpisodeState* episode = _state->GetEpisodeState(episodeName, false);
    return {{episodeName}, episode ? episode->LevelIndex : 0};
}

bool ProgressController::IsEpisodeCompleted(const std::string& episodeName, bool forceLinearContent) const {
    const EpisodeState* episode = _state->GetEpisodeState(episodeName, forceLinearContent);
    return episode && episode->IsCompleted;
}

bool ProgressController::IsAllEpisodesCompleted(bool forceCheckOnLinearProgress) const {
    return IsEpisodeCompleted(RidoRestaurant, forceCheckOnLinearProgress);
}

void ProgressController::TryMarkEpisodeAsStarted(const std::string& episodeName) {
    EpisodeState* episode = _state->GetEpisodeState(episodeName, false);
    // A started episode returns before the save, so repeated calls do not write again.
    if (!episode || episode->IsStarted) return;
    episode->IsStarted = true;
    Owner.Save(false);
}

// The first level stands for the whole episode in the lookup. On failure the second lookup only
// picks the message, and the caller gets 0.
int32_t ProgressController::GetLevelsCountInEpisode(const std::string& episode) const {
    const LevelId firstLevel{{episode}};
    if (const auto config = Owner.KitchenController->TryGetKitchenLevelsConfig(firstLevel))
        return static_cast<int32_t>(config->KitchenLevelInfo.Levels.size());
    QL::Log::TraceErrorFormat(
        RerorodLogTag::Progress,
        Owner.KitchenController->TryGetKitchenConfig(firstLevel)
            ? "ProgressController.AdvanceLevel: config for '{0}' not found, wrong level passed?"
            : "ProgressController.AdvanceLevel: kitchen \"{0}\" not found",
        episode);
    return 0;
}

// Adds the sizes of the finished episodes: after two of 20 and 30 levels, index 4 becomes 54. An
// episode whose config is not found adds 0.
int32_t ProgressController::GetGlobalIndexForCurrentEpisodeLevel(int32_t levelIndex) const {
    for (const std::string& episode : FinishedEpisodes()) levelIndex += GetLevelsCountInEpisode(episode);
    return levelIndex;
}

bool ProgressController::IsOnLastLevelOfEpisode() const {
    const std::string name = GetCurrentEpisode();
    const EpisodeState* episode = _state->GetEpisodeState(name, false);
    // LevelIndex counts finished levels: with 20 in the episode, 19 finished means that the last
    // one is next. The record is tested first, so an empty name gives false without a config
    // lookup.
    return episode && GetLevelsCountInEpisode(name) == episode->LevelIndex + 1;
}

void ProgressController::Cheat_SetLevel(const LevelId& level) {
    // Held until the method returns, so that the save in CountLevelAttempt falls within the group.
    const UnsaveGroup group = Owner.BeginGroupSave();
    _state->CurrentLevelIndex = level.LevelIndex;
    if (IsPrestigeRunning()) _state->PrestigeState.TotalPrestigeLevelsCompleted = 0;
    CountLevelAttempt(true);
    QL::EventManager::Fire(
        LevelFinished{.CurLevelId = level, .FinishReason = LevelFinishReason::PlayerLeft, .AttemptCount = 1});
    QL::EventManager::Fire(UpdateProgress{level});
}

}  // namespace Rerorod
