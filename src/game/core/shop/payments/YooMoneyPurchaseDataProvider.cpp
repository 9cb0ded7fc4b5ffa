/*
 * Prices purchases for YooKassa and pairs each with its store product id. GetPurchaseData looks
 * the purchase up in the PurchasesController, extends its short id through _game, then takes the
 * price from _store in production or derives it from the reference price elsewhere.
 */
#include "game/core/shop/payments/YooMoneyPurchaseDataProvider.h"

#include "game/basics/Configs.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/payments/StoreIapController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

double YooMoneyPurchaseDataProvider::GetPrice(const std::string& productId) const {
    return _store->GetPriceDecimal(productId);
}

double YooMoneyPurchaseDataProvider::GetReferencePrice(const std::string& purchaseName) const {
    // An unknown name gives 0 here, while GetPurchaseData gives nullopt.
    const auto info = GameState::Instance().PurchasesController->GetPurchaseInfo(purchaseName);
    return info ? info->Price : 0;
}

std::optional<QL::ProductData> YooMoneyPurchaseDataProvider::GetPurchaseData(
    const std::string& purchaseName) const {
    const auto info = GameState::Instance().PurchasesController->GetPurchaseInfo(purchaseName);
    if (!info) return std::nullopt;
    const std::string storeProductId = _game->GetFullProductId(info->ShortProductId);
    // Outside production a reference price of 2.99 becomes 299.
    const double price =
        Configs::IsProd() ? GetPrice(storeProductId) : GetReferencePrice(purchaseName) * QaRoublesPerDollar;
    return QL::ProductData{price, purchaseName, storeProductId};
}

}  // namespace Rerorod
