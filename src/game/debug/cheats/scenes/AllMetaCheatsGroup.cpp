/*
 * Builds the cheat menu of the main screen, whose entries follow the order of the calls in the
 * constructor. Nearly all are sub groups that fill themselves in their own constructors, so the
 * only cheat written out here is the button for notifications. Apart from the menu, the class owns
 * a colliders visualizer, which it shuts down in Deinit.
 */
#include "game/debug/cheats/scenes/AllMetaCheatsGroup.h"

#include "game/core/notifications/NotificationsController.h"
#include "game/core/state/GameState.h"
#include "game/debug/cheats/ads/AdvertisementCheatsSubMenu.h"
#include "game/debug/cheats/ads/EcpmCheatsSubGroup.h"
#include "game/debug/cheats/diagnostics/AbTestCheatsSubGroup.h"
#include "game/debug/cheats/diagnostics/CustomAnalyticsCheatsGroup.h"
#include "game/debug/cheats/diagnostics/GeolocationCheats.h"
#include "game/debug/cheats/diagnostics/LogsCheatSubGroup.h"
#include "game/debug/cheats/economy/BalanceCheatsSubGroup.h"
#include "game/debug/cheats/economy/BoostersCheatsSubGroup.h"
#include "game/debug/cheats/economy/EnergyCheatsSubGroup.h"
#include "game/debug/cheats/economy/IapCheatsSubGroup.h"
#include "game/debug/cheats/economy/SalesCheatsSubGroup.h"
#include "game/debug/cheats/live_events/CascadeEventCheatsSubGroup.h"
#include "game/debug/cheats/progress/LevelCheatsSubGroup.h"
#include "game/debug/cheats/progress/LevelFontCheatsSubGroup.h"
#include "game/debug/cheats/progress/TutorialsSubGroup.h"
#include "game/debug/cheats/system/ConfigsCheatsSubGroup.h"
#include "game/debug/cheats/system/RateWindowCheatGroup.h"
#include "game/debug/cheats/system/StateCheatsSubMenu.h"
#include "game/debug/cheats/system/TimeCheatsSubGroup.h"
#include "game/debug/cheats/system/VibrationCheatsSubGroup.h"

namespace Rerorod {

AllMetaCheatsGroup::AllMetaCheatsGroup() {
    // The phrase and crossword menus use this sub group too, under another title, so a change to
    // it shows in all three.
    AddGroup<LevelCheatsSubGroup>("Level");
    AddGroup<CascadeEventCheatsSubGroup>("Cascade Event");
    // Declared in LevelCheatsSubGroup.h together with the level cheats, which is why it has no
    // include of its own. The menus of the phrase and crossword levels do not offer it.
    AddGroup<PrestigeCheatsSubGroup>("Prestige");
    AddGroup<BalanceCheatsSubGroup>("Balance");
    AddGroup<ConfigsCheatsSubGroup>("Reload Configs");
    AddGroup<EnergyCheatsSubGroup>("Energy");
    AddGroup<BoostersCheatsSubGroup>("Boosters");
    AddGroup<TimeCheatsSubGroup>("Time");
    AddGroup<AbTestCheatsSubGroup>("A/B Tests");
    AddButton("Test Notifications",
              [] { State().NotificationsController->Cheat_ScheduleTestNotifications(); });
    // Its labels check for a tutorials manager first, so it can also stand in a scene without one.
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
    // Works through the game state alone and needs no object of a level, so the letters can be
    // sized from the main screen as well.
    AddGroup<LevelFontCheatsSubGroup>("Level Font");
}

// Shuts down its own visualizer first and then hands on to the base. An override replaces the base
// method, so without that call the base's part would be skipped.
void AllMetaCheatsGroup::Deinit() {
    _collidersVisualizer.Deinit();
    SceneCheatsGroup::Deinit();
}

}  // namespace Rerorod
