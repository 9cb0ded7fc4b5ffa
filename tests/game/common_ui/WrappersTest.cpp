/*
 * Checks the components that wrap buttons, texts, pictures, animated objects and sound sources.
 * Each case adds the engine component first and its wrapper second, drives the wrapper, lets world
 * time pass and then reads the engine component. Sounds go to a recorder and vibrations to a
 * replaced device function, so their order and content can be compared. Several cases end by
 * destroying a component, because wrappers and running animations must cope with a partner that is
 * gone.
 */
#include <doctest/doctest.h>

#include "engine/files/Resources.h"
#include "engine/input/TestScreen.h"
#include "engine/motion/TransformTweens.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/common_ui/MultiImageButton.h"
#include "game/common_ui/PulsingObjectWrapper.h"
#include "game/common_ui/SpriteRendererWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/sound/AudioSourceWrapper.h"
#include "game/core/sound/HandheldWrapper.h"
#include "game/core/sound/VibrationController.h"
#include "game/state/TestGame.h"
#include "support/SoundRecorder.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;

TEST_CASE("a button is heard by its listeners, then by the player") {
    TestScreen screen;
    const Ref<SoundRecorder> sounds = SceneObject::Create("Sounds")->AddComponent<SoundRecorder>();
    const Ref<SceneObject> object = screen.Add("Play", {0, 0, 100, 100});
    object->AddComponent<Engine::Button>();
    const Ref<ButtonWrapper> button = object->AddComponent<ButtonWrapper>();
    // Take empties the recorder, so each click returns just what it caused itself. The step comes
    // before it, so that whatever the click leaves for the next frame is heard, too.
    const auto click = [&] {
        Engine::ClickAt("Play");
        screen.World.Step();
        return sounds->Take();
    };
    const Runtime::Action once{&screen, "once", [&] { sounds->Calls.push_back("once"); }};
    const Runtime::Action always{&screen, "always", [&] { sounds->Calls.push_back("always"); }};
    using Heard = std::vector<std::string>;
    const std::string load = "load (Common, Button_Activation)", play = "play (Common, Button_Activation)";

    button->AddListener(always);
    // The same action added twice is called once per click, and listeners come before the sound is
    // loaded and played.
    button->AddListener(always);
    CHECK(click() == Heard{"always", load, play});
    // The listener for one click replaces the earlier one. After the click that calls it the list
    // is empty: the second click below hears neither "once" nor "always", though "always" was
    // added afterwards.
    button->RemoveAllAndAddListener(once, true);
    button->AddListener(always);
    CHECK(click().front() == "once");
    CHECK(click() == Heard{load, play});

    // A sound for one click waits until a click is heard.
    button->ChangeSoundTypeOnce(ButtonSoundType::CloseWindow);
    button->PlayOnClickSound = false;
    CHECK(click().empty());
    button->PlayOnClickSound = true;
    button->SoundType = ButtonSoundType::Custom;
    button->ClickSound = {"Bell", "Common"};
    CHECK(click().back() == "play (Common, Window_Close)");
    CHECK(click().back() == "play (Common, Bell)");
}

TEST_CASE_FIXTURE(TestWorld, "a click is felt where the button, the player and the config want it") {
    std::vector<std::vector<int>> felt;
    Engine::Device::Shared().Vibrate = [&](const std::vector<int>& pattern) { felt.push_back(pattern); };
    const Ref<SceneObject> object = SceneObject::Create("Play");
    object->AddComponent<Engine::Button>();
    const Ref<ButtonWrapper> button = object->AddComponent<ButtonWrapper>();
    const auto click = [&] {
        button->Button()->Click();
        // Hands over what was felt and leaves the list empty for the next click.
        return std::exchange(felt, {});
    };
    // Puts a config with the wished feature into the resources and builds a new game state from
    // it. The embedded configs are cleared in between, or the one parsed before would be used
    // again.
    const auto start = [](const std::string& feature) {
        Engine::Resources::Shared().Add("Configs/Main/DefsConfig.xml",
                                        "<root><features vibration=\"" + feature + "\"/></root>");
        OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
        GameState::TryCreateWithDocumentPath({});
    };

    start("true");
    // The config allows vibration here, but the button does not ask for it yet. The checks below
    // switch one of the three conditions at a time: button, player, config.
    CHECK(click().empty());
    button->VibrationOnClick = true;
    const std::pair<VibrationPatternType, std::vector<int>> patterns[] = {
        {VibrationPatternType::Neutral, {0, 200}},
        {VibrationPatternType::Positive, {0, 350}},
        {VibrationPatternType::EnhancedPositive, {0, 400}},
        {VibrationPatternType::Negative, {0, 300, 100, 300}}};
    for (const auto& [type, pattern] : patterns) {
        button->VibrationType = type;
        CHECK(click() == std::vector<std::vector<int>>{pattern});
    }
    // The player's switch lives in the game state, so a new state, as in start("false"), has a
    // controller of its own. The button keeps its settings across that change.
    GameState::Instance().VibrationController->SetEnabled(false);
    CHECK(click().empty());
    GameState::Instance().VibrationController->SetEnabled(true);
    CHECK(click().size() == 1);
    start("false");
    CHECK(click().empty());
    // This direct call looks at neither the config nor the player's switch. The list was emptied
    // by the last click, so exactly one entry must be there.
    HandheldWrapper::Vibrate();  // asks nobody
    CHECK(felt.size() == 1);
    Engine::Resources::Shared() = {};
}

