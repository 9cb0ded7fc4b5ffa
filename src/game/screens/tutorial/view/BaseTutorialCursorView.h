#pragma once

#include "engine/math/Vector.h"
#include "game/core/windows/GameComponent.h"

namespace Rerorod {

struct HoleScreenState;

/// What lies on a hole of the overlay and follows its place.
class BaseTutorialCursorView : public GameComponent {
public:
    bool IsActive() const { return Owner().IsActive(); }

    void SetupRectTransformState(const HoleScreenState& hole, Engine::Vector2 offset = {});
    // Both are the point from which the hole's place counts.
    static Engine::Vector2 GetAnchorMin(const HoleScreenState& hole);
    static Engine::Vector2 GetAnchorMax(const HoleScreenState& hole) { return GetAnchorMin(hole); }

protected:
    /// Its own size is that of a hole of scale 1.
    void Cover(const HoleScreenState& hole);
};

}  // namespace Rerorod
