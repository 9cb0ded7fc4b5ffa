#pragma once

#include <string>

#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/state/BaseState.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

/// What the ad rules remember about the player, and the questions they ask: may this placement show another
/// ad? Limits come from the configs of the placements. Maps go by placement name.
namespace Rerorod {

struct PlacementEntry {
    int32_t Count = 0;
    Rerorod::AdType AdType{};
};

struct PlacementGroupEntry {
    int32_t Count = 0;
    Runtime::DateTime LastWatchTime;
    LevelId LastLevelId;
};

/// Counts the uses of one day; the ad controller decides when the next one begins.
struct AdSessionInfo {
    int32_t GetSessionWatchCount() const;
    bool IsPlacementCapped(const std::string& placementName, int32_t maxWatchCount) const;
    bool IsPlacementTypeCapped(AdType adType, int32_t maxWatchCount) const;
    /// True when enough levels were completed since the placement's last ad.
    bool CheckLevelsPerImpression(const std::string& placementName, int32_t completedLevelsCount,
                                  int32_t levelsPerImpression) const;

    void LogAdShopOpening() { ShownShopByAd = true; }
    /// A placement was used, as a rule to watch an ad: without an actual one the player got the reward for
    /// nothing. The group may be empty.
    void LogAdWatched(const std::string& placementName, const std::string& groupId, AdType adType,
                      bool wasActualAdUsed, Runtime::DateTime now, const LevelId& currentLevelId);
    void LogAdWatchedLevel(const std::string& placementName, int32_t completedLevelsCount);

    bool ShownInterstitialForLevelWin = false;
    bool ShownShopByAd = false;
    bool AtLeastOneLevelWon = false;
    int32_t LevelsStarted = 0;
    Runtime::OrderedMap<std::string, PlacementEntry> PlacementUses;
    Runtime::OrderedMap<std::string, PlacementGroupEntry> PlacementGroupUses;  // by group id
    Runtime::OrderedMap<std::string, int32_t> AdWatchCount;                    // ads that were really shown
    Runtime::OrderedMap<std::string, int32_t> LastWatchLevel;                  // levels completed by then
};

struct AdvertisementControllerState : BaseState {
    void ResetDayInfo() { DayInfo = {}; }
    bool IsCappedByTime(const std::string& placementName, Runtime::DateTime checkTime,
                        Runtime::TimeSpan minInterval) const;
    void LogAdWatched(const std::string& placementName, AdType adType, Runtime::DateTime watchTime);

    Runtime::DateTime NextRefreshTime;
    Runtime::DateTime SponsorAdUnlockedTime;
    Runtime::DateTime LastRewardedVideoWatchTime;
    Runtime::OrderedMap<std::string, int32_t> TotalAdWatchedCount;
    Runtime::OrderedMap<std::string, int32_t> TotalAdWatchStartCount;
    Runtime::OrderedMap<std::string, int32_t> PlacementPerAttemptCount;  // during the present try of a level
    Runtime::OrderedMap<std::string, Runtime::DateTime> LastWatchTime;
    AdSessionInfo DayInfo;
    double LifeTimeRevenue = 0;
    bool NoAds = false;
    double LastInterstitialRevenue = 0;
    double LastRewardedRevenue = 0;
    bool InterstitialHasEverBeenShown = false;
    double PlayerEcpm = 0;
    double PlayerAdRewardEcpm = 0;
    double PlayerInterstitialEcpm = 0;
    Runtime::DateTime NoAdsEndTime;
    bool NeedCheckForNoAds = false;
    Runtime::DateTime NoAdsLastWatchTime;
    std::string AdSystemState;  // the ad system's own text
    bool IsUserPropertiesMigrated = false;
    int32_t LevelsPassedSinceLastRewardVideo = 0;
};

}  // namespace Rerorod
