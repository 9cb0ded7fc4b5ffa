/*
 * Lays a ring over the hole and fills it from 0 to 1 at each Setup, hiding it for a hole of zero
 * scale.
 */
#include "game/screens/tutorial/view/TutorialCircleView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialCircleView, "Rerorod.Tutorial.TutorialCircleView") {
    type.base<BaseTutorialCursorView>();
    type.member("Image", &TutorialCircleView::Image);
}

void TutorialCircleView::Setup(const HoleScreenState& hole) {
    Cover(hole);
    SetActive(hole.Scale != Engine::Vector2());
    // Stops an unfinished fill, which would otherwise compete with the new one.
    _fill.Kill();
    Image->FillAmount = 0;
    _fill = TweenTo(*Image, &Engine::Image::FillAmount, 1, 1);
}

}  // namespace Rerorod
