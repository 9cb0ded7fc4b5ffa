/*
 * Sizes and places a scroll thumb each late frame through its vertical anchors, from the heights
 * of the content and of its parent.
 */
#include "game/common_ui/views/ScrollThumb.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/ScrollView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ScrollThumb, "Rerorod.Common.UI.ScrollThumb") {
    type.base<Engine::Component>();
    type.member("View", &ScrollThumb::View);
    type.member("Image", &ScrollThumb::Image);
}

void ScrollThumb::OnLateFrame() {
    const float visible = View->Content->Parent()->Transform.GetSize().Y;
    const float whole = View->Content->Transform.GetSize().Y;
    Image->SetEnabled(whole > visible);
    // Also keeps a content of height 0 out of the divisions below.
    if (whole <= visible) return;
    Engine::Transform& thumb = Image->Owner().Transform;
    // With 300 of 1200 in view the thumb covers 0.25 and starts between 0 and 0.75. The clamp
    // keeps it inside its parent when the view is scrolled past an end.
    thumb.AnchorMin.Y = std::clamp(View->GetNormalizedPosition().Y, 0.0f, 1.0f) * (1 - visible / whole);
    thumb.AnchorMax.Y = thumb.AnchorMin.Y + visible / whole;
}

}  // namespace Rerorod
