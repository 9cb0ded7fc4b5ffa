#pragma once

#include <memory>
#include <optional>

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"

namespace Engine {

class GraphicsDevice;
class Texture;

/// Draws meshes, each over the ones before it. Neighbours with equal materials reach the graphics driver as
/// one call, whatever their textures; a mesh also joins an earlier call when nothing drawn in between lies
/// under it. (Where the processor draws, textures that seldom take turns get a call each.) Work is done in
/// passes, one for each camera: Begin, any number of drawings, End. On a device that cannot draw every call
/// returns at once.
class Renderer {
public:
    struct Pass {
        /// Null is the screen.
        std::shared_ptr<Texture> Target{};
        /// Without a colour the pass draws over what is there.
        std::optional<Color> ClearColor{};
        /// The part of the target that is cleared and drawn on, in pixels; all of it when empty.
        Rect Viewport{};
        /// From the scene's space to pixels of the target, (0, 0) being its lower left corner.
        Matrix View{};
    };
    struct Counters {
        int DrawCalls = 0;
        int Triangles = 0;
    };
    /// Hears what would be drawn.
    class Listener {
    public:
        virtual void OnBegin(const Pass& pass) = 0;
        virtual void OnClip(const std::optional<Rect>& area) = 0;
        virtual void OnDraw(const Mesh& mesh, const Matrix& place, Texture* texture, const Material& material,
                            Color tint) = 0;
        virtual void OnBlur(float strength, Color tint, Color additive) = 0;

    protected:
        ~Listener() = default;
    };

    /// The device must outlive it.
    explicit Renderer(GraphicsDevice& device);
    Renderer(const Renderer&) = delete;
    ~Renderer();

    /// Draws a little of every kind on the screen, before the first frame. Drivers compile their programs on
    /// first use, and that must not be when a window slides in.
    void WarmUp();

    void Begin(const Pass& pass);
    /// From here on only this rectangle of the scene's space is drawn on. An empty `area` lifts the limit.
    void SetClip(const std::optional<Rect>& area);
    /// `place` leads from the mesh's space to the scene's. Without a texture the corner colours fill the
    /// mesh. The tint multiplies them.
    void Draw(const Mesh& mesh, const Matrix& place, const std::shared_ptr<Texture>& texture,
              const Material& material = Material::Plain(), Color tint = Color::White());
    /// Blurs all that this pass's target shows inside the viewport. Strength runs from 0 to 1; the blurred
    /// picture is multiplied by `tint`, then `additive` is added by its opacity.
    void Blur(float strength, Color tint = Color::White(), Color additive = Color::Clear());
    void End();

    /// Counted on and on; set to {} to begin anew.
    Counters Counted;
    /// While there is one, it gets every call in the device's place.
    Listener* Diverted = nullptr;

private:
    struct Implementation;
    std::unique_ptr<Implementation> _implementation;
};

}  // namespace Engine
