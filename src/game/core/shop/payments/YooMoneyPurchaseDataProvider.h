#pragma once

#include <memory>
#include <optional>
#include <string>

#include "libs/store/IPurchaseDataProvider.h"
#include "libs/yookassa/YooMoneyPurchaseWrapper.h"

namespace Rerorod {

class StoreIapController;

/// Tells the client of YooKassa about the catalogue. A purchase costs there what it costs in the store.
class YooMoneyPurchaseDataProvider : public QL::IPurchaseDataProvider {
public:
    /// Testers pay in the service's test shop, which need not agree with any store.
    static constexpr double QaRoublesPerDollar = 100;

    YooMoneyPurchaseDataProvider(std::shared_ptr<const QL::Store::IPurchaseDataProvider> game,
                                 std::shared_ptr<const StoreIapController> store)
        : _game(std::move(game)), _store(std::move(store)) {}

    bool ShouldLogInitException() const override { return _game->ShouldLogInitException(); }
    bool TriggerEmptyPurchase() const override { return _game->TriggerEmptyPurchase(); }
    bool HasInternetConnection() const override { return _game->HasInternetConnection(); }

    double GetPrice(const std::string& productId) const override;
    double GetReferencePrice(const std::string& purchaseName) const override;
    std::optional<QL::ProductData> GetPurchaseData(const std::string& purchaseName) const override;

private:
    const std::shared_ptr<const QL::Store::IPurchaseDataProvider> _game;
    const std::shared_ptr<const StoreIapController> _store;
};

}  // namespace Rerorod
