/*
 * Plays with small views as a user would, by clicks, touches and passing time, and checks what
 * they show and whom they tell. Many checks repeat a call or make it at a bad moment, since these
 * views must stand being set up, tapped or played again while something is still going on. Time
 * moves when the test runs or steps the world, so the durations decide whether a touch falls into
 * an animation or after it.
 */
#include "TestViews.h"
#include "engine/input/Input.h"
#include "engine/ui/HoleOverlay.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/common_ui/views/AnimationLockView.h"
#include "game/common_ui/views/CurvedTextView.h"
#include "game/common_ui/views/EventItemText.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/common_ui/views/ItemPunchEffect.h"
#include "game/common_ui/views/LocaleBasedSprite.h"
#include "game/common_ui/views/PlainBubble.h"
#include "game/common_ui/views/ToggleSwitch.h"
#include "ql/core/EventManager.h"

TEST_CASE("Switches tell their owner of each click once") {
    TestViews views;
    std::string heard;
    // Sets the switch up three times before one click, so a handler that stayed from an earlier
    // Setup would be heard as well. Taking the text with std::exchange leaves it empty for the
    // next switch.
    const auto click = [&](const Ref<BaseToggleSwitch>& toggle) {
        for (int i = 0; i < 3; ++i) {
            toggle->Setup(true, [&, toggle](bool isOn) {
                heard += Runtime::Format("{0} while {1}|", isOn, toggle->CurrentState());
            });
        }
        toggle->Button->Click();
        CHECK_FALSE(toggle->CurrentState());
        return std::exchange(heard, {});
    };
    const auto pictures = views.Build<ToggleSwitch>("Switch");
    // This switch tells its owner before its state changes, so the handler still reads True. The
    // ObjectToggleSwitch below changes first and tells afterwards.
    CHECK(click(pictures) == "False while True|");
    CHECK(pictures->Graphic->Sprite == pictures->OffSprite);

    const Ref<SceneObject> object = views.Add("Objects", {0, 0, 100, 100});
    const auto objects = object->AddComponent<ObjectToggleSwitch>();
    objects->Button = object->AddComponent<Engine::Button>();
    objects->OnState = views.Add("On", {}, object);
    objects->OffState = views.Add("Off", {}, object);
    CHECK(click(objects) == "False while False|");
    CHECK((objects->OffState->IsActive() && !objects->OnState->IsActive()));
    // ForceState changes what is shown without telling the owner, so nothing new is heard.
    objects->ForceState(true);
    CHECK((objects->OnState->IsActive() && heard.empty()));
}

TEST_CASE("A bubble goes with the next touch, but not while it comes") {
    TestViews views;
    const auto bubble = views.Build<PlainBubble>("Bubble");
    // Runs the world before it reads the scale, where 0 means hidden and 1 fully shown.
    const auto scaleAfter = [&](double seconds) {
        views.World.Run(seconds);
        return bubble->BubbleTransform->Transform.LocalScale.X;
    };
    const auto touch = [] { Engine::Input::Get().Tap({1, 1}); };
    CHECK(scaleAfter(0) == 0);
    bubble->Show();
    // This touch comes while the bubble is still growing and must not send it away.
    touch();
    CHECK(scaleAfter(0.5) == 1);
    touch();
    CHECK(scaleAfter(0.5) == 0);
    // Neither a touch nor Hide brings anything back once the bubble is gone.
    touch();
    bubble->Hide();
    CHECK(scaleAfter(0.5) == 0);

    const auto info = views.Add("Info", {0, 0, 100, 100})->AddComponent<Engine::Button>();
    // The button lies under the point that is touched, so one touch both opens the bubble and
    // counts as a touch on the screen. The bubble must not take the touch that opens it as the
    // sign to go.
    info->Clicked.Add({bubble.Get(), &PlainBubble::Show});
    touch();
    CHECK(scaleAfter(0.3) == 1);
    touch();  // a double click
    CHECK(scaleAfter(0.3) == 1);
}

