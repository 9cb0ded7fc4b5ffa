#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace QL {

enum class OrderStatus : int32_t { Pending, WaitingForCapture, Succeeded, Canceled };

/// Otherwise it may still be paid.
inline bool HasEnded(OrderStatus status) {
    return status == OrderStatus::Succeeded || status == OrderStatus::Canceled;
}

/// One payment that the player makes on the pages of the payment service.
struct TransactionData {
    std::optional<std::string> ProductId;  // the name of the purchase
    std::optional<std::string> OrderId;
    std::optional<std::string> OrderUrl;
    std::optional<std::string> Receipt;
    OrderStatus Status = OrderStatus::Pending;
    bool Success = false;
    bool Deferred = false;
    /// What the platform's store calls the same product: the purchase's name may not outlast the payment.
    /// Empty in payments that were saved without it.
    std::string StoreProductId;
};

}  // namespace QL
