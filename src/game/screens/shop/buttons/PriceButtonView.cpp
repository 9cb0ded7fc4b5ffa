/*
 * Writes a price as plain digits and has the icon pick its sprite by currency.
 */
#include "game/screens/shop/buttons/PriceButtonView.h"

#include "engine/ui/Text.h"
#include "game/common_ui/assets/BaseAssetView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PriceButtonView, "Rerorod.Common.UI.PriceButtonView") {
    type.base<Engine::Component>();
    type.member("PriceText", &PriceButtonView::PriceText);
    type.member("Icon", &PriceButtonView::Icon);
}

// It can be called again at any time to change the price, as BoosterShopItem does on its frames.
void PriceButtonView::Init(CurrencyType currencyType, int32_t price) {
    PriceText->Value = std::to_string(price);
    Icon->SetupSpriteByType(currencyType);
}

}  // namespace Rerorod
