/*
 * Picks the lesson for a phrase level and starts it. Level index 0 takes a template of its own;
 * later levels take the first entry of a ranked list whose condition holds and which was not shown
 * yet. Both entry points end in StartTutorial, which keeps what it started in CurrTutorial. The
 * lessons themselves answer whether they were shown, and this class only asks or resets them.
 */
#include "game/screens/phrase/tutorials/TutorialsManager.h"

#include <string>
#include <string_view>
#include <utility>

#include "game/config/levels/CommonSymbols.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/tutorials/PhraseTutorials.h"
#include "game/screens/phrase/tutorials/TutorialOpenLetter.h"
#include "runtime/Describe.h"

namespace Rerorod::PhraseLevel {

DESCRIBE(TutorialsManager, "Rerorod.Level.Tutorials.TutorialsManager") {
    type.base<Engine::Component>();
    type.member("TutorialOpenLetter", &TutorialsManager::TutorialOpenLetter);
    type.member("TutorialMistackes", &TutorialsManager::TutorialMistackes);
    type.member("TutorialMistackesIntro", &TutorialsManager::TutorialMistackesIntro);
    type.member("TutorialHint", &TutorialsManager::TutorialHint);
    type.member("TutorialLockedLetter1", &TutorialsManager::TutorialLockedLetter1);
    type.member("TutorialLockedLetter2", &TutorialsManager::TutorialLockedLetter2);
}

// The limit itself counts: with a MistakesMinLevel of 3, two finished regular levels give false
// and three give true.
bool TutorialsManager::IsMistakesUnlocked() {
    const GameState& state = GameState::Instance();
    return state.ProgressController->FinishedRegularLevelsCount() >=
           state.DefsController->CommonInfo()->MistakesMinLevel;
}

// Being static, it has no templates at hand and works on fresh objects, which relies on the shown
// mark being kept outside the object. TutorialOpenLetter needs no reset, because level index 0
// starts it without asking WasShown.
void TutorialsManager::ResetTutorials() {
    TutorialMistakesIntro().ResetShown();
    TutorialMistakes().ResetShown();
    Rerorod::TutorialHint().ResetShown();
    Rerorod::TutorialLockedLetter1().ResetShown();
    Rerorod::TutorialLockedLetter2().ResetShown();
}

void TutorialsManager::TryToStartTutorial(int32_t levelIndex) {
    const auto phrase = PhraseField::CurrentPhrase();
    if (GameState::Instance().ProgressController->IsPrestigeRunning() || !phrase) return;
    if (levelIndex == 0) ResetTutorials();
    if (const auto tutorial = levelIndex == 0 ? TutorialOpenLetter : ChooseTutorial(*phrase))
        StartTutorial(*tutorial);
}

Engine::Ref<LevelTutorial> TutorialsManager::ChooseTutorial(const PhraseItemInfo& phrase) const {
    const auto has = [&](std::string_view mark) {
        return phrase.PhraseCrypted.find(mark) != std::string::npos;
    };
    // The order is the priority. Once the intro was shown, a phrase with both a hint and a blocked
    // single symbol gets TutorialHint, and the locked letter lesson stays due for a later phrase
    // with that symbol.
    const std::pair<Engine::Ref<LevelTutorial>, bool> candidates[] = {
        {TutorialMistackesIntro, IsMistakesUnlocked()},
        {TutorialHint, !phrase.Hint.empty()},
        {TutorialLockedLetter1, has(CommonSymbols::BlockedSingleSymbol)},
        {TutorialLockedLetter2, has(CommonSymbols::BlockedDoubleSymbol)},
    };
    for (const auto& [tutorial, applies] : candidates) {
        if (applies && !tutorial->WasShown()) return tutorial;
    }
    return nullptr;
}

void TutorialsManager::TryToStartMistakesTutorial() {
    if (!TutorialMistackes->WasShown() && IsMistakesUnlocked()) StartTutorial(*TutorialMistackes);
}

void TutorialsManager::StartTutorial(const LevelTutorial& tutorial) {
    CurrTutorial = tutorial.Start(*this);
}

}  // namespace Rerorod::PhraseLevel
