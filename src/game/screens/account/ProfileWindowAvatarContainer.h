#pragma once

#include <string>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"

namespace Rerorod {

class ProfileWindow;

/// One avatar to choose from.
class ProfileWindowAvatarContainer : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<Engine::Image> AvatarBorderImage;
    Engine::Ref<Engine::Image> AvatarImage;
    // On the tile of the Facebook picture: what stands for it until it is there, its mark, and the gift for a
    // login.
    Engine::Ref<Engine::SceneObject> FacebookAvatarPlaceholderRoot;
    Engine::Ref<Engine::SceneObject> FacebookRoot;
    Engine::Ref<Engine::SceneObject> LoginRewardIndicatorRoot;
    Engine::Ref<Engine::SceneObject> CheckmarkRoot;
    Engine::Ref<ButtonWrapper> SelectButton;
    Engine::Asset<Engine::Sprite> NormalAvatarBorderSprite;
    Engine::Asset<Engine::Sprite> SelectedAvatarBorderSprite;

    /// One without a picture is disabled.
    void Init(const std::string& avatarId, bool isSelected, ProfileWindow& owner);
    void InitDisabled();
    void Deinit();
    void UpdateFacebookAvatar();
    void UpdateIsSelectedView(bool isSelected);
    /// Empty while it is disabled.
    const std::string& AvatarId() const { return _avatarId; }

private:
    bool IsFacebook() const;
    void OnSelectClick();

    std::string _avatarId;
    Engine::Ref<ProfileWindow> _window;
};

}  // namespace Rerorod
