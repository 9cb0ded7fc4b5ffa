/*
 * Checks the debug menu in a world without the game: its elements, its cover over the game, its
 * scrolling and its layout helpers. Most cases use a small menu whose actions write words into one
 * string, which is read and emptied after each click. Input comes in by label, or by points on the
 * screen where the place itself matters. A menu is drawn as the world steps, so the effect of an
 * input is seen only after a step.
 */
#include <doctest/doctest.h>

#include "engine/debug/DebugGui.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "game/debug/CheatsRoot.h"
#include "game/debug/DebugGuiController.h"
#include "game/debug/DebugGuiUtils.h"

using namespace Rerorod;

namespace {

struct Cheats : BaseDebugGroup {
    explicit Cheats(std::string& done) {
        // An empty label is shown as "no name button", and once something is done the label turns
        // into "Again".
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
    // Returns only what this click has done, because Done is emptied on the way out.
    std::string Click(const std::string& label) {
        Gui().Click(label);
        World.Step();
        World.Step();
        return std::exchange(Done, {});
    }
    static Engine::DebugGui& Gui() { return Engine::DebugGui::Get(); }
    // The tests put no graphics of their own into this world, so one found at this point is the
    // cover of an open menu.
    static bool IsGameDark() { return !Engine::GraphicsAt({10, 10}).empty(); }

    Engine::World World;
    // The order of the members matters: Group keeps a reference to Done, and Root is built from
    // Group. The constructor's body shows Root when they all exist.
    std::string Done;
    std::shared_ptr<Cheats> Group = std::make_shared<Cheats>(Done);
    std::shared_ptr<CheatsRoot> Root = std::make_shared<CheatsRoot>(Group);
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
    // Brackets mark the selected item, and a click on it does not run the action again.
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
    CHECK((TestMenu::IsGameDark() && menu.Group->RootNode()->IsExpanded()));
    menu.Click("^ Hide cheats ^");
    CHECK_FALSE(TestMenu::IsGameDark());

    menu.Click("V Show cheats V");
    // The cover has to go at once, before the next step draws the menu anew.
    menu.Root->Deinit();
    CHECK_FALSE(TestMenu::IsGameDark());
    menu.World.Step();
    CHECK(TestMenu::Gui().IsShown("^ Show cheats ^"));

    // Without a root nothing is drawn, not even the button that unfolds the menu.
    TestMenu::Show(nullptr);
    CHECK_FALSE(TestMenu::Gui().IsShown("^ Show cheats ^"));
}

TEST_CASE("A long menu follows wheel and finger, can always be closed, and opens where it was left") {
    TestMenu menu;
    auto list = std::make_shared<BaseDebugGroup>();
    for (int i = 0; i < 100; ++i) {
        // Each button writes its own index, so a tap tells which row lies under it although the
        // labels are all the same.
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

    Engine::Input& input = Engine::Input::Get();
    const Engine::Vector2 middle = Engine::ScreenSize() / 2;
    // The test runs once for each subcase, and the checks below hold for both ways to scroll.
    SUBCASE("the wheel") {
        input.TurnWheel({0, -5});
    }
    SUBCASE("a finger, which ends on the button that it began on") {
        input.Press(middle);
        // The list moves along with the finger, so the release comes over the button of the press,
        // and still must not count as a click. The last place is given twice, so the finger rests
        // before it lifts.
        for (const float way : {0.0f, 300.0f, 600.0f, 600.0f}) {
            input.Move(middle + Engine::Vector2{0, way});
            menu.World.Step();
        }
        input.Release();
    }
    menu.World.Step();
    CHECK(menu.Done.empty());
    const std::string scrolled = inTheMiddle();
    CHECK(scrolled != first);
    // This point, 90 below the upper edge, must still hit the button that hides the menu after the
    // list has been scrolled.
    input.Tap({middle.X, Engine::ScreenSize().Y - 90});
    menu.World.Run(0.1);
    REQUIRE_FALSE(TestMenu::IsGameDark());
    menu.Click("V Show cheats V");
    menu.World.Run(0.1);
    CHECK(inTheMiddle() == scrolled);
}

TEST_CASE("Columns have their share of the screen, and a button can fill what is left of an area") {
    struct Columns : BaseDebugGroup {
        void Apply() override {
            // The area is 32 units wide and 12 rows high. The label takes the first row, the left
            // column 8 units, and the column of width 0 whatever is left.
            DebugGuiUtils::AreaScope({0, 0, 32, 12}, [this] {
                DebugGuiUtils::Label("A row high");
                TestMenu::Gui().Row([this] {
                    DebugGuiUtils::VerticalScope(
                        8, [this] { Pressed += DebugGuiUtils::Button("Left") ? "left " : ""; });
                    DebugGuiUtils::VerticalScope(
                        0, [this] { Pressed += DebugGuiUtils::ButtonExtendable("Rest") ? "rest " : ""; });
                });
            });
        }
        std::string Pressed;
    };
    TestMenu menu;
    const auto columns = std::make_shared<Columns>();
    TestMenu::Show(columns);
    // Rows are counted from the top of a screen 24 rows high, while input counts from the bottom:
    // row 1.5 is tapped at a height of 22.5.
    const auto pressedAt = [&](float units, float rows) {
        Engine::Input::Get().Tap(
            {DebugGuiUtils::RelativeWidth(units), DebugGuiUtils::RelativeHeight(24 - rows)});
        menu.World.Run(0.1);
        return std::exchange(columns->Pressed, {});
    };
    CHECK(pressedAt(7.5f, 0.9f) == "");
    CHECK(pressedAt(7.5f, 1.5f) == "left ");
    CHECK(pressedAt(8.5f, 1.5f) == "rest ");
    // The button reaches down to row 12, so 11.5 hits it and 12.5 falls below the area.
    CHECK(pressedAt(31, 11.5f) == "rest ");
    CHECK(pressedAt(31, 12.5f) == "");
}

TEST_CASE("Flexible spaces share the room that is left") {
    Engine::World world;
    Engine::DebugGui& gui = Engine::DebugGui::Get();
    int clicks = 0;
    const auto menu = [&] {
        gui.Area({0, 0, 600, 400}, [&] {
            gui.FlexibleSpace();
            gui.Row([&] {
                gui.FlexibleSpace();
                clicks += gui.Button("Middle", {.Size = {40, 40}});
                gui.FlexibleSpace();
            });
        });
    };
    gui.AddMenu({&clicks, "menu", menu});
    const auto tap = [&](float x, float fromTop) {
        Engine::Input::Get().Press({x, Engine::ScreenSize().Y - fromTop});
        world.Run(0.1);
        Engine::Input::Get().Release();
        world.Run(0.1);
        return std::exchange(clicks, 0);
    };
    world.Run(0.1);
    CHECK(tap(25, 25) == 0);
    // The space above pushes the row to the bottom, from 360 to 400, and the two beside the button
    // centre it between 280 and 320.
    CHECK(tap(300, 380) == 1);
}
