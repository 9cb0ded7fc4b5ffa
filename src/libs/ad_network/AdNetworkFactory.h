#pragma once

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdWindowSettings.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_network/AdNetworkSettings.h"

namespace Quenlor {

namespace Ostrel {
class IExchangeClient;
struct NetworkParts;
}  // namespace Ostrel

/// Puts the maker's ad network, Ostrel, together. It checks nothing: a network that lacks its app config or
/// its addresses just never has an ad. The network starts its requests at once, and ends them with its life.
struct AdNetworkFactory {
    using Implementation = std::unique_ptr<Ostrel::IExchangeClient>;

    static std::shared_ptr<IAdNetwork> Create(AdCommonSettings commonSettings,
                                              AdNetworkSettings networkSettings,
                                              AdWindowSettings windowSettings);

    /// For hosts that keep no such settings. What they leave out has its default.
    static std::shared_ptr<IAdNetwork> Create(
        std::function<void(bool isMuted)> backgroundMuteCallback, std::string platform,
        QL::LogCallback logCallback = {}, QL::LogFormatCallback logFormatCallback = {},
        QL::LogExceptionCallback logExceptionCallback = {},
        std::function<bool()> isElevatedLogLevelEnabled = {}, std::function<bool()> isTestModeCallback = {},
        std::function<bool()> isDebugModeCallback = {},
        std::optional<float> interstitialCloseButtonShowDelay = {},
        std::shared_ptr<IIpResolver> customIpResolver = {},
        std::shared_ptr<IGeoResolver> customGeoResolver = {},
        std::shared_ptr<AdWindowManager> customAdWindowManager = {},
        std::function<std::optional<bool>()> isAdvertisingTrackingEnabledCallback = {},
        std::optional<float> webRequestTimeOut = {}, std::optional<float> backgroundWebRequestTimeOut = {},
        std::function<std::string()> userIdCallback = {}, std::string adWindowTemplatePath = {},
        std::optional<bool> preloadWindows = {}, std::optional<bool> cacheWindows = {},
        std::optional<float> videoPrepareTimeOut = {}, std::string overrideAppStore = {},
        std::function<void(const std::string& url)> customOpenUrlMethod = {},
        std::function<void(const std::string& ip)> onIpResolved = {}, bool alwaysResolveIp = true,
        bool sendAmplitudeEvents = true, AdNetworkAddresses addresses = {});

    /// The one that the settings select.
    static Implementation CreateImplementation(Ostrel::NetworkParts& parts);
    static Implementation CreateEpomImplementation(Ostrel::NetworkParts& parts);
    /// The OpenRTB exchange's.
    static Implementation CreateDerozevImplementation(Ostrel::NetworkParts& parts);
};

}  // namespace Quenlor
