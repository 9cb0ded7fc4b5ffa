#pragma once

#include "game/core/state/BaseStateController.h"

namespace Engine {
enum class NetworkReachability : int32_t;
}

namespace Rerorod {

class DefsController;

/// Looks at the device's connection every few seconds, and fires NetworkReachabilityChanged when it is not
/// what it was at the last look.
class NetworkController : public BaseStateController {
public:
    NetworkController(GameState& owner, DefsController& defsController)
        : BaseStateController(owner), _defsController(defsController) {}

    /// Whether there is a connection at this moment.
    bool IsAvailable() const;

    void PostInit() override;
    void Update() override;

private:
    void ScheduleCheck();

    DefsController& _defsController;
    Engine::NetworkReachability _lastNetworkReachability{};
    /// In real time: the device's date can be set back.
    double _checkNetworkTime = 0;
};

}  // namespace Rerorod
