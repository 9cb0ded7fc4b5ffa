#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

/// Tweens of opacity, from what it is when they start.
namespace Engine {

inline Tween FadeTo(CanvasGroup& group, float alpha, double seconds) {
    return TweenTo(group, &CanvasGroup::Alpha, alpha, seconds);
}

inline Tween FadeTo(Graphic& graphic, float alpha, double seconds) {
    return TweenTo<float>(
        &graphic, [&graphic] { return graphic.Color.A; },
        [&graphic](float value) { graphic.Color.A = value; }, alpha, seconds);
}

}  // namespace Engine
