#include "game/core/abtests/PartialConfigRolloutController.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/abtests/PartialConfigRolloutConfig.h"
#include "game/core/abtests/AbTestUtils.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/state/GameState.h"
#include "runtime/Numbers.h"

namespace Rerorod {

PartialConfigRolloutController::PartialConfigRolloutController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _configsLoader(*context.ConfigsLoader),
      _config(std::make_shared<PartialConfigRolloutConfig>()) {}

bool PartialConfigRolloutController::IsDeviceInRollout() const {
    if (_config->RolloutPart <= 0) return false;
    const AbTestUtils utils(LogInitializer::LogFormatCallback(RerorodLogTag::ConfigRollout));
    const std::optional<int32_t> cohort =
        AbTestUtils::TryParseCohortValue(utils.GetCohort(AbTestUtils::GetId(), 0, 4));
    return cohort && *cohort <= Runtime::TruncateToInt32(_config->RolloutPart * 0xFFFF);
}

bool PartialConfigRolloutController::IsCountryInRollout() const {
    return Owner.GeoInformationController->IsUserCountryInCurrentLimitations(_config->RawRolloutCountries);
}

std::string PartialConfigRolloutController::GetPartialRolloutDebugInfo() const {
    return Runtime::Format("percent: {0}. Countries: {1}. Is in rollout: {2}", _config->RolloutPart * 100,
                           _config->RawRolloutCountries, IsPartialRolloutEnabled());
}

void PartialConfigRolloutController::PostLoad() {
    StateController::PostLoad();
    TryRefreshConfig();
}

void PartialConfigRolloutController::TryRefreshConfig() {
    if (auto config = _configsLoader.GetLatest<PartialConfigRolloutConfig>()) _config = std::move(config);
}

}  // namespace Rerorod
