/*
 * Carries an ad request through to a finished ad. SendRequest has the bid request built and
 * posted; OnAdRequestDone then checks the answer, picks one bid and hands it to the picture or the
 * video path. Both paths prepare their own creative and meet in Complete, which adds the app's
 * metadata and the tracking urls. A step that fails ends the chain with a CloseReason, so later
 * steps can rely on what earlier ones checked.
 */
#include "libs/ad_network/openrtb/DerozevServiceManager.h"

#include <algorithm>

#include "libs/ad_network/openrtb/VastParser.h"

namespace Quenlor::Ostrel {

// Any type other than RewardedVideo is built as an interstitial.
Engine::Task<AdResponse> DerozevServiceManager::SendRequest(AdRequestType type, AdRequest request) {
    const auto created = type == AdRequestType::RewardedVideo
                             ? _dtoFactory.CreateRewardedAdRequest(request)
                             : _dtoFactory.CreateInterstitialAdRequest(request);
    const AdRequestData data = co_await created;
    const auto sent = _requestManager.SendRequest(data);
    co_return co_await sent;
}

Engine::Task<AdOutcome> DerozevServiceManager::OnAdRequestDone(AdResponse response) {
    if (response.Status == ResponseStatus::Empty) co_return AdOutcome(CloseReason::NotAvailable, response);
    if (response.Status == ResponseStatus::Error)
        co_return AdOutcome(CloseReason::Error_ErrorResponse, response);
    // Points into the payload of this coroutine's own response, as does the bid chosen below. The
    // later steps take the bid by value and so hold their own copy.
    const auto* bids = std::any_cast<OpenRtb::BidResponse>(&response.Payload);
    if (!bids)
        _log.Error("OnAdRequestDone: invalid type passed: {0}",
                   Runtime::ShortTypeName(response.Payload.type()));
    if (!bids || !ValidateBidResponse(*bids))
        co_return AdOutcome(CloseReason::Error_InvalidResponse, response);

    // The dereferences need ValidateBidResponse to have passed: it makes sure of a first seat, a
    // bid in it and an ext on each of its bids.
    const OpenRtb::Bid& bid = SelectBid(*bids->seatbid->front().bid);
    // The format decides the path, not the impid: a bid for "video" whose format is Banner is
    // shown as a picture.
    const bool isVideo = bid.ext->creativeFormat == OpenRtb::CreativeFormat::VideoAd;
    if (!isVideo && bid.ext->creativeFormat != OpenRtb::CreativeFormat::Banner) {
        _log.Error("OnAdRequestDone: invalid creative format = {0}", bid.ext->creativeFormat);
        co_return AdOutcome(CloseReason::Error_InvalidCreativeFormat, response);
    }
    const auto rest = isVideo ? OnVideoAdRequestDone(response, bid) : OnBannerAdRequestDone(response, bid);
    co_return co_await rest;
}

bool DerozevServiceManager::ValidateBidResponse(const OpenRtb::BidResponse& response) const {
    // Tested before the bids, so a stated reason refuses the response even when bids come with it.
    if (response.nbr) {
        LogNbrStatus(*response.nbr);
        return false;
    }
    if (!response.seatbid) return _log.Error("ValidateBidResponse: no seatbid provided");
    if (response.seatbid->empty()) return _log.Error("ValidateBidResponse: empty seatbid");
    const List<OpenRtb::Bid>& bids = response.seatbid->front().bid;
    if (!bids) return _log.Error("ValidateBidResponse: no bid provided");
    if (bids->empty()) return _log.Error("ValidateBidResponse: empty bids");
    // Checks just what both formats need. The image url and the VAST text are left to the path
    // that uses them.
    for (const OpenRtb::Bid& bid : *bids) {
        if (!bid.ext) return _log.Error("ValidateBidResponse: empty bid.ext");
        if (bid.ext->renderUrl.empty()) return _log.Error("ValidateBidResponse: empty bid.ext.renderUrl");
        if (bid.ext->clickUrl.empty()) return _log.Error("ValidateBidResponse: empty bid.ext.clickUrl");
    }
    _log.Info("ValidateBidResponse: response is valid");
    return true;
}

void DerozevServiceManager::LogNbrStatus(OpenRtb::NbrMode nbr) const {
    using enum OpenRtb::NbrMode;
    // Must come first: -1 would pass the next test as a low reason, and 11 would fall through to
    // the last branch. Of the known reasons, 0 to 2 are logged as errors and 3 to 10 as warnings.
    if (nbr < UnknownError || nbr > DailyDomainCapMet)
        _log.Error("LogNbrStatus: unexpected value = {0}", nbr);
    else if (nbr <= InvalidRequest)
        _log.Error("LogNbrStatus: reason = {0:D}", nbr);
    else
        _log.Warning("LogNbrStatus: reason = {0}", nbr);
}

// Needs at least one bid, and returns a reference into the given list.
const OpenRtb::Bid& DerozevServiceManager::SelectBid(const std::vector<OpenRtb::Bid>& bids) const {
    _log.Info("SelectBid: found {0} bids", bids.size());
    // A single bid is taken whatever its impid.
    if (bids.size() == 1) return bids.front();
    // The text must match the id CreateVideo gives its impression. With bids for "banner" and
    // "video" the second wins; with two for "banner" the first is used, under a warning.
    if (const auto video = std::ranges::find(bids, "video", &OpenRtb::Bid::impid); video != bids.end()) {
        _log.Info("SelectBid: use bid = {0} (preferred video)", video->id);
        return *video;
    }
    _log.Warning("SelectBid: use bid = {0} (unexpected)", bids.front().id);
    return bids.front();
}

Engine::Task<AdOutcome> DerozevServiceManager::OnBannerAdRequestDone(AdResponse response, OpenRtb::Bid bid) {
    CompleteAdResponse ad = CompleteAdResponse::Begin(response);
    ad.StaticAdUrl = bid.ext->imageUrl;
    if (ad.StaticAdUrl.empty()) {
        _log.Error("OnBannerAdRequestDone: no image url");
        co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
    }
    const auto loaded = _pictures.LoadStaticAdWithCache({ad.StaticAdUrl, response.RequestInfo.RequestTimer});
    const TexturePtr picture = co_await loaded;
    // A picture that cannot be loaded is treated like a missing url: an ad without its image is
    // not handed out.
    if (!picture) co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
    ad.AdUnit.StaticAd = StaticAdUnit{SpriteUtils::CreateSpriteFromTexture(picture)};
    const auto completed = Complete(response, bid, ad);
    co_return co_await completed;
}

Engine::Task<AdOutcome> DerozevServiceManager::OnVideoAdRequestDone(AdResponse response, OpenRtb::Bid bid) {
    // The video is described by VAST in adm; only the url found there goes into the ad, and
    // nothing is downloaded at this point.
    const std::optional<VastVideoData> video = VastParser::TryParse(_context, bid.adm);
    if (!video) {
        _log.Error("OnVideoAdRequestDone: unsupported VAST layout");
        co_return AdOutcome(CloseReason::Error_InvalidResponse, response);
    }
    CompleteAdResponse ad = CompleteAdResponse::Begin(response);
    ad.AdUnit.VideoAd = VideoAdUnit{video->Url};
    const auto completed = Complete(response, bid, ad);
    co_return co_await completed;
}

// Last step for both formats, called with the creative already in the ad.
Engine::Task<AdOutcome> DerozevServiceManager::Complete(AdResponse response, OpenRtb::Bid bid,
                                                        CompleteAdResponse ad) {
    const auto looked = _metadataHandler.TryLoadMetadata({bid, response.RequestInfo.RequestTimer});
    const MetadataHandler::Result result = co_await looked;
    const auto* app = std::get_if<AdNetworkAppMetadata>(&result);
    // The result holds either the metadata or the reason why there is none, and that reason
    // becomes the outcome unchanged.
    if (!app) co_return AdOutcome(std::get<CloseReason>(result), response);
    ad.AdUnit.AppMetadata = app->StandardMetadata;
    ad.RedirectUrl = app->RedirectUrl;
    ad.CustomCreativeId = app->CustomCreativeId;
    ad.AppIconUrl = app->AppIconUrl;
    // Validation has made sure that these two urls are not empty; cid and adid are copied
    // unchecked.
    ad.ImpressionUrl = bid.ext->renderUrl;
    ad.ClickUrl = bid.ext->clickUrl;
    ad.AdCompanyId = bid.cid;
    ad.AdUnitId = bid.adid;
    co_return ad;
}

}  // namespace Quenlor::Ostrel
