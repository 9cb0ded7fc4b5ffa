#include <doctest/doctest.h>

#include <algorithm>
#include <functional>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"

using namespace Engine;

namespace {

constexpr int Width = 64, Height = 48;

std::shared_ptr<Texture> Filled(Color color, int size = 4) {
    const uint32_t packed = color.Packed();
    std::vector<uint8_t> pixels;
    for (int i = 0; i < size * size * 4; ++i) pixels.push_back(packed >> (i % 4 * 8) & 255);
    return std::make_shared<Texture>(size, size, PixelFormat::Rgba, std::move(pixels));
}

Mesh Quad(const Rect& area, Color color = Color::White()) {
    const uint32_t packed = color.Packed();
    Mesh mesh;
    mesh.AddQuad({area.Min(), {0, 0}, packed}, {{area.XMin(), area.YMax()}, {0, 1}, packed},
                 {area.Max(), {1, 1}, packed}, {{area.XMax(), area.YMin()}, {1, 0}, packed});
    return mesh;
}

/// A small screen without a display, a pass on it, and its pixels afterwards.
struct Screen {
    std::unique_ptr<GraphicsDevice> Device = GraphicsDevice::OpenOffscreen(Width, Height);
    Engine::Renderer Renderer{*Device};

    std::shared_ptr<Texture> Draw(const std::function<void()>& drawing, Color background = Color::Black()) {
        Renderer.Counted = {};
        Renderer.Begin({.ClearColor = background});
        drawing();
        Renderer.End();
        return Device->Screenshot();
    }
};

void CheckColor(Color actual, Color expected) {
    CAPTURE(actual.ToString());
    CAPTURE(expected.ToString());
    const Color difference = actual - expected;
    for (float part : {difference.R, difference.G, difference.B, difference.A})
        CHECK(std::abs(part) < 0.012f);
}

constexpr Rect Everything{0, 0, Width, Height};
constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

}  // namespace

TEST_CASE("Colours, opacity and materials blend as expected") {
    Screen screen;
    constexpr Color White = Color::White();
    Material plain, gray, added, glow, tinted;
    gray.SetFloat("_Gray", 1);
    added.SetColor("_AdditiveColor", {0, 0, 1, 0.5f});
    glow.SetFloat("_Additive", 1);
    tinted.SetColor("_Color", {0.5f, 1, 1, 0.5f});

    const struct {
        const char* Name;
        Color Texture, Corner;
        const Engine::Material& Material;
        Color Tint;
        Color Expected;  // over blue
    } cases[] = {
        {"opaque", Red, White, plain, White, Red},
        {"half opaque texture", {1, 0, 0, 0.5f}, White, plain, White, {0.5f, 0, 0.5f, 1}},
        {"half opaque corners", Red, {1, 1, 1, 0.5f}, plain, White, {0.5f, 0, 0.5f, 1}},
        {"opacity", Red, White, plain, {1, 1, 1, 0.25f}, {0.25f, 0, 0.75f, 1}},
        {"tint of the corners",
         {1, 1, 0, 1},
         {1, 0.5f, 1, 1},
         plain,
         {0.5f, 0.5f, 1, 1},
         {0.5f, 0.25f, 0, 1}},
        {"gray", Red, White, gray, White, {0.3f, 0.3f, 0.3f, 1}},
        {"added colour", Red, White, added, White, {1, 0, 0.5f, 1}},
        {"glow", {1, 0, 0, 0.5f}, White, glow, White, {0.5f, 0, 1, 1}},
        {"tint of the material", Red, White, tinted, White, {0.25f, 0, 0.5f, 1}},
    };
    for (const auto& one : cases) {
        CAPTURE(one.Name);
        const auto picture = screen.Draw(
            [&] {
                screen.Renderer.Draw(Quad(Everything, one.Corner), {}, Filled(one.Texture), one.Material,
                                     one.Tint);
            },
            Blue);
        CheckColor(picture->Pixel(20, 20), one.Expected);
    }
}

