#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/SceneName.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "game/core/state/StateController.h"
#include "game/core/tutorials/TutorialsControllerState.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class GameState;
class TutorialSettings;
struct TutorialsControllerState;

struct TutorialId {
    std::string Name;
    std::string Restaurant;

    bool operator==(const TutorialId&) const = default;
};

/// What the controller asks of the overlay on which tutorials are drawn.
class ITutorialView {
public:
    virtual ~ITutorialView() = default;
    virtual void Hide() = 0;
};

/// Remembers which scripted tutorials the player has seen, and knows which ones are due. Before a scene opens
/// it loads their layouts, and the one overlay that lasts through all scenes. Starting them is left to the
/// scene's TutorialsManager.
class TutorialsController : public StateController<TutorialsControllerState> {
public:
    /// Owns the tutorials that belong to no kitchen.
    static constexpr const char* CommonRestaurant = "Common";
    static constexpr const char* TutorialViewAssetName = "TutorialView";

    explicit TutorialsController(GameState& owner);
    ~TutorialsController() override;

    /// Both the config and the player want them.
    bool Enabled() const;
    void SetEnabled(bool enabled);

    std::vector<TutorialInfo> GetTutorials(const std::string& restaurant) const;
    /// The restaurant's, then the common ones.
    std::vector<TutorialInfo> GetAllTutorials(const std::string& restaurant) const;
    int32_t GetBoostersToAddAfterTutorial(BoosterType boosterType) const;

    bool IsShownTutorial(const std::string& name, const std::string& restaurant) const;
    bool IsShownTutorial(const TutorialInfo& info) const;
    bool IsRequiredLevelReached(const TutorialInfo& info) const;
    bool IsShownAnyProhibitionTutorial(const TutorialInfo& info) const;
    /// One without a last level always counts as passed.
    bool IsCommonTutorialShownOrPassedByLevel(const std::string& name) const;

    void CompleteTutorial(const std::string& name, const std::string& restaurant);
    std::vector<TutorialId> GetTutorialsShownOnCurrentLevel() const;
    void RemoveTutorialsCompletion(const std::vector<TutorialId>& ids);

    bool CanLoadTutorialSettings(const SceneName& sceneName) const;
    /// Fails when there is no overlay to be had.
    Engine::Task<> LoadTutorials(SceneName sceneName);
    /// Empty for what the present scene has not loaded.
    Engine::Ref<TutorialSettings> GetTutorialSettings(const TutorialInfo& info) const;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;
    void Reset() override;

    /// Empty until it is loaded.
    Engine::Ref<Engine::SceneObject> TutorialView;

private:
    int32_t FinishedLevels(const TutorialInfo& info) const;
    Engine::Task<> LoadSettings(TutorialId id);
    Engine::Task<> CreateView();

    std::shared_ptr<const TutorialsConfig> _config;
    BundleDownloadManager _bundles;
    /// By restaurant, then by name.
    Runtime::OrderedMap<std::string, Runtime::OrderedMap<std::string, Engine::Ref<TutorialSettings>>>
        _settings;
};

}  // namespace Rerorod
