/*
 * Joins the config, the picture packs and the active event into one system and passes the host's
 * calls to them. A new config goes first to the config manager, then to the active event, then to
 * the downloads. State travels as JSON text through one shared serializer in both directions.
 * Misuse and unreadable text are reported through the host's callbacks instead of being thrown.
 */
#include "libs/cascade_event/CascadeEventSystem.h"

#include <algorithm>

#include "libs/cascade_event/CascadeEventExceptions.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

namespace {

// Loading and saving share this one serializer, so text from GetState is read back with the
// options it was written with.
const IJsonSerializer& StateSerializer() {
    static const ObjectJsonSerializer serializer({.WriteNulls = true, .EnumsAsNumbers = true});
    return serializer;
}

}  // namespace

// The parameter is moved from first, so the later members read ExternalDependencies instead. Their
// declaration order matters too: the event manager is given the config manager and the packs.
CascadeEventSystem::CascadeEventSystem(CascadeEventSystemExternalDependencies dependencies)
    : ExternalDependencies(std::move(dependencies)),
      _configManager(LogExceptionCallback()),
      _resources([this] { return GetResourcePackIds(); }, ExternalDependencies.CdnResourcesExternalSettings),
      _activeEventManager(ExternalDependencies, _configManager, _resources) {}

void CascadeEventSystem::UpdateConfig(std::shared_ptr<const CascadeEventRootInfo> config, bool isOutdated) {
    Log("CascadeEventSystem.UpdateConfig");
    // The config must be in place before the other two steps, since GetResourcePackIds reads the
    // event list from it.
    _configManager.UpdateConfig(std::move(config), isOutdated);
    _activeEventManager.FollowConfig();
    RefreshResourcesDownloads();
}

void CascadeEventSystem::LoadState(const std::string& text) {
    Log("CascadeEventSystem.LoadState: stateStr = '" + text + "'");
    _activeEventManager.Load(TryLoadStateFromString(text));
}

CascadeEventState CascadeEventSystem::TryLoadStateFromString(const std::string& text) const {
    if (text.empty()) return {};
    try {
        return StateSerializer().ToObject<CascadeEventState>(text);
    } catch (const std::exception&) {
        ExternalDependencies.Report<CascadeEventStateLoadException>(
            "CascadeEventSystem.TryLoadStateFromString: failed to load state from string '" + text + "'",
            Runtime::ExceptionPtr::Current());
        Log("CascadeEventSystem.LoadState: failed to load state from string, using empty state instead",
            LogType::Error);
        // The broken text survives only in the report; the caller loads a default state in its
        // place.
        return {};
    }
}

std::string CascadeEventSystem::GetState() const {
    Log("CascadeEventSystem.GetState");
    return StateSerializer().ToJson(_activeEventManager.State());
}

void CascadeEventSystem::Reset() {
    Log("CascadeEventSystem.Reset");
    _activeEventManager.Reset();
    _resources.Deinit();
}

void CascadeEventSystem::FinishActiveEvent(CascadeEventFinishReason finishReason) {
    Log(Runtime::Format("CascadeEventSystem.FinishActiveEvent: finishReason = '{0}'", finishReason));
    if (!_activeEventManager.HasActiveEvent()) {
        ExternalDependencies.Report<Runtime::InvalidOperationException>(
            "CascadeEventSystem.FinishActiveEvent: no active event to finish");
    } else if (finishReason == CascadeEventFinishReason::None) {
        // None is the value of an event that has not ended, so it cannot serve as a reason for
        // ending one.
        ExternalDependencies.Report<Runtime::ArgumentOutOfRangeException>(
            "CascadeEventSystem.FinishActiveEvent: finishReason is None");
    } else {
        _activeEventManager.ConcludeActiveEvent(finishReason);
    }
}

TimeDelta CascadeEventSystem::GetLeftEventTime(const std::string& eventName,
                                               Runtime::DateTime currentTime) const {
    if (!_activeEventManager.HasActiveEvent()) {
        Log("Event '" + eventName + "' not found in CascadeEventSystem.GetLeftEventTime", LogType::Warning);
        return {};
    }
    // An event that ended at 12:00 and is asked about at 12:05 gives minus five minutes, which is
    // raised to zero.
    return TimeDelta(std::max(_activeEventManager.ActiveEventEndTime() - currentTime, Runtime::TimeSpan()));
}

std::shared_ptr<const ResourcePack> CascadeEventSystem::GetResourcePack(const std::string& eventId) {
    const CascadeEventInfo* event = GetEventInfo(eventId);
    // Packs go by ViewId and not by event id, so events with the same ViewId share one pack. An
    // unknown event and one without a ViewId both give null.
    return event && !event->ViewId.empty() ? _resources.GetResourcePack(event->ViewId) : nullptr;
}

std::vector<std::string> CascadeEventSystem::GetResourcePackIds() const {
    std::vector<std::string> ids;
    if (!_configManager.Config()) return ids;
    for (const CascadeEventInfo& event : _configManager.Config()->EventInfos) {
        // Keeps the config's order and names a shared view once: views A, B, A and an empty one
        // give A, B.
        if (!event.ViewId.empty() && std::ranges::count(ids, event.ViewId) == 0) ids.push_back(event.ViewId);
    }
    return ids;
}

}  // namespace QL
