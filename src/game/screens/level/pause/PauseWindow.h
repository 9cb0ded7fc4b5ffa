#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ButtonWrapper;
class ToggleSwitch;

/// The break in a level: switches for music and sounds, and the way out. Closing it goes on with the level.
class PauseWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> ExitLevelButton;
    Engine::Ref<ToggleSwitch> MusicSwitch;
    Engine::Ref<ToggleSwitch> SoundSwitch;
    /// Says that leaving costs the level's life; hidden where it costs none.
    Engine::Ref<Engine::SceneObject> LifeNote;

    /// Also shows the window.
    void Setup();
    void OnFrame() override;
    void OnClickMusic(bool isOn);
    void OnClickSound(bool isOn);
    void OnLeaveLevelButtonClicked();
};

}  // namespace Rerorod
