#include "game/screens/level/loss/PaidChanceWindow.h"

#include "game/core/levels/LevelController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UiManager.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PaidChanceWindow, "Rerorod.Windows.Kitchen.PaidChanceWindow") {
    type.base<BaseWindow>();
    type.member("Coins", &PaidChanceWindow::Coins);
    type.member("LifeNote", &PaidChanceWindow::LifeNote);
}

/// The life may come back meanwhile.
void PaidChanceWindow::OnFrame() {
    LifeNote->SetActive(GameState::Instance().LevelController->IsLifeAtStake());
}

void PaidChanceWindow::Open(std::function<void()> onHide) {
    OnFrame();
    Controller()->Hidden().Then(std::move(onHide));
    Controller()->Show();
    Coins->ManualInit();
}

void PaidChanceWindow::UpdateUiState(bool isShown) {
    BaseWindow::UpdateUiState(isShown);
    const auto ui = GameState::TryGetManager<UiManager>();
    if (!isShown || !ui) return;
    UiExtensions::Show(ui->GetUi<CurrencyUI>(
        [](CurrencyUI& counter) { return counter.CurrencyType == CurrencyType::Soft; }));
}

void PaidChanceWindow::DeInit() {
    Coins->Deinit();
}

}  // namespace Rerorod
