#pragma once

#include "game/basics/enums/PurchaseEnums.h"
#include "libs/store/TransactionData.h"
#include "libs/yookassa/TransactionData.h"

namespace Rerorod {

// A payment of YooKassa in the terms of the store, so that the purchases controller treats both alike.

/// `cancelledByFocus`: the player is back from the payment page, and the payment is still open.
PurchaseFailReason GetFailReason(const QL::TransactionData& transaction, bool cancelledByFocus,
                                 bool requestStatusFailed);
Services::PurchaseFailureReason GetFailureReason(const QL::TransactionData& transaction);
QL::Store::TransactionState GetTransactionState(const QL::TransactionData& transaction);
QL::Store::TransactionData CreateTransactionData(const QL::TransactionData& transaction);

}  // namespace Rerorod
