/*
 * Picks the source of the advertising id when it is constructed, and passes later questions on to
 * it. A callback from the settings comes before the platform's own resolver, and on Android the
 * app store decides between two of them. Where none fits, the id is an empty string.
 */
#include "libs/ad_network/user/AdvertisingIdResolver.h"

#include "libs/ad_network/user/PlatformIdResolvers.h"
#include "ql/core/PlatformDetector.h"

namespace Quenlor::Ostrel {

// CreatePlatformResolver already logs and reads the settings, so _context and _log have to be
// initialised before _platformResolver. The order of the members in the class decides that, not
// the order of this list.
AdvertisingIdResolver::AdvertisingIdResolver(NetworkContext& context, AppConfigProvider& configProvider)
    : _context(context),
      _log(context.Common.LogCallback, "Quenlor.AdvertisingIdResolver"),
      _platformResolver(CreatePlatformResolver(configProvider)) {}

Engine::Task<std::string> AdvertisingIdResolver::DetectAdvertisingId() {
    _log.Info("DetectAdvertisingId: called");
    if (!_platformResolver) {
        _log.Info("DetectAdvertisingId: no platform resolver, use empty fallback");
        co_return "";
    }
    _log.Info("DetectAdvertisingId: platform resolver is set, use it");
    co_return co_await _platformResolver->DetectAdvertisingId();
}

std::unique_ptr<IAdvertisingIdResolver> AdvertisingIdResolver::CreatePlatformResolver(
    AppConfigProvider& configProvider) const {
    _log.Info("CreatePlatformResolver: called");
    // Checked before the platform, so a callback also serves platforms that have no resolver
    // below.
    if (_context.Settings.UserIdCallback) {
        _log.Info("CreatePlatformResolver: use custom UserID callback");
        return std::make_unique<CustomAdvertisingIdResolver>(_context);
    }
    _log.Info("CreatePlatformResolver: use default platform resolvers if suitable");
    switch (QL::PlatformDetector::GetPlatform()) {
        case Engine::Platform::MacOs:
            return std::make_unique<MacOsAdvertisingIdResolver>(_context);
        case Engine::Platform::Ios:
            return std::make_unique<IOSAdvertisingIdResolver>(_context);
        case Engine::Platform::Android:
            return CreateAndroidAdvertisingIdResolver(configProvider);
        case Engine::Platform::WindowsStore:
            return std::make_unique<MicrosoftStoreAdvertisingIdResolver>(_context);
        default:
            _log.Info("CreatePlatformResolver: no suitable platform resolver");
            // Null is a valid result: DetectAdvertisingId answers it with an empty id.
            return nullptr;
    }
}

// Runs during construction, so the app config must be there by then for the Amazon resolver to be
// chosen. Without one the default Android resolver is taken.
std::unique_ptr<IAdvertisingIdResolver> AdvertisingIdResolver::CreateAndroidAdvertisingIdResolver(
    AppConfigProvider& configProvider) const {
    if (const std::optional<AdAppConfig>& app = configProvider.CurrentConfig()) {
        const std::string store = GetAppStore(*app);
        _log.Info("CreateAndroidAdvertisingIdResolver: platform: {0}, appStore: {1}",
                  _context.Settings.Platform, store);
        // The comparison is exact: "amazon" in small letters gets the default resolver.
        if (store == "Amazon") return std::make_unique<AmazonAndroidAdvertisingIdResolver>(_context);
    } else {
        _log.Info("CreateAndroidAdvertisingIdResolver: no config available, use default resolver");
    }
    _log.Info("CreateDefaultAndroidAdvertisingIdResolver: called");
    return std::make_unique<AndroidAdvertisingIdResolver>(_context);
}

// The override from the settings wins over the config: with "Amazon" there, the config's store is
// not looked at. It is asked for only once a config exists, so the override alone does not select
// a resolver.
std::string AdvertisingIdResolver::GetAppStore(const AdAppConfig& app) const {
    if (const std::string& store = _context.Settings.OverrideAppStore; !store.empty()) {
        _log.Info("GetAppStore: use override app store: {0}", store);
        return store;
    }
    _log.Info("GetAppStore: use app store from config: {0}", app.AppStore);
    return app.AppStore;
}

}  // namespace Quenlor::Ostrel
