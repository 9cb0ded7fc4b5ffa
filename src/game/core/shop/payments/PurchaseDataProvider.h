/*
 * Answers the store wrapper's questions by passing them on to the purchases controller and the
 * game state. It keeps no data of its own, so the answers follow the catalogue as it is at the
 * time of the call.
 */
#pragma once

#include <string>
#include <vector>

#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "libs/store/IPurchaseDataProvider.h"
#include "libs/store/TransactionData.h"

namespace Rerorod {

/// Tells the store's wrapper about the catalogue. To the wrapper a purchase is named by its product id.
class PurchaseDataProvider : public QL::Store::IPurchaseDataProvider {
public:
    // Only a reference is kept: the controller must outlive this provider.
    explicit PurchaseDataProvider(const PurchasesController& controller) : _controller(controller) {}

    bool ShouldLogInitException() const override { return true; }
    bool TriggerEmptyPurchase() const override { return false; }
    bool HasInternetConnection() const override { return PurchasesController::IsNetworkAvailable(); }

    std::string GetFullProductId(const std::string& shortProductId) const override {
        return _controller.GetFullProductId(shortProductId);
    }
    std::vector<std::string> GetActiveProductIds() const override { return _controller.GetAllProductIds(); }
    std::string GetProductIdByPurchaseName(const std::string& purchaseName) const override {
        return purchaseName;
    }
    // An id for which the controller finds no paid purchase gives an empty name.
    std::string GetPurchaseNameByProductId(const std::string& productId) const override {
        return _controller.FindPaidPurchase({.ProductId = productId, .PurchaseName = productId}) ? productId
                                                                                                 : "";
    }
    // Saves the global part of the state only, and passes on whether that worked.
    bool TrySaveGrants() override { return GameState::Instance().SaveGlobalOnly(); }

private:
    const PurchasesController& _controller;
};

}  // namespace Rerorod
