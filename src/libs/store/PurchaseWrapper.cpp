#include "libs/store/PurchaseWrapper.h"

#include <utility>

#include "engine/device/DeviceProfile.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "libs/store/IPurchaseDataProvider.h"
#include "libs/store/Receipt.h"
#include "libs/store/StoreExceptions.h"
#include "ql/core/PlatformDetector.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"
#include "runtime/Exception.h"
#include "services/Services.h"

namespace QL::Store {

using Services::PurchaseFailureReason;
using Services::PurchaseProcessingResult;

static Services::IStore& TheStore() {
    return Services::Get<Services::IStore>();
}

PurchaseWrapper::PurchaseWrapper(std::shared_ptr<IPurchaseDataProvider> dataProvider)
    : _dataProvider(std::move(dataProvider)) {
    if (!_dataProvider)
        throw Runtime::ArgumentNullException("PurchaseWrapper.Create: No purchaseDataProvider");
}

bool PurchaseWrapper::TryInitialize() {
    const bool hasWorked =
        SafeCallWrapper::Call([this] { Initialize(); }, "PurchaseWrapper.SafeInit").Success();
    if (!hasWorked) _serviceState = IapServiceState::NotReady;
    return hasWorked;
}

void PurchaseWrapper::Initialize() {
    if (!_dataProvider->HasInternetConnection()) {
        Log::TraceError(LogTag::IAP, "PurchaseWrapper.Initialize: Init failed: no internet connection");
        return;
    }
    const double now = Engine::Clock::Get().RealTime;
    const bool isAsked = _serviceState == IapServiceState::Initializing && now - _askedAt < Patience;
    if (isAsked || IsReady()) return;
    _serviceState = IapServiceState::Initializing;
    _askedAt = now;
    TheStore().Initialize(weak_from_this(), _dataProvider->GetActiveProductIds());
}

void PurchaseWrapper::AddInitCompleteAction(std::function<void(bool)> action) {
    if (action) _initCompleteActions.push_back(std::move(action));
}

bool PurchaseWrapper::CanStartPurchasing() {
    if (IsReady()) return true;
    TryInitialize();
    return false;
}

void PurchaseWrapper::StartProductsRefresh() {
    if (!IsReady()) return;
    _serviceState = IapServiceState::FetchingAdditionalProducts;
    TheStore().Initialize(weak_from_this(), _dataProvider->GetActiveProductIds());
}

void PurchaseWrapper::OnInitialized(std::vector<Services::StoreProduct> products) {
    for (const Services::StoreProduct& product : products) _products.Set(product.Id, product);
    EndInitialization(IapServiceState::Ready);
}

void PurchaseWrapper::OnInitializeFailed(Services::InitializationFailureReason reason) {
    if (IsReady()) return;  // a late answer to a question that was put again
    _notReadyBecauseNoItems = reason == Services::InitializationFailureReason::NoProductsAvailable;
    if (_dataProvider->ShouldLogInitException()) Report<InitializationFailedException>(reason);
    EndInitialization(IapServiceState::NotReady);
}

void PurchaseWrapper::EndInitialization(IapServiceState state) {
    _serviceState = state;
    for (const auto& action : std::exchange(_initCompleteActions, {}))
        action(state == IapServiceState::Ready);
}

std::string PurchaseWrapper::GetAmazonUserID() const {
    return _products.IsEmpty() ? "" : TheStore().AmazonUserId();
}

bool PurchaseWrapper::TryStartBuyProduct(const std::string& purchaseName) {
    std::optional<TransactionData> transaction;
    return TryStartBuyProduct(purchaseName, transaction);
}

bool PurchaseWrapper::TryStartBuyProduct(const std::string& purchaseName,
                                         std::optional<TransactionData>& transaction) {
    transaction.reset();
    const std::string productId = _dataProvider->GetProductIdByPurchaseName(purchaseName);
    if (productId.empty()) {
        Log::TraceErrorFormat(LogTag::IAP,
                              "PurchaseWrapper.TryStartBuyProduct: Cannot find product id for '{0}'",
                              purchaseName);
        return false;
    }
    if (!CanStartPurchasing()) {
        Report<NotInitializedException>();
        return false;
    }
    if (const TransactionData* running = _pendingTransactions.Find(productId)) {
        transaction = *running;
        Log::TraceError(LogTag::IAP,
                        "PurchaseWrapper.TryStartBuyProduct: "
                        "another transaction with same product id is in progress");
        Report<TransactionAlreadyPendingException>(productId);
        return false;
    }
    if (_dataProvider->TriggerEmptyPurchase()) {
        transaction = OpenTransaction(productId, purchaseName);
        CloseTransaction(*transaction, TransactionState::COMPLETED);
        return true;
    }
    if (!_products.Contains(productId)) {
        Report<ProductNotFoundException>(productId);
        return false;
    }

    transaction = OpenTransaction(productId, purchaseName);
    TheStore().InitiatePurchase(productId);
    _awaitedProductId = productId;
    std::exchange(_patience, {}).Cancel();
    GiveUpOnSilence(this, _patience.Token()).Forget();
    return true;
}

/// A payment that comes through after all is reported like one of an earlier run.
Engine::Task<> PurchaseWrapper::GiveUpOnSilence(PurchaseWrapper* wrapper,
                                                Engine::CancellationToken answered) {
    bool mayBePaid = false;
    for (double silence = 0; silence < Patience;) {
        const bool isOpen = co_await Engine::RealSeconds(1, answered);
        if (!isOpen) co_return;
        const bool isSheetOpen = TheStore().IsWaitingForPlayer();
        mayBePaid |= isSheetOpen;
        silence = isSheetOpen ? 0 : silence + 1;
    }
    const auto alive = wrapper->shared_from_this();
    if (mayBePaid) co_return alive->OnPurchaseDeferred(std::string(alive->_awaitedProductId));
    alive->OnPurchaseFailed({alive->_awaitedProductId, PurchaseFailureReason::PurchasingUnavailable, "",
                             "The store does not answer"});
}

PurchaseProcessingResult PurchaseWrapper::ProcessPurchase(const Services::StorePurchase& purchase) {
    const std::string& productId = purchase.ProductId;
    if (productId.empty()) {
        Log::TraceError(LogTag::IAP,
                        "PurchaseWrapper.ProcessPurchase: Invalid PurchaseEventArgs (no product id)");
        return PurchaseProcessingResult::Complete;
    }
    const Receipt receipt = Receipt::Read(purchase);

    TransactionData* transaction = _pendingTransactions.Find(productId);
    if (!transaction) {
        const std::string purchaseName = _dataProvider->GetPurchaseNameByProductId(productId);
        if (purchaseName.empty()) {
            Log::TraceErrorFormat(
                LogTag::IAP, "PurchaseWrapper.ProcessPurchase: cannot restore transaction data for '{0}'",
                productId);
            return PurchaseProcessingResult::Pending;
        }
        transaction = &OpenTransaction(productId, purchaseName);
    }
    transaction->Receipt = receipt.PurchaseData;
    transaction->Signature = receipt.Signature;
    transaction->GooglePlayPurchaseToken = receipt.GooglePlayPurchaseToken;
    transaction->TransactionId = purchase.TransactionId;
    if (receipt.IsPending) return PurchaseProcessingResult::Pending;

    _isGranted = false;
    CloseTransaction(*transaction, TransactionState::COMPLETED);
    return _isGranted && _dataProvider->TrySaveGrants() ? PurchaseProcessingResult::Complete
                                                        : PurchaseProcessingResult::Pending;
}

void PurchaseWrapper::OnPurchaseFailed(const Services::StoreFailure& failure) {
    TransactionData* transaction = _pendingTransactions.Find(failure.ProductId);
    if (!transaction) return;
    transaction->FailureReason = failure.Reason;
    const bool isCancelled = failure.Reason == PurchaseFailureReason::UserCancelled;
    CloseTransaction(*transaction, isCancelled ? TransactionState::CANCELLED : TransactionState::FAILED);
    if (!isCancelled && failure.Reason != PurchaseFailureReason::ExistingPurchasePending)
        Report<PurchaseFailedException>(failure);
}

void PurchaseWrapper::OnPurchaseDeferred(const std::string& productId) {
    if (productId.empty()) return;
    Log::TraceErrorFormat(
        LogTag::IAP, "PurchaseWrapper.OnPurchaseDeferred: Product '{0}' purchase is deferred", productId);
    TransactionData* transaction = _pendingTransactions.Find(productId);
    if (!transaction) return;
    transaction->IsDeferred = true;
    CloseTransaction(*transaction, TransactionState::FAILED);
}

TransactionData& PurchaseWrapper::OpenTransaction(const std::string& productId,
                                                  const std::string& purchaseName) {
    TransactionData& transaction = _pendingTransactions.Set(productId, {});
    transaction.ProductId = productId;
    transaction.PurchaseName = purchaseName;
    transaction.UserId = GetAmazonUserID();
    transaction.CurrentState = TransactionState::PENDING;
    return transaction;
}

/// The record goes first: who hears of the result may start the next payment.
void PurchaseWrapper::CloseTransaction(TransactionData transaction, TransactionState state) {
    _pendingTransactions.Remove(transaction.ProductId);
    if (transaction.ProductId == _awaitedProductId) {
        _awaitedProductId.clear();
        _patience.Cancel();
    }
    transaction.CurrentState = state;
    OnPurchaseResult.Fire(transaction);
}

Engine::Promise<bool> PurchaseWrapper::TryRestorePurchases() {
    const Engine::Promise<bool> restored;
    if (PlatformDetector::GetPlatform() != Engine::Platform::Ios) {
        Log::TraceError(LogTag::IAP, "Unsupported platform for manual restore purchase");
        restored.Resolve(false);
    } else if (!_dataProvider->HasInternetConnection()) {
        restored.Resolve(false);
    } else if (IsReady()) {
        TheStore().RestoreTransactions([restored](bool success, const std::string& message) {
            if (!success)
                Log::TraceError(LogTag::IAP, "Something went wrong. Restore failed. Message " + message);
            restored.Resolve(success);
        });
    } else if (_notReadyBecauseNoItems) {
        restored.Resolve(true);
    } else {
        AddInitCompleteAction([this, restored](bool isReady) {
            const auto again = isReady ? TryRestorePurchases() : Engine::Promise<bool>::Resolved(false);
            again.Then([restored](bool success) { restored.Resolve(success); });
        });
        if (!TryInitialize()) restored.Resolve(false);
    }
    return restored;
}

}  // namespace QL::Store
