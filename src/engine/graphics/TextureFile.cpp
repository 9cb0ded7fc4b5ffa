#include <SDL2/SDL_image.h>

#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Texture.h"
#include "runtime/Exception.h"

namespace Engine {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

std::shared_ptr<Texture> ToTexture(Surface surface) {
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) throw Runtime::FormatException(SDL_GetError());
    if (surface->w <= 0 || surface->h <= 0) throw Runtime::FormatException("The picture is empty");
    std::vector<uint8_t> pixels;
    const size_t rowSize = static_cast<size_t>(surface->w) * 4;
    pixels.reserve(rowSize * surface->h);
    for (int row = 0; row < surface->h; ++row) {
        const auto* first =
            static_cast<const uint8_t*>(surface->pixels) + static_cast<ptrdiff_t>(row) * surface->pitch;
        pixels.insert(pixels.end(), first, first + rowSize);
    }
    return std::make_shared<Texture>(surface->w, surface->h, PixelFormat::Rgba, std::move(pixels));
}

SDL_RWops* Open(std::string_view file) {
    return SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
}

}  // namespace

std::shared_ptr<Texture> Texture::Decode(std::string_view file) {
    if (PictureFiles::IsBitmap(file)) {
        const std::string bitmap = PictureFiles::PrepareBitmap(file);
        return ToTexture(Surface(IMG_Load_RW(Open(bitmap), 1)));
    }
    PictureFiles::Svg svg = PictureFiles::PrepareSvg(file);
    const auto texture = std::make_shared<Texture>(0, 0);
    texture->_width = svg.Width;
    texture->_height = svg.Height;
    texture->_svg = std::move(svg.Text);
    return texture;
}

std::shared_ptr<Texture> Texture::Rasterize(const std::string& svg, int width, int height) {
    SDL_RWops* stream = Open(svg);
    Surface surface(IMG_LoadSizedSVG_RW(stream, width, height));
    SDL_RWclose(stream);
    return ToTexture(std::move(surface));
}

std::string Texture::EncodePng() const {
    std::vector<uint8_t> pixels;
    if (_format == PixelFormat::Rgba) {
        pixels = Pixels();
    } else {
        for (uint8_t value : _pixels) pixels.insert(pixels.end(), {value, value, value, 255});
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), _width, _height, 32, _width * 4,
                                                             SDL_PIXELFORMAT_RGBA32));

    std::string file;
    SDL_RWops* stream = SDL_AllocRW();
    stream->hidden.unknown.data1 = &file;
    stream->write = [](SDL_RWops* self, const void* data, size_t size, size_t count) {
        static_cast<std::string*>(self->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    const bool isSaved = surface && IMG_SavePNG_RW(surface.get(), stream, 0) == 0;
    SDL_FreeRW(stream);
    if (!isSaved) throw Runtime::InvalidOperationException(std::string("No PNG: ") + SDL_GetError());
    return file;
}

}  // namespace Engine
