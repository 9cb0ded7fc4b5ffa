#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "ql/core/LogCallbacks.h"

namespace QL {

struct AdvertisingIdResolverSettings {
    /// Only iOS asks.
    std::function<bool()> IsTrackingEnabled;
    QL::LogCallback LogCallback;
    QL::LogFormatCallback LogFormatCallback;
    QL::LogExceptionCallback LogExceptionCallback;
};

/// One platform's way to the id.
class IAdvertisingIdResolver {
public:
    using Callback = std::function<void(const std::string& advertisingId)>;

    virtual ~IAdvertisingIdResolver() = default;
    virtual void DetectAdvertisingId(Callback callback) = 0;
};

/// Asks the phone for the id by which advertisers know it. The answer comes at once, later or never, and may
/// be empty: nobody should wait for it. Other devices have no such id.
class AdvertisingIdResolver {
public:
    explicit AdvertisingIdResolver(AdvertisingIdResolverSettings settings);

    void DetectAdvertisingId(IAdvertisingIdResolver::Callback onAdvertisingIdDetected = {});
    const std::optional<std::string>& LastDetectedAdvertisingId() const { return _lastDetectedAdvertisingId; }

private:
    std::unique_ptr<IAdvertisingIdResolver> _platformResolver;
    std::optional<std::string> _lastDetectedAdvertisingId;
};

}  // namespace QL
