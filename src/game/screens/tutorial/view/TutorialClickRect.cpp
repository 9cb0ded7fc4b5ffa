/*
 * Shows the view over a tutorial's hole and tests whether a pixel falls inside it.
 */
#include "game/screens/tutorial/view/TutorialClickRect.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialClickRect, "Rerorod.Tutorial.TutorialClickRect") {
    type.base<BaseTutorialCursorView>();
}

void TutorialClickRect::Setup(const HoleScreenState& hole) {
    Show();
    Cover(hole);
}

// The pixel is turned into world space, as that is what WorldRect uses; an inactive view contains
// nothing.
bool TutorialClickRect::IsClickInRect(Engine::Vector2 pixel) const {
    return IsActive() && Owner().Transform.WorldRect().Contains(Engine::ScreenToWorld(Owner(), pixel));
}

}  // namespace Rerorod
