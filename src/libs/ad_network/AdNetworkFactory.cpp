#include "libs/ad_network/AdNetworkFactory.h"

#include "libs/ad_network/AdNetworkManager.h"
#include "libs/ad_network/epom/EpomRequestManager.h"
#include "libs/ad_network/epom/EpomServiceManager.h"
#include "libs/ad_network/openrtb/DerozevRequestManager.h"
#include "libs/ad_network/openrtb/DerozevServiceManager.h"
#include "libs/ad_network/user/LocationResolvers.h"

namespace Quenlor {

namespace Ostrel {

namespace {

std::shared_ptr<IGeoResolver> UseGeoResolver(NetworkContext& context) {
    if (context.Settings.CustomGeoResolver) return context.Settings.CustomGeoResolver;
    return std::make_shared<GeoResolver>(context);
}

std::shared_ptr<IIpResolver> UseIpResolver(NetworkContext& context) {
    if (context.Settings.CustomIpResolver) return context.Settings.CustomIpResolver;
    return std::make_shared<IpResolver>(context);
}

class EpomClient : public IExchangeClient {
public:
    explicit EpomClient(NetworkParts& parts)
        : _queryBuilder(parts.Context, *parts.Ip, parts.IdResolver, parts.User),
          _requestManager(parts.Context, _queryBuilder, parts.ConfigProvider),
          _serviceManager(parts.Context, parts.User, _requestManager, parts.Pictures),
          _serviceMonitor(parts.Context) {}

    IRequestManager& RequestManager() override { return _requestManager; }
    IServiceManager& ServiceManager() override { return _serviceManager; }
    IServiceMonitor& ServiceMonitor() override { return _serviceMonitor; }

private:
    EpomQueryBuilder _queryBuilder;
    EpomRequestManager _requestManager;
    EpomServiceManager _serviceManager;
    EpomServiceMonitor _serviceMonitor;
};

class DerozevClient : public IExchangeClient {
public:
    explicit DerozevClient(NetworkParts& parts)
        : _endpointManager(parts.Context, *parts.Geo, parts.ConfigProvider),
          _requestManager(parts.Context, _endpointManager),
          _dtoFactory(parts.Context, parts.ConfigProvider, *parts.Geo, *parts.Ip, parts.User),
          _metadataHandler(parts.Context, parts.Pictures, parts.Localization),
          _serviceManager(parts.Context, _dtoFactory, _requestManager, parts.Pictures, _metadataHandler),
          _serviceMonitor(parts.Context, _endpointManager) {}

