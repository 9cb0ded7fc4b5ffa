#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <thread>

#include "ql/log/ExtendedInfo.h"
#include "ql/log/IExtendedLogger.h"

namespace Services {
enum class DependencyStatus : int32_t;
}

namespace QL {

/// Adds the log to the crash reports. Lines and exceptions may come from any thread, also before the service
/// is ready: they wait in a bounded queue, with the keys of their moment, and are handed on from the main
/// thread, a few in each frame. The logger also starts the check whether the service can run on this device.
/// It is made while a game is running.
class CrashlyticsLogger : public IExtendedLogger {
public:
    static constexpr size_t MaxQueueSize = 10240;
    /// Called on the thread on which the check has ended.
    using InitCallback = std::function<void(Services::DependencyStatus status)>;

    /// Without a filter all lines pass. The value of the key `userIdKey` becomes the reports' user id.
    CrashlyticsLogger(std::optional<std::set<LogType>> traceFilter, bool recordOnlyImportantExceptions,
                      int32_t maxCallsPerFrame, std::string userIdKey, bool enableLogging,
                      InitCallback onFirebaseAppInitFinished);
    ~CrashlyticsLogger() override;

    void TraceMessage(LogType type, std::string_view message) override;
    void TraceException(const Runtime::ExceptionPtr& exception, bool important) override;
    /// The keys of this moment. It is called on the thread that logs, so what it reads needs a lock.
    virtual ExtendedInfo UpdateInfo() { return {}; }
    /// While it says no, the queue waits.
    virtual bool MaySend() const { return true; }

    /// Starts the check, unless it has been started.
    static void Init(bool enableLogging, InitCallback onFirebaseAppInitFinished = {});
    void ForceProcessOnMainThread() { ProcessOnMainThread(); }
    /// Sets the keys without sending anything.
    void RefreshInfo(const ExtendedInfo& info) const;

private:
    struct Entry {
        LogType Type;
        std::string LogMessage;
        Runtime::ExceptionPtr Exception;
        ExtendedInfo Info;
    };

    ExtendedInfo TryUpdateInfo();
    void TryEnqueue(Entry entry);
    std::optional<Entry> TryDequeue();
    void ProcessOnMainThread();
    void Forward(const Entry& entry) const;
    void AddKeyValue(const std::string& key, const std::string& value) const;

    const std::optional<std::set<LogType>> _traceFilter;
    const bool _recordOnlyImportantExceptions;
    const int32_t _maxCallsPerFrame;
    const std::string _userIdKey;
    const std::thread::id _mainThread = std::this_thread::get_id();
    /// Set by the check, on its thread.
    const std::shared_ptr<const std::atomic<bool>> _isInitialized;
    std::mutex _lock;
    std::deque<Entry> _notificationQueue;
    bool _isOverflowing = false;
    bool _hasWarned = false;
};

}  // namespace QL
