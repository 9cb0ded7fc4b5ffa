#include "engine/graphics/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <utility>

#include "runtime/Exception.h"

namespace Engine {

namespace {

// Finer than this, a vector picture only costs memory.
constexpr float LargestRaster = 2048;
// Large ones begin below their own size, which a small window never needs. From here the steps lead to what
// phones of 720 and 1080 pixels show, of screens that are 1536 units wide.
constexpr float SmallestShrunk = 128, CoarsestDetail = 480.0f / 1536;

size_t ByteCount(int width, int height, PixelFormat format) {
    return static_cast<size_t>(width) * height * static_cast<size_t>(format);
}

}  // namespace

Texture::Texture(int width, int height, PixelFormat format, std::vector<uint8_t> pixels)
    : _width(width),
      _height(height),
      _format(format),
      _pixels(std::move(pixels)),
      _changed{0, 0, width, height} {
    const size_t size = ByteCount(width, height, format);
    if (_pixels.empty()) _pixels.resize(size);
    if (_pixels.size() != size) throw Runtime::ArgumentException("The pixels do not fill the texture");
}

std::shared_ptr<Texture> Texture::RenderTarget(int width, int height) {
    auto target = std::make_shared<Texture>(0, 0);
    target->_isTarget = true;
    target->Resize(width, height);
    return target;
}

std::shared_ptr<Texture> Texture::Substitute() {
    static const std::shared_ptr<Texture> substitute = [] {
        constexpr int size = 64;
        std::vector<uint8_t> pixels;
        for (int i = 0; i < size * size; ++i) {
            const bool isStripe = (i % size + i / size) % 32 < 16;
            for (int part : {214, isStripe ? 196 : 206, isStripe ? 186 : 198, 255}) {
                pixels.push_back(static_cast<uint8_t>(part));
            }
        }
        return std::make_shared<Texture>(size, size, PixelFormat::Rgba, std::move(pixels));
    }();
    return substitute;
}

const std::vector<uint8_t>& Texture::Pixels() const {
    if (_isTarget) {
        if (IsOnDevice()) {
            _pixels = ReadFramebuffer(_place.Texture->Framebuffer(), _width, _height);
        } else {
            _pixels.assign(ByteCount(_width, _height, _format), 0);
        }
    } else if (IsScalable() && _pixels.empty()) {
        _pixels = std::move(Rasterize(_svg, 0, 0)->_pixels);
        _pixels.resize(ByteCount(_width, _height, _format));
    }
    return _pixels;
}

Color Texture::Pixel(int x, int y) const {
    const std::vector<uint8_t>& pixels = Pixels();
    const size_t first = ByteCount(_width, y, _format) + ByteCount(x, 1, _format);
    const auto part = [&](size_t i) { return static_cast<float>(pixels.at(first + i)) / 255; };
    if (_format == PixelFormat::Single) return {part(0), part(0), part(0), 1};
    return {part(0), part(1), part(2), part(3)};
}

void Texture::Update(int x, int y, int width, int height, const uint8_t* pixels) {
    if (_isTarget) throw Runtime::InvalidOperationException("A render target is changed by drawing on it");
    if (x < 0 || y < 0 || width < 0 || height < 0 || x + width > _width || y + height > _height) {
        throw Runtime::ArgumentOutOfRangeException("The rectangle leaves the texture");
    }
    if (IsScalable()) {  // from here on it is made of its pixels
        Pixels();
        _svg.clear();
        _place = {};
        _changed = {0, 0, _width, _height};
    }
    const size_t rowSize = ByteCount(width, 1, _format);
    for (int row = 0; row < height; ++row) {
        std::copy_n(pixels + row * rowSize, rowSize,
                    _pixels.begin() + ByteCount(_width, y + row, _format) + ByteCount(x, 1, _format));
    }
    _revision = NextRevision();
    const bool isFirst = _changed.Left >= _changed.Right;
    _changed = isFirst ? DeviceTexture::Area{x, y, x + width, y + height}
                       : DeviceTexture::Area{std::min(_changed.Left, x), std::min(_changed.Top, y),
                                             std::max(_changed.Right, x + width),
                                             std::max(_changed.Bottom, y + height)};
}

void Texture::Resize(int width, int height) {
    _width = std::max(width, 1);
    _height = std::max(height, 1);
    _revision = NextRevision();
    _svg.clear();
    _place = {};
    if (!_isTarget) _pixels.assign(ByteCount(_width, _height, _format), 0);
}

uint64_t Texture::NextRevision() {
    static std::atomic<uint64_t> last;
    return ++last;
}

bool Texture::IsOpaque() const {
    if (_isTarget || _format != PixelFormat::Rgba) return false;
    if (!IsScalable() && std::exchange(_revisionOfOpacity, _revision) != _revision) {
        _isOpaque = true;
        for (size_t i = 3; _isOpaque && i < _pixels.size(); i += 4) _isOpaque = _pixels[i] == 255;
    }
    return _isOpaque;
}

const DeviceTexture::Place& Texture::Prepare(float detail) {
    if (!IsOnDevice()) {
        _place = {};
        _detail = 0;
        _changed = {0, 0, _width, _height};
    }
    if (IsScalable()) Refine(detail);
    if (!_place.Texture) {
        _place = _isTarget ? DeviceTexture::ReserveTarget(_width, _height)
                           : DeviceTexture::Reserve(_width, _height, _format);
    }
    if (!_isTarget && _changed.Left < _changed.Right) _place.Texture->Write(_place.Part, *this, _changed);
    _changed = {};
    return _place;
}

std::vector<uint8_t> Texture::ReadFramebuffer(unsigned framebuffer, int width, int height) {
    std::vector<uint8_t> pixels(ByteCount(width, height, PixelFormat::Rgba));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());

    const size_t rowSize = ByteCount(width, 1, PixelFormat::Rgba);
    for (int row = 0; row < height / 2; ++row) {
        std::swap_ranges(pixels.begin() + row * rowSize, pixels.begin() + (row + 1) * rowSize,
                         pixels.end() - (row + 1) * rowSize);
    }
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const int opacity = pixels[i + 3];
        if (opacity == 0 || opacity == 255) continue;
        for (size_t part = i; part < i + 3; ++part) {
            pixels[part] = static_cast<uint8_t>(std::min(255, (pixels[part] * 255 + opacity / 2) / opacity));
        }
    }
    return pixels;
}

void Texture::Refine(float detail) {
    const auto longSide = static_cast<float>(std::max(_width, _height));
    // What is blurred anyway gains nothing from more pixels.
    const auto most = [&] {
        return _svg.find("data-soft=") == _svg.npos ? std::max(LargestRaster / longSide, 1.0f) : 1;
    };
    float wanted = _detail > 0 ? _detail : longSide > SmallestShrunk ? CoarsestDetail : 1;
    // In steps, or a picture that grows on the screen would be drawn anew in every frame.
    while (wanted * 1.05f < detail && wanted < most()) wanted = std::min(wanted * 1.5f, most());
    if (wanted == _detail) return;

    _detail = wanted;
    const auto scaled = [&](int side) {
        return std::max(static_cast<int>(std::lround(static_cast<float>(side) * wanted)), 1);
    };
    const std::shared_ptr<Texture> finer = Rasterize(_svg, scaled(_width), scaled(_height));
    _place = finer->Prepare();
    _isOpaque = finer->IsOpaque();
    _changed = {};
}

}  // namespace Engine