TEST_CASE("Pictures stand upright, where the view and the mesh's place put them, inside clip and viewport") {
    Screen screen;
    const auto flag = Filled(Red, 2);  // red above green
    const uint8_t lower[] = {0, 255, 0, 255, 0, 255, 0, 255};
    flag->Update(0, 1, 2, 1, lower);

    // The scene is measured in units of 8 pixels, the flag 2 units wide and high with its lower left at (1,
    // 1).
    screen.Renderer.Begin({.ClearColor = Blue, .Viewport = {0, 0, 32, Height}, .View = {8, 0, 0, 8, 0, 0}});
    screen.Renderer.Draw(Quad({0, 0, 1, 1}), Matrix::Placement({1, 1}, 0, {2, 2}), flag);
    screen.Renderer.SetClip(Rect{3, 3, 0.5f, 9});
    screen.Renderer.Draw(Quad({0, 0, 9, 9}), {}, nullptr);
    screen.Renderer.SetClip({});
    screen.Renderer.Draw(Quad({3, 0, 9, 1}), {}, nullptr);
    screen.Renderer.End();

    const auto picture = screen.Device->Screenshot();
    const struct {
        int X, Y;  // from the lower left
        Color Expected;
    } points[] = {{9, 9, Green},
                  {9, 22, Red},
                  {22, 22, Red},
                  {7, 9, Blue},
                  {25, 22, Blue},
                  {25, 40, Color::White()},
                  {29, 40, Blue},
                  {31, 2, Color::White()},
                  {33, 2, Color{0, 0, 0, 0}}};
    for (const auto& point : points) {
        CAPTURE(point.X);
        CAPTURE(point.Y);
        CheckColor(picture->Pixel(point.X, Height - 1 - point.Y), point.Expected);
    }
}

TEST_CASE("Neighbours share a drawing call, and still cover each other in order") {
    Screen screen;
    for (int size : {4, 300}) {  // small textures share one of the driver's, large ones have their own
        CAPTURE(size);
        std::vector<std::shared_ptr<Texture>> textures;
        for (int i = 0; i < 10; ++i)
            textures.push_back(Filled({static_cast<float>(i) / 10, 0.5f, 1, 1}, size));
        const auto overlapping = screen.Draw([&] {
            for (int i = 0; i < 1000; ++i)
                screen.Renderer.Draw(Quad({i % 40 * 1.0f, 0, 8, 8}), {}, textures[i % 10]);
        });
        CHECK(screen.Renderer.Counted.DrawCalls == 1);
        CHECK(screen.Renderer.Counted.Triangles == 2000);
        for (int i = 0; i < 40; ++i) {
            CheckColor(overlapping->Pixel(i, Height - 4), {static_cast<float>(i % 10) / 10, 0.5f, 1, 1});
        }
    }

    // Rows of a list: a background and something gray on it. The rows don't touch, so two calls draw them
    // all.
    Material gray;
    gray.SetFloat("_Gray", 1);
    const auto rows = [&](float height) {
        return screen.Draw([&] {
            for (int i = 0; i < 5; ++i) {
                const auto y = static_cast<float>(i * 8);
                screen.Renderer.Draw(Quad({0, y, Width, height}, Green), {}, nullptr);
                screen.Renderer.Draw(Quad({8, y, 8, height}, Red), {}, nullptr, Material(gray));
            }
        });
    };
    rows(8);
    CHECK(screen.Renderer.Counted.DrawCalls == 2);
    const auto covered = rows(12);
    CHECK(screen.Renderer.Counted.DrawCalls == 10);
    CheckColor(covered->Pixel(10, Height - 1 - 9), {0.3f, 0.3f, 0.3f, 1});
}

TEST_CASE("A picture that is drawn small shows the mean of its pixels, and nothing of its neighbours") {
    Screen screen;
    screen.Renderer.WarmUp();
    for (const int size : {100, 301}) {  // on a page, and on its own
        CAPTURE(size);
        const auto before = Filled(Green, size), stripes = Filled(Red, size), after = Filled(Green, size);
        const std::vector<uint8_t> blue = Filled(Blue, size)->Pixels();
        for (int row = 0; row < size; row += 2) stripes->Update(0, row, size, 1, blue.data());
        const auto picture = screen.Draw([&] {
            screen.Renderer.Draw(Quad({0, 0, 20, 20}), {}, before);
            screen.Renderer.Draw(Quad({20, 0, 20, 20}), {}, stripes);
            screen.Renderer.Draw(Quad({40, 0, 20, 20}), {}, after);
        });
        for (const int x : {19, 40}) CheckColor(picture->Pixel(x, Height - 10), Green);
        for (const int x : {20, 30, 39}) CheckColor(picture->Pixel(x, Height - 10), {0.5f, 0, 0.5f, 1});
    }
}

TEST_CASE("Letters from a distance field have a face, an outline and a shadow") {
    Screen screen;
    // A vertical edge: inside on the left, falling off over 16 texels.
    std::vector<uint8_t> field;
    for (int i = 0; i < 64 * 48; ++i) field.push_back(std::clamp(255 - (i % 64 - 24) * 16, 0, 255));
    const auto edge = std::make_shared<Texture>(Width, Height, PixelFormat::Single, field);

    Material text(Shader::Text);
    const auto at = [&](int x) {
        const auto picture =
            screen.Draw([&] { screen.Renderer.Draw(Quad(Everything, Red), {}, edge, text); });
        return picture->Pixel(x, 20);
    };
    CheckColor(at(30), Red);
    CheckColor(at(34), Color::Black());
    text.SetFloat("_FaceDilate", 0.5f);
    CheckColor(at(34), Red);
    text.SetFloat("_FaceDilate", 0);
    text.SetColor("_OutlineColor", Green);
    text.SetFloat("_OutlineWidth", 0.5f);
    CheckColor(at(34), Color::Black());
    text.SetKeyword("OUTLINE_ON", true);
    CheckColor(at(30), Red);
    CheckColor(at(34), Green);
    text.SetColor("_ShadowColor", Blue);
    text.SetFloat("_ShadowOffsetX", 1);
    CheckColor(at(34), Green);
    CheckColor(at(38), Blue);
}

