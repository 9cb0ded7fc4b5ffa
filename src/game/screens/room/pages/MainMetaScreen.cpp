/*
 * Lets rewards fly from the moment the room page begins to slide in until it is hidden, and
 * announces the page only once the slide has ended.
 */
#include "game/screens/room/pages/MainMetaScreen.h"

#include "game/screens/rewards/flight/RewardsFlow.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MainMetaScreen, "Rerorod.Room.UI.MainMetaScreen") {
    type.base<BaseMetaScreen>();
}

void MainMetaScreen::OnShow() {
    RewardsFlow::IsSuspended = false;
}

void MainMetaScreen::OnShown() {
    QL::EventManager::Fire(MainMetaScreenShown{});
}

void MainMetaScreen::OnHide() {
    RewardsFlow::IsSuspended = true;
}

}  // namespace Rerorod
