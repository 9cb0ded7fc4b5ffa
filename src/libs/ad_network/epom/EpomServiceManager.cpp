/*
 * Turns an ad request into a loaded ad or a close reason. SendRequest asks the request manager,
 * and OnAdRequestDone takes the answer through status, payload type and IsValid before any picture
 * is loaded. BeginNativeAd then copies the common fields, the icon is awaited, and the rest is
 * left to OnVideoAdReady or OnStaticAdReady. The CompleteAdResponse is filled step by step along
 * this path and is returned only when the needed parts are there; otherwise an AdOutcome with a
 * reason ends it.
 */
#include "libs/ad_network/epom/EpomServiceManager.h"

#include "runtime/Text.h"

namespace Quenlor::Ostrel {

/// Empty unless there is exactly one, with an address.
static std::string OnlyUrl(const List<EpomMedia>& media) {
    // A list with two entries gives the same empty text as a missing one; no entry is picked from
    // several.
    return media && media->size() == 1 && !Runtime::IsBlank(media->front().Url) ? media->front().Url : "";
}

static CompleteAdResponse BeginNativeAd(const AdResponse& response, const EpomResponse& native) {
    CompleteAdResponse ad = CompleteAdResponse::Begin(response);
    ad.AdUnit.AppMetadata = {native.Title, native.Description};
    ad.RedirectUrl = native.Customization.redirect_url;
    ad.AppIconUrl = OnlyUrl(native.Icons);
    // Read without a test, so this may run only after IsValid has found exactly one beacon.
    ad.ImpressionUrl = native.Beacons->front().Url;
    ad.ClickUrl = native.ClickUrl;
    ad.AdCompanyId = native.Customization.campaign_name;
    ad.AdUnitId = native.Customization.ad_id;
    ad.PlacementId = std::to_string(native.PlacementId);
    return ad;
}

Engine::Task<AdResponse> EpomServiceManager::SendRequest(AdRequestType type, AdRequest request) {
    // Awaited first, so that the request is built and sent only once the refresh has ended.
    co_await _userDetector.Refresh();
    const auto sent = _requestManager.SendRequest(AdRequestData::For(type, request));
    co_return co_await sent;
}

Engine::Task<AdOutcome> EpomServiceManager::OnAdRequestDone(AdResponse response) {
    if (response.Status == ResponseStatus::Empty) {
        _log.Warning("OnAdRequestDone: empty response");
        co_return AdOutcome(CloseReason::NotAvailable, response);
    }
    if (response.Status == ResponseStatus::Error) {
        _log.Error("OnAdRequestDone: error response status: {0}", response.Status);
        co_return AdOutcome(CloseReason::Error_ErrorResponse, response);
    }
    // The pointer form of any_cast gives null for another type instead of throwing. The result
    // points into response, which must therefore stay unmoved while native is in use.
    const EpomResponse* native = std::any_cast<EpomResponse>(&response.Payload);
    if (!native)
        _log.Error("OnAdRequestDone: unexpected invalid type passed: {0}",
                   Runtime::ShortTypeName(response.Payload.type()));
    if (!native || !IsValid(*native)) co_return AdOutcome(CloseReason::Error_InvalidResponse, response);

    CompleteAdResponse ad = BeginNativeAd(response, *native);
    const auto loaded = _pictures.LoadIconWithCache({ad.AppIconUrl, response.RequestInfo.RequestTimer});
    const TexturePtr icon = co_await loaded;
    if (!icon) {
        _log.Error("LoadIconTexture: failed to load texture from '{0}'", ad.AppIconUrl);
        co_return AdOutcome(CloseReason::Error_AppIconRequestError, response);
    }
    ad.AdUnit.AppMetadata.AppIcon = SpriteUtils::CreateSpriteFromTexture(icon);
    // Videos decide the kind of ad. When an answer has both lists, the images serve only as a
    // source for the end card.
    const auto rest =
        native->Videos ? OnVideoAdReady(response, *native, ad) : OnStaticAdReady(response, *native, ad);
    co_return co_await rest;
}

bool EpomServiceManager::IsValid(const EpomResponse& native) const {
    // A failed check returns the result of Error as its own, so logging and refusing are one
    // expression.
    if (!native.Videos && !native.Images) return _log.Error("OnCommonAdRequestDone: no videos or images");
    // The icon is checked first, and the beacon is skipped if it fails. A refusal here leaves two
    // log lines, the precise one from the helper and this general one.
    return (HasIconUrl(native) && HasImpressionBeacon(native)) ||
           _log.Error("OnCommonAdRequestDone: invalid icon or impression beacon");
}

bool EpomServiceManager::HasIconUrl(const EpomResponse& native) const {
    if (!native.Icons) return _log.Error("TryGetIconUrl: null icon array found in response");
    if (native.Icons->size() != 1)
        return _log.Error("TryGetIconUrl: invalid icon count {0} found in response", native.Icons->size());
    const std::string& url = native.Icons->front().Url;
    return !Runtime::IsBlank(url) ||
           _log.Error("TryGetIconUrl: invalid icon url '{0}' found in response", url);
}

bool EpomServiceManager::HasImpressionBeacon(const EpomResponse& native) const {
    if (!native.Beacons) return _log.Error("TryGetImpressionBeacon: null beacon array found in response");
    if (native.Beacons->size() != 1)
        return _log.Error("TryGetImpressionBeacon: invalid beacon count {0} found in response",
                          native.Beacons->size());
    const Beacon& beacon = native.Beacons->front();
    if (beacon.Type != "impression")
        return _log.Error("TryGetImpressionBeacon: invalid beacon type '{0}' found in response", beacon.Type);
    return !Runtime::IsBlank(beacon.Url) ||
           _log.Error("TryGetImpressionBeacon: invalid impression beacon url '{0}' found in response",
                      beacon.Url);
}

// The arguments are copies, since the coroutine still needs them after its co_await.
Engine::Task<AdOutcome> EpomServiceManager::OnVideoAdReady(AdResponse response, EpomResponse native,
                                                           CompleteAdResponse ad) {
    const std::string endCardUrl = OnlyUrl(native.Images);
    if (!endCardUrl.empty()) {
        const auto loaded = _pictures.LoadEndCardWithCache({endCardUrl, response.RequestInfo.RequestTimer});
        const TexturePtr endCard = co_await loaded;
        ad.AdUnit.EndCard->Sprite = SpriteUtils::CreateSpriteFromTexture(endCard);
        // The address is kept only once its texture has loaded; a failure is logged and the ad
        // goes on without it.
        if (endCard)
            ad.EndCardUrl = endCardUrl;
        else
            _log.Error("TryLoadEndCard: failed to load texture from '{0}'", endCardUrl);
    } else if (native.Images) {
        _log.Warning("TryLoadEndCard: no end card among {0} images", native.Images->size());
    } else {
        _log.Info("TryLoadEndCard: no images");
    }

    ad.AdUnit.VideoAd = VideoAdUnit{OnlyUrl(native.Videos)};
    // The end card may be missing, the video address may not: two videos or a blank url give an
    // empty text and refuse the ad.
    if (!ad.AdUnit.VideoAd->VideoUrl.empty()) co_return ad;
    _log.Error("OnVideoAdReady: invalid video url");
    co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
}

Engine::Task<AdOutcome> EpomServiceManager::OnStaticAdReady(AdResponse response, EpomResponse native,
                                                            CompleteAdResponse ad) {
    ad.StaticAdUrl = OnlyUrl(native.Images);
    if (ad.StaticAdUrl.empty()) {
        _log.Error("OnStaticAdReady: invalid static ad url");
        co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
    }
    const auto loaded = _pictures.LoadStaticAdWithCache({ad.StaticAdUrl, response.RequestInfo.RequestTimer});
    const TexturePtr picture = co_await loaded;
    if (!picture) {
        _log.Error("LoadStaticAdTexture: failed to load texture from '{0}'", ad.StaticAdUrl);
        // A picture that fails to load is reported as an invalid response, while a failed icon has
        // a close reason of its own.
        co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
    }
    ad.AdUnit.StaticAd = StaticAdUnit{SpriteUtils::CreateSpriteFromTexture(picture)};
    co_return ad;
}

}  // namespace Quenlor::Ostrel
