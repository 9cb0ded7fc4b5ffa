#pragma once

#include "libs/ad_network/config/AppConfigProvider.h"

namespace Quenlor::Ostrel {

/// One way to learn the id by which advertisers know the player.
class IAdvertisingIdResolver {
public:
    virtual ~IAdvertisingIdResolver() = default;

    /// Every ad request waits for this, so it always answers soon: with the empty text when there is no id.
    virtual Engine::Task<std::string> DetectAdvertisingId() = 0;
};

/// Chooses the way that fits the host, the device and its store, once.
class AdvertisingIdResolver : public IAdvertisingIdResolver {
public:
    AdvertisingIdResolver(NetworkContext& context, AppConfigProvider& configProvider);

    Engine::Task<std::string> DetectAdvertisingId() override;

private:
    std::unique_ptr<IAdvertisingIdResolver> CreatePlatformResolver(AppConfigProvider& configProvider) const;
    std::unique_ptr<IAdvertisingIdResolver> CreateAndroidAdvertisingIdResolver(
        AppConfigProvider& configProvider) const;
    std::string GetAppStore(const AdAppConfig& app) const;

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    const std::unique_ptr<IAdvertisingIdResolver> _platformResolver;
};

/// Remembers the advertising id that was last detected, and knows whether the player may be tracked.
class UserDetector {
public:
    UserDetector(const AdNetworkSettings& settings, IAdvertisingIdResolver& resolver)
        : _settings(settings), _resolver(resolver) {}

    const std::string& AdvertisingId() const { return _advertisingId; }
    /// Asks the device again: its owner may have reset the id.
    Engine::Task<> Refresh() { _advertisingId = co_await _resolver.DetectAdvertisingId(); }
    /// Also while the player has not decided.
    bool IsAdvertisingTrackingLimited() const {
        return _settings.IsAdvertisingTrackingEnabledCallback() != true;
    }

private:
    const AdNetworkSettings& _settings;
    IAdvertisingIdResolver& _resolver;
    std::string _advertisingId;
};

}  // namespace Quenlor::Ostrel
