/*
 * Runs the booster lessons: two in the start-level window and one in the kitchen. The window
 * lessons subscribe to WindowShow in Init, look up the booster's button and the play button once
 * the window appears, start step 0 and then drop the subscription, so that a later window does not
 * start them over. Both buttons are kept in fields, because later steps point at them and DeInit
 * has to take the listeners off again. The kitchen lesson needs no window: it starts at once if
 * its booster is active, and halts the level only after that.
 */
#include "game/kitchen/tutorials/BoosterTutorials.h"

#include <algorithm>

#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/windows/WindowController.h"
#include "game/events/WindowEvents.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

// Gives the first button of that type, or null if the row has none, so callers must test the
// result. The buttons themselves are dereferenced and must not be null.
static Engine::Ref<SelectableBoosterButton> ButtonOfBooster(
    const std::vector<Engine::Ref<SelectableBoosterButton>>& buttons, BoosterType type) {
    const auto found =
        std::ranges::find_if(buttons, [type](const auto& button) { return button->BoosterType == type; });
    return found != buttons.end() ? *found : nullptr;
}

void BaseBoosterTutorialHandler::Init() {
    QL::EventManager::Subscribe<WindowShow>(this,
                                            {this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
}

void BaseBoosterTutorialHandler::DeInit() {
    QL::EventManager::Unsubscribe<WindowShow>({this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
    // The play button is known from step 0 on but gets its listener only in the last step, so this
    // removal can come without an earlier AddListener.
    if (_playButton) _playButton->RemoveListener({this, &BaseBoosterTutorialHandler::EndLastStep});
}

// A return before the grant keeps the subscription, so the next window shown tries again. That
// covers a lack of energy, another window and a booster that is still locked.
void BaseBoosterTutorialHandler::OnStartLevelWindowShown(const WindowShow&) {
    const auto energy = GameState::TryGetManager<EnergyManager>();
    if (!energy || !energy->CanStartLevel()) return;
    const auto window = GetCurrentWindow<StartLevelWindow>();
    if (!window || !TryStartFirstStep(*window)) return;
    const auto tutorials = GetTutorialsManager();
    // Comes after step 0 has started, so that a failed start leaves the parent tutorial open.
    if (!tutorials->IsShownTutorial(ParentTutorial(), Restaurant()))
        tutorials->CompleteTutorial(ParentTutorial(), Restaurant());
    AddEndlessBooster();
    _boosterButton->Setup(BoosterType());
    QL::EventManager::Unsubscribe<WindowShow>({this, &BaseBoosterTutorialHandler::OnStartLevelWindowShown});
}

// Fills the button fields before it tries the step, so a set _playButton does not prove that the
// tutorial runs. TryStartLastStep therefore asks IsTutorialActive as well.
bool BaseBoosterTutorialHandler::TryStartFirstStep(const StartLevelWindow& window) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterUnlocked(BoosterType())) return false;
    _boosterButton = ButtonOfBooster(window.BoosterLayout->BoosterButtons, BoosterType());
    if (!_boosterButton) return false;
    _playButton = window.PlayButton;
    BoosterButtonTarget = &_boosterButton->Owner();
    return TryStartStep(0, {BoosterButtonTarget});
}

// Tops the endless time up to the full duration instead of adding all of it. With a duration of
// 900, a booster with 300 seconds left gets 600 more, one with 1200 left gets 0, and one whose end
// has just passed gets the full 900. The duration must not be negative, since std::clamp needs its
// lower bound to be no higher than the upper.
void BaseBoosterTutorialHandler::AddEndlessBooster() const {
    const GameState& state = GameState::Instance();
    BoostersController& boosters = *state.BoostersController;
    Runtime::TimeSpan span = Runtime::TimeSpan::FromSeconds(EndlessBoosterDuration());
    if (boosters.IsEndlessBoosterActive(BoosterType())) {
        const Runtime::TimeSpan left =
            boosters.GetEndlessBoosterEndTime(BoosterType()) - state.TimeController->InterpolatedTime();
        span = span - std::clamp(left, Runtime::TimeSpan(), span);
    }
    boosters.AddEndlessBooster(BoosterType(), span, /*isActive*/ false);
}

void BaseBoosterTutorialHandler::TryStartLastStep() {
    if (!IsTutorialActive() || !_playButton) return;
    // The index comes from the settings: 1 when there are two steps, 2 when there are three, in
    // which case the middle one is passed over.
    if (!TryStartStep(static_cast<int32_t>(TutorialSettings->TutorialSteps.size()) - 1,
                      {&_playButton->Owner()}))
        return;
    BoosterButtonTarget = nullptr;
    // Added only once the last step has started, so an earlier tap on the play button does not
    // complete the tutorial.
    _playButton->AddListener({this, &BaseBoosterTutorialHandler::EndLastStep});
}

void BasePreLevelBoosterTutorialHandler::Init() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterUnlocked(BoosterType())) return;
    // Read once, before the window opens. A pending endless booster counts as well, and the result
    // decides later whether a gift is made and whether a tap anywhere moves on.
    IsEndlessBooster =
        boosters->IsEndlessBooster(BoosterType()) || boosters->IsEndlessBoosterPending(BoosterType());
    QL::EventManager::Subscribe<WindowShow>(
        this, {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
}

void BasePreLevelBoosterTutorialHandler::DeInit() {
    QL::EventManager::Unsubscribe<WindowShow>(
        {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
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
    _selectableBoosterButton =
        ButtonOfBooster(window->Owner().GetComponentsInChildren<SelectableBoosterButton>(), BoosterType());
    _playButton = window->PlayButton;
    if (IsNullAnyComponent(_selectableBoosterButton, _playButton)) return;
    _selectableBoosterButton->AddListener({this, &BasePreLevelBoosterTutorialHandler::PointAtPlayButton});
    _playButton->AddListener({this, &BasePreLevelBoosterTutorialHandler::OnTapPlayButton});
    if (!TryStartStep(0, {&_selectableBoosterButton->Owner()})) return;
    // The gift waits until step 0 has started, so a refused start gives nothing away.
    if (!IsEndlessBooster) GameState::Instance().BoostersController->AddBoostersForTutorial(BoosterType());
    QL::EventManager::Unsubscribe<WindowShow>(
        {this, &BasePreLevelBoosterTutorialHandler::OnStartLevelWindowOpened});
}

// Outside a replay, a tap on the screen moves on only with an endless booster. Otherwise the
// player has to tap the booster's own button, which calls PointAtPlayButton through its listener.
void BasePreLevelBoosterTutorialHandler::OnTutorialScreenTap() {
    if (IsReplayWindowTutorial) TryCompleteTutorial(true);
    if (IsEndlessBooster) PointAtPlayButton();
}

void BasePreLevelBoosterTutorialHandler::PointAtPlayButton() {
    // Both the booster's button and a screen tap lead here, and the button can be tapped again.
    // Only step 0 lets the call through, and a tutorial with a single step stays where it is.
    if (CurrentStepIndex() == 0 && !IsLastStep()) TryStartStep(1, {&_playButton->Owner()});
}

// Listens from step 0 on, so playing without choosing the booster ends the tutorial too.
void BasePreLevelBoosterTutorialHandler::OnTapPlayButton() {
    TryCompleteTutorial();
    if (const auto boosters = GameState::TryGetManager<BoosterManager>())
        boosters->UpdateEndlessBoosterUnlock(BoosterType());
}

// A false result leaves the level running, because the halt comes after the step has started.
// InitTutorial passes no targets, while a subclass may override this and name some.
bool BaseBoosterKitchenTutorialHandler::TryStartTutorial(const Targets& targets) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters || !boosters->IsBoosterActive({BoosterType()}) || !TryStartStep(0, targets)) return false;
    PauseLevel();
    FinishVisitors();
    return true;
}

}  // namespace Rerorod
