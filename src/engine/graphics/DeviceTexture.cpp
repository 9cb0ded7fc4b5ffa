#include "engine/graphics/DeviceTexture.h"

#include <GLES3/gl3.h>

#include <algorithm>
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
constexpr int PageLevels = 3;

int RoundUp(int length) {
    return (length + Margin - 1) / Margin * Margin;
}

}  // namespace

DeviceTexture::Place DeviceTexture::Reserve(int width, int height, PixelFormat format) {
    if (format != PixelFormat::Rgba || std::max(width, height) > LargestOnPage) {
        return {std::shared_ptr<DeviceTexture>(new DeviceTexture(width, height, format, Kind::Single))};
    }
    static std::weak_ptr<DeviceTexture> lastPage;
    std::shared_ptr<DeviceTexture> page = lastPage.lock();
    if (!page || !page->IsAlive() || !page->FindRoom(width, height)) {
        page.reset(new DeviceTexture(PageSize, PageSize, format, Kind::Page));
        page->FindRoom(width, height);
        lastPage = page;
    }
    const auto share = [](int pixels) { return static_cast<float>(pixels) / PageSize; };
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
    glGenTextures(1, &_id);
    glBindTexture(GL_TEXTURE_2D, _id);
    glTexImage2D(GL_TEXTURE_2D, 0, isField ? GL_R8 : GL_RGBA8, width, height, 0, isField ? GL_RED : GL_RGBA,
                 GL_UNSIGNED_BYTE, nullptr);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    if (kind == Kind::Page) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, PageLevels);
    // Distance fields stay sharp to half their size, so they never blend two levels; in software that
    // would double the cost of every pixel.
    const GLenum filter = kind == Kind::Target                     ? GL_LINEAR
                          : isField || ShaderProgram::IsSoftware() ? GL_LINEAR_MIPMAP_NEAREST
                                                                   : GL_LINEAR_MIPMAP_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, static_cast<int>(filter));
    if (isField) {
        for (GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
            glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
        }
    }
    if (kind != Kind::Target) return;

    glGenFramebuffers(1, &_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _id, 0);
    const float clear[4] = {};
    glDisable(GL_SCISSOR_TEST);
    glClearBufferfv(GL_COLOR, 0, clear);
}

DeviceTexture::~DeviceTexture() {
    if (!IsAlive()) return;
    glDeleteTextures(1, &_id);
    if (_framebuffer) glDeleteFramebuffers(1, &_framebuffer);
}

bool DeviceTexture::IsAlive() const {
    return _generation == GraphicsDevice::Generation();
}

bool DeviceTexture::FindRoom(int width, int height) {
    if (_left + RoundUp(width) + 2 * Margin > _width) {
        _left = 0;
        _bottom += _rowHeight;
        _rowHeight = 0;
    }
    _rowHeight = std::max(_rowHeight, RoundUp(height) + 2 * Margin);
    return _bottom + _rowHeight <= _height;
}

void DeviceTexture::Write(const Rect& part, const Texture& source, Area changed) {
    const bool isOnPage = _kind == Kind::Page;
    if (isOnPage) changed = {0, 0, source.Width(), source.Height()};
    const int margin = isOnPage ? Margin : 0;
    const int columns = changed.Right - changed.Left, rows = changed.Bottom - changed.Top;
    const auto pixelSize = static_cast<size_t>(source.Format());
    const size_t rowSize = (columns + 2 * margin) * pixelSize;

    std::vector<uint8_t> block(rowSize * (rows + 2 * margin));
    for (int row = 0; row < rows; ++row) {  // the driver counts from the bottom
        const int sourceRow = changed.Bottom - 1 - row;
        const uint8_t* from =
            &source.Pixels()[(static_cast<size_t>(sourceRow) * source.Width() + changed.Left) * pixelSize];
        uint8_t* to = &block[(row + margin) * rowSize];
        uint8_t* first = to + margin * pixelSize;
        if (pixelSize == 1) {
            std::copy_n(from, columns, first);
            continue;
        }
        for (uint8_t *pixel = first, *end = first + columns * 4; pixel != end; pixel += 4, from += 4) {
            for (int i = 0; i < 3; ++i) pixel[i] = static_cast<uint8_t>((from[i] * from[3] + 127) / 255);
            pixel[3] = from[3];
        }
        for (int i = 0; i < margin; ++i) {
            std::copy_n(first, 4, to + i * 4);
            std::copy_n(first + (columns - 1) * 4, 4, first + (columns + i) * 4);
        }
    }
    for (int i = 0; i < margin; ++i) {
        std::copy_n(&block[margin * rowSize], rowSize, &block[i * rowSize]);
        std::copy_n(&block[(margin + rows - 1) * rowSize], rowSize, &block[(margin + rows + i) * rowSize]);
    }

    const int left = static_cast<int>(part.X * static_cast<float>(_width)) + changed.Left - margin;
    const int bottom =
        static_cast<int>(part.Y * static_cast<float>(_height)) + source.Height() - changed.Bottom - margin;
    glBindTexture(GL_TEXTURE_2D, _id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, left, bottom, columns + 2 * margin, rows + 2 * margin,
                    pixelSize == 1 ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, block.data());
    _isChanged = true;
}

unsigned DeviceTexture::Id() {
    if (_isChanged) {
        glBindTexture(GL_TEXTURE_2D, _id);
        glGenerateMipmap(GL_TEXTURE_2D);
        _isChanged = false;
    }
    return _id;
}

}  // namespace Engine
