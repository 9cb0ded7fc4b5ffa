/*
 * Sells through YooKassa by keeping three things in step: the wrapper's one active transaction,
 * the saved payments and the game's callback. StartPurchase resumes a saved payment or creates a
 * new one, saves it and opens its page. The end is learnt from the wrapper, from the regular check
 * of saved payments or from a new attempt to buy, and all three lead to OnPurchaseCompleted.
 * Giving up the wait after a return to the game reports a result too, but leaves the saved entry
 * alone. Since the channel may be stopped during a wait, the coroutines look at the state again
 * after waiting.
 */
#include "game/core/shop/payments/YooMoneyIapController.h"

#include <optional>
#include <utility>

#include "engine/device/Device.h"
#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/OfferRecords.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/payments/StoreIapController.h"
#include "game/core/shop/payments/YooMoneyPurchaseDataProvider.h"
#include "game/core/shop/payments/YooMoneyWrapperExtensions.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "libs/store/IPurchaseDataProvider.h"
#include "libs/yookassa/YooMoneyPurchaseWrapper.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Rerorod {

// The getter is called anew at each use, so no reference to the saved payments has to last across
// a wait.
YooMoneyIapController::YooMoneyIapController(QL::LogCallback logCallback,
                                             std::function<SavedPayments&()> pendingTransactionsGetter)
    : _logCallback(std::move(logCallback)),
      _pendingTransactionsGetter(std::move(pendingTransactionsGetter)),
      _store(std::make_shared<StoreIapController>()),
      _intervalUpdater([this] { CheckPendingTransactions().Forget(); }, PaymentCheckInterval) {}

void YooMoneyIapController::Init(std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
                                 Callback purchaseStateChangedCallback) {
    _logCallback(QL::LogType::Log, "YooMoneyPurchaseManager.InitializeStore");
    // The store sells nothing now, but may still deliver what was paid there.
    _store->Init(purchaseDataProvider, purchaseStateChangedCallback);
    AskAfterOpenPayments(std::move(purchaseDataProvider), std::move(purchaseStateChangedCallback));
    QL::EngineContext::Instance().OnFocus.Subscribe(this, {this, &YooMoneyIapController::OnAppFocus});
}

// Called alone, this leaves the inner store without a wrapper. IsReady then stays false and
// StartPurchase refuses, while the regular check still works.
void YooMoneyIapController::AskAfterOpenPayments(
    std::shared_ptr<QL::Store::IPurchaseDataProvider> purchaseDataProvider,
    Callback purchaseStateChangedCallback) {
    _purchaseStateChangedCallback = std::move(purchaseStateChangedCallback);
    _dataProvider = std::make_shared<YooMoneyPurchaseDataProvider>(purchaseDataProvider, _store);
    const ConfigSettings& settings = Configs::Current();
    _wrapper = std::make_shared<QL::YooMoneyPurchaseWrapper>(
        _dataProvider, _logCallback, settings.YooMoneyApiUrl, settings.YooMoneyCallbackUrl);
    InitializeClient();
    _intervalUpdater.Start();
}

// The wrapper belongs to this channel, so its callback holds the channel weakly: a strong pointer
// would keep both alive for good. The channel itself must be owned by a shared_ptr for this to
// work.
void YooMoneyIapController::InitializeClient() {
    const ConfigSettings& settings = Configs::Current();
    _wrapper->Initialize(settings.YooMoneyShopId, settings.YooMoneyApiKey,
                         [self = weak_from_this()](const QL::TransactionData& transaction) {
                             if (const auto channel = self.lock()) channel->OnPurchaseCompleted(transaction);
                         });
}

void YooMoneyIapController::DeInit() {
    // Comes first, so that coroutines still waiting find the channel stopped. Nothing renews
    // _life, so a stopped channel stays stopped.
    _life.Cancel();
    _focusCheck.Cancel();
    _intervalUpdater.Stop();
    // The engine context may already be gone at shutdown.
    if (const auto engine = QL::EngineContext::SafeInstance())
        engine->OnFocus.Unsubscribe({this, &YooMoneyIapController::OnAppFocus});
    if (_wrapper) _wrapper->Stop();
    _store->DeInit();
}

