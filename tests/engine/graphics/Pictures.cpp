#include <SDL2/SDL_image.h>
#include <doctest/doctest.h>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Console.h"

using namespace Engine;

namespace {

const std::string Circle =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="12" data-border="4 3 2 1" data-pivot="0.5 0">
    <circle cx="8" cy="6" r="5" fill="#00ff00"/></svg>)";

std::string Jpeg(std::vector<uint8_t>& pixels, int size) {
    std::string file(pixels.size() * 2, '\0');
    SDL_RWops* stream = SDL_RWFromMem(file.data(), static_cast<int>(file.size()));
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_RGBA32);
    REQUIRE(IMG_SaveJPG_RW(surface, stream, 0, 90) == 0);
    file.resize(SDL_RWtell(stream));
    SDL_FreeSurface(surface);
    SDL_RWclose(stream);
    return file;
}

}  // namespace

TEST_CASE("A texture comes back from its PNG as it was, half opaque pixels too") {
    const std::vector<uint8_t> pixels{255, 0, 0, 255, 10, 200, 30, 7, 0, 0, 255, 128, 1, 2, 3, 0};
    const std::string file = Texture(2, 2, PixelFormat::Rgba, pixels).EncodePng();
    const auto sprite = Sprite::Load("avatar", file);
    CHECK(sprite->Size() == Vector2{2, 2});
    CHECK(sprite->Texture->Pixels() == pixels);
}

TEST_CASE("A sprite from SVG knows its size, borders and pivot, and is drawn anew when it appears larger") {
    const auto sprite = Sprite::Load("dot", Circle);
    CHECK(sprite->Size() == Vector2{16, 12});
    CHECK(sprite->Border == Borders{4, 3, 2, 1});
    CHECK(sprite->Pivot == Vector2{0.5f, 0});
    CHECK(sprite->Texture->Pixel(8, 6).G == 1);
    CHECK(sprite->Texture->Pixel(0, 0).A == 0);

    const auto device = GraphicsDevice::OpenOffscreen(320, 240);
    Renderer renderer(*device);
    Mesh mesh;
    mesh.AddQuad({{0, 0}, {0, 0}}, {{0, 12}, {0, 1}}, {{16, 12}, {1, 1}}, {{16, 0}, {1, 0}});
    renderer.Begin({.ClearColor = Color::Black(), .View = {20, 0, 0, 20, 0, 0}});
    renderer.Draw(mesh, {}, sprite->Texture);
    renderer.End();
    // Stretched from 16 pixels, the edge would be some 20 pixels wide.
    const auto picture = device->Screenshot();
    int edge = 0;
    for (int x = 0; x < 160; ++x) {
        const float green = picture->Pixel(x, 120).G;
        edge += green > 0.05f && green < 0.95f;
    }
    CHECK(edge <= 4);
    CHECK(sprite->Size() == Vector2{16, 12});
}

TEST_CASE("Gradients in SVG run over their shape, however their coordinates are written") {
    for (const std::string end : {R"~(x2="0" y2="1")~", R"~(x2="0%" y2="100%")~",
                                  R"~(x2="0" y2="9" gradientUnits="userSpaceOnUse")~"}) {
        CAPTURE(end);
        const auto texture = Texture::Decode(R"~(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">
            <linearGradient id="a" x1="0" y1="0" )~" +
                                             end + R"~(>
                <stop offset="0" stop-color="#f00"/><stop offset="1" stop-color="#00f"/>
            </linearGradient>
            <rect width="9" height="9" fill="url(#a)"/></svg>)~");
        CHECK(texture->Pixel(4, 0).R > 0.8f);
        CHECK(std::abs(texture->Pixel(4, 4).R - 0.5f) < 0.1f);
        CHECK(texture->Pixel(4, 8).B > 0.8f);
    }
}

TEST_CASE("A broken picture becomes a visible one and a line with its name") {
    std::vector<uint8_t> pixels(6400);
    for (size_t i = 0; i < pixels.size(); ++i) pixels[i] = i * i % 251 | 1;
    const std::string png = Texture(40, 40, PixelFormat::Rgba, pixels).EncodePng();
    const std::string jpeg = Jpeg(pixels, 40);
    CHECK(Sprite::Load("photo", jpeg)->Size() == Vector2{40, 40});

    const std::string files[] = {"", "no picture", png.substr(0, png.size() / 2),
                                 jpeg.substr(0, jpeg.size() / 2), Circle.substr(0, Circle.size() - 9)};
    for (const std::string& file : files) {
        CAPTURE(file.size());
        ConsoleRecorder console;
        const auto sprite = Sprite::Load("cake", file);
        CHECK(sprite->Name == "cake");
        CHECK(sprite->Texture == Texture::Substitute());
        CHECK(console.Lines.size() == 1);
        CHECK(console.Contains("cake"));
    }
}

