/*
 * Turns sounds, music and vibration off and on again through their controllers and checks three
 * things: the events that are fired, the values that come back after a reload of the state, and
 * the save file, which must not change. One loop takes the same steps for each switch by its
 * index, so `switches`, `set` and `names` have to keep the same order. The handlers write to one
 * shared list, which is emptied in each round.
 */
#include <doctest/doctest.h>

#include "TestGame.h"
#include "engine/files/Files.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/VibrationController.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

TEST_CASE_FIXTURE(TestGame, "What the player switches off is told to all and stays off on this device") {
    using Switches = std::vector<bool>;
    const auto switches = [] {
        return Switches{State().SoundController->SoundsEnabled(), State().SoundController->MusicEnabled(),
                        State().VibrationController->Enabled()};
    };
    const auto set = [](size_t index, bool enabled) {
        if (index == 0) State().SoundController->SetSoundsEnabled(enabled);
        if (index == 1) State().SoundController->SetMusicEnabled(enabled);
        if (index == 2) State().VibrationController->SetEnabled(enabled);
    };
    Texts told;
    const auto tell = [&](const char* what, bool enabled) {
        told.push_back(what + std::string(enabled ? " on" : " off"));
    };
    QL::EventManager::Subscribe<SettingsSoundChanged>(
        nullptr, {&told, "sound", [&](const auto& event) { tell("sound", event.SoundEnabled); }});
    QL::EventManager::Subscribe<SettingsMusicChanged>(
        nullptr, {&told, "music", [&](const auto& event) { tell("music", event.MusicEnabled); }});
    QL::EventManager::Subscribe<SettingsVibrationChanged>(
        nullptr, {&told, "vibration", [&](const auto& event) { tell("vibration", event.Enabled); }});

    const std::string save = Engine::Files::ReadText(Folder / "save.json");
    const char* const names[] = {"sound", "music", "vibration"};
    for (size_t i = 0; i < 3; ++i) {
        const std::string name = names[i];
        CAPTURE(name);
        // A round may expect all three to be on only because the round before switched its own
        // back on.
        Switches expected(3, true);
        CHECK(switches() == expected);
        expected[i] = false;
        set(i, false);
        set(i, false);
        State().Reload();
        CHECK(switches() == expected);
        set(i, true);
        // Two calls with the same value give two events, so it is the call that is reported and
        // not the change. The reload between them adds none. The exchange empties the list for the
        // next switch.
        CHECK(std::exchange(told, {}) == Texts{name + " off", name + " off", name + " on"});
    }
    CHECK(Engine::Files::ReadText(Folder / "save.json") == save);
}
