// What the advertisement controller answers about placements.
#include <algorithm>
#include <cmath>
#include <limits>

#include "game/basics/Configs.h"
#include "game/config/ConfigUtils.h"
#include "game/config/ads/AdsConfig.h"
#include "game/core/ads/AdPlacementRules.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

// Callers test the result for null, which stands for a name the config doesn't hold.
std::shared_ptr<const PlacementInfo> AdvertisementController::GetPlacementInfo(
    const std::string& placementName) const {
    return Share(_adsConfig, FindByName(_adsConfig->Placements, placementName));
}

std::shared_ptr<const PlacementGroupInfo> AdvertisementController::GetPlacementGroupInfo(
    const std::string& groupId) const {
    // An empty id gives null even if some group in the config has an empty id. CountUse relies on
    // null here to log a watch under no group.
    const auto found = std::ranges::find(_adsConfig->PlacementGroups, groupId, &PlacementGroupInfo::GroupId);
    if (groupId.empty() || found == _adsConfig->PlacementGroups.end()) return nullptr;
    // The pointer aims at one group but shares ownership of the whole config, so the group stays
    // alive for as long as a caller holds it.
    return {_adsConfig, &*found};
}

bool AdvertisementController::IsPlacementAvailable(const PlacementInfo& info, AdSkippedReason& reason) const {
    // The reason is overwritten on success too, so a caller needn't clear it first.
    reason = AdPlacementRules(*this, info).FirstObjection();
    return reason == AdSkippedReason::None;
}

bool AdvertisementController::IsPlacementAvailable(const PlacementInfo& info) const {
    AdSkippedReason reason{};
    return IsPlacementAvailable(info, reason);
}

bool AdvertisementController::IsPlacementAvailable(const std::string& placement) const {
    // A name the config doesn't know counts as unavailable.
    const auto info = GetPlacementInfo(placement);
    return info && IsPlacementAvailable(*info);
}

bool AdvertisementController::IsPlacementAvailableForCurrentLevel(const std::string& placementName) const {
    const auto info = GetPlacementInfo(placementName);
    // Asks the level rule alone, so this can be true while IsPlacementAvailable still objects for
    // another reason.
    return info && AdPlacementRules(*this, *info).AllowsCurrentLevel();
}

bool AdvertisementController::IsAvailableAnyInterstitial() const {
    // Goes by the placement rules only. The provider isn't asked whether an interstitial is ready.
    return std::ranges::any_of(_adsConfig->Placements, [this](const PlacementInfo& info) {
        return info.Type == AdType::Interstitial && IsPlacementAvailable(info);
    });
}

bool AdvertisementController::IsPlacementCapped(const std::string& placementName) const {
    const auto info = GetPlacementInfo(placementName);
    if (!info) return false;
    // The index is that of the latest use today: after three uses it is 2.
    const QL::TimeDelta interval = info->GetInterval(GetPlacementDailyUseCount(placementName) - 1);
    // Either limit is enough: the uses of the day, or the time since the last watch.
    return _state->DayInfo.IsPlacementCapped(placementName, info->DailyLimit) ||
           _state->IsCappedByTime(placementName, CurrentTime(), interval);
}

bool AdvertisementController::CanShowAd(const std::string& placement, AdSkippedReason& reason) const {
    const auto info = GetPlacementInfo(placement);
    // Set before the test so that an unknown placement leaves with this reason. For a known one,
    // IsPlacementAvailable replaces it, with None if nothing objects, and the checks below only
    // have to write failures.
    reason = AdSkippedReason::InternalErrorPlacementInfoNotFound;
    if (!info || !IsPlacementAvailable(*info, reason)) return false;

    const int32_t levels = Owner.ProgressController->TotalCompletedLevelsCount();
    // The type comes from GetAvailableAdType, so a rewarded placement can pass with an
    // interstitial when no rewarded video is ready. The levels check comes second, so a missing ad
    // is the reason told when both fail.
    if (!_advertisementProvider->CanShowAd(GetAvailableAdType(placement), placement))
        reason = AdSkippedReason::AdNotReadyYet;
    else if (!_state->DayInfo.CheckLevelsPerImpression(placement, levels, info->LevelsPerImpression))
        reason = AdSkippedReason::AdLevelPerImpressionsCheckFailed;
    return reason == AdSkippedReason::None;
}

int32_t AdvertisementController::GetRemainingAdCount(const std::string& placement) const {
    const auto info = GetPlacementInfo(placement);
    // A limit of 5 with 3 uses leaves 2. If the uses exceed the limit, as after the config lowers
    // it, the answer is 0 and not a negative number.
    return info ? std::max(info->DailyLimit - GetPlacementDailyUseCount(placement), 0) : 0;
}

QL::TimeDelta AdvertisementController::GetRemainingCooldown(const std::string& placementName) const {
    const auto info = GetPlacementInfo(placementName);
    if (!info) return {};
    const Runtime::DateTime intervalEnd = _state->LastWatchTime.Get(placementName) +
                                          info->GetInterval(GetPlacementDailyUseCount(placementName));
    const Runtime::DateTime dayEnd = _state->NextRefreshTime;
    // With uses left, the wait ends at the interval's end or the day's refresh, whichever is
    // sooner. With none left, only the refresh counts: if the interval ends in 10 minutes and the
    // day in 60, the wait is 10 or 60.
    const Runtime::DateTime end =
        GetRemainingAdCount(placementName) > 0 ? std::min(intervalEnd, dayEnd) : dayEnd;
    return QL::TimeDelta(std::max(end - CurrentTime(), Runtime::TimeSpan::Zero()));
}

