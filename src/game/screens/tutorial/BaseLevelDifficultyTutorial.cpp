/*
 * Waits for a StartLevelWindow and then starts step 0, provided the player's furthest level has
 * the grade that the subclass names. The grade is checked once, in Init; without a match nothing
 * is subscribed.
 */
#include "game/screens/tutorial/BaseLevelDifficultyTutorial.h"

#include "engine/objects/SceneObject.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowController.h"
#include "game/events/WindowEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/room/MetaLevelManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void BaseLevelDifficultyTutorial::Init() {
    const auto levels = GameState::TryGetManager<MetaLevelManager>();
    if (!levels || !GameState::TryGetManager<BoosterManager>()) return;
    const auto next = levels->GetLevelInfoById(GameState::Instance().ProgressController->MaxProgressLevel());
    if (next && next->DifficultyGrade == Grade())
        QL::EventManager::Subscribe<WindowShow>(this, {this, &BaseLevelDifficultyTutorial::OnWindowShow});
}

void BaseLevelDifficultyTutorial::DeInit() {
    QL::EventManager::Unsubscribe<WindowShow>({this, &BaseLevelDifficultyTutorial::OnWindowShow});
}

void BaseLevelDifficultyTutorial::OnWindowShow(const WindowShow& event) {
    if (IsTutorialActive() || !event.WindowController->Owner().GetComponent<StartLevelWindow>()) return;
    TryStartStep(0);
    // Stops listening whatever TryStartStep returned, so one such window means one attempt.
    // DeInitHandler calls DeInit again later, hence it has to bear being called twice.
    DeInit();
}

}  // namespace Rerorod
