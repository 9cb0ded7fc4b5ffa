#pragma once

#include <functional>
#include <optional>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Quenlor {

/// How the popup comes and goes.
class AdWindowPopupAnimation : public Engine::Component {
public:
    virtual void Init() = 0;
    virtual void Show() = 0;
    virtual void Hide(std::function<void()> onAfterHideCallback) = 0;
};

/// From below to where the template has put it, and back.
class DefaultPopupAnimation : public AdWindowPopupAnimation {
public:
    void Init() override;
    void Show() override { Begin(State::Show); }
    void Hide(std::function<void()> onAfterHideCallback) override;

    float MoveTime = 0.25f;
    float Offset = 3000;

    void OnFrame() override;

private:
    enum class State { None, Show, Hide };

    void Begin(State state);
    void Place(float progress);

    std::optional<Engine::Vector2> _initPos;
    State _state = State::None;
    float _timer = 0;
    std::function<void()> _onAfterHideCallback;
};

}  // namespace Quenlor
