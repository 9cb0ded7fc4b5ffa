#include "game/config/shop/PurchasesConfig.h"

#include <algorithm>

#include "game/config/ConfigUtils.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(PurchaseViewInfo, "Rerorod.Core.Config.PurchaseViewInfo") {
    type.config("view");
    type.member("Name", &PurchaseViewInfo::Name).config("name");
    type.member("Disabled", &PurchaseViewInfo::Disabled).config("disabled", {.mode = TrySkipDefaultValue});
    type.member("Title", &PurchaseViewInfo::Title).config("title");
    type.member("Image", &PurchaseViewInfo::Image).config("image");
    type.member("Discount", &PurchaseViewInfo::Discount).config("discount", {.mode = TrySkipDefaultValue});
    type.member("Badge", &PurchaseViewInfo::Badge).config("badge", {.mode = TrySkipDefaultValue});
    type.member("ShowBuyCounter", &PurchaseViewInfo::ShowBuyCounter).config("show_buy_counter");
}

DESCRIBE(BlockPurchaseName, "Rerorod.Core.Config.BlockPurchaseName") {
    type.config("block_purchase");
    type.member("Name", &BlockPurchaseName::Name).config("name");
}

DESCRIBE(PurchasesConfig, "Rerorod.Core.Config.PurchasesConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"purchases", "rewards", "views"}});
    type.member("MaxSimultaneousSales", &PurchasesConfig::MaxSimultaneousSales)
        .config("max_simultaneous_sales");
    type.member("MaxSaleStartDateOffset", &PurchasesConfig::MaxSaleStartDateOffset)
        .config("max_sale_resources_preload_start_offset", {.format = "cmplx"});
    type.member("MaxSaleLevelsOffset", &PurchasesConfig::MaxSaleLevelsOffset)
        .config("max_sale_resources_preload_levels_offset");
    type.member("SortPriceByDescending", &PurchasesConfig::SortPriceByDescending)
        .config("price_sort_by_descending");
    type.member("MinLevelForDoubleFirstPurchase", &PurchasesConfig::MinLevelForDoubleFirstPurchase)
        .config("min_level_for_double_first_purchase");
    type.member("HideCheaperOffers", &PurchasesConfig::HideCheaperOffers).config("hide_cheaper_offers");
    type.member("Version", &PurchasesConfig::Version).config("version");
    type.member("Purchases", &PurchasesConfig::Purchases).config("purchase", {.parent = "purchases"});
    type.member("RewardPacks", &PurchasesConfig::RewardPacks).config("reward_pack", {.parent = "rewards"});
    type.member("Views", &PurchasesConfig::Views).config("view", {.parent = "views"});
    type.member("DoubleFirstPurchaseTime", &PurchasesConfig::DoubleFirstPurchaseTime)
        .config("double_first_purchase_time", {.format = "cmplx"});
}

DESCRIBE(CountryToTierConversionInfo, "Rerorod.Core.Config.CountryToTierConversionInfo") {
    type.member("CountryCode", &CountryToTierConversionInfo::CountryCode).config("country_code");
    type.member("CountryTier", &CountryToTierConversionInfo::CountryTier)
        .config("tier", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(CountryTierBasedPurchaseId, "Rerorod.Core.Config.CountryTierBasedPurchaseId") {
    type.member("Tier", &CountryTierBasedPurchaseId::Tier).config("tier", {.mode = AlwaysUseDefaultValue});
    type.member("IdOverride", &CountryTierBasedPurchaseId::IdOverride).config("id_override");
}

DESCRIBE(PurchaseIdOverrideInfo, "Rerorod.Core.Config.PurchaseIdOverrideInfo") {
    type.member("BaseId", &PurchaseIdOverrideInfo::BaseId).config("base_id");
    type.member("CountryTierBasedIds", &PurchaseIdOverrideInfo::CountryTierBasedIds)
        .config("tier_id", {.parent = "tier_ids"});
}

DESCRIBE(StoreOverrideInfo, "Rerorod.Core.Config.StoreOverrideInfo") {
    type.member("StoreName", &StoreOverrideInfo::StoreName).config("name");
    type.member("Overrides", &StoreOverrideInfo::Overrides).config("override", {.parent = "overrides"});
}

DESCRIBE(CountryPurchaseConversionConfig, "Rerorod.Core.Config.CountryPurchaseConversionConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"stores"}});
    type.member("CountryTiers", &CountryPurchaseConversionConfig::CountryTiers)
        .config("tier_info", {.parent = "country_tiers"});
    type.member("StoreIdOverrides", &CountryPurchaseConversionConfig::StoreIdOverrides)
        .config("store", {.parent = "stores"});
}

bool CountryPurchaseConversionConfig::IsSoldAs(const std::string& productId,
                                               const std::string& storeProductId) const {
    return productId == storeProductId || std::ranges::any_of(StoreIdOverrides, [&](const auto& store) {
               return std::ranges::any_of(store.Overrides, [&](const PurchaseIdOverrideInfo& product) {
                   return product.BaseId == productId &&
                          std::ranges::count(product.CountryTierBasedIds, storeProductId,
                                             &CountryTierBasedPurchaseId::IdOverride) > 0;
               });
           });
}

void PurchasesConfig::OnAfterParsing() {
    _purchasesByNames.Clear();
    for (const auto& purchase : Purchases)
        _purchasesByNames[RequireText(purchase->Name, "Name")].push_back(purchase);
    CheckNames(Views, "PurchasesConfig: duplicate view entries found: '{0}'");
    CheckNames(RewardPacks, "PurchasesConfig: duplicate reward entries found: '{0}'");
    for (const auto& purchase : Purchases) {
        // One item of 0 among others may be left out on purpose.
        const RewardPackInfo* pack = FindRewardPackWithName(purchase->RewardName);
        if (pack && SumRewards({}, pack->Rewards).empty())
            QL::UnreadableValues::AddFault(Runtime::Format("Who buys '{0}' gets nothing", purchase->Name));
    }
}

const PurchaseViewInfo* PurchasesConfig::FindViewWithName(const std::string& name) const {
    return FindByName(Views, name);
}

const RewardPackInfo* PurchasesConfig::FindRewardPackWithName(const std::string& name) const {
    return FindByName(RewardPacks, name);
}

}  // namespace Rerorod
