#pragma once

#include "game/screens/tutorial/view/BaseCustomTutorialView.h"

namespace Rerorod {

class BaseTutorialHandler;
class TutorialView;

/// Hides what points and speaks, for a step in which the player only watches.
class EmptyTutorialView : public BaseCustomTutorialView {
public:
    void Init(TutorialView& view, BaseTutorialHandler&) override;
};

}  // namespace Rerorod
