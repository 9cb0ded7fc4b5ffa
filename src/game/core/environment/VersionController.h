#pragma once

#include <functional>
#include <string>

#include "game/core/state/StateController.h"

namespace Rerorod {

struct VersionConfig;

/// Knows what the game's makers say about this version of the client, and sends the player to the store when
/// it no longer serves. An update that is merely recommended is offered once in a run of the program.
class VersionController : public StateController<BaseState> {
public:
    using StateController::StateController;

    /// The version of the configs, not of the client; empty without one.
    std::string Version() const;
    bool IsDeprecated() const;
    bool IsUpdateRecommended() const;
    bool IsSoftUpdateAvailable() const;

    bool NeedShowForceUpdateWindow() const;
    /// Only the window for a recommended update can be closed, and calls the action then.
    void ShowForceUpdateWindow(std::function<void()> onCloseOptionalWindow = {});

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;
    void Reset() override;

    /// A newer client wrote the player's save, so that this one must be updated.
    bool ForceDeprecatedFlag = false;

private:
    std::shared_ptr<const VersionConfig> _config;
    std::string _lastConfigVersion;
};

}  // namespace Rerorod
