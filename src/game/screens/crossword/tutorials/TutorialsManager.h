#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {
class LevelTutorial;
}  // namespace Rerorod

namespace Rerorod::CrosswordLevel {

/// Starts the lesson that belongs to a crossword: the wheel in the first, the clue in the third, shuffling in
/// the fifth. The first level makes all three due again.
class TutorialsManager : public Engine::Component {
public:
    static inline Engine::Ref<TutorialsManager> Instance;

    // Templates
    Engine::Ref<LevelTutorial> TutorialFirstLevel;
    Engine::Ref<LevelTutorial> TutorialInLevelBooster;
    Engine::Ref<LevelTutorial> TutorialShuffleButton;

    /// Empty when it has ended.
    Engine::Ref<LevelTutorial> CurrTutorial;

    void TryToStartTutorial(int32_t levelIndex);
    void OnCreate() override { Instance = this; }
};

}  // namespace Rerorod::CrosswordLevel
