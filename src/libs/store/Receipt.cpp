#include "libs/store/Receipt.h"

#include "libs/store/StoreExceptions.h"
#include "ql/json/JsonValue.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"
#include "runtime/Exception.h"
#include "runtime/Numbers.h"

namespace QL::Store {

namespace {

constexpr int64_t GooglePlayPendingState = 4;

void TraceReceiptError(const std::string& what) {
    Log::TraceError(LogTag::IAP, "PurchaseWrapper.ProcessPurchase: " + what);
}

/// A member that is no text as it is written.
std::string TextOf(const JsonValue& object, const std::string& key) {
    const JsonValue* value = object.AsDict() ? object.AsDict()->Find(key) : nullptr;
    if (!value || value->IsNull()) return {};
    return value->AsStr() ? *value->AsStr() : value->ToString();
}

void ReadGooglePlayPurchase(Receipt& receipt, const std::string& productId) {
    if (receipt.PurchaseData.empty()) return TraceReceiptError("receipt JSON parse error: json is null");
    try {
        const JsonValue purchase = JsonValue::Parse(receipt.PurchaseData);
        const std::string state = TextOf(purchase, "purchaseState");
        if (state.empty()) TraceReceiptError("Key 'purchaseState' not found");
        receipt.IsPending = Runtime::ParseStrictInteger(state) == GooglePlayPendingState;
        receipt.GooglePlayPurchaseToken = TextOf(purchase, "purchaseToken");
        if (receipt.GooglePlayPurchaseToken.empty()) TraceReceiptError("Key 'purchaseToken' not found");
    } catch (const JsonException&) {
        TraceReceiptError("receipt JSON parse error");
        Report<ReceiptParseException>(productId, Runtime::ExceptionPtr::Current());
    }
}

}  // namespace

Receipt Receipt::Read(const Services::StorePurchase& purchase) {
    Receipt receipt;
    try {
        const JsonValue envelope = JsonValue::Parse(purchase.Receipt);
        const std::string store = TextOf(envelope, "Store");
        if (store == "AmazonApps") {
            receipt.PurchaseData = purchase.TransactionId;
            return receipt;
        }
        const JsonValue payload = JsonValue::Parse(TextOf(envelope, "Payload"));
        receipt.Signature = TextOf(payload, "signature");
        receipt.PurchaseData = TextOf(payload, "json");
        if (store == "GooglePlay") ReadGooglePlayPurchase(receipt, purchase.ProductId);
    } catch (const JsonException&) {
        Report<ReceiptParseException>(purchase.ProductId, Runtime::ExceptionPtr::Current());
        receipt.PurchaseData = purchase.Receipt;
        receipt.Signature = purchase.TransactionId;
    }
    return receipt;
}

}  // namespace QL::Store