TEST_CASE("a button of many parts tints them all") {
    TestScreen screen;
    const Ref<SceneObject> object = screen.Add("Button", {0, 0, 100, 100});
    const Ref<SceneObject> icon = screen.Add("Icon", {0, 0, 10, 10}, object);
    // Hidden before the button is added, so the button has to look for images among inactive
    // children as well.
    icon->SetActive(false);
    const Ref<SceneObject> neighbour = screen.Add("Neighbour", {0, 0, 10, 10});
    const Ref<MultiImageButton> button = object->AddComponent<MultiImageButton>();
    button->Interactable = false;
    // The tint is read after 0.2 s, to leave time for a change of colour that is not immediate.
    // The neighbour is no child of the button and must stay white.
    screen.World.Run(0.2);
    CHECK(object->GetComponent<Engine::Image>()->Tint() == button->Colors.Disabled);
    CHECK(icon->GetComponent<Engine::Image>()->Tint() == button->Colors.Disabled);
    CHECK(neighbour->GetComponent<Engine::Image>()->Tint() == Engine::Color::White());
}

TEST_CASE("what was hidden in the middle of an animation comes back in its own size") {
    TestScreen screen;
    const Ref<SceneObject> object = screen.Add("Text", {0, 0, 100, 100});
    // Set before the wrapper is added, so 0.5 is the size of its own that the wrapper has to bring
    // back later.
    object->Transform.LocalScale = {0.5f, 0.5f, 1};
    const Ref<Engine::Text> text = object->AddComponent<Engine::Text>();
    const Ref<TextWrapper> wrapper = object->AddComponent<TextWrapper>();
    wrapper->CreateSequence().Append(Engine::ScaleTo(*object, 3, 1));
    screen.World.Run(0.5);
    CHECK(object->Transform.LocalScale.X > 1);
    // Resetting finishes the sequence instead of undoing it: the scale jumps to the target 3. It
    // is Hide followed by Show that returns to 0.5.
    wrapper->ResetSequence();
    CHECK(object->Transform.LocalScale.X == 3);
    wrapper->Hide();
    CHECK_FALSE(object->IsActive());
    wrapper->Show();
    CHECK(object->Transform.LocalScale.X == 0.5f);

    wrapper->SetupText(-12);
    CHECK(text->Value == "-12");
    wrapper->SetupText(0.5f);
    CHECK(text->Value == "0.5");
    // The parts of a list are joined without a separator.
    wrapper->SetupText(Texts{"x", "3"});
    CHECK(text->Value == "x3");
    Engine::Material outlined;
    outlined.SetKeyword("OUTLINE_ON", true);
    wrapper->SetupMaterial(outlined);
    CHECK(text->Material == outlined);
    // The wrapper offers its colour as a getter and a setter, so a general tween can drive it
    // without knowing the text. Running 1.1 s takes the one-second tween past its end, where the
    // colour must be exact.
    Engine::TweenTo(wrapper, wrapper->DoGetterColor(), wrapper->DoSetterColor(), Engine::Color::Black(), 1);
    screen.World.Run(1.1);
    CHECK(text->Color == Engine::Color::Black());

    // The wrapper outlives its text here; setting a colour or a value must then simply do nothing.
    text->Destroy();
    wrapper->SetupColor({});
    wrapper->SetupText("nobody shows it");
}

