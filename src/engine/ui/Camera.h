#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"

namespace Engine {

class Texture;

/// The pixels of the screen: of the window or the picture that is drawn on, or else the size that the device
/// claims to have.
Vector2 ScreenSize();

/// Shows the part of the world around its object, upright, on the screen or on a texture. Cameras draw one
/// after the other, by depth; each sees the world's objects and the canvases that name it. Points of the
/// screen are pixels, (0, 0) being the lower left corner.
class Camera final : public Component {
public:
    /// All that are running, in the order in which they draw.
    static std::vector<Camera*> All();
    /// The camera through which the player sees the world; empty when no running camera is marked as main.
    static Ref<Camera> Main();

    bool IsMain = false;
    /// Half the height of what is seen.
    float OrthographicSize = 5;
    /// The part of the screen that it fills, in shares of it.
    Rect Viewport{0, 0, 1, 1};
    /// Lower ones draw first.
    float Depth = 0;
    /// Without a colour it draws over what is there.
    std::optional<Color> ClearColor = Color::Black();
    /// The object layers that it sees; all of them when not set, none when empty.
    std::optional<std::vector<std::string>> VisibleLayers;
    /// In place of the screen.
    std::shared_ptr<Texture> Target;

    /// The viewport in pixels.
    Rect PixelRect() const;
    /// Width by height of what is seen.
    float Aspect() const;
    /// What is seen of the world.
    Rect WorldRect() const;
    bool Sees(const SceneObject& object) const;

    Vector2 ScreenToWorld(Vector2 pixel) const { return View().Inverse().Apply(pixel); }
    Vector2 WorldToScreen(Vector2 world) const { return View().Apply(world); }
    /// From the world to pixels.
    Matrix View() const;

    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Engine
