#include "game/core/shop/SaleRules.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/shop/SalesExternalInfoProvider.h"
#include "game/core/shop/SalesSubController.h"
#include "ql/docs/TimeDelta.h"
#include "ql/log/Log.h"
#include "runtime/DateTime.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Outside = SalesExternalInfoProvider;

static bool HasPassed(QL::TimeDelta time, Runtime::DateTime since) {
    return Outside::CurrentTime() - since >= time.Span;
}

static bool IsUnset(float limit) {
    return Runtime::Approximately(limit, 0);
}

// A rule with the name by which the log knows it.
#define RULE(name)              \
    Rule {                      \
        #name, &SaleRules::name \
    }

CheckResult SaleRules::IsPossibleToStartSaleAtAll(const PurchaseInfo& sale) const {
    static constexpr Rule rules[] = {
        RULE(IsSaleTypePurchase),
        RULE(IsMaxLinearProgressOk),
        RULE(IsBuyCountLimiterOk),
        RULE(TotalBuyCountForGroupIsNotExceeded),
        RULE(IsMaxPricePurchaseLimitOk),
        RULE(IsMaxAdPricePurchaseLimitOk),
        RULE(IsEndTimeInFuture),
        RULE(IsStartInNearFuture),
        RULE(IsNoAdsForeverNotEnabledForNoAdsOnlySales),
    };
    return CheckPurchaseByRules(sale, rules);
}

CheckResult SaleRules::CanStartNow(const PurchaseInfo& sale) const {
    static constexpr Rule rules[] = {
        RULE(IsSaleSlotFree),
        RULE(IsMinLinearProgressOk),
        RULE(IsMaxLinearProgressOk),
        RULE(IsPrestigeProgressOk),
        RULE(IsValidTimeFrameToStart),
        RULE(IsNotActiveAlready),
        RULE(IsBuyCountLimiterOk),
        RULE(DontHaveSaleFromSameGroupInActiveSales),
        RULE(TotalBuyCountForGroupIsNotExceeded),
        RULE(PassedEnoughLevelsSinceLastPurchase),
        RULE(PassedEnoughTimeSinceLastPurchase),
        RULE(PassedEnoughLevelsSinceLastRewardVideo),
        RULE(PassedEnoughTimeSinceLastRewardVideo),
        RULE(IsAvailableByPlayerMaxHardStock),
        RULE(IsAvailableByPlayerMinHardStock),
        RULE(IsMinPricePurchaseLimitOk),
        RULE(IsMaxPricePurchaseLimitOk),
        RULE(IsMaxAdPricePurchaseLimitOk),
        RULE(IsMinAdPriceLimitOk),
        RULE(AreLoopConditionsOk),
        RULE(IsEnoughTimePassedSinceLastSession),
        RULE(IsNoAdsForeverNotEnabledForNoAdsOnlySales),
        RULE(IsRequiredAbTestCohortActive),
        RULE(IsEcpmInRange),
        RULE(AreResourcesReadyStartRequirement),
    };
    return CheckPurchaseByRules(sale, rules);
}

#undef RULE

CheckResult SaleRules::CheckPurchaseByRules(const PurchaseInfo& sale, std::span<const Rule> rules) const {
    for (const Rule& rule : rules) {
        if (!(this->*rule.Passes)(sale)) return {false, rule.Name};
    }
    return {};
}

CheckResult SaleRules::IsSaleStillValid(const SaleState& state) const {
    const auto fail = [&](const char* rule, const char* reason) {
        QL::Log::TraceFormat(RerorodLogTag::SalesManagement,
                             "SalesSubController.CheckPurchaseByRules: Purchase {0} need to be removed "
                             "from active sales. Checker {1} failed",
                             state.Name, rule);
        return CheckResult{false, reason};
    };
    const auto sale = _sales.GetSaleInfo(state.Name);
    if (!SalesSubController::IsInfoExists(sale.get())) return fail("IsStillHasInfo", "no_info");
    if (!IsStillAvailableByTime(*sale)) return fail("IsStillAvailableByTime", EndTimeReason);
    if (!IsBuyCountLimiterOk(*sale)) return fail("IsStillGoodByBuyCountLimit", BuyCountLimitReachedReason);
    if (!IsNoAdsForeverNotEnabledForNoAdsOnlySales(*sale))
        return fail("CanKeepStartedNoAdsSale", "noads_sale_dont_have_rewards_anymore");
    if (!IsAvailableByMaxLevelCheck(*sale)) return fail("IsAvailableByMaxLevelCheck", "max_level_reached");
    return {};
}

const PlayerPurchaseInfo& SaleRules::History() const {
    return _sales.State().PlayerInfo;
}

