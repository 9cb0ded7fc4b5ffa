#include "game/config/shop/PurchaseInfo.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

const Runtime::DateTime PurchaseInfo::IgnoreStartDate(2023, 1, 1);
const Runtime::DateTime PurchaseInfo::IgnoreEndDate(2099, 1, 1);
const QL::TimeDelta PurchaseInfo::InfiniteDuration(Runtime::TimeSpan(99'999, 0, 0, 0));

DESCRIBE(PurchaseViewName, "Rerorod.Core.Config.PurchaseViewName") {
    type.config("view");
    type.member("Name", &PurchaseViewName::Name).config("name");
}

DESCRIBE(SaleAutoOpenConditions, "Rerorod.Core.Config.SaleAutoOpenConditions") {
    type.config("auto_open");
    type.member("LevelsCompletedDelay", &SaleAutoOpenConditions::LevelsCompletedDelay)
        .config("after_completed_levels");
    type.member("AutoOpenDelay", &SaleAutoOpenConditions::AutoOpenDelay)
        .config("auto_open_period", {.format = "cmplx"});
}

DESCRIBE(PurchaseInfo, "Rerorod.Core.Config.PurchaseInfo") {
    type.config("purchase");
    type.member("Slot", &PurchaseInfo::Slot).config("slot");
    type.member("Name", &PurchaseInfo::Name).config("name");
    type.member("ShortProductId", &PurchaseInfo::ShortProductId).config("product_id");
    type.member("PackType", &PurchaseInfo::PackType).config("pack_type");
    type.member("RewardName", &PurchaseInfo::RewardName).config("reward_name");
    type.member("IsLocalTime", &PurchaseInfo::IsLocalTime).config("use_local_time");
    type.member("AdRewardMultiplier", &PurchaseInfo::AdRewardMultiplier).config("mult_ad_option");
    type.member("Start", &PurchaseInfo::Start).config("start_time", {.mode = TrySkipDefaultValue});
    type.member("End", &PurchaseInfo::End).config("end_time", {.mode = TrySkipDefaultValue});
    type.member("Duration", &PurchaseInfo::Duration)
        .config("duration", {.format = "cmplx", .mode = TrySkipDefaultValue});
    type.member("IsOneTimeOffer", &PurchaseInfo::IsOneTimeOffer).config("one_time_offer");
    type.member("IsOneTimeOfferWithAlert", &PurchaseInfo::IsOneTimeOfferWithAlert)
        .config("one_time_offer_alert");
    type.member("MaxPricePurchase", &PurchaseInfo::MaxPricePurchase)
        .config("max_iap_price", {.mode = TrySkipDefaultValue});
    type.member("MinIapPrice", &PurchaseInfo::MinIapPrice)
        .config("min_iap_price", {.mode = TrySkipDefaultValue});
    type.member("MaxAdPricePurchase", &PurchaseInfo::MaxAdPricePurchase)
        .config("max_ad_price", {.mode = TrySkipDefaultValue});
    type.member("GroupId", &PurchaseInfo::GroupId).config("group_id");
    type.member("PriceInAds", &PurchaseInfo::PriceInAds).config("ad_price", {.mode = TrySkipDefaultValue});
    type.member("MinLinearLevel", &PurchaseInfo::MinLinearLevel).config("min_level");
    type.member("MaxLinearLevel", &PurchaseInfo::MaxLinearLevel)
        .config("max_level", {.mode = TrySkipDefaultValue});
    type.member("MinPrestigeLevel", &PurchaseInfo::MinPrestigeLevel).config("min_prestige_level");
    type.member("SalePriority", &PurchaseInfo::SalePriority)
        .config("show_priority", {.mode = AlwaysUseDefaultValue});
    type.member("LoopTimeout", &PurchaseInfo::LoopTimeout).config("loop_timeout", {.format = "cmplx"});
    type.member("LoopLevels", &PurchaseInfo::LoopLevels).config("loop_levels");
    type.member("ShowTrigger", &PurchaseInfo::ShowTrigger).config("show_when");
    type.member("Price", &PurchaseInfo::Price).config("iap_price");
    type.member("BuyCount", &PurchaseInfo::BuyCount).config("buy_count", {.mode = TrySkipDefaultValue});
    type.member("LevelsSinceLastBuy", &PurchaseInfo::LevelsSinceLastBuy).config("levels_since_last_iap");
    type.member("TimeSinceLastSession", &PurchaseInfo::TimeSinceLastSession)
        .config("time_since_last_session", {.format = "cmplx"});
    type.member("TimeSinceLastBuy", &PurchaseInfo::TimeSinceLastBuy)
        .config("time_since_last_iap", {.format = "cmplx"});
    type.member("LevelsSinceLastRewardVideoAd", &PurchaseInfo::LevelsSinceLastRewardVideoAd)
        .config("levels_since_last_ad");
    type.member("TimeSinceLastRewardVideoAd", &PurchaseInfo::TimeSinceLastRewardVideoAd)
        .config("time_since_last_ad", {.format = "cmplx"});
    type.member("HardStock", &PurchaseInfo::HardStock).config("max_hard_stock");
    type.member("Views", &PurchaseInfo::Views).config("view", {.parent = "views"});
    type.member("SaleAutoOpenConditions", &PurchaseInfo::SaleAutoOpenConditions).config("auto_open");
    type.member("MinimalHardStock", &PurchaseInfo::MinimalHardStock).config("min_hard_stock");
    type.member("MinAdPrice", &PurchaseInfo::MinAdPrice)
        .config("min_ad_price", {.mode = TrySkipDefaultValue});
    type.member("HasFreeOption", &PurchaseInfo::HasFreeOption).config("has_free_option");
    type.member("HardPrice", &PurchaseInfo::HardPrice).config("hard_price");
    type.member("RequiredCohortName", &PurchaseInfo::RequiredCohortName).config("cohort_name");
    type.member("MinEcpm", &PurchaseInfo::MinEcpm).config("min_ecpm");
    type.member("MaxEcpm", &PurchaseInfo::MaxEcpm).config("max_ecpm");
}

}  // namespace Rerorod
