#include <doctest/doctest.h>

#include "engine/debug/DebugGui.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Stage.h"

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
