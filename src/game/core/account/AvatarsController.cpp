#include "game/core/account/AvatarsController.h"

namespace Rerorod {

AvatarsController::AvatarsController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _context(context) {}
AvatarsController::~AvatarsController() = default;

void AvatarsController::Reset() {
    StateController::Reset();
    _avatarsSetup = nullptr;
    CachedFacebookAvatar = nullptr;
    _cachedAvatars.Clear();
}

}  // namespace Rerorod
