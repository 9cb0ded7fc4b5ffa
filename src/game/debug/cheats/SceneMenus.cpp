/*
 * Builds the cheat menus of the main screen, the phrase level and the crossword level. The shared
 * base constructor runs before the body of the derived one, so the ad skipping switch heads the
 * rows of all three. The constructors here register captions with callbacks or child groups, and
 * the callbacks look up managers and screen instances when a row is clicked, so the menus hold no
 * pointers to them.
 */
#include "game/debug/cheats/SceneMenus.h"

#include "game/core/ads/AdvertisementController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/state/GameState.h"
#include "game/debug/cheats/AdCheats.h"
#include "game/debug/cheats/DiagnosticsCheats.h"
#include "game/debug/cheats/EconomyCheats.h"
#include "game/debug/cheats/LiveEventCheats.h"
#include "game/debug/cheats/ProgressCheats.h"
#include "game/debug/cheats/SystemCheats.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/keyboard/Keyboard.h"

namespace Rerorod {

// Names what a click would do, not the present state: while skipping is on, it reads "Disable ads
// skipping". The row takes the function itself rather than a fixed string, so the caption can
// follow the mode.
static const char* SkipAdsModeText() {
    return AdvertisementController::SkipAdsTestMode() ? "Disable ads skipping" : "Enable ads skipping";
}

// Does nothing when there is no PlayedLevelManager. Both level menus use it.
static void RestartWordLevel() {
    if (const auto level = GameState::TryGetManager<PlayedLevelManager>()) level->ReplayLevel({}, {});
}

SceneCheatsGroup::SceneCheatsGroup() {
    AddButton(SkipAdsModeText, AdvertisementController::SwitchSkipAdsMode);
}

AllMetaCheatsGroup::AllMetaCheatsGroup() {
    AddGroup<LevelCheatsSubGroup>("Level");
    AddGroup<CascadeEventCheatsSubGroup>("Cascade Event");
    AddGroup<PrestigeCheatsSubGroup>("Prestige");
    AddGroup<BalanceCheatsSubGroup>("Balance");
    AddGroup<ConfigsCheatsSubGroup>("Reload Configs");
    AddGroup<EnergyCheatsSubGroup>("Energy");
    AddGroup<BoostersCheatsSubGroup>("Boosters");
    AddGroup<TimeCheatsSubGroup>("Time");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddButton("Test Notifications",
              [] { State().NotificationsController->Cheat_ScheduleTestNotifications(); });
    AddGroup<TutorialsSubGroup>("Tutorials");
    AddGroup<CustomAnalyticsCheatsGroup>("Custom Analytics");
    AddGroup<AdvertisementCheatsSubMenu>("Advertisement");
    AddGroup<StateCheatsSubMenu>("State");
    AddGroup<RateWindowCheatGroup>("Rate Window");
    AddGroup<LogsCheatSubGroup>("Logs");
    AddGroup<SalesCheatsSubGroup>("Sales");
    AddGroup<GeolocationCheats>("Country Info");
    AddGroup<IapCheatsSubGroup>("IAP");
    AddGroup<EcpmCheatsSubGroup>("Player Ecpm");
    AddGroup<VibrationCheatsSubGroup>("Vibration");
    AddGroup<LevelFontCheatsSubGroup>("Level Font");
}

// The visualizer is this menu's own member, unknown to the base class, so it has to be shut down
// here before the base does the rest.
void AllMetaCheatsGroup::Deinit() {
    _collidersVisualizer.Deinit();
    SceneCheatsGroup::Deinit();
}

AllKitchenCheatsGroup::AllKitchenCheatsGroup() {
    AddButton("Win Level", WinLevel);
    AddButton("Lose Level", LoseLevel);
    AddButton("Restart Level", RestartWordLevel);
    AddGroup<LevelCheatsSubGroup>("Change level cheats");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddGroup<TutorialsSubGroup>("Tutorials");
    AddGroup<LevelFontCheatsSubGroup>("Level Font");
}

// Calls nothing that ends the level: it reveals the letters not yet found and leaves the win to
// the field. Found cells are skipped, so a half solved phrase works too.
void AllKitchenCheatsGroup::WinLevel() {
    for (const auto& cell : PhraseField::Instance->Letters) {
        if (!cell->IsFound()) PhraseField::Instance->Cheat_RevealLetter(*cell);
    }
}

// Adds the full MaxMistakes without looking at the mistakes already made, so the limit is covered
// even at the very start of a level.
void AllKitchenCheatsGroup::LoseLevel() {
    for (int i = 0; i < TarvelgameLevelController::MaxMistakes; ++i)
        State().TarvelgameLevelController->AddMistake();
    // Typing is blocked before the replay flow starts, so that no further key reaches the lost
    // level.
    Keyboard::Instance->BlockInput(true);
    if (const auto session = GameState::TryGetManager<LevelProcessManager>()) session->StartReplayFlow();
}

CrosswordsCheatsGroup::CrosswordsCheatsGroup() {
    AddButton("Win Level", [] { CrosswordLevel::GameLogic::Instance->Cheat_WinLevel(); });
    AddButton("Restart Level", RestartWordLevel);
    AddGroup<LevelCheatsSubGroup>("Change level cheats");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddGroup<TutorialsSubGroup>("Tutorials");
}

}  // namespace Rerorod