    IRequestManager& RequestManager() override { return _requestManager; }
    IServiceManager& ServiceManager() override { return _serviceManager; }
    IServiceMonitor& ServiceMonitor() override { return _serviceMonitor; }

private:
    EndpointManager _endpointManager;
    DerozevRequestManager _requestManager;
    DtoFactory _dtoFactory;
    MetadataHandler _metadataHandler;
    DerozevServiceManager _serviceManager;
    DerozevServiceMonitor _serviceMonitor;
};

}  // namespace

NetworkParts::NetworkParts(AdCommonSettings commonSettings, AdNetworkSettings networkSettings,
                           std::shared_ptr<IAnalyticsWrapper> analyticsWrapper)
    : Context(std::move(commonSettings), std::move(networkSettings)),
      Geo(UseGeoResolver(Context)),
      AnalyticsWrapper(std::move(analyticsWrapper)),
      Ip(UseIpResolver(Context)) {}

}  // namespace Ostrel

std::shared_ptr<IAdNetwork> AdNetworkFactory::Create(AdCommonSettings commonSettings,
                                                     AdNetworkSettings networkSettings,
                                                     AdWindowSettings windowSettings) {
    auto parts = std::make_unique<Ostrel::NetworkParts>(std::move(commonSettings), std::move(networkSettings),
                                                        std::make_shared<Ostrel::EmptyAnalyticsWrapper>());
    Implementation exchange = CreateImplementation(*parts);
    return std::make_shared<Ostrel::AdNetworkManager>(std::move(parts), std::move(exchange),
                                                      std::move(windowSettings));
}

std::shared_ptr<IAdNetwork> AdNetworkFactory::Create(
    std::function<void(bool)> backgroundMuteCallback, std::string platform, QL::LogCallback logCallback,
    QL::LogFormatCallback logFormatCallback, QL::LogExceptionCallback logExceptionCallback,
    std::function<bool()> isElevatedLogLevelEnabled, std::function<bool()> isTestModeCallback,
    std::function<bool()> isDebugModeCallback, std::optional<float> interstitialCloseButtonShowDelay,
    std::shared_ptr<IIpResolver> customIpResolver, std::shared_ptr<IGeoResolver> customGeoResolver,
    std::shared_ptr<AdWindowManager> customAdWindowManager,
    std::function<std::optional<bool>()> isAdvertisingTrackingEnabledCallback,
    std::optional<float> webRequestTimeOut, std::optional<float> backgroundWebRequestTimeOut,
    std::function<std::string()> userIdCallback, std::string adWindowTemplatePath,
    std::optional<bool> preloadWindows, std::optional<bool> cacheWindows,
    std::optional<float> videoPrepareTimeOut, std::string overrideAppStore,
    std::function<void(const std::string&)> customOpenUrlMethod,
    std::function<void(const std::string&)> onIpResolved, bool alwaysResolveIp, bool sendAmplitudeEvents,
    AdNetworkAddresses addresses) {
    AdCommonSettings common(std::move(backgroundMuteCallback), std::move(logCallback),
                            std::move(logFormatCallback), std::move(logExceptionCallback),
                            std::move(isElevatedLogLevelEnabled));

    AdNetworkSettings network{.Platform = std::move(platform),
                              .Addresses = std::move(addresses),
                              .CustomIpResolver = std::move(customIpResolver),
                              .CustomGeoResolver = std::move(customGeoResolver),
                              .CustomAdWindowManager = std::move(customAdWindowManager),
                              .UserIdCallback = std::move(userIdCallback),
                              .OverrideAppStore = std::move(overrideAppStore),
                              .CustomOpenUrlMethod = std::move(customOpenUrlMethod),
                              .OnIpResolved = std::move(onIpResolved),
                              .AlwaysResolveIp = alwaysResolveIp,
                              .SendAmplitudeEvents = sendAmplitudeEvents};
    if (isTestModeCallback) network.IsTestModeCallback = std::move(isTestModeCallback);
    if (isDebugModeCallback) network.IsDebugModeCallback = std::move(isDebugModeCallback);
    if (isAdvertisingTrackingEnabledCallback)
        network.IsAdvertisingTrackingEnabledCallback = std::move(isAdvertisingTrackingEnabledCallback);
    const auto set = [](auto& setting, const auto& given) { setting = given.value_or(setting); };
    set(network.InterstitialCloseButtonShowDelay, interstitialCloseButtonShowDelay);
    set(network.WebRequestTimeOut, webRequestTimeOut);
    set(network.BackgroundWebRequestTimeOut, backgroundWebRequestTimeOut);

    AdWindowSettings window;
    if (!adWindowTemplatePath.empty()) window.AdWindowTemplatePath = std::move(adWindowTemplatePath);
    set(window.PreloadWindows, preloadWindows);
    set(window.CacheWindows, cacheWindows);
    set(window.VideoPrepareTimeOut, videoPrepareTimeOut);
    return Create(std::move(common), std::move(network), std::move(window));
}

AdNetworkFactory::Implementation AdNetworkFactory::CreateImplementation(Ostrel::NetworkParts& parts) {
    return AdNetworkSettings::UseEpomService ? CreateEpomImplementation(parts)
                                             : CreateDerozevImplementation(parts);
}

AdNetworkFactory::Implementation AdNetworkFactory::CreateEpomImplementation(Ostrel::NetworkParts& parts) {
    return std::make_unique<Ostrel::EpomClient>(parts);
}

AdNetworkFactory::Implementation AdNetworkFactory::CreateDerozevImplementation(Ostrel::NetworkParts& parts) {
    return std::make_unique<Ostrel::DerozevClient>(parts);
}

}  // namespace Quenlor