TEST_CASE("A picture that would take the decoder's memory, time or life never reaches it") {
    std::vector<uint8_t> pixels(6400);
    std::string png = Texture(40, 40).EncodePng(), jpeg = Jpeg(pixels, 40);
    png.replace(16, 8, std::string("\0\0\x4E\x20\0\0\x4E\x20", 8));  // 20,000 × 20,000
    jpeg.replace(jpeg.find("\xFF\xC0") + 5, 4, "\x4E\x20\x4E\x20");
    std::string endless = Texture(40, 40).EncodePng();
    endless[endless.find("IDAT") - 4] = '\x7F';  // two gigabytes of pixels
    std::string circular = Texture(40, 40).EncodePng();
    circular.replace(circular.find("IDAT") - 4, 4, "\xFF\xFF\xFF\xF4");  // the next chunk would be this one
    std::string layered = Jpeg(pixels, 40);
    layered.replace(layered.find("\xFF\xC0") + 5, 4, std::string("\x10\0\x10\0", 4));  // 4096 × 4096
    for (int i = 0; i < 16; ++i) layered.insert(layered.find("\xFF\xDA"), "\xFF\xDA");
    std::string shapes;
    for (int i = 0; i < 65; ++i) shapes += "<rect width='4096' height='4096'/>";
    const auto svg = [](const std::string& content) {
        return "<svg width='9' height='9'>" + content + "</svg>";
    };
    const std::pair<std::string, const char*> cases[] = {
        {png, "too large"},
        {jpeg, "too large"},
        {endless, "cut short"},
        {circular, "cut short"},
        {layered, "too many scans"},
        {"GIF89a\x20\x4E\x20\x4E", "no whole PNG, JPEG or SVG"},
        {"<svg width='20000' height='20000'/>", "too large"},
        {"<svg width='300in' height='300in'/>", "no size in pixels"},
        {"<svg width='9' height='9' viewBox='0 0 1e-30 1e-30'/>", "scaled too much"},
        {svg("<svg width='20000' height='20000'/>"), "inner svg"},
        {svg("<linearGradient id='a' y2='1e308'><stop/></linearGradient><rect width='9' height='9' "
             "fill='url(#a)'/>"),
         "number too large"},
        {"<svg width='4096' height='4096'>" + shapes + "</svg>", "too many shapes"},
        {svg("<path d='M0 0h9e9' stroke='red'/>"), "number too large"},
        {svg("<path d='M0 0h9000' stroke='red' stroke-dasharray='0.001'/>"), "stroke-dasharray"},
        {svg("<rect transform='scale(1e-44 90)'/>"), "scaled too much"},
        {svg("<g transform='scale(900)'><g transform='rotate(5) matrix(900 0 0 1 0 0)'/></g>"),
         "scaled too much"},
    };
    for (const auto& [file, fault] : cases) {
        CAPTURE(file);
        CHECK_THROWS_WITH_AS(Texture::Decode(file), doctest::Contains(fault), Runtime::FormatException);
    }
    CHECK(Texture::Decode(svg("<!-- > <svg width='20000'> --><rect fill='#1e3000'/>"))->Size() ==
          Vector2{9, 9});
}

TEST_CASE("What is packed beside a PNG's pixels is never unpacked") {
    const std::string png = Texture(40, 40).EncodePng();
    std::string noted = png;
    for (int i = 0; i < 900; ++i)
        noted.insert(noted.find("IDAT") - 4, std::string("\0\0\0\5zTXta\0\0xy1234", 17));
    CHECK(PictureFiles::PrepareBitmap(noted) == png);
}

TEST_CASE("Materials know their names") {
    Material material;
    CHECK_THROWS_AS(material.SetFloat("_Grey", 1), Runtime::ArgumentException);
    CHECK_THROWS_AS(material.GetFloat("_Color"), Runtime::ArgumentException);
    CHECK_THROWS_AS(material.GetTexture("_Texture_4"), Runtime::ArgumentException);
}
