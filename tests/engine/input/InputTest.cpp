#include "engine/input/Input.h"

#include <SDL.h>
#include <doctest/doctest.h>

#include "engine/input/Collider.h"
#include "engine/input/PointerHandlers.h"
#include "engine/input/TestScreen.h"
#include "engine/input/WindowEvents.h"
#include "engine/ui/Camera.h"
#include "engine/ui/CanvasGroup.h"

using namespace Engine;

namespace {

std::string heard;

std::string Take() {
    return std::exchange(heard, "");
}

struct Ear : Component {
    void Hear(const char* what) { heard += Owner().Name + " " + what + ", "; }
};
struct Pressable : Ear, IPointerPress, IPointerClick {
    void OnPointerDown(const PointerEvent&) override { Hear("down"); }
    void OnPointerUp(const PointerEvent&) override { Hear("up"); }
    void OnPointerClick(const PointerEvent&) override { Hear("click"); }
};
struct Draggable : Ear, IPointerDrag {
    void OnInitializePotentialDrag(const PointerEvent&) override { Hear("ready"); }
    void OnBeginDrag(const PointerEvent&) override { Hear("begin"); }
    void OnDrag(const PointerEvent& event) override { Hear(event.Delta.ToString().c_str()); }
    void OnEndDrag(const PointerEvent&) override { Hear("end"); }
};
struct Drawable : Draggable, IPointerPress {
    void OnPointerDown(const PointerEvent&) override { Hear("down"); }
    void OnPointerUp(const PointerEvent&) override { Hear("up"); }
};
struct Hoverable : Ear, IPointerHover {
    void OnPointerEnter(const PointerEvent&) override { Hear("enter"); }
    void OnPointerExit(const PointerEvent&) override { Hear("exit"); }
};
struct Scrollable : Ear, IPointerWheel {
    void OnPointerWheel(const PointerEvent& event) override { Hear(event.Wheel.ToString().c_str()); }
};

}  // namespace

TEST_CASE("a pointer tells what it did in this frame, however quickly") {
    World world;
    Input& input = Input::Get();
    input.Press({10, 20});
    CHECK_FALSE(input.Primary().WentDown);  // from the next frame on
    world.Step();
    CHECK(input.Primary().WentDown);
    CHECK(input.Primary().Position == Vector2{10, 20});
    world.Step();
    CHECK(input.Primary().IsDown);
    CHECK_FALSE(input.Primary().WentDown);
    input.Release();
    input.Tap({30, 40});
    input.Press(Key::Back);
    input.Type("ab");
    input.Release(Key::Back);
    world.Step();
    CHECK(input.Primary().WentDown);
    CHECK(input.Primary().WentUp);
    CHECK_FALSE(input.Primary().IsDown);
    CHECK(input.WentDown(Key::Back));
    CHECK(input.WentUp(Key::Back));
    CHECK(input.KeyStrokes().size() == 2);
    world.Step();
    CHECK_FALSE(input.WentUp(Key::Back));
    CHECK(input.KeyStrokes().empty());

    for (const bool isAllowed : {true, false}) {
        input.MultiTouch = isAllowed;
        input.Press({1, 1}, 0);
        input.Press({2, 2}, 1);
        world.Step();
        CHECK(input.Pointers().back().IsDown == isAllowed);
        input.Release(1);
        input.Release(0);
        world.Step();
    }
}

TEST_CASE("a click goes to the front object, or to its nearest parent that wants it") {
    TestScreen screen;
    const Ref<SceneObject> panel = screen.Add("panel", {100, 100, 400, 400});
    const Ref<SceneObject> icon = screen.Add("icon", {50, 50, 100, 100}, panel);
    const Ref<SceneObject> front = screen.Add("front", {300, 100, 400, 400});
    panel->AddComponent<Pressable>();
    const Ref<Pressable> onFront = front->AddComponent<Pressable>();
    const auto tap = [&](Vector2 position) {
        Input::Get().Tap(position);
        screen.World.Step();
        return Take();
    };

    CHECK(tap({160, 160}) == "panel down, panel up, panel click, ");
    CHECK(tap({400, 400}) == "front down, front up, front click, ");
    CHECK(tap({50, 50}) == "");
    onFront->SetEnabled(false);
    CHECK(tap({400, 400}) == "");  // still in the way
    front->AddComponent<CanvasGroup>()->BlocksInput = false;
    screen.World.Run(0.5);
    CHECK(tap({400, 400}) == "panel down, panel up, panel click, ");

    Input::Get().Press({160, 160});
    Input::Get().Move({700, 700});
    Input::Get().Release();
    screen.World.Step();
    CHECK(Take() == "panel down, panel up, ");  // released elsewhere
}

