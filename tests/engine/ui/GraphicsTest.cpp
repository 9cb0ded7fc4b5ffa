/*
 * Checks what widgets put on the screen: they are built on a small offscreen device, the world
 * steps, and colours are read back around the middle. SmallScreen ties device, world and stage
 * together and adds a canvas, so that sizes and offsets can be compared directly with the points
 * that are read. Some tests look at meshes, layouts, missing assets or members set from text
 * without taking a picture. Resources and Assets are shared by the whole program, so what a test
 * adds can be seen by later ones.
 */
#include <doctest/doctest.h>

#include "engine/assets/Assets.h"
#include "engine/files/Resources.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HoleOverlay.h"
#include "engine/ui/Image.h"
#include "engine/ui/Polyline.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/SpriteMesh.h"
#include "engine/ui/SpriteRenderer.h"
#include "engine/ui/Stage.h"
#include "engine/ui/Text.h"
#include "engine/ui/Trail.h"

using namespace Engine;

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, Black = Color::Black();

/// A screen of 100 x 100 pixels, with a canvas that counts in pixels.
struct SmallScreen {
    SmallScreen() {
        // The class needs its full name here, because the member Canvas hides it.
        Canvas->AddComponent<Engine::Canvas>()->ReferenceResolution = {};
        // Red on the left, green on the right, with borders of a quarter.
        Resources::Shared().Add("test/halves.svg",
                                R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"
                                data-border="10 10 10 10"><path fill="#f00" d="M0 0h20v40h-20z"/>
                                <path fill="#0f0" d="M20 0h20v40h-20z"/></svg>)");
    }

    template <class T>
    Ref<T> Add(Vector2 size) {
        const auto object = SceneObject::Create("Widget", Canvas);
        object->Transform.SetSize(size);
        return object->AddComponent<T>();
    }
    /// From the middle of the screen.
    Color At(int x, int y = 0) {
        // One screenshot serves all reads of a frame, so a change shows up only after a step has
        // raised the frame count.
        if (!_picture || _frame != World.Clock.FrameCount) _picture = Device->Screenshot();
        _frame = World.Clock.FrameCount;
        // Rows of the picture count from the top, so y is turned round: (0, 0) is column 50, row
        // 49. Both offsets may run from -50 to 49.
        return _picture->Pixel(50 + x, 49 - y);
    }
    void Draw() { World.Step(); }

    // Members are built in this order and destroyed in reverse, so the stage, which is built from
    // world and device, has to come after both.
    std::unique_ptr<GraphicsDevice> Device = GraphicsDevice::OpenOffscreen(100, 100);
    Engine::World World;
    Stage Drawing{World, *Device};
    Ref<SceneObject> Canvas = SceneObject::Create("Canvas");

private:
    std::shared_ptr<Texture> _picture;
    int64_t _frame = -1;
};

}  // namespace

TEST_CASE("an image shows its picture stretched, sliced, tiled or in part") {
    SmallScreen screen;
    const auto image = screen.Add<Image>({80, 80});
    image->Sprite = "test/halves";

    struct Case {
        const char* Name;
        std::function<void(Image&)> Prepare;
        Color Left, InnerLeft, InnerRight, Right, Top;  // at -35, -15, 15, 35, and up at (15, 35)
    };
    // Tiling keeps the borders of 10 and repeats the picture's middle 20, ten red and ten green,
    // over the 60 units between them: starting at -30, that makes -15 green and 15 red. Filled to
    // 0.7 from the right, 56 of the 80 units remain, from -16 to 40, which just takes in -15.
    const std::vector<Case> cases{
        {"stretched", [](Image&) {}, Red, Red, Green, Green, Green},
        {"proportions kept", [](Image& i) { i.PreserveAspect = true, i.Owner().Transform.SetHeight(40); },
         Black, Red, Green, Black, Black},
        {"sliced", [](Image& i) { i.Type = ImageType::Sliced; }, Red, Red, Green, Green, Green},
        {"sliced, hollow", [](Image& i) { i.Type = ImageType::Sliced, i.FillCenter = false; }, Red, Black,
         Black, Green, Green},
        {"tiled", [](Image& i) { i.Type = ImageType::Tiled; }, Red, Green, Red, Green, Red},
        {"filled from the right",
         [](Image& i) { i.Type = ImageType::Filled, i.FillAmount = 0.7f, i.FillFrom = Side::Right; }, Black,
         Red, Green, Green, Green},
        {"a quarter of the clock from the top",
         [](Image& i) {
             // A quarter from the top, clockwise, covers the upper right, where the point (15, 35)
             // lies.
             i.Type = ImageType::Filled, i.FillMethod = FillMethod::Radial, i.FillFrom = Side::Top;
             i.FillAmount = 0.25f;
         },
         Black, Black, Black, Black, Green},
        {"the same, the other way",
         [](Image& i) {
             i.Type = ImageType::Filled, i.FillMethod = FillMethod::Radial, i.FillFrom = Side::Right;
             i.FillAmount = 0.25f, i.FillClockwise = false;
         },
         Black, Black, Black, Black, Green},
    };
    for (const Case& c : cases) {
        CAPTURE(c.Name);
        const auto copy = SceneObject::Create("Copy", screen.Canvas);
        copy->Transform.SetSize({80, 80});
        const auto shown = copy->AddComponent<Image>();
        shown->Sprite = image->Sprite;
        // The first image lends its sprite and is hidden, so that it does not show behind the
        // copy.
        image->Owner().SetActive(false);
        c.Prepare(*shown);
        screen.Draw();
        // Row -3 lies just below the middle and so outside the quarter that the radial cases fill.
        CHECK(screen.At(-35, -3) == c.Left);
        CHECK(screen.At(-15, -3) == c.InnerLeft);
        CHECK(screen.At(15, -3) == c.InnerRight);
        CHECK(screen.At(35, -3) == c.Right);
        CHECK(screen.At(15, 35) == c.Top);
        // Gone before the next case, which would otherwise show this copy where its own is empty.
        copy->Destroy();
    }
}

