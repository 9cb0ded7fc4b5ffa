#pragma once

#include "engine/math/Vector.h"
#include "game/screens/tutorial/view/BaseTutorialCursorView.h"

namespace Rerorod {

struct HoleScreenState;

/// Where taps go through a tutorial's overlay.
class TutorialClickRect : public BaseTutorialCursorView {
public:
    void Setup(const HoleScreenState& hole);
    bool IsClickInRect(Engine::Vector2 pixel) const;
};

}  // namespace Rerorod
