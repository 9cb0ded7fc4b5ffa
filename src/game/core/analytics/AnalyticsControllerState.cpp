/*
 * Registers the saved analytics state under fixed text names, apart from the C++ names.
 */
#include "game/core/analytics/AnalyticsControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnalyticsControllerState, "Rerorod.Core.Controller.State.AnalyticsControllerState") {
    type.base<BaseState>();
    type.member("SavedKeys", &AnalyticsControllerState::SavedKeys);
}

}  // namespace Rerorod
