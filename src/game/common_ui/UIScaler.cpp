#include "game/common_ui/UIScaler.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Rerorod {

DESCRIBE_ENUM(ScreenMatchModeType, "Rerorod.Utils.ScreenMatchModeType", MatchWidthOrHeight, Expand, Shrink)

DESCRIBE(UIScaler, "Rerorod.Utils.UIScaler") {
    type.base<Engine::Component>();
    type.member("ReferenceResolution", &UIScaler::ReferenceResolution);
    type.member("ScreenMatchMode", &UIScaler::ScreenMatchMode);
    type.member("MatchWidthOrHeight", &UIScaler::MatchWidthOrHeight);
}

void UIScaler::HandleUiElementScale() {
    const Engine::Ref<Engine::Canvas> canvas = Engine::Canvas::Of(Owner());
    if (!canvas || ReferenceResolution.X <= 0 || ReferenceResolution.Y <= 0) return;
    const Engine::Vector2 size = canvas->RenderingSize();
    float scale = size.X / size.Y * ReferenceResolution.Y / ReferenceResolution.X;
    scale += (1 - scale) * std::clamp(MatchWidthOrHeight, 0.f, 1.f);
    if (ScreenMatchMode == ScreenMatchModeType::Expand) scale = std::max(scale, 1.f);
    if (ScreenMatchMode == ScreenMatchModeType::Shrink) scale = std::min(scale, 1.f);
    ScaleFactor = std::max(scale, 0.01f);
    Owner().Transform.LocalScale = {ScaleFactor, ScaleFactor, 1};
}

}  // namespace Rerorod
