/*
 * Drives buttons, toggles, a slider, a scroll view and a text field with simulated input on a test
 * screen. Input is queued first and takes effect in the next step of the world, so the checks
 * follow a step unless they ask for something that is worked out at once. Small listeners count
 * calls or record values, which shows how often a widget reports as well as what. The last test
 * covers ClickAt, the helper through which the others click.
 */
#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/TestScreen.h"
#include "engine/objects/Console.h"
#include "engine/text/Fonts.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Fitters.h"
#include "engine/ui/layout/LinearLayout.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ClickAt.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"

using namespace Engine;

namespace {

struct Counter {
    void Count() { ++Total; }
    // Stands for a listener that breaks, to see whether those after it are still told.
    void Fail() { throw Runtime::InvalidOperationException("no"); }
    int Total = 0;
};

/// What the listeners were told.
template <class Value>
struct Log {
    // The listener writes through this, so a log must stay in place for as long as the widget may
    // call it.
    explicit Log(Listeners<Value>& listeners) {
        listeners.Add({this, "log", [this](Value value) { Values.push_back(value); }});
    }
    // Leaves the list empty, so each check sees what came since the one before.
    std::vector<Value> Take() { return std::exchange(Values, {}); }
    std::vector<Value> Values;
};

}  // namespace

TEST_CASE("a button tells its listeners") {
    TestScreen screen;
    const Ref<Button> button = screen.Add("button", {0, 0, 100, 100})->AddComponent<Button>();
    Counter counter, once;
    ConsoleRecorder console;
    button->Clicked.Add({&counter, &Counter::Fail});
    button->Clicked.Add({&counter, &Counter::Count});
    // The same object and method a second time adds nothing: two clicks give a total of 2, not 4.
    button->Clicked.Add({&counter, &Counter::Count});
    button->Clicked.AddOnce({&once, &Counter::Count});
    for (int i = 0; i < 2; ++i) {
        ClickAt("button");
        screen.World.Step();
    }
    CHECK(counter.Total == 2);
    CHECK(once.Total == 1);
    // One exception for each click: the failing listener is reported, stays registered and does
    // not stop the rest.
    CHECK(console.Count(ConsoleLevel::Exception) == 2);

    // One that takes all away keeps the news from those after it.
    button->Clicked.RemoveAll();
    button->Clicked.Add({&once, "clear", [&] { button->Clicked.RemoveAll(); }});
    button->Clicked.Add({&counter, &Counter::Count});
    button->Click();
    CHECK(counter.Total == 2);

    // The list was emptied above, so without this line the total would stay at 2 whether or not
    // the tap got through.
    button->Clicked.Add({&counter, &Counter::Count});
    const Ref<CanvasGroup> group = screen.Canvas->AddComponent<CanvasGroup>();
    group->Interactable = false;
    // The tap goes straight to the input, because ClickAt throws for a button that is switched
    // off.
    Input::Get().Tap({50, 50});
    screen.World.Step();
    CHECK(counter.Total == 2);
}

TEST_CASE("a widget shows its state") {
    TestScreen screen;
    const Ref<Button> button = screen.Add("button", {0, 0, 100, 100})->AddComponent<Button>();
    const Ref<Image> image = button->Owner().GetComponent<Image>();
    button->Colors.FadeDuration = 0.1f;
    screen.World.Step();
    CHECK(image->Tint() == Color::White());

    Input::Get().Press({50, 50});
    screen.World.Step(0.01);
    CHECK(button->State() == WidgetState::Pressed);
    screen.World.Step(0.05);
    // At most 0.06 of the 0.1 seconds have passed, so the tint is still on its way; the next step
    // carries it past the end.
    CHECK(image->Tint().R > button->Colors.Pressed.R);
    screen.World.Step(0.06);
    CHECK(image->Tint() == button->Colors.Pressed);
    // The finger leaves while still down: the button is no longer pressed, but goes back to normal
    // only on release.
    Input::Get().Move({500, 500});
    screen.World.Step();
    CHECK(button->State() == WidgetState::Highlighted);
    Input::Get().Release();
    screen.World.Step();
    CHECK(button->State() == WidgetState::Normal);

    const Ref<CanvasGroup> group = button->Owner().AddComponent<CanvasGroup>();
    group->Interactable = false;
    // Asked before any step: the group counts at once, while the state still shows what the last
    // step left.
    CHECK((!button->IsInteractable() && button->State() == WidgetState::Normal));
    group->Interactable = true;

    const auto picture = [](const char* name) { return Sprite::Substitute(name); };
    const auto normal = picture("normal"), red = picture("red"), green = picture("green");
    image->Sprite = normal;
    button->Transition = WidgetTransition::Sprite;
    button->Sprites.Disabled = red;
    button->Interactable = false;
    screen.World.Step();
    CHECK(image->StateSprite == red);
    // The button is already disabled here, so the new picture must be taken up without a change of
    // state.
    button->Sprites.Disabled = green;
    screen.World.Step();
    CHECK(image->StateSprite == green);

    // Copied while the disabled picture is showing. The copy must not take that picture for its
    // normal one, so both have to return to the original sprite once they are enabled.
    const Ref<Button> copy = button->Owner().Copy()->GetComponent<Button>();
    for (const Ref<Button>& one : {button, copy}) {
        one->Interactable = true;
        screen.World.Step();
        CHECK(one->Owner().GetComponent<Image>()->Sprite == normal);
        CHECK_FALSE(one->Owner().GetComponent<Image>()->StateSprite);
    }
}

