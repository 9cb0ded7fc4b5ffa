#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Promise.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/core/windows/IClickable.h"

namespace Engine {
class Canvas;
}

namespace Rerorod {

class BaseWindow;
class WindowShowHideAnimation;

enum class BackgroundType : int32_t { None, DarkTone, GradientTone, DarkGradientTone };

/// Lets the window on its object come and go: its states, its animations and its close buttons. Every change
/// of state is an event, from which the window manager keeps its stack. Whoever sets a window up learns from
/// the promises how this opening goes on:
///
///     window.Controller()->Hidden().Then(hideAction);
///     window.Controller()->Show();
class WindowController : public Engine::Component {
public:
    Engine::Ref<WindowShowHideAnimation> ShowHideAnimation;
    std::vector<Engine::Ref<WindowShowHideAnimation>> SubAnimations;
    /// A tap beside the window closes it.
    bool BackgroundHide = false;
    /// It makes way for a window that opens above it.
    bool CanBeSuspended = true;
    Engine::Ref<IClickable> HideButton;
    std::vector<Engine::Ref<IClickable>> HideButtons;
    int32_t MaxOrderInLayer = 0;
    /// The window's own place in the order of drawing, when it has one.
    Engine::Ref<Engine::Canvas> OverrideCanvas;
    Rerorod::BackgroundType BackgroundType = Rerorod::BackgroundType::DarkGradientTone;
    /// The scene behind it is darkened and blurred.
    bool WithBackground = true;
    bool ApplyColorCorrection = false;

    void Show(bool force = false);
    void DelayedShow(float delay);
    /// Nothing happens to a window that is suspended, or hides already. Who closes one without a tap on it
    /// calls HideWhenOnTop.
    void Hide() { Hide(false); }
    /// As the player closes it: see RegularHide.
    void CommonHide();
    void HideForce() { Hide(true); }
    /// Ends the opening without DeInit, and without resolving Hidden.
    void Kill();
    /// Ends the opening as Kill does, but without events.
    void KillSilently();

    // Each is resolved once, and a new one takes its place.
    /// The window has appeared, or has woken up again.
    Engine::Promise<> Shown() const { return _shown; }
    Engine::Promise<> StartHide() const { return _startHide; }
    Engine::Promise<> Hidden() const { return _hidden; }
    /// The end of this opening, whatever brings it: true after Hidden, false when the window was killed.
    Engine::Promise<bool> Closed() const { return _closed; }

    /// Whether close buttons, the back key and the background work. A change drops all listeners of the close
    /// buttons, those of others too.
    bool CanBeHiddenByPlayer() const { return _canBeHiddenByPlayer; }
    void SetCanBeHiddenByPlayer(bool canBeHidden);
    bool CanBeHiddenByBackgroundClick() const { return BackgroundHide && _canBeHiddenByPlayer; }

    Engine::Ref<BaseWindow> Window() const;
    WindowState State() const { return _state; }
    bool IsSuspended() const { return _state == WindowState::Suspended; }
    bool IsVisible() const { return _state == WindowState::Shown; }
    bool IsInteractable() const { return _state == WindowState::Appear || IsVisible(); }
    /// The last hiding came from the player or the window itself.
    bool RegularHide() const { return _regularHide; }
    /// Lets the window on top decide about the scene's counters and buttons.
    void UpdateUiState();

    // For the window manager and its cache
    /// Begins an opening: who waited for an earlier one is forgotten.
    void ResetWindow();
    void Suspend();
    void WakeUp();
    bool Cached() const { return static_cast<bool>(CacheRoot); }
    Engine::Ref<Engine::SceneObject> CacheRoot;

    void OnCreate() override { TryInit(); }
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void TryInit();
    void Hide(bool force);
    void ChangeState(WindowState state, bool force = false);
    void PlayShow(bool force);
    void PlayHide();
    void FinishAnimations();
    void OnShown();
    void OnHidden();
    void OnHideClick();
    void PutAway();

    WindowState _state = WindowState::Hidden;
    bool _isInit = false;
    bool _canBeHiddenByPlayer = false;
    bool _regularHide = false;
    Engine::Sequence _sequence;
    std::vector<Engine::Sequence> _subSequences;
    Engine::Promise<> _shown;
    Engine::Promise<> _startHide;
    Engine::Promise<> _hidden;
    Engine::Promise<bool> _closed;
};

}  // namespace Rerorod
