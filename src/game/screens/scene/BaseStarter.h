#pragma once

#include <functional>
#include <memory>

#include "engine/objects/Component.h"
#include "ql/core/MBCallback.h"

namespace Rerorod {

class BaseManager;

/// Every scene has one starter, which brings it up: it makes sure of the game's state, sets the device up,
/// and registers the scene's managers, which leave again with the scene. Starters derive from CommonStarter.
class BaseStarter : public Engine::Component {
public:
    /// Through it the scene's managers take part in its frames.
    QL::MBCallback CallbackHandler;

    /// The version for testers puts here what opens its menus; every starter calls it when it is created.
    static inline std::function<void()> InitDebugTools;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override { CallbackHandler.Update(); }
    void OnDestroy() override { DeInit(); }

protected:
    virtual void Init() {}
    virtual void DeInit();
    /// Makes the managers that all scenes have.
    virtual void InitManagers();

    /// Makes a manager that lasts as long as the scene.
    template <class T, class... Arguments>
    std::shared_ptr<T> AddManager(Arguments&&... arguments) {
        const auto manager = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        Register(manager);
        return manager;
    }
    void Register(std::shared_ptr<BaseManager> manager);
    /// Tells the callbacks of the end, and takes the managers out.
    void EndManagers();

private:
    static void TryInitializeBrainCloudAuthService();
    static void SetupDevice();
};

}  // namespace Rerorod
