#pragma once

#include <string>

#include "services/store/IStore.h"

namespace QL::Store {

enum class TransactionState : int32_t { NONE, PENDING, COMPLETED, FAILED, CANCELLED };

/// One payment.
struct TransactionData {
    std::string ProductId;
    /// Under which it was started.
    std::string PurchaseName;
    std::string Signature;
    std::string Receipt;
    std::string GooglePlayPurchaseToken;
    /// Of Amazon's store.
    std::string UserId;
    std::string TransactionId;
    TransactionState CurrentState = TransactionState::NONE;
    Services::PurchaseFailureReason FailureReason = Services::PurchaseFailureReason::Unknown;
    bool IsDeferred = false;
    /// Nothing checks receipts, so nothing ever says otherwise.
    bool IsVerified = true;
    std::string Offer;
    std::string Placement;
};

}  // namespace QL::Store
