#include "game/core/analytics/AnalyticsController.h"

#include "game/core/analytics/AnalyticsControllerState.h"

namespace Rerorod {

AnalyticsController::AnalyticsController(GameState& owner) : StateController(owner) {}
AnalyticsController::~AnalyticsController() = default;

}  // namespace Rerorod
