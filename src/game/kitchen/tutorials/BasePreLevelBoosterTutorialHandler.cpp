/*
 * Leads the player through the start-level window: step 0 points at the booster, choosing it moves
 * on to the play button, and pressing that asks for completion. Init settles whether the booster
 * counts as endless, which later decides whether boosters are given and whether a tap on the
 * screen is enough to move on. For a locked booster nothing is subscribed, so the script does not
 * start.
 */
#include "game/kitchen/tutorials/BasePreLevelBoosterTutorialHandler.h"

#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowController.h"
#include "game/events/WindowEvents.h"
#include "game/kitchen/tutorials/BaseBoosterTutorialHandler.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void BasePreLevelBoosterTutorialHandler::Init() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterUnlocked(BoosterType())) return;
    // A pending endless booster counts too, so it gets no gift either.
    IsEndlessBooster =
        boosters->IsEndlessBooster(BoosterType()) || boosters->IsEndlessBoosterPending(BoosterType());
    QL::EventManager::Subscribe<WindowShow>(
        this, {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
}

void BasePreLevelBoosterTutorialHandler::DeInit() {
    QL::EventManager::Unsubscribe<WindowShow>(
        {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
    // The two buttons are checked apart, since a window may have yielded just one of them.
    if (_selectableBoosterButton)
        _selectableBoosterButton->RemoveListener(
            {this, &BasePreLevelBoosterTutorialHandler::PointAtPlayButton});
    if (_playButton)
        _playButton->RemoveListener({this, &BasePreLevelBoosterTutorialHandler::OnTapPlayButton});
}

void BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened(const WindowShow& event) {
    const auto window = event.WindowController->Owner().GetComponent<StartLevelWindow>();
    if (IsTutorialActive() || !window) return;
    // The window's own: the main screen has a row of boosters too, which lies behind it.
    _selectableBoosterButton = BaseBoosterTutorialHandler::ButtonOfBooster(
        window->Owner().GetComponentsInChildren<SelectableBoosterButton>(), BoosterType());
    _playButton = window->PlayButton;
    if (IsNullAnyComponent(_selectableBoosterButton, _playButton)) return;
    _selectableBoosterButton->AddListener({this, &BasePreLevelBoosterTutorialHandler::PointAtPlayButton});
    _playButton->AddListener({this, &BasePreLevelBoosterTutorialHandler::OnTapPlayButton});
    if (!TryStartStep(0, {&_selectableBoosterButton->Owner()})) return;
    // The gift follows a step that has really begun; after a failed start nothing is given, and
    // the subscription stays for the next window.
    if (!IsEndlessBooster) GameState::Instance().BoostersController->AddBoostersForTutorial(BoosterType());
    QL::EventManager::Unsubscribe<WindowShow>(
        {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
}

void BasePreLevelBoosterTutorialHandler::OnTutorialScreenTap() {
    if (IsReplayWindowTutorial) TryCompleteTutorial(true);
    if (IsEndlessBooster) PointAtPlayButton();
}

void BasePreLevelBoosterTutorialHandler::PointAtPlayButton() {
    // Only step 0 moves on, so pressing the booster again during step 1 changes nothing. A script
    // with a single step stays where it is.
    if (CurrentStepIndex() == 0 && !IsLastStep()) TryStartStep(1, {&_playButton->Owner()});
}

void BasePreLevelBoosterTutorialHandler::OnTapPlayButton() {
    TryCompleteTutorial();
    // This runs whether or not the completion was accepted.
    if (const auto boosters = GameState::TryGetManager<BoosterManager>())
        boosters->UpdateEndlessBoosterUnlock(BoosterType());
}

}  // namespace Rerorod
