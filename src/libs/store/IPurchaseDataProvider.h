#pragma once

#include <string>
#include <vector>

namespace QL::Store {

/// What the purchase wrapper needs of the game.
class IPurchaseDataProvider {
public:
    virtual ~IPurchaseDataProvider() = default;

    virtual bool ShouldLogInitException() const = 0;
    /// Completes purchases at once, without the store.
    virtual bool TriggerEmptyPurchase() const = 0;
    virtual std::string GetFullProductId(const std::string& shortProductId) const = 0;
    virtual std::vector<std::string> GetActiveProductIds() const = 0;
    virtual std::string GetProductIdByPurchaseName(const std::string& purchaseName) const = 0;
    /// Empty for a product that the game cannot give: its payment stays with the store.
    virtual std::string GetPurchaseNameByProductId(const std::string& productId) const = 0;
    virtual bool HasInternetConnection() const = 0;
    /// Whether what the game has granted would outlast its end. Until then the store keeps the payment.
    virtual bool TrySaveGrants() = 0;
};

}  // namespace QL::Store
