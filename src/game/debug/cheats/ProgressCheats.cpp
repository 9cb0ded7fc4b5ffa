/*
 * Fills the debug menu's rows for level progress, the prestige run and its leaderboard, font
 * sizes, tutorials and kitchen upgrades. Cheats that move the player change the progress first and
 * then call GoEntryPoint. The prestige cheats also save before that, while winning levels or going
 * back wraps its work in a group save. Which rows appear for levels and prestige depends on
 * whether a run is on when the group is built. Cheats that need a manager of the open scene look
 * it up at the press and do nothing without it.
 */
#include "game/debug/cheats/ProgressCheats.h"

#include <algorithm>

#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/levels/LevelFontInfo.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/screens/phrase/tutorials/TutorialsManager.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "game/screens/scene/BaseLevelManager.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "libs/tournament/GroupAssigner.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

/// Each step is played through on its own, within one frame.
static constexpr int32_t MaxSteps = 1000;
// Bounds the typed number for both "Set level" and "Set Round"; whether such a level or round
// exists is not checked here.
static constexpr int32_t MaxIndex = 9999;

// Picks the level type for the gameplay that is switched on. The feature flag is read at each
// call, so callers need not remember it.
static LevelHandlerType ByGameplay(LevelHandlerType phrase, LevelHandlerType crossword) {
    return GameState::Instance().DefsController->FeaturesInfo()->NewGameplay ? crossword : phrase;
}

static LevelHandlerType RegularLevelType() {
    return ByGameplay(LevelHandlerType::Regular, LevelHandlerType::CrosswordRegular);
}

static void SetRegularLevel(int32_t index) {
    GameState::Instance().ProgressController->Cheat_SetLevel(
        {{ProgressController::RidoRestaurant}, index, RegularLevelType()});
}

static PrestigeController& PrestigeRun() {
    return *GameState::Instance().ProgressController->PrestigeController;
}

LevelCheatsSubGroup::LevelCheatsSubGroup() {
    AddIntegerField("Advance\nlevels", {-MaxSteps, MaxSteps}, TryAdvanceLevels);
    // This field sets a regular level, so it is left out during a prestige run.
    if (!PrestigeRun().IsPrestigeRunning()) AddIntegerField("Set\nlevel", {0, MaxIndex}, TrySetLevel);
}

// Zero leaves at once, without a trip to the entry point. A negative count is turned round for
// GoBack: -3 goes back 3 levels.
void LevelCheatsSubGroup::TryAdvanceLevels(int32_t count) {
    if (count == 0) return;
    if (count > 0)
        AdvanceLevels(count);
    else
        GoBack(-count);
    GoEntryPoint();
}

void LevelCheatsSubGroup::AdvanceLevels(int32_t count) {
    // The current level comes from the open scene, so without its manager no level is won, though
    // the caller still goes to the entry point.
    const auto levels = GameState::TryGetManager<BaseLevelManager>();
    if (!levels) return;
    GameState& state = State();
    // The object needs a name to live until the function returns; as an unnamed temporary it would
    // end on this line, before the steps it is meant to group.
    const UnsaveGroup group = state.BeginGroupSave();
    for (int32_t i = 0; i < count; ++i) {
        // A copy taken before the win, so that the info, the finish and the rewards concern the
        // same level even though the manager moves on.
        const LevelId level = levels->CurrentLevelId;  // which follows each win
        const auto info = state.BalanceController->GetLevelInfoById(level);
        state.ProgressController->FinishLevel(level, LevelFinishReason::Cheat);
        state.BoostersController->UpdateUnlocks();
        // A level without info is still won, but adds no rewards.
        if (info) state.RewardsController->AddPendingRewards(info->RewardInfos, "level_win_cheat");
    }
    // This and the next call stand outside the loop: advancing 5 levels finishes five, collects
    // their rewards together and counts one attempt.
    state.RewardsController->CollectAllPendingRewards();
    state.ProgressController->CountLevelAttempt(true);
}

// A prestige run goes back by its own rules. Otherwise the number of finished levels serves as the
// index of the current one: with 12 finished, 3 back gives index 9, and with 2 finished, 5 back
// stops at 0.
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

PrestigeCheatsSubGroup::PrestigeCheatsSubGroup() {
    const PrestigeController& run = PrestigeRun();
    AddButton(run.IsPrestigeRunning() ? "EndPrestige" : "StartPrestige", SwitchPrestige);
    // Outside a run there is nothing to tell or set, so the start button stands alone.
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
        // The player is put behind the last regular level before the run starts: counting from 0,
        // 300 levels end at index 299, and this sets 300.
        SetRegularLevel(State().BalanceController->GetLevelsCount(RegularLevelType()));
        State().ProgressController->StartPrestige();
    }
    SaveAndRestart();
}

void PrestigeCheatsSubGroup::TryAdvanceRound(int32_t count) {
    // The rounds are advanced one by one, with a single save and restart after the last.
    for (int32_t i = 0; i < count; ++i) PrestigeRun().Cheat_AdvanceRound();
    SaveAndRestart();
}

void PrestigeCheatsSubGroup::TrySetRound(int32_t index) {
    PrestigeRun().Cheat_SetRound(index);
    SaveAndRestart();
}

void PrestigeCheatsSubGroup::SaveAndRestart() {
    // The save comes before the move, so the change is stored by the time the game goes back to
    // its entry point.
    State().Save(true);
    GoEntryPoint();
}