TEST_CASE("A cover has holes where its material says so, and none where the scale is zero") {
    Screen screen;
    Material cover(Shader::Holes);
    cover.SetColor("_Color", Red);
    const auto at = [&](int x, int y) {
        return screen.Draw([&] { screen.Renderer.Draw(Quad(Everything), {}, nullptr, cover); }, Blue)
            ->Pixel(x, y);
    };
    const auto place = [&](const char* name, const Rect& hole, std::shared_ptr<Texture> shape) {
        const Vector2 scale{1 / hole.Width, 1 / hole.Height};
        cover.GetTexture(name) = {std::move(shape), scale, -(hole.Min() * scale)};
    };
    CheckColor(at(16, 24), Red);
    place("_MainTex", {0, 0, 0.5f, 1}, nullptr);
    place("_Texture_3", {0.5f, 0, 0.5f, 1}, Filled({0, 0, 0, 0.5f}));
    CheckColor(at(16, 24), Blue);
    CheckColor(at(1, 1), Red);
    CheckColor(at(48, 24), {0.5f, 0, 0.5f, 1});
    cover.SetFloat("_HoleRoundness", 0);
    cover.SetFloat("_HoleSoftness", 0);
    CheckColor(at(1, 1), Blue);
}

TEST_CASE("Blur mixes what lies behind, not what is drawn later") {
    Screen screen;
    const auto draw = [&](float strength, Color tint, Color additive) {
        return screen.Draw([&] {
            screen.Renderer.Draw(Quad({0, 0, Width / 2, Height}), {}, nullptr);
            screen.Renderer.Blur(strength, tint, additive);
            screen.Renderer.Draw(Quad({0, 0, 4, 4}, Red), {}, nullptr);
        });
    };
    const auto blurred = draw(1, Color::White(), Color::Clear());
    const float left = blurred->Pixel(30, 20).R, right = blurred->Pixel(33, 20).R;
    CHECK(left < 0.9f);
    CHECK(right > 0.1f);
    CHECK(left > right);
    CheckColor(blurred->Pixel(1, Height - 2), Red);
    CheckColor(blurred->Pixel(10, 20), Color::White());

    const auto colored = draw(0, Green, {0, 0, 1, 0.5f});
    CheckColor(colored->Pixel(31, 20), {0, 1, 0.5f, 1});
    CheckColor(colored->Pixel(32, 20), {0, 0, 0.5f, 1});
}

TEST_CASE("A render target is drawn on, read, drawn elsewhere, and turned on its side") {
    Screen screen;
    const auto target = Texture::RenderTarget(8, 4);
    screen.Renderer.Begin({.Target = target, .ClearColor = {}});
    screen.Renderer.Draw(Quad({0, 2, 8, 2}, {1, 0, 0, 0.5f}), {}, nullptr);
    screen.Renderer.End();
    CheckColor(target->Pixel(3, 0), {1, 0, 0, 0.5f});
    CheckColor(target->Pixel(3, 3), {0, 0, 0, 0});

    const auto picture = screen.Draw([&] { screen.Renderer.Draw(Quad(Everything), {}, target); }, Blue);
    CheckColor(picture->Pixel(20, 4), {0.5f, 0, 0.5f, 1});
    CheckColor(picture->Pixel(20, 44), Blue);

    target->Resize(4, 8);
    CHECK(target->Size() == Vector2{4, 8});
    CheckColor(target->Pixel(3, 7), {0, 0, 0, 0});
}

TEST_CASE("Textures outlive their device, and nothing is drawn without one that can") {
    const auto texture = Filled(Red);
    for (int i = 0; i < 2; ++i) {
        Screen screen;
        CheckColor(screen.Draw([&] { screen.Renderer.Draw(Quad(Everything), {}, texture); })->Pixel(5, 5),
                   Red);
    }
    const auto device = GraphicsDevice::OpenNull(30, 20);
    Renderer renderer(*device);
    renderer.Begin({.Target = Texture::RenderTarget(4, 4), .ClearColor = Red});
    renderer.Draw(Quad(Everything), {}, texture);
    renderer.Blur(1);
    renderer.End();
    CHECK(renderer.Counted.DrawCalls == 0);
    CHECK(device->Screenshot()->Size() == Vector2{30, 20});
    CHECK(device->ToPixel({3, 0}) == Vector2{3, 20});
}
