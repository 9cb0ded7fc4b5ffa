#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Services {

enum class PurchaseFailureReason : int32_t {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown
};

enum class InitializationFailureReason : int32_t { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };

/// Pending: the store keeps the purchase, and delivers it again to the next who connects.
enum class PurchaseProcessingResult : int32_t { Complete, Pending };

/// With its price in the currency of the player's account.
struct StoreProduct {
    std::string Id;
    std::string PriceText;
    double Price = 0;
    std::string IsoCurrencyCode;
};

struct StorePurchase {
    std::string ProductId;
    std::string TransactionId;
    /// JSON: "Store", and a "Payload" whose form is that store's own.
    std::string Receipt;
};

struct StoreFailure {
    std::string ProductId;
    PurchaseFailureReason Reason = PurchaseFailureReason::Unknown;
    std::string ErrorCode = {};
    std::string Message = {};
};

/// Hears what the store answers, on the main thread.
class IStoreListener {
public:
    virtual ~IStoreListener() = default;

    /// Those of the products that the store sells.
    virtual void OnInitialized(std::vector<StoreProduct> products) = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason) = 0;
    /// It is paid, perhaps in an earlier run.
    virtual PurchaseProcessingResult ProcessPurchase(const StorePurchase& purchase) = 0;
    virtual void OnPurchaseFailed(const StoreFailure& failure) = 0;
    /// It waits for a parent's approval, say, or for cash at a counter.
    virtual void OnPurchaseDeferred(const std::string& productId) = 0;
};

/// The platform's store, which sells consumable products. It keeps a paid purchase until a listener has
/// called it complete. Of several listeners the newest that is still there hears of purchases.
class IStore {
public:
    static std::shared_ptr<IStore> MakeStandIn();
    virtual ~IStore() = default;

    /// Also to ask for the products anew.
    virtual void Initialize(std::weak_ptr<IStoreListener> listener, std::vector<std::string> productIds) = 0;
    virtual void InitiatePurchase(const std::string& productId) = 0;
    /// Its sheet is open: an answer may take as long as the player likes.
    virtual bool IsWaitingForPlayer() const = 0;
    virtual void RestoreTransactions(std::function<void(bool success, const std::string& message)> done) = 0;

    /// Empty in other stores.
    virtual std::string AmazonUserId() const = 0;
    /// Of the player's account; nothing when the store cannot be asked.
    virtual void RequestCountry(std::function<void(std::optional<std::string> countryCode)> done) = 0;
};

}  // namespace Services