PrestigeLeaderboardCheatsSubGroup::PrestigeLeaderboardCheatsSubGroup() {
    const PrestigeLeaderboardController& leaderboard = *State().PrestigeLeaderboardController;
    AddLabel(Format("Is Active Event: {0}", leaderboard.IsActiveEvent()));
    AddLabel(Format("Are Bots Generated: {0}", leaderboard.AreBotsGenerated()));
    // A fixed text, so the total does not follow the buttons below; the label with the current
    // group does, as it is given a function.
    AddLabel(Format("Total cups: {0}", State().CurrencyController->GetCurrencyValue(CurrencyType::Prestige)));
    for (const int32_t step : {1, 10}) AddButton(Format("+{0} cup(s)", step), [step] { TryAddCups(step); });
    AddIntegerField("Add cups", {-MaxAmount, MaxAmount}, TryAddCups, "100");
    for (const int32_t step : {10, 1}) AddButton(Format("-{0} cup(s)", step), [step] { TryAddCups(-step); });

    AddLabel([] { return "Current group: " + State().PrestigeLeaderboardController->CurrentGroup(); });
    // The button copies the pointer and not the text, so the names in AllGroups have to outlive
    // the rows.
    for (const char* group : QL::GroupAssigner::AllGroups)
        AddButton(Format("Setup '{0}' group", group),
                  [group] { State().PrestigeLeaderboardController->CheatChangeGroup(group); });
    AddButton("Regenerate bots", [] { State().PrestigeLeaderboardController->CheatRegenerateBots(); });
}

// Spending takes a positive number, so the sign is turned: -5 spends 5 cups. Zero does neither.
void PrestigeLeaderboardCheatsSubGroup::TryAddCups(int32_t cups) {
    if (cups > 0) State().CurrencyController->AddCurrency(CurrencyType::Prestige, cups, CurrencySource);
    if (cups < 0) State().CurrencyController->SpendCurrency(CurrencyType::Prestige, -cups, CurrencySource);
}

LevelFontCheatsSubGroup::LevelFontCheatsSubGroup() {
    using Font = LevelFontController;
    const auto config = State().LevelFontController->LevelFontInfo();
    std::vector<float> fontSizes;
    for (const LevelFontSizeInfo& info : config->FontSizeInfos) fontSizes.push_back(info.Size);
    // Multipliers around 1, offered for the number size and the cell width; the font size gets its
    // choices from the config.
    const std::vector<float> factors = {0.8f, 0.9f, 1, 1.1f, 1.2f};

    AddSize("Current font size: {0}", &Font::FontSize, fontSizes, "Set custom size", &Font::SetFontSize);
    AddSize("Current number font size: {0}", &Font::NumberFontSize, factors, "Set custom number size",
            &Font::Cheat_SetNumberFontSize);
    AddSize("Current Letter Template width multiplier: {0}", &Font::LetterCellWidth, factors,
            "Set custom letter width multiplier size", &Font::Cheat_SetLetterCellWidth);
}

// Adds a label, a button for each offered size and a field for another size. The getter and setter
// are member pointers, applied to the controller that State() gives at the time of use, so the
// three settings can share this code.
void LevelFontCheatsSubGroup::AddSize(const char* current, Getter get, const std::vector<float>& offered,
                                      const char* custom, Setter set) {
    // The field deals in double and the setters in float, so the buttons and the field both go
    // through this conversion.
    const auto setSize = [set](double size) {
        (State().LevelFontController->*set)(static_cast<float>(size));
    };
    // The capture copies the pointer to the format and not its text; the callers pass literals,
    // which last as long as the program.
    AddLabel([=] { return Format(current, (State().LevelFontController->*get)()); });
    for (const float size : offered) AddButton(Format("Set size: {0}", size), [=] { setSize(size); });
    AddDecimalField(custom, {0.1, 5}, setSize, "1");
}

TutorialsSubGroup::TutorialsSubGroup() {
    AddButton([] { return Format("Is enabled: {0}", State().TutorialsController->Enabled()); },
              [] { State().TutorialsController->SetEnabled(!State().TutorialsController->Enabled()); });
    AddLabel([] {
        const auto manager = GameState::TryGetManager<TutorialsManager>();
        // The handler stays null both without a manager and without a running tutorial, so it is
        // checked again before its name is asked for.
        const BaseTutorialHandler* handler = manager ? manager->ActiveTutorialHandler() : nullptr;
        return "Active tutorial: " + (handler ? handler->TutorialName() : "");
    });
    AddLabel([] {
        const auto view = TutorialView::Current();
        // True if there is a tutorials manager as well as a view, and that view is active.
        return Format("Active tutorial view: {0}",
                      GameState::TryGetManager<TutorialsManager>() && view && view->IsActive());
    });
    // The namespace matters: the plain name in the labels above means another TutorialsManager.
    AddButton("Reset tutorials", PhraseLevel::TutorialsManager::ResetTutorials);
}

UpgradesCheatsSubGroup::UpgradesCheatsSubGroup() {
    // Wraps a method of the upgrade manager in a button that finds the manager at the press.
    const auto add = [this](const char* label, void (UpgradeManager::*cheat)()) {
        AddButton(label, [cheat] {
            // The star binds before the member pointer operator, so this calls the chosen method
            // on the manager itself.
            if (const auto upgrades = GameState::TryGetManager<UpgradeManager>()) (*upgrades.*cheat)();
        });
    };
    add("Reset Upgrades", &UpgradeManager::ResetUpgrades);
    add("Upgrade Recommended", &UpgradeManager::UpgradeAllRecommendedOnce);
    add("Upgrade All To Max Available", &UpgradeManager::UpgradeAllToMaxAvailable);
}

}  // namespace Rerorod
