#pragma once

#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/BaseState.h"
#include "libs/yookassa/TransactionData.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedSet.h"

/// What the player bought, is buying and may buy cheaper.
namespace Rerorod {

/// What an offer is paid with.
enum class PurchaseCategory : int32_t { Iap, Ad, Hard, Free };

struct PaymentInfo {
    std::string ProductId;
    std::string PurchaseName;  // of its config: several products may share one
    float Price = 0;           // in money
    int32_t AdPrice = 0;
    int32_t HardPrice = 0;
    Runtime::DateTime Timestamp;
    // What was paid with money can be given again. Empty in payments that were saved without it.
    std::string TransactionId;
    std::vector<RewardItemInfo> Rewards;
};

struct PurchasesAggregatedInfo {
    float Max = 0;
    float Sum = 0;
    Runtime::OrderedMap<std::string, int32_t> BuyCount;  // by purchase name
};

/// All payments the player ever made. The sales rules ask for their sums, which are worked out once for each
/// category and then kept up to date.
class PlayerPurchaseInfo {
public:
    void AddPurchase(const std::string& purchaseName, const std::string& productId, float priceTier,
                     Runtime::DateTime purchaseTime);
    void AddPurchase(PaymentInfo payment) { Add(PurchaseCategory::Iap, std::move(payment)); }
    void AddAdOfferPurchase(const std::string& purchaseName, const std::string& productId,
                            int32_t adPriceTier, Runtime::DateTime purchaseTime);
    void AddHardOfferPurchase(const std::string& purchaseName, const std::string& productId,
                              int32_t hardPriceTier, Runtime::DateTime purchaseTime);
    void AddFreeOfferPurchase(const std::string& purchaseName, const std::string& productId,
                              Runtime::DateTime purchaseTime);

    const PurchasesAggregatedInfo& GetAggregatedInfo(PurchaseCategory category) const;
    float MaxIapPrice() const { return GetAggregatedInfo(PurchaseCategory::Iap).Max; }
    float TotalMoneySpent() const { return GetAggregatedInfo(PurchaseCategory::Iap).Sum; }
    /// True for who has paid with money.
    bool IsPayer() const { return !Purchases.empty(); }
    /// Null for who never paid with money.
    const PaymentInfo* LastPurchase() const { return IsPayer() ? &Purchases.back() : nullptr; }

    // Each only grows, and by the operations above.
    std::vector<PaymentInfo> Purchases;
    std::vector<PaymentInfo> AdOfferPurchases;
    std::vector<PaymentInfo> HardOfferPurchases;
    std::vector<PaymentInfo> FreeOfferPurchases;

private:
    void Add(PurchaseCategory category, PaymentInfo payment);

    mutable Runtime::OrderedMap<PurchaseCategory, PurchasesAggregatedInfo> _aggregatedInfos;
};

/// A purchase for money that was started and has not ended. What held at the player's tap holds when the
/// money comes, however late.
struct PendingPurchaseInfo {
    std::string FullProductId;
    std::string PurchaseName;
    Runtime::DateTime TriggerDate;
    std::vector<RewardItemInfo> Rewards;  // empty in those that were saved without them
    bool IsDoubled = false;               // as the player's first purchase
    bool IsDeferred = false;              // it waits for an approval, or for a slow bank
};

struct SaleState {
    void ResetSessionState() { SaleAutoOpenDate = {}; }

    std::string Name;
    Runtime::DateTime StartDate;
    Runtime::DateTime SaleShownDate;
    int32_t AdsWatched = 0;
    Runtime::DateTime SaleAutoOpenDate;  // when its window last opened by itself
};

struct PurchasesControllerState : BaseState {
    PlayerPurchaseInfo PlayerInfo;
    Runtime::DateTime DoublePurchasePeriodStart;
    std::vector<PendingPurchaseInfo> PendingPurchases;
    Runtime::OrderedMap<std::string, QL::TransactionData> YooMoneyPendingTransactions;  // by purchase name
    int32_t LevelsPassedSinceLastPurchase = 0;
    std::vector<SaleState> ActiveSales;
    Runtime::OrderedSet<std::string> ShownSales;
    Runtime::OrderedSet<std::string> PendingFreePurchases;
    Runtime::OrderedMap<std::string, Runtime::DateTime> SaleEndTime;
    Runtime::OrderedMap<std::string, int32_t> SaleEndLevel;
    /// The latest payments that were granted. A channel reports a payment again when the game ended before it
    /// could cross it off.
    std::vector<std::string> GrantedTransactions;
};

}  // namespace Rerorod
