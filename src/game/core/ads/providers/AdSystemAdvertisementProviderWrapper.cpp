/*
 * Puts two ad providers behind one interface and decides for each ad which of them shows it.
 * Upkeep such as Init, ClearState and OnAppPause goes to both, the mediation first. ShowAd weighs
 * the config switch, the turn and what each side has ready, then hands the ad and its finish
 * action to one provider only. Before the in-house side shows an ad, IsThirdPartyAdsAvailable and
 * LatestError tell it what the mediation had.
 */
#include "game/core/ads/providers/AdSystemAdvertisementProviderWrapper.h"

#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

AdSystemAdvertisementProviderWrapper::AdSystemAdvertisementProviderWrapper(
    std::shared_ptr<IAdvertisementProvider> thirdPartyProvider,
    std::shared_ptr<InHouseAdProvider> adSystemProvider)
    : _thirdPartyProvider(std::move(thirdPartyProvider)), _adSystemProvider(std::move(adSystemProvider)) {}

Engine::Task<> AdSystemAdvertisementProviderWrapper::Init() {
    co_await _thirdPartyProvider->Init();
    // Starts only when the mediation's Init has ended, so a slow mediation holds this one up too.
    co_await _adSystemProvider->Init();
}

bool AdSystemAdvertisementProviderWrapper::IsInitialized() const {
    return _thirdPartyProvider->IsInitialized() || _adSystemProvider->IsInitialized();
}

void AdSystemAdvertisementProviderWrapper::Destroy() {
    _thirdPartyProvider->Destroy();
    _adSystemProvider->Destroy();
}

void AdSystemAdvertisementProviderWrapper::ClearState() {
    _thirdPartyProvider->ClearState();
    _adSystemProvider->ClearState();
}

bool AdSystemAdvertisementProviderWrapper::CanShowAd(AdType adType, const std::string& placementName) {
    // An interstitial needs only the switch, a rewarded video also its turn. With the switch on,
    // the mediation empty and an in-house ad ready out of turn, the answer is true for an
    // interstitial and false for a rewarded video.
    const bool mayStandIn = IsAdSystemEnabled() &&
                            (adType != AdType::RewardedVideo || _adSystemProvider->ShouldShowNextAd(adType));
    return _thirdPartyProvider->CanShowAd(adType, placementName) ||
           (mayStandIn && _adSystemProvider->CanShowAd(adType, placementName));
}

bool AdSystemAdvertisementProviderWrapper::IsRewardedVideoAvailable() {
    return _thirdPartyProvider->IsRewardedVideoAvailable() || _adSystemProvider->IsRewardedVideoAvailable();
}

bool AdSystemAdvertisementProviderWrapper::IsInterstitialReady() {
    return _thirdPartyProvider->IsInterstitialReady() || _adSystemProvider->IsInterstitialReady();
}

void AdSystemAdvertisementProviderWrapper::LoadInterstitial() {
    _thirdPartyProvider->LoadInterstitial();
    if (IsAdSystemEnabled()) _adSystemProvider->LoadInterstitial();
}

void AdSystemAdvertisementProviderWrapper::ShowAd(AdType adType, FinishAction onFinish,
                                                  const std::string& source, const RewardItems& rewardItems) {
    // Cleared first, so that values from an earlier ad do not linger when the mediation gets this
    // one.
    _adSystemProvider->IsThirdPartyAdsAvailable = false;
    _adSystemProvider->LatestError.reset();
    const bool hasThirdPartyAd = _thirdPartyProvider->CanShowAd(adType, source);
    const bool hasOwnAd = _adSystemProvider->CanShowAd(adType, source);
    const bool isWanted =
        IsAdSystemEnabled() && (_adSystemProvider->ShouldShowNextAd(adType) || !hasThirdPartyAd);
    // The mediation also gets the request when neither side has an ad, and it is then the one to
    // answer the caller.
    if (!hasOwnAd || !isWanted) return _thirdPartyProvider->ShowAd(adType, std::move(onFinish), source, {});

    _adSystemProvider->IsThirdPartyAdsAvailable = hasThirdPartyAd;
    if (!hasThirdPartyAd) _adSystemProvider->LatestError = GetLatestLoadOrGenericNoAdsError(adType);
    _adSystemProvider->ShowAd(adType, std::move(onFinish), source, rewardItems);
}

void AdSystemAdvertisementProviderWrapper::SetAdSegment(const std::string& segmentName,
                                                        const std::string& segmentValue) {
    _thirdPartyProvider->SetAdSegment(segmentName, segmentValue);
    _adSystemProvider->SetAdSegment(segmentName, segmentValue);
}

void AdSystemAdvertisementProviderWrapper::OnAppPause(bool inPause) {
    _thirdPartyProvider->OnAppPause(inPause);
    _adSystemProvider->OnAppPause(inPause);
}

bool AdSystemAdvertisementProviderWrapper::IsAdSystemEnabled() {
    return GameState::Instance().DefsController->FeaturesInfo()->AdSystem;
}

Quenlor::AdError AdSystemAdvertisementProviderWrapper::GetLatestLoadOrGenericNoAdsError(AdType adType) const {
    std::optional<Quenlor::AdError> error;
    if (const auto* errors = dynamic_cast<const ILoadErrorProvider*>(_thirdPartyProvider.get())) {
        if (adType == AdType::Interstitial) error = errors->InterstitialLoadError();
        if (adType == AdType::RewardedVideo) error = errors->RewardedVideoLoadError();
    }
    // The generic error serves a provider that is no ILoadErrorProvider, one with no error stored,
    // and other kinds of ad.
    return error.value_or(Quenlor::AdError{"", "no ads available"});
}

}  // namespace Rerorod
