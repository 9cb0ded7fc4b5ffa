/*
 * Translates a YooKassa transaction into the store's states, failure reasons and transaction
 * record. CreateTransactionData builds the record and takes its state and reason from two helpers,
 * which both ask first whether the order has ended. FindOrder and GetFailReason are not part of
 * that path, and nothing here keeps state between calls.
 */
#include "game/core/shop/payments/YooMoneyWrapperExtensions.h"

#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "services/store/IStore.h"

namespace Rerorod {

std::string FindOrder(const Runtime::OrderedMap<std::string, QL::TransactionData>& payments,
                      const std::string& orderId) {
    for (const auto& [name, payment] : payments) {
        // OrderId is optional, and one without a value equals no string, so a payment without an
        // order id is skipped even for an empty orderId.
        if (payment.OrderId == orderId) return name;
    }
    return {};
}

Services::PurchaseFailureReason GetFailureReason(const QL::TransactionData& transaction) {
    using enum Services::PurchaseFailureReason;
    if (!QL::HasEnded(transaction.Status)) return ExistingPurchasePending;
    // An order that has ended in another way, even well, gets Unknown, so the reason has to be
    // read together with the state.
    return transaction.Status == QL::OrderStatus::Canceled ? UserCancelled : Unknown;
}

QL::Store::TransactionState GetTransactionState(const QL::TransactionData& transaction) {
    using enum QL::Store::TransactionState;
    if (!QL::HasEnded(transaction.Status)) return PENDING;
    return transaction.Status == QL::OrderStatus::Canceled ? CANCELLED : COMPLETED;
}

PurchaseFailReason GetFailReason(const QL::TransactionData& transaction, bool cancelledByFocus,
                                 bool requestStatusFailed) {
    using enum PurchaseFailReason;
    // The order of the tests decides: a deferred payment stays PurchaseDeferred even when the
    // status request failed, and a failed request hides a Pending status.
    if (transaction.Deferred) return PurchaseDeferred;
    if (cancelledByFocus)
        return requestStatusFailed ? YooMoneyPurchaseRequestStatusFailedByFocus
                                   : YooMoneyPurchaseCancelledByFocus;
    if (requestStatusFailed) return Unknown;
    if (transaction.Status == QL::OrderStatus::Pending) return ExistingPurchasePending;
    return transaction.Status == QL::OrderStatus::Canceled ? UserCancelled : Unknown;
}

QL::Store::TransactionData CreateTransactionData(const QL::TransactionData& transaction) {
    QL::Store::TransactionData data;
    data.PurchaseName = transaction.ProductId.value_or("");
    data.ProductId = transaction.StoreProductId;
    // The lookup takes data, so the name and the full store id must be in it by now. Without a
    // match the full id stays.
    if (const auto info = GameState::Instance().PurchasesController->FindPaidPurchase(data))
        data.ProductId = info->ShortProductId;
    data.TransactionId = transaction.OrderId.value_or("");
    data.CurrentState = GetTransactionState(transaction);
    data.FailureReason = GetFailureReason(transaction);
    data.IsDeferred = transaction.Deferred;
    data.Receipt = transaction.Receipt.value_or("");
    return data;
}

}  // namespace Rerorod
