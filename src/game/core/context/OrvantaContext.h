#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "ql/bundles/DiskSpaceResolver.h"
#include "ql/cdn/CdnSettings.h"
#include "ql/core/ProjectContext.h"
#include "ql/core/SingleInstance.h"

namespace QL {
class AdvertisingIdResolver;
class EngineContext;
class IBundlesLoader;
class IJsonSerializer;
}  // namespace QL

namespace Quenlor {
class IAdSystem;
}

namespace Rerorod {

class CustomCrashlyticsLogger;
class GameAnalytics;
class LoadingService;
class InternetWatcher;
class WindowManager;

/// The services that live as long as the running game, and through which its parts reach the outside:
/// configs, downloads, saved texts. Whoever first asks for the instance makes them all.
///
/// Before that, at the very start, the program hands the base library what it wants to know about the game:
/// `QL::ProjectContextResolver::Use(OrvantaContext::CreateProjectContext())`.
class OrvantaContext : public QL::SingleInstance<OrvantaContext> {
public:
    static QL::ProjectContext CreateProjectContext();
    /// The running client's; 0.0.0.0 when the program has no readable one.
    static QL::VersionInfo Version();
    static QL::IDeviceStorage& DeviceStorage() { return *QL::ProjectContextResolver::DeviceStorage(); }

    OrvantaContext();
    ~OrvantaContext();

    const Engine::Ref<QL::EngineContext> EngineContext;
    const QL::CdnSettings CdnSettings;
    /// Writes and reads saves.
    const std::unique_ptr<const QL::IJsonSerializer> JsonSerializer;
    const std::unique_ptr<RerorodConfigLoader> ConfigsLoader;
    const QL::DiskSpaceResolver DiskSpaceResolver;
    const std::shared_ptr<QL::IBundlesLoader> BundlesLoader;
    const std::unique_ptr<Rerorod::LoadingService> LoadingService;
    const std::unique_ptr<Rerorod::InternetWatcher> InternetWatcher;
    /// Null on devices without crash reports.
    const std::shared_ptr<Rerorod::CustomCrashlyticsLogger> CustomCrashlyticsLogger;
    const std::unique_ptr<QL::AdvertisingIdResolver> AdvertisingIdResolver;
    const std::unique_ptr<Rerorod::GameAnalytics> GameAnalytics;
    const std::unique_ptr<Rerorod::WindowManager> WindowManager;
    /// The maker's own ads.
    const std::shared_ptr<Quenlor::IAdSystem> AdSystem;
};

}  // namespace Rerorod
