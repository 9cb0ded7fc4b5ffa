#include <doctest/doctest.h>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Console.h"

using namespace Engine;

namespace {

const std::string Circle =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="12" data-border="4 3 2 1" data-pivot="0.5 0">
    <circle cx="8" cy="6" r="5" fill="#00ff00"/></svg>)";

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

TEST_CASE("A broken picture becomes a visible one and a line with its name") {
    const std::string png = Texture(40, 40, PixelFormat::Rgba, std::vector<uint8_t>(6400, 99)).EncodePng();
    const std::string files[] = {"", "no picture", png.substr(0, png.size() / 2),
                                 Circle.substr(0, Circle.size() - 9)};
    for (const std::string& file : files) {
        CAPTURE(file.size());
        ConsoleRecorder console;
        const auto sprite = Sprite::Load("cake", file);
        CHECK(sprite->Name == "cake");
        CHECK(sprite->Texture->Pixel(1, 1).A == 1);
        CHECK(console.Lines.size() == 1);
        CHECK(console.Contains("cake"));
    }
}

TEST_CASE("Materials know their names") {
    Material material;
    CHECK_THROWS_AS(material.SetFloat("_Grey", 1), Runtime::ArgumentException);
    CHECK_THROWS_AS(material.GetFloat("_Color"), Runtime::ArgumentException);
    CHECK_THROWS_AS(material.GetTexture("_Texture_4"), Runtime::ArgumentException);
}
