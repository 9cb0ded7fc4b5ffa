#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

class StartStarter;

/// Shows the player's avatar, and follows a change of it. One that is still on its way is shown when it
/// comes.
class PlayerAvatarView : public BaseMetaComponent {
public:
    Engine::Ref<Engine::Image> PlayerAvatarImage;

    void Init(StartStarter&) override;

private:
    void UpdatePlayerAvatar();
    void OnPlayerAvatarIdChanged(const std::string&) { UpdatePlayerAvatar(); }
};

}  // namespace Rerorod
