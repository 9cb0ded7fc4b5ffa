#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ButtonWrapper;
class DifficultyGradeViewsGroup;

/// Asks whether the player really wants to leave the level, in the colours of its difficulty.
/// No flow opens it: PauseWindow says what leaving costs, and leaves at once.
class ExitLevelConfirmWindow : public BaseWindow {
public:
    Engine::Ref<ButtonWrapper> ExitLevelButton;
    Engine::Ref<DifficultyGradeViewsGroup> ViewGroup;

    /// Also shows the window.
    void Setup();
    void OnLeaveLevelButtonClicked();
};

}  // namespace Rerorod
