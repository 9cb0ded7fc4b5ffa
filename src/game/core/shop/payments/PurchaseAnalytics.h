#pragma once

#include <string>

namespace QL::Store {
struct TransactionData;
}  // namespace QL::Store

namespace Rerorod {

struct PurchaseInfo;
struct RewardPackInfo;

// Whatever the store charged, revenue is reported as the config's price in dollars.

/// The pack may be null.
void LogPurchaseToAnalytics(const QL::Store::TransactionData& transaction, const PurchaseInfo& product,
                            const RewardPackInfo* pack, bool isYooMoney);
void LogFakePurchaseToAnalytics(const std::string& productId, float price);

}  // namespace Rerorod
