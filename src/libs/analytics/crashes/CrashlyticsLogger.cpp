#include "libs/analytics/crashes/CrashlyticsLogger.h"

#include "ql/core/EngineContext.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/core/SingleInstance.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/crash_reports/ICrashReports.h"

namespace QL {

namespace {

using Engine::Console;
using Services::ICrashReports;

/// The one check of a run.
struct CrashlyticsPlugin : SingleInstance<CrashlyticsPlugin> {
    bool IsStartInitializing = false;
    const std::shared_ptr<std::atomic<bool>> IsInitialized = std::make_shared<std::atomic<bool>>(false);
};

/// Seconds that the check may take without a word.
constexpr double Patience = 5;

}  // namespace

CrashlyticsLogger::CrashlyticsLogger(std::optional<std::set<LogType>> traceFilter,
                                     bool recordOnlyImportantExceptions, int32_t maxCallsPerFrame,
                                     std::string userIdKey, bool enableLogging,
                                     InitCallback onFirebaseAppInitFinished)
    : _traceFilter(std::move(traceFilter)),
      _recordOnlyImportantExceptions(recordOnlyImportantExceptions),
      _maxCallsPerFrame(maxCallsPerFrame),
      _userIdKey(std::move(userIdKey)),
      _isInitialized(CrashlyticsPlugin::Instance().IsInitialized) {
    Init(enableLogging, std::move(onFirebaseAppInitFinished));
    EngineContext::Instance().AddUpdateCallback({this, &CrashlyticsLogger::ProcessOnMainThread});
}

CrashlyticsLogger::~CrashlyticsLogger() {
    if (const auto context = EngineContext::SafeInstance())
        context->RemoveUpdateCallback({this, &CrashlyticsLogger::ProcessOnMainThread});
}

void CrashlyticsLogger::Init(bool enableLogging, InitCallback onFirebaseAppInitFinished) {
    CrashlyticsPlugin& plugin = CrashlyticsPlugin::Instance();
    if (std::exchange(plugin.IsStartInitializing, true)) return;

    Log::Trace(LogTag::Crashlytics, "Firebase Crashlytics: start initialization");
    ICrashReports& sdk = Services::Get<ICrashReports>();
    if (enableLogging) sdk.EnableVerboseLog();
    sdk.CheckDependencies([done = std::move(onFirebaseAppInitFinished),
                           isInitialized = plugin.IsInitialized](Services::DependencyStatus status) {
        if (done) SafeCallWrapper::Call([&] { done(status); }, "CrashlyticsPlugin.Init");
        *isInitialized = status == Services::DependencyStatus::Available;
        if (*isInitialized)
            Log::TraceFormat(LogTag::Crashlytics, "Firebase Crashlytics: dependency status: {0}", status);
        else
            Console::Warning(Runtime::Format(
                "Firebase Crashlytics: could not resolve all Firebase dependencies: {0}", status));
    });
}

void CrashlyticsLogger::TraceMessage(LogType type, std::string_view message) {
    if (!_traceFilter || _traceFilter->contains(type))
        TryEnqueue({type, std::string(message), {}, TryUpdateInfo()});
}

void CrashlyticsLogger::TraceException(const Runtime::ExceptionPtr& exception, bool important) {
    if (exception && (important || !_recordOnlyImportantExceptions))
        TryEnqueue({LogType::Log, {}, exception, TryUpdateInfo()});
}

ExtendedInfo CrashlyticsLogger::TryUpdateInfo() {
    static thread_local bool isInfoUpdateHappens = false;  // what gives the keys may log, too
    if (std::exchange(isInfoUpdateHappens, true)) return {};
    ExtendedInfo info;
    Engine::Guard([&] {
        info = UpdateInfo();
        if (std::this_thread::get_id() == _mainThread && *_isInitialized)
            info = ExtendedInfo::ApplyMainThreadKeys(info);
    });
    isInfoUpdateHappens = false;
    return info;
}

void CrashlyticsLogger::TryEnqueue(Entry entry) {
    {
        const std::lock_guard lock(_lock);
        if (_notificationQueue.size() < MaxQueueSize) return _notificationQueue.push_back(std::move(entry));
        if (std::exchange(_isOverflowing, true)) return;  // the complaint comes here as well
    }
    Console::Error("Failed to enqueue last message, queue is full.");
}

std::optional<CrashlyticsLogger::Entry> CrashlyticsLogger::TryDequeue() {
    const std::lock_guard lock(_lock);
    if (_notificationQueue.empty()) {
        _isOverflowing = false;
        return std::nullopt;
    }
    Entry entry = std::move(_notificationQueue.front());
    _notificationQueue.pop_front();
    return entry;
}

void CrashlyticsLogger::ProcessOnMainThread() {
    if (!*_isInitialized) {
        if (Engine::Clock::Get().RealTime > Patience && !std::exchange(_hasWarned, true))
            Console::Warning("Firebase Crashlytics: ProcessOnMainThread: not yet initialized");
        return;
    }
    if (!MaySend()) return;
    for (int32_t i = 0; i < _maxCallsPerFrame; ++i) {
        const std::optional<Entry> entry = TryDequeue();
        if (!entry) return;
        Engine::Guard([&] { Forward(*entry); });
    }
}

void CrashlyticsLogger::Forward(const Entry& entry) const {
    ICrashReports& sdk = Services::Get<ICrashReports>();
    if (!entry.LogMessage.empty()) {
        RefreshInfo(entry.Info);
        sdk.Log(Runtime::Format("{0}: {1}", entry.Type, entry.LogMessage));
    } else if (entry.Exception) {
        sdk.Log(entry.Exception->ToString());
        RefreshInfo(entry.Info);
        sdk.RecordException(entry.Exception);
    }
}

void CrashlyticsLogger::RefreshInfo(const ExtendedInfo& info) const {
    for (const auto& [key, value] : ExtendedInfo::ApplyMainThreadKeys(info).IndependentKeyValues)
        AddKeyValue(key, value);
}

void CrashlyticsLogger::AddKeyValue(const std::string& key, const std::string& value) const {
    if (key.empty() || (key == _userIdKey && value.empty())) return;
    ICrashReports& sdk = Services::Get<ICrashReports>();
    Engine::Guard([&] { key == _userIdKey ? sdk.SetUserId(value) : sdk.SetCustomKey(key, value); });
}

}  // namespace QL
