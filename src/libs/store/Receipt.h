#pragma once

#include <string>

#include "services/store/IStore.h"

namespace Services {
struct StorePurchase;
}  // namespace Services

namespace QL::Store {

/// What a store's receipt says. Each store writes it in its own way.
struct Receipt {
    std::string PurchaseData;
    std::string Signature;
    std::string GooglePlayPurchaseToken;
    /// The store still waits for the money.
    bool IsPending = false;

    /// What cannot be read is logged, and handed on as it came.
    static Receipt Read(const Services::StorePurchase& purchase);
};

}  // namespace QL::Store
