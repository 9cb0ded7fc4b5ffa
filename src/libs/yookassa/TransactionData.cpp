#include "libs/yookassa/TransactionData.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(OrderStatus, "QL.YooMoneyPurchaseWrapper.OrderStatus", Pending, WaitingForCapture, Succeeded,
              Canceled)

DESCRIBE(TransactionData, "QL.YooMoneyPurchaseWrapper.TransactionData")
{
    type.member("ProductId", &TransactionData::ProductId);
    type.member("OrderId", &TransactionData::OrderId);
    type.member("OrderUrl", &TransactionData::OrderUrl);
    type.member("Receipt", &TransactionData::Receipt);
    type.member("Status", &TransactionData::Status);
    type.member("Success", &TransactionData::Success);
    type.member("Deferred", &TransactionData::Deferred);
}

}  // namespace QL