TEST_CASE("the second half of a double click is not meant for what the first has opened") {
    TestScreen screen;
    screen.Add("q", {0, 0, 100, 100})->AddComponent<Pressable>();
    screen.Add("w", {100, 0, 100, 100})->AddComponent<Pressable>();
    Input& input = Input::Get();
    const auto tap = [&](Vector2 position) {
        input.Tap(position);
        screen.World.Step(0.1);
        return Take();
    };
    // Fast fingers meet only what has been there.
    for (int i = 0; i < 2; ++i) CHECK(tap({97, 50}) == "q down, q up, q click, ");
    CHECK(tap({103, 50}) == "w down, w up, w click, ");

    const Ref<SceneObject> list = screen.Add("list", {0, 0, 1000, 1000});
    list->AddComponent<Draggable>();
    screen.Add("row", {0, 0, 1000, 100}, list)->AddComponent<Pressable>();
    CHECK(tap({103, 50}) == "list ready, ");
    input.Press({103, 50});
    input.Move({103, 80});
    input.Release();
    screen.World.Step(1);  // opening it took long
    CHECK(Take() == "list ready, list begin, list (0, 30), list end, ");
    CHECK(tap({103, 50}) == "row down, list ready, row up, row click, ");
}

TEST_CASE("dragging a parent takes the press from its child") {
    TestScreen screen;
    const Ref<SceneObject> list = screen.Add("list", {0, 0, 1000, 1000});
    const Ref<SceneObject> row = screen.Add("row", {0, 0, 1000, 100}, list);
    list->AddComponent<Draggable>();
    row->AddComponent<Pressable>();
    Input& input = Input::Get();

    input.Press({50, 50});
    input.Move({52, 50});  // a trembling finger
    input.Release();
    screen.World.Step();
    CHECK(Take() == "row down, list ready, row up, row click, ");

    input.Press({50, 50});
    input.Move({50, 80});
    screen.World.Step();
    input.Move({50, 90});
    input.Release();
    screen.World.Step();
    CHECK(Take() == "row down, list ready, row up, list begin, list (0, 30), list (0, 10), list end, ");

    row->AddComponent<Draggable>();
    input.Press({50, 50});
    input.Move({50, 80});
    row->Destroy();  // before the frame
    input.Release();
    screen.World.Step();
    CHECK(Take() == "list ready, list begin, list (0, 30), list end, ");
}

TEST_CASE("what can be dragged follows the first finger; buttons take all") {
    TestScreen screen;
    const Ref<SceneObject> list = screen.Add("list", {0, 0, 1000, 1000});
    const Ref<SceneObject> row = screen.Add("row", {0, 0, 1000, 100}, list);
    const Ref<SceneObject> wheel = screen.Add("wheel", {0, 500, 1000, 500});
    list->AddComponent<Draggable>();
    row->AddComponent<Pressable>();
    wheel->AddComponent<Drawable>();
    Input& input = Input::Get();
    const auto step = [&] {
        screen.World.Step();
        return Take();
    };

    input.Press({50, 600}, 0);
    CHECK(step() == "wheel down, wheel ready, ");
    input.Press({50, 700}, 1);
    input.Move({50, 800}, 1);
    CHECK(step() == "");
    input.Move({50, 650}, 0);
    input.Release(0);
    CHECK(step() == "wheel begin, wheel (0, 50), wheel up, wheel end, ");
    input.Move({50, 900}, 1);  // stays when the first has left
    input.Release(1);
    CHECK(step() == "");

    // A thumb that rests on a list holds nothing up, until it moves.
    input.Press({50, 50}, 0);
    input.Press({90, 50}, 1);
    input.Release(1);
    CHECK(step() == "row down, list ready, row down, list ready, row up, row click, ");
    input.Press({90, 50}, 1);
    input.Move({90, 80}, 1);
    input.Move({50, 90}, 0);
    input.Move({50, 95}, 0);
    CHECK(step() == "row down, list ready, row up, list begin, list (0, 30), row up, ");

    input.CancelPointers();
    input.Release(1);
    CHECK(step() == "list end, ");
    input.Press({50, 50}, 0);
    input.CancelPointers();
    CHECK(step() == "row down, list ready, row up, ");
}