TEST_CASE("tiles reach the edges, as many as a mesh has room for") {
    const Sprite tile("tile", std::make_shared<Texture>(1, 1));
    // The first three stay just under 16384 tiles, whose corners would come to 65536: 1332 * 12 =
    // 15984. The last has tiles cut at the edges, 3 columns by 2 rows for 2.5 by 1.5.
    for (const Vector2 size :
         {Vector2{1332, 12}, Vector2{399, 40}, Vector2{15'990, 1}, Vector2{2.5f, 1.5f}}) {
        CAPTURE(size.X);
        Mesh mesh;
        SpriteMesh(mesh, &tile, {0, 0, size.X, size.Y}, Color::White()).Tile();
        CHECK(mesh.Vertices.size() == 4 * std::ceil(size.X) * std::ceil(size.Y));
        // The vertex before the one indexed last is the tile's far corner. It has to lie at the
        // size itself even where the tile is cut.
        const Vertex& corner = mesh.Vertices.at(mesh.Indices.back() - 1);  // of the last tile
        CHECK(corner.Position.X == doctest::Approx(size.X));
        CHECK(corner.Position.Y == doctest::Approx(size.Y));
    }
}

TEST_CASE("the middle of a wide picture stays sharp where it is squeezed") {
    SmallScreen screen;
    Resources::Shared().Add("test/wide.svg",
                            R"(<svg xmlns="http://www.w3.org/2000/svg" width="400" height="40"
                            data-border="10 10 10 10"><path fill="#f00" d="M0 0h400v10h-400z"/>
                            <path fill="#0f0" d="M0 10h400v30h-400z"/></svg>)");
    // The borders take 20 of the 24 units, so the middle 380 of the picture are pressed into 4.
    // The height is not squeezed, and the edge between red and green at y = 10 has to stay clear
    // of both points read below.
    const auto image = screen.Add<Image>({24, 40});
    image->Sprite = "test/wide";
    image->Type = ImageType::Sliced;
    screen.Draw();
    CHECK(screen.At(0, 13) == Red);
    CHECK(screen.At(0, 6) == Green);
}

TEST_CASE("a frame is drawn only when it looks different from the last") {
    SmallScreen screen;
    const auto image = screen.Add<Image>({80, 80});
    const auto texture = std::make_shared<Texture>(1, 1);
    const uint8_t white[] = {255, 255, 255, 255};
    // The order matters: updating the texture shows only because the sprite set just before uses
    // it, and the image is switched off last, since changes to it would not be seen afterwards.
    const std::function<void()> changes[] = {
        [&] { image->Color = Blue; },
        [&] { image->Owner().Transform.AnchoredPosition.X += 1; },
        [&] { image->Sprite = std::make_shared<Sprite>("dot", texture); },
        [&] { texture->Update(0, 0, 1, 1, white); },
        [&] { image->Material.SetFloat("_Gray", 1); },
        [&] { ++GraphicsDevice::Current()->Exposures; },
        [&] { screen.Drawing.Overlay(); },
        [&] { image->Owner().SetActive(false); }};
    for (const auto& change : changes) {
        CAPTURE(&change - changes);
        change();
        screen.World.Step();
        CHECK(screen.Drawing.HasDrawn());
        screen.World.Step();
        CHECK_FALSE(screen.Drawing.HasDrawn());
    }
}

TEST_CASE("colour, tint, groups and masks decide how much of a widget is seen") {
    SmallScreen screen;
    const auto image = screen.Add<Image>({80, 80});
    image->Color = Blue;
    screen.Draw();
    CHECK(screen.At(0) == Blue);

    image->Color = Color::White();
    // The tint multiplies the white: green falls from 1 to 0 within a second, so it is 0.5 after
    // half of it.
    image->CrossFadeColor({1, 0, 0, 1}, 1);
    screen.World.Clock.TimeScale = 0;  // buttons fade while the game stands still
    screen.World.Step(0.5);
    CHECK(screen.At(0).G == doctest::Approx(0.5).epsilon(0.02));
    screen.Add<Image>({10, 10})->Owner().Transform.AnchoredPosition = {45, 45};
    // Set to zero so that the count covers the next step alone.
    screen.Drawing.Renderer.Counted = {};
    screen.World.Step(0.6);
    CHECK(screen.At(0) == Red);
    CHECK(screen.Drawing.Renderer.Counted.DrawCalls == 1);  // a tint of its own keeps nobody apart

    const auto group = screen.Canvas->AddComponent<CanvasGroup>();
    group->Alpha = 0.5f;
    screen.Draw();
    CHECK(screen.At(0).R == doctest::Approx(0.5).epsilon(0.02));
    group->Alpha = 1;

    const auto window = SceneObject::Create("Window", screen.Canvas);
    // The mask reaches 10 to each side, so 5 is inside and 15 is outside.
    window->Transform.SetSize({20, 100});
    window->AddComponent<RectMask>();
    image->Owner().SetParent(window);
    screen.Draw();
    CHECK(screen.At(5) == Red);
    CHECK(screen.At(15) == Black);
}

TEST_CASE("a cover shows what lies below its holes") {
    SmallScreen screen;
    screen.Add<Image>({100, 100})->Color = Green;
    const auto cover = screen.Add<HoleOverlay>({100, 100});
    cover->Color = Black;
    // Holes are given by middle and size, so the first spans -40 to -10 across.
    cover->Holes = {{{-25, 0}, {30, 30}}, {{25, 25}, {30, 30}}};
    screen.Draw();
    CHECK(screen.At(-25) == Green);
    CHECK(screen.At(25, 25) == Green);
    CHECK(screen.At(25, -25) == Black);
}

TEST_CASE("a camera shows the world's sprites where they stand, flipped and tinted") {
    SmallScreen screen;
    const auto camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    camera->OrthographicSize = 100;
    camera->ClearColor = Blue;
    // The lower half of the screen, whose middle is at y = -25. ClearColor fills the viewport
    // alone, so the upper half stays black.
    camera->Viewport = {0, 0, 1, 0.5f};
    const auto object = SceneObject::Create("Sprite");
    object->Transform.LocalScale = {2, 2, 1};
    const auto sprite = object->AddComponent<SpriteRenderer>();
    sprite->Sprite = "test/halves";
    screen.Draw();
    // Half the height of the screen shows 200 units, so that the 80 units of the sprite take 20 pixels.
    CHECK(screen.At(-5, -25) == Red);
    CHECK(screen.At(5, -25) == Green);
    CHECK(screen.At(15, -25) == Blue);
    CHECK(screen.At(5, 25) == Black);
    sprite->FlipX = true;
    screen.Draw();
    CHECK(screen.At(5, -25) == Red);
}

TEST_CASE("lines go through their points, and a trail follows its object for a while") {
    SmallScreen screen;
    const auto line = screen.Add<Polyline>({0, 0});
    // The repeated point makes a segment without length and so without direction. The line still
    // has to turn there, and (-41, 1) tests the outer side of that corner.
    line->Points = {{-40, -40}, {-40, 0}, {-40, 0}, {0, 0}};
    line->Width = 10;
    const auto trail = screen.Add<Trail>({0, 0});
    trail->EndWidth = trail->StartWidth = 10;
    trail->EndColor = Color::White();
    trail->Seconds = 1;
    trail->Owner().Transform.AnchoredPosition = {0, 30};
    // One step in each place leaves a trail between the two, which crosses (15, 30).
    screen.World.Step(0.1);
    trail->Owner().Transform.AnchoredPosition = {30, 30};
    screen.World.Step(0.1);
    for (Vector2 point : {Vector2{-40, -20}, {-20, 0}, {-41, 1}, {15, 30}}) {
        CAPTURE(point.ToString());
        CHECK(screen.At(static_cast<int>(point.X), static_cast<int>(point.Y)) == Color::White());
    }
    CHECK(screen.At(-20, -20) == Black);
    screen.World.Run(2, 0.1);
    CHECK(screen.At(15, 30) == Black);
}

TEST_CASE("a text is laid out anew only after a change, and keeps what effects do to its letters") {
    Resources::Shared().AddFolder("content/app");
    SmallScreen screen;
    const auto text = screen.Add<Text>({100, 100});
    text->Value = "III";
    text->FontSize = 60;
    CHECK(text->HasChanged());
    TextLayout& layout = text->Rebuild();
    CHECK_FALSE(text->HasChanged());
    const auto corners = layout.Corners(layout.Characters.at(0));
    const float left = corners[0].Position.X;
    // Moves the letter as an effect would. The offset lasts until the layout is built again, so it
    // tells whether that has happened.
    for (Vertex& corner : corners) corner.Position.X += 1000;

    text->Color.A = 0.5f;  // fading leaves the layout alone
    screen.Draw();
    CHECK_FALSE(text->HasChanged());
    CHECK(text->Layout().Corners(layout.Characters.at(0))[0].Position.X == left + 1000);
    text->FontSize = 50;
    CHECK(text->HasChanged());
    CHECK(text->PreferredSize().X > 0);
    CHECK(text->PreferredSize().Y < 100);
}

TEST_CASE("what is missing is replaced, named once, and found when its bundle comes") {
    World world;
    ConsoleRecorder console;
    const auto image = SceneObject::Create("Image")->AddComponent<Image>();
    image->Sprite = "test/nowhere";
    REQUIRE(image->Sprite);
    CHECK(image->Sprite->Texture == Texture::Substitute());
    image->Sprite = "test/nowhere";
    CHECK(console.Count(ConsoleLevel::Warning) == 1);
    CHECK(console.Contains("test/nowhere"));
    // The loader answers every name with the same text. The Image stands on its second line, which
    // is the 2 in the message.
    TemplateLibrary templates(
        [](const std::string&) { return "<object>\n<Image Sprite='test/lost'/>\n</object>"; });
    templates.Build("Shop");
    CHECK(console.Contains("Shop.xml:2: There is no sprite test/lost"));

    // Its address is the key for adding and removing the source; the value plays no part.
    const int bundle = 0;
    Assets::Get().AddSource(&bundle, [](const std::string& name) -> std::optional<std::string> {
        if (name != "test/nowhere") return {};
        return R"(<svg xmlns="http://www.w3.org/2000/svg" width="7" height="9"><path d="M0 0h7v9z"/></svg>)";
    });
    // Setting the name again looks it up again, so the earlier failure does not stick.
    image->Sprite = "test/nowhere";
    image->SetNativeSize();
    CHECK(image->Owner().Transform.GetSize().ToString() == "(7, 9)");
    Assets::Get().RemoveSource(&bundle);
    // A sprite in use outlives its source. Once the image lets go of it and ReleaseUnused has run,
    // the name no longer leads to the picture of 7 by 9.
    CHECK(Assets::Get().Sprite("test/nowhere") == image->Sprite);
    image->Sprite = nullptr;
    Assets::Get().ReleaseUnused();
    CHECK(Assets::Get().Sprite("test/nowhere")->Size() != Vector2{7, 9});
}

TEST_CASE("the members of widgets are set from text, and survive a copy") {
    World world;
    const auto object = SceneObject::Create("Image");
    const auto image = object->AddComponent<Image>();
    Material gray;
    gray.Name = "Gray";
    gray.SetFloat("_Gray", 1);
    // Has to be known by name before the text Gray can be turned into this material.
    Assets::Get().AddMaterial(gray);
    const auto set = [&](const char* member, const char* text) {
        // Finds the member by name and lets its type read the text straight into the image's
        // memory, without a setter.
        const Runtime::MemberInfo* info = Runtime::TypeOf<Image>().FindMember(member);
        REQUIRE(info);
        CHECK(info->Type().FromText(text, info->Address(static_cast<void*>(image.Get()))));
    };
    set("Sprite", "test/halves");
    set("Color", "#ff0000");
    set("Material", "Gray");
    set("RaycastPadding", "1 2 3 4");
    set("Type", "Sliced");

    const auto copy = object->Copy()->GetComponent<Image>();
    CHECK(copy->Sprite->Name == "test/halves");
    CHECK(copy->Color == Red);
    CHECK(copy->Material == gray);
    CHECK(copy->RaycastPadding == Borders{1, 2, 3, 4});
    CHECK(copy->Type == ImageType::Sliced);
}