TEST_CASE("toggles, alone and in a group") {
    TestScreen screen;
    const Ref<ToggleGroup> group = screen.Canvas->AddComponent<ToggleGroup>();
    const Ref<Toggle> a = screen.Add("a", {0, 0, 50, 50})->AddComponent<Toggle>();
    const Ref<Toggle> b = screen.Add("b", {50, 0, 50, 50})->AddComponent<Toggle>();
    a->Checkmark = screen.Add("mark", {0, 0, 10, 10}, &a->Owner())->GetComponent<Image>();
    Log<bool> changes(a->Changed);
    const auto click = [&](const char* name) {
        ClickAt(name);
        screen.World.Step();
    };

    click("a");
    CHECK(a->IsOn());
    CHECK(a->Checkmark->IsEnabled());
    click("a");
    CHECK_FALSE(a->IsOn());
    CHECK_FALSE(a->Checkmark->IsEnabled());
    CHECK(changes.Take() == std::vector{true, false});

    // The group is set while the toggle is disabled, so that enabling it happens with the group in
    // place.
    for (const Ref<Toggle>& toggle : {a, b}) {
        toggle->SetEnabled(false);
        toggle->Group = group;
        toggle->SetEnabled(true);
    }
    click("a");
    click("b");
    CHECK(group->ActiveToggle() == b);
    // Both changes belong to the first toggle: its own click turns it on, and the click on the
    // other turns it off through the group.
    CHECK(changes.Take() == std::vector{true, false});
    click("b");  // one stays on
    CHECK(b->IsOn());
    group->AllowSwitchOff = true;
    click("b");
    CHECK_FALSE(group->ActiveToggle());
}

TEST_CASE("a slider follows the finger") {
    TestScreen screen;
    const Ref<SceneObject> object = screen.Add("slider", {100, 100, 200, 20});
    const Ref<Slider> slider = object->AddComponent<Slider>();
    slider->Fill = screen.Add("fill", {0, 0, 0, 20}, object);
    slider->Handle = screen.Add("handle", {-5, 0, 10, 20}, object);
    slider->MaxValue = 10;
    Log<float> changes(slider->Changed);

    // The slider spans x from 100 to 300, so 150 is a quarter of the way: 0.25 × 10 = 2.5.
    Input::Get().Press({150, 110});
    screen.World.Step();
    CHECK(slider->GetValue() == 2.5f);
    slider->WholeNumbers = true;
    // Far above the slider, but the drag goes on and only x counts: 117 / 200 × 10 = 5.85, rounded
    // to 6. The handle then sits at the rounded value, 100 + 0.6 × 200 = 220, not under the
    // finger.
    Input::Get().Move({217, 500});
    screen.World.Step();
    CHECK(slider->GetValue() == 6);
    CHECK(slider->Handle->Transform.WorldRect().Center().X == doctest::Approx(220));
    CHECK(slider->Fill->Transform.GetSize().X == doctest::Approx(120));
    Input::Get().Move({900, 110});
    // Both moves lie beyond the end and give 10, which must be reported once.
    Input::Get().Move({901, 110});
    Input::Get().Release();
    screen.World.Step();
    CHECK(changes.Take() == std::vector{2.5f, 6.0f, 10.0f});
    slider->MaxValue = 0;  // nothing to divide
    CHECK(slider->GetNormalizedValue() == 0);
}

