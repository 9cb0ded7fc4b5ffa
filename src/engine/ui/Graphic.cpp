/*
 * Holds what graphics have in common: a tint that fades, the area that catches taps, and the
 * painter that joins place, opacity and tint for the renderer. A fade is stored as two colours, a
 * start and a length, and Tint() works out the present mix when asked, so nothing has to advance
 * it.
 */
#include "engine/ui/Graphic.h"

#include <algorithm>

#include "engine/graphics/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(Graphic, "Engine.Graphic") {
    type.base<Component>();
    type.member("Color", &Graphic::Color);
    type.member("Material", &Graphic::Material);
    type.member("RaycastTarget", &Graphic::RaycastTarget);
    type.member("RaycastPadding", &Graphic::RaycastPadding);
}

void Painter::Draw(const Mesh& mesh, const std::shared_ptr<Texture>& texture,
                   const Material& material) const {
    // The alphas multiply: opacity 0.5 under a tint alpha of 0.5 draws at 0.25.
    const Color opacity = Color::White().WithAlpha(Opacity * Tint.A), tint = Tint.WithAlpha(1);
    if (material.Shader() != Shader::Text || tint == Color::White())
        return Renderer.Draw(mesh, Place, texture, material, tint * opacity);
    // Outlines of letters don't follow the colours of the corners.
    Material tinted = material;
    tinted.SetColor("_Color", material.GetColor("_Color") * tint);
    Renderer.Draw(mesh, Place, texture, tinted, opacity);
}

void Graphic::CrossFadeColor(Engine::Color tint, float seconds, bool ignoreTimeScale) {
    // Reads the running fade before the lines below overwrite it, so that a new one goes on from
    // the colour now shown.
    _fadeFrom = seconds > 0 ? Tint() : tint;
    _fadeTo = tint;
    _fadeSeconds = seconds;
    _fadeInRealTime = ignoreTimeScale;
    if (seconds > 0) _fadeStart = ignoreTimeScale ? Clock::Get().RealTime : Clock::Get().GameTime;
}

void Graphic::CrossFadeAlpha(float alpha, float seconds, bool ignoreTimeScale) {
    // Takes the colour that the last fade aims at, not its present mix.
    CrossFadeColor(_fadeTo.WithAlpha(alpha), seconds, ignoreTimeScale);
}

Color Graphic::Tint() const {
    if (_fadeSeconds <= 0) return _fadeTo;
    const double now = _fadeInRealTime ? Clock::Get().RealTime : Clock::Get().GameTime;
    // Half a second into a fade of two, the share is 0.25; later the clamp holds it at the target.
    const auto share = static_cast<float>((now - _fadeStart) / _fadeSeconds);
    return Lerp(_fadeFrom, _fadeTo, std::clamp(share, 0.f, 1.f));
}

void Graphic::SetNativeSize() {
    Owner().Transform.SetSize(PreferredSize());
}

bool Graphic::Catches(Vector2 point) const {
    const Rect rect = Owner().Transform.GetRect();
    const Borders& padding = RaycastPadding;
    return Rect{rect.X + padding.Left, rect.Y + padding.Bottom, rect.Width - padding.Left - padding.Right,
                rect.Height - padding.Bottom - padding.Top}
        .Contains(point);
}

}  // namespace Engine
