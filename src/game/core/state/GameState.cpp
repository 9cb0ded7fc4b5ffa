#include "game/core/state/GameState.h"

#include "engine/objects/World.h"
#include "engine/tasks/Cancellation.h"
#include "game/basics/Guarded.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/CompensationsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/analytics/AnalyticsController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/environment/HelpshiftController.h"
#include "game/core/environment/NetworkController.h"
#include "game/core/environment/RateDialogController.h"
#include "game/core/environment/SessionController.h"
#include "game/core/environment/VersionController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/levels/VisitorsController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/loading/BundleController.h"
#include "game/core/loading/ObjectTemplatesController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/SkillCheckController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameStateSerializer.h"
#include "game/core/state/PauseController.h"
#include "game/core/state/StateData.h"
#include "game/core/state/TimeController.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

/// The running game's instance.
struct GameStatePart {
    std::shared_ptr<GameState> State;
};

}  // namespace

GameState* GameState::Find() {
    return Engine::World::Get().Part<GameStatePart>().State.get();
}

GameState& GameState::Instance() {
    GameState* state = Find();
    if (!state) throw Runtime::InvalidOperationException("There is no game state yet");
    return *state;
}

void GameState::TryCreate() {
    if (!Find()) Create({});
}

void GameState::TryCreateWithDocumentPath(const std::string& documentPath) {
    if (GameState* state = Find()) state->Reset();
    Create(documentPath);
}

void GameState::Create(const std::string& documentPath) {
    const auto state = std::make_shared<GameState>(documentPath);
    Engine::World::Get().Part<GameStatePart>().State = state;

    QL::EngineContext& context = QL::EngineContext::Instance();
    context.OnPause.Subscribe(&context, {state.get(), &GameState::OnAppPause});
    context.OnFocus.Subscribe(&context, {state.get(), &GameState::OnAppFocus});
    context.OnQuit.Subscribe(&context, {state.get(), &GameState::OnAppQuit});
    context.AddUpdateCallback({state.get(), &GameState::Update});
    state->Reload();
}

GameState::GameState(std::string documentPath) : DocumentPath(std::move(documentPath)) {}

GameState::~GameState() = default;

template <class Action>
void GameState::ForEach(const Action& action) {
    const std::shared_ptr<const Controllers> controllers = _controllers;
    for (const auto& [name, controller] : *controllers) {
        if (controllers != _controllers) return;
        action(*controller);
    }
}

template <class Action>
void GameState::ForEachGuarded(const Action& action) {
    ForEach([&](BaseStateController& controller) { Guarded([&] { action(controller); }); });
}

template <class Action>
void GameState::RunAndSave(bool withSave, const Action& pass) {
    try {
        pass();
    } catch (...) {
        if (withSave) SaveIfNeeded();
        throw;
    }
    if (withSave) SaveIfNeeded();
}

void GameState::Update() {
    ForEach([](BaseStateController& controller) { controller.Update(); });
    if (Engine::Clock::Get().RealTime > _lastSaveTime + SaveInterval) SaveIfNeeded();
}

void GameState::OnAppFocus(bool inFocus) {
    RunAndSave(!inFocus, [&] {
        ForEach([&](BaseStateController& controller) { controller.OnAppFocus(inFocus); });
        QL::EventManager::Fire(AppFocusChanged{inFocus});
    });
}

void GameState::OnAppPause(bool isPaused) {
    RunAndSave(isPaused,
               [&] { ForEach([&](BaseStateController& controller) { controller.OnAppPause(isPaused); }); });
}

void GameState::OnAppQuit() {
    RunAndSave(true, [&] { ForEach([](BaseStateController& controller) { controller.OnAppQuit(); }); });
}

void GameState::OnClockSetBack(Runtime::TimeSpan by) {
    ForEachGuarded([&](BaseStateController& controller) { controller.OnClockSetBack(by); });
}

void GameState::TryRefreshConfigs() {
    // A level ends as it began. The way out of it comes here again.
    if (TryGetManager<ILevelSession>()) return;
    ForEach([](BaseStateController& controller) { controller.TryRefreshConfig(); });
}

bool GameState::Save(bool force) {
    if (IsUnsaveMode()) return false;
    const double now = Engine::Clock::Get().RealTime;
    if (!force && now < _lastSaveTime + SaveInterval) {
        _isSaveRequested = true;
        return false;
    }
    const bool isSaved = SaveGlobalOnly();
    const bool isLocalSaved = SaveLocalOnly();
    _isSaveRequested = !isSaved || !isLocalSaved;  // once more when there is room again
    _lastSaveTime = now;
    SavedWithoutUpload = true;
    return !_isSaveRequested;
}

bool GameState::SaveIfNeeded() {
    return _isSaveRequested && Save(true);
}

bool GameState::SaveLocalOnly() {
    return CanWrite() && GameStateSerializer::SaveState(*this, true);
}

bool GameState::SaveGlobalOnly() {
    return SaveGlobalOnlyWithDocument() != nullptr;
}

std::shared_ptr<const StateData> GameState::SaveGlobalOnlyWithDocument() {
    return CanWrite() ? GameStateSerializer::SaveStateWithDocument(*this, false) : nullptr;
}

bool GameState::CanWrite() const {
    return _isLoaded && !IsFromFuture && !IsUnsaveMode();
}

void GameState::SaveAndUpload(bool important) {
    SaveAndUploadAsync(important, {}).Result().Catch(&QL::Log::TracePromiseException);
}

