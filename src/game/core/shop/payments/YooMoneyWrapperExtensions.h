#pragma once

#include <string>

#include "game/basics/enums/PurchaseEnums.h"
#include "libs/store/TransactionData.h"
#include "libs/yookassa/TransactionData.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

// A payment of YooKassa in the terms of the store, so that the purchases controller treats both alike.

/// The key of the order in a map of saved payments; empty when it is not there.
std::string FindOrder(const Runtime::OrderedMap<std::string, QL::TransactionData>& payments,
                      const std::string& orderId);

/// `cancelledByFocus`: the player is back from the payment page, and the payment is still open.
PurchaseFailReason GetFailReason(const QL::TransactionData& transaction, bool cancelledByFocus,
                                 bool requestStatusFailed);
Services::PurchaseFailureReason GetFailureReason(const QL::TransactionData& transaction);
QL::Store::TransactionState GetTransactionState(const QL::TransactionData& transaction);
QL::Store::TransactionData CreateTransactionData(const QL::TransactionData& transaction);

}  // namespace Rerorod
