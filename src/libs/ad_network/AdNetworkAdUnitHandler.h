#pragma once

#include "libs/ad_common/IAdUnitHandler.h"
#include "libs/ad_network/NetworkParts.h"

namespace Quenlor::Ostrel {

/// Stands for the network while one of its ads is in the window. An interstitial can be closed after the
/// settings' delay, a rewarded ad after its video, neither with the back key. A tap is told to the exchange,
/// and leads only to the web or a store.
class AdNetworkAdUnitHandler : public IAdUnitHandler {
public:
    /// The callback has the window released.
    AdNetworkAdUnitHandler(NetworkParts& parts, IRequestManager& requestManager, CompleteAdResponse ad,
                           RequestTimer timer, AdFinishCallback onFinish);

    const std::string& RedirectUrl() const {
        return _ad.RedirectUrl.empty() ? _ad.ClickUrl : _ad.RedirectUrl;
    }

    std::optional<float> GetCloseAdButtonShowTimer(const AdUnit& adUnit) override;
    float GetLoadingDelay(const AdUnit&) override { return _timer.Get("full_request_time"); }
    bool IsClosableByBackButton(const AdUnit&) override { return false; }
    void OpenAdUrl(const AdUnit& adUnit) override;
    void OnClose(const AdUnit& adUnit, CloseReason reason) override;
    void Release() override { _log.Info("Release"); }

private:
    void Open(const std::string& url) const;

    NetworkParts& _parts;
    /// The window may let go of its handler when the network is gone.
    const QL::LogCallback _logCallback;
    const QL::PrefixedLog _log{_logCallback, "AdNetworkAdUnitHandler"};
    IRequestManager& _requestManager;
    const CompleteAdResponse _ad;
    const RequestTimer _timer;
    const AdFinishCallback _onFinish;
    bool _isClicked = false;
    bool _isClosed = false;
};

}  // namespace Quenlor::Ostrel
