#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace Rerorod {

class PlayerPurchaseInfo;
class SalesSubController;
struct PurchaseInfo;
struct SaleState;

/// The verdict of a list of rules.
struct CheckResult {
    bool IsOk = true;
    std::string FailReason;
};

/// Whether a sale may ever run, whether it may start now, and whether one that runs may stay. Each question
/// is a list of named rules; the first that fails ends the check and is what the log tells.
class SaleRules {
public:
    static constexpr int32_t IgnoreParamValue = -1;
    static constexpr double DefaultMaxEcpm = 10'000;
    static constexpr const char* BuyCountLimitReachedReason = "buy_count_limit_reached";
    static constexpr const char* EndTimeReason = "end_time";

    explicit SaleRules(const SalesSubController& sales) : _sales(sales) {}

    // The reason is the rule's name.
    CheckResult IsPossibleToStartSaleAtAll(const PurchaseInfo& sale) const;
    CheckResult CanStartNow(const PurchaseInfo& sale) const;
    /// The reason is that for which the sale ends: "end_time".
    CheckResult IsSaleStillValid(const SaleState& state) const;

private:
    struct Rule {
        const char* Name;
        bool (SaleRules::*Passes)(const PurchaseInfo& sale) const;
    };

    CheckResult CheckPurchaseByRules(const PurchaseInfo& sale, std::span<const Rule> rules) const;

    // What it is, and what else runs
    bool IsSaleTypePurchase(const PurchaseInfo& sale) const;
    bool IsSaleSlotFree(const PurchaseInfo& sale) const;
    bool IsNotActiveAlready(const PurchaseInfo& sale) const;
    bool DontHaveSaleFromSameGroupInActiveSales(const PurchaseInfo& sale) const;
    bool AreResourcesReadyStartRequirement(const PurchaseInfo& sale) const;

    // Progress
    bool IsMinLinearProgressOk(const PurchaseInfo& sale) const;
    bool IsMaxLinearProgressOk(const PurchaseInfo& sale) const;
    bool IsPrestigeProgressOk(const PurchaseInfo& sale) const;
    bool IsAvailableByMaxLevelCheck(const PurchaseInfo& sale) const;

    // Time
    bool IsValidTimeFrameToStart(const PurchaseInfo& sale) const;
    bool IsEndTimeInFuture(const PurchaseInfo& sale) const;
    bool IsStartInNearFuture(const PurchaseInfo& sale) const;
    bool IsStillAvailableByTime(const PurchaseInfo& sale) const;
    bool IsEnoughTimePassedSinceLastSession(const PurchaseInfo& sale) const;
    bool AreLoopConditionsOk(const PurchaseInfo& sale) const;
    bool AreLoopTimeoutConditionsOk(const PurchaseInfo& sale) const;
    bool AreLoopLevelConditionsOk(const PurchaseInfo& sale) const;

    // What the player bought
    bool IsBuyCountLimiterOk(const PurchaseInfo& sale) const;
    bool TotalBuyCountForGroupIsNotExceeded(const PurchaseInfo& sale) const;
    bool PassedEnoughLevelsSinceLastPurchase(const PurchaseInfo& sale) const;
    bool PassedEnoughTimeSinceLastPurchase(const PurchaseInfo& sale) const;
    bool IsMinPricePurchaseLimitOk(const PurchaseInfo& sale) const;
    bool IsMaxPricePurchaseLimitOk(const PurchaseInfo& sale) const;
    bool IsMinAdPriceLimitOk(const PurchaseInfo& sale) const;
    bool IsMaxAdPricePurchaseLimitOk(const PurchaseInfo& sale) const;

    // Who the player is
    bool PassedEnoughLevelsSinceLastRewardVideo(const PurchaseInfo& sale) const;
    bool PassedEnoughTimeSinceLastRewardVideo(const PurchaseInfo& sale) const;
    bool IsAvailableByPlayerMaxHardStock(const PurchaseInfo& sale) const;
    bool IsAvailableByPlayerMinHardStock(const PurchaseInfo& sale) const;
    bool IsNoAdsForeverNotEnabledForNoAdsOnlySales(const PurchaseInfo& sale) const;
    bool IsRequiredAbTestCohortActive(const PurchaseInfo& sale) const;
    bool IsEcpmInRange(const PurchaseInfo& sale) const;

    const PlayerPurchaseInfo& History() const;

    const SalesSubController& _sales;
};

}  // namespace Rerorod
