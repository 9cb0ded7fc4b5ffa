#include "game/screens/lives/RestoreLivesSubWindow.h"

#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/core/windows/WindowController.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/lives/EnergyTimers.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "game/screens/shop/buttons/PriceButtonView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RestoreLivesSubWindow, "Rerorod.Room.UI.RestoreLivesSubWindow") {
    type.base<Engine::Component>();
    type.member("Timer", &RestoreLivesSubWindow::Timer);
    type.member("PriceView", &RestoreLivesSubWindow::PriceView);
    type.member("BuyLifeButton", &RestoreLivesSubWindow::BuyLifeButton);
    type.member("AdButton", &RestoreLivesSubWindow::AdButton);
}

static void BuyLives(const EnergyPackageInfo& package) {
    if (const auto lives = GameState::TryGetManager<EnergyManager>())
        lives->TryBuyPackage(&package, package.Ads);
}

void RestoreLivesSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    Timer->Init();
    AdButton->Init([controller] {
        BuyLives({.EnergyAmount = 1, .Ads = true});
        if (controller) HideWhenOnTop(controller);
    });
    BuyLifeButton->RemoveAllAndAddListener({this, &RestoreLivesSubWindow::BuyAllLives});
    OnFrame();
}

void RestoreLivesSubWindow::Deinit() {
    AdButton->Deinit();
    BuyLifeButton->RemoveAllListeners();
}

/// The price may change while the player buys the coins for it.
void RestoreLivesSubWindow::OnFrame() {
    if (const GameState* state = GameState::Find())
        PriceView->Init(CurrencyType::Soft, state->EnergyController->AllLivesPrice());
}

void RestoreLivesSubWindow::BuyAllLives() {
    const EnergyController& lives = *GameState::Instance().EnergyController;
    if (!lives.IsMaxEnergy())
        BuyLives({.EnergyAmount = lives.MaxEnergy() - lives.EnergyAmount(), .Price = lives.AllLivesPrice()});
}

}  // namespace Rerorod
