#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasGroup;
}

namespace Rerorod {

/// A hint that pops up over the screen and goes with the player's next touch, wherever that is.
class PlainBubble : public Engine::Component {
public:
    static constexpr float TransitionDuration = 0.2f;  // seconds

    Engine::Vector3 ShownScale{1, 1, 1};
    float BackAlpha = 0.5f;
    Engine::Ref<Engine::SceneObject> BubbleTransform;
    /// What lies behind it. May be missing.
    Engine::Ref<Engine::CanvasGroup> BackCanvasGroup;

    // Nothing happens while the bubble is on its way, or there already.
    void Show();
    void Hide();

    void OnStart() override;
    void OnFrame() override;

private:
    enum class State { Missing, Hidden, InTransit, Shown };

    void Transit(Engine::Vector3 scale, float backAlpha, State end);

    State _state = State::Missing;
};

}  // namespace Rerorod
