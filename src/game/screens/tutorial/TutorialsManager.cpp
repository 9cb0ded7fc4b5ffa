/*
 * Connects the saved tutorial state, the handlers and the overlay view for one restaurant. Init
 * gives each due tutorial to its handler, and the same pass runs again when tutorials are enabled
 * or when a progress update has loaded more of them. A handler then asks TryStartTutorial to show
 * its step, and CompleteTutorial saves the result, shuts the handler down and hides the view. The
 * handlers box exists from construction until DeInit, and lookups made after that find nothing.
 */
#include "game/screens/tutorial/TutorialsManager.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialHandlersBox.h"
#include "game/screens/tutorial/TutorialView.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Format.h"

namespace Rerorod {

static TutorialsController& SavedTutorials() {
    return *GameState::Instance().TutorialsController;
}

// Reads the current scene at the moment of the call, so an answer taken before a wait may no
// longer hold after it.
static bool CanLoadTutorialsHere() {
    return SavedTutorials().Enabled() &&
           SavedTutorials().CanLoadTutorialSettings(GameState::Instance().SceneController->GetCurrentScene());
}

TutorialsManager::TutorialsManager(std::string restaurantName)
    : _restaurantName(std::move(restaurantName)),
      _tutorialHandlersBox(std::make_unique<TutorialHandlersBox>()) {
    Name = "TutorialsManager";
}

// Defined here because the header only forward-declares TutorialHandlersBox, and unique_ptr needs
// the complete type to delete it.
TutorialsManager::~TutorialsManager() = default;

void TutorialsManager::AddTutorialHandler(const std::shared_ptr<BaseTutorialHandler>& handler) {
    if (_tutorialHandlersBox) _tutorialHandlersBox->AddTutorialHandler(handler);
}

void TutorialsManager::Init() {
    InitTutorials();
    KillOtherViews();
    QL::EventManager::Subscribe<TutorialsStateChanged>(this,
                                                       {this, &TutorialsManager::OnTutorialsStateChanged});
    QL::EventManager::Subscribe<UpdateProgress>(this, {this, &TutorialsManager::OnUpdateProgress});
}

void TutorialsManager::DeInit() {
    // The overlay outlasts the scene, and would take every tap of the next one.
    if (const auto view = TutorialView::Current(); view && ActiveTutorialHandler()) view->Hide();
    // The view check above has to come first, since ActiveTutorialHandler returns null once the
    // box is gone.
    if (_tutorialHandlersBox) _tutorialHandlersBox->DeInit();
    _tutorialHandlersBox.reset();
    // OnTutorialsStateChanged uses the box without a null check, so its subscription must not
    // outlast this call.
    QL::EventManager::Unsubscribe<TutorialsStateChanged>({this, &TutorialsManager::OnTutorialsStateChanged});
    QL::EventManager::Unsubscribe<UpdateProgress>({this, &TutorialsManager::OnUpdateProgress});
}

// Works on a copy of the list, so the erasing leaves the saved state alone. A tutorial whose
// settings are not loaded yet is dropped here, and gets its turn when LoadTutorials calls
// InitTutorials again. The result is empty when tutorials are disabled or after DeInit.
std::vector<TutorialInfo> TutorialsManager::DueTutorials() const {
    const TutorialsController& tutorials = SavedTutorials();
    if (!_tutorialHandlersBox || !tutorials.Enabled()) return {};
    std::vector<TutorialInfo> due = tutorials.GetAllTutorials(_restaurantName);
    std::erase_if(due, [&](const TutorialInfo& info) {
        return tutorials.IsShownTutorial(info) || !tutorials.IsRequiredLevelReached(info) ||
               !tutorials.GetTutorialSettings(info);
    });
    return due;
}

BaseTutorialHandler* TutorialsManager::FindHandler(const std::string& name,
                                                   const std::string& restaurant) const {
    return _tutorialHandlersBox ? _tutorialHandlersBox->FindHandler(name, restaurant) : nullptr;
}

// For due tutorials, where a handler is expected and its absence is worth an error. FindHandler
// gives the same null without logging.
BaseTutorialHandler* TutorialsManager::HandlerOf(const TutorialInfo& info) const {
    BaseTutorialHandler* handler = FindHandler(info.Name, info.Restaurant);
    if (!handler)
        QL::Log::TraceErrorFormat(RerorodLogTag::Manager, "TutorialHandler for {0}({1}) is null", info.Name,
                                  info.Restaurant);
    return handler;
}

// Runs on Init, on enabling and after loading, so a handler may receive Init more than once for a
// tutorial that is still not shown.
void TutorialsManager::InitTutorials() {
    for (const TutorialInfo& info : DueTutorials()) {
        BaseTutorialHandler* handler = HandlerOf(info);
        if (!handler) return;
        handler->Init(SavedTutorials().GetTutorialSettings(info), info);
    }
}

// Only asks and starts nothing. It stops at the first handler that agrees, and a missing handler
// counts as a no.
bool TutorialsManager::CanStartTutorialRightAfterMetaStart() const {
    return std::ranges::any_of(DueTutorials(), [this](const TutorialInfo& info) {
        const BaseTutorialHandler* handler = HandlerOf(info);
        return handler && handler->CanBeStarted(info);
    });
}

BaseTutorialHandler* TutorialsManager::ActiveTutorialHandler() const {
    return _tutorialHandlersBox ? _tutorialHandlersBox->ActiveHandler() : nullptr;
}

bool TutorialsManager::IsActiveTutorial() const {
    const auto view = TutorialView::Current();
    // Either sign is enough: a tutorial whose view is switched off still counts while its handler
    // is active.
    return (view && view->IsActive()) || ActiveTutorialHandler();
}

// A null handler, a tutorial already shown and one without steps are refused silently. Missing
// settings, another active tutorial and a missing view are logged as errors. Nothing is shown or
// fired unless all the checks pass.
bool TutorialsManager::TryStartTutorial(BaseTutorialHandler* handler,
                                        const std::vector<Engine::Ref<Engine::SceneObject>>& targets) {
    const auto refuse = [](const std::string& reason) {
        QL::Log::TraceError(RerorodLogTag::Manager, reason);
        return false;
    };
    if (!handler) return false;
    // Must precede the look at TutorialSteps below, which dereferences the settings.
    if (!handler->TutorialSettings) return refuse("TutorialSettings is null");
    if (IsShownTutorial(*handler)) return false;
    if (handler->IsActiveAnyTutorial())
        return refuse(Runtime::Format("Trying to start a tutorial {0}, but another is already active",
                                      handler->TutorialName()));
    if (handler->TutorialSettings->TutorialSteps.empty()) return false;
    const auto view = TutorialView::Current();
    if (!view) return refuse("TutorialView is null");
    // Shown before the event is fired, so that listeners to TutorialStart run after the view has
    // been given its handler and targets.
    view->Show(*handler, targets);
    QL::EventManager::Fire(TutorialStart{handler->TutorialName()});
    return true;
}

void TutorialsManager::CompleteTutorial(BaseTutorialHandler* handler) {
    if (!handler) return QL::Log::TraceError(RerorodLogTag::Manager, "TutorialHandler is null");
    // Read before DeInitHandler, which may end the active state. Completing a tutorial that is not
    // the active one thus leaves the view of another on screen.
    const bool wasActive = handler == ActiveTutorialHandler();
    SavedTutorials().CompleteTutorial(handler->TutorialName(), handler->Restaurant());
    handler->DeInitHandler();
    if (const auto view = TutorialView::Current(); view && wasActive) view->Hide();
}

void TutorialsManager::CompleteTutorial(const std::string& tutorialName, const std::string& restaurant) {
    // An unknown name gives a null handler, which the other overload logs and ignores.
    CompleteTutorial(FindHandler(tutorialName, restaurant));
}

// Keeps only the ids whose handler exists and wants a restart, then takes back their completion.
// If three were shown on the level and one handler agrees, one id is passed on and the other two
// stay completed.
void TutorialsManager::ResetCurrentLevelTutorialsOnLevelLose() {
    std::vector<TutorialId> ids = SavedTutorials().GetTutorialsShownOnCurrentLevel();
    std::erase_if(ids, [this](const TutorialId& id) {
        const BaseTutorialHandler* handler = FindHandler(id.Name, id.Restaurant);
        return !handler || !handler->IsNeedToRestartTutorialOnLevelLose();
    });
    SavedTutorials().RemoveTutorialsCompletion(ids);
}

bool TutorialsManager::IsShownTutorial(const std::string& tutorialName,
                                       const std::string& restaurantName) const {
    return SavedTutorials().IsShownTutorial(tutorialName, restaurantName);
}

bool TutorialsManager::IsShownTutorial(const BaseTutorialHandler& handler) const {
    return IsShownTutorial(handler.TutorialName(), handler.Restaurant());
}

bool TutorialsManager::IsShownTutorial(const TutorialInfo& info) const {
    return IsShownTutorial(info.Name, info.Restaurant);
}

bool TutorialsManager::IsShownCommonTutorial(const std::string& tutorialName) const {
    return SavedTutorials().IsCommonTutorialShownOrPassedByLevel(tutorialName);
}

bool TutorialsManager::IsShownRequirementTutorials(const TutorialInfo& info) const {
    // An empty list of requirements gives true.
    return std::ranges::all_of(info.RequirementTutorials, [this](const auto& other) {
        return IsShownTutorial(other.Name, other.Restaurant);
    });
}

bool TutorialsManager::IsShownAnyProhibitedTutorial(const TutorialInfo& info) const {
    return SavedTutorials().IsShownAnyProhibitionTutorial(info);
}

// Switches off only the scene object. The handler and the saved state are untouched, so
// ShowCurrentTutorial can bring the same step back.
void TutorialsManager::HideCurrentTutorial() {
    if (const auto view = TutorialView::Current()) view->Owner().SetActive(false);
}

void TutorialsManager::ShowCurrentTutorial() {
    if (const auto view = TutorialView::Current()) view->Owner().SetActive(true);
}

void TutorialsManager::AllowSkipTutorial() {
    if (const auto view = TutorialView::Current()) view->ShowSkipButton();
}

void TutorialsManager::KillOtherViews() {
    // Inactive views are included, as a hidden leftover would otherwise be missed.
    for (const auto& view : Engine::World::Get().FindComponents<TutorialView>(Engine::Inactive::Include)) {
        if (view && view != TutorialView::Current()) view->Owner().Destroy();
    }
}

// With restaurant "Common", a tutorial named "Intro" and step 2, the key is
// "Tutorials.Common.Intro.Step_2".
std::string TutorialsManager::GetTextForBubble(const BaseTutorialHandler& handler, int32_t stepIndex) {
    return GameState::Instance().LocaleController->Translate(
        Runtime::Format(LocaleIdFormat, handler.Restaurant(), handler.TutorialName(), stepIndex));
}

void TutorialsManager::AddBoostersOnFinish(BoosterType type) {
    GameState::Instance().BoostersController->AddBoosters(
        type, SavedTutorials().GetBoostersToAddAfterTutorial(type), "tutorial");
}

void TutorialsManager::OnTutorialsStateChanged(const TutorialsStateChanged& event) {
    if (event.Enabled)
        InitTutorials();
    else
        _tutorialHandlersBox->DeInitTutorials();
}

void TutorialsManager::OnUpdateProgress(const UpdateProgress&) {
    // The event handler does not wait for the loading; LoadTutorials finishes the work by itself.
    if (CanLoadTutorialsHere()) LoadTutorials().Forget();
}

/// The scene may have changed by the end, and its manager with it.
Engine::Task<> TutorialsManager::LoadTutorials() {
    const Engine::Task<> loading =
        SavedTutorials().LoadTutorials(GameState::Instance().SceneController->GetCurrentScene());
    co_await loading;
    // The method is static and carries no manager across the wait, so it looks up the present one.
    // The check is repeated because tutorials may have been disabled in the meantime.
    const auto manager = GameState::TryGetManager<TutorialsManager>();
    if (manager && CanLoadTutorialsHere()) manager->InitTutorials();
}

}  // namespace Rerorod
