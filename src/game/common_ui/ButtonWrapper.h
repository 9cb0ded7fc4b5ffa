#pragma once

#include "engine/ui/widgets/Button.h"
#include "game/basics/ids/SoundId.h"
#include "game/common_ui/BaseWrapper.h"
#include "game/core/windows/IClickable.h"

namespace Rerorod {

enum class ButtonSoundType : int32_t { Default, OpenWindow, CloseWindow, Custom };
enum class VibrationPatternType : int32_t { Neutral, Positive, EnhancedPositive, Negative };

/// The game's side of a button: tells its screen of clicks, and lets them be heard and felt.
class ButtonWrapper : public BaseWrapper<Engine::Button>, public IClickable {
public:
    bool PlayOnClickSound = true;
    ButtonSoundType SoundType{};
    /// The sound of a click when the type is Custom.
    SoundId ClickSound{"Button_Activation", "Common"};
    bool VibrationOnClick = false;
    VibrationPatternType VibrationType{};

    Engine::Ref<Engine::Button> Button() const { return Value(); }

    /// A listener that is added twice counts once.
    void AddListener(Runtime::Action listener) override { _listeners.Add(std::move(listener)); }
    void RemoveListener(const Runtime::Action& listener) { _listeners.Remove(listener); }
    void RemoveAllListeners() override { _listeners.RemoveAll(); }
    /// `onceOnly` is for what must not happen twice: after one click the button has no listeners at all.
    void RemoveAllAndAddListener(Runtime::Action listener, bool onceOnly = false);
    /// For the next click that is heard.
    void ChangeSoundTypeOnce(ButtonSoundType type) { _nextSoundType = type; }

    void OnCreate() override;

private:
    void OnClick();
    void PlayClickSound();
    void Vibrate() const;

    Engine::Listeners<> _listeners;
    std::optional<ButtonSoundType> _nextSoundType;
};

/// Beside a MultiImageButton; there is no difference.
using MultiImageButtonWrapper = ButtonWrapper;

}  // namespace Rerorod
