/*
 * Switches the tutorials on or off, resets them, and tells which one is active. The labels look up
 * the scene's manager at each call and put up with a scene that has none. Two classes named
 * TutorialsManager are in play: the labels ask the plain one, while the reset belongs to the one
 * in PhraseLevel.
 */
#include "game/debug/cheats/progress/TutorialsSubGroup.h"

#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/screens/phrase/tutorials/TutorialsManager.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

TutorialsSubGroup::TutorialsSubGroup() {
    AddButton([] { return Format("Is enabled: {0}", State().TutorialsController->Enabled()); },
              [] { State().TutorialsController->SetEnabled(!State().TutorialsController->Enabled()); });
    AddLabel([] {
        const auto manager = GameState::TryGetManager<TutorialsManager>();
        // Stays null without a manager, and the name is then not asked for.
        const BaseTutorialHandler* handler = manager ? manager->ActiveTutorialHandler() : nullptr;
        return "Active tutorial: " + (handler ? handler->TutorialName() : "");
    });
    AddLabel([] {
        const auto view = TutorialView::Current();
        // True only with a manager and an active view. The view is tested before IsActive is
        // called on it.
        return Format("Active tutorial view: {0}",
                      GameState::TryGetManager<TutorialsManager>() && view && view->IsActive());
    });
    AddButton("Reset tutorials", PhraseLevel::TutorialsManager::ResetTutorials);
}

}  // namespace Rerorod