TEST_CASE("A lock shakes when it is tapped, and rests again") {
    TestViews views;
    const auto lock = views.Build<AnimationLockView>("Lock");
    const auto isShaking = [&](double seconds) {
        views.World.Run(seconds);
        return lock->IsAnimStarted();
    };
    CHECK_FALSE(isShaking(1));
    Engine::ClickAt("Lock");
    // The lock still shakes 0.2 seconds after the first tap. If the second tap had started the
    // shaking anew, it would also shake 0.2 seconds later, at 0.4 in all.
    CHECK(isShaking(0.2));
    Engine::ClickAt("Lock");
    CHECK_FALSE(isShaking(0.2));  // the second tap changed nothing
}

TEST_CASE("A tutorial's holes lie over their targets") {
    TestViews views;
    const float height = Engine::Canvas::Of(*views.Canvas)->RenderingSize().Y;
    const auto view = views.Build<HoleScreenView>("HoleScreen");
    const auto& holes = view->Owner().GetComponent<Engine::HoleOverlay>()->Holes;
    const Ref<SceneObject> target = views.Add("Target", {100, 200, 50, 50});

    // The target's centre is at 100 + 25 = 125 across and 200 + 25 = 225 up, and the offset of 10
    // moves the hole to 135.
    view->SetupHole(target, {2, 0}, {10, 0}, false);
    // A missing target still adds a hole, but one of size 0.
    view->SetupHole(nullptr, {1, 1}, {}, false);
    REQUIRE(holes.size() == 2);
    // A hole's centre is kept in the view's own space and has to be brought into the world before
    // it can be compared with the target.
    const Engine::Vector2 center = view->Owner().Transform.ToWorld(holes[0].Center);
    CHECK(center.X == doctest::Approx(135));
    CHECK(center.Y == doctest::Approx(225));
    // The size follows the height of the canvas, so it is measured against that and not in fixed
    // units.
    CHECK(holes[0].Size.X == doctest::Approx(0.17f * height));
    CHECK(holes[0].Size.Y == doctest::Approx(0.17f * height));
    CHECK(holes[1].Size.X == 0);

    // Within the hole the target is the front graphic, so the overlay does not catch the touch
    // there.
    CHECK(Engine::GraphicsAt({125, 225}).front()->Owner().Name == "Target");
    views.Log.Take();
    // Two holes exist already and four are allowed, so two of these three calls add one and the
    // last logs the error.
    for (int i = 0; i < 3; ++i) view->SetupHole(target, {1, 1}, {}, false);
    CHECK(holes.size() == 4);
    CHECK(views.Log.Take() == Texts{"Error: HoleScreens.Count > MaxHolesCount"});

    view->ClearHoles();
    CHECK(holes.empty());
    view->SetupBackground(false);
    CHECK(view->Owner().GetComponent<Engine::HoleOverlay>()->Tint().A == 0);

    // The same hole is asked for at two scales of the view. At twice the scale, the scale of 2
    // comes back as 1 and the offset of 10 counts as 5, so the hole lies 5 further left.
    const HoleScreenState plain = view->SetupHole(target, {2, 2}, {10, 0}, true);
    view->Owner().Transform.LocalScale = {2, 2, 1};
    const HoleScreenState scaled = view->SetupHole(target, {2, 2}, {10, 0}, true);
    CHECK(scaled.Scale == Engine::Vector2{1, 1});
    CHECK(scaled.AnchoredPosition.X == doctest::Approx(plain.AnchoredPosition.X - 5));
}

