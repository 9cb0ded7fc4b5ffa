/*
 * Keeps one image in step with the player's avatar id. Init subscribes to both a change of the id
 * and the arrival of the Facebook picture, and both end in the same refresh, which reads the id
 * anew and takes the sprite from the avatar cache.
 */
#include "game/screens/room/hud/PlayerAvatarView.h"

#include "engine/ui/Image.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/StartStarter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlayerAvatarView, "Rerorod.Room.UI.PlayerAvatarView") {
    type.base<GameComponent>();
    type.member("PlayerAvatarImage", &PlayerAvatarView::PlayerAvatarImage);
}

void PlayerAvatarView::Init(StartStarter&) {
    const GameState& state = GameState::Instance();
    state.PlayerInfoController->OnPlayerAvatarIdChanged.Subscribe(
        this, {this, &PlayerAvatarView::OnPlayerAvatarIdChanged});
    state.AvatarsController->OnFacebookAvatarLoaded.Subscribe(this,
                                                              {this, &PlayerAvatarView::UpdatePlayerAvatar});
    // Shows the current avatar at once, without waiting for either event.
    UpdatePlayerAvatar();
}

void PlayerAvatarView::UpdatePlayerAvatar() {
    const AvatarsController& avatars = *GameState::Instance().AvatarsController;
    const std::string id = GameState::Instance().PlayerInfoController->PlayerAvatarId();
    PlayerAvatarImage->Sprite = id == PlayerInfoController::FacebookAvatarId
                                    ? avatars.CachedFacebookAvatar
                                    : avatars.GetCachedAvatarSprite(id);
    // With no sprite in the cache the image is switched off; a later refresh that finds one
    // switches it on again.
    PlayerAvatarImage->SetEnabled(PlayerAvatarImage->Sprite != nullptr);
}

}  // namespace Rerorod