bool YooMoneyIapController::IsReady() const {
    // The store is needed as well, since the prices come from it.
    return _wrapper && _wrapper->IsReady() && _store->IsReady();
}

bool YooMoneyIapController::IsPaying() const {
    // _isStarting covers the gap before the wrapper has an active transaction, when a second
    // purchase could otherwise slip in.
    return _isStarting || (_wrapper && _wrapper->HasActiveTransaction());
}

void YooMoneyIapController::TryRestartWrapper() {
    if (_wrapper && !_wrapper->IsReady() && !IsStopped()) InitializeClient();
    _store->TryRestartWrapper();
}

void YooMoneyIapController::StartProductsRefresh() {
    _store->StartProductsRefresh();
}

std::string YooMoneyIapController::GetPrice(const std::string& storeProductId) const {
    return _store->GetPrice(storeProductId);
}

std::string YooMoneyIapController::GetIsoCurrencyCode(const std::string& storeProductId) const {
    return _store->GetIsoCurrencyCode(storeProductId);
}

// All refusals come before the event, because a refused payment must not be followed by a result.
// The flag for a simulated failure is ignored here.
PurchaseStart YooMoneyIapController::StartPurchase(const std::string& fullProductId,
                                                   const std::string& inGamePurchaseName, bool) {
    Trace("StartPurchase: purchaseName = '" + inGamePurchaseName + "'");
    if (inGamePurchaseName.empty()) return {false, PurchaseFailReason::ProductUnavailable};
    if (!IsReady()) return {false, PurchaseFailReason::PurchasingUnavailable};
    if (IsPaying()) {
        Trace("StartPurchase: another transaction is still pending", QL::LogType::Error);
        return {false, PurchaseFailReason::ExistingPurchasePending};
    }
    if (!_dataProvider->HasInternetConnection()) {
        _logCallback(QL::LogType::Error, "YooMoneyPurchaseManager.StartPurchase: no internet");
        return {};
    }
    Trace("StartPurchase: fire purchase started event (name = '" + inGamePurchaseName + "')");
    QL::EventManager::Fire(PurchaseStarted{inGamePurchaseName, fullProductId});
    StartTransaction(inGamePurchaseName).Forget();
    return {true};
}

Engine::Task<> YooMoneyIapController::StartTransaction(std::string purchaseName) {
    _isStarting = true;
    // Not even a failure is reported inside the call that starts a payment.
    const bool isRunning = co_await Engine::NextFrame(_life.Token());
    if (!isRunning) co_return;

    bool isResumed = false;
    // An open payment for the same purchase is taken up again, so that the player does not pay
    // twice for one thing.
    if (const QL::TransactionData* saved = _pendingTransactionsGetter().Find(purchaseName)) {
        const auto resuming = TryResume(*saved);
        isResumed = co_await resuming;
    }
    if (!isResumed) co_await CreateTransaction(purchaseName);
    _isStarting = false;
}

// The payment is a copy, as its saved entry may change during the request. A cancelled order is
// forgotten and makes way for a new one, and a paid one is completed without opening a page.
// Anything else, a failed request included, counts as open and is continued.
Engine::Task<bool> YooMoneyIapController::TryResume(QL::TransactionData saved) {
    const OrderStatusInfo info = co_await GetTransactionStatus(saved);
    // True here only keeps StartTransaction from creating a new payment on a stopped channel.
    if (IsStopped()) co_return true;
    if (info.OrderStatus == QL::OrderStatus::Canceled) {
        Forget(saved);
        co_return false;
    }
    if (info.OrderStatus == QL::OrderStatus::Succeeded) {
        CompletePaid(saved);
        co_return true;
    }
    saved.Status = info.OrderStatus;
    _wrapper->TryRestorePurchase(saved, false);
    // Shows whether the wrapper took the payment back. If it did not, the player is told at once,
    // and the entry stays saved.
    if (_wrapper->HasActiveTransaction())
        OpenPage(saved);
    else
        CompletePurchase(saved, {.CancelledByFocus = true, .RequestStatusFailed = true});
    co_return true;
}

