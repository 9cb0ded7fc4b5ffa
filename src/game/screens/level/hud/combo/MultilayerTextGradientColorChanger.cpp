/*
 * Gives one gradient layer of several texts a common hue, which moves on with each call. The
 * corners keep their own brightness and strength, so the gradient itself survives.
 */
#include "game/screens/level/hud/combo/MultilayerTextGradientColorChanger.h"

#include <algorithm>
#include <cmath>

#include "game/common_ui/MultilayerText.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MultilayerTextGradientColorChanger, "Rerorod.Kitchen.UI.MultilayerTextGradientColorChanger") {
    type.base<Engine::Component>();
    type.member("HueChangeOffset", &MultilayerTextGradientColorChanger::HueChangeOffset);
    type.member("GradientLayer", &MultilayerTextGradientColorChanger::GradientLayer);
    type.member("Texts", &MultilayerTextGradientColorChanger::Texts);
}

void MultilayerTextGradientColorChanger::SetTextColor(bool reset) {
    // The default offset of -20 is subtracted, so the hue rises: 0, 20, 40 and so on.
    _hue = reset ? 0 : _hue - HueChangeOffset;
    // Brings the hue into the range from 0 up to 360, from below as well: -20 becomes 340.
    // ShiftHue relies on this, as fmod would keep a negative sign.
    _hue -= std::floor(_hue / 360) * 360;
    for (const auto& text : Texts) ApplyColor(*text, _hue, GradientLayer);
}

void MultilayerTextGradientColorChanger::ApplyColor(MultilayerText& text, float hue, int32_t layer) {
    auto& gradient = text.Layers.at(static_cast<size_t>(layer)).Face.Gradient;
    if (!gradient) return;
    for (Engine::Color* corner :
         {&gradient->TopLeft, &gradient->TopRight, &gradient->BottomLeft, &gradient->BottomRight})
        *corner = ShiftHue(*corner, hue);
}

// Only the highest and lowest channels of the old colour count, so repeated calls do not drift and
// grey stays grey. Pure red at hue 120 gives channels of 0, 1 and 0, which is green.
Engine::Color MultilayerTextGradientColorChanger::ShiftHue(Engine::Color color, float hue) {
    const float high = std::max({color.R, color.G, color.B}), low = std::min({color.R, color.G, color.B});
    const auto channel = [&](float sixthsAhead) {
        const float sixths = std::fmod(sixthsAhead + hue / 60, 6.0f);
        return high - (high - low) * std::clamp(std::min(sixths, 4 - sixths), 0.0f, 1.0f);
    };
    return {channel(5), channel(3), channel(1), 1};
}

}  // namespace Rerorod
