#include "game/core/live_events/CrossPromoControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CrossPromoControllerState, "Rerorod.Core.Controller.CrossPromoControllerState") {
    using State = CrossPromoControllerState;
    type.base<BaseState>();
    type.member("CrossPromoSystemState", &State::CrossPromoSystemState);
    type.member("LastPromoShownDate", &State::LastPromoShownDate);
    type.member("LastPromoId", &State::LastPromoId);
    type.member("CacheVer", &State::CacheVer);
}

}  // namespace Rerorod
