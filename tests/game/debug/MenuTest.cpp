#include <doctest/doctest.h>

#include "engine/debug/DebugGui.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/debug/CheatsRoot.h"
#include "game/debug/DebugGuiController.h"

using namespace Rerorod;

namespace {

struct Cheats : BaseDebugGroup {
    explicit Cheats(std::string& done) {
        Add<DebugButton>([&done] { return done.empty() ? "" : "Again"; }, [&done] { done += "win "; });
        Add<DebugButton>("Secret", nullptr, [] { return false; });
        Add<DebugTextField>("");
        Add<DebugTextFieldWithButton>(
            "Pay", [&done](const std::string& text) { done += "pay " + text + " "; }, "10");
        Add<DebugSelectionGrid>(std::vector<std::string>{"Easy", "Normal", "Hard"}, "None", 2,
                                [&done](const std::string& item) { done += item + " "; });
    }
};

struct TestMenu {
    TestMenu() { Show(Root); }

    static void Show(std::shared_ptr<IDebugElement> root) {
        DebugGuiController::Instance().SetDrawable(std::move(root));
        Engine::World::Get().Step();
    }
    std::string Click(const std::string& label) {
        Gui().Click(label);
        World.Step();
        World.Step();
        return std::exchange(Done, {});
    }
    static Engine::DebugGui& Gui() { return Engine::DebugGui::Get(); }
    static bool IsGameDark() { return !Engine::GraphicsAt({10, 10}).empty(); }

    Engine::World World;
    std::string Done;
    std::shared_ptr<CheatsRoot> Root = std::make_shared<CheatsRoot>(std::make_shared<Cheats>(Done));
};

}  // namespace

TEST_CASE("Elements act on what testers do") {
    TestMenu menu;
    menu.Click("V Show cheats V");
    CHECK_FALSE(TestMenu::Gui().IsShown("Secret"));
    CHECK(TestMenu::Gui().IsShown("no text"));
    CHECK(menu.Click("no name button") == "win ");

    TestMenu::Gui().Type("Pay", "25");
    CHECK(menu.Click("Pay") == "pay 25 ");
    CHECK(menu.Click("Pay") == "pay 25 ");  // the field keeps its text

    CHECK(menu.Click("Hard") == "Hard ");
    CHECK(menu.Click("[Hard]") == "");
    CHECK(menu.Click("Easy") == "Easy ");

    DebugGuiController::Instance().SetActive(false);
    menu.World.Step();
    CHECK_FALSE(TestMenu::Gui().IsShown("Pay"));
}

TEST_CASE("An open menu keeps taps from the game") {
    TestMenu menu;
    CHECK_FALSE(TestMenu::IsGameDark());
    menu.Click("V Show cheats V");
    CHECK(TestMenu::IsGameDark());
    menu.Click("^ Hide cheats ^");
    CHECK_FALSE(TestMenu::IsGameDark());

    menu.Click("V Show cheats V");
    menu.Root->Deinit();
    CHECK_FALSE(TestMenu::IsGameDark());
    menu.World.Step();
    CHECK(TestMenu::Gui().IsShown("^ Show cheats ^"));

    TestMenu::Show(nullptr);
    CHECK_FALSE(TestMenu::Gui().IsShown("^ Show cheats ^"));
}

TEST_CASE("A menu that is opened again stands where it was scrolled to") {
    TestMenu menu;
    auto list = std::make_shared<BaseDebugGroup>();
    for (int i = 0; i < 100; ++i) {
        list->ChildElements.push_back(
            std::make_shared<DebugButton>("Cheat", [&menu, i] { menu.Done = std::to_string(i); }));
    }
    TestMenu::Show(std::make_shared<CheatsRoot>(list));
    const auto inTheMiddle = [&] {
        Engine::Input::Get().Tap(Engine::ScreenSize() / 2);
        for (int i = 0; i < 4; ++i) menu.World.Step();
        return std::exchange(menu.Done, {});
    };
    menu.Click("V Show cheats V");
    const std::string first = inTheMiddle();
    CHECK_FALSE(first.empty());
    Engine::Input::Get().TurnWheel({0, -5});
    menu.World.Step();
    const std::string scrolled = inTheMiddle();
    CHECK(scrolled != first);
    menu.Click("^ Hide cheats ^");
    menu.Click("V Show cheats V");
    menu.World.Run(0.1);
    CHECK(inTheMiddle() == scrolled);
}
