#pragma once

#include <memory>
#include <string>

#include "engine/tasks/Task.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "game/screens/scene/CommonStarter.h"

namespace Rerorod {

class CascadeEventLevelView;
class CombinationInfo;
class DishBuildingInfo;
class EndLevelEffectsController;
class FlyingItemsManager;
class KitchenWindowsHelper;
class UICanvas;

/// Brings up the scene of a phrase or a crossword, for the level that the LevelController has started: its
/// managers, its components, and then the session. It waits two frames first, so that all that it measures
/// has been laid out.
class LevelStarter : public CommonStarter<LevelStarter> {
public:
    Engine::Ref<UICanvas> KitchenUICanvas;
    Engine::Ref<Rerorod::CascadeEventLevelView> CascadeEventLevelView;
    Engine::Ref<Rerorod::EndLevelEffectsController> EndLevelEffectsController;

    // What the parts of a kitchen share; levels of words have none of it.
    std::shared_ptr<const Rerorod::CombinationInfo> CombinationInfo;
    std::shared_ptr<const Rerorod::DishBuildingInfo> DishBuildingInfo;
    Engine::Ref<Rerorod::FlyingItemsManager> FlyingItemsManager;

    std::string RestaurantName() const { return "Rido"; }
    /// Managers and components are there.
    bool IsInit() const { return _isInit; }
    /// The managers alone, for a kitchen that is set up by hand.
    void PreInitKitchenStarter() { InitManagers(); }

    void OnDestroy() override;

protected:
    void Init() override;
    void InitManagers() override;

private:
    Engine::Task<> DelayedInit();
    void InitFinished();

    std::shared_ptr<KitchenWindowsHelper> _windowsHelper;
    bool _isInit = false;
};

}  // namespace Rerorod
