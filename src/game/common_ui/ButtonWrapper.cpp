/*
 * Attaches itself to the engine button's click when it is created and answers each click in a
 * fixed order: its own listeners, the sound, the vibration. The sound and the pattern are picked
 * from tables by the number of the enum value.
 */
#include "game/common_ui/ButtonWrapper.h"

#include <array>
#include <utility>

#include "game/core/sound/SoundHelper.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

DESCRIBE_ENUM(ButtonSoundType, "Rerorod.Utils.ComponentWrappers.ButtonSoundType", Default, OpenWindow,
              CloseWindow, Custom)
DESCRIBE_ENUM(VibrationPatternType, "Rerorod.Utils.ComponentWrappers.VibrationPatternType", Neutral, Positive,
              EnhancedPositive, Negative)

DESCRIBE(ButtonWrapper, "Rerorod.Utils.ComponentWrappers.ButtonWrapper") {
    type.base<Engine::Component>();
    type.member("PlayOnClickSound", &ButtonWrapper::PlayOnClickSound);
    type.member("SoundType", &ButtonWrapper::SoundType);
    type.member("ClickSound", &ButtonWrapper::ClickSound);
    type.member("VibrationOnClick", &ButtonWrapper::VibrationOnClick);
    type.member("VibrationType", &ButtonWrapper::VibrationType);
}

void ButtonWrapper::OnCreate() {
    // Remembers the scale that Hide brings back.
    BaseWrapper::OnCreate();
    if (Button()) Button()->Clicked.Add({this, &ButtonWrapper::OnClick});
}

void ButtonWrapper::RemoveAllAndAddListener(Runtime::Action listener, bool onceOnly) {
    RemoveAllListeners();
    AddListener(std::move(listener));
    // The removal is a listener itself, so it also takes itself off the list.
    if (onceOnly) AddListener({this, &ButtonWrapper::RemoveAllListeners});
}

void ButtonWrapper::OnClick() {
    // Listeners come before the sound, so one that calls ChangeSoundTypeOnce still changes the
    // sound of this click.
    _listeners.Call();
    PlayClickSound();
    Vibrate();
}

void ButtonWrapper::PlayClickSound() {
    if (!PlayOnClickSound) return;
    // In the order of ButtonSoundType: CloseWindow is 2 and finds Window_Close. A new type needs
    // an entry here, or at() throws.
    const std::array<SoundId, 4> sounds{
        {{"Button_Activation", "Common"}, {"Window_Open", "Common"}, {"Window_Close", "Common"}, ClickSound}};
    const ButtonSoundType type = std::exchange(_nextSoundType, std::nullopt).value_or(SoundType);
    SoundHelper::PlaySound(sounds.at(static_cast<size_t>(type)));
}

void ButtonWrapper::Vibrate() const {
    const GameState* state = GameState::Find();
    if (!VibrationOnClick || !state) return;
    // In the order of VibrationPatternType, under the same rule.
    const std::array patterns{&VibrationPatterns::Neutral, &VibrationPatterns::Positive,
                              &VibrationPatterns::EnhancedPositive, &VibrationPatterns::Negative};
    state->VibrationController->Vibrate(*patterns.at(static_cast<size_t>(VibrationType)));
}

}  // namespace Rerorod
