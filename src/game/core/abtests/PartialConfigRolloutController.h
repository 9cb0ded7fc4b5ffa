#pragma once

#include <string>

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class OrvantaContext;
struct PartialConfigRolloutConfig;

/// New configs can go to a share of all devices first, in some countries or all. This tells whether the
/// device is among them. The first digits of its A/B id decide, so a share that grows keeps those who were in
/// it.
class PartialConfigRolloutController : public StateController<BaseState> {
public:
    PartialConfigRolloutController(GameState& owner, OrvantaContext& context);

    bool IsPartialRolloutEnabled() const { return IsDeviceInRollout() && IsCountryInRollout(); }
    bool IsDeviceInRollout() const;
    bool IsCountryInRollout() const;
    std::string GetPartialRolloutDebugInfo() const;

    void PostLoad() override;
    void TryRefreshConfig() override;

private:
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const PartialConfigRolloutConfig> _config;
};

}  // namespace Rerorod
