/*
 * Describes a payment and its status under text names, so that they can be handled by name, as in
 * JSON.
 */
#include "libs/yookassa/TransactionData.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace QL {

// StatusOf compares the service's answer with the text of these values, so a renamed one would no
// longer match.
DESCRIBE_ENUM(OrderStatus, "QL.YooMoneyPurchaseWrapper.OrderStatus", Pending, WaitingForCapture, Succeeded,
              Canceled)

DESCRIBE(TransactionData, "QL.YooMoneyPurchaseWrapper.TransactionData") {
    type.member("ProductId", &TransactionData::ProductId).note(JsonEmptyIsNull{});
    type.member("OrderId", &TransactionData::OrderId).note(JsonEmptyIsNull{});
    type.member("OrderUrl", &TransactionData::OrderUrl).note(JsonEmptyIsNull{});
    type.member("Receipt", &TransactionData::Receipt).note(JsonEmptyIsNull{});
    type.member("Status", &TransactionData::Status);
    type.member("Success", &TransactionData::Success);
    type.member("Deferred", &TransactionData::Deferred);
    // A plain string, unlike the optional members above: a missing value is held as empty text.
    type.member("StoreProductId", &TransactionData::StoreProductId).note(JsonEmptyIsNull{});
}

}  // namespace QL
