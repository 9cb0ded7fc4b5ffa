#pragma once

#include <functional>

#include "engine/objects/SceneObject.h"
#include "game/common_ui/views/LoadingAnim.h"
#include "game/core/windows/WindowController.h"
#include "game/events/ServiceEvents.h"

namespace Rerorod {

/// Covers the window for a payment that begins. One that is on its way out still hears of payments, but they
/// belong to the window that has taken its place.
inline void OpenOverlay(const WindowController& window, LoadingAnim& overlay) {
    if (window.IsInteractable()) overlay.Owner().SetActive(true);
}

/// Whether a payment's result is for this window to show.
inline bool AnswersPayments(const WindowController& window, const LoadingAnim& overlay) {
    return window.IsInteractable() || overlay.IsRunning();
}

/// Takes away the overlay that has covered a window since the payment began, and then lets the window go on.
/// A deferred payment is given a little longer, in case it comes through.
inline void CloseOverlayThen(LoadingAnim& overlay, const PurchaseStateUpdated& result,
                             std::function<void()> goOn) {
    if (result.IsDelayed() && overlay.IsRunning()) return overlay.StartDelayedClose(std::move(goOn));
    overlay.Close();
    goOn();
}

}  // namespace Rerorod