bool SaleRules::IsSaleTypePurchase(const PurchaseInfo& sale) const {
    return sale.PackType == PurchaseType::Sale;
}

bool SaleRules::IsSaleSlotFree(const PurchaseInfo& sale) const {
    return sale.IsOneTimeOffer ||
           std::ranges::none_of(_sales.State().ActiveSales, [&](const SaleState& state) {
               const auto active = _sales.GetSaleInfo(state.Name);
               return active && active->Slot == sale.Slot;
           });
}

bool SaleRules::IsNotActiveAlready(const PurchaseInfo& sale) const {
    return std::ranges::count(_sales.State().ActiveSales, sale.Name, &SaleState::Name) == 0;
}

bool SaleRules::DontHaveSaleFromSameGroupInActiveSales(const PurchaseInfo& sale) const {
    return sale.GroupId.empty() ||
           std::ranges::none_of(_sales.State().ActiveSales, [&](const SaleState& state) {
               const auto active = _sales.GetSaleInfo(state.Name);
               if (!active) {
                   QL::Log::TraceError(RerorodLogTag::SalesManagement,
                                       "SalesSubController.DontHaveSaleFromSameGroupInActiveSales: Something "
                                       "went wrong. Can't find sale info for active sale " +
                                           state.Name);
               }
               return active && active->GroupId == sale.GroupId;
           });
}

bool SaleRules::AreResourcesReadyStartRequirement(const PurchaseInfo& sale) const {
    return Outside::UseManualSaleViewTrigger() || _sales.AreResourcesReady(sale);
}

bool SaleRules::IsMinLinearProgressOk(const PurchaseInfo& sale) const {
    return Outside::CompletedLinearLevelsCount() >= sale.MinLinearLevel;
}

bool SaleRules::IsMaxLinearProgressOk(const PurchaseInfo& sale) const {
    return Outside::CompletedLinearLevelsCount() <= sale.MaxLinearLevel;
}

bool SaleRules::IsPrestigeProgressOk(const PurchaseInfo& sale) const {
    return sale.MinPrestigeLevel == IgnoreParamValue ||
           Outside::CompletedPrestigeLevelsCount() >= sale.MinPrestigeLevel;
}

/// A sale that shows a timer keeps its promise.
bool SaleRules::IsAvailableByMaxLevelCheck(const PurchaseInfo& sale) const {
    return _sales.IsFinite(sale.Name) || IsMaxLinearProgressOk(sale);
}

bool SaleRules::IsValidTimeFrameToStart(const PurchaseInfo& sale) const {
    const bool hasBegun = sale.Start == PurchaseInfo::IgnoreStartDate ||
                          Outside::CurrentTime() >= SalesSubController::GetStartTime(sale);
    return hasBegun && IsEndTimeInFuture(sale);
}

bool SaleRules::IsEndTimeInFuture(const PurchaseInfo& sale) const {
    return !SalesSubController::HasEndDate(sale) ||
           Outside::CurrentTime() <= SalesSubController::GetEndTime(sale);
}

bool SaleRules::IsStartInNearFuture(const PurchaseInfo& sale) const {
    return sale.Start == PurchaseInfo::IgnoreStartDate ||
           Outside::CurrentTime().AddDays(7) > SalesSubController::GetStartTime(sale);
}

bool SaleRules::IsStillAvailableByTime(const PurchaseInfo& sale) const {
    return _sales.GetLeftSaleTime(sale.Name) > QL::TimeDelta::Zero();
}

bool SaleRules::IsEnoughTimePassedSinceLastSession(const PurchaseInfo& sale) const {
    return HasPassed(sale.TimeSinceLastSession, Outside::PrevSessionStartTime());
}

bool SaleRules::AreLoopConditionsOk(const PurchaseInfo& sale) const {
    if (!_sales.State().ShownSales.Contains(SalesSubController::GetGroup(sale))) return true;
    const bool byTime = SalesSubController::IsRepeatableSale(sale);
    const bool byLevels = SalesSubController::IsRepeatableByLevelSale(sale);
    return (byTime || byLevels) && (!byTime || AreLoopTimeoutConditionsOk(sale)) &&
           (!byLevels || AreLoopLevelConditionsOk(sale));
}

bool SaleRules::AreLoopTimeoutConditionsOk(const PurchaseInfo& sale) const {
    const Runtime::DateTime end = _sales.State().SaleEndTime.Get(SalesSubController::GetGroup(sale));
    return Outside::CurrentTime() - end > sale.LoopTimeout.Span;
}

