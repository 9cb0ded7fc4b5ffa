#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"

using namespace Engine;

namespace {

/// One frame of a phone's screen, without a display: 1,000 quads of 80 by 80 pixels.
void DrawQuads(benchmark::State& state, int textureCount, int textureSize = 80) {
    const auto device = GraphicsDevice::OpenOffscreen(1080, 2340);
    Renderer renderer(*device);
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < textureCount; ++i) {
        const std::vector<uint8_t> pixels(textureSize * textureSize * 4, 99);
        textures.push_back(std::make_shared<Texture>(textureSize, textureSize, PixelFormat::Rgba, pixels));
    }
    Mesh mesh;
    mesh.AddQuad({{0, 0}, {0, 0}}, {{0, 80}, {0, 1}}, {{80, 80}, {1, 1}}, {{80, 0}, {1, 0}});
    const auto frame = [&] {
        renderer.Begin({.ClearColor = Color::White()});
        for (int i = 0; i < 1000; ++i) {
            const Vector2 position{static_cast<float>(i * 37 % 1000), static_cast<float>(i * 101 % 2260)};
            renderer.Draw(mesh, Matrix::Placement(position, 0, {1, 1}), textures[i % textureCount]);
        }
        renderer.End();
        Texture::ReadFramebuffer(device->Framebuffer(), 1, 1);  // waits for the end of the drawing
    };
    frame();  // the driver compiles its programs
    for (auto _ : state) frame();
}

void Draw1000QuadsOf1Texture(benchmark::State& state) {
    DrawQuads(state, 1);
}
BENCHMARK(Draw1000QuadsOf1Texture);

void Draw1000QuadsOf10Textures(benchmark::State& state) {
    DrawQuads(state, 10);
}
BENCHMARK(Draw1000QuadsOf10Textures);
const Limit textures("Draw1000QuadsOf10Textures", 3, "Draw1000QuadsOf1Texture");

/// Each has a texture of the driver's own.
void Draw1000QuadsOf10LargeTextures(benchmark::State& state) {
    DrawQuads(state, 10, 300);
}
BENCHMARK(Draw1000QuadsOf10LargeTextures);
const Limit largeTextures("Draw1000QuadsOf10LargeTextures", 4, "Draw1000QuadsOf1Texture");

}  // namespace
