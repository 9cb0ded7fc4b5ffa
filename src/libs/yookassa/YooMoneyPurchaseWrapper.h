#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/HttpRequest.h"
#include "engine/tasks/Task.h"
#include "libs/yookassa/TransactionData.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/json/JsonValue.h"
#include "ql/log/LogCallbacks.h"
#include "ql/log/LogType.h"
#include "runtime/Exception.h"

namespace Engine {
class HttpCall;
}  // namespace Engine

namespace QL {

struct ProductData {
    /// Roubles.
    double Price = 0;
    /// For the payment page.
    std::string Description;
    std::string StoreProductId = {};
};

/// What the client wants to know about the game.
class IPurchaseDataProvider {
public:
    virtual ~IPurchaseDataProvider() = default;

    virtual bool ShouldLogInitException() const = 0;
    virtual bool TriggerEmptyPurchase() const = 0;
    // 0 for what is not known
    /// What the store asks for one of its products.
    virtual double GetPrice(const std::string& productId) const = 0;
    /// In dollars.
    virtual double GetReferencePrice(const std::string& purchaseName) const = 0;
    virtual std::optional<ProductData> GetPurchaseData(const std::string& purchaseName) const = 0;
    virtual bool HasInternetConnection() const = 0;
};

struct ProductNotFoundException : Runtime::Exception {
    explicit ProductNotFoundException(const std::string& productId)
        : Exception("Product '" + productId + "' not found") {}
};

/// The service could not be reached, refused, or answered what it never should.
struct PaymentServiceException : Runtime::Exception {
    using Exception::Exception;
};

/// The client of YooKassa. It creates a payment, whose page the player must open, and asks for its status
/// until it has ended. One payment is followed at a time. The client remembers nothing beyond its life: the
/// game saves open payments and hands them back. It must be owned by a shared pointer.
class YooMoneyPurchaseWrapper : public std::enable_shared_from_this<YooMoneyPurchaseWrapper> {
public:
    using Completion = std::function<void(const TransactionData& transaction)>;

    // Seconds
    static constexpr int PaymentCheckInterval = 5;
    static constexpr int DefaultTimeout = 30;

    /// The host is "https://…"; the payment page sends the player on to the callback address.
    YooMoneyPurchaseWrapper(std::shared_ptr<const IPurchaseDataProvider> dataProvider,
                            LogCallback logCallback, const std::string& host, std::string callbackUrl);

    /// Without a host, an id and a key the client does not get ready.
    void Initialize(const std::string& shopId, const std::string& apiKey, Completion onPurchaseCompleted);
    void AddInitCompleteAction(std::function<void()> action);
    bool IsReady() const { return _isReady; }
    /// For good: answers that are still on their way change nothing.
    void Stop();

    /// Each call makes a new payment. Nothing when there is no page to pay on.
    Engine::Task<std::optional<TransactionData>> CreateTransaction(std::string purchaseName);
    /// Only asks. A payment that the service does not know counts as canceled.
    Engine::Task<OrderStatus> GetTransactionStatus(TransactionData transaction,
                                                   int requestTimeout = DefaultTimeout);
    /// Follows a payment that was made before. One that has ended is reported at once, and stays the active
    /// one until it is removed.
    void TryRestorePurchase(TransactionData transaction, bool markAsDeferred);
    void RemovePendingTransaction();

    bool HasActiveTransaction() const { return _activeTransaction.has_value(); }
    /// Empty without one.
    std::string ActiveTransactionProductId() const;

    /// Whether a secret may be sent there, or a player: https, or this machine.
    static bool IsSecureUrl(std::string_view url);

private:
    Engine::Task<> CheckOrderStatus();
    Engine::Task<JsonValue> RequestStatus(std::string orderId, int timeout);
    Engine::Task<std::shared_ptr<Engine::HttpCall>> Send(Engine::HttpRequest request);
    std::string MakePurchaseRequest(const ProductData& product) const;
    void Trace(const std::string& message, LogType type = LogType::Log) const;

    const std::shared_ptr<const IPurchaseDataProvider> _dataProvider;
    const LogCallback _log;
    const std::string _paymentEndpoint;
    const std::string _callbackUrl;
    std::string _signature;
    Completion _onPurchaseCompleted;
    std::vector<std::function<void()>> _initCompleteActions;
    bool _isReady = false;
    std::optional<TransactionData> _activeTransaction;
    IntervalAsyncUpdater _updater;
};

}  // namespace QL
