#include "game/screens/crossword/tutorials/ButtonTutorial.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ButtonTutorial, "Rerorod.CrosswordLevel.Tutorials.ButtonTutorial") {
    type.base<LevelTutorial>();
    type.member("Step0", &ButtonTutorial::Step0);
}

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

}  // namespace Rerorod
