#include "game/core/loading/SceneController.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "game/config/bundles/BundleConfig.h"
#include "game/core/context/OrvantaContext.h"

namespace Rerorod {

SceneController::SceneController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _configsLoader(*context.ConfigsLoader),
      _config(std::make_shared<const BundleConfig>()) {}
SceneController::~SceneController() = default;

void SceneController::TryRefreshConfig() {
    if (const auto config = _configsLoader.GetLatest<BundleConfig>()) _config = config;
}

SceneType SceneController::GetSceneType(const std::string& sceneName) {
    if (sceneName == "EntryPoint" || sceneName == "EmptyScene") return SceneType::EntryPoint;
    if (sceneName == "Level") return SceneType::Level;
    if (sceneName == "CrosswordsLevel") return SceneType::CrosswordsLevel;
    if (sceneName.starts_with("Loading")) return SceneType::Loading;
    if (sceneName.ends_with("_Common")) return SceneType::Common;
    if (sceneName == "Start" || sceneName.starts_with("Start_")) return SceneType::Start;
    throw Runtime::InvalidOperationException("Unknown scene: '" + sceneName + "'");
}

SceneName SceneController::GetScene(const std::string& sceneName) const {
    if (sceneName != "EntryPoint" && !IsScenePresentInBundles(sceneName)) return {};
    return {GetSceneType(sceneName), sceneName};
}

SceneName SceneController::GetCurrentScene() const {
    return GetScene(Engine::World::Get().ActiveScene().Name);
}

SceneName SceneController::GetLoading(const SceneName& target) const {
    if (target.Type == SceneType::Loading || target.Type == SceneType::Common ||
        target.Type == SceneType::Kitchen)
        throw Runtime::ArgumentOutOfRangeException("No loading scene leads to " + target.ToString());
    return GetScene("Loading");
}

SceneName SceneController::GetCommon(const SceneName& target) const {
    return target.IsValid() ? GetScene(Runtime::Format("{0}_Common", target.Type)) : SceneName();
}

std::string SceneController::GetBundleForScene(const SceneName& scene) const {
    const BundleInfo* bundle = scene.IsValid() ? GetBundleInfoForScene(scene.Value) : nullptr;
    return bundle ? bundle->Name : "";
}

const BundleInfo* SceneController::GetBundleInfoForScene(const std::string& sceneName) const {
    for (const auto& [name, bundle] : _config->Bundles) {
        if (std::ranges::count(bundle.Scenes, sceneName) > 0) return &bundle;
    }
    return nullptr;
}

}  // namespace Rerorod
