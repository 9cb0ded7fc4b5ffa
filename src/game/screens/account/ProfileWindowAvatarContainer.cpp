/*
 * Shows one avatar tile and passes its click to the ProfileWindow that filled it. Init puts the
 * id, the picture and the owner in place; afterwards the window calls UpdateIsSelectedView
 * whenever the selection changes, and UpdateFacebookAvatar once a login has brought the picture.
 * An empty _avatarId marks a disabled tile, which stays in the window's list to be used again.
 */
#include "game/screens/account/ProfileWindowAvatarContainer.h"

#include "game/core/account/AvatarsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/state/GameState.h"
#include "game/screens/account/ProfileWindow.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ProfileWindowAvatarContainer,
         "Rerorod.Common.UI.CommonWindows.Profile.ProfileWindowAvatarContainer") {
    using Container = ProfileWindowAvatarContainer;
    type.base<Engine::Component>();
    type.member("Root", &Container::Root);
    type.member("AvatarBorderImage", &Container::AvatarBorderImage);
    type.member("AvatarImage", &Container::AvatarImage);
    type.member("FacebookAvatarPlaceholderRoot", &Container::FacebookAvatarPlaceholderRoot);
    type.member("FacebookRoot", &Container::FacebookRoot);
    type.member("LoginRewardIndicatorRoot", &Container::LoginRewardIndicatorRoot);
    type.member("CheckmarkRoot", &Container::CheckmarkRoot);
    type.member("SelectButton", &Container::SelectButton);
    type.member("NormalAvatarBorderSprite", &Container::NormalAvatarBorderSprite);
    type.member("SelectedAvatarBorderSprite", &Container::SelectedAvatarBorderSprite);
}

void ProfileWindowAvatarContainer::Init(const std::string& avatarId, bool isSelected, ProfileWindow& owner) {
    // Set before anything else, since IsFacebook reads it.
    _avatarId = avatarId;
    if (!IsFacebook()) {
        AvatarImage->Sprite = GameState::Instance().AvatarsController->GetCachedAvatarSprite(avatarId);
        // An ordinary avatar without a cached sprite disables the tile; the Facebook one goes on
        // and shows its placeholder.
        if (!AvatarImage->Sprite) return InitDisabled();
    }
    UpdateFacebookAvatar();
    _window = &owner;
    UpdateIsSelectedView(isSelected);
    SelectButton->RemoveAllAndAddListener({this, &ProfileWindowAvatarContainer::OnSelectClick});
    Root->SetActive(true);
}

void ProfileWindowAvatarContainer::InitDisabled() {
    _avatarId.clear();
    Root->SetActive(false);
}

// Lets go of the window and the sprite, so that a closed window's tile holds neither.
void ProfileWindowAvatarContainer::Deinit() {
    _window = nullptr;
    AvatarImage->Sprite = nullptr;
    InitDisabled();
}

bool ProfileWindowAvatarContainer::IsFacebook() const {
    return _avatarId == PlayerInfoController::FacebookAvatarId;
}

// Init calls this for ordinary tiles too: it then leaves their sprite alone, but shows the image,
// hides the placeholder and switches the reward mark off.
void ProfileWindowAvatarContainer::UpdateFacebookAvatar() {
    if (IsFacebook()) AvatarImage->Sprite = GameState::Instance().AvatarsController->CachedFacebookAvatar;
    AvatarImage->Owner().SetActive(AvatarImage->Sprite != nullptr);
    FacebookAvatarPlaceholderRoot->SetActive(!AvatarImage->Sprite);
    LoginRewardIndicatorRoot->SetActive(
        IsFacebook() && !QL::BrainCloudAuthService::IsLinked(QL::AuthenticationType::Facebook));
}

void ProfileWindowAvatarContainer::UpdateIsSelectedView(bool isSelected) {
    // ProfileWindow passes over disabled tiles too. An empty selected id would equal their empty
    // id and mark them as chosen, so they are skipped.
    if (_avatarId.empty()) return;
    AvatarBorderImage->Sprite = isSelected ? SelectedAvatarBorderSprite : NormalAvatarBorderSprite;
    // The Facebook mark gives way to the checkmark: a selected Facebook tile shows only the
    // latter.
    FacebookRoot->SetActive(IsFacebook() && !isSelected);
    CheckmarkRoot->SetActive(isSelected);
}

void ProfileWindowAvatarContainer::OnSelectClick() {
    if (_window) _window->TrySelectAvatar(_avatarId);
}

}  // namespace Rerorod
