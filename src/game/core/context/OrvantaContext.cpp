#include "game/core/context/OrvantaContext.h"

#include "engine/device/Device.h"
#include "game/basics/Configs.h"
#include "game/basics/IosClientVersion.h"
#include "game/basics/LevelIdJson.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/AdSystemInitializer.h"
#include "game/core/context/AnalyticsInitializer.h"
#include "game/core/context/BundlesLoaderInitializer.h"
#include "game/core/context/CompositeExtendedLogger.h"
#include "game/core/context/ConfigsSettingsUtils.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/core/windows/WindowManagerInitializer.h"
#include "libs/analytics/AdvertisingIdResolver.h"
#include "ql/configs/loader/CdnConfigPackLoader.h"
#include "ql/core/DeviceStorage.h"
#include "ql/core/EngineContext.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace Rerorod {

QL::ProjectContext OrvantaContext::CreateProjectContext() {
    QL::ProjectContext context;
    context.Version =
        QL::VersionInfo::FromString(Configs::IsIos() ? IosClientVersion : Engine::Device::Shared().AppVersion);
    context.LogRoot = "_AUTOBUILD_LOGS";
    context.LogTags = &typeid(RerorodLogTag::Value);
    context.Logger = std::make_shared<CompositeExtendedLogger>();
    context.DeviceStorage = std::make_shared<QL::PreferenceStorage>();
    return context;
}

QL::VersionInfo OrvantaContext::Version() {
    return QL::ProjectContextResolver::Version().value_or(QL::VersionInfo());
}

/// The settings file names the servers of this build's mode, which therefore cannot be changed.
static QL::CdnSettings CreateCdnSettings() {
    const std::string mode = QL::ConvertToString(Configs::Current().CdnMode);
    return {QL::CdnSettings::Table{{mode, Configs::Current().BaseCdns}}, mode, false};
}

static std::unique_ptr<RerorodConfigLoader> CreateConfigsLoader(QL::EngineContext& engineContext,
                                                                const QL::CdnSettings& cdnSettings) {
    const ConfigSettings& build = Configs::Current();
    const auto settings = std::make_shared<QL::ConfigsSettings>();
    settings->EnableConfigs = build.ConfigsMode != ConfigsMode::Embedded && !cdnSettings.OriginCdn().empty();
    settings->EnableEncryptConfigs = build.EnableEncryptConfigs;
    settings->EnableRuntimeValidate = build.EnableConfigsRuntimeValidate;
    settings->Packs = ConfigPackFactory::GetNames();
    settings->PackLink = [](const std::string& pack) {
        const GameState* state = GameState::Find();
        return NetUtils::GetLegacyConfigsPackLink(
            pack, state && state->PartialConfigRolloutController->IsPartialRolloutEnabled());
    };
    ConfigsSettingsUtils::RegisterConfigs(*settings);

    const auto packLoader = std::make_shared<QL::CdnConfigPackLoader>(settings, QL::CdnRequest(cdnSettings));
    return std::make_unique<RerorodConfigLoader>(OrvantaContext::Version(), engineContext, settings,
                                                 packLoader);
}

static void OnIpResolved(const std::string& ipAddress) {
    GameAnalytics::Facade().OnIpDetected(ipAddress);
}

OrvantaContext::OrvantaContext()
    : EngineContext(&QL::EngineContext::Instance()),
      CdnSettings(CreateCdnSettings()),
      JsonSerializer(
          std::make_unique<QL::ObjectJsonSerializer>(QL::JsonSettings{.Converters = LevelIdConverters()})),
      ConfigsLoader(CreateConfigsLoader(*EngineContext, CdnSettings)),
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
