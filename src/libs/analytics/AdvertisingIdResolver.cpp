#include "libs/analytics/AdvertisingIdResolver.h"

#include "ql/core/PlatformDetector.h"
#include "services/Services.h"
#include "services/advertising_id/IAdvertisingId.h"

namespace QL {

using Services::IAdvertisingId;

AdvertisingIdResolver::AdvertisingIdResolver(AdvertisingIdResolverSettings settings)
    : _settings(std::move(settings)) {}

void AdvertisingIdResolver::DetectAdvertisingId(Callback onAdvertisingIdDetected) {
    if (PlatformDetector::GetPlatform() == Engine::Platform::Android)
        DetectOnAndroid(onAdvertisingIdDetected);
    if (PlatformDetector::GetPlatform() == Engine::Platform::Ios)
        DetectOnIos(std::move(onAdvertisingIdDetected)).Forget();
}

void AdvertisingIdResolver::DetectOnAndroid(const Callback& callback) {
    try {
        OnAdvertisingIdDetected(Services::Get<IAdvertisingId>().GetAdvertisingIdInfo().Id, callback);
    } catch (...) {
        const auto failure = Runtime::ExceptionPtr::Current();
        const std::string text = failure->ToString();
        if (IAdvertisingId::SaysServiceIsMissing(text))
            _settings.LogFormatCallback(
                LogType::Warning, "AndroidAdvertisingIdResolver.DetectAdvertisingId: skip exception: {0}",
                text);
        else
            _settings.LogExceptionCallback(failure);
    }
}

Engine::Task<> AdvertisingIdResolver::DetectOnIos(Callback callback) {
    const Engine::Promise<IAdvertisingId::Info> answer;
    Services::Get<IAdvertisingId>().RequestAdvertisingIdentifier([answer](const IAdvertisingId::Info& info) {
        Engine::Scheduler::Get().Post([answer, info] { answer.Resolve(info); });
    });
    const IAdvertisingId::Info info = co_await answer;

    const bool hasFailed = !info.Error.empty();
    if (!hasFailed && !_settings.IsTrackingEnabled()) {
        _settings.LogCallback(LogType::Log,
                              "IOSAdvertisingIdResolver.DetectAdvertisingId: tracking is disabled");
        co_return;
    }
    _settings.LogFormatCallback(
        hasFailed ? LogType::Error : LogType::Log,
        "IOSAdvertisingIdResolver.DetectAdvertisingId: id = {0}, trackingEnabled = {1}, error = {2}", info.Id,
        info.IsTrackingEnabled, info.Error);
    if (!hasFailed) OnAdvertisingIdDetected(info.Id, callback);
}

void AdvertisingIdResolver::OnAdvertisingIdDetected(const std::string& advertisingId,
                                                    const Callback& callback) {
    _lastDetectedAdvertisingId = advertisingId;
    if (callback) callback(advertisingId);
}

}  // namespace QL
