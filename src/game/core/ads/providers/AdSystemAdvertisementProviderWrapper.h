#pragma once

#include "game/core/ads/providers/IAdvertisementProvider.h"

namespace Rerorod {

/// Shares the ads out between the mediation and the maker's own. While the config has the latter switched on,
/// they come when it is their turn, and when the mediation has nothing. Banners are always the mediation's.
class AdSystemAdvertisementProviderWrapper : public IAdvertisementProvider,
                                             public IAdvertisementProviderWrapper {
public:
    AdSystemAdvertisementProviderWrapper(std::shared_ptr<IAdvertisementProvider> thirdPartyProvider,
                                         std::shared_ptr<InHouseAdProvider> adSystemProvider);

    InHouseAdProvider& AdSystemProvider() const override { return *_adSystemProvider; }
    IAdvertisementProvider& ThirdPartyProvider() const override { return *_thirdPartyProvider; }

    Engine::Task<> Init() override;
    bool IsInitialized() const override;
    void Destroy() override;
    void ClearState() override;

    /// Nobody is offered a rewarded video of the maker's out of turn.
    bool CanShowAd(AdType adType, const std::string& placementName) override;
    bool IsRewardedVideoAvailable() override;
    bool IsInterstitialReady() override;
    void LoadInterstitial() override;
    void ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                const RewardItems& rewardItems) override;

    void TryLoadBanner() override { _thirdPartyProvider->TryLoadBanner(); }
    bool IsBannerVisible() const override { return _thirdPartyProvider->IsBannerVisible(); }
    void HideBanner() override { _thirdPartyProvider->HideBanner(); }

    void SetAdSegment(const std::string& segmentName, const std::string& segmentValue) override;
    void OnAppPause(bool inPause) override;

private:
    static bool IsAdSystemEnabled();
    Quenlor::AdError GetLatestLoadOrGenericNoAdsError(AdType adType) const;

    const std::shared_ptr<IAdvertisementProvider> _thirdPartyProvider;
    const std::shared_ptr<InHouseAdProvider> _adSystemProvider;
};

}  // namespace Rerorod
