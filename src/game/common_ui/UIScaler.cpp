/*
 * Scales a widget by comparing the canvas's proportions with those of a reference resolution. The
 * scale is worked out anew when the component is enabled and on every late frame, so it follows a
 * change of the canvas.
 */
#include "game/common_ui/UIScaler.h"

#include <algorithm>
#include <cmath>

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

void UIScaler::SetScaleFactor(float value) {
    ScaleFactor = std::max(value, 0.01f);
}

void UIScaler::SetReferenceResolution(Engine::Vector2 value) {
    constexpr float Least = 0.00001f;
    // The sign is kept: 0 becomes 0.00001 and -0.000001 becomes -0.00001. A negative side is still
    // no use for scaling, which then leaves the widget alone.
    const auto keepFromZero = [](float side) {
        return std::abs(side) >= Least ? side : side < 0 ? -Least : Least;
    };
    ReferenceResolution = {keepFromZero(value.X), keepFromZero(value.Y)};
}

void UIScaler::HandleUiElementScale() {
    const Engine::Ref<Engine::Canvas> canvas = Engine::Canvas::Of(Owner());
    if (!canvas || ReferenceResolution.X <= 0 || ReferenceResolution.Y <= 0) return;
    const Engine::Vector2 size = canvas->RenderingSize();
    // With the reference of 800 by 600, a canvas of 1600 by 600 gives 2.67 * 0.75 = 2.
    float scale = size.X / size.Y * ReferenceResolution.Y / ReferenceResolution.X;
    // Moves the scale towards 1 by the share: 2 with a share of 0.5 becomes 1.5.
    scale += (1 - scale) * std::clamp(MatchWidthOrHeight, 0.f, 1.f);
    // The limits come after the blending: a scale of 0.5 becomes 1 with Expand and stays 0.5 with
    // Shrink.
    if (ScreenMatchMode == ScreenMatchModeType::Expand) scale = std::max(scale, 1.f);
    if (ScreenMatchMode == ScreenMatchModeType::Shrink) scale = std::min(scale, 1.f);
    SetScaleFactor(scale);
    Owner().Transform.LocalScale = {ScaleFactor, ScaleFactor, 1};
}

}  // namespace Rerorod
