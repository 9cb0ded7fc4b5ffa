#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {
class LevelTutorial;
struct PhraseItemInfo;
}  // namespace Rerorod

namespace Rerorod::PhraseLevel {

/// Decides which lesson a phrase level begins with, at most one, and starts the one about mistakes when the
/// first is made. The first level always teaches the game, and makes all other lessons due again.
class TutorialsManager : public Engine::Component {
public:
    static inline Engine::Ref<TutorialsManager> Instance;

    // Templates
    Engine::Ref<LevelTutorial> TutorialOpenLetter;
    Engine::Ref<LevelTutorial> TutorialMistackes;
    Engine::Ref<LevelTutorial> TutorialMistackesIntro;
    Engine::Ref<LevelTutorial> TutorialHint;
    Engine::Ref<LevelTutorial> TutorialLockedLetter1;
    Engine::Ref<LevelTutorial> TutorialLockedLetter2;

    /// Empty when it has ended.
    Engine::Ref<LevelTutorial> CurrTutorial;

    /// Whether mistakes count for this player.
    static bool IsMistakesUnlocked();
    static void ResetTutorials();

    void TryToStartTutorial(int32_t levelIndex);
    void TryToStartMistakesTutorial();
    void StartTutorial(const LevelTutorial& tutorial);

    void OnCreate() override { Instance = this; }

private:
    Engine::Ref<LevelTutorial> ChooseTutorial(const PhraseItemInfo& phrase) const;
};

}  // namespace Rerorod::PhraseLevel
