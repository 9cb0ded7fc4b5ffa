#pragma once

#include <limits>
#include <memory>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Matrix.h"
#include "engine/objects/Component.h"

namespace Engine {

class Renderer;

/// How a graphic reaches the screen: it hands over its meshes, in its object's own space, and the painter
/// knows the place, the opacity and the tint.
class Painter {
public:
    Painter(Engine::Renderer& renderer, const Matrix& place, float opacity, Color tint)
        : Renderer(renderer), Place(place), Opacity(opacity), Tint(tint) {}

    void Draw(const Mesh& mesh, const std::shared_ptr<Texture>& texture, const Material& material) const;

    Engine::Renderer& Renderer;
    Matrix Place;
    float Opacity;
    Color Tint;
};

/// Anything that is drawn: the widgets of a canvas, in the order of the tree, and the things of the world,
/// which are Sortable too. All fields may be set at any time; what is drawn follows with the next frame.
class Graphic : public Component {
public:
    Engine::Color Color;
    /// Its own: changing it changes no other graphic.
    Engine::Material Material;
    /// Whether it catches taps.
    bool RaycastTarget = true;
    /// Takes these margins away from the area that catches taps; negative ones add to it.
    Borders RaycastPadding;

    /// Changes the tint that is laid over the colour, as buttons do; 0 seconds do it at once.
    void CrossFadeColor(Engine::Color tint, float seconds, bool ignoreTimeScale = true);
    void CrossFadeAlpha(float alpha, float seconds, bool ignoreTimeScale = true);
    Engine::Color Tint() const;

    /// The size at which it looks best, for layouts; at most `width` wide where it can choose.
    virtual Vector2 PreferredSize(float /*width*/ = std::numeric_limits<float>::infinity()) const {
        return {};
    }
    void SetNativeSize();
    /// Whether a tap at this point of its own space is meant for it.
    virtual bool Catches(Vector2 point) const;

    /// Hands its meshes to the painter; called for each frame in which it is seen.
    virtual void Paint(const Painter& painter) = 0;

private:
    Engine::Color _fadeFrom = Color::White();
    Engine::Color _fadeTo = Color::White();
    double _fadeStart = 0;
    float _fadeSeconds = 0;
    bool _fadeInRealTime = true;
};

/// A component that takes taps away from the graphics on its object and below it.
class HitFilter {
public:
    virtual ~HitFilter() = default;
    virtual bool Accepts(Vector2 pixel) const = 0;
};

}  // namespace Engine