QL::TimeDelta AdvertisementController::GetTimeToNextAd(const std::string& placementName) const {
    AdSkippedReason reason = AdSkippedReason::None;
    // Only the reason is of use here. Objections other than the two caps give zero, so a zero wait
    // doesn't mean that an ad can be shown.
    CanShowAd(placementName, reason);
    if (reason != AdSkippedReason::AdWatchCountCapped &&
        reason != AdSkippedReason::PlacementDisabledByDayLimit)
        return {};

    // No null check is needed: an unknown placement has left CanShowAd with a reason that returned
    // above.
    const auto info = GetPlacementInfo(placementName);
    Runtime::DateTime end = _state->NextRefreshTime;
    // The rules may hold the day limit as reached even while this placement has uses left, and
    // then only the refresh ends the wait.
    if (GetRemainingAdCount(placementName) > 0 && !AdPlacementRules(*this, *info).IsDayLimitReached())
        end = std::min(end, _state->LastWatchTime.Get(placementName) +
                                info->GetInterval(GetPlacementDailyUseCount(placementName) - 1));
    return QL::TimeDelta(std::max(end - CurrentTime(), Runtime::TimeSpan::Zero()));
}

AdType AdvertisementController::GetAvailableAdType(const std::string& placement) const {
    const auto info = GetPlacementInfo(placement);
    if (!info || !_advertisementProvider) return AdType::Unknown;
    // Types other than rewarded are returned as configured, without asking whether an ad is ready.
    if (info->Type != AdType::RewardedVideo) return info->Type;
    // The order matters: an interstitial stands in only when the provider has no rewarded video.
    for (const AdType type : {AdType::RewardedVideo, AdType::Interstitial}) {
        if (_advertisementProvider->CanShowAd(type, placement)) return type;
    }
    return AdType::Unknown;
}

AdType AdvertisementController::SwapAdTypeIfNeeded(AdType proposedAdType,
                                                   const std::string& placementName) const {
    // An interstitial must be ready before any swap is weighed, so the returns below can name it
    // without asking again.
    if (proposedAdType != AdType::RewardedVideo ||
        !Owner.DefsController->FeaturesInfo()->ShowInterstitialInsteadOfReward || !_advertisementProvider ||
        !_advertisementProvider->CanShowAd(AdType::Interstitial, placementName))
        return proposedAdType;

    const AdSwapInfo& swap = _adsConfig->AdBehavior.AdSwapInfo;
    // The first interstitial comes early for a new player. CountRevenue then sets the flag and
    // stores a first interstitial revenue for the comparison below.
    if (!_state->InterstitialHasEverBeenShown &&
        Owner.ProgressController->FinishedRegularLevelsCount() < swap.FirstInterstitialSwapMaxLevel)
        return AdType::Interstitial;
    // Now and then the other kind shows, or its price would never be learned anew.
    if (_rewardedAdSwapCounter >= swap.MaxShowCountUntilSwap)
        return _lastShownAd == AdType::RewardedVideo ? AdType::Interstitial : AdType::RewardedVideo;

    const double interstitial = _state->LastInterstitialRevenue, rewarded = _state->LastRewardedRevenue;
    // Zero means that no ad of that type has told its revenue, so there is nothing to compare.
    // This also keeps the division below from a zero divisor.
    if (interstitial == 0 || rewarded == 0) return AdType::RewardedVideo;
    // A near tie goes to the interstitial. With a minimum difference of 0.1 and a rewarded revenue
    // of 1, an interstitial at 0.95 is chosen, but one at 0.85 is not.
    const bool earnsAsMuch =
        interstitial > rewarded || std::abs(interstitial / rewarded - 1) < swap.MinPriceDifference;
    return earnsAsMuch ? AdType::Interstitial : AdType::RewardedVideo;
}

int32_t AdvertisementController::GetMinLevelWithAd(AdType type) const {
    // Stays at the maximum when no placement has this type. Disabled placements count as well,
    // since Enabled isn't looked at.
    int32_t least = std::numeric_limits<int32_t>::max();
    for (const PlacementInfo& info : _adsConfig->Placements) {
        if (info.Type != type) continue;
        // Without a level condition the placement is open from the start, as it is with an upper
        // bound only, so the search can end.
        if (!info.ProgressLevel) return 0;
        const ConditionType condition = info.ProgressLevel->ConditionType;
        if (condition == ConditionType::Less || condition == ConditionType::LessEquals) return 0;
        // Greater than 5 starts at 6. Conditions not handled above start at the value itself.
        least = std::min(least, info.ProgressLevel->Value + (condition == ConditionType::Greater ? 1 : 0));
    }
    return least;
}

std::vector<RewardItemInfo> AdvertisementController::GetPlacementReward(const std::string& placementName,
                                                                        int32_t level) const {
    const auto info = GetPlacementInfo(placementName);
    // An empty list must leave here, as the clamp below would get an upper bound of -1, under its
    // lower one.
    if (!info || info->Rewards.empty()) return {};
    // A level of -1 asks for the reward that fits today's use count. Past the end the last reward
    // repeats: with three entries, index 5 becomes 2.
    const int32_t index = level == -1 ? GetPlacementDailyUseCount(placementName) : level;
    return info->Rewards.at(std::clamp(index, 0, static_cast<int32_t>(info->Rewards.size()) - 1))
        .GetRewards();
}

bool AdvertisementController::ShouldShowLevelStartInter() const {
    // The config flag has a say on Android only. On other platforms the answer is true.
    return _adsConfig->PlacementsParams.LevelStartInterParams.ShouldShowOnAndroid || !Configs::IsAndroid();
}

bool AdvertisementController::IsBannerEnabledByConfig() const {
    const auto banner = GetPlacementInfo(BannerPlacementName);
    // Looks at the config flag alone and leaves the placement rules out.
    return banner && banner->Enabled;
}

}  // namespace Rerorod
