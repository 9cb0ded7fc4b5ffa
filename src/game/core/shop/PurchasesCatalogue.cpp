#include <algorithm>
#include <string_view>
#include <utility>

#include "engine/tasks/Clock.h"
#include "game/basics/Configs.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/config/rewards/RewardItemInfoUtils.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/shop/payments/IIapController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"
#include "runtime/Exception.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

// What can be bought, what it gives, and what the store calls it.

namespace {

constexpr int32_t NoCountryTier = -1;

template <class Item, class Key, class Member>
const Item* FindBy(const std::vector<Item>& items, const Key& key, Member member) {
    const auto found = std::ranges::find(items, key, member);
    return found == items.end() ? nullptr : &*found;
}

std::string GetCurrentStoreName() {
    if (Configs::IsGoogle()) return "GP";
    if (Configs::IsAmazon()) return "AMAZON";
    if (Configs::IsIos()) return "AS";
    if (Configs::IsUWP()) return "MS";
    return {};
}

int32_t GetCountryTierForPurchases(const CountryPurchaseConversionConfig& config,
                                   const std::string& country) {
    for (const std::string& code : {country, std::string("OTHER")}) {
        if (const auto* entry = FindBy(config.CountryTiers, code, &CountryToTierConversionInfo::CountryCode))
            return entry->CountryTier;
    }
    QL::Log::TraceError(QL::LogTag::IAP, "Can't find country tier info for " + country);
    return NoCountryTier;
}

bool IsRealBooster(const RewardItemInfo& reward) {
    return reward.Type == RewardItemType::Booster && reward.Name != "None";
}

/// Crosswords know neither boosters nor lives: the boosters' price is paid out in coins.
std::vector<RewardItemInfo> WithBoostersAsCoins(const RewardPackInfo& pack, const BoostersInfo& boosters) {
    std::vector<RewardItemInfo> rewards;
    RewardItemInfo coins{"Soft", RewardItemType::Currency, 0, {}};
    for (const RewardItemInfo& reward : pack.Rewards) {
        if (RewardItemInfoUtils::IsSoftCurrencyInfo(reward)) {
            coins.Value = Runtime::SaturatingAdd(coins.Value, reward.Value);
        } else if (IsRealBooster(reward)) {
            const BoosterType type = BoosterTypeExtensions::GetBoosterTypeByName(reward.Name);
            const BoosterInfo* info = FindBy(boosters.BoosterInfos, type, &BoosterInfo::Type);
            const int32_t worth = Runtime::SaturatingMultiply(reward.Value, info ? info->BoosterPrice : 0);
            coins.Value = Runtime::SaturatingAdd(coins.Value, worth);
        } else if (reward.Type != RewardItemType::Energy && reward.Type != RewardItemType::EndlessEnergy &&
                   reward.Type != RewardItemType::EndlessBooster) {
            rewards.push_back(reward);
        }
    }
    rewards.push_back(coins);
    return rewards;
}

}  // namespace

void PurchasesController::ProcessForNewGameplay() {
    if (!_defsController.FeaturesInfo()->NewGameplay) return;
    const auto changed = std::make_shared<PurchasesConfig>(*_config);
    for (RewardPackInfo& pack : changed->RewardPacks) {
        if (std::ranges::none_of(pack.Rewards, IsRealBooster)) continue;
        RewardPackInfo converted;  // a new one, as a pack remembers the items that it has made
        converted.Name = pack.Name;
        converted.Rewards = WithBoostersAsCoins(pack, *_defsController.BoostersInfo());
        pack = std::move(converted);
    }
    _config = changed;
}

void PurchasesController::UpdatePurchases() {
    _lastSaleUpdateTime = Engine::Clock::Get().RealTime;
    const auto before = std::exchange(_activePurchases, {});
    for (const auto& [name, records] : _config->PurchasesByNames())
        _activePurchases.Add(name, records.front());
    if (!_iapController->IsPaying()) _saleBeingPaid = nullptr;
    SalesSubController->UpdateSales();
    if (_activePurchases != before) QL::EventManager::Fire(UpdateShopView{});
}

PurchasesController::Purchase PurchasesController::GetPurchaseInfo(const std::string& name) const {
    return name.empty() ? nullptr : _activePurchases.Get(name);
}

std::vector<PurchasesController::Purchase> PurchasesController::GetPurchaseInfosByType(
    PurchaseType type) const {
    std::vector<Purchase> purchases;
    for (const auto& [name, purchase] : _activePurchases) {
        if (purchase->PackType == type) purchases.push_back(purchase);
    }
    return purchases;
}

