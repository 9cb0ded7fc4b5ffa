/*
 * Puts pictures into OpenGL textures. Small colour pictures share pages, while large ones,
 * distance fields and render targets get a texture each. Reserve picks the place and returns the
 * texture with the picture's part of it; Write later cuts the pixels out, adds the margin on a
 * page, and uploads them with their smaller levels. A page is filled row by row from a cursor that
 * FindRoom and Reserve move together. Textures remember the device generation they were made in
 * and count as dead in any other.
 */
#include "engine/graphics/DeviceTexture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/ShaderProgram.h"
#include "engine/graphics/Texture.h"

namespace Engine {

namespace {

constexpr int PageSize = 1024;
constexpr int LargestOnPage = 256;
// A picture's edge is repeated around it, so that its neighbours don't shine through when it is drawn small.
// Three halvings shrink this margin to a single pixel.
constexpr int Margin = 8;
constexpr int PageHalvings = 3;

// Up to the next multiple of Margin: 30 becomes 32. Places on a page then start at multiples of 8,
// which three halvings still divide evenly.
int RoundUp(int length) {
    return (length + Margin - 1) / Margin * Margin;
}

/// Pixels as the driver takes them: premultiplied, the lowest row first.
struct Block {
    int Width, Height;
    size_t PixelSize = 4;
    // Uses the members above, so it must stay below them.
    std::vector<uint8_t> Bytes = std::vector<uint8_t>(PixelSize * Width * Height);

    uint8_t* At(int x, int y) { return &Bytes[(static_cast<size_t>(y) * Width + x) * PixelSize]; }

    void Upload(int level, int left, int bottom) const {
        // Rows lie without gaps. With the default alignment of 4, a one-byte row of 5 pixels would
        // be read as 8 bytes.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, level, left, bottom, Width, Height, PixelSize == 1 ? GL_RED : GL_RGBA,
                        GL_UNSIGNED_BYTE, Bytes.data());
    }
};

Block CutOut(const Texture& source, DeviceTexture::Area area) {
    // The format's numeric value serves as the bytes per pixel.
    Block block{area.Right - area.Left, area.Bottom - area.Top, static_cast<size_t>(source.Format())};
    const size_t rowSize = block.Width * block.PixelSize;
    for (int y = 0; y < block.Height; ++y) {
        // The source has its top row first, so the block's row 0 is the area's last.
        const size_t first = static_cast<size_t>(area.Bottom - 1 - y) * source.Width() + area.Left;
        std::copy_n(&source.Pixels()[first * block.PixelSize], rowSize, block.At(0, y));
    }
    if (source.Format() != PixelFormat::Rgba) return block;
    for (uint8_t *pixel = block.Bytes.data(), *end = pixel + block.Bytes.size(); pixel != end; pixel += 4) {
        if (pixel[3] == 255) continue;
        // Rounds to nearest: 200 at alpha 128 becomes (25600 + 127) / 255 = 100.
        for (int i = 0; i < 3; ++i) pixel[i] = static_cast<uint8_t>((pixel[i] * pixel[3] + 127) / 255);
    }
    return block;
}

// A picture of 30 by 20 gives a block of 48 by 40. Clamping repeats the edge pixels in the margin
// and also in the pixels gained by rounding up.
Block WithMargin(Block picture) {
    Block block{RoundUp(picture.Width) + 2 * Margin, RoundUp(picture.Height) + 2 * Margin};
    for (int y = 0; y < block.Height; ++y) {
        const int row = std::clamp(y - Margin, 0, picture.Height - 1);
        for (int x = 0; x < block.Width; ++x)
            std::copy_n(picture.At(std::clamp(x - Margin, 0, picture.Width - 1), row), 4, block.At(x, y));
    }
    return block;
}

// Each pixel is the rounded mean of four. As colours are premultiplied, transparent pixels add no
// colour of their own. An odd last row or column is dropped, as in the level sizes of OpenGL.
Block Halve(Block whole) {
    Block half{whole.Width / 2, whole.Height / 2};
    for (int y = 0; y < half.Height; ++y) {
        const uint8_t *low = whole.At(0, 2 * y), *high = whole.At(0, 2 * y + 1);
        uint8_t* pixel = half.At(0, y);
        for (int x = 0; x < half.Width; ++x, pixel += 4, low += 8, high += 8) {
            for (int i = 0; i < 4; ++i)
                pixel[i] = static_cast<uint8_t>((low[i] + low[i + 4] + high[i] + high[i + 4] + 2) / 4);
        }
    }
    return half;
}

}  // namespace

