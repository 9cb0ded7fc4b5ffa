#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "libs/analytics/CustomAnalyticsSettings.h"
#include "libs/analytics/client/AnalyticsState.h"

namespace QL {

/// The store was full, and its oldest events had to go.
struct QueueOverflowException : Runtime::Exception {
    using Exception::Exception;
};

/// The client's folder on the disk: its state in one file, and each unsent event in a file of its own, so
/// that a new event never rewrites the others. A file is replaced whole or not at all. One that cannot be
/// read is set aside as "*.unusable". Failures are reported and leave what is in memory as it is.
class AnalyticsStateManager {
public:
    static constexpr const char* PersistentRootPath = "Analytics";
    static constexpr const char* PersistentStateFileName = "state.json";
    static constexpr const char* EventCachePath = "Cache";

    explicit AnalyticsStateManager(const CustomAnalyticsSettings& settings);

    CustomAnalyticsPersistentState PersistentState;
    CustomAnalyticsRuntimeState RuntimeState;
    void SavePersistentState();

    std::vector<std::string> GetPersistedEvents() const;
    std::optional<AnalyticsEventState> LoadEvent(const std::string& id);
    /// A full store first drops its oldest events.
    void SaveEvent(const AnalyticsEventState& event);
    void DeleteEvent(const std::string& id);
    std::string GetEventFilePath(const std::string& id) const;

    /// Hears of each event that was dropped for lack of room.
    std::function<void(const std::string& id)> OnEventTrimmed;

private:
    /// The stored events with their times, as far as these have been read.
    using Index = std::unordered_map<std::string, std::optional<Runtime::DateTime>>;

    void LoadPersistentState();
    void Write(const std::string& path, const std::string& text);
    void SetAside(const std::string& path, const char* name) const;
    Index& StoredEvents();
    void EnsureEventQueueCapacity();
    void RemoveOldestFileEntries(size_t count);
    Runtime::DateTime ReadEventTime(const std::string& id) const;

    const CustomAnalyticsSettings& _settings;
    const std::string _root;
    const std::string _statePath;
    const std::string _cache;
    std::optional<Index> _storedEvents;
};

}  // namespace QL
