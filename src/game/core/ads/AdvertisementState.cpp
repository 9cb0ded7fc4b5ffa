#include "game/core/ads/AdvertisementState.h"

#include "ql/core/Collections.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlacementEntry, "Rerorod.Core.Controller.State.PlacementEntry") {
    type.member("Count", &PlacementEntry::Count);
    type.member("AdType", &PlacementEntry::AdType);
}

DESCRIBE(PlacementGroupEntry, "Rerorod.Core.Controller.State.PlacementGroupEntry") {
    type.member("Count", &PlacementGroupEntry::Count);
    type.member("LastWatchTime", &PlacementGroupEntry::LastWatchTime);
    type.member("LastLevelId", &PlacementGroupEntry::LastLevelId);
}

DESCRIBE(AdSessionInfo, "Rerorod.Core.Controller.State.AdSessionInfo") {
    type.member("ShownInterstitialForLevelWin", &AdSessionInfo::ShownInterstitialForLevelWin);
    type.member("ShownShopByAd", &AdSessionInfo::ShownShopByAd);
    type.member("AtLeastOneLevelWon", &AdSessionInfo::AtLeastOneLevelWon);
    type.member("LevelsStarted", &AdSessionInfo::LevelsStarted);
    type.member("PlacementUses", &AdSessionInfo::PlacementUses);
    type.member("PlacementGroupUses", &AdSessionInfo::PlacementGroupUses);
    type.member("AdWatchCount", &AdSessionInfo::AdWatchCount);
    type.member("LastWatchLevel", &AdSessionInfo::LastWatchLevel);
}

DESCRIBE(AdvertisementControllerState, "Rerorod.Core.Controller.State.AdvertisementControllerState") {
    using State = AdvertisementControllerState;
    type.base<BaseState>();
    type.member("NextRefreshTime", &State::NextRefreshTime);
    type.member("SponsorAdUnlockedTime", &State::SponsorAdUnlockedTime);
    type.member("LastRewardedVideoWatchTime", &State::LastRewardedVideoWatchTime);
    type.member("TotalAdWatchedCount", &State::TotalAdWatchedCount);
    type.member("TotalAdWatchStartCount", &State::TotalAdWatchStartCount);
    type.member("PlacementPerAttemptCount", &State::PlacementPerAttemptCount);
    type.member("LastWatchTime", &State::LastWatchTime);
    type.member("DayInfo", &State::DayInfo);
    type.member("LifeTimeRevenue", &State::LifeTimeRevenue);
    type.member("NoAds", &State::NoAds);
    type.member("LastInterstitialRevenue", &State::LastInterstitialRevenue);
    type.member("LastRewardedRevenue", &State::LastRewardedRevenue);
    type.member("InterstitialHasEverBeenShown", &State::InterstitialHasEverBeenShown);
    type.member("PlayerEcpm", &State::PlayerEcpm);
    type.member("PlayerAdRewardEcpm", &State::PlayerAdRewardEcpm);
    type.member("PlayerInterstitialEcpm", &State::PlayerInterstitialEcpm);
    type.member("NoAdsEndTime", &State::NoAdsEndTime);
    type.member("NeedCheckForNoAds", &State::NeedCheckForNoAds);
    type.member("NoAdsLastWatchTime", &State::NoAdsLastWatchTime);
    type.member("AdSystemState", &State::AdSystemState);
    type.member("IsUserPropertiesMigrated", &State::IsUserPropertiesMigrated);
    type.member("LevelsPassedSinceLastRewardVideo", &State::LevelsPassedSinceLastRewardVideo);
}

int32_t AdSessionInfo::GetSessionWatchCount() const {
    int32_t sum = 0;
    for (const auto& [name, count] : AdWatchCount) sum += count;
    return sum;
}

bool AdSessionInfo::IsPlacementCapped(const std::string& placementName, int32_t maxWatchCount) const {
    if (placementName.empty()) return false;
    const PlacementEntry* uses = PlacementUses.Find(placementName);
    return maxWatchCount == 0 || (uses && uses->Count >= maxWatchCount);
}

bool AdSessionInfo::IsPlacementTypeCapped(AdType adType, int32_t maxWatchCount) const {
    int32_t sum = 0;
    for (const auto& [name, uses] : PlacementUses) sum += uses.AdType == adType ? uses.Count : 0;
    return sum >= maxWatchCount;
}

bool AdSessionInfo::CheckLevelsPerImpression(const std::string& placementName, int32_t completedLevelsCount,
                                             int32_t levelsPerImpression) const {
    if (placementName.empty()) return false;
    const int32_t* lastLevel = LastWatchLevel.Find(placementName);
    return levelsPerImpression <= 0 || !lastLevel || completedLevelsCount - *lastLevel > levelsPerImpression;
}

void AdSessionInfo::LogAdWatched(const std::string& placementName, const std::string& groupId, AdType adType,
                                 bool wasActualAdUsed, Runtime::DateTime now, const LevelId& currentLevelId) {
    if (placementName.empty()) return;
    ++QL::GetOrCreate(PlacementUses, placementName, [adType] { return PlacementEntry{0, adType}; }).Count;
    if (!groupId.empty()) {
        PlacementGroupEntry& group = PlacementGroupUses[groupId];
        group = {group.Count + 1, now, currentLevelId};
    }
    if (wasActualAdUsed) ++AdWatchCount[placementName];
}

void AdSessionInfo::LogAdWatchedLevel(const std::string& placementName, int32_t completedLevelsCount) {
    if (!placementName.empty()) LastWatchLevel.Set(placementName, completedLevelsCount);
}

bool AdvertisementControllerState::IsCappedByTime(const std::string& placementName,
                                                  Runtime::DateTime checkTime,
                                                  Runtime::TimeSpan minInterval) const {
    const Runtime::DateTime* last = LastWatchTime.Find(placementName);
    return last && checkTime - *last < minInterval;
}

void AdvertisementControllerState::LogAdWatched(const std::string& placementName, AdType adType,
                                                Runtime::DateTime watchTime) {
    LastWatchTime.Set(placementName, watchTime);
    if (adType == AdType::RewardedVideo) LastRewardedVideoWatchTime = watchTime;
    ++PlacementPerAttemptCount[placementName];
}

}  // namespace Rerorod