std::vector<PurchasesController::Purchase> PurchasesController::GetBestOfferPacks(
    PurchaseType type, int32_t maxCount, float defaultMostExpensivePack) const {
    std::vector<Purchase> packs = GetPurchaseInfosByType(type);
    std::ranges::stable_sort(packs, {}, &PurchaseInfo::Price);
    const float paid = _state->PlayerInfo.MaxIapPrice();
    const auto worthy =
        std::ranges::lower_bound(packs, paid > 0 ? paid : defaultMostExpensivePack, {}, &PurchaseInfo::Price);

    const auto count = std::clamp<ptrdiff_t>(maxCount, 0, std::ssize(packs));
    const auto first = std::min(worthy, packs.end() - count);
    std::vector<Purchase> best(first, first + count);
    if (type != PurchaseType::SoftPack) std::ranges::reverse(best);
    return best;
}

bool PurchasesController::SortPriceByDescending() const {
    return _config->SortPriceByDescending;
}

const PurchaseViewInfo* PurchasesController::GetPurchaseViewByName(const std::string& viewName) const {
    return _config->FindViewWithName(viewName);
}

const PurchaseViewInfo* PurchasesController::GetViewForPurchase(const Purchase& purchase) const {
    if (!purchase) return nullptr;
    for (const PurchaseViewName& name : purchase->Views) {
        const PurchaseViewInfo* view = GetPurchaseViewByName(name.Name);
        if (view && !view->Disabled) return view;
    }
    return nullptr;
}

const RewardPackInfo* PurchasesController::GetRewardPackForPurchase(const Purchase& purchase) const {
    return purchase ? _config->FindRewardPackWithName(purchase->RewardName) : nullptr;
}

std::string PurchasesController::GetPriceString(const std::string& purchaseName) const {
    const Purchase purchase = GetPurchaseInfo(purchaseName);
    if (!purchase) return {};
    if (Configs::IsProd() && !purchase->ShortProductId.empty()) {
        const std::string price = _iapController->GetPrice(GetFullProductId(purchase->ShortProductId));
        if (!price.empty()) return price;
    }
    return Runtime::Format("${0}", purchase->Price);
}

std::string PurchasesController::GetIsoCurrencyCode() const {
    for (const auto& [name, purchase] : _activePurchases) {
        if (!purchase->ShortProductId.empty())
            return _iapController->GetIsoCurrencyCode(GetFullProductId(purchase->ShortProductId));
    }
    return {};
}

std::string PurchasesController::GetFullProductId(const std::string& shortProductId) const {
    const std::string store = GetCurrentStoreName();
    if (store.empty()) return shortProductId;  // a desktop has no store that could have ids of its own
    const std::string country = Owner.GeoInformationController->UserCountryCode();
    const auto fallBack = [&](std::string_view message, int32_t tier = NoCountryTier) {
        const std::string text = Runtime::Format(message, tier, shortProductId, store, country);
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>(text), true);
        return shortProductId;
    };

    const auto* ids = FindBy(_conversionConfig->StoreIdOverrides, store, &StoreOverrideInfo::StoreName);
    if (!ids) return fallBack("IAP: Can't find store id overrides for {2} for country {3}");
    const auto* product = FindBy(ids->Overrides, shortProductId, &PurchaseIdOverrideInfo::BaseId);
    if (!product) return fallBack("IAP: Can't find id override for short id {1}. Store {2}. Country {3}");
    const int32_t tier = GetCountryTierForPurchases(*_conversionConfig, country);
    if (tier == NoCountryTier)
        return fallBack("Can't find country tier for this country code {3}id {1}. Store {2}");
    const auto* id = FindBy(product->CountryTierBasedIds, tier, &CountryTierBasedPurchaseId::Tier);
    if (!id)
        return fallBack("IAP: Can't find tier id for tier {0}. Purchase {1}. Store {2}. Country {3}", tier);
    return id->IdOverride;
}

std::vector<std::string> PurchasesController::GetAllProductIds() const {
    Runtime::OrderedSet<std::string> ids;
    for (const Purchase& purchase : _config->Purchases) {
        if (!purchase->ShortProductId.empty()) ids.Add(GetFullProductId(purchase->ShortProductId));
    }
    std::vector<std::string> list;
    for (const std::string& id : ids) list.push_back(id);
    return list;
}

PurchasesController::Purchase PurchasesController::FindPurchaseByProductId(
    const std::string& productId) const {
    if (productId.empty()) return nullptr;
    for (const auto& [name, records] : _config->PurchasesByNames()) {
        const Purchase& purchase = records.front();
        if (_conversionConfig->IsSoldAs(purchase->ShortProductId, productId) &&
            GetRewardPackForPurchase(purchase))
            return purchase;
    }
    return nullptr;
}

}  // namespace Rerorod
