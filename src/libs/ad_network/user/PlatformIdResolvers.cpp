/*
 * Gives each platform its own way to find the advertising id, behind one shared wrapper. Callers
 * enter through `DetectAdvertisingId`, which awaits the platform's `Detect` and turns whatever it
 * throws into a report and an empty id. The platform classes can therefore let exceptions escape,
 * and they catch only what they want to treat differently. Ids are shortened before they are
 * logged.
 */
#include "libs/ad_network/user/PlatformIdResolvers.h"

#include "engine/tasks/Scheduler.h"
#include "libs/ad_network/LogUtility.h"
#include "services/Services.h"
#include "services/advertising_id/IAdvertisingId.h"

namespace Quenlor::Ostrel {

using Services::IAdvertisingId;

PlatformIdResolver::PlatformIdResolver(NetworkContext& context, const char* name)
    : _context(context), _log(context.Common.LogCallback, name) {
    context.Common.Log("{0}: created", name);
}

Engine::Task<std::string> PlatformIdResolver::DetectAdvertisingId() {
    _log.Info("DetectAdvertisingId: called");
    try {
        // The await has to stand inside the try: an exception from the platform's coroutine
        // surfaces here, not where the coroutine was created.
        co_return co_await Detect();
    } catch (...) {
        _context.ReportCaught();
    }
    co_return "";
}

Engine::Task<std::string> CustomAdvertisingIdResolver::Detect() {
    const std::string id = _context.Settings.UserIdCallback();
    _log.Info("DetectAdvertisingId: found UserId '{0}'", Shortened(id));
    _log.Info("DetectAdvertisingId: finished");
    co_return id;
}

Engine::Task<std::string> EditorAdvertisingIdResolver::Detect() {
    _log.Info("DetectAdvertisingId: use fixed string 'Editor' as advertising ID");
    co_return "Editor";
}

Engine::Task<std::string> MacOsAdvertisingIdResolver::Detect() {
    const std::string id = Engine::Device::Shared().UniqueId();
    _log.Info("DetectAdvertisingId: deviceUniqueIdentifier = '{0}'", Shortened(id));
    co_return id;
}

Engine::Task<std::string> AndroidAdvertisingIdResolver::Detect() {
    try {
        const std::string id = Services::Get<IAdvertisingId>().GetAdvertisingIdInfo().Id;
        _log.Info("DetectAdvertisingId: advertising ID is '{0}'", Shortened(id));
        co_return id;
    } catch (const Runtime::Exception& failure) {
        // A device without the service is an expected case, so it costs a warning and gives no id.
        // Anything else is thrown on to the base class, which reports it.
        if (!IAdvertisingId::SaysServiceIsMissing(failure.ToString())) throw;
        _log.Warning("DetectAdvertisingId: skip exception: {0}", failure.Message());
    }
    co_return "";
}

Engine::Task<std::string> AmazonAndroidAdvertisingIdResolver::Detect() {
    const IAdvertisingId::Info info = Services::Get<IAdvertisingId>().GetAdvertisingIdInfo();
    // With tracking limited, the advertising id is dropped in favour of the device's own. A
    // failure of the service is not handled here, so it ends in the base class with an empty id,
    // not with this fallback.
    if (info.IsTrackingEnabled) co_return info.Id;
    const std::string id = Engine::Device::Shared().UniqueId();
    _log.Info("DetectAdvertisingId: limitAdTracking is true, fallback ID is '{0}'", Shortened(id));
    co_return id;
}

Engine::Task<std::string> IOSAdvertisingIdResolver::Detect() {
    const std::string deviceId = Engine::Device::Shared().UniqueId();
    _log.Info("DetectAdvertisingId: deviceUniqueIdentifier = '{0}'", Shortened(deviceId));

    const Engine::Promise<IAdvertisingId::Info> answer;
    // The callback owns a copy of the promise, so an answer that arrives after the wait has ended
    // still finds it alive. The promise is settled from a job posted to the scheduler, not within
    // the callback.
    Services::Get<IAdvertisingId>().RequestAdvertisingIdentifier([answer](const IAdvertisingId::Info& info) {
        Engine::Scheduler::Get().Post([answer, info] { answer.Resolve(info); });
    });
    const auto wait = _context.Helper.Until([answer] { return answer.IsSettled(); }, SecondsToAnswer);
    co_await wait;
    // Guarantees that `Value()` has a result even when the wait ran out; a silent phone then takes
    // the error path below.
    answer.Resolve({.Id = {}, .Error = "no answer"});  // too late for any other

    const IAdvertisingId::Info& info = answer.Value();
    _context.Common.LogFormatCallback(
        info.Error.empty() ? QL::LogType::Log : QL::LogType::Error,
        "Quenlor.IOSAdvertisingIdResolver.DetectAdvertisingId: advertisingId = '{0}', trackingEnabled = {1}, "
        "error = '{2}'",
        Shortened(info.Id), info.IsTrackingEnabled, info.Error);
    if (!info.Error.empty()) co_return "";

    // The host's decision counts here, not the phone's flag, which is only logged. Undecided gives
    // no id, yes gives the advertising id, no gives the device's id. An error has already returned
    // by now, so it gives no id even when the host forbids tracking.
    const std::optional<bool> isEnabled = _context.Settings.IsAdvertisingTrackingEnabledCallback();
    if (!isEnabled) {
        _log.Error("DetectAdvertisingId: wait for ad tracking dialog result");
        co_return "";
    }
    if (*isEnabled) co_return info.Id;
    _log.Info("DetectAdvertisingId: tracking is disabled");
    co_return deviceId;
}

}  // namespace Quenlor::Ostrel
