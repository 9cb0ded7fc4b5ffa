#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Quenlor {

namespace AdDebug {

struct AdUnitResourceState {
    std::string FileName;
    bool IsEmbedded = false;
    /// Nothing for a file that came with the app, or that nobody wants to download.
    std::optional<bool> IsDownloaded = {};
    /// Why it is not there yet.
    std::string RequestState = {};
};

struct AdUnitState {
    std::string Id;
    /// "interstitial" or "rewarded_video".
    std::string Type;
    std::vector<AdUnitResourceState> Resources = {};
    /// Nothing until it was tried.
    std::optional<bool> IsValid = {};
    bool ShouldBeNext = false;
    /// Today.
    int32_t WatchCount = 0;
};

struct LimitsInfo {
    std::string Type;
    int32_t CurrentDayWatched = 0;
    int32_t CurrentWeekWatched = 0;
};

}  // namespace AdDebug

/// How things stand in the ad system, for testers.
struct DebugContainer {
    bool IsFeatureEnabled = false;
    /// "remote" or "local".
    std::string ConfigType;
    std::string ConfigVersion;
    std::string FallbackConfigVersion;
    std::vector<AdDebug::AdUnitState> AdUnits;
    std::vector<AdDebug::LimitsInfo> Limits;
    std::string PlayerPayingType;
    bool IsPlayerWhale = false;
    std::optional<float> PlayerTotalMoneySpent;
};

}  // namespace Quenlor
