/*
 * Routes a booster to its normal or its inactive picture; both setups are virtual, so a derived
 * view can restyle either state without changing SetupView.
 */
#include "game/screens/boosters/BoosterView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterView, "Rerorod.Behaviour.BoosterView") {
    BoosterView::Describe(type);
}

void BoosterView::SetupInactiveView(BoosterType type) {
    const BoosterAsset* asset = GetAssetByType(type);
    // A type without an asset passes a null sprite.
    SetupSprite(asset ? asset->InactiveSprite : nullptr, SetNativeSize);
}

void BoosterView::SetupView(BoosterType type, bool isActive) {
    if (isActive)
        SetupDefaultView(type);
    else
        SetupInactiveView(type);
}

}  // namespace Rerorod
