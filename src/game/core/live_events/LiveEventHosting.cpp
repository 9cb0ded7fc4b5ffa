#include "game/core/live_events/LiveEventHosting.h"

#include <algorithm>

#include "game/core/account/PlayerInfoController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "libs/cascade_event/CascadeEventSystem.h"

namespace Rerorod {

namespace {

/// Enough for a clock that is set back by months.
constexpr size_t RememberedClaims = 16;

}  // namespace

void LogLiveEvent(const std::string& name, const QL::JsonValue::Object& properties) {
    GameAnalytics::Facade().LogEvent(name, QL::ToProperties(QL::JsonValue(properties)));
}

QL::CdnResourcesExternalSettings LiveEventPictures(std::vector<std::string> names,
                                                   const std::string& cdnFolder,
                                                   const std::string& localFolder) {
    return {
        .ResourceNames = std::move(names),
        .BaseResourcesDownloadUrlGetter = [cdnFolder] { return NetUtils::GetConfigsFolderUrl(cdnFolder); },
        .LogCallback = [](QL::LogType, std::string_view) {},
        .EmbeddedResourcePathFormat = localFolder + "/{0}",
        .CachedResourcePathFormat = "{0}/" + localFolder + "/Cached/{1}"};
}

QL::CascadeEventSystemExternalDependencies HostCascadeEvent(TimeController& time,
                                                            ProgressController& progress, int32_t logTag) {
    QL::CascadeEventSystemExternalDependencies host;
    host.LogCallback = LogInitializer::LogCallback(logTag);
    host.LogExceptionCallback = LogInitializer::LogExceptionCallback();
    host.CurrentTimeGetter = [&time] { return time.InterpolatedTime(); };
    host.AmplitudeLogEventCallback = LogLiveEvent;
    host.AmplitudeUpdatePropertyCallback = [](const std::string& name, const std::string& value) {
        GameAnalytics::Facade().SetUserProperty(name, value);
    };
    host.CurrentLevelGetter = [&progress] { return progress.TotalCompletedLevelsCount(); };
    return host;
}

void EndWithoutEntry(QL::CascadeEventSystem& events) {
    const QL::CascadeEventActiveEventManager& manager = events.ActiveEventManager();
    if (manager.HasActiveEvent() && manager.Config() && !events.GetEventInfo(manager.ActiveEventId()))
        events.FinishActiveEvent(QL::CascadeEventFinishReason::Config);
}

Runtime::DateTime TimeOfStandings(const TimeController& time, bool isOver, Runtime::DateTime endTime) {
    const Runtime::DateTime now = time.InterpolatedTime();
    return isOver ? std::max(now, endTime) : now;
}

QL::TournamentSystemExternalDependencies HostTournament(GameState& state, TimeController& time,
                                                        ProgressController& progress,
                                                        PlayerInfoController& playerInfo, int32_t logTag) {
    QL::TournamentSystemExternalDependencies host;
    host.CurrentTimeGetter = [&time] { return time.InterpolatedTime(); };
    host.FinishedPrestigeLevelsGetter = [&progress] { return progress.FinishedPrestigeLevelsCount(); };
    host.SaveStateAction = [&state](bool force) { state.Save(force); };
    host.LogCallback = LogInitializer::LogCallback(logTag);
    host.PlayerDisplayNameGetter = [&playerInfo] { return playerInfo.PlayerDisplayName(); };
    return host;
}

std::optional<RewardItemInfo> PendingItemsAsReward(RewardItemType type, int32_t count) {
    if (count == 0) return std::nullopt;
    return RewardItemInfo{{}, type, count, {}};
}

bool ClaimPlaceReward(GameState& state, std::vector<std::string>& claimedEventIds, const std::string& eventId,
                      const std::vector<RewardItemInfo>* rewards, const std::string& source) {
    if (!rewards || rewards->empty() || std::ranges::count(claimedEventIds, eventId) > 0) return false;
    claimedEventIds.push_back(eventId);
    if (claimedEventIds.size() > RememberedClaims) claimedEventIds.erase(claimedEventIds.begin());
    state.RewardsController->AddPendingRewards(*rewards, source, RewardsTrack::LiveEvents);
    return true;
}

}  // namespace Rerorod
