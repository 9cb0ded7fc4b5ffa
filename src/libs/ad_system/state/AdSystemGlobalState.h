#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quenlor {

class AdCommonSettings;
struct AdSystemSettings;

/// One watched ad.
struct DailyHistoryEntry {
    /// Of the creative; empty for ads of the mediation and of the ad network.
    std::string Id;
    bool IsThirdParty = false;
    bool IsOffline = false;
    std::string Placement;
};

/// The ads of one kind. Today's stand in both lists; the totals are those of the days before.
struct AdHistory {
    std::vector<DailyHistoryEntry> CurrentDayEntries;
    std::vector<DailyHistoryEntry> CurrentWeekEntries;
    int32_t TotalInternalCount = 0;
    int32_t TotalInternalOfflineCount = 0;
    int32_t TotalThirdPartyCount = 0;
};

/// What belongs to the player, and travels with the save.
struct AdSystemGlobalState {
    /// Its midnight, in seconds since 1970.
    int64_t CurrentDay = 0;
    AdHistory InterstitialHistory;
    AdHistory RewardedHistory;
    /// Taken over from a save that counted by itself.
    int32_t TotalThirdPartyBaseCount = 0;
};

/// Hands the state to the host as JSON, or keeps it among the preferences for a host that does not want it.
/// Failures are logged, and leave the state as it is.
class AdSystemGlobalStateManager {
public:
    static constexpr const char* PreferenceKey = "com.ql.adsystem_state";

    AdSystemGlobalStateManager(const AdCommonSettings& commonSettings, const AdSystemSettings& systemSettings)
        : _commonSettings(commonSettings), _systemSettings(systemSettings) {}

    /// An empty text changes nothing.
    void LoadGlobalState(const std::string& json);
    void LoadFromPreferences();
    void SaveGlobalState() const;

    AdSystemGlobalState State;

private:
    const AdCommonSettings& _commonSettings;
    const AdSystemSettings& _systemSettings;
};

}  // namespace Quenlor
