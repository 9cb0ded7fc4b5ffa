#pragma once

#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/GameComponent.h"
#include "game/core/windows/WindowController.h"

namespace Rerorod {

/// What a window shows and does; the WindowController beside it lets it come and go. Its opener gets it from
/// the window manager, sets it up and shows it. One instance serves many openings, so a set-up leaves nothing
/// of the last one standing.
class BaseWindow : public GameComponent {
public:
    Engine::Ref<WindowController> Controller() const { return Owner().GetComponent<WindowController>(); }

    /// Closes the window as its close button does.
    void Hide() override { Controller()->CommonHide(); }
    /// The class that the back key takes the window for: its own, unless it says otherwise.
    virtual const Runtime::TypeInfo& WindowType() const { return Runtime::TypeOfObject(*this); }
    /// After each hiding, when all who waited for it have been told. Not when the window ends with its scene.
    virtual void DeInit() {}
    /// Hides the scene's counters and buttons while the window is on top.
    virtual void UpdateUiState(bool isShown);
};

/// A window that shows itself at the end of its set-up.
class BaseManagedWindow : public BaseWindow {
public:
    void Init();
    void DeInit() override { DeInitWindow(); }

protected:
    virtual void InitWindow() = 0;
    virtual void ShowAction() {}
    virtual void DeInitWindow() = 0;
};

}  // namespace Rerorod
