#include "game/screens/phrase/tutorials/PhraseTutorials.h"

#include "engine/objects/SceneObject.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/TopUI.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/cells/PhraseHintView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PhraseTutorial, "Rerorod.Level.Tutorials.PhraseTutorial") {
    type.base<LevelTutorial>();
    type.member("Step", &PhraseTutorial::Step);
}

DESCRIBE(TutorialHint, "Rerorod.Level.Tutorials.TutorialHint") {
    type.base<PhraseTutorial>();
}

DESCRIBE(TutorialLockedLetter1, "Rerorod.Level.Tutorials.TutorialLockedLetter1") {
    type.base<PhraseTutorial>();
}

DESCRIBE(TutorialLockedLetter2, "Rerorod.Level.Tutorials.TutorialLockedLetter2") {
    type.base<PhraseTutorial>();
}

DESCRIBE(TutorialMistakesIntro, "Rerorod.Level.Tutorials.TutorialMistakesIntro") {
    type.base<PhraseTutorial>();
}

DESCRIBE(TutorialMistakes, "Rerorod.Level.Tutorials.TutorialMistakes") {
    type.base<PhraseTutorial>();
    type.member("FirstStep", &TutorialMistakes::FirstStep);
}

void PhraseTutorial::PointAt(const Engine::Ref<Engine::SceneObject>& target, Engine::Vector2 holeScale,
                             int32_t stepIndex) {
    AddHole(target, target ? holeScale * ZoomOf(*target) : holeScale);
    ShowHoleScreen();
    Step.Show();
    LogShowStep(stepIndex);
    OnNextTap({this, &PhraseTutorial::Hint_1_Finish});
}

void PhraseTutorial::PointAtMistakes(int32_t stepIndex) {
    PointAt(TopUI::Instance->MistackesGroup, {2, 1}, stepIndex);
}

void PhraseTutorial::Hint_1_Finish() {
    PhraseField::Instance->HighlightSelection(true);
    PhraseField::Instance->ScrollToCurrentElement();
    Owner().Destroy();
}

void TutorialHint::Begin() {
    Engine::SceneObject& hint = PhraseField::Instance->PhraseHintView->Owner();
    PhraseField::Instance->JumpToElement(hint);
    PointAt(&hint, {5, 2});
}

void TutorialLockedLetter::Begin() {
    const Engine::Ref<LetterItem> cell = PhraseField::Instance->FindLetter(Lock());
    if (!cell) return Hint_1_Finish();
    PhraseField::Instance->JumpToElement(cell->Owner());
    PointAt(&cell->Owner(), {0.5f, 1});
}

void TutorialMistakes::Begin() {
    FirstStep.Show();
    LogShowStep(0);
    OnNextTap({this, &TutorialMistakes::Hint_0_Finish});
}

void TutorialMistakes::Hint_0_Finish() {
    FirstStep.Hide();
    PointAtMistakes(1);
}

}  // namespace Rerorod
