/*
 * Keeps the state of one tutorial: its settings, the index of its step, the targets and the watch
 * for a stuck player. Init with settings comes first and lets the subclass wait for its moment;
 * the subclass then starts steps, which all pass through StartStep and the TutorialsManager.
 * TryCompleteTutorial ends the run and DeInitHandler puts the state back. An index of -1 means
 * that the tutorial does not run.
 */
#include "game/screens/tutorial/BaseTutorialHandler.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Waits.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/windows/WindowController.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

std::shared_ptr<TutorialsManager> BaseTutorialHandler::GetTutorialsManager() {
    return GameState::TryGetManager<TutorialsManager>();
}

Engine::Ref<Engine::SceneObject> BaseTutorialHandler::CurrentWindowObject() {
    const Engine::Ref<WindowController> window = WindowManager::Get().CurrentWindow();
    return window ? &window->Owner() : nullptr;
}

std::string BaseTutorialHandler::GetTextForBubble() const {
    return TutorialsManager::GetTextForBubble(*this, _currentStepIndex);
}

bool BaseTutorialHandler::CanBeStarted(const TutorialInfo& info) const {
    const auto manager = GetTutorialsManager();
    // Settings that are already set mean an earlier Init has not been undone, so a second one is
    // refused.
    return manager && !TutorialSettings && info.Name == TutorialName() && info.Restaurant == Restaurant() &&
           manager->IsShownRequirementTutorials(info) && !manager->IsShownAnyProhibitedTutorial(info);
}

void BaseTutorialHandler::Init(const Engine::Ref<Rerorod::TutorialSettings>& settings,
                               const TutorialInfo& info) {
    if (!CanBeStarted(info)) return;
    TutorialSettings = settings;
    if (!IsActiveAnyTutorial()) Init();
}

void BaseTutorialHandler::DeInitHandler() {
    // The settings tell whether Init took effect. Taking them out first means DeInit runs once per
    // Init, however often this is called.
    if (std::exchange(TutorialSettings, nullptr)) DeInit();
    _currentStepIndex = -1;
    _currentTargets.clear();
    _softLockWatch.Cancel();
}

bool BaseTutorialHandler::IsActiveAnyTutorial() const {
    const auto manager = GetTutorialsManager();
    const BaseTutorialHandler* active = manager ? manager->ActiveTutorialHandler() : nullptr;
    return active && active != this;
}

bool BaseTutorialHandler::IsLastStep() const {
    // With three steps the last index is 2. An idle handler, at -1, is not on the last of them.
    return TutorialSettings && _currentStepIndex == std::ssize(TutorialSettings->TutorialSteps) - 1;
}

bool BaseTutorialHandler::TryStartStep(int32_t index, const Targets& targets) {
    return IsNextStep(index) && ForceStartStep(index, targets);
}

bool BaseTutorialHandler::ForceStartStep(int32_t index, const Targets& targets) {
    return !IsActiveAnyTutorial() && StartStep(index, targets);
}

void BaseTutorialHandler::StartNextStep(const Targets& targets) {
    if (!TryCompleteTutorial()) TryStartStep(_currentStepIndex + 1, targets);
}

void BaseTutorialHandler::UpdateCurrentTargets(const Targets& targets) {
    if (IsTutorialActive()) ForceStartStep(_currentStepIndex, targets);
}

void BaseTutorialHandler::RepeatLastStep() {
    UpdateCurrentTargets(_currentTargets);
}

// The targets come by value for a reason: RepeatLastStep passes _currentTargets itself, and the
// copy keeps the move below from moving that list onto itself.
bool BaseTutorialHandler::StartStep(int32_t index, Targets targets) {
    const auto manager = GetTutorialsManager();
    if (!manager || manager->IsShownTutorial(*this)) return false;
    // The index is set before the manager is asked, since TutorialView::Show and GetTextForBubble
    // read the step from the handler.
    const int32_t previous = std::exchange(_currentStepIndex, index);
    if (!manager->TryStartTutorial(this, targets)) {
        _currentStepIndex = previous;  // or it would count as running, and keep all others waiting
        return false;
    }
    _currentTargets = std::move(targets);
    // The old watch is cancelled and a fresh source put in its place, so the wait starts anew with
    // each step and a past step cannot offer the skip button for this one.
    std::exchange(_softLockWatch, {}).Cancel();
    WatchForSoftLock(_softLockWatch.Token()).Forget();
    return true;
}

// Static, so the coroutine touches no member of the handler. Taps in the first 4 seconds do not
// count; the first release after them allows the skip.
Engine::Task<> BaseTutorialHandler::WatchForSoftLock(Engine::CancellationToken token) {
    co_await Engine::Seconds(SoftLockTimeSkip, token);
    const bool hasTapped =
        co_await Engine::Until([] { return Engine::Input::Get().Primary().WentUp; }, token);
    const auto manager = GetTutorialsManager();
    if (hasTapped && manager) manager->AllowSkipTutorial();
}

bool BaseTutorialHandler::TryCompleteTutorial(bool force) {
    if (!force && !IsLastStep()) return false;
    if (const auto manager = GetTutorialsManager()) manager->CompleteTutorial(this);
    DeInitHandler();
    // Fired last, so listeners find this handler idle again, with its index at -1. The name is
    // still there, as it does not come from the settings.
    QL::EventManager::Fire(TutorialComplete{TutorialName()});
    return true;
}

void BaseTutorialHandler::ShowTutorialView() {
    if (const auto manager = GetTutorialsManager()) manager->ShowCurrentTutorial();
}

void BaseTutorialHandler::HideTutorialView() {
    if (const auto manager = GetTutorialsManager()) manager->HideCurrentTutorial();
}

}  // namespace Rerorod
