#pragma once

#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "libs/cascade_event/CascadeEventConfigManager.h"
#include "libs/cascade_event/CascadeEventSystemExternalDependencies.h"
#include "ql/packs/CdnResourcesManager.h"

namespace QL {

/// Runs timed events in which the player collects items, stage by stage, one event at a time. It decides by
/// itself when they start and end, and keeps their pictures downloaded. Rewards, windows and levels are the
/// host's: it gives the config, then the saved text, and from then on adds items and reads the progress.
class CascadeEventSystem {
public:
    explicit CascadeEventSystem(CascadeEventSystemExternalDependencies dependencies);

    const CascadeEventSystemExternalDependencies ExternalDependencies;
    const QL::LogCallback& LogCallback() const { return ExternalDependencies.LogCallback; }
    const QL::LogExceptionCallback& LogExceptionCallback() const {
        return ExternalDependencies.LogExceptionCallback;
    }

    /// An outdated config may lack events that the next one has.
    void UpdateConfig(std::shared_ptr<const CascadeEventRootInfo> config, bool isOutdated = false);
    /// Starts the checks. A text that cannot be read is reported and counts as empty.
    void LoadState(const std::string& text);
    std::string GetState() const;
    /// For good: the host builds a new system.
    void Reset();

    CascadeEventActiveEventManager& ActiveEventManager() { return _activeEventManager; }
    void FinishActiveEvent(CascadeEventFinishReason finishReason);
    /// Of the active event, whatever the name; never negative.
    TimeDelta GetLeftEventTime(const std::string& eventName, Runtime::DateTime currentTime) const;
    const CascadeEventInfo* GetEventInfo(const std::string& eventId) const {
        return _configManager.Find(eventId);
    }

    /// Null while the event's pictures are not there.
    std::shared_ptr<const ResourcePack> GetResourcePack(const std::string& eventId);
    /// Of all configured events, so that each has its pictures when its time comes.
    std::vector<std::string> GetResourcePackIds() const;
    void RefreshResourcesDownloads() { _resources.RefreshResourcesDownloads(); }
    Engine::Task<> ProcessAllWaitingDownloads(Engine::CancellationToken token) {
        return _resources.ProcessAllWaitingDownloads(std::move(token));
    }

private:
    CascadeEventState TryLoadStateFromString(const std::string& text) const;
    void Log(std::string_view text, LogType type = LogType::Log) const { LogCallback()(type, text); }

    CascadeEventConfigManager _configManager;
    CdnResourcesManager _resources;
    CascadeEventActiveEventManager _activeEventManager;
};

}  // namespace QL