TEST_CASE("Letters follow the curve") {
    TestViews views;
    const Ref<SceneObject> object = SceneObject::Create("Ribbon", views.Canvas);
    object->Transform.SetSize({800, 100});
    const auto text = object->AddComponent<Engine::Text>();
    text->Value = "Well done to you all";
    text->Horizontal = Engine::HorizontalAlignment::Center;
    views.World.Step();
    // The layout is copied before the curve is added, so it keeps the straight positions to
    // compare with.
    Engine::TextLayout flat = text->Layout();
    const auto curved = object->AddComponent<CurvedTextView>();
    views.World.Step();

    // Compares each visible letter with its place in the straight text. Letters may move up or
    // down but not sideways.
    const auto check = [&] {
        for (const Engine::TextCharacter& character : text->Layout().Characters) {
            if (!character.IsVisible) continue;
            const auto now = text->Layout().Corners(character);
            const auto before = flat.Corners(character);
            // Corners 0 and 2 lie opposite each other, so halfway between them is the middle of
            // the letter.
            const Engine::Vector2 middle = (now[0].Position + now[2].Position) / 2;
            const Engine::Vector2 from = (before[0].Position + before[2].Position) / 2;
            CHECK(middle.X == doctest::Approx(from.X));
            // The curve is read at x / 200 and multiplied by yScale. With the last curve, a letter
            // at x = 0 would rise by 3 * 20 = 60.
            CHECK(middle.Y - from.Y ==
                  doctest::Approx(curved->VertexCurve.At(from.X / 200) * curved->yScale));
            const float lean = now[3].Position.Y - now[0].Position.Y;
            // The curve spans -1 to 1, which is -200 to 200 in x, and letters beyond it stand
            // upright. Left of the middle the curve climbs and right of it it falls, so lean and x
            // do not have the same sign.
            CHECK((from.X < -200 || from.X > 200 ? lean == 0 : lean * from.X <= 0));
        }
    };
    CHECK(curved->VertexCurve.At(0.5f) == 0.5f);
    check();
    curved->yScale = 20;
    // A step is needed after each change before the layout shows it.
    views.World.Step();
    check();
    curved->VertexCurve = Engine::Curve({{-1, 0}, {0, 3}, {1, 0}});
    views.World.Step();
    check();
}

TEST_CASE("Pictures with words follow the language") {
    TestViews views;
    const Ref<SceneObject> object = views.Add("Banner", {});
    const auto banner = object->AddComponent<LocaleBasedSprite>();
    using enum Engine::SystemLanguage;
    banner->Image = object->GetComponent<Engine::Image>();
    // French has an entry without a picture and Italian has no entry. Both must end with the
    // English picture, which is also the first.
    banner->Sprites = {{English, "icons/coin"}, {German, "icons/star"}, {French, nullptr}};
    views.World.Step();
    CHECK(banner->Image->Sprite.ToString() == "icons/coin");
    // German comes again after Italian, to show that falling back does not stick.
    for (const auto& [language, sprite] : {std::pair{German, "icons/star"},
                                           {Italian, "icons/coin"},
                                           {German, "icons/star"},
                                           {French, "icons/coin"}}) {
        QL::EventManager::Fire(SettingsLanguageChanged{.Language = language});
        CHECK(banner->Image->Sprite.ToString() == sprite);
    }
}

TEST_CASE("A thing that hops comes back to its place, however often it is asked to") {
    TestViews views;
    const Ref<SceneObject> object = views.Add("Cake", {0, 100, 50, 50});
    const auto effect = object->AddComponent<ItemPunchEffect>();
    // No TargetPivot is set yet, and playing without one must do no harm.
    effect->Play();
    effect->TargetPivot = object;
    const float y = object->Transform.GetPosition().Y;
    // Each Play after the first interrupts a hop that is still above its place. If a hop took its
    // current height as the start, the object would end too high.
    for (int i = 0; i < 3; ++i) {
        effect->Play();
        views.World.Run(0.2);
        CHECK(object->Transform.GetPosition().Y > y + 20);
    }
    views.World.Run(1);
    // After the last hop both the place and the scale are back to what they were.
    CHECK(object->Transform.GetPosition().Y == doctest::Approx(y));
    CHECK(object->Transform.LocalScale.Y == 1);
}

TEST_CASE("An event's badge is hidden until it has a number") {
    TestViews views;
    const auto badge = views.Build<EventItemText>("EventBadge");
    // Init hides the badge, and SetupText brings it back. Shown puts a bar after each text, hence
    // "+5|".
    badge->Init();
    CHECK(views.Shown().empty());
    badge->SetupText("+5");
    CHECK(views.Shown() == "+5|");
}
