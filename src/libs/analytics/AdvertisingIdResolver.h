#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/tasks/Task.h"
#include "ql/log/LogCallbacks.h"

namespace QL {

struct AdvertisingIdResolverSettings {
    /// Only iOS asks.
    std::function<bool()> IsTrackingEnabled;
    QL::LogCallback LogCallback;
    QL::LogFormatCallback LogFormatCallback;
    QL::LogExceptionCallback LogExceptionCallback;
};

/// Asks the phone for the id by which advertisers know it. The answer comes at once, later or never, and may
/// be empty: nobody should wait for it. Other devices have no such id.
class AdvertisingIdResolver {
public:
    using Callback = std::function<void(const std::string& advertisingId)>;

    explicit AdvertisingIdResolver(AdvertisingIdResolverSettings settings);

    void DetectAdvertisingId(Callback onAdvertisingIdDetected = {});
    const std::optional<std::string>& LastDetectedAdvertisingId() const { return _lastDetectedAdvertisingId; }

private:
    void DetectOnAndroid(const Callback& callback);
    Engine::Task<> DetectOnIos(Callback callback);
    void OnAdvertisingIdDetected(const std::string& advertisingId, const Callback& callback);

    const AdvertisingIdResolverSettings _settings;
    std::optional<std::string> _lastDetectedAdvertisingId;
};

}  // namespace QL
