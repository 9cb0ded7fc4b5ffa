/*
 * Ties a view to a hole of the overlay: the hole's side picks the anchor, and its position plus an
 * optional offset gives the place.
 */
#include "game/screens/tutorial/view/BaseTutorialCursorView.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseTutorialCursorView, "Rerorod.Tutorial.BaseTutorialCursorView") {
    type.base<GameComponent>();
}

void BaseTutorialCursorView::SetupRectTransformState(const HoleScreenState& hole, Engine::Vector2 offset) {
    Engine::Transform& transform = Owner().Transform;
    transform.AnchorMin = GetAnchorMin(hole);
    transform.AnchorMax = GetAnchorMax(hole);
    transform.AnchoredPosition = hole.AnchoredPosition + offset;
}

Engine::Vector2 BaseTutorialCursorView::GetAnchorMin(const HoleScreenState& hole) {
    // Left gives x = 0, right gives 1 and anything else 0.5.
    return {hole.Anchor == HoleAnchor::Left ? 0 : hole.Anchor == HoleAnchor::Right ? 1 : 0.5f, 0.5f};
}

void BaseTutorialCursorView::Cover(const HoleScreenState& hole) {
    SetupRectTransformState(hole);
    // Replaces the whole scale, including its sign, so any mirroring set before is lost.
    Owner().Transform.LocalScale = hole.Scale;
}

}  // namespace Rerorod
