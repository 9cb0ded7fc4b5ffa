#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "ql/core/CustomTimer.h"

namespace Rerorod {

struct CrosswordsRidoOpened;
struct CrosswordsRidoUpdated;
struct CrosswordsWrongRidoOpened;
class InputField;
class SkeletonGraphicsWrapper;

/// Teaches the wheel with the first two words of the first crossword, which must come in their order. A hand
/// draws the word, and again whenever the player has waited for a while. It expects "EAT" along the top row,
/// and a word that runs down from its T.
class TutorialFirstLevel : public LevelTutorial {
public:
    TutorialStep Step0;
    TutorialStep Step1;
    /// The hands. Each lies inside its step, and is seen only with it.
    Engine::Ref<SkeletonGraphicsWrapper> FirstAnimationWrapper;
    Engine::Ref<SkeletonGraphicsWrapper> SecondAnimationWrapper;

    std::string Name() const override { return "crossword_first_level"; }
    void OnFrame() override;

private:
    void Begin() override;
    /// Lights the wheel, and three cells from this one on.
    void ShowStep(int32_t index, int32_t firstColumn, CrosswordsRidoDirection direction);
    void RestartTimer();
    void RestartHands();
    void HideHands();
    void OnRidoUpdated(const CrosswordsRidoUpdated& event);
    void OnWrongRido(const CrosswordsWrongRidoOpened& event);
    void OnRidoOpened(const CrosswordsRidoOpened& event);

    Engine::Ref<InputField> _inputField;
    QL::CustomTimer _timer{2};
    bool _cooldownStarted = false;
    bool _firstStepEnded = false;
};

}  // namespace Rerorod
