/*
 * Declares the channel that sells through the platform's store. Beside the common interface it
 * offers the price as a number and the Amazon user id, which callers reach only through this type.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/tasks/Task.h"
#include "game/core/shop/payments/IIapController.h"

namespace QL::Store {
class IPurchaseDataProvider;
class PurchaseWrapper;
struct TransactionData;
}  // namespace QL::Store

namespace Rerorod {

/// Pays through the platform's store. In builds for testers the store only tells the prices, and a payment is
/// simulated.
class StoreIapController : public IIapController, public std::enable_shared_from_this<StoreIapController> {
public:
    // Seconds of real time that a simulated payment takes.
    static constexpr double QaPurchaseSeconds = 3;

    void Init(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
              Callback purchaseStateChangedCallback) override;
    void DeInit() override;
    bool IsReady() const override;
    bool IsPaying() const override;
    void TryRestartWrapper() override;
    void StartProductsRefresh() override;

    std::string GetPrice(const std::string& storeProductId) const override;
    double GetPriceDecimal(const std::string& storeProductId) const;
    std::string GetIsoCurrencyCode(const std::string& storeProductId) const override;
    std::string AmazonUserId() const;

    PurchaseStart StartPurchase(const std::string& fullProductId, const std::string& inGamePurchaseName,
                                bool simulateFailPurchase) override;

private:
    Engine::Task<> QaProcessPurchase(std::string fullProductId, bool fails);
    // Real and simulated results both come through here.
    void OnPurchaseStatusChanged(const QL::Store::TransactionData& transaction);

    // Null before Init and after DeInit; prices are then empty or zero, and purchases are refused.
    std::shared_ptr<QL::Store::PurchaseWrapper> _wrapper;
    Callback _purchaseStateChangedCallback;
    // A count and not a flag, because several simulated payments may overlap.
    int32_t _simulatedPayments = 0;
};

}  // namespace Rerorod
