#pragma once

#include <functional>

#include "game/common_ui/views/LoadingAnim.h"
#include "game/events/ServiceEvents.h"

namespace Rerorod {

class LoadingAnim;
struct PurchaseStateUpdated;

/// Takes away the overlay that has covered a window since the payment began, and then lets the window go on.
/// A deferred payment is given a little longer, in case it comes through.
inline void CloseOverlayThen(LoadingAnim& overlay, const PurchaseStateUpdated& result,
                             std::function<void()> goOn) {
    if (result.IsDelayed() && overlay.IsRunning()) return overlay.StartDelayedClose(std::move(goOn));
    overlay.Close();
    goOn();
}

}  // namespace Rerorod