Engine::Task<bool> GameState::SaveAndUploadAsync(bool important, Engine::CancellationToken cancellation) {
    if (!important && !CloudController->IsStateUploadAllowedByTime()) co_return false;
    if (!Save(important)) co_return false;
    SavedWithoutUpload = false;  // what is saved from now on misses this upload
    const bool isUploaded = co_await CloudController->UploadStateAsync(cancellation);
    if (!isUploaded) SavedWithoutUpload = true;
    co_return isUploaded;
}

UnsaveGroup GameState::BeginGroupSave() {
    ++_unsaveCount;
    return {*this, &GameState::EndGroupSave};
}

void GameState::EndGroupSave() {
    if (--_unsaveCount == 0) Save(true);
}

CheatGroup GameState::BeginCheatGroup() {
    ++_cheatCount;
    return {*this, &GameState::EndCheatGroup};
}

void GameState::Reload() {
    SavedWithoutUpload = false;
    IsFirstSession = false;
    MakeControllers();
    GameStateSerializer::TryLoad(*this, true);
    if (!GameStateSerializer::TryLoad(*this, false)) {
        // Some controllers may have got their part of a save that the others could not use.
        MakeControllers();
        GameStateSerializer::TryLoad(*this, true);
        IsFirstSession = true;
    }
    _isLoaded = true;
    ForEachGuarded([](BaseStateController& controller) { controller.PostLocalLoad(); });
    ForEachGuarded([](BaseStateController& controller) { controller.PostLoad(); });
}

void GameState::Reset() {
    ForEachGuarded([](BaseStateController& controller) { controller.Reset(); });
    // A manager that fails has left already.
    while (!Guarded([&] { ManagerResolver.ClearAllManagers(); })) {
    }
}

void GameState::MakeControllers() {
    _isLoaded = false;
    Reset();
    IsFromFuture = false;
    // The old ones stay until the last field points to a new one.
    const auto replaced = std::exchange(_controllers, std::make_shared<Controllers>());
    AddControllers();
    ForEachGuarded([](BaseStateController& controller) { controller.Init(); });
    ForEachGuarded([](BaseStateController& controller) { controller.PostInit(); });
}

void GameState::AddControllers() {
    OrvantaContext& context = OrvantaContext::Instance();
    QL::IConfigsLoader& configsLoader = *context.ConfigsLoader;
    // The keys are those of the save files.
    Add("time", TimeController);
    Add("sessions", SessionController);
    Add("geo", GeoInformationController);
    Add("version", VersionController);
    Add("af_campaign", AbTestConfigSelectionController, context);
    Add("progress", ProgressController, context);
    Add("abtest", AbTestController, *AbTestConfigSelectionController);
    Add("pause", PauseController);
    Add("locale", LocaleController, configsLoader, *AbTestController);
    Add("defs", DefsController, context);
    Add("scene", SceneController, context);
    Add("bundle", BundleController, context);
    Add("currency", CurrencyController);
    Add("rewards", RewardsController, context);
    Add("tutorials", TutorialsController);
    Add("boosters", BoostersController, *TimeController, configsLoader);
    Add("energy", EnergyController, *DefsController, *TimeController);
    Add("kitchen", KitchenController, *DefsController);
    Add("visitors", VisitorsController, context);
    Add("sound", SoundController, context);
    Add("level", LevelController);
    Add("object_templates", ObjectTemplatesController);
    Add("upgrades", UpgradesController);
    Add("purchases", PurchasesController, *DefsController);
    Add("network", NetworkController, *DefsController);
    Add("analytics", AnalyticsController);
    Add("helpshift", HelpshiftController);
    Add("ads", AdvertisementController);
    Add("ratedialog", RateDialogController);
    Add("notifications", NotificationsController);
    Add("vibration", VibrationController);
    Add("random_booster", RandomBoosterController, context, *ProgressController, *BoostersController);
    Add("cross_promo", CrossPromoController, *TimeController, configsLoader);
    Add("partial_config_rollout", PartialConfigRolloutController, context);
    Add("cascadeEvent", CascadeEventController, context);
    Add("cloud", CloudController);
    Add("player_info", PlayerInfoController);
    Add("avatars", AvatarsController, context);
    Add("compensations", CompensationsController);
    Add("prestige_leaderboard", PrestigeLeaderboardController, *TimeController, *ProgressController,
        *CurrencyController, configsLoader, *PlayerInfoController);
    Add("tournament", TournamentController, context, *TimeController, *ProgressController,
        *PlayerInfoController);
    Add("skill_check", SkillCheckController, context);
    Add("tarvelgame_level", TarvelgameLevelController);
    Add("balance", BalanceController);
    Add("level_font", LevelFontController);
}

bool GameState::ReplaceSave(const StateData& newState) {
    if (IsFromFuture) return false;
    if (!Guarded(
            [&] { GameStateSerializer::ReplaceState(*this, PurchasesController->WithPayments(newState)); })) {
        Save(true);
        return false;
    }
    const UnsaveGroup group = BeginGroupSave();
    Reload();
    return true;
}

void GameState::ResetProfile() {
    GameStateSerializer::DeleteSaveFiles(*this, true);
    GameStateSerializer::DeleteSaveFiles(*this, false);
}

void GameState::ResetGame(bool complete) {
    const StateData openPayments = PurchasesController->OpenPayments();
    ResetProfile();
    if (complete) {
        GameStateSerializer::DeleteUnusableFiles(*this);
        OrvantaContext::DeviceStorage().DeleteAll();
        OrvantaContext::Instance().ConfigsLoader->UnloadAllConfigs();
    }
    Reload();
    if (!complete) PurchasesController->AddPaymentsOf(openPayments);
    Save(true);
}

std::string GameState::GetStateString() {
    return GameStateSerializer::CreateStateString(*this);
}

}  // namespace Rerorod