TEST_CASE("a scroll view") {
    TestScreen screen;
    const Ref<SceneObject> view = screen.Add("view", {0, 0, 100, 200});
    const Ref<SceneObject> content = screen.Add("content", {0, 0, 100, 100}, view);
    // Pinned by its top left corner, the content has an offset of 0 at the top, and the offset
    // grows as the view scrolls down.
    content->Transform.AnchorMin = content->Transform.AnchorMax = content->Transform.Pivot = {0, 1};
    content->Transform.AnchoredPosition = {};
    content->AddComponent<VerticalLayout>();
    // The height follows the rows, 50 for each, so adding rows changes how far the view can
    // scroll.
    content->AddComponent<ContentSizeFitter>()->VerticalFit = FitMode::Preferred;
    const Ref<ScrollView> scroll = view->AddComponent<ScrollView>();
    scroll->Content = content;
    std::vector<Ref<SceneObject>> rows;
    const auto offset = [&] { return content->Transform.AnchoredPosition.Y; };
    const auto fill = [&](int count) {
        for (int i = 0; i < count; ++i) rows.push_back(screen.Add("row", {0, 0, 100, 50}, content));
    };

    fill(2);
    scroll->SetVerticalPosition(0);  // everything is visible: it stays at the top
    CHECK(offset() == doctest::Approx(0));
    CHECK(scroll->GetNormalizedPosition().Y == 0);

    fill(10);  // 600 high, 200 are seen
    // Position 1 is the top and 0 the bottom. Of the 600 - 200 = 400 that can be scrolled, three
    // quarters lie above: 0.75 × 400 = 300.
    scroll->SetVerticalPosition(0.25f);
    CHECK(offset() == doctest::Approx(300));
    CHECK(scroll->GetNormalizedPosition().Y == doctest::Approx(0.25));
    scroll->CenterOn(*rows[5]);
    CHECK(rows[5]->Transform.WorldRect().Center().Y == doctest::Approx(100));
    // Centring the first row would need an offset of 25 - 100 = -75, which is held at the top
    // instead.
    scroll->CenterOn(*rows[0]);
    CHECK(offset() == doctest::Approx(0));

    screen.World.Step();
    Log<Vector2> changes(scroll->Changed);
    Input& input = Input::Get();
    input.Move({50, 100});
    input.TurnWheel({0, -1});
    screen.World.Step();
    CHECK(offset() == doctest::Approx(50));
    // A step without movement must not report again, so one turn of the wheel makes one change.
    screen.World.Step();
    CHECK(changes.Take().size() == 1);

    const Ref<Button> button = rows[3]->AddComponent<Button>();
    Counter counter;
    button->Clicked.Add({&counter, &Counter::Count});
    // At an offset of 50 the fourth row covers y from 50 to 100, so the press lands on its button.
    // The row then travels with the finger, and the click must still be dropped because this
    // became a drag.
    input.Press({50, 60});
    for (int y = 60; y <= 160; y += 20) {
        input.Move({50, static_cast<float>(y)});
        screen.World.Step();
    }
    // The drag covers 100 units from an offset of 50. The check asks for just over half of that,
    // leaving room for movement spent before the drag begins.
    const float released = offset();
    CHECK(released > 100);
    input.Release();
    screen.World.Step();
    screen.World.Step();
    CHECK(offset() > released);  // it runs on
    screen.World.Run(5);
    // However fast it was let go, the content comes to rest within its range of 400.
    CHECK(offset() <= 400);
    CHECK(counter.Total == 0);

    scroll->SetVerticalPosition(1);
    input.Press({50, 150});
    input.Move({50, 100});
    input.Move({50, 50});
    screen.World.Step();
    CHECK(offset() < 0);
    CHECK(offset() > -90);      // pulled against a spring
    scroll->SetEnabled(false);  // in the middle of a drag
    input.Release();
    screen.World.Step();
    // The release came while the view was disabled. If it still believed itself dragged, the
    // content would hang below the top instead of springing back to 0.
    scroll->SetEnabled(true);
    screen.World.Run(2);
    CHECK(offset() == doctest::Approx(0));
}

