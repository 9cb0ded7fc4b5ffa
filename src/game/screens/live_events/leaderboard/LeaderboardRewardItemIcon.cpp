/*
 * Shows a reward as a picture with a text. ShowAll pairs icons and rewards by index and calls Init
 * or Deinit on each icon. Init turns the info into an item, from which FindSprite picks the
 * picture, and chooses the text by the type in the info.
 */
#include "game/screens/live_events/leaderboard/LeaderboardRewardItemIcon.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/localization/TimeDeltaExtensions.h"

namespace Rerorod {

DESCRIBE(LeaderboardRewardItemIcon, "Rerorod.Common.UI.LeaderboardRewardItemIcon") {
    type.base<Engine::Component>();
    type.member("SoftCurrency", &LeaderboardRewardItemIcon::SoftCurrency);
    type.member("BoosterSprites", &LeaderboardRewardItemIcon::BoosterSprites);
    type.member("EndlessEnergySprite", &LeaderboardRewardItemIcon::EndlessEnergySprite);
    type.member("UnknownItemSprite", &LeaderboardRewardItemIcon::UnknownItemSprite);
    type.member("TargetImage", &LeaderboardRewardItemIcon::TargetImage);
    type.member("AmountText", &LeaderboardRewardItemIcon::AmountText);
}

void LeaderboardRewardItemIcon::Init(const RewardItemInfo& info) {
    using enum RewardItemType;
    // An earlier ShowAll with fewer rewards may have switched this icon off.
    Owner().SetActive(true);
    const std::shared_ptr<RewardItem> item =
        ConvertRewardInfoToRewardItem(std::make_shared<RewardItemInfo>(info));
    // A failed conversion and a picture that is not found both lead to UnknownItemSprite, so the
    // sprite of an earlier reward does not stay.
    const Engine::Asset<Engine::Sprite> sprite = item ? FindSprite(*item) : nullptr;
    TargetImage->Sprite = sprite ? sprite : UnknownItemSprite;
    // Counted rewards show Value, timed ones the time in Duration. Another type leaves the text as
    // it was.
    if (info.Type == Booster || info.Type == Currency || info.Type == Energy)
        AmountText->SetupText(info.Value);
    else if (info.Type == EndlessEnergy || info.Type == NoAds || info.Type == EndlessBooster)
        AmountText->SetupText(TimeDeltaExtensions::GetTimeString(info.Duration));
}

Engine::Asset<Engine::Sprite> LeaderboardRewardItemIcon::FindSprite(const RewardItem& item) const {
    if (item.CurrencyType == CurrencyType::Soft) return SoftCurrency;
    if (item.RewardItemType() == RewardItemType::EndlessEnergy) return EndlessEnergySprite;
    // Reached only by items that are neither soft currency nor endless energy. The first entry of
    // a booster type wins, and null sends Init to its fallback.
    const auto booster = std::ranges::find(BoosterSprites, item.BoosterType, &BoosterIconEntry::Type);
    return booster == BoosterSprites.end() ? nullptr : booster->Icon;
}

void LeaderboardRewardItemIcon::Deinit() {
    Owner().SetActive(false);
}

void LeaderboardRewardItemIcon::ShowAll(const std::vector<Engine::Ref<LeaderboardRewardItemIcon>>& icons,
                                        const std::vector<RewardItemInfo>* rewards) {
    for (size_t i = 0; i < icons.size(); ++i) {
        // With three icons and two rewards, icons 0 and 1 are filled and icon 2 hides. Rewards
        // beyond the last icon are not shown.
        if (rewards && i < rewards->size())
            icons[i]->Init(rewards->at(i));
        else
            icons[i]->Deinit();
    }
}

}  // namespace Rerorod
