/*
 * Keeps the client's state and its unsent events on disk and holds the number of stored events
 * under a limit. The constructor fills in defaults, loads the saved state over them and then
 * supplies a user id if there is still none. Event files are named by their ids, and an index of
 * those ids, built on first need, is what the limit is checked against. Saving a new event makes
 * room first, and dropped events are reported through OnEventTrimmed. Disk failures are caught by
 * the settings' Guard, whose result tells the caller whether the work succeeded.
 */
#include "libs/analytics/client/AnalyticsStateManager.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "ql/json/IJsonSerializer.h"
#include "runtime/Random.h"

namespace QL {

namespace Files = Engine::Files;

namespace {

// A name counts only if it is already in lower case, because ParseGuid returns the lower-case form
// and the two are compared. A path without a slash is taken whole: npos + 1 is 0.
std::optional<std::string> TryGetEventIdFromFilePath(const std::string& path) {
    const std::string name = path.substr(path.rfind('/') + 1);
    return ParseGuid(name) == name && name != EmptyGuid ? std::optional(name) : std::nullopt;
}

/// Fills the record from a JSON object. Any other text throws and leaves the record as it was.
template <class Record>
void ReadRecord(Record& record, const std::string& text) {
    Record read = record;
    AnalyticsJson().PopulateFromToken(read, AnalyticsJson().ToJsonObject(text));
    record = std::move(read);
}

}  // namespace

// _statePath and _cache are built from _root, so the header must go on declaring _root before
// them.
AnalyticsStateManager::AnalyticsStateManager(const CustomAnalyticsSettings& settings)
    : _settings(settings),
      _root(Files::Combine(Engine::Device::Shared().DataFolder(), PersistentRootPath)),
      _statePath(Files::Combine(_root, PersistentStateFileName)),
      _cache(Files::Combine(_root, EventCachePath)) {
    // Set before loading, so that a first run, or a state that cannot be read, counts as first
    // seen now. A stored FirstSeen then replaces it.
    PersistentState.FirstSeen = RuntimeState.LastFlushTime = AnalyticsTime::Now().Utc;
    RuntimeState.SessionId = Runtime::NewGuid();
    LoadPersistentState();
    // A change that the server had not answered in an earlier run is carried over, so the revision
    // starts at 1 instead of 0.
    if (PersistentState.IsUserIdDirty) ++RuntimeState.UserIdRevision;
    // Comes after loading, so that a stored id wins. The new id reaches the disk with the next
    // SavePersistentState.
    if (!PersistentState.UserId) PersistentState.UserId = Runtime::NewGuid();
}

void AnalyticsStateManager::LoadPersistentState() {
    if (!Files::Exists(_statePath)) return;
    const bool isLoaded = _settings.Guard([&] {
        const std::string text = Files::ReadText(_statePath);
        _settings.Trace("AnalyticsStateManager.LoadPersistentState: load state from '{0}': {1}", _statePath,
                        text);
        ReadRecord(PersistentState, text);
    });
    if (!isLoaded) SetAside(_statePath, "state.unusable");
}

void AnalyticsStateManager::SavePersistentState() {
    _settings.Guard([&] {
        const std::string text = AnalyticsJson().ToJson(PersistentState);
        _settings.Trace("AnalyticsStateManager.SavePersistentState: save state to '{0}': {1}", _statePath,
                        text);
        Write(_statePath, text);
    });
}

// The folder is created only after a write has failed for want of it, which spares the usual write
// a check. A second failure goes to the caller.
void AnalyticsStateManager::Write(const std::string& path, const std::string& text) {
    try {
        Files::Write(path, text);
    } catch (const Engine::FileException& failure) {
        if (!failure.IsMissing()) throw;
        Files::CreateFolder(Files::FolderOf(path));
        Files::Write(path, text);
    }
}

/// Only the last one of each kind is kept: they are for whoever looks into the fault, and must not pile up.
void AnalyticsStateManager::SetAside(const std::string& path, const char* name) const {
    _settings.Guard([&] { Files::Replace(Files::Combine(_root, name), path); });
}

std::string AnalyticsStateManager::GetEventFilePath(const std::string& id) const {
    return Files::Combine(_cache, id);
}

std::vector<std::string> AnalyticsStateManager::GetPersistedEvents() const {
    std::vector<std::string> ids;
    _settings.Guard([&] {
        for (const std::string& path : Files::List(_cache)) {
            if (auto id = TryGetEventIdFromFilePath(path)) ids.push_back(*std::move(id));
        }
    });
    _settings.Trace("AnalyticsStateManager.GetPersistedEvents: found {0} persisted events", ids.size());
    return ids;
}

// Lists the folder once; after that, saving, loading and deleting keep the index up to date. Times
// start out unset and are read only when trimming needs them.
AnalyticsStateManager::Index& AnalyticsStateManager::StoredEvents() {
    if (!_storedEvents) {
        _storedEvents.emplace();
        for (const std::string& id : GetPersistedEvents()) _storedEvents->try_emplace(id);
    }
    return *_storedEvents;
}

std::optional<AnalyticsEventState> AnalyticsStateManager::LoadEvent(const std::string& id) {
    const std::string path = GetEventFilePath(id);
    std::string text;
    // A file that cannot be read is left where it is. Only one whose text was read but does not
    // parse is set aside.
    if (!Files::Exists(path) || !_settings.Guard([&] { text = Files::ReadText(path); })) return std::nullopt;

    // Events may hold receipts, so the log gets no more than their length.
    _settings.Trace("AnalyticsStateManager.LoadEvent: load event {0} from '{1}': {2} bytes", id, path,
                    text.size());
    AnalyticsEventState event;
    if (!_settings.Guard([&] { ReadRecord(event, text); })) {
        _settings.TraceError(
            "AnalyticsStateManager.LoadEvent: failed to load event {0} from '{1}', {2} bytes", id, path,
            text.size());
        SetAside(path, "event.unusable");
        StoredEvents().erase(id);
        return std::nullopt;
    }
    event.Id = id;  // it becomes a path again, whatever the file says
    StoredEvents()[id] = event.EventTime.Utc;
    return event;
}

void AnalyticsStateManager::SaveEvent(const AnalyticsEventState& event) {
    _settings.Guard([&] {
        // Saving a known event again, as after a failed upload, replaces its own file and needs no
        // room.
        if (!StoredEvents().contains(event.Id)) EnsureEventQueueCapacity();
        const std::string path = GetEventFilePath(event.Id);
        _settings.Trace("AnalyticsStateManager.SaveEvent: save event {0} to '{1}'", event.Id, path);
        // Counted first: on a full disk the events in memory must not outgrow the limit either.
        StoredEvents()[event.Id] = event.EventTime.Utc;
        Write(path, AnalyticsJson().ToJson(event));
    });
}

void AnalyticsStateManager::DeleteEvent(const std::string& id) {
    const std::string path = GetEventFilePath(id);
    _settings.Trace("AnalyticsStateManager.DeleteEvent: delete event {0} from '{1}'", id, path);
    _settings.Guard([&] { Files::Delete(path); });
    // The entry goes even if the deletion failed, so a file left behind is no longer counted in
    // this run, though a later listing finds it again.
    StoredEvents().erase(id);
}

void AnalyticsStateManager::EnsureEventQueueCapacity() {
    const size_t count = StoredEvents().size();
    if (count < _settings.QueueSizeHardLimit) return;
    // Room is made for the coming event as well. With a limit of 1000, a trim size of 100 and 1000
    // events stored, 101 go and 899 stay; the new one makes 900, the limit less the trim size.
    // Trimming in bulk keeps this from happening again at the next event.
    const size_t surplus = _settings.HardLimitTrimSize + count - _settings.QueueSizeHardLimit + 1;
    const std::string message = Runtime::Format(
        "AnalyticsStateManager.EnsureEventQueueCapacity: QueueSizeHardLimit reached ({0} events stored), "
        "should remove {1} outdated events",
        count, surplus);
    _settings.LogCallback(LogType::Warning, message);
    _settings.LogExceptionCallback(Runtime::ExceptionPtr::Make<QueueOverflowException>(message));
    RemoveOldestFileEntries(surplus);
}

void AnalyticsStateManager::RemoveOldestFileEntries(size_t count) {
    std::vector<std::pair<Runtime::DateTime, std::string>> oldest;
    for (auto& [id, time] : StoredEvents()) {
        // time refers into the index, so a time read here is remembered and the file is not opened
        // again for it.
        if (!time) time = ReadEventTime(id);
        oldest.emplace_back(*time, id);
    }
    // Pairs compare by time first and then by id, so events of the same moment go in a fixed
    // order.
    std::ranges::sort(oldest);
    oldest.resize(count);
    // Works on the copied list, because DeleteEvent erases from the index and would upset a loop
    // over it.
    for (const auto& [time, id] : oldest) {
        _settings.Trace("AnalyticsStateManager.RemoveOldestFileEntries: remove outdated event '{0}'", id);
        DeleteEvent(id);
        if (OnEventTrimmed) OnEventTrimmed(id);
    }
    _settings.TraceWarning("AnalyticsStateManager.RemoveOldestFileEntries: {0} outdated events removed",
                           count);
}

/// Looks for the one member instead of parsing the file: a start with a full store asks this of all of them.
/// What cannot be read counts as the oldest.
Runtime::DateTime AnalyticsStateManager::ReadEventTime(const std::string& id) const {
    constexpr std::string_view key = R"("EventTime":")";
    std::string text;
    // A failed read leaves the text empty, so the search finds nothing and the default time is
    // returned.
    _settings.Guard([&] { text = Files::ReadBytes(GetEventFilePath(id)); });
    const size_t found = text.find(key);
    if (found == std::string::npos) return {};
    const std::string_view rest = std::string_view(text).substr(found + key.size());
    // Takes what stands before the closing quote: from
    // "EventTime":"2024-02-17T09:30:00+00:00","UserProperties" it parses
    // 2024-02-17T09:30:00+00:00.
    return AnalyticsTime::Parse(rest.substr(0, rest.find('"'))).value_or(AnalyticsTime()).Utc;
}

}  // namespace QL
