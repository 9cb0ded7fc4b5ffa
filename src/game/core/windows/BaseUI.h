#pragma once

#include <cstdint>
#include <optional>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Rerorod {

struct RewardItemInfo;
struct SceneInitialized;
struct UiManagerAddUiElementRequest;

/// A piece of a scene's interface. It comes to life when the scene has loaded, and then moves onto the canvas
/// that all such pieces share, unless it is a part of another one.
class CommonUIElement : public Engine::Component {
public:
    /// Stays where its template has put it.
    bool IgnoreCanvasSetup = false;

    virtual void Init();

    void OnCreate() override;

private:
    void OnSceneLoaded(const SceneInitialized&) { Init(); }
};

enum class WindowClosedUIBehaviour : int32_t { None, AutoShow, AutoHide };

/// A counter, bar or button at the edge of the screen that makes way for windows: it slides out and in again.
/// The scene's UiManager knows them all.
class BaseUI : public CommonUIElement {
public:
    static constexpr float TweenDuration = 0.5f;

    bool IgnoredByUIManager = false;
    /// From where it is shown to where it hides.
    Engine::Vector3 MoveDirectionVector;
    WindowClosedUIBehaviour Behaviour = WindowClosedUIBehaviour::AutoShow;
    bool IgnoreShowHide = false;

    void Init() override;
    /// When forced, it jumps.
    virtual void Show(bool force = false);
    virtual void Hide(bool force = false);
    virtual void SetInteractable(bool /*enable*/) {}
    void OnWindowHidden();
    /// Whether such a reward flies here.
    virtual bool IsSuitableTarget(const RewardItemInfo&) const { return false; }

    bool IsShown() const { return _isShown; }
    Engine::Vector3 StartAnchoredPosition() const {
        return _startAnchoredPosition.value_or(Engine::Vector3());
    }

    void OnDestroy() override;

protected:
    /// It has arrived, on the screen or off it.
    virtual void OnVisibleChanged() {}

    Engine::Sequence Seq;

private:
    void OnAddUIElementRequest(const UiManagerAddUiElementRequest&);
    Engine::Vector3 Home();
    void ReportShown();

    std::optional<Engine::Vector3> _startAnchoredPosition;
    bool _isShown = true;
};

}  // namespace Rerorod
