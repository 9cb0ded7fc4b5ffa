#include "game/screens/room/upgrades/UpgradesWindow.h"

#include "game/core/windows/ContentInfo.h"
#include "game/screens/room/upgrades/UpgradesPanel.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradesWindow, "Rerorod.Room.Upgrades.UpgradesWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("UpgradesPanel", &UpgradesWindow::UpgradesPanel);
}

void UpgradesWindow::Init(bool openedManually, std::function<void()> startLevelCallback) {
    Show();  // nothing is laid out while it is hidden
    UpgradesPanel->Init(openedManually);
    UpgradesPanel->OnShown();
    if (startLevelCallback && !openedManually) Controller()->Hidden().Then(std::move(startLevelCallback));
}

void UpgradesWindow::DeInit() {
    UpgradesPanel->Deinit();
}

}  // namespace Rerorod
