/*
 * Clears the overlay for a step that shows neither pointer nor speech.
 */
#include "game/screens/tutorial/view/EmptyTutorialView.h"

#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "game/screens/tutorial/view/TutorialBubbleView.h"
#include "game/screens/tutorial/view/TutorialCircleView.h"
#include "game/screens/tutorial/view/TutorialClickRect.h"
#include "game/screens/tutorial/view/TutorialCursorView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EmptyTutorialView, "Rerorod.Tutorial.EmptyTutorialView") {
    type.base<BaseCustomTutorialView>();
}

// Hides the hand, the ring, the tap area and the bubble. With the tap area inactive, its
// IsClickInRect returns false for every point.
void EmptyTutorialView::Init(TutorialView& view, BaseTutorialHandler&) {
    view.Cursor->Hide();
    view.Circle->Hide();
    view.ClickRect->Hide();
    view.Bubble->Hide();
}

}  // namespace Rerorod
