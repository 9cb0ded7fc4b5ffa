#include "game/core/context/OrvantaContext.h"

#include "engine/device/Device.h"
#include "game/basics/Configs.h"
#include "game/basics/IosClientVersion.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/ids/LevelIdJson.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/AdSystemInitializer.h"
#include "game/core/context/AnalyticsInitializer.h"
#include "game/core/context/BundlesLoaderInitializer.h"
#include "game/core/context/CdnSettingsInitializer.h"
#include "game/core/context/CompositeExtendedLogger.h"
#include "game/core/context/ConfigsLoaderInitializer.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/windows/WindowManager.h"
#include "game/core/windows/WindowManagerInitializer.h"
#include "libs/analytics/AdvertisingIdResolver.h"
#include "ql/core/DeviceStorage.h"
#include "ql/core/EngineContext.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace Rerorod {

QL::ProjectContext OrvantaContext::CreateProjectContext() {
    QL::ProjectContext context;
    context.Version = QL::VersionInfo::FromString(Configs::IsIos() ? IosClientVersion
                                                                   : Engine::Device::Shared().AppVersion);
    context.LogRoot = "_AUTOBUILD_LOGS";
    context.LogTags = &typeid(RerorodLogTag::Value);
    context.Logger = std::make_shared<CompositeExtendedLogger>();
    context.DeviceStorage = std::make_shared<QL::PreferenceStorage>();
    return context;
}

QL::VersionInfo OrvantaContext::Version() {
    return QL::ProjectContextResolver::Version().value_or(QL::VersionInfo());
}

static void OnIpResolved(const std::string& ipAddress) {
    GameAnalytics::Facade().OnIpDetected(ipAddress);
}

OrvantaContext::OrvantaContext()
    : EngineContext(&QL::EngineContext::Instance()),
      CdnSettings(CdnSettingsInitializer::Create()),
      JsonSerializer(
          std::make_unique<QL::ObjectJsonSerializer>(QL::JsonSettings{.Converters = LevelIdConverters()})),
      ConfigsLoader(ConfigsLoaderInitializer::CreateLoader(*EngineContext, CdnSettings)),
      DiskSpaceResolver(BundlesLoaderInitializer::CreateDiskSpaceResolver()),
      BundlesLoader(BundlesLoaderInitializer::CreateLoader(CdnSettings, DiskSpaceResolver)),
      LoadingService(std::make_unique<Rerorod::LoadingService>()),
      InternetWatcher(std::make_unique<Rerorod::InternetWatcher>()),
      CustomCrashlyticsLogger(AnalyticsInitializer::CreateCrashlyticsLogger()),
      AdvertisingIdResolver(AnalyticsInitializer::CreateAdvertisingIdResolver()),
      GameAnalytics(AnalyticsInitializer::CreateGameAnalytics()),
      WindowManager(WindowManagerInitializer::CreateManager(*BundlesLoader)),
      AdSystem(AdSystemInitializer::InitAdSystem(OnIpResolved)) {}

OrvantaContext::~OrvantaContext() = default;

}  // namespace Rerorod