TEST_CASE("a mouse rests over things, a finger does not") {
    TestScreen screen;
    const Ref<SceneObject> button = screen.Add("button", {0, 0, 100, 100});
    button->AddComponent<Hoverable>();
    button->AddComponent<Scrollable>();
    Input& input = Input::Get();
    const auto step = [&] {
        screen.World.Step();
        return Take();
    };

    input.Move({50, 50});
    CHECK(step() == "button enter, ");
    input.TurnWheel({0, -2});
    CHECK(step() == "button (0, -2), ");
    const Ref<SceneObject> cover = screen.Add("cover", {0, 0, 100, 100});
    CHECK(step() == "button exit, ");
    cover->Destroy();
    CHECK(step() == "button enter, ");
    input.Press({50, 50});
    CHECK(step() == "");
    input.Release();
    CHECK(step() == "button exit, ");
}

TEST_CASE("objects of the world are touched through the main camera") {
    TestScreen screen;
    const Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
    camera->IsMain = true;
    camera->Owner().Transform.SetPosition({100, 0});
    const Ref<SceneObject> plate = SceneObject::Create("plate"), table = SceneObject::Create("table");
    plate->Transform.SetPosition({101, 1});
    plate->Transform.LocalScale = {2, 2, 1};
    plate->AddComponent<CircleCollider>()->SortingOrder = 1;
    table->Transform.SetPosition({100, 0});
    table->AddComponent<BoxCollider>()->Size = {4, 4};
    plate->AddComponent<Pressable>();
    table->AddComponent<Pressable>();
    const auto tap = [&](Vector2 world) {
        Input::Get().Tap(camera->WorldToScreen(world));
        screen.World.Step();
        return Take();
    };
    CHECK(tap({101.9f, 1}) == "plate down, plate up, plate click, ");
    CHECK(tap({101.9f, 1.9f}) == "table down, table up, table click, ");
    CHECK(tap({103, 0}) == "");
    const Vector2 size = ScreenSize();
    screen.Add("cover", {0, 0, size.X, size.Y});
    CHECK(tap({101, 1}) == "");
}

