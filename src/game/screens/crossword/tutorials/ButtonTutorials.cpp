#include "game/screens/crossword/tutorials/ButtonTutorials.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/boosters/SimpleBoosterButton.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ButtonTutorial, "Rerorod.CrosswordLevel.Tutorials.ButtonTutorial")
{
    type.base<LevelTutorial>();
    type.member("Step0", &ButtonTutorial::Step0);
}

DESCRIBE(TutorialInLevelBooster, "Rerorod.CrosswordLevel.Tutorials.TutorialInLevelBooster")
{ type.base<ButtonTutorial>(); }

DESCRIBE(TutorialShuffleButton, "Rerorod.CrosswordLevel.Tutorials.TutorialShuffleButton")
{ type.base<ButtonTutorial>(); }

void ButtonTutorial::PointAt(const Engine::Ref<Engine::Component>& button, float holeScale) {
    Step0.Show();
    if (button) {
        AddHole(&button->Owner(), {holeScale, holeScale});
        ShowHoleScreen();
    }
    LogShowStep(0);
    OnNextTap({this, &ButtonTutorial::Finish});
}

void ButtonTutorial::Finish() {
    Owner().Destroy();
}

void TutorialInLevelBooster::Begin() {
    PointAt(Engine::World::Get().FindComponent<SimpleBoosterButton>(), 1.5f);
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
