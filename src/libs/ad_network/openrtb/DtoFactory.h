#pragma once

#include "libs/ad_network/openrtb/BidRequest.h"
#include "libs/ad_network/remote/Records.h"
#include "libs/ad_network/user/AdvertisingIdResolver.h"

namespace Quenlor::Ostrel {

/// Builds the bid request for one full-screen ad: a picture or a video that can be skipped for an
/// interstitial, a video that cannot for a reward.
class DtoFactory {
public:
    DtoFactory(const NetworkContext& context, AppConfigProvider& configProvider,
               const IGeoResolver& geoResolver, const IIpResolver& ipResolver, UserDetector& userDetector)
        : _context(context),
          _configProvider(configProvider),
          _geoResolver(geoResolver),
          _ipResolver(ipResolver),
          _userDetector(userDetector) {}

    /// With a fresh advertising id. The payload is the BidRequest.
    Engine::Task<AdRequestData> CreateInterstitialAdRequest(AdRequest request);
    Engine::Task<AdRequestData> CreateRewardedAdRequest(AdRequest request);
    OpenRtb::BidRequest CreateInterstitialDto(const std::string& placementName) const;
    OpenRtb::BidRequest CreateRewardedAdDto(const std::string& placementName) const;

private:
    OpenRtb::BidRequest CreateCommonRequest(const std::string& placementName,
                                            std::vector<OpenRtb::Imp> imps) const;
    OpenRtb::App CreateApp(const std::string& placementName) const;
    OpenRtb::Device CreateDevice() const;

    const NetworkContext& _context;
    AppConfigProvider& _configProvider;
    const IGeoResolver& _geoResolver;
    const IIpResolver& _ipResolver;
    UserDetector& _userDetector;
};

}  // namespace Quenlor::Ostrel
