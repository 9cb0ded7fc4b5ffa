#include "game/screens/crossword/tutorials/TutorialFirstLevel.h"

#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/events/LevelEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(TutorialFirstLevel, "Rerorod.CrosswordLevel.Tutorials.TutorialFirstLevel") {
    type.base<LevelTutorial>();
    type.member("Step0", &TutorialFirstLevel::Step0);
    type.member("Step1", &TutorialFirstLevel::Step1);
    type.member("FirstAnimationWrapper", &TutorialFirstLevel::FirstAnimationWrapper);
    type.member("SecondAnimationWrapper", &TutorialFirstLevel::SecondAnimationWrapper);
}

void TutorialFirstLevel::Begin() {
    QL::EventManager::Subscribe<CrosswordsRidoUpdated>(this, {this, &TutorialFirstLevel::OnRidoUpdated});
    QL::EventManager::Subscribe<CrosswordsRidoOpened>(this, {this, &TutorialFirstLevel::OnRidoOpened});
    QL::EventManager::Subscribe<CrosswordsWrongRidoOpened>(this, {this, &TutorialFirstLevel::OnWrongRido});
    CrosswordLevel::GameLogic::Instance->TutorialMode();
    if (const auto shuffle = Engine::World::Get().FindComponent<ShuffleButtonHolder>())
        shuffle->Owner().SetActive(false);

    _inputField = Engine::World::Get().FindComponent<InputField>();
    for (const auto& hand : {FirstAnimationWrapper, SecondAnimationWrapper}) {
        hand->OnCompleteAnimation.Subscribe(this, {this, &TutorialFirstLevel::RestartTimer});
        if (_inputField) hand->Owner().Transform.SetPosition(_inputField->Owner().Transform.GetPosition());
    }
    Step0.Show();
    RestartHands();
    ShowStep(0, 0, CrosswordsRidoDirection::Horizontal);
}

void TutorialFirstLevel::ShowStep(int32_t index, int32_t firstColumn, CrosswordsRidoDirection direction) {
    LogShowStep(index);
    if (!_inputField) return;
    HoleScreen->ClearHoles();
    for (int32_t i = 0; i < 3; ++i) {
        const bool isAcross = direction == CrosswordsRidoDirection::Horizontal;
        const Engine::Ref<RidoLetterItem> cell = CrosswordLevel::GameLogic::Instance->GetLetterItemByPosition(
            firstColumn + (isAcross ? i : 0), isAcross ? 0 : i);
        if (cell) AddHole(&cell->Owner(), {1.5f, 1.5f});
    }
    AddHole(&_inputField->Owner(), {4, 4});
    ShowHoleScreen();
}

void TutorialFirstLevel::OnFrame() {
    if (_cooldownStarted && _timer.DeltaTick()) RestartHands();
}

void TutorialFirstLevel::RestartTimer() {
    _timer.Reset(_firstStepEnded ? 5 : 2);
    _cooldownStarted = true;
}

void TutorialFirstLevel::RestartHands() {
    _cooldownStarted = false;
    if (!_inputField) return HideHands();
    for (const auto& hand : {FirstAnimationWrapper, SecondAnimationWrapper}) {
        hand->Show();
        hand->PlayAnimation("work");
    }
}

void TutorialFirstLevel::HideHands() {
    FirstAnimationWrapper->Hide();
    SecondAnimationWrapper->Hide();
}

void TutorialFirstLevel::OnRidoUpdated(const CrosswordsRidoUpdated& event) {
    if (event.Rido.empty())
        RestartTimer();
    else
        HideHands();
}

void TutorialFirstLevel::OnWrongRido(const CrosswordsWrongRidoOpened&) {
    if (!_firstStepEnded) RestartHands();
}

void TutorialFirstLevel::OnRidoOpened(const CrosswordsRidoOpened& event) {
    if (!Runtime::EqualsIgnoreCase(event.Rido, "EAT")) return Owner().Destroy();
    _firstStepEnded = true;
    HideHands();
    RestartTimer();
    Step0.Hide();
    Step1.CanvasGroup->Owner().SetActive(true);  // at once: the player is drawing words by now
    ShowStep(1, 2, CrosswordsRidoDirection::Vertical);
}

}  // namespace Rerorod
