#pragma once

#include "game/screens/tutorial/view/BaseTutorialCursorView.h"

namespace Rerorod {

struct HoleScreenState;
struct TutorialCursorState;

/// The hand with which a tutorial points.
class TutorialCursorView : public BaseTutorialCursorView {
public:
    void Setup(const TutorialCursorState& cursor, const HoleScreenState& hole);
};

}  // namespace Rerorod
