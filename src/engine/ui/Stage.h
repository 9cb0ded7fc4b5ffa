#pragma once

#include <optional>
#include <string>
#include <utility>

#include "engine/graphics/Renderer.h"
#include "engine/ui/DrawList.h"

namespace Engine {

/// Draws the world in each of its frames: what the cameras see, one after the other, then the canvases that
/// lie over them. A frame that would look like the last one is not drawn. Whoever owns the screen presents
/// it.
class Stage {
public:
    Stage(World& world, GraphicsDevice& device);
    Stage(const Stage&) = delete;
    ~Stage();
    /// The youngest; null while nothing is drawn.
    static Stage* Current() { return _current; }

    void Draw();
    /// False when the screen shows the right picture already, and there is nothing to present.
    bool HasDrawn() const { return _hasDrawn; }
    /// For those who draw over the world in this frame.
    Engine::Renderer& Overlay();
    /// Tells the listener what the last frame consists of.
    void Paint(Engine::Renderer::Listener& listener);

    Engine::Renderer Renderer;

private:
    void Paint();

    static inline Stage* _current = nullptr;
    Stage* const _previous = std::exchange(_current, this);
    World& _world;
    GraphicsDevice& _device;
    DrawList _list;
    std::optional<uint64_t> _shown;  // the picture's fingerprint
    bool _hasDrawn = false;
};

/// A picture of the world as it would look on a screen of that size, after one more frame that takes no time.
/// Without a display too.
void RenderToPng(World& world, const std::string& path, int width, int height);

}  // namespace Engine
