#include "game/core/ads/providers/AdSystemAdvertisementProvider.h"

#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/core/analytics/AnalyticsHelper.h"
#include "game/events/AdEvents.h"
#include "libs/ad_system/IAdSystem.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

QL::JsonValue::Object AdSystemAdvertisementProvider::CreateRewardAdEventProperties(
    const RewardItems& rewardItems) {
    QL::AnalyticsProperties reward;
    if (!rewardItems.empty()) AnalyticsHelper::LogRewardToProps(reward, rewardItems);
    QL::JsonValue::Object properties;
    for (const auto& [key, value] : reward) properties.Add(key, value.Text);
    return properties;
}

Engine::Task<> AdSystemAdvertisementProvider::Init() {
    _adSystem->OnInterstitialAdClosedEvent.Subscribe(this,
                                                     {this, &AdSystemAdvertisementProvider::OnAdFinished});
    _adSystem->OnRewardedVideoClosedEvent.Subscribe(this,
                                                    {this, &AdSystemAdvertisementProvider::OnAdFinished});
    _adSystem->Init();
    _isInitialized = true;
    co_return;
}

void AdSystemAdvertisementProvider::Destroy() {
    _adSystem->OnInterstitialAdClosedEvent.Unsubscribe({this, &AdSystemAdvertisementProvider::OnAdFinished});
    _adSystem->OnRewardedVideoClosedEvent.Unsubscribe({this, &AdSystemAdvertisementProvider::OnAdFinished});
    _adSystem->Destroy();
    if (const auto ad = std::exchange(_current, std::nullopt)) FailLater(ad->OnFinish, ad->Placement);
}

bool AdSystemAdvertisementProvider::CanShowAd(AdType adType, const std::string&) {
    if (adType == AdType::Interstitial) return _adSystem->IsInterstitialReady();
    return adType == AdType::RewardedVideo && _adSystem->IsRewardedVideoReady();
}

bool AdSystemAdvertisementProvider::ShouldShowNextAd(AdType adType) {
    if (adType == AdType::Interstitial) return _adSystem->ShouldShowNextInterstitial();
    return adType == AdType::RewardedVideo && _adSystem->ShouldShowNextRewardedVideo();
}

void AdSystemAdvertisementProvider::LoadInterstitial() {
    _adSystem->LoadInterstitial();
}

void AdSystemAdvertisementProvider::ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                                           const RewardItems& rewardItems) {
    if (adType == AdType::Banner) return;
    if (_current || !CanShowAd(adType, source)) {
        if (onFinish) onFinish(source, false);
        return;
    }
    _current = Request{source, adType, std::move(onFinish)};
    if (TryShow(adType, source, rewardItems)) return;
    QL::Log::TraceErrorFormat(
        RerorodLogTag::Ads,
        "AdSystemAdvertisementProvider.ShowAd: failed to show {0} for placement '{1}' without fallbacks",
        adType == AdType::Interstitial ? "interstitial" : "rewarded video", source);
    OnAdFinished(false);
}

bool AdSystemAdvertisementProvider::TryShow(AdType adType, const std::string& source,
                                            const RewardItems& rewardItems) {
    if (adType == AdType::Interstitial)
        return _adSystem->TryShowInterstitial(source, TrackInHistory, IsThirdPartyAdsAvailable, LatestError);
    return _adSystem->TryShowRewardedVideo(
        source, TrackInHistory, IsThirdPartyAdsAvailable,
        [rewardItems] { return CreateRewardAdEventProperties(rewardItems); }, LatestError);
}

// The place is free before anybody hears of it: they may ask for the next ad at once.
void AdSystemAdvertisementProvider::OnAdFinished(bool success) {
    const std::optional<Request> ad = std::exchange(_current, std::nullopt);
    if (!ad) return;
    if (success)
        QL::EventManager::Fire(AdvertisementWatched{ad->Placement, ad->Type, QL::JsonValue::Object(), true});
    if (ad->OnFinish) ad->OnFinish(ad->Placement, success);
}

}  // namespace Rerorod
