#include "game/core/tutorials/TutorialsController.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Promise.h"
#include "engine/tasks/Waits.h"
#include "game/basics/LoadException.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/loading/BundleController.h"
#include "game/core/state/GameState.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

static constexpr const char* TutorialsBundle = "tutorials";

TutorialsController::TutorialsController(GameState& owner) : StateController(owner) {}
TutorialsController::~TutorialsController() = default;

void TutorialsController::TryRefreshConfig() {
    _config = OrvantaContext::Instance().ConfigsLoader->GetLatest<TutorialsConfig>();
    if (!_config) _config = std::make_shared<TutorialsConfig>();
}

void TutorialsController::Reset() {
    StateController::Reset();
    _settings.Clear();
    _bundles.ClearDownloadedBundles();
    if (TutorialView) TutorialView->Destroy();
}

bool TutorialsController::Enabled() const {
    return _config->Enabled && _state->Enabled;
}

void TutorialsController::SetEnabled(bool enabled) {
    _state->Enabled = enabled;
    Owner.Save(true);
    if (!Enabled() && TutorialView) TutorialView->GetComponent<ITutorialView>()->Hide();
    QL::EventManager::Fire(TutorialsStateChanged{enabled});
}

std::vector<TutorialInfo> TutorialsController::GetTutorials(const std::string& restaurant) const {
    std::vector<TutorialInfo> tutorials;
    for (const TutorialInfo& info : _config->Tutorials) {
        if (!restaurant.empty() && info.Restaurant == restaurant) tutorials.push_back(info);
    }
    return tutorials;
}

std::vector<TutorialInfo> TutorialsController::GetAllTutorials(const std::string& restaurant) const {
    std::vector<TutorialInfo> tutorials = GetTutorials(restaurant);
    for (TutorialInfo& info : GetTutorials(CommonRestaurant)) tutorials.push_back(std::move(info));
    return tutorials;
}

int32_t TutorialsController::GetBoostersToAddAfterTutorial(BoosterType boosterType) const {
    for (const TutorialBoosterInfo& info : _config->BoostersToAddAfterTutorial) {
        if (info.BoosterType == boosterType) return info.Amount;
    }
    return 0;
}

bool TutorialsController::IsShownTutorial(const std::string& name, const std::string& restaurant) const {
    for (const TutorialInfo& info : GetAllTutorials(restaurant)) {
        if (info.Name == name) return IsShownTutorial(info);
    }
    return false;
}

bool TutorialsController::IsShownTutorial(const TutorialInfo& info) const {
    const TutorialsRestaurantState* state = _state->GetOrCreateState(info.Restaurant);
    return state && std::ranges::count(state->ShownTutorials, info.Name) > 0;
}

int32_t TutorialsController::FinishedLevels(const TutorialInfo& info) const {
    ProgressController& progress = *Owner.ProgressController;
    return info.Restaurant == CommonRestaurant ? progress.FinishedRegularLevelsCount()
                                               : progress.GetCurrentEpisodeLevel(info.Restaurant).LevelIndex;
}

bool TutorialsController::IsRequiredLevelReached(const TutorialInfo& info) const {
    const int32_t count = FinishedLevels(info);
    return (info.FromLevel < 0 || count >= info.FromLevel) && (info.ToLevel < 0 || count <= info.ToLevel);
}

bool TutorialsController::IsShownAnyProhibitionTutorial(const TutorialInfo& info) const {
    return std::ranges::any_of(info.ProhibitedIfPlayed, [this](const ProhibitionTutorialInfo& other) {
        return IsShownTutorial(other.Name, other.Restaurant);
    });
}

bool TutorialsController::IsCommonTutorialShownOrPassedByLevel(const std::string& name) const {
    for (const TutorialInfo& info : GetTutorials(CommonRestaurant)) {
        if (info.Name == name) return IsShownTutorial(info) || info.ToLevel < FinishedLevels(info);
    }
    return false;
}

