#pragma once

#include "game/core/ads/AdPlacementType.h"
#include "game/screens/ads/BaseAdBreakOverlay.h"

namespace Rerorod {

/// Waits a moment, and then shows an interstitial by itself.
class AdBreakV1Overlay : public BaseAdBreakOverlay {
public:
    float IdleDuration = 1;

    int32_t Priority() const override { return 1; }
    bool TryShow() override;

private:
    AdPlacementType Placement() const override { return AdPlacementType::InterstitialAdBreak; }
};

}  // namespace Rerorod
