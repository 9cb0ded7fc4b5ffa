/*
 * Keeps an image switched on only while the purchases controller reports that YooMoney is active.
 * Enabling the component sets the image at once and then subscribes to the controller's ready
 * event, whose handler is the same UpdateView. Disabling it removes that subscription.
 */
#include "game/screens/shop/buttons/YooMoneyLabel.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(YooMoneyLabel, "Rerorod.Common.UI.YooMoneyLabel") {
    type.base<Engine::Component>();
    type.member("Image", &YooMoneyLabel::Image);
}

void YooMoneyLabel::Validate() {
    // An image assigned beforehand is kept, and the search also covers inactive children.
    if (!Image) Image = Owner().GetComponentInChildren<Engine::Image>(Engine::Inactive::Include);
}

void YooMoneyLabel::OnEnable() {
    UpdateView();
    if (const GameState* state = GameState::Find())
        state->PurchasesController->OnIapControllerReady.Subscribe(this, {this, &YooMoneyLabel::UpdateView});
}

void YooMoneyLabel::OnDisable() {
    if (const GameState* state = GameState::Find())
        state->PurchasesController->OnIapControllerReady.Unsubscribe({this, &YooMoneyLabel::UpdateView});
}

void YooMoneyLabel::UpdateView() {
    const GameState* state = GameState::Find();
    // Without a game state the image is switched off.
    Image->SetEnabled(state && state->PurchasesController->IsYooMoneyActive());
}

}  // namespace Rerorod
