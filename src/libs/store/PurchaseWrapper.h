#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Promise.h"
#include "engine/tasks/Task.h"
#include "libs/store/TransactionData.h"
#include "ql/core/EventBus.h"
#include "runtime/OrderedMap.h"
#include "services/store/IStore.h"

namespace QL::Store {

class IPurchaseDataProvider;

enum class IapServiceState : int32_t { NotReady, Initializing, Ready, FetchingAdditionalProducts };

/// The game's side of the platform's store: it connects with the catalogue, keeps a record of each payment
/// that runs, and reports how it ended. Purchases that were paid in an earlier run are reported in the same
/// way. It listens to the store for as long as a shared pointer owns it.
class PurchaseWrapper : public Services::IStoreListener,
                        public std::enable_shared_from_this<PurchaseWrapper> {
public:
    /// Seconds after which a store that neither answers nor shows anything counts as unavailable, or, when it
    /// has shown its sheet, the payment as deferred.
    static constexpr double Patience = 30;

    /// Of every payment that was completed, failed, cancelled or deferred.
    EventBus<TransactionData> OnPurchaseResult;

    explicit PurchaseWrapper(std::shared_ptr<IPurchaseDataProvider> dataProvider);
    ~PurchaseWrapper() override { _patience.Cancel(); }

    /// False when the attempt itself failed; the outcome comes later.
    bool TryInitialize();
    /// Is called once, when the next attempt has ended.
    void AddInitCompleteAction(std::function<void(bool success)> action);
    bool IsReady() const { return _serviceState == IapServiceState::Ready; }
    /// Tries to connect when it cannot.
    bool CanStartPurchasing();
    /// The wrapper is not ready meanwhile.
    void StartProductsRefresh();

    // Empty or 0 for what the store does not sell
    std::string GetPrice(const std::string& productId) const { return _products.Get(productId).PriceText; }
    double GetPriceDecimal(const std::string& productId) const { return _products.Get(productId).Price; }
    std::string GetIsoCurrencyCode(const std::string& productId) const {
        return _products.Get(productId).IsoCurrencyCode;
    }
    std::string GetAmazonUserID() const;

    bool TryStartBuyProduct(const std::string& purchaseName);
    /// Also gives the record of the payment that was started, or of the one that is in its way.
    bool TryStartBuyProduct(const std::string& purchaseName, std::optional<TransactionData>& transaction);
    /// The latest payment that was started has not been answered.
    bool IsPaying() const { return !_awaitedProductId.empty(); }
    /// Whoever gives the goods of a completed payment says so while it is being reported. The store keeps all
    /// others, and reports them again.
    void ConfirmGrant() { _isGranted = true; }
    /// On iOS only. What is restored comes as a result like any other.
    Engine::Promise<bool> TryRestorePurchases();

    void OnInitialized(std::vector<Services::StoreProduct> products) override;
    void OnInitializeFailed(Services::InitializationFailureReason reason) override;
    Services::PurchaseProcessingResult ProcessPurchase(const Services::StorePurchase& purchase) override;
    void OnPurchaseFailed(const Services::StoreFailure& failure) override;
    void OnPurchaseDeferred(const std::string& productId) override;

private:
    void Initialize();
    void EndInitialization(IapServiceState state);
    TransactionData& OpenTransaction(const std::string& productId, const std::string& purchaseName);
    void CloseTransaction(TransactionData transaction, TransactionState state);
    static Engine::Task<> GiveUpOnSilence(PurchaseWrapper* wrapper, Engine::CancellationToken answered);

    const std::shared_ptr<IPurchaseDataProvider> _dataProvider;
    IapServiceState _serviceState = IapServiceState::NotReady;
    double _askedAt = 0;  // real time; a store whose answer was lost is asked again
    bool _notReadyBecauseNoItems = false;
    std::vector<std::function<void(bool)>> _initCompleteActions;
    Runtime::OrderedMap<std::string, Services::StoreProduct> _products;
    Runtime::OrderedMap<std::string, TransactionData> _pendingTransactions;  // by product id
    std::string _awaitedProductId;
    bool _isGranted = false;  // the payment that is being reported
    Engine::CancellationSource _patience;
};

}  // namespace QL::Store
