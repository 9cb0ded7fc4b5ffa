/*
 * Takes one payment at a time through an online payment service. Initialize stores the credentials
 * and the completion callback; CreateTransaction then asks for a payment, returns the address
 * where the player pays, and makes it the active transaction. While one is active, the updater
 * repeats CheckOrderStatus until the service reports an end, and the callback receives the result.
 * TryRestorePurchase brings a saved payment back into the same loop. Each wait for an answer lets
 * other calls run in between, so the state is checked again after it.
 */
#include "libs/yookassa/YooMoneyPurchaseWrapper.h"

#include <algorithm>
#include <utility>

#include "engine/net/Http.h"
#include "engine/net/HttpCall.h"
#include "engine/tasks/Waits.h"
#include "ql/core/EnumFactory.h"
#include "ql/docs/EncodingUtils.h"
#include "runtime/Format.h"
#include "runtime/Random.h"
#include "runtime/Text.h"

namespace QL {

namespace {

// In bytes, 1 MiB; Send sets it as the limit for the body of each answer.
constexpr int64_t LargestAnswer = 1 << 20;
constexpr int64_t NotFound = 404;

// Null both for a missing key and for a value that is no object, so the helpers below accept
// whatever JSON has arrived.
const JsonValue* MemberOf(const JsonValue& object, const std::string& key) {
    return object.AsDict() ? object.AsDict()->Find(key) : nullptr;
}

// A missing member, one of another type and an empty text all come out as "".
std::string TextOf(const JsonValue& object, const std::string& key) {
    const JsonValue* value = MemberOf(object, key);
    return value && value->AsStr() ? *value->AsStr() : "";
}

bool FlagOf(const JsonValue& object, const std::string& key) {
    const JsonValue* value = MemberOf(object, key);
    return value && value->AsBool() && *value->AsBool();
}

OrderStatus StatusOf(const JsonValue& payment) {
    const std::string text = TextOf(payment, "status");
    // Underscores and case are ignored: "waiting_for_capture" becomes "waitingforcapture" and
    // matches WaitingForCapture. A text that matches nothing throws, so an unknown status is never
    // taken for a known one.
    for (const OrderStatus status : EnumFactory<OrderStatus>::GetValues()) {
        if (Runtime::EqualsIgnoreCase(Runtime::ReplaceAll(text, "_", ""), Runtime::ToText(status)))
            return status;
    }
    throw PaymentServiceException("Unknown payment status '" + text + "'");
}

/// It becomes a part of an address.
const std::string& CheckedOrderId(const std::string& id) {
    // The parameter is unsigned char because isalnum is undefined for negative values. Slashes,
    // dots and question marks are refused, as they could lead the request to a different address.
    const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_'; };
    if (id.empty() || !std::ranges::all_of(id, isPlain)) throw PaymentServiceException("Unusable payment id");
    return id;
}

/// The service explains each refusal in an object of its own. Null when somebody else has answered.
JsonValue RefusalOf(const Engine::HttpCall& call) {
    try {
        // An HTML page from a proxy, for instance, does not parse; the null value then gives empty
        // texts in TextOf.
        return JsonValue::Parse(call.Text());
    } catch (const JsonException&) {
        return {};
    }
}

/// It ends up in logs, and must not tell of the headers.
std::string ErrorTextOf(const Engine::HttpCall& call) {
    const JsonValue refusal = RefusalOf(call);
    return Runtime::Format("{0}: {1}, code: '{2}', description: '{3}'", call.Request().Url, call.Error(),
                           TextOf(refusal, "code"), TextOf(refusal, "description"));
}

void ThrowIfFailed(const Engine::HttpCall& call) {
    if (call.Result() != Engine::HttpResult::Success) throw PaymentServiceException(ErrorTextOf(call));
}

// Keeps five fields of the answer, not all of it. A flag that is missing is written as false.
std::string ReceiptOf(const JsonValue& payment) {
    JsonValue::Object receipt;
    for (const char* key : {"id", "status"}) receipt.Add(key, TextOf(payment, key));
    for (const char* key : {"paid", "refundable", "test"}) receipt.Add(key, FlagOf(payment, key));
    return JsonValue(receipt).ToString();
}

}  // namespace

YooMoneyPurchaseWrapper::YooMoneyPurchaseWrapper(std::shared_ptr<const IPurchaseDataProvider> dataProvider,
                                                 LogCallback logCallback, const std::string& host,
                                                 std::string callbackUrl)
    : _dataProvider(std::move(dataProvider)),
      _log(std::move(logCallback)),
      _paymentEndpoint(host + "/v3/payments"),
      _callbackUrl(std::move(callbackUrl)),
      _updater([this] { CheckOrderStatus().Forget(); }, PaymentCheckInterval) {}

bool YooMoneyPurchaseWrapper::IsSecureUrl(std::string_view url) {
    if (url.starts_with("https://")) return true;
    for (const std::string_view loopback : {"http://127.0.0.1", "http://localhost"}) {
        if (!url.starts_with(loopback)) continue;
        std::string_view rest = url.substr(loopback.size());
        // Skips the colon and the digits of a port. When nothing follows them the search gives
        // npos, and min turns that into the whole length. Anything else after the digits, such as
        // "@host", fails the last check.
        if (rest.starts_with(':'))
            rest.remove_prefix(std::min(rest.size(), rest.find_first_not_of("0123456789", 1)));
        return rest.empty() || rest.starts_with('/');
    }
    return false;
}

void YooMoneyPurchaseWrapper::Initialize(const std::string& shopId, const std::string& apiKey,
                                         Completion onPurchaseCompleted) {
    // Returning here stores neither the signature nor the callback, and the waiting actions stay
    // in their list.
    if (!IsSecureUrl(_paymentEndpoint) || shopId.empty() || apiKey.empty()) {
        Trace("Initialize: the service is not set up", LogType::Warning);
        return;
    }
    _signature = EncodingUtils::StringToBase64(shopId + ":" + apiKey);
    Trace("Initialize: init completed for shop: '" + shopId + "'");
    _onPurchaseCompleted = std::move(onPurchaseCompleted);
    // Runs over a copy, since an action may call AddInitCompleteAction, and growing the list would
    // invalidate the iterators of the loop.
    for (const auto& action : std::vector(_initCompleteActions)) action();
    _initCompleteActions.clear();
    _isReady = true;
}

void YooMoneyPurchaseWrapper::AddInitCompleteAction(std::function<void()> action) {
    if (action) _initCompleteActions.push_back(std::move(action));
}

// Requests under way are not aborted. Their answers are dropped instead: CreateTransaction checks
// _isReady after its wait, and CheckOrderStatus finds no active transaction.
void YooMoneyPurchaseWrapper::Stop() {
    _isReady = false;
    RemovePendingTransaction();
}

std::string YooMoneyPurchaseWrapper::MakePurchaseRequest(const ProductData& product) const {
    using Object = JsonValue::Object;
    // The number is built from text to keep exactly two decimals: a price of 99.5 is sent as
    // 99.50.
    const Object amount{{"value", JsonValue::Number{Runtime::ToText(product.Price, "F2")}},
                        {"currency", "RUB"}};
    const Object confirmation{{"type", "redirect"}, {"return_url", _callbackUrl}};
    const Object request{{"amount", amount},
                         {"confirmation", confirmation},
                         {"capture", true},
                         {"description", product.Description}};
    return JsonValue(request).ToString();
}

// Gives nothing when the wrapper is not ready, is stopped during the request, or gets no usable
// address to pay at. An unknown or unpriced product, a failed request and an unreadable answer
// throw, so callers have to handle both.
Engine::Task<std::optional<TransactionData>> YooMoneyPurchaseWrapper::CreateTransaction(
    std::string purchaseName) {
    if (!_isReady) {
        Trace("CreateTransaction: wrapper is not ready", LogType::Error);
        co_return std::nullopt;
    }
    Trace("CreateTransaction: begin purchasing sequence for '" + purchaseName + "'");
    const std::optional<ProductData> product = _dataProvider->GetPurchaseData(purchaseName);
    if (!product || product->Price <= 0) throw ProductNotFoundException(purchaseName);
    Engine::HttpRequest request{.Url = _paymentEndpoint,
                                .Method = Engine::HttpMethod::Post,
                                .Body = MakePurchaseRequest(*product),
                                .TimeoutSeconds = DefaultTimeout};
    // A new key for each call makes each one a payment of its own, even for the same product; the
    // service treats requests with the same key as one.
    request.Headers.Set("Idempotence-Key", Runtime::NewGuid());
    Trace("SendPurchaseRequest: sending purchase request'");
    const auto sending = Send(request);
    const std::shared_ptr<Engine::HttpCall> call = co_await sending;
    ThrowIfFailed(*call);
    Trace(Runtime::Format("SendPurchaseRequest: purchase response received, code: '{0}'", call->Status()));
    // Stop may have run during the wait, and no payment may become active after it.
    if (!_isReady) co_return std::nullopt;

    const JsonValue payment = JsonValue::Parse(call->Text());
    const JsonValue* confirmation = MemberOf(payment, "confirmation");
    const std::string url = confirmation ? TextOf(*confirmation, "confirmation_url") : "";
    // This also catches a missing confirmation, because an empty address is not secure.
    if (!IsSecureUrl(url)) {
        Trace("ProcessPurchaseResponse: response don't contains confirmation_url", LogType::Error);
        co_return std::nullopt;
    }
    // A bad id or an unknown status throws while this is being built, before _activeTransaction is
    // set, so a faulty answer starts no checks.
    const TransactionData transaction{.ProductId = purchaseName,
                                      .OrderId = CheckedOrderId(TextOf(payment, "id")),
                                      .OrderUrl = url,
                                      .Status = StatusOf(payment),
                                      .StoreProductId = product->StoreProductId};
    _activeTransaction = transaction;
    _updater.Start();
    co_return transaction;
}

// Asks once about the given payment and leaves the active one alone. A transaction without an id
// throws, since RequestStatus refuses an empty one.
Engine::Task<OrderStatus> YooMoneyPurchaseWrapper::GetTransactionStatus(TransactionData transaction,
                                                                        int requestTimeout) {
    const auto asking = RequestStatus(transaction.OrderId.value_or(""), requestTimeout);
    const JsonValue payment = co_await asking;
    if (TextOf(payment, "id") != transaction.OrderId)
        throw PaymentServiceException("The answer is about another payment");
    co_return StatusOf(payment);
}

// One round of the repeated check. Being offline, an answer without a matching id or a status, and
// an exception all leave the payment active, so a later round can ask again.
Engine::Task<> YooMoneyPurchaseWrapper::CheckOrderStatus() {
    if (!_activeTransaction) co_return _updater.Stop();
    if (!_dataProvider->HasInternetConnection())
        co_return Trace("CheckOrderStatus: no internet connection, cancelling request");
    Trace("CheckOrderStatus: request order status");
    // A copy, because the active transaction may be replaced or removed during the wait, and the
    // answer must be compared with the id that was asked for.
    const std::string orderId = _activeTransaction->OrderId.value_or("");
    const auto asking = RequestStatus(orderId, DefaultTimeout);
    const JsonValue payment = co_await asking;

    // Another payment may have become the active one meanwhile.
    if (!_activeTransaction || _activeTransaction->OrderId != orderId) co_return;
    if (TextOf(payment, "id") != orderId || TextOf(payment, "status").empty())
        co_return Trace("CheckOrderStatus: order id or order status is null", LogType::Warning);
    _activeTransaction->Status = StatusOf(payment);
    if (!HasEnded(_activeTransaction->Status)) co_return;

    Trace("CheckOrderStatus: order completed with status '" + TextOf(payment, "status") + "'");
    // The updater stops before the callback runs; stopping it afterwards would also end the checks
    // of a payment started there.
    _updater.Stop();
    // The callback may start the next one.
    TransactionData transaction = *std::exchange(_activeTransaction, std::nullopt);
    // Both the status and the "paid" flag must agree. A canceled payment reaches the callback too,
    // with Success false.
    transaction.Success = transaction.Status == OrderStatus::Succeeded && FlagOf(payment, "paid");
    transaction.Receipt = ReceiptOf(payment);
    if (_onPurchaseCompleted) _onPurchaseCompleted(transaction);
}

Engine::Task<JsonValue> YooMoneyPurchaseWrapper::RequestStatus(std::string orderId, int timeout) {
    const auto sending =
        Send({.Url = _paymentEndpoint + "/" + CheckedOrderId(orderId), .TimeoutSeconds = timeout});
    const std::shared_ptr<Engine::HttpCall> call = co_await sending;
    // Any web server may say so of an address, but only the service of a payment.
    if (call->Status() == NotFound && RefusalOf(*call).AsDict()) {
        Trace("RequestStatus: the payment is unknown: " + ErrorTextOf(*call), LogType::Error);
        // Stands in for the answer of an unknown payment. It carries the requested id, so it
        // passes the callers' comparison, and with no "paid" flag it ends as canceled and
        // unsuccessful. A 404 whose body is not a JSON object goes on to ThrowIfFailed instead.
        co_return JsonValue::Object{{"id", orderId}, {"status", "canceled"}};
    }
    ThrowIfFailed(*call);
    co_return JsonValue::Parse(call->Text());
}

// Each request goes through here to get its credentials and size limit. The request is taken by
// value, so the credentials do not get into the caller's copy. A failed call is returned like any
// other, and callers must test it.
Engine::Task<std::shared_ptr<Engine::HttpCall>> YooMoneyPurchaseWrapper::Send(Engine::HttpRequest request) {
    request.Headers.Set("Authorization", "Basic " + _signature);
    request.Headers.Set("Content-Type", "application/json");
    request.BodyLimit = LargestAnswer;
    const std::shared_ptr<Engine::HttpCall> call = Engine::Http::Shared().Send(request);
    while (!call->IsDone()) co_await Engine::NextFrame();
    co_return call;
}

void YooMoneyPurchaseWrapper::TryRestorePurchase(TransactionData transaction, bool markAsDeferred) {
    if (!_dataProvider->HasInternetConnection())
        return Trace("TryRestorePurchase: no internet connection", LogType::Warning);
    // There is no queue: a payment that is turned away here has to be offered again later.
    if (_activeTransaction)
        return Trace("TryRestorePurchase: another transaction already processing", LogType::Warning);
    // Set before the copy is made, so the callback sees the mark whether it runs below or after
    // later checks.
    transaction.Deferred = markAsDeferred;
    _activeTransaction = transaction;
    Trace("TryRestorePurchase: request status for purchase '" + ActiveTransactionProductId() + "'");
    if (!HasEnded(transaction.Status))
        _updater.Start();
    else if (_onPurchaseCompleted)
        _onPurchaseCompleted(transaction);
}

// Forgets the payment on this side only: no request tells the service, and the completion callback
// is not called.
void YooMoneyPurchaseWrapper::RemovePendingTransaction() {
    if (!_activeTransaction) return;
    Trace("RemovePendingTransaction: pending transaction has been removed");
    _updater.Stop();
    _activeTransaction.reset();
}

// Empty both without an active transaction and for one that has no product id.
std::string YooMoneyPurchaseWrapper::ActiveTransactionProductId() const {
    return _activeTransaction ? _activeTransaction->ProductId.value_or("") : "";
}

void YooMoneyPurchaseWrapper::Trace(const std::string& message, LogType type) const {
    _log(type, "YooMoneyPurchaseWrapper." + message);
}

}  // namespace QL
