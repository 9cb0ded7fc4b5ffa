/*
 * Places a frame along the bottom of its parent, as high as the banner with its margins, and shows
 * it only while the banner is enabled.
 */
#include "game/screens/ads/RuntimeBannerView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RuntimeBannerView, "Rerorod.Room.UI.RuntimeBannerView") {
    type.base<Engine::Component>();
    type.member("ViewRoot", &RuntimeBannerView::ViewRoot);
    type.member("CanvasTransform", &RuntimeBannerView::CanvasTransform);
}

void RuntimeBannerView::OnStart() {
    BaseBannerView::OnStart();
    // Arranges at once as well; the base class does so only at the frame's end.
    Arrange();
}

void RuntimeBannerView::Arrange() {
    Engine::Transform& frame = ViewRoot->Transform;
    // Pivot at the top edge, so the y position below sets the frame's top.
    frame.Pivot = {0.5f, 1};
    frame.AnchorMin = {0, 0};
    frame.AnchorMax = {1, 0};
    frame.AnchoredPosition = {0, GetBannerHeightInUnits(CanvasFor(*this, CanvasTransform))};
    ViewRoot->SetActive(IsBannerEnabled());
}

}  // namespace Rerorod
