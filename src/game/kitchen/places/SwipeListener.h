#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/math/Rect.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/EventBus.h"

namespace Engine {
class Collider;
}  // namespace Engine

namespace Rerorod {

/// Follows a finger inside an area, and reports each time that it has come a certain way. Positions and
/// distances are in its object's own space.
class SwipeListener : public BaseLevelComponent, public Engine::IPointerPress, public Engine::IPointerDrag {
public:
    float SwipeCompleteDistance = 0;
    Engine::Ref<Engine::Collider> SwipeListenerCollider;
    // How far the area's lower left and upper right corners lie inside the collider's
    Engine::Vector2 OffsetMin;
    Engine::Vector2 OffsetMax;

    QL::EventBus<> OnSwipeStarted;
    QL::EventBus<> OnSwipeProgressed;
    QL::EventBus<> OnSwipeEnded;
    /// At most once for each move; the rest counts for the next.
    QL::EventBus<> OnSwipeThresholdReached;

    Engine::Vector2 StartSwipePosition;
    Engine::Vector2 CurrentSwipePosition;
    Engine::Vector2 CurrentSwipeWorldPosition() const;

    Engine::Vector2 ScreenToLocalPosition(Engine::Vector2 screenPosition) const;
    Engine::Vector2 ClampLocalToBounds(Engine::Vector2 position) const;
    Engine::Rect WorldToLocalBounds(const Engine::Rect& bounds) const;

    void Init(LevelStarter&) override;
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent&) override;

private:
    Engine::Rect _localBounds;
    float _swipeDistanceAccumulated = 0;
};

}  // namespace Rerorod
