/*
 * Shows how long endless lives still last, and hides the window when they end. Init subscribes to
 * changes and to ticks, and both lead to UpdateView, which alone decides between a new text and
 * hiding.
 */
#include "game/screens/lives/EndlessLivesSubWindow.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowController.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/lives/EnergyManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndlessLivesSubWindow, "Rerorod.Room.UI.EndlessLivesSubWindow") {
    type.base<Engine::Component>();
    type.member("PlayButton", &EndlessLivesSubWindow::PlayButton);
    type.member("Timer", &EndlessLivesSubWindow::Timer);
}

void EndlessLivesSubWindow::Init(const Engine::Ref<WindowController>& controller) {
    // Has to be set before UpdateView below, which may hide the window during Init if the endless
    // lives are already over.
    _controller = controller;
    PlayButton->RemoveAllAndAddListener({this, "Close", [controller] { controller->Hide(); }});
    QL::EventManager::Subscribe<EndlessEnergyChanged>(this, {this, &EndlessLivesSubWindow::OnChanged});
    QL::EventManager::Subscribe<EndlessEnergyTick>(this, {this, &EndlessLivesSubWindow::OnTick});
    UpdateView();
}

void EndlessLivesSubWindow::Deinit() {
    PlayButton->RemoveAllListeners();
}

void EndlessLivesSubWindow::UpdateView() {
    const auto lives = GameState::TryGetManager<EnergyManager>();
    // A missing manager counts as the end of endless lives, so the window does not stay open with
    // an old time.
    if (lives && lives->IsEndlessEnergy())
        Timer->SetupText(TimeDeltaExtensions::GetTimeString(lives->EndlessEnergyDelta()));
    else
        _controller->Hide();
}

}  // namespace Rerorod
