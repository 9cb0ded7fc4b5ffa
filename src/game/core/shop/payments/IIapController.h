#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/basics/enums/PurchaseEnums.h"
#include "libs/store/TransactionData.h"

namespace QL::Store {
class IPurchaseDataProvider;
}  // namespace QL::Store

namespace Rerorod {

/// What became of a payment.
struct UpdatedPurchaseState {
    bool IsSuccess = false;
    /// Unknown after a success.
    PurchaseFailReason FailReason = PurchaseFailReason::Unknown;
    QL::Store::TransactionData TransactionData;

    /// When false, the player may still pay, and another result will tell.
    bool IsFinal() const {
        using enum PurchaseFailReason;
        return IsSuccess ||
               (FailReason != PurchaseDeferred && FailReason != YooMoneyPurchaseCancelledByFocus &&
                FailReason != YooMoneyPurchaseRequestStatusFailedByFocus);
    }
};

struct PurchaseStart {
    bool IsStarted = false;
    PurchaseFailReason Reason = PurchaseFailReason::Unknown;
};

/// A way to pay with money. A payment that it starts fires PurchaseStarted and is answered later through the
/// callback, which also hears of payments that were begun in earlier runs. One that it refuses does neither.
class IIapController {
public:
    /// True when what was paid for is the player's. Until then the payment must stay open.
    using Callback = std::function<bool(const UpdatedPurchaseState& result)>;

    virtual ~IIapController() = default;

    virtual void Init(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
                      Callback purchaseStateChangedCallback) = 0;
    /// Nothing is reported afterwards: what is still open waits for the next channel.
    virtual void DeInit() = 0;
    virtual bool IsReady() const = 0;
    /// The player waits for an answer.
    virtual bool IsPaying() const = 0;
    virtual void TryRestartWrapper() = 0;
    virtual void StartProductsRefresh() = 0;

    // Empty when the store does not tell
    virtual std::string GetPrice(const std::string& storeProductId) const = 0;
    virtual std::string GetIsoCurrencyCode(const std::string& storeProductId) const = 0;

    virtual PurchaseStart StartPurchase(const std::string& fullProductId,
                                        const std::string& inGamePurchaseName, bool simulateFailPurchase) = 0;
};

}  // namespace Rerorod