TEST_CASE("areas of all shapes") {
    World world;
    const Ref<SceneObject> object = SceneObject::Create("object");
    object->Transform.SetPosition({10, 0});
    object->Transform.Rotation = 90;
    const Ref<BoxCollider> box = object->AddComponent<BoxCollider>();
    const Ref<CapsuleCollider> capsule = object->AddComponent<CapsuleCollider>();
    const Ref<PolygonCollider> polygon = object->AddComponent<PolygonCollider>();
    box->Size = capsule->Size = {4, 2};
    box->Offset = {1, 0};                                        // upwards in the world
    polygon->Points = {{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};  // a notch from above

    struct Case {
        const Collider* Area;
        Vector2 Point;
        bool Inside;
    };
    const Case cases[] = {
        {box.Get(), {10.9f, 2.9f}, true},     {box.Get(), {10, -1.5f}, false},
        {capsule.Get(), {10, 1.9f}, true},    {capsule.Get(), {10.9f, 1.9f}, false},
        {capsule.Get(), {10.9f, 0.9f}, true}, {polygon.Get(), {7, 0.5f}, true},
        {polygon.Get(), {7, 2}, false},       {polygon.Get(), {9.5f, 2}, true},
        {polygon.Get(), {10.5f, 2}, false},
    };
    for (const Case& test : cases) CHECK(test.Area->Contains(test.Point) == test.Inside);
    const Rect bounds = box->WorldBounds();
    CHECK(bounds.Min() == Vector2{9, -1});
    CHECK(bounds.Size() == Vector2{2, 4});
    CHECK(polygon->WorldBounds().Min() == Vector2{6, 0});
}

TEST_CASE("the window's events reach the game") {
    World world;
    Input& input = Input::Get();
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    const auto send = [&](
                          Uint32 type, const std::function<void(SDL_Event&)>& fill = [](SDL_Event&) {}) {
        SDL_Event event{};
        event.type = type;
        fill(event);
        SDL_PushEvent(&event);
    };
    const auto touch = [&](Uint32 type, SDL_FingerID finger) {
        send(type, [&](SDL_Event& event) { event.tfinger.fingerId = finger; });
    };
    const auto fingersDown = [&] {
        PumpWindowEvents();
        world.Step();
        std::string down;
        for (const Pointer& pointer : input.Pointers()) down += pointer.IsDown ? 'x' : '-';
        return down;
    };

    touch(SDL_FINGERDOWN, 700);
    touch(SDL_FINGERDOWN, 300);
    CHECK(fingersDown() == "xx");
    touch(SDL_FINGERUP, 700);
    CHECK(fingersDown() == "-x");
    touch(SDL_FINGERDOWN, 900);  // takes the free place
    CHECK(fingersDown() == "xx");
    touch(SDL_FINGERUP, 900);
    touch(SDL_FINGERUP, 300);
    send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {  // a touch, told a second time
        event.button.button = SDL_BUTTON_LEFT;
        event.button.which = SDL_TOUCH_MOUSEID;
    });
    CHECK(fingersDown() == "--");
    send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) { event.button.button = SDL_BUTTON_LEFT; });
    CHECK(fingersDown() == "x-");
    CHECK_FALSE(WaitForWindowEvent(-0.01));  // a late frame's wait, which must not last until the next touch

    send(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_AC_BACK; });
    send(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_a; });  // a letter, no shortcut
    send(SDL_TEXTINPUT, [](SDL_Event& event) { SDL_strlcpy(event.text.text, "a", 2); });
    PumpWindowEvents();
    world.Step();
    CHECK(input.WentDown(Key::Back));
    REQUIRE(input.KeyStrokes().size() == 2);
    CHECK(input.KeyStrokes()[1].Text == "a");
    send(SDL_KEYDOWN, [](SDL_Event& event) {  // held down
        event.key.keysym.sym = SDLK_AC_BACK;
        event.key.repeat = 1;
    });
    PumpWindowEvents();
    world.Step();
    CHECK_FALSE(input.WentDown(Key::Back));
    CHECK(input.KeyStrokes().size() == 1);

    send(SDL_QUIT);
    PumpWindowEvents();
    CHECK_FALSE(world.IsPlaying());
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST_CASE("shortcuts go by Latin letters, and where a keyboard has others, by their places") {
    World world;
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    constexpr Key Paste = Key::Count;  // comes as text
    struct Case {
        SDL_Scancode Place;
        char32_t Letter;
        std::optional<Key> Expected;
    };
    const Case cases[] = {
        {SDL_SCANCODE_A, U'a', Key::SelectAll}, {SDL_SCANCODE_C, U'c', Key::Copy},
        {SDL_SCANCODE_X, U'x', Key::Cut},       {SDL_SCANCODE_V, U'v', Paste},
        {SDL_SCANCODE_A, U'ф', Key::SelectAll}, {SDL_SCANCODE_C, U'с', Key::Copy},
        {SDL_SCANCODE_X, U'χ', Key::Cut},       {SDL_SCANCODE_V, U'м', Paste},
        {SDL_SCANCODE_Q, U'a', Key::SelectAll}, {SDL_SCANCODE_A, U'q', std::nullopt},  // French
        {SDL_SCANCODE_C, U'v', Paste},          {SDL_SCANCODE_X, U'ö', std::nullopt},  // Turkish
    };
    SDL_Event typed{};
    typed.type = SDL_TEXTINPUT;
    SDL_strlcpy(typed.text.text, "с", sizeof typed.text.text);
    for (const Case& test : cases) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym = {test.Place, static_cast<SDL_Keycode>(test.Letter), KMOD_LCTRL, 0};
        SDL_PushEvent(&event);
        SDL_PushEvent(&typed);  // X11 sends it along where the letter is not a Latin one
        PumpWindowEvents();
        world.Step();
        const std::vector<KeyStroke>& strokes = Input::Get().KeyStrokes();
        CHECK_MESSAGE((strokes.empty() ? std::nullopt : std::optional(strokes[0].Key)) == test.Expected,
                      static_cast<int>(test.Letter));
        CHECK(strokes.size() <= 1);
        // The key for third letters, which some systems report so
        event.key.keysym.mod |= KMOD_RALT;
        SDL_PushEvent(&event);
        SDL_PushEvent(&typed);
        PumpWindowEvents();
        world.Step();
        REQUIRE(strokes.size() == 1);
        CHECK(strokes[0].Text == "с");
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}