TEST_CASE("pictures: their size, their place, their glow") {
    TestScreen screen;
    const auto sprite = Engine::Sprite::Substitute("cup");
    const Ref<SceneObject> object = screen.Add("Image", {0, 0, 300, 300});
    const Ref<AlphaAnimationImageWrapper> image = object->AddComponent<AlphaAnimationImageWrapper>();
    image->SetupSprite(sprite);
    CHECK(object->Transform.GetSize() == Engine::Vector2{300, 300});
    // The second argument makes the object take the preferred size of the picture; without it the
    // 300 x 300 stay.
    image->SetupSprite(sprite, true);
    CHECK(object->Transform.GetSize() == image->Image()->PreferredSize());

    const auto alphaAfter = [&](double seconds) {
        screen.World.Run(seconds);
        return image->Image()->Color.A;
    };
    // The glow runs by itself, one second from 1 down to 0.3 and one second back. Playing once
    // replaces this loop, ends at alpha 0 and then calls back.
    CHECK(alphaAfter(1) == doctest::Approx(0.3).epsilon(0.05));
    CHECK(alphaAfter(1) == doctest::Approx(1).epsilon(0.05));
    CHECK(alphaAfter(1) == doctest::Approx(0.3).epsilon(0.1));
    bool isDone = false;
    image->PlayAnimationOnce([&] { isDone = true; });
    CHECK(alphaAfter(2.1) == 0);
    CHECK(isDone);

    const auto food = SceneObject::Create("Food");
    const auto renderer = food->AddComponent<Engine::SpriteRenderer>();
    const auto view = food->AddComponent<SpriteRendererWrapper>();
    view->SetupSprite(sprite, "UI", 4);
    // Asking for "Default" and 0 does not undo the place given with the sprite; UI 4 stays.
    view->SetupOrder("Default", 0);
    CHECK(renderer->SortingLayer.Name() == "UI");
    CHECK(renderer->SortingOrder == 4);
    // A missing sprite hides the object but leaves the old picture in the renderer, so
    // CurrentSprite still returns it. A sprite given later shows the object again.
    view->SetupSprite(nullptr);
    CHECK_FALSE(food->IsActive());
    CHECK((renderer->Sprite == sprite && view->CurrentSprite() == sprite));
    view->SetupSprite(sprite);
    CHECK(food->IsActive());

    food->Transform.LocalScale = {2, 2, 2};
    const auto large = food->AddComponent<SpriteRendererWrapper>();
    // Unlike the text wrapper, hiding sets the scale to 1 even though the object had 2 when this
    // wrapper was added. The function is static and takes the reference, so it can also be called
    // for a wrapper whose object was destroyed.
    SpriteRendererWrapper::Hide(large);
    CHECK((!food->IsActive() && food->Transform.LocalScale.X == 1));
    food->Destroy();
    CHECK_NOTHROW(SpriteRendererWrapper::Hide(large));
}

TEST_CASE("an object pulses until it is stopped") {
    Engine::World world;
    const auto object = SceneObject::Create("Chest");
    const auto pulse = object->AddComponent<PulsingObjectWrapper>();
    // The argument is the length of a full pulse: after 1 s the scale is at its peak of 1.5, after
    // 2 s back at 1, after 3 s at the peak again.
    pulse->StartAnimation(2);
    const auto scaleAfter = [&](double seconds) {
        world.Run(seconds);
        return object->Transform.LocalScale.X;
    };
    CHECK(scaleAfter(1) == doctest::Approx(1.5).epsilon(0.02));
    CHECK(scaleAfter(1) == doctest::Approx(1).epsilon(0.02));
    CHECK(scaleAfter(1) == doctest::Approx(1.5).epsilon(0.02));
    pulse->StopAnimation();
    CHECK(scaleAfter(1) == 1);
    pulse->StartAnimation();
    // Destroying the component must end its animation as well, or the object would go on pulsing,
    // or stay enlarged, with nobody left to stop it.
    pulse->Destroy();
    CHECK(scaleAfter(1) == 1);
}

TEST_CASE("music fades at an even speed, each clip from its own volume") {
    Engine::World world;
    const auto object = SceneObject::Create("Music");
    const auto source = object->AddComponent<Engine::AudioSource>();
    const auto music = object->AddComponent<AudioSourceWrapper>();
    music->SetClip(nullptr, 0.5f);
    CHECK(source->Volume == 0.5f);
    // Volumes given to ChangeVolume are shares of the clip's own volume, so 0.1 means 0.5 * 0.1 =
    // 0.05. The duration grows with the distance: this one takes 0.3 s, which is why the volume is
    // still between the two after 0.1 s.
    CHECK(music->GetChangeVolumeDuration(0.1f) == doctest::Approx(0.3));
    music->ChangeVolume(0.1f);
    world.Run(0.1);
    CHECK(source->Volume < 0.5f);
    CHECK(source->Volume > 0.05f);
    music->ChangeVolume(1);
    world.Run(0.5);
    CHECK(source->Volume == 0.5f);

    music->Destroy();
    // The atmosphere wrapper keeps a clip silent until it is told a volume. That volume is again a
    // share: 0.5 * 0.5 = 0.25. The second argument goes to the pan.
    const auto wind = object->AddComponent<AtmosphereAudioSourceWrapper>();
    wind->SetClip(nullptr, 0.5f);
    CHECK(source->Volume == 0);
    wind->SetAtmosphereVolume(0.5f, -1);
    CHECK(source->Volume == 0.25f);
    CHECK(source->Pan == -1);
}
