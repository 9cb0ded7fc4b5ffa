#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/tutorials/TutorialsConfig.h"
#include "game/core/state/BaseManager.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BaseTutorialHandler;
class TutorialHandlersBox;
struct TutorialsStateChanged;
struct UpdateProgress;

/// Runs the scripted tutorials of one restaurant and those that all have in common. It hands the ones that
/// are due to their handlers, shows and completes them when the handlers ask, and lets those begin again that
/// a lost level has cut short. The lessons inside phrases and crosswords have managers of their own.
class TutorialsManager : public BaseManager {
public:
    static constexpr const char* CommonRestaurant = "Common";
    static constexpr const char* GoodMorningRestaurant = "GoodMorning";
    static constexpr const char* BuffetCarRestaurant = "BuffetCar";
    static constexpr const char* HealthyDayRestaurant = "HealthyDay";
    static constexpr const char* BellissimoRestaurant = "Bellissimo";
    static constexpr const char* BurgerPicnicPartyRestaurant = "BurgerPicnicParty";
    static constexpr const char* BeijingRestaurant = "Beijing";
    static constexpr const char* PancakesRestaurant = "Pancakes";
    static constexpr const char* SushiRestaurant = "Sushi";
    static constexpr const char* ShawarmaRestaurant = "Shawarma";
    static constexpr const char* UpgradeShop = "UpgradeShop";
    static constexpr const char* LocaleIdFormat = "Tutorials.{0}.{1}.Step_{2}";

    explicit TutorialsManager(std::string restaurantName);
    ~TutorialsManager() override;
    /// Adds a tutorial to those that the game has by itself. Must come before Init.
    void AddTutorialHandler(const std::shared_ptr<BaseTutorialHandler>& handler);
    void Init();
    void DeInit() override;

    /// Null while none is at a step.
    BaseTutorialHandler* ActiveTutorialHandler() const;
    bool IsActiveTutorial() const;
    /// For the main screen, which keeps the player waiting for such a one.
    bool CanStartTutorialRightAfterMetaStart() const;

    /// Shows the handler's step, pointing at the targets.
    bool TryStartTutorial(BaseTutorialHandler* handler,
                          const std::vector<Engine::Ref<Engine::SceneObject>>& targets);
    void CompleteTutorial(BaseTutorialHandler* handler);
    void CompleteTutorial(const std::string& tutorialName, const std::string& restaurant);
    void ResetCurrentLevelTutorialsOnLevelLose();

    bool IsShownTutorial(const std::string& tutorialName, const std::string& restaurantName) const;
    bool IsShownTutorial(const BaseTutorialHandler& handler) const;
    bool IsShownTutorial(const TutorialInfo& info) const;
    /// Also when the player has passed its levels without seeing it.
    bool IsShownCommonTutorial(const std::string& tutorialName) const;
    bool IsShownRequirementTutorials(const TutorialInfo& info) const;
    bool IsShownAnyProhibitedTutorial(const TutorialInfo& info) const;

    void HideCurrentTutorial();
    void ShowCurrentTutorial();
    /// Offers a way out to a player who seems stuck.
    void AllowSkipTutorial();
    /// Destroys the tutorial views that other scenes have left behind.
    void KillOtherViews();

    static std::string GetTextForBubble(const BaseTutorialHandler& handler, int32_t stepIndex);
    /// As many as the tutorials' config promises.
    void AddBoostersOnFinish(BoosterType type);

private:
    void InitTutorials();
    /// The tutorials that are not shown yet, within their levels, and with loaded steps.
    std::vector<TutorialInfo> DueTutorials() const;
    BaseTutorialHandler* FindHandler(const std::string& name, const std::string& restaurant) const;
    /// Logs one that is missing.
    BaseTutorialHandler* HandlerOf(const TutorialInfo& info) const;
    void OnTutorialsStateChanged(const TutorialsStateChanged& event);
    void OnUpdateProgress(const UpdateProgress& event);
    static Engine::Task<> LoadTutorials();

    std::string _restaurantName;
    std::unique_ptr<TutorialHandlersBox> _tutorialHandlersBox;  // null after DeInit
};

}  // namespace Rerorod
