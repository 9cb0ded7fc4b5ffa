/*
 * Opens the leaderboard window on a tap, and shows its object only while the controller reports an
 * active event. Init connects both the tap and the controller's changes.
 */
#include "game/screens/live_events/prestige/PrestigeLeaderboardButton.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"

namespace Rerorod {

DESCRIBE(PrestigeLeaderboardButton, "Rerorod.Common.UI.PrestigeLeaderboardButton") {
    type.base<BaseMetaComponent>();
    type.member("Button", &PrestigeLeaderboardButton::Button);
}

void PrestigeLeaderboardButton::Init(StartStarter&) {
    // Replaces earlier listeners, so a repeated Init does not open the window twice for one tap.
    Button->RemoveAllAndAddListener({this, &PrestigeLeaderboardButton::OpenWindow});
    GameState::Instance().PrestigeLeaderboardController->OnChanged.Subscribe(
        this, {this, &PrestigeLeaderboardButton::UpdateVisibility});
    // OnChanged tells only of later changes, so the present state is applied here.
    UpdateVisibility();
}

void PrestigeLeaderboardButton::UpdateVisibility() {
    SetActive(GameState::Instance().PrestigeLeaderboardController->IsActiveEvent());
}

void PrestigeLeaderboardButton::OpenWindow() {
    // Without a room helper the tap does nothing.
    if (const auto windows = WindowHelperHolder::RoomHelper()) windows->ShowLeaderboardWindow().Forget();
}

}  // namespace Rerorod
