/*
 * Gathers requests for a break until they pause, then tries them by priority, highest first, and
 * stops at the first overlay that shows.
 */
#include "game/screens/ads/AdBreakQueue.h"

#include <algorithm>
#include <utility>

#include "game/screens/ads/BaseAdBreakOverlay.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AdBreakQueue, "Rerorod.Level.UI.AdBreak.AdBreakQueue") {
    type.base<BaseLevelComponent>();
}

void AdBreakQueue::AddAndShow(BaseAdBreakOverlay& overlay) {
    _adBreakOverlays.emplace_back(&overlay);
    // Each request restarts the wait: with requests at 0 and 0.2 seconds, the break is due at 0.5.
    _timer.Reset();
}

void AdBreakQueue::OnFrame() {
    if (!_adBreakOverlays.empty() && _timer.DeltaTick()) ShowOverlay();
}

void AdBreakQueue::ShowOverlay() {
    // Taken out first, so the batch is spent even when an active overlay ends the method on the
    // next line.
    auto overlays = std::exchange(_adBreakOverlays, {});
    if (_lastShown && _lastShown->IsActive()) return;
    // Equal priorities keep the order in which they asked.
    std::ranges::stable_sort(overlays, std::greater(),
                             [](const auto& overlay) { return overlay->Priority(); });
    const auto shown = std::ranges::find_if(overlays, [](const auto& overlay) { return overlay->TryShow(); });
    if (shown != overlays.end()) _lastShown = *shown;
}

}  // namespace Rerorod
