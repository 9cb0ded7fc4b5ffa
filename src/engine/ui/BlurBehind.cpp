/*
 * Turns the component's strength and colours into a single blur call, in which one share weakens
 * all three.
 */
#include "engine/ui/BlurBehind.h"

#include "engine/graphics/Renderer.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(BlurBehind, "Engine.BlurBehind") {
    type.base<Graphic>();
    type.member("Strength", &BlurBehind::Strength);
    type.member("AdditiveColor", &BlurBehind::AdditiveColor);
}

void BlurBehind::Paint(const Painter& painter) {
    // With opacity 0.5, a tint of alpha 1 and a Color of alpha 0.5 the share is 0.25: a quarter of
    // Strength, and a multiplying colour only a quarter of the way from white, which changes
    // nothing.
    const float share = painter.Opacity * painter.Tint.A * Color.A;
    const Engine::Color added = AdditiveColor.WithAlpha(AdditiveColor.A * share);
    painter.Renderer.Blur(Strength * share, Lerp(Engine::Color::White(), Color, share), added);
}

}  // namespace Engine