void TutorialsController::CompleteTutorial(const std::string& name, const std::string& restaurant) {
    if (IsShownTutorial(name, restaurant)) return;
    TutorialsRestaurantState* state = _state->GetOrCreateState(restaurant);
    if (!state) return;
    state->ShownTutorials.push_back(name);
    state->TutorialsShownLevel.Set(name, Owner.ProgressController->FinishedRegularLevelsCount());
    Owner.Save(true);
}

std::vector<TutorialId> TutorialsController::GetTutorialsShownOnCurrentLevel() const {
    ProgressController& progress = *Owner.ProgressController;
    std::vector<TutorialId> ids;
    for (const std::string& restaurant :
         {std::string(CommonRestaurant), progress.CurrentEpisode().KitchenName}) {
        const TutorialsRestaurantState* state = _state->RestaurantStatesByName.Find(restaurant);
        if (!state) continue;
        for (const auto& [name, level] : state->TutorialsShownLevel) {
            if (level == progress.TotalCompletedLevelsCount()) ids.push_back({name, restaurant});
        }
    }
    return ids;
}

void TutorialsController::RemoveTutorialsCompletion(const std::vector<TutorialId>& ids) {
    for (const TutorialId& id : ids) {
        TutorialsRestaurantState* state = _state->RestaurantStatesByName.Find(id.Restaurant);
        if (!state) continue;
        std::erase(state->ShownTutorials, id.Name);
        state->TutorialsShownLevel.Remove(id.Name);
    }
}

bool TutorialsController::CanLoadTutorialSettings(const SceneName& sceneName) const {
    return sceneName.IsValid() &&
           (sceneName.Type == SceneType::Start || sceneName.Type == SceneType::Kitchen);
}

static bool BelongsTo(const TutorialInfo& info, SceneType scene) {
    const TutorialSceneType here =
        scene == SceneType::Start ? TutorialSceneType::Room : TutorialSceneType::Kitchen;
    return info.TutorialSceneType == TutorialSceneType::All || info.TutorialSceneType == here;
}

Engine::Task<> TutorialsController::LoadTutorials(SceneName sceneName) {
    const auto loaded = std::exchange(_settings, {});
    if (!CanLoadTutorialSettings(sceneName)) co_return;

    std::vector<Engine::Promise<>> loads;
    for (const TutorialInfo& info : GetAllTutorials(sceneName.GetRestaurantName())) {
        if (!BelongsTo(info, sceneName.Type) || !IsRequiredLevelReached(info)) continue;
        if (const auto settings = loaded.Get(info.Restaurant).Get(info.Name))
            _settings[info.Restaurant].Set(info.Name, settings);
        else
            loads.push_back(LoadSettings({info.Name, info.Restaurant}).Result());
    }
    if (!TutorialView) loads.push_back(CreateView().Result());
    const Engine::Promise<> all = Engine::WhenAll(std::move(loads));
    co_await all;
}

Engine::Task<> TutorialsController::LoadSettings(TutorialId id) {
    Engine::Ref<Engine::SceneObject> asset;
    if (Owner.BundleController->HasBundle(TutorialsBundle)) {
        const auto load = _bundles.LoadAssetFromBundleAsync(TutorialsBundle, id.Name);
        asset = co_await load;
    }
    if (asset && asset->GetComponent<TutorialSettings>())
        _settings[id.Restaurant].Set(id.Name, asset->GetComponent<TutorialSettings>());
    else
        QL::Log::TraceErrorFormat(RerorodLogTag::Tutorial, "Tutorial settings for {0}[{1}] is not load",
                                  id.Name, id.Restaurant);
}

Engine::Task<> TutorialsController::CreateView() {
    const auto load = _bundles.LoadAssetFromBundleAsync(TutorialsBundle, TutorialViewAssetName);
    const Engine::Ref<Engine::SceneObject> model = co_await load;
    if (TutorialView) co_return;
    if (!model) throw LoadException(TutorialViewAssetName);
    TutorialView = model->Copy();
    TutorialView->SurviveSceneLoads();
    TutorialView->GetComponent<ITutorialView>()->Hide();
}

Engine::Ref<TutorialSettings> TutorialsController::GetTutorialSettings(const TutorialInfo& info) const {
    return _settings.Get(info.Restaurant).Get(info.Name);
}

}  // namespace Rerorod
