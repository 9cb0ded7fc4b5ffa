/*
 * Moves the player through regular levels and prestige rounds by driving the controllers of the
 * game state. The handlers change the progress first and call GoEntryPoint last; the prestige ones
 * save in between through SaveAndRestart. Wherever a level type is needed, ByGameplay picks the
 * phrase or the crossword one by the NewGameplay feature.
 */
#include "game/debug/cheats/progress/LevelCheatsSubGroup.h"

#include <algorithm>

#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/debug/cheats/progress/PrestigeLeaderboardCheatsSubGroup.h"
#include "game/screens/scene/BaseLevelManager.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

/// Each step is played through on its own, within one frame.
static constexpr int32_t MaxSteps = 1000;

// Limits the fields that name a target. Such a jump is a single call and not a loop, so the limit
// can be higher than MaxSteps.
static constexpr int32_t MaxIndex = 9999;

static LevelHandlerType ByGameplay(LevelHandlerType phrase, LevelHandlerType crossword) {
    return GameState::Instance().DefsController->FeaturesInfo()->NewGameplay ? crossword : phrase;
}

static LevelHandlerType RegularLevelType() {
    return ByGameplay(LevelHandlerType::Regular, LevelHandlerType::CrosswordRegular);
}

// The level's id is made of the restaurant, the index and the type that fits the present gameplay.
static void SetRegularLevel(int32_t index) {
    GameState::Instance().ProgressController->Cheat_SetLevel(
        {{ProgressController::RidoRestaurant}, index, RegularLevelType()});
}

static PrestigeController& PrestigeRun() {
    return *GameState::Instance().ProgressController->PrestigeController;
}

// The level field is left out during a prestige run, because TrySetLevel only knows regular
// levels. This is decided once, when the group is built.
LevelCheatsSubGroup::LevelCheatsSubGroup() {
    AddIntegerField("Advance\nlevels", {-MaxSteps, MaxSteps}, TryAdvanceLevels);
    if (!PrestigeRun().IsPrestigeRunning()) AddIntegerField("Set\nlevel", {0, MaxIndex}, TrySetLevel);
}

// The sign chooses the way: 3 wins three levels, -3 calls GoBack(3). Zero returns before
// GoEntryPoint, so the player stays where they are.
void LevelCheatsSubGroup::TryAdvanceLevels(int32_t count) {
    if (count == 0) return;
    if (count > 0)
        AdvanceLevels(count);
    else
        GoBack(-count);
    GoEntryPoint();
}

// Works only where the scene has a level manager; without one it returns before it changes the
// state.
void LevelCheatsSubGroup::AdvanceLevels(int32_t count) {
    const auto levels = GameState::TryGetManager<BaseLevelManager>();
    if (!levels) return;
    GameState& state = State();
    // Lives to the end of the method, so one group spans all the wins and the collecting of
    // rewards.
    const UnsaveGroup group = state.BeginGroupSave();
    for (int32_t i = 0; i < count; ++i) {
        const LevelId level = levels->CurrentLevelId;  // which follows each win
        // A level without info is still finished and still updates the unlocks, but it adds no
        // rewards.
        const auto info = state.BalanceController->GetLevelInfoById(level);
        state.ProgressController->FinishLevel(level, LevelFinishReason::Cheat);
        state.BoostersController->UpdateUnlocks();
        if (info) state.RewardsController->AddPendingRewards(info->RewardInfos, "level_win_cheat");
    }
    // The wins only pile up pending rewards. They are collected once after the loop, so 5 wins
    // make one collection.
    state.RewardsController->CollectAllPendingRewards();
    state.ProgressController->CountLevelAttempt(true);
}

// Regular levels are counted back from the number finished and stop at 0: with 12 finished, going
// back 5 sets index 7, and going back 20 sets 0.
void LevelCheatsSubGroup::GoBack(int32_t count) {
    const UnsaveGroup group = State().BeginGroupSave();
    if (PrestigeRun().IsPrestigeRunning())
        PrestigeRun().Cheat_GoBack(count);
    else
        SetRegularLevel(std::max(State().ProgressController->FinishedRegularLevelsCount() - count, 0));
}

void LevelCheatsSubGroup::TrySetLevel(int32_t index) {
    SetRegularLevel(index);
    GoEntryPoint();
}

// Captions and labels are made from values read here, not from functions. Without a run only the
// start button is added, as the rest tells of a run or changes it.
PrestigeCheatsSubGroup::PrestigeCheatsSubGroup() {
    const PrestigeController& run = PrestigeRun();
    AddButton(run.IsPrestigeRunning() ? "EndPrestige" : "StartPrestige", SwitchPrestige);
    if (!run.IsPrestigeRunning()) return;

    const auto type = ByGameplay(LevelHandlerType::Prestige, LevelHandlerType::CrosswordPrestige);
    AddIntegerField("Advance Round", {1, MaxSteps}, TryAdvanceRound, "1");
    AddIntegerField("Set Round", {1, MaxIndex}, TrySetRound, "1");
    AddLabel(Format("Prestige Level Index: {0}", run.CurrentPrestigeLevelIndex()));
    AddLabel(Format("Prestige Round Index: {0}", run.PrestigeRoundIndex()));
    AddLabel("Prestige Round Variant: " + run.GetCurrentRoundVariant());
    AddLabel(Format("Prestige Round Levels Count: {0}", State().BalanceController->GetLevelsCount(type)));
    AddGroup<PrestigeLeaderboardCheatsSubGroup>("Prestige Leaderboard");
}

void PrestigeCheatsSubGroup::SwitchPrestige() {
    if (PrestigeRun().IsPrestigeRunning()) {
        PrestigeRun().Cheat_EndPrestige();
    } else {
        // The regular levels are put behind the player before the run starts: with 300 of them the
        // index becomes 300, just past the last when counted from 0.
        SetRegularLevel(State().BalanceController->GetLevelsCount(RegularLevelType()));
        State().ProgressController->StartPrestige();
    }
    SaveAndRestart();
}

// Takes the rounds one by one but saves and restarts once, after the last. The field starts at 1,
// so at least one round is advanced.
void PrestigeCheatsSubGroup::TryAdvanceRound(int32_t count) {
    for (int32_t i = 0; i < count; ++i) PrestigeRun().Cheat_AdvanceRound();
    SaveAndRestart();
}

void PrestigeCheatsSubGroup::TrySetRound(int32_t index) {
    PrestigeRun().Cheat_SetRound(index);
    SaveAndRestart();
}

// The save comes first, so the changed run is stored before the game goes back to its entry point.
void PrestigeCheatsSubGroup::SaveAndRestart() {
    State().Save(true);
    GoEntryPoint();
}

}  // namespace Rerorod
