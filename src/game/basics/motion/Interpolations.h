/*
 * Easing curves as pure functions of a progress t, where a higher power bends the curve more.
 */
#pragma once

#include <algorithm>
#include <cmath>

namespace Rerorod {

/// Easing formulas for those who move something by hand.
struct Interpolations {
    static float Flip(float x) { return 1 - x; }
    static float Linear(float t, int32_t pow) { return static_cast<float>(pow) * t; }
    static float EaseIn(float t, int32_t pow) { return std::pow(t, static_cast<float>(pow)); }
    // EaseIn turned round at both ends: for t 0.5 and power 2 it gives 1 - 0.25 = 0.75.
    static float EaseOut(float t, int32_t pow) { return Flip(EaseIn(Flip(t), pow)); }
    static float EaseInOut(float t, int32_t pow) {
        // Shifts from the one curve to the other as t grows. Only the weight is clamped, not the t
        // given to the curves.
        return std::lerp(EaseIn(t, pow), EaseOut(t, pow), std::clamp(t, 0.0f, 1.0f));
    }
};

}  // namespace Rerorod
