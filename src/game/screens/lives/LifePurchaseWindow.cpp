#include "game/screens/lives/LifePurchaseWindow.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/lives/AllLivesRestoredSubWindow.h"
#include "game/screens/lives/EndlessLivesSubWindow.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/lives/RestoreLivesSubWindow.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LifePurchaseWindow, "Rerorod.Room.UI.LifePurchaseWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("RestoredSubWindow", &LifePurchaseWindow::RestoredSubWindow);
    type.member("RestoreLivesSubWindow", &LifePurchaseWindow::RestoreLivesSubWindow);
    type.member("EndlessLivesSubWindow", &LifePurchaseWindow::EndlessLivesSubWindow);
    type.member("CoinsCounter", &LifePurchaseWindow::CoinsCounter);
    type.member("LifeCounters", &LifePurchaseWindow::LifeCounters);
}

void LifePurchaseWindow::Init() {
    RestoreLivesSubWindow->Init(Controller());
    RestoredSubWindow->Init(Controller());
    EndlessLivesSubWindow->Init(Controller());
    QL::EventManager::Subscribe<EnergyChanged>(this, {this, &LifePurchaseWindow::OnEnergyChanged});
    QL::EventManager::Subscribe<EndlessEnergyChanged>(this,
                                                      {this, &LifePurchaseWindow::OnEndlessEnergyChanged});
    UpdateView();
    Controller()->Show();
}

void LifePurchaseWindow::DeInit() {
    RestoreLivesSubWindow->Deinit();
    RestoredSubWindow->Deinit();
    EndlessLivesSubWindow->Deinit();
    CoinsCounter->Deinit();
    QL::EventManager::Unsubscribe<EnergyChanged>({this, &LifePurchaseWindow::OnEnergyChanged});
    QL::EventManager::Unsubscribe<EndlessEnergyChanged>({this, &LifePurchaseWindow::OnEndlessEnergyChanged});
}

/// Their end closes the window, but not while the player is in the shop above it, perhaps for coins for
/// lives.
void LifePurchaseWindow::OnEndlessEnergyChanged(const EndlessEnergyChanged&) {
    if (Controller()->IsSuspended()) UpdateView();
}

void LifePurchaseWindow::UpdateView() {
    const auto lives = GameState::TryGetManager<EnergyManager>();
    const bool isFull = !lives || lives->IsMaxEnergy();
    const bool isEndless = lives && lives->IsEndlessEnergy();
    EndlessLivesSubWindow->Owner().SetActive(isEndless);
    RestoredSubWindow->Owner().SetActive(isFull && !isEndless);
    RestoreLivesSubWindow->Owner().SetActive(!isFull);
    CoinsCounter->ManualInit();
    for (const Engine::Ref<TextWrapper>& text : LifeCounters)
        text->SetupText(lives ? std::min(lives->CurrentEnergy(), lives->MaxEnergy()) : 0);
}

}  // namespace Rerorod
