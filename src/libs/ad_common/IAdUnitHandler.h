#pragma once

#include "libs/ad_common/AdUnit.h"
#include "libs/ad_common/CloseReason.h"

namespace Quenlor {

/// Stands for whoever shows an ad, for as long as that ad is in the window.
class IAdUnitHandler {
public:
    virtual ~IAdUnitHandler() = default;

    /// Seconds until the ad can be closed; nothing when that is the length of its video.
    virtual std::optional<float> GetCloseAdButtonShowTimer(const AdUnit& adUnit) = 0;
    /// Seconds that the player has waited already, which are taken off that length.
    virtual float GetLoadingDelay(const AdUnit& adUnit) = 0;
    virtual bool IsClosableByBackButton(const AdUnit& adUnit) = 0;

    /// The player has tapped the ad. The window stays open.
    virtual void OpenAdUrl(const AdUnit& adUnit) = 0;
    /// The window never closes by itself: the handler has the manager release it, and reports the result.
    /// Handler and ad unit stay alive throughout this call.
    virtual void OnClose(const AdUnit& adUnit, CloseReason reason) = 0;
    /// The window has let go of the ad.
    virtual void Release() = 0;
};

}  // namespace Quenlor
