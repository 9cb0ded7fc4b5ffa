/*
 * Keeps the bottom edge of its object above the banner by rewriting its lower offset whenever the
 * base class calls Arrange.
 */
#include "game/screens/ads/BannerSafeRectAddon.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BannerSafeRectAddon, "Rerorod.Room.UI.BannerSafeRectAddon") {
    type.base<Engine::Component>();
    type.member("CanvasRootRect", &BannerSafeRectAddon::CanvasRootRect);
}

void BannerSafeRectAddon::Arrange() {
    const float height = IsBannerEnabled() ? GetBannerHeightInUnits(CanvasFor(*this, CanvasRootRect)) : 0;
    Engine::Transform& area = Owner().Transform;
    // Left, right and top offsets are kept; a height of 0 brings the edge back to its anchor.
    area.SetOffsets({area.GetOffsetMin().X, height}, area.GetOffsetMax());
}

}  // namespace Rerorod
