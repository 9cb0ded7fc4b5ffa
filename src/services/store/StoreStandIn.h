#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "services/StandIn.h"
#include "services/store/IStore.h"

namespace Services {

/// A store that charges nothing. Its prices stand in StandIns/StorePrices. Like a real one it keeps paid
/// purchases, in a file of its own, until the game has called them complete, and hears of that a frame later.
class StoreStandIn : public IStore, public StandIn {
public:
    using Interface = IStore;

    // The player's account; set before the game asks
    std::string Currency = "USD";
    std::string Country;
    /// Purchases that the player confirms wait for ApproveDeferred.
    bool Defers = false;
    /// Takes the place of the sheet: whether the player buys.
    std::optional<bool> Choice;

    StoreStandIn();

    void Initialize(std::weak_ptr<IStoreListener> listener, std::vector<std::string> productIds) override;
    void InitiatePurchase(const std::string& productId) override;
    bool IsWaitingForPlayer() const override { return _openSheets > 0; }
    void RestoreTransactions(std::function<void(bool success, const std::string& message)> done) override;
    std::string AmazonUserId() const override;
    void RequestCountry(std::function<void(std::optional<std::string> countryCode)> done) override;

    void ApproveDeferred();
    /// Paid or deferred, and not complete yet.
    size_t UnfinishedCount() const { return _unfinished.size(); }

private:
    struct Order {
        std::string ProductId;
        std::string TransactionId;
        bool IsDeferred = false;
    };

    std::vector<StoreProduct> FindProducts(const std::vector<std::string>& productIds) const;
    Engine::Task<> Sell(StoreProduct product);
    void Refuse(const std::string& productId, PurchaseFailureReason reason);
    void DeliverUnfinished();
    void Finish(const std::string& transactionId);
    std::shared_ptr<IStoreListener> NewestListener();
    static std::string ReceiptOf(const Order& order);
    void SaveOrders() const;

    const std::string _ordersPath;
    std::vector<Order> _unfinished;
    std::vector<std::weak_ptr<IStoreListener>> _listeners;
    int _openSheets = 0;
};

}  // namespace Services
