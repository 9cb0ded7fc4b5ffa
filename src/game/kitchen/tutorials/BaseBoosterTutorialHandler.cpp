/*
 * Waits for the start-level window, points at the booster in it, tops up the booster's endless
 * time and, after a tap, points at the play button, whose press ends the tutorial. The window
 * subscription lasts until the first step has begun, so a window that comes without enough energy
 * or without the booster's button leaves the script waiting for the next one. The play button kept
 * by the first step is what the last step and the clean-up work with.
 */
#include "game/kitchen/tutorials/BaseBoosterTutorialHandler.h"

#include <algorithm>

#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/events/WindowEvents.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

void BaseBoosterTutorialHandler::Init() {
    QL::EventManager::Subscribe<WindowShow>(this,
                                            {this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
}

void BaseBoosterTutorialHandler::DeInit() {
    QL::EventManager::Unsubscribe<WindowShow>({this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
    if (_playButton) _playButton->RemoveListener({this, &BaseBoosterTutorialHandler::EndLastStep});
}

void BaseBoosterTutorialHandler::OnStartLevelWindowShown(const WindowShow&) {
    const auto energy = GameState::TryGetManager<EnergyManager>();
    if (!energy || !energy->CanStartLevel()) return;
    const auto window = GetCurrentWindow<StartLevelWindow>();
    if (!window || !TryStartFirstStep(*window)) return;
    const auto tutorials = GetTutorialsManager();
    if (!tutorials->IsShownTutorial(ParentTutorial(), Restaurant()))
        tutorials->CompleteTutorial(ParentTutorial(), Restaurant());
    AddEndlessBooster();
    _boosterButton->Setup(BoosterType());
    QL::EventManager::Unsubscribe<WindowShow>({this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
}

bool BaseBoosterTutorialHandler::TryStartFirstStep(const StartLevelWindow& window) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterUnlocked(BoosterType())) return false;
    _boosterButton = ButtonOfBooster(window.BoosterLayout->BoosterButtons, BoosterType());
    if (!_boosterButton) return false;
    _playButton = window.PlayButton;
    // The buttons are kept before the step is tried; if it fails, the next window overwrites them.
    BoosterButtonTarget = &_boosterButton->Owner();
    return TryStartStep(0, {BoosterButtonTarget});
}

void BaseBoosterTutorialHandler::AddEndlessBooster() const {
    const GameState& state = GameState::Instance();
    BoostersController& boosters = *state.BoostersController;
    Runtime::TimeSpan span = Runtime::TimeSpan::FromSeconds(EndlessBoosterDuration());
    if (boosters.IsEndlessBoosterActive(BoosterType())) {
        const Runtime::TimeSpan left =
            boosters.GetEndlessBoosterEndTime(BoosterType()) - state.TimeController->InterpolatedTime();
        // With a duration of 600 and 200 seconds left, 400 are added; with 900 left, the clamp
        // gives 600 and nothing is added. An end time already past counts as zero. The duration
        // must not be negative, as clamp needs ordered bounds.
        span = span - std::clamp(left, Runtime::TimeSpan(), span);
    }
    boosters.AddEndlessBooster(BoosterType(), span, /*isActive*/ false);
}

void BaseBoosterTutorialHandler::TryStartLastStep() {
    if (!IsTutorialActive() || !_playButton) return;
    // The cast comes before the subtraction, so an empty list gives -1 and not a huge unsigned
    // number; three steps give 2.
    if (!TryStartStep(static_cast<int32_t>(TutorialSettings->TutorialSteps.size()) - 1,
                      {&_playButton->Owner()}))
        return;
    BoosterButtonTarget = nullptr;
    // Listening starts only with the last step, so an earlier press of play does not end the
    // tutorial from here.
    _playButton->AddListener({this, &BaseBoosterTutorialHandler::EndLastStep});
}

Engine::Ref<SelectableBoosterButton> BaseBoosterTutorialHandler::ButtonOfBooster(
    const std::vector<Engine::Ref<SelectableBoosterButton>>& buttons, Rerorod::BoosterType type) {
    const auto found =
        std::ranges::find_if(buttons, [type](const auto& button) { return button->BoosterType == type; });
    return found != buttons.end() ? *found : nullptr;
}

}  // namespace Rerorod
