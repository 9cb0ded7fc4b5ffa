/*
 * Adds a timed ad to the base overlay, with no click needed.
 */
#include "game/screens/ads/AdBreakV1Overlay.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AdBreakV1Overlay, "Rerorod.Level.UI.AdBreak.V1.AdBreakV1Overlay") {
    type.base<BaseAdBreakOverlay>();
    type.member("IdleDuration", &AdBreakV1Overlay::IdleDuration);
}

bool AdBreakV1Overlay::TryShow() {
    if (!BaseAdBreakOverlay::TryShow()) return false;
    // Queued only once the base has agreed to show; a refusal leaves the sequence without an ad.
    _sequence.AppendInterval(IdleDuration).AppendCallback([this] { ShowAd(); });
    return true;
}

}  // namespace Rerorod
