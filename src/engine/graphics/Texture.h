#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/DeviceTexture.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"

namespace Engine {

/// Four bytes a pixel: red, green, blue and opacity, not premultiplied. Or one, as distance fields have it.
enum class PixelFormat { Rgba = 4, Single = 1 };

/// A picture for drawing. Its pixels stay in memory, so it can be read, measured and saved without a screen;
/// the graphics device gets its copy when the picture is first drawn, and again after a change. Pixels are
/// counted from the upper left corner, row by row, as picture files do; texture coordinates run from (0, 0)
/// at the lower left to (1, 1), as everything that is drawn does. A picture made from SVG keeps its natural
/// size; it is drawn when it first appears, as fine as it is seen, and anew when it grows, unless it says
/// that it has no edges to keep sharp: data-soft="true".
class Texture {
public:
    /// Clear (all zero) without pixels.
    Texture(int width, int height, PixelFormat format = PixelFormat::Rgba, std::vector<uint8_t> pixels = {});
    Texture(const Texture&) = delete;

    /// From the bytes of a PNG, JPEG or SVG file. Throws FormatException when they are no whole picture.
    static std::shared_ptr<Texture> Decode(std::string_view file);
    /// A picture that a renderer draws on.
    static std::shared_ptr<Texture> RenderTarget(int width, int height);
    /// What is seen in place of a picture that is missing or broken.
    static std::shared_ptr<Texture> Substitute();

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vector2 Size() const { return {static_cast<float>(_width), static_cast<float>(_height)}; }
    PixelFormat Format() const { return _format; }

    /// On a render target this waits for the drawing to end and copies it back.
    const std::vector<uint8_t>& Pixels() const;
    Color Pixel(int x, int y) const;
    std::string EncodePng() const;

    /// Replaces a rectangle, whose pixels follow each other without gaps. Many changes between two frames are
    /// handed to the graphics device as one.
    void Update(int x, int y, int width, int height, const uint8_t* pixels);
    /// Leaves a clear picture of the new size.
    void Resize(int width, int height);

    // What follows is for the renderer.

    /// The graphics driver's copy, brought up to date. `detail` tells how many screen pixels one pixel of the
    /// picture covers.
    const DeviceTexture::Place& Prepare(float detail = 1);
    unsigned Framebuffer() { return Prepare().Texture->Framebuffer(); }
    /// Changes with the pixels, and is never that of another texture.
    uint64_t Revision() const { return _revision; }
    bool IsOpaque() const;
    bool IsScalable() const { return !_svg.empty(); }
    /// What a frame buffer shows, in the layout of Pixels.
    static std::vector<uint8_t> ReadFramebuffer(unsigned framebuffer, int width, int height);

private:
    static std::shared_ptr<Texture> Rasterize(const std::string& svg, int width, int height);
    static uint64_t NextRevision();
    void Refine(float detail);
    bool IsOnDevice() const { return _place.Texture && _place.Texture->IsAlive(); }

    int _width;
    int _height;
    PixelFormat _format;
    bool _isTarget = false;
    mutable std::vector<uint8_t> _pixels;

    uint64_t _revision = NextRevision();
    mutable uint64_t _revisionOfOpacity = 0;
    mutable bool _isOpaque = false;

    std::string _svg;
    float _detail = 0;  // at which it was last drawn
    DeviceTexture::Place _place;
    DeviceTexture::Area _changed;
};

}  // namespace Engine
