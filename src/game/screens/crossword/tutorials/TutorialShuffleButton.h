#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/crossword/tutorials/ButtonTutorial.h"

namespace Rerorod {

class ShuffleButtonHolder;

/// Teaches shuffling. Its last tap shuffles the wheel, to show what that does.
class TutorialShuffleButton : public ButtonTutorial {
public:
    std::string Name() const override { return "crossword_shuffle_button"; }
    void Finish() override;

private:
    void Begin() override;

    Engine::Ref<ShuffleButtonHolder> _shuffleButton;
};

}  // namespace Rerorod
