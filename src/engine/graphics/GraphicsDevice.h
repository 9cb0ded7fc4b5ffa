#pragma once

#include <memory>
#include <string>

#include "engine/math/Vector.h"

struct SDL_Window;

namespace Engine {

class Texture;

/// What the game draws on: a window, a screen-sized picture in memory that needs no display, or nothing at
/// all. All three answer alike, so the game never asks which one it has; without one, textures and sprites
/// still load and know their sizes, and drawing is skipped. One device lives at a time, and only the main
/// thread uses it. Input events are read elsewhere: the sizes given here are always the present ones, no
/// event keeps them fresh.
class GraphicsDevice {
public:
    /// It is as much smaller as it must be to fit the display. Throws NotSupportedException when there is no
    /// display, or none that can draw.
    static std::unique_ptr<GraphicsDevice> OpenWindow(const std::string& title, int width, int height);
    /// Throws NotSupportedException when no driver can draw without a display.
    static std::unique_ptr<GraphicsDevice> OpenOffscreen(int width, int height);
    static std::unique_ptr<GraphicsDevice> OpenNull(int width, int height);
    /// Null while there is none.
    static GraphicsDevice* Current();

    GraphicsDevice(const GraphicsDevice&) = delete;
    virtual ~GraphicsDevice();

    bool CanDraw() const { return _canDraw; }
    /// The pixels that are drawn on: on a dense display more than the units in which the window is measured.
    virtual Vector2 Size() const = 0;
    /// In the units of the window; a picture in memory becomes exactly that many pixels wide and high.
    virtual void Resize(int width, int height) = 0;
    /// From a window's own point, Y downwards as input events give it, to a pixel, Y upwards.
    virtual Vector2 ToPixel(Vector2 point) const;
    virtual void SetIcon(const Texture&) {}
    /// Nobody can see it.
    virtual bool IsHidden() const { return false; }
    /// For the cursor, text input and the like; null without a window.
    virtual SDL_Window* Window() const { return nullptr; }

    /// What was drawn since the last Present, as a picture that can be read and saved.
    virtual std::shared_ptr<Texture> Screenshot() const;
    /// Shows the finished frame.
    virtual void Present() {}

    /// The frame buffer that stands for the screen, for the renderer.
    virtual unsigned Framebuffer() const { return 0; }

    /// Another number for each device of this run that can draw, 0 while there is none: textures and buffers
    /// made for one are lost with it.
    static int Generation();

    /// How often the system has asked for the picture anew.
    int Exposures = 0;

protected:
    explicit GraphicsDevice(bool canDraw);

private:
    bool _canDraw;
};

}  // namespace Engine
