#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/shop/payments/IIapController.h"
#include "libs/yookassa/TransactionData.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/log/LogCallbacks.h"
#include "ql/log/LogType.h"
#include "runtime/OrderedMap.h"

namespace QL {
class IPurchaseDataProvider;
class YooMoneyPurchaseWrapper;
}  // namespace QL

namespace QL::Store {
class IPurchaseDataProvider;
}  // namespace QL::Store

namespace Rerorod {

class StoreIapController;

/// Pays on the pages of YooKassa, in the player's browser; prices still come from the platform's store. The
/// player leaves the game to pay and may never come back to this run of it, so every open payment is saved,
/// and asked after until it has ended. A payment is completed only while its saved entry is there, and one
/// that is paid stays there until its goods are the player's. It can also do no more than that, while another
/// channel sells.
class YooMoneyIapController : public IIapController,
                              public std::enable_shared_from_this<YooMoneyIapController> {
public:
    /// By purchase name; one that came with another save may stand under a longer one.
    using SavedPayments = Runtime::OrderedMap<std::string, QL::TransactionData>;

    // Seconds
    static constexpr int PaymentCheckInterval = 5;
    static constexpr int RequestTimeout = 10;
    /// A game that still has the focus by then was never left: no browser has opened.
    static constexpr int BrowserTimeout = 30;

    YooMoneyIapController(QL::LogCallback logCallback,
                          std::function<SavedPayments&()> pendingTransactionsGetter);

    void Init(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
              Callback purchaseStateChangedCallback) override;
    /// Takes the place of Init for a channel that sells nothing.
    void AskAfterOpenPayments(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
                              Callback purchaseStateChangedCallback);
    void DeInit() override;
    bool IsReady() const override;
    bool IsPaying() const override;
    void TryRestartWrapper() override;
    void StartProductsRefresh() override;

    std::string GetPrice(const std::string& storeProductId) const override;
    std::string GetIsoCurrencyCode(const std::string& storeProductId) const override;

    PurchaseStart StartPurchase(const std::string& fullProductId, const std::string& inGamePurchaseName,
                                bool simulateFailPurchase) override;

private:
    struct OrderStatusInfo {
        QL::OrderStatus OrderStatus = QL::OrderStatus::Pending;
        bool RequestStatusFailed = true;
    };
    /// What is to be said of a payment beside its own status.
    struct Circumstances {
        /// The player is back from the payment page, and it is still open.
        bool CancelledByFocus = false;
        bool RequestStatusFailed = false;
    };

    void InitializeClient();
    bool IsStopped() const { return _life.IsCancelled(); }

    Engine::Task<> StartTransaction(std::string purchaseName);
    /// False when the player needs a new payment.
    Engine::Task<bool> TryResume(QL::TransactionData saved);
    Engine::Task<> CreateTransaction(std::string purchaseName);
    void OpenPage(const QL::TransactionData& transaction);
    /// Never fails: what cannot be asked counts as open.
    Engine::Task<OrderStatusInfo> GetTransactionStatus(QL::TransactionData transaction);

    Engine::Task<> CheckPendingTransactions();
    void OnAppFocus(bool hasFocus);
    Engine::Task<> StopWaitingAfter(double seconds);

    bool TryRemember(const QL::TransactionData& transaction);
    bool IsSaved(const QL::TransactionData& transaction) const;
    void Forget(const QL::TransactionData& transaction);

    void CompletePaid(QL::TransactionData transaction);
    void OnPurchaseCompleted(const QL::TransactionData& transaction);
    /// Tells the game; true when it has given what was paid for.
    bool CompletePurchase(const QL::TransactionData& transaction, Circumstances circumstances);
    void Trace(const std::string& message, QL::LogType type = QL::LogType::Log) const;

    const QL::LogCallback _logCallback;
    const std::function<SavedPayments&()> _pendingTransactionsGetter;
    const std::shared_ptr<StoreIapController> _store;
    std::shared_ptr<QL::IPurchaseDataProvider> _dataProvider;
    std::shared_ptr<QL::YooMoneyPurchaseWrapper> _wrapper;
    Callback _purchaseStateChangedCallback;
    QL::IntervalAsyncUpdater _intervalUpdater;
    Engine::CancellationSource _life;
    Engine::CancellationSource _focusCheck;
    bool _hasFocus = true;
    bool _isStarting = false;
    bool _checkPendingTransactionsStarted = false;
};

}  // namespace Rerorod
