/*
 * Gathers a snapshot of the ad system for testers: the config in use, then each creative with its
 * files and the watch counts, and last what is known of the player. CollectDebugInfo fills the
 * top-level fields and calls AddKind once for interstitials and once for rewarded videos; AddKind
 * in turn asks DescribeFile about the files that a creative names.
 */
#include "libs/ad_system/DebugContainer.h"

#include "libs/ad_system/AdSystem.h"

namespace Quenlor {

namespace {

// The first state that applies wins: a running request hides an earlier error, and an error hides
// the timer. IsDownloaded stays empty for an embedded or unknown file.
AdDebug::AdUnitResourceState DescribeFile(const std::string& name, const AdSystemRuntimeState& state) {
    AdDebug::AdUnitResourceState info{.FileName = name,
                                      .IsEmbedded = CreativeFiles::IsResourceEmbedded(name)};
    const RemoteResourceState* file = state.RemoteResourceState.Find(name);
    if (info.IsEmbedded || !file) return info;
    info.IsDownloaded = file->Ready;
    if (file->Ready) return info;
    if (file->Request.IsRunning())
        info.RequestState = "In progress";
    else if (!file->LatestError.empty())
        info.RequestState = file->LatestError;
    else
        info.RequestState = Runtime::Format("Download timer: {0:F1}", file->DownloadTimer);
    return info;
}

void AddKind(DebugContainer& info, const AdSystemCommonLogic& logic, const AdSystemRuntimeState& state,
             const std::string& unitType, const std::string& limitsType) {
    // The loop below finds this one by its address, so it has to keep taking the creatives by
    // reference; a copy would never be marked. When this is null, none is marked.
    const AdCommonConfig* next = logic.TryGetMatchingAds(false);
    for (const AdCommonConfig& creative : logic.GetAdConfigs(false)) {
        AdDebug::AdUnitState unit{.Id = creative.Id,
                                  .Type = unitType,
                                  .ShouldBeNext = &creative == next,
                                  .WatchCount = logic.GetCurrentDayAdWatchCountById(creative.Id)};
        for (const std::string& name : {creative.Image, creative.Video}) {
            if (!name.empty()) unit.Resources.push_back(DescribeFile(name, state));
        }
        if (const bool* isValid = logic.AdConfigsState().Find(creative.Id)) unit.IsValid = *isValid;
        info.AdUnits.push_back(std::move(unit));
    }
    info.Limits.push_back(
        {limitsType, logic.InternalCurrentDayWatchCount(), logic.InternalCurrentWeekWatchCount()});
}

}  // namespace

DebugContainer AdSystem::CollectDebugInfo() {
    DebugContainer info;
    info.IsFeatureEnabled = IsFeatureEnabled();
    info.ConfigType = _holder.State.IsRemoteConfigLoaded ? "remote" : "local";
    info.ConfigVersion = _holder.Config.Version;
    info.FallbackConfigVersion = _holder.FallbackConfig.Version;
    AddKind(info, _interstitialLogic, _holder.State, "interstitial", "Interstitial");
    AddKind(info, _rewardedLogic, _holder.State, "rewarded_video", "Reward");
    info.PlayerPayingType = PlayerPayingType();
    info.IsPlayerWhale = IsPlayerWhale();
    // Without the callback the amount stays empty, which is not the same as zero spent.
    if (_systemSettings.TotalMoneySpentCallback)
        info.PlayerTotalMoneySpent = _systemSettings.TotalMoneySpentCallback();
    return info;
}

}  // namespace Quenlor