Engine::Task<> YooMoneyIapController::CreateTransaction(std::string purchaseName) {
    std::optional<QL::TransactionData> transaction;
    try {
        transaction = co_await _wrapper->CreateTransaction(purchaseName);
    } catch (...) {
        // The error is only logged: the transaction stays empty and takes the path of failure
        // below.
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
    if (IsStopped()) co_return;
    // The payment is saved before its page opens. If saving fails, the page is never shown, so
    // nobody can pay for an order that the game would not remember.
    if (transaction && TryRemember(*transaction)) co_return OpenPage(*transaction);

    _wrapper->RemovePendingTransaction();
    // Carries nothing but the product id, so that the callback can tell which purchase failed.
    QL::TransactionData none;
    none.ProductId = purchaseName;
    CompletePurchase(none, {.RequestStatusFailed = true});
}

void YooMoneyIapController::OpenPage(const QL::TransactionData& transaction) {
    GameAnalytics::Facade().LogEvent(PurchaseStartEvent(transaction.OrderId.value_or("")));
    // A saved address may have come with another device's save.
    const std::string url = transaction.OrderUrl.value_or("");
    if (QL::YooMoneyPurchaseWrapper::IsSecureUrl(url)) Engine::Device::Shared().OpenUrl(url);
    // Runs even if no page was opened, so the player is not left waiting: after 30 seconds with
    // the focus still here, the wait is given up.
    StopWaitingAfter(BrowserTimeout).Forget();
}

Engine::Task<YooMoneyIapController::OrderStatusInfo> YooMoneyIapController::GetTransactionStatus(
    QL::TransactionData transaction) {
    // Starts as pending and failed, which is also the answer without internet or after an
    // exception. Only a reply from the wrapper changes it.
    OrderStatusInfo info;
    if (!_dataProvider->HasInternetConnection()) {
        Trace("GetTransactionStatus: no internet");
        co_return info;
    }
    try {
        info.OrderStatus = co_await _wrapper->GetTransactionStatus(transaction, RequestTimeout);
        info.RequestStatusFailed = false;
    } catch (const std::exception& error) {
        Trace(Runtime::Format("GetTransactionStatus: '{0}'", error), QL::LogType::Exception);
    }
    co_return info;
}

/// There is no use in asking after a payment whose goods the configs do not tell, or not at the moment.
static bool CanGive(const QL::TransactionData& payment) {
    return GameState::Instance().PurchasesController->FindPaidPurchase(CreateTransactionData(payment)) !=
           nullptr;
}

Engine::Task<> YooMoneyIapController::CheckPendingTransactions() {
    // A request may take 10 seconds and the timer fires every 5, so a slow check must keep the
    // next one from starting. The check also stays away while the player is paying.
    if (_checkPendingTransactionsStarted || !_wrapper->IsReady() || IsPaying() ||
        !_dataProvider->HasInternetConnection())
        co_return;
    _checkPendingTransactionsStarted = true;
    // A copy, because completing or forgetting a payment removes entries from the saved map during
    // the loop.
    const SavedPayments payments = _pendingTransactionsGetter();
    for (const auto& [purchaseName, payment] : payments) {
        if (!CanGive(payment)) continue;
        const OrderStatusInfo info = co_await GetTransactionStatus(payment);
        // Leaves the loop and not the method, so that the flag below is still reset.
        if (IsStopped() || IsPaying()) break;
        if (info.OrderStatus == QL::OrderStatus::Canceled) Forget(payment);
        // A payment whose goods could not be given stays saved and is tried again on a later
        // round.
        if (info.OrderStatus == QL::OrderStatus::Succeeded) CompletePaid(payment);
    }
    _checkPendingTransactionsStarted = false;
}

void YooMoneyIapController::OnAppFocus(bool hasFocus) {
    _hasFocus = hasFocus;
    // Replaces the longer wait begun by OpenPage. A player who returns after 12 seconds is asked
    // about at 17 and not at 30, which leaves the wrapper 5 seconds to hear of the payment.
    if (hasFocus && _wrapper->HasActiveTransaction()) StopWaitingAfter(PaymentCheckInterval).Forget();
}

/// A player who is back without having paid gets the game back. The payment stays saved, in case they do.
Engine::Task<> YooMoneyIapController::StopWaitingAfter(double seconds) {
    // Cancels the wait before this one and puts a fresh source in its place, so that only the
    // latest wait can report.
    std::exchange(_focusCheck, {}).Cancel();
    const Engine::CancellationToken token = _focusCheck.Token();
    const bool isDue = co_await Engine::Seconds(seconds, token);
    // Without the focus the player may still be on the payment page; the return of the focus
    // starts a new wait.
    if (!isDue || !_hasFocus) co_return;
    const QL::TransactionData* entry =
        _pendingTransactionsGetter().Find(_wrapper->ActiveTransactionProductId());
    if (!entry) co_return;

    // Copied before the request, during which the entry may be removed.
    const QL::TransactionData transaction = *entry;
    const OrderStatusInfo info = co_await GetTransactionStatus(transaction);
    // Much may have changed during the request: a newer wait may have begun, the player may have
    // left again, or the payment may have ended, and then it must not be reported as cancelled.
    if (token.IsCancelled() || QL::HasEnded(info.OrderStatus) || !_wrapper->HasActiveTransaction() ||
        !_hasFocus)
        co_return;
    // Only the wrapper lets go of the payment. The saved entry remains, so
    // CheckPendingTransactions goes on asking and can still deliver the goods.
    _wrapper->RemovePendingTransaction();
    CompletePurchase(transaction,
                     {.CancelledByFocus = true, .RequestStatusFailed = info.RequestStatusFailed});
}

/// Only the save knows of an open payment: without it, the money of a player who does not come back is lost.
bool YooMoneyIapController::TryRemember(const QL::TransactionData& transaction) {
    const std::string purchaseName = transaction.ProductId.value_or("");
    _pendingTransactionsGetter().Set(purchaseName, transaction);
    if (GameState::Instance().Save(true)) return true;
    // Takes the entry back, so that memory does not hold a payment that the save lacks.
    _pendingTransactionsGetter().Remove(purchaseName);
    return false;
}

// Looks for the order id and not the purchase name, since the entry may stand under a longer name.
bool YooMoneyIapController::IsSaved(const QL::TransactionData& transaction) const {
    return !FindOrder(_pendingTransactionsGetter(), transaction.OrderId.value_or("")).empty();
}

void YooMoneyIapController::Forget(const QL::TransactionData& transaction) {
    // Avoids a needless save when the entry is already gone.
    if (!IsSaved(transaction)) return;
    SavedPayments& payments = _pendingTransactionsGetter();
    payments.Remove(FindOrder(payments, transaction.OrderId.value_or("")));
    GameState::Instance().Save(true);
}

// Works on a copy, which also outlives the saved entry that OnPurchaseCompleted may remove.
void YooMoneyIapController::CompletePaid(QL::TransactionData transaction) {
    transaction.Status = QL::OrderStatus::Succeeded;
    transaction.Success = true;
    OnPurchaseCompleted(transaction);
}

void YooMoneyIapController::OnPurchaseCompleted(const QL::TransactionData& transaction) {
    // Keeps goods from being given twice: the wrapper and the regular check may both report an
    // order, and the second finds no entry.
    if (!IsSaved(transaction)) return;
    const bool isGranted = CompletePurchase(transaction, {});
    // Paid but not granted keeps the entry for another try. A payment that failed owes nothing, so
    // it is forgotten like one that was granted.
    const bool isOwed = transaction.Success && !isGranted;
    if (!isOwed && !IsStopped()) Forget(transaction);
}

bool YooMoneyIapController::CompletePurchase(const QL::TransactionData& transaction,
                                             Circumstances circumstances) {
    const auto [cancelledByFocus, requestStatusFailed] = circumstances;
    Trace(
        Runtime::Format("CompletePurchase: transaction completed for '{0}', success: '{1}', deferred: '{2}', "
                        "cancelledByFocus: '{3}', requestStatusFailed: '{4}'",
                        transaction.ProductId, transaction.Success, transaction.Deferred, cancelledByFocus,
                        requestStatusFailed));
    // Does not look at the saved entries itself: reports of failure and of a wait given up come
    // here directly and leave them as they are.
    return _purchaseStateChangedCallback({transaction.Success,
                                          GetFailReason(transaction, cancelledByFocus, requestStatusFailed),
                                          CreateTransactionData(transaction)});
}

void YooMoneyIapController::Trace(const std::string& message, QL::LogType type) const {
    _logCallback(type, "YooMoneyIapController." + message);
}

}  // namespace Rerorod
