/*
 * Shows a sale's price in coins and passes that price on when the button is clicked. Init stores
 * the price, attaches the click and listens for currency changes; UpdateView then compares the
 * price with the player's coins. No coins are spent here, which is left to the action.
 */
#include "game/screens/shop/buttons/SaleHardButton.h"

#include "engine/assets/Assets.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleHardButton, "Rerorod.Windows.Common.SaleHardButton") {
    type.base<Engine::Component>();
    type.member("Button", &SaleHardButton::Button);
    type.member("PriceText", &SaleHardButton::PriceText);
    type.member("EnoughMaterial", &SaleHardButton::EnoughMaterial);
    type.member("NotEnoughMaterial", &SaleHardButton::NotEnoughMaterial);
}

void SaleHardButton::Init(const PurchaseInfo& sale, std::function<void(int32_t)> onButtonClicked) {
    _price = sale.HardPrice;
    // The action gets the price as it was at Init, the same one that is drawn, even if the sale's
    // data changes later.
    Button->RemoveAllAndAddListener({this, "Buy", std::bind(onButtonClicked, _price)});
    QL::EventManager::Subscribe<CurrencyChanged>(this, {this, &SaleHardButton::OnCurrencyChanged});
    // The event comes only with a change, so the first drawing has to be done here.
    UpdateView();
}

bool SaleHardButton::IsActive() const {
    return Owner().IsActive();
}

void SaleHardButton::OnCurrencyChanged(const CurrencyChanged& event) {
    if (event.Type == CurrencyType::Soft) UpdateView();
}

void SaleHardButton::UpdateView() {
    const bool isEnough = GameState::Instance().CurrencyController->IsEnough(CurrencyType::Soft, _price);
    PriceText->Value = std::to_string(_price);
    // The material is looked up by name on each redraw, so the price changes its look as soon as
    // the coins suffice or run short.
    PriceText->Material = Engine::Assets::Get().Material(isEnough ? EnoughMaterial : NotEnoughMaterial);
}

}  // namespace Rerorod
