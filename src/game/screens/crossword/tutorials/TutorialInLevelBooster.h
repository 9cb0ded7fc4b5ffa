#pragma once

#include <string>

#include "game/screens/crossword/tutorials/ButtonTutorial.h"

namespace Rerorod {

/// Teaches the clue in a crossword.
class TutorialInLevelBooster : public ButtonTutorial {
public:
    std::string Name() const override { return "crossword_level_booster"; }

private:
    void Begin() override;
};

}  // namespace Rerorod
