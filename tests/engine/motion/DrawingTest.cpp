/*
 * Draws one skeleton and one particle on an offscreen device and compares single pixels of the
 * screenshot. The sprite is red on its left half and green on its right, so its colours show
 * whether it was turned or mirrored.
 */
#include <doctest/doctest.h>

#include "engine/files/Resources.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Stage.h"

using namespace Engine;

TEST_CASE("skeletons and particles are drawn where they are") {
    Resources& resources = Resources::Shared();
    resources.Add("test/flag.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20">
                  <path fill="#f00" d="M0 0h10v20h-10z"/><path fill="#0f0" d="M10 0h10v20h-10z"/></svg>)");
    // The bone's half turn swaps the colours, with green from -30 to -20 and red from -20 to -10.
    // It also turns the second part's y of -30 upwards to 30. That part's alpha of 80 in hex is
    // 128 / 255, so it adds 0.502 to the black ground.
    resources.Add("test/flags.xml", R"(<skeleton>
                  <bone name="arm" x="-20" rotation="180"/>
                  <part name="flag" bone="arm" sprite="test/flag"/>
                  <part name="glow" bone="arm" sprite="test/flag" y="-30" color="#FFFFFF80" additive="true"/>
                  </skeleton>)");
    const std::unique_ptr<GraphicsDevice> device = GraphicsDevice::OpenOffscreen(100, 100);
    World world;
    Stage stage(world, *device);
    const auto canvas = SceneObject::Create("Canvas");
    canvas->AddComponent<Canvas>()->ReferenceResolution = {};

    const auto skeleton = SceneObject::Create("Skeleton", canvas)->AddComponent<SkeletonGraphic>();
    skeleton->Data = "test/flags";
    skeleton->Initialize(true);
    const auto particles = SceneObject::Create("Particles", canvas)->AddComponent<ParticleSystem>();
    particles->Owner().Transform.AnchoredPosition = {20, 0};
    particles->Sprite = "test/flag";
    // Without speed, and with a burst of one in place of a rate, exactly one particle stays on its
    // spot. It covers x from 0 to 40 and y from -20 to 20.
    particles->Speed = {};
    particles->Size = {40, 40};
    particles->Rate = 0;
    particles->Burst = 1;
    particles->Color = Color::White().WithAlpha(0.5f);
    particles->AlphaOverLife = Curve::Constant(1);
    particles->Play();
    world.Step();

    const std::shared_ptr<Texture> picture = device->Screenshot();
    const struct {
        int X, Y;  // from the middle, upwards
        Color Expected;
    } points[] = {
        {-25, 0, {0, 1, 0, 1}},       {-15, 0, {1, 0, 0, 1}},      {-35, 0, Color::Black()},
        {-25, 30, {0, 0.502f, 0, 1}}, {15, 15, {0.502f, 0, 0, 1}}, {35, -15, {0, 0.502f, 0, 1}},
        {35, 25, Color::Black()},
    };
    for (const auto& [x, y, expected] : points) {
        CAPTURE(x);
        CAPTURE(y);
        // Pixel rows count downwards from the top, while the points count upwards from the middle
        // of the 100 by 100 picture.
        CHECK(picture->Pixel(50 + x, 49 - y).ToString() == expected.ToString());
    }
}