bool SaleRules::AreLoopLevelConditionsOk(const PurchaseInfo& sale) const {
    const int32_t end = _sales.State().SaleEndLevel.Get(SalesSubController::GetGroup(sale), -100'000);
    return Outside::CompletedLinearLevelsCount() - end >= sale.LoopLevels;
}

bool SaleRules::IsBuyCountLimiterOk(const PurchaseInfo& sale) const {
    return _sales.GetSalePurchaseCountInAllCategories(sale) < sale.BuyCount;
}

bool SaleRules::TotalBuyCountForGroupIsNotExceeded(const PurchaseInfo& sale) const {
    if (sale.GroupId.empty()) return true;
    const auto& payments = sale.IsIapOffer() ? History().Purchases : History().AdOfferPurchases;
    const auto isOfGroup = [&](const PaymentInfo& payment) {
        const auto bought = _sales.GetSaleInfo(payment.PurchaseName);
        return bought && bought->GroupId == sale.GroupId;
    };
    return std::ranges::count_if(payments, isOfGroup) < sale.BuyCount;
}

bool SaleRules::PassedEnoughLevelsSinceLastPurchase(const PurchaseInfo& sale) const {
    return !History().IsPayer() || _sales.State().LevelsPassedSinceLastPurchase >= sale.LevelsSinceLastBuy;
}

bool SaleRules::PassedEnoughTimeSinceLastPurchase(const PurchaseInfo& sale) const {
    const PaymentInfo* last = History().LastPurchase();
    return HasPassed(sale.TimeSinceLastBuy, last ? last->Timestamp : Runtime::DateTime::MinValue());
}

bool SaleRules::IsMinPricePurchaseLimitOk(const PurchaseInfo& sale) const {
    return !sale.IsIapOffer() || IsUnset(sale.MinIapPrice) || History().MaxIapPrice() > sale.MinIapPrice;
}

bool SaleRules::IsMaxPricePurchaseLimitOk(const PurchaseInfo& sale) const {
    return !sale.IsIapOffer() || History().MaxIapPrice() <= sale.MaxPricePurchase;
}

bool SaleRules::IsMinAdPriceLimitOk(const PurchaseInfo& sale) const {
    return sale.IsIapOffer() || sale.MinAdPrice == 0 ||
           History().GetAggregatedInfo(PurchaseCategory::Ad).Max > static_cast<float>(sale.MinAdPrice);
}

bool SaleRules::IsMaxAdPricePurchaseLimitOk(const PurchaseInfo& sale) const {
    return sale.IsIapOffer() || History().GetAggregatedInfo(PurchaseCategory::Ad).Max <=
                                    static_cast<float>(sale.MaxAdPricePurchase);
}

bool SaleRules::PassedEnoughLevelsSinceLastRewardVideo(const PurchaseInfo& sale) const {
    return Outside::RewardVideoWatchCount() == 0 ||
           Outside::LevelsSinceLastRewardVideo() >= sale.LevelsSinceLastRewardVideoAd;
}

bool SaleRules::PassedEnoughTimeSinceLastRewardVideo(const PurchaseInfo& sale) const {
    return HasPassed(sale.TimeSinceLastRewardVideoAd, Outside::LastRewardVideoWatchTime());
}

bool SaleRules::IsAvailableByPlayerMaxHardStock(const PurchaseInfo& sale) const {
    return sale.HardStock == 0 || Outside::CurrencyBalance() <= sale.HardStock;
}

bool SaleRules::IsAvailableByPlayerMinHardStock(const PurchaseInfo& sale) const {
    return sale.MinimalHardStock == 0 || Outside::CurrencyBalance() > sale.MinimalHardStock;
}

bool SaleRules::IsNoAdsForeverNotEnabledForNoAdsOnlySales(const PurchaseInfo& sale) const {
    if (!Outside::IsEndlessNoAdsActive()) return true;
    const RewardPackInfo* pack = _sales.Config().FindRewardPackWithName(sale.RewardName);
    return pack && !(pack->Rewards.size() == 1 && pack->Rewards.front().Type == RewardItemType::NoAds);
}

bool SaleRules::IsRequiredAbTestCohortActive(const PurchaseInfo& sale) const {
    return !sale.IsRequiringAbTestCohort() || Outside::IsAbTestCohortActive(sale.RequiredCohortName);
}

bool SaleRules::IsEcpmInRange(const PurchaseInfo& sale) const {
    if (IsUnset(sale.MinEcpm) && IsUnset(sale.MaxEcpm)) return true;
    const double ecpm = Outside::PlayerEcpm();
    return ecpm != 0 && ecpm >= sale.MinEcpm &&
           ecpm <= (IsUnset(sale.MaxEcpm) ? DefaultMaxEcpm : sale.MaxEcpm);
}

}  // namespace Rerorod