DeviceTexture::Place DeviceTexture::Reserve(int width, int height, PixelFormat format) {
    if (format != PixelFormat::Rgba || std::max(width, height) > LargestOnPage) {
        return {std::shared_ptr<DeviceTexture>(new DeviceTexture(width, height, format, Kind::Single))};
    }
    // Weak, so that a page lives only as long as some picture on it does.
    static std::weak_ptr<DeviceTexture> lastPage;
    std::shared_ptr<DeviceTexture> page = lastPage.lock();
    // FindRoom may move the cursor to a new row even when it then fails; the page is given up in
    // that case, so this does no harm.
    if (!page || !page->IsAlive() || !page->FindRoom(width, height)) {
        page.reset(new DeviceTexture(PageSize, PageSize, format, Kind::Page));
        // Needed for the row height, and certain to fit: a picture takes at most 256 + 16 = 272 of
        // 1024 pixels each way.
        page->FindRoom(width, height);
        lastPage = page;
    }
    const auto share = [](int pixels) { return static_cast<float>(pixels) / PageSize; };
    // The part leaves out the margin, and must be taken before the cursor moves on. Division by
    // 1024 is exact in a float, so Write gets the same pixels back.
    const Rect part{share(page->_left + Margin), share(page->_bottom + Margin), share(width), share(height)};
    page->_left += RoundUp(width) + 2 * Margin;
    return {std::move(page), part};
}

DeviceTexture::Place DeviceTexture::ReserveTarget(int width, int height) {
    return {
        std::shared_ptr<DeviceTexture>(new DeviceTexture(width, height, PixelFormat::Rgba, Kind::Target))};
}

DeviceTexture::DeviceTexture(int width, int height, PixelFormat format, Kind kind)
    : _width(width), _height(height), _kind(kind), _generation(GraphicsDevice::Generation()) {
    const bool isField = format == PixelFormat::Single;
    // A distance is as true at any size, so fields need no halves.
    if (kind == Kind::Single && !isField) _halvings = std::ilogb(std::min(width, height));
    if (kind == Kind::Page) _halvings = PageHalvings;
    glGenTextures(1, &_id);
    glBindTexture(GL_TEXTURE_2D, _id);
    glTexStorage2D(GL_TEXTURE_2D, 1 + _halvings, isField ? GL_R8 : GL_RGBA8, width, height);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    // In software, blending two levels would double the cost of every pixel.
    const GLenum filter = _halvings == 0                ? GL_LINEAR
                          : ShaderProgram::IsSoftware() ? GL_LINEAR_MIPMAP_NEAREST
                                                        : GL_LINEAR_MIPMAP_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, static_cast<int>(filter));
    if (isField) {
        // The texture has a red channel only; this lets a shader read the distance from any
        // channel.
        for (GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
        }
    }
    if (kind != Kind::Target) return;

    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _id, 0);
    const float clear[4] = {};
    // Clearing obeys the scissor test, which could leave part of the new target undefined. The
    // test stays off and the framebuffer bound afterwards.
    glDisable(GL_SCISSOR_TEST);
    glClearBufferfv(GL_COLOR, 0, clear);
}

DeviceTexture::~DeviceTexture() {
    // The names belong to a former device; in the present one they may denote other textures.
    if (!IsAlive()) return;
    glDeleteTextures(1, &_id);
    if (_framebuffer) glDeleteFramebuffers(1, &_framebuffer);
}

bool DeviceTexture::IsAlive() const {
    return _generation == GraphicsDevice::Generation();
}

bool DeviceTexture::FindRoom(int width, int height) {
    // At 272 pixels each, three of the largest pictures fit in a row (816), and a fourth starts
    // the next one above the tallest of this row.
    if (_left + RoundUp(width) + 2 * Margin > _width) {
        _left = 0;
        _bottom += _rowHeight;
        _rowHeight = 0;
    }
    _rowHeight = std::max(_rowHeight, RoundUp(height) + 2 * Margin);
    return _bottom + _rowHeight <= _height;
}

void DeviceTexture::Write(const Rect& part, const Texture& source, Area changed) {
    // Smaller levels and margins are computed from the whole picture, so a partial update works
    // only for a texture without halvings.
    if (_halvings > 0) changed = {0, 0, source.Width(), source.Height()};
    Block block = CutOut(source, changed);
    // Areas count from the top, OpenGL from the bottom: in a picture 100 high, an area that ends
    // at 30 starts at 70.
    int left = changed.Left, bottom = source.Height() - changed.Bottom;
    if (_kind == Kind::Page) {
        block = WithMargin(std::move(block));
        left = static_cast<int>(part.X * PageSize) - Margin;
        bottom = static_cast<int>(part.Y * PageSize) - Margin;
    }
    glBindTexture(GL_TEXTURE_2D, _id);
    block.Upload(0, left, bottom);
    // Left to the driver, a whole page would be halved for each new picture on it.
    for (int level = 1; level <= _halvings; ++level) {
        block = Halve(std::move(block));
        // The shift loses nothing: on a page both positions are multiples of 8, so 48 becomes 6 at
        // level 3, and a texture with levels of its own is written from 0.
        block.Upload(level, left >> level, bottom >> level);
    }
}

}  // namespace Engine
