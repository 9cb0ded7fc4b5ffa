#include "game/core/live_events/CascadeEventControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CascadeEventControllerState, "Rerorod.Core.Controller.State.CascadeEventControllerState") {
    using State = CascadeEventControllerState;
    type.base<BaseState>();
    type.member("CascadeEventSystemStateRaw", &State::CascadeEventSystemStateRaw);
    type.member("PendingItems", &State::PendingItems);
    type.member("CacheVer", &State::CacheVer);
    type.member("IsVisiblyStarted", &State::IsVisiblyStarted);
}

}  // namespace Rerorod
