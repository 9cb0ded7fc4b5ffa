#pragma once

#include <memory>

#include "engine/math/Rect.h"

namespace Engine {

class Texture;
enum class PixelFormat;

/// What the graphics driver keeps of textures, for the renderer. A large texture has one of its own. Small
/// ones share a page: so the driver draws any number of them in one call, and looks each pixel up only once,
/// which counts most where the processor does the drawing. A page lives as long as one of its pictures.
class DeviceTexture {
public:
    /// A texture's place, in texture coordinates.
    struct Place {
        std::shared_ptr<DeviceTexture> Texture;
        Rect Part{0, 0, 1, 1};
    };
    struct Area {
        int Left = 0, Top = 0, Right = 0, Bottom = 0;
    };

    static Place Reserve(int width, int height, PixelFormat format);
    static Place ReserveTarget(int width, int height);
    DeviceTexture(const DeviceTexture&) = delete;
    ~DeviceTexture();

    /// False once the device for which it was made is gone.
    bool IsAlive() const;
    Vector2 Size() const { return {static_cast<float>(_width), static_cast<float>(_height)}; }
    /// Copies what has changed of a distance field, and all of any other picture.
    void Write(const Rect& part, const Texture& source, Area changed);
    unsigned Id() const { return _id; }
    /// Only of a target.
    unsigned Framebuffer() const { return _framebuffer; }

private:
    enum class Kind { Single, Page, Target };

    DeviceTexture(int width, int height, PixelFormat format, Kind kind);
    bool FindRoom(int width, int height);

    int _width;
    int _height;
    Kind _kind;
    int _generation;
    int _halvings = 0;  // smaller copies, for when it is drawn small
    unsigned _id = 0;
    unsigned _framebuffer = 0;

    // Pages fill up in rows; the next free place.
    int _left = 0;
    int _bottom = 0;
    int _rowHeight = 0;
};

}  // namespace Engine
