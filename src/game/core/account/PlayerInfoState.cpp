#include "game/core/account/PlayerInfoState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlayerInfoState, "Rerorod.Core.Controller.State.PlayerInfoState") {
    type.base<BaseState>();
    type.member("PlayerName", &PlayerInfoState::PlayerName);
    type.member("PlayerAvatarId", &PlayerInfoState::PlayerAvatarId);
}

}  // namespace Rerorod
