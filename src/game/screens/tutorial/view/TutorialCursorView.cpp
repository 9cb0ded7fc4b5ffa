/*
 * Places the tutorial's hand at a hole, shifted by the cursor's offset, or hides it when the
 * cursor is off or the hole's scale is the default.
 */
#include "game/screens/tutorial/view/TutorialCursorView.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialCursorView, "Rerorod.Tutorial.TutorialCursorView") {
    type.base<BaseTutorialCursorView>();
}

void TutorialCursorView::Setup(const TutorialCursorState& cursor, const HoleScreenState& hole) {
    SetActive(cursor.Enable && hole.Scale != Engine::Vector2());
    float& width = Owner().Transform.LocalScale.X;
    // Only the sign changes, so repeated calls cannot flip it back: 1.5 mirrored stays -1.5.
    width = std::copysign(width, cursor.MirrorX ? -1.0f : 1.0f);
    SetupRectTransformState(hole, cursor.Offset);
}

}  // namespace Rerorod