TEST_CASE("a text field") {
    TestScreen screen;
    const Ref<SceneObject> object = screen.Add("name", {0, 0, 400, 60});
    const Ref<TextField> field = object->AddComponent<TextField>();
    field->TextComponent = screen.Add("text", {0, 0, 400, 60}, object)->AddComponent<Text>();
    field->Placeholder = screen.Add("hint", {0, 0, 400, 60}, object)->GetComponent<Image>();
    field->TextComponent->Font = TestFont();
    field->SetText("Ann");
    field->CharacterLimit = 8;
    Log<std::string> ended(field->EditEnded);
    Input& input = Input::Get();
    const auto press = [&](std::initializer_list<Key> keys, bool shift = false) {
        // All keys are sent before the one step, so their order within a single frame must be
        // kept.
        for (const Key key : keys) input.Press(key, shift);
        screen.World.Step();
        return field->GetText();
    };
    const auto type = [&](const char* text) {
        input.Type(text);
        screen.World.Step();
        return field->GetText();
    };

    CHECK(type("x") == "Ann");  // not yet
    CHECK_FALSE(field->Placeholder->IsEnabled());
    ClickAt("name");
    screen.World.Step();
    CHECK(field->IsEditing());
    // The click marked "Ann", so typing replaces it, and the line break is left out.
    CHECK(type("Жан\n") == "Жан");  // all was marked
    // Backspace leaves "Жа", two steps left reach the start, and Delete takes "Ж". These letters
    // have two bytes each, so the caret must move by characters.
    CHECK(press({Key::Backspace, Key::Left, Key::Left, Key::Delete}) == "а");
    // The limit counts characters: seven digits fit before the letter that is there, and the rest
    // are dropped.
    CHECK(type("1234567890") == "1234567а");
    press({Key::Home});
    // With shift held the caret marks what it passes, here "12", which the cut then moves to the
    // clipboard.
    press({Key::Right, Key::Right}, true);
    std::string clipboard;
    Device::Shared().SetClipboard = [&](const std::string& text) { clipboard = text; };
    CHECK(press({Key::Cut}) == "34567а");
    CHECK(clipboard == "12");
    CHECK(press({Key::SelectAll, Key::Delete}) == "");
    CHECK(field->Placeholder->IsEnabled());
    CHECK(ended.Values.empty());
    // Back gives up the edit and restores the text from before it began.
    CHECK(press({Key::Back}) == "Ann");
    CHECK_FALSE(field->IsEditing());

    ClickAt("name");
    screen.World.Step();
    // Aims 2 units left of the second letter's right edge, so the caret lands behind that letter.
    // Adding 200, half the width, turns a position measured from the middle into one on the
    // screen.
    input.Tap({field->TextComponent->Layout().Characters.at(1).Right + 200 - 2, 30});
    screen.World.Step();
    CHECK(type("-") == "An-n");
    press({Key::Back});

    field->Select();
    type("Bo");
    // Touching elsewhere ends the edit too, but keeps what was typed.
    input.Tap({900, 900});
    screen.World.Step();
    CHECK_FALSE(field->IsEditing());
    field->Select();
    press({Key::End, Key::Enter});
    CHECK(type("x") == "Bo");
    // Two edits were given up, one ended by a tap and one by Enter. Each is told once, with the
    // text that remained.
    CHECK(ended.Take() == std::vector<std::string>{"Ann", "Ann", "Bo", "Bo"});
}

TEST_CASE("a test clicks only where a player could") {
    TestScreen screen;
    const Ref<SceneObject> button = screen.Add("Play", {100, 100, 100, 100});
    Counter counter;
    button->AddComponent<Button>()->Clicked.Add({&counter, &Counter::Count});
    // The label lies inside the button and has no listener itself, so a click on its text has to
    // reach the parent.
    const Ref<Text> label = SceneObject::Create("label", button)->AddComponent<Text>();
    label->Value = "Start the game";
    const Ref<SceneObject> cover = screen.Add("cover", {0, 0, 500, 500});
    cover->SetActive(false);

    // Gives the reason why ClickAt refused, or an empty string. An accepted click is followed by a
    // step, without which the counter would not yet know of it.
    const auto refusal = [&](const char* name) -> std::string {
        try {
            ClickAt(name);
        } catch (const Runtime::InvalidOperationException& exception) {
            return exception.Message();
        }
        screen.World.Step();
        return "";
    };
    // A target can be named by the text it shows, by its path or by its plain name.
    CHECK(refusal("Start the game") == "");
    CHECK(refusal("Screen/Play") == "");
    CHECK(counter.Total == 2);
    CHECK(refusal("Stop") == "Cannot click at Stop: it is not there");
    cover->SetActive(true);
    CHECK(refusal("Play") == "Cannot click at Play: it lies behind Screen/cover");
    // The cover is in front now, but has no widget that would react to a click.
    CHECK(refusal("cover") == "Cannot click at cover: it takes no clicks");
    cover->SetActive(false);
    button->Transform.AnchoredPosition.X = -1000;
    CHECK(refusal("Play") == "Cannot click at Play: it lies outside the screen");
    // The button is still off the screen, so both reasons apply, and being switched off is the one
    // that is told.
    button->GetComponent<Button>()->Interactable = false;
    CHECK(refusal("Play") == "Cannot click at Play: it is switched off");
}
