#include "game/screens/crossword/tutorials/TutorialShuffleButton.h"

#include "engine/objects/World.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialShuffleButton, "Rerorod.CrosswordLevel.Tutorials.TutorialShuffleButton") {
    type.base<ButtonTutorial>();
}

void TutorialShuffleButton::Begin() {
    _shuffleButton = Engine::World::Get().FindComponent<ShuffleButtonHolder>();
    PointAt(_shuffleButton, 1);
}

void TutorialShuffleButton::Finish() {
    if (_shuffleButton) _shuffleButton->ButtonWrapper()->Button()->Click();
    ButtonTutorial::Finish();
}

}  // namespace Rerorod
