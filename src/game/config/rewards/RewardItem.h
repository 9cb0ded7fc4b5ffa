#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// A reward on its way to the player: what a config or a save lists, together with where it comes from.
/// Whoever shares the record sees its amount change, as counters of events need; configs hand over copies.
/// Each is made as the class of its type, so that readers can ask for the ones they know:
/// `dynamic_cast<const CurrencyRewardItem*>(item)`.
struct RewardItem {
    explicit RewardItem(std::shared_ptr<RewardItemInfo> info);
    virtual ~RewardItem() = default;

    std::shared_ptr<RewardItemInfo> ItemInfo;
    std::string Source = "other";
    Rerorod::BoosterType BoosterType = Rerorod::BoosterType::None;        // of boosters, endless ones too
    Rerorod::CurrencyType CurrencyType = Rerorod::CurrencyType::Unknown;  // of currencies

    Rerorod::RewardItemType RewardItemType() const { return ItemInfo->Type; }
    const std::string& Name() const { return ItemInfo->Name; }
    int32_t Value() const { return ItemInfo->Value; }
    QL::TimeDelta Duration() const { return ItemInfo->Duration; }

    /// For this item alone: those who shared the record keep the old amount.
    void OverrideValue(int32_t newValue);

    /// The same thing, whatever the amount and the source.
    bool Equals(const RewardItem& other) const { return ItemInfo->IsEqualType(*other.ItemInfo); }
    std::string ToString() const;
};

template <RewardItemType Type>
struct RewardItemOf : RewardItem {
    using RewardItem::RewardItem;
};

using BoosterRewardItem = RewardItemOf<RewardItemType::Booster>;
using CurrencyRewardItem = RewardItemOf<RewardItemType::Currency>;
using EnergyRewardItem = RewardItemOf<RewardItemType::Energy>;
using EndlessEnergyRewardItem = RewardItemOf<RewardItemType::EndlessEnergy>;
using NoAdsPackRewardItem = RewardItemOf<RewardItemType::NoAds>;
using EndlessBoosterRewardItem = RewardItemOf<RewardItemType::EndlessBooster>;
using CascadeEventRewardItem = RewardItemOf<RewardItemType::CascadeEvent>;
using TournamentRewardItem = RewardItemOf<RewardItemType::Tournament>;

/// Null for an unknown type.
std::shared_ptr<RewardItem> ConvertRewardInfoToRewardItem(std::shared_ptr<RewardItemInfo> rewardItemInfo);
/// In the same order, without those of an unknown type.
std::vector<std::shared_ptr<RewardItem>> ConvertRewardInfosToRewardItems(
    const std::vector<RewardItemInfo>& rewardInfos, const std::string& source);

}  // namespace Rerorod
