#pragma once

#include <memory>
#include <string>

#include "game/basics/ids/SceneName.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class OrvantaContext;
struct BundleConfig;
struct BundleInfo;

/// Knows the game's scenes by the bundles that hold them. A scene that no bundle lists does not exist, and
/// its SceneName is not valid; only the entry scene is part of the program itself.
class SceneController : public StateController<BaseState> {
public:
    SceneController(GameState& owner, OrvantaContext& context);
    ~SceneController() override;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

    /// Throws an InvalidOperationException for a name of no type.
    static SceneType GetSceneType(const std::string& sceneName);

    SceneName GetScene(const std::string& sceneName) const;
    SceneName GetCurrentScene() const;
    SceneName GetLevelScene() const { return GetScene("Level"); }
    SceneName GetCrosswordsLevelScene() const { return GetScene("CrosswordsLevel"); }
    /// What is shown while the target loads. Throws an ArgumentOutOfRangeException for what is no target.
    SceneName GetLoading(const SceneName& target) const;
    /// What all scenes of the target's type share, when there is such a thing.
    SceneName GetCommon(const SceneName& target) const;

    bool IsScenePresentInBundles(const std::string& sceneName) const {
        return GetBundleInfoForScene(sceneName);
    }
    /// Empty when no bundle has it.
    std::string GetBundleForScene(const SceneName& scene) const;
    /// Null when no bundle has it; good until the configs are refreshed.
    const BundleInfo* GetBundleInfoForScene(const std::string& sceneName) const;

private:
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const BundleConfig> _config;
};

}  // namespace Rerorod
