/*
 * Counts the player through prestige rounds in the progress controller's state, which UpdateState
 * must have supplied before anything else is asked. StartPrestige opens the first round, and
 * TryStartNewRound moves on when the level index reaches the round's level count. Every new round
 * passes through BeginRound, which resets the index before listeners hear of it.
 */
#include "game/core/levels/PrestigeController.h"

#include <algorithm>

#include "engine/tasks/Clock.h"
#include "game/config/levels/PrestigeSettingsConfig.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "ql/core/EventManager.h"
#include "runtime/Random.h"

namespace Rerorod {

PrestigeController::PrestigeController(GameState& owner, QL::IConfigsLoader& configsLoader)
    : _owner(owner), _configsLoader(configsLoader) {}

void PrestigeController::TryRefreshConfig() {
    _config = _configsLoader.GetLatest<PrestigeSettingsConfig>();
    // New configs may change the level count: at index 12 in a round that now has 10 levels, the
    // next round starts here.
    TryStartNewRound();
}

PrestigeState& PrestigeController::PrestigeState() const {
    return _state->PrestigeState;
}

bool PrestigeController::IsPrestigeRunning() const {
    return PrestigeState().IsPrestigeRunning;
}

int32_t PrestigeController::PrestigeRoundIndex() const {
    return PrestigeState().PrestigeRoundIndex;
}

int32_t PrestigeController::CurrentPrestigeLevelIndex() const {
    return PrestigeState().CurrentPrestigeRoundLevelIndex;
}

int32_t PrestigeController::FinishedPrestigeLevelsCount() const {
    return PrestigeState().TotalPrestigeLevelsCompleted;
}

int32_t PrestigeController::CurrentPrestigeRoundMaxLevel() const {
    const bool isNewGameplay = _owner.DefsController->FeaturesInfo()->NewGameplay;
    // Only the type of the id is used, so the count does not depend on the current index.
    return _owner.BalanceController->GetLevelsCount(GetCurrentPrestigeLevelId(isNewGameplay).LevelType);
}

LevelId PrestigeController::GetCurrentPrestigeLevelId(bool isNewGameplay) const {
    return {{WordsRestaurant},
            CurrentPrestigeLevelIndex(),
            isNewGameplay ? LevelHandlerType::CrosswordPrestige : LevelHandlerType::Prestige};
}

// The first round whose condition accepts the index wins, so the config's order matters. Rounds
// without a condition are passed over; no config or no match gives an empty name.
static std::string FindVariant(const std::shared_ptr<const PrestigeSettingsConfig>& config,
                               int32_t roundIndex) {
    if (!config) return {};
    for (const PrestigeSettingsRoundInfo& round : config->Rounds) {
        if (round.Condition && round.Condition->CheckValue(roundIndex)) return round.Variant;
    }
    return {};
}

std::string PrestigeController::GetCurrentRoundVariant() const {
    return FindVariant(_config, PrestigeRoundIndex());
}

std::string PrestigeController::GetShippedRoundVariant() const {
    return FindVariant(_configsLoader.GetEmbedded<PrestigeSettingsConfig>(), PrestigeRoundIndex());
}

void PrestigeController::StartPrestige() {
    // Set first, so those who hear of the new round already find prestige running.
    PrestigeState().IsPrestigeRunning = true;
    StartNewRound();
    OnPrestigeStarted.Fire();
}

bool PrestigeController::TryStartNewRound() {
    if (!IsPrestigeRunning()) return false;
    const int32_t levelsCount = CurrentPrestigeRoundMaxLevel();
    // The index counts from 0: of 30 levels 29 is the last, and 30 starts the next round. Without
    // the test for 0, an empty round would count as finished at every call.
    if (levelsCount == 0 || CurrentPrestigeLevelIndex() < levelsCount) return false;
    StartNewRound();
    return true;
}

void PrestigeController::StartNewRound() {
    BeginRound(PrestigeRoundIndex() + 1);
    QL::EventManager::Fire(PrestigeModeRoundStarted{});
}

void PrestigeController::ResetPrestigeRun() {
    // Reseeds the shared generator from the clock, keeping the low 32 bits of the ticks. The total
    // of won levels is left alone.
    Runtime::Random::Shared().Reseed(static_cast<uint32_t>(Engine::Clock::Get().LocalNow().Ticks));
    PrestigeState().CurrentPrestigeRoundLevelIndex = 0;
}

// The round index stays, so a later StartPrestige continues with the number after it.
void PrestigeController::Cheat_EndPrestige() {
    PrestigeState().IsPrestigeRunning = false;
    ResetPrestigeRun();
}

void PrestigeController::Cheat_GoBack(int32_t levels) {
    // At index 3 a step of 5 shrinks to 3, and the total falls by the same 3, from 40 to 37.
    levels = std::min(levels, CurrentPrestigeLevelIndex());
    PrestigeState().CurrentPrestigeRoundLevelIndex -= levels;
    PrestigeState().TotalPrestigeLevelsCompleted = std::max(FinishedPrestigeLevelsCount() - levels, 0);
}

// Cheat_SetRound comes straight here, so it fires OnPrestigeRoundChanged but not
// PrestigeModeRoundStarted.
void PrestigeController::BeginRound(int32_t index) {
    PrestigeState().PrestigeRoundIndex = index;
    ResetPrestigeRun();
    OnPrestigeRoundChanged.Fire();
}

}  // namespace Rerorod
