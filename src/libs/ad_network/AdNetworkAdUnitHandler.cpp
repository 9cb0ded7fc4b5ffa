/*
 * Acts for one ad of the network: it says how long the close button waits, opens the ad's link,
 * and reports how the ad ended. A click is remembered until OnClose, which passes it to the finish
 * callback and to analytics. _isClosed is not reset here, so each ad needs a handler of its own.
 */
#include "libs/ad_network/AdNetworkAdUnitHandler.h"

#include <utility>

#include "engine/net/Links.h"
#include "libs/ad_network/LogUtility.h"

namespace Quenlor::Ostrel {

AdNetworkAdUnitHandler::AdNetworkAdUnitHandler(NetworkParts& parts, IRequestManager& requestManager,
                                               CompleteAdResponse ad, RequestTimer timer,
                                               AdFinishCallback onFinish)
    : _parts(parts),
      _logCallback(parts.Context.Common.LogCallback),
      _requestManager(requestManager),
      _ad(std::move(ad)),
      _timer(std::move(timer)),
      _onFinish(std::move(onFinish)) {}

std::optional<float> AdNetworkAdUnitHandler::GetCloseAdButtonShowTimer(const AdUnit& adUnit) {
    // A picture has no length that could end the wait, so as a rewarded ad it is timed like an interstitial.
    if (_ad.IsRewardedAd && !adUnit.StaticAd) return {};
    return _parts.Context.Settings.InterstitialCloseButtonShowDelay;
}

void AdNetworkAdUnitHandler::OpenAdUrl(const AdUnit&) {
    _log.Info("OpenAdUrl: started (redirectUrl = '{0}', clickTrackUrl = '{1}')", WithoutQuery(RedirectUrl()),
              WithoutQuery(_ad.ClickUrl));
    // The click counts even if the link is refused below.
    _isClicked = true;
    // When both addresses are the same, opening the link already calls the tracking address, and a
    // request would call it twice.
    if (!_ad.ClickUrl.empty() && _ad.ClickUrl != RedirectUrl()) {
        _log.Info("OpenAdUrl: RequestManager.SendClickTrackingRequest = '{0}'", WithoutQuery(_ad.ClickUrl));
        _requestManager.SendClickTrackingRequest(_ad.ClickUrl);
    }
    if (Engine::LeadsToWebOrStore(RedirectUrl()))
        Open(RedirectUrl());
    else
        _log.Error("OpenAdUrl: refused to open '{0}'", WithoutQuery(RedirectUrl()));
    _log.Info("OpenAdUrl: finished");
}

void AdNetworkAdUnitHandler::Open(const std::string& url) const {
    const auto& customMethod = _parts.Context.Settings.CustomOpenUrlMethod;
    if (!customMethod) {
        _log.Info("OpenAdUrl: open '{0}'", WithoutQuery(url));
        return Engine::Device::Shared().OpenUrl(url);
    }
    _log.Info("OpenAdUrl: use CustomOpenUrlMethod = '{0}'", WithoutQuery(url));
    // An exception from the custom method is reported and ends here, so that it does not reach the
    // button's click.
    try {
        customMethod(url);
        _log.Info("OpenAdUrl: CustomOpenUrlMethod finished");
    } catch (...) {
        _log.Error("OpenAdUrl: CustomOpenUrlMethod exception = '{0}'", _parts.Context.ReportCaught());
    }
}

void AdNetworkAdUnitHandler::OnClose(const AdUnit& adUnit, CloseReason reason) {
    _log.Info("OnClose");
    // The close button, the back key and a video error can each ask to close; the first reason
    // wins. The mark is set before _onFinish, so a close from inside that callback is ignored.
    if (std::exchange(_isClosed, true)) return;
    const AdData data{.AdType = _ad.AdType,
                      .PlacementName = _ad.PlacementName,
                      .CompanyId = _ad.AdCompanyId,
                      .AdSetId = _ad.AdUnitId,
                      .CreativeType = adUnit.CreativeType(),
                      .IsClicked = _isClicked};
    // The callback may make the window let go of this handler, yet members are used afterwards.
    // The copies that the window and its controls hold during the call keep handler and ad alive.
    _onFinish(reason, data);
    if (WasShown(reason))
        _parts.Analytics.SendAdWatchedEvent(_ad, _isClicked, _timer);
    else
        _parts.Analytics.SendAdFailedEvent(reason, data, {.FromCache = _ad.IsCached}, _timer);
}

}  // namespace Quenlor::Ostrel
