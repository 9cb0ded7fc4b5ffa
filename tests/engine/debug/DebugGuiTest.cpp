#include <doctest/doctest.h>

#include "engine/debug/DebugGui.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Stage.h"
#include "runtime/Text.h"

using namespace Engine;

namespace {

struct Menu {
    void Draw() {
        DebugGui& gui = DebugGui::Get();
        const DebugGui::Look look{.FontSize = 40, .Size = {300, 80}};
        gui.Area({20, 20, 400, 500}, [&] {
            gui.Label("Coins: " + std::to_string(Coins), look);
            gui.Row([&] {
                if (gui.Button("Add", look)) Coins += 5;
                if (gui.Button("Spend", look)) Coins -= 1;
            });
            gui.Scroll("list", Position, [&] {
                Name = gui.TextField("name", Name, look);
                if (Throws) throw Runtime::InvalidOperationException("menu");
            });
        });
    }
    int Coins = 0;
    std::string Name = "Ann";
    Vector2 Position;
    bool Throws = false;
};

}  // namespace

TEST_CASE("menus run without a screen and are used by their labels") {
    World world;
    DebugGui& gui = DebugGui::Get();
    Menu menu;
    gui.AddMenu({&menu, &Menu::Draw});
    world.Step();
    REQUIRE(gui.IsShown("Coins: 0"));

    gui.Click("Add");
    gui.Type("name", "Bea");
    world.Step();
    world.Step();
    CHECK(menu.Coins == 5);
    CHECK(menu.Name == "Bea");
    CHECK(gui.IsShown("Coins: 5"));
    CHECK_THROWS_AS(gui.Click("Remove"), Runtime::KeyNotFoundException);

    const ConsoleRecorder console;
    menu.Throws = true;
    world.Step();
    menu.Throws = false;
    gui.Click("Spend");
    world.Step();
    CHECK(console.Contains("menu"));
    CHECK(menu.Coins == 4);

    gui.RemoveMenu({&menu, &Menu::Draw});
    world.Step();
    CHECK_FALSE(gui.IsShown("Spend"));
}

TEST_CASE("the player edits a field of a menu") {
    World world;
    Menu menu;
    DebugGui::Get().AddMenu({&menu, &Menu::Draw});
    world.Step();
    Input& input = Input::Get();
    input.Press({60, ScreenSize().Y - 190});
    world.Step();
    input.Release();
    world.Step();
    input.Press(Key::End);
    world.Step();
    input.Press(Key::Backspace);
    world.Step();
    input.Type("a");
    world.Step();
    CHECK(menu.Name == "Ana");

    static std::string clipboard;
    Device::Shared().SetClipboard = [](const std::string& text) { clipboard = text; };
    for (const Key key : {Key::SelectAll, Key::Copy}) {
        input.Press(key);
        world.Step();
        input.Release(key);
        world.Step();
    }
    CHECK(clipboard == "Ana");

    for (const bool isLeft : {false, true}) {  // the first one only leaves the field
        input.Press(Key::Back);
        world.Step();
        input.Release(Key::Back);
        world.Step();
        CHECK(input.WentUp(Key::Back) == isLeft);
        world.Step();
    }
}

TEST_CASE("a list that is wider than its area scrolls sideways by its bar") {
    struct List {
        void Draw() {
            const auto content = [this] {
                DebugGui& gui = DebugGui::Get();
                if (gui.Button("as wide as the area", {.Size = {-1, 100}})) ++Presses;
                gui.Label(Runtime::Join(" ", std::vector<std::string>(20, "word")), {});
                if (IsWide) gui.Button("wide", {.Size = {1000, 100}});
            };
            DebugGui::Get().Area({0, 0, 400, 500}, [&] {
                DebugGui::Get().Scroll("list", Position, content, /*alwaysShowHorizontal*/ false, HasBar);
            });
        }
        Vector2 Position;
        int Presses = 0;
        bool IsWide = true;
        bool HasBar = false;
    };
    World world;
    List list;
    DebugGui::Get().AddMenu({&list, &List::Draw});
    const auto run = [&] {
        for (int i = 0; i < 4; ++i) world.Step();
    };
    const auto pressesAt = [&](float x) {
        Input::Get().Tap({x, ScreenSize().Y - 50});
        run();
        return std::exchange(list.Presses, 0);
    };
    const auto dragBar = [&] {
        const Vector2 bar{50, ScreenSize().Y - 480};
        Input::Get().Press(bar);
        world.Step();
        Input::Get().Move(bar + Vector2{40, 0});
        world.Step();
        Input::Get().Release();
        run();
    };
    run();
    dragBar();
    CHECK(std::abs(list.Position.X - 100) < 5);
    CHECK(pressesAt(280) == 1);
    CHECK(pressesAt(320) == 0);

    list.IsWide = false;
    run();
    dragBar();
    CHECK(list.Position.X == 0);
    CHECK(pressesAt(380) == 1);
    list.HasBar = true;
    run();
    CHECK(pressesAt(380) == 0);
}

TEST_CASE("menus are drawn over the game") {
    const auto device = GraphicsDevice::OpenOffscreen(480, 640);
    World world;
    const Stage stage(world, *device);
    Menu menu;
    DebugGui::Get().AddMenu({&menu, &Menu::Draw});
    world.Step();
    world.Step();
    const auto picture = device->Screenshot();
    int drawn = 0;
    for (int y = 30; y < 250; ++y) drawn += picture->Pixel(60, y).R + picture->Pixel(60, y).B > 0.1f;
    CHECK(drawn > 40);
    CHECK(picture->Pixel(470, 600).B < 0.1f);
}
