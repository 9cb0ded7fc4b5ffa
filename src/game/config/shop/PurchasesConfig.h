#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/config/BaseConfig.h"
#include "game/config/main/VersionConfig.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// One look of a sale's window.
struct PurchaseViewInfo {
    std::string Name;
    bool Disabled = false;
    std::string Title;
    std::string Image;
    int32_t Discount = 0;
    LabelType Badge = LabelType::Nothing;
    bool ShowBuyCounter = true;
};

/// Names an offer that is not to be had.
struct BlockPurchaseName {
    std::string Name;
};

/// All that the shop and the sales offer, the rewards that the offers give, and the views that show them.
class PurchasesConfig : public BaseConfig {
public:
    using Offers = std::vector<std::shared_ptr<const PurchaseInfo>>;

    int32_t MaxSimultaneousSales = 2;
    /// How long before a sale its pictures may be loaded, in time and in levels.
    QL::TimeDelta MaxSaleStartDateOffset = QL::TimeDelta::FromHours(48);
    int32_t MaxSaleLevelsOffset = 5;
    bool SortPriceByDescending = false;
    int32_t MinLevelForDoubleFirstPurchase = -1;
    bool HideCheaperOffers = false;
    VersionInfo Version;
    Offers Purchases;
    std::vector<RewardPackInfo> RewardPacks;
    std::vector<PurchaseViewInfo> Views;
    QL::TimeDelta DoubleFirstPurchaseTime;

    /// Of two views or packs with one name the first counts, and the log tells; a missing name throws an
    /// ArgumentNullException.
    void OnAfterParsing();

    /// In the document's order.
    const Runtime::OrderedMap<std::string, Offers>& PurchasesByNames() const { return _purchasesByNames; }
    /// Empty when there are none.
    Offers FindPurchasesWithName(const std::string& name) const { return _purchasesByNames.Get(name); }
    /// Null when there is none; otherwise they live as long as the config.
    const PurchaseViewInfo* FindViewWithName(const std::string& name) const;
    const RewardPackInfo* FindRewardPackWithName(const std::string& name) const;

private:
    Runtime::OrderedMap<std::string, Offers> _purchasesByNames;
};

struct CountryToTierConversionInfo {
    /// "OTHER" stands for all countries without an entry of their own.
    std::string CountryCode;
    int32_t CountryTier = 0;
};

struct CountryTierBasedPurchaseId {
    int32_t Tier = 0;
    std::string IdOverride;
};

struct PurchaseIdOverrideInfo {
    std::string BaseId;
    std::vector<CountryTierBasedPurchaseId> CountryTierBasedIds;
};

struct StoreOverrideInfo {
    /// "GP", "AMAZON", "AS" or "MS".
    std::string StoreName;
    std::vector<PurchaseIdOverrideInfo> Overrides;
};

/// Countries pay different prices: each belongs to a tier, and a store has a product of its own for each
/// tier.
struct CountryPurchaseConversionConfig : BaseConfig {
    std::vector<CountryToTierConversionInfo> CountryTiers;
    std::vector<StoreOverrideInfo> StoreIdOverrides;

    /// Whether some store sells the product under that id, in whichever country. Products may share an id:
    /// one is as cheap in one country as another elsewhere.
    bool IsSoldAs(const std::string& productId, const std::string& storeProductId) const;
};

}  // namespace Rerorod
