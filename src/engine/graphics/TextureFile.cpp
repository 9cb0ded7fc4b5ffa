#include <SDL2/SDL_image.h>

#include <cstdlib>

#include "engine/graphics/Texture.h"
#include "runtime/Exception.h"

namespace Engine {

namespace {

// No driver must be able to draw more.
constexpr int LargestSide = 8192;

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

std::shared_ptr<Texture> ToTexture(Surface surface) {
    if (surface) surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) throw Runtime::FormatException(SDL_GetError());
    if (surface->w <= 0 || surface->h <= 0 || surface->w > LargestSide || surface->h > LargestSide) {
        throw Runtime::FormatException("The picture is empty or too large");
    }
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

// The decoders fill up what a file that was cut short lacks, and report nothing.
void RequireEnd(bool hasEnd) {
    if (!hasEnd) throw Runtime::FormatException("The picture is cut short");
}

bool IsWholeJpeg(std::string_view file) {
    const size_t lastScan = file.rfind("\xFF\xDA");
    return lastScan != std::string_view::npos && file.find("\xFF\xD9", lastScan) != std::string_view::npos;
}

// The rasteriser takes the coordinates of gradients for pixels, not for shares of the shape, unless they are
// given in percent.
std::string WithPercentGradients(std::string svg) {
    for (size_t start = svg.find("Gradient"); start != std::string::npos;
         start = svg.find("Gradient", start + 1)) {
        const size_t length = svg.find('>', start) - start;
        if (svg.substr(start, length).find("userSpaceOnUse") != std::string::npos) continue;
        for (const std::string name :
             {" x1=\"", " y1=\"", " x2=\"", " y2=\"", " cx=\"", " cy=\"", " r=\"", " fx=\"", " fy=\""}) {
            const size_t attribute = svg.find(name, start);
            if (attribute > svg.find('>', start)) continue;
            const size_t value = attribute + name.size();
            char* end = nullptr;
            const float share = std::strtof(&svg[value], &end);
            if (*end == '"') svg.replace(value, end - &svg[value], std::to_string(share * 100) + "%");
        }
    }
    return svg;
}

}  // namespace

std::shared_ptr<Texture> Texture::Decode(std::string_view file) {
    RequireEnd(!file.empty() && (!file.starts_with("\xFF\xD8") || IsWholeJpeg(file)));
    SDL_RWops* stream = Open(file);
    if (!IMG_isSVG(stream)) return ToTexture(Surface(IMG_Load_RW(stream, 1)));
    SDL_RWclose(stream);

    RequireEnd(file.find("</svg>") != std::string_view::npos);
    std::string svg = WithPercentGradients(std::string(file));
    std::shared_ptr<Texture> texture = Rasterize(svg, 0, 0);
    if (svg.find("data-soft=") == std::string::npos) texture->_svg = std::move(svg);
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
