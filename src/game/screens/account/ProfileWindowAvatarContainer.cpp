#include "game/screens/account/ProfileWindowAvatarContainer.h"

#include "game/core/account/AvatarsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/account/ProfileWindow.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ProfileWindowAvatarContainer, "Rerorod.Common.UI.CommonWindows.Profile.ProfileWindowAvatarContainer") {
    using Container = ProfileWindowAvatarContainer;
    type.base<Engine::Component>();
    type.member("Root", &Container::Root);
    type.member("AvatarBorderImage", &Container::AvatarBorderImage);
    type.member("AvatarImage", &Container::AvatarImage);
    type.member("CheckmarkRoot", &Container::CheckmarkRoot);
    type.member("SelectButton", &Container::SelectButton);
    type.member("NormalAvatarBorderSprite", &Container::NormalAvatarBorderSprite);
    type.member("SelectedAvatarBorderSprite", &Container::SelectedAvatarBorderSprite);
}

void ProfileWindowAvatarContainer::Init(const std::string& avatarId, bool isSelected, ProfileWindow& owner) {
    AvatarImage->Sprite = GameState::Instance().AvatarsController->GetCachedAvatarSprite(avatarId);
    if (!AvatarImage->Sprite) return InitDisabled();
    _avatarId = avatarId;
    _window = &owner;
    UpdateIsSelectedView(isSelected);
    SelectButton->RemoveAllAndAddListener({this, &ProfileWindowAvatarContainer::OnSelectClick});
    Root->SetActive(true);
}

void ProfileWindowAvatarContainer::InitDisabled() {
    _avatarId.clear();
    Root->SetActive(false);
}

void ProfileWindowAvatarContainer::Deinit() {
    _window = nullptr;
    AvatarImage->Sprite = nullptr;
    InitDisabled();
}

void ProfileWindowAvatarContainer::UpdateIsSelectedView(bool isSelected) {
    if (_avatarId.empty()) return;
    AvatarBorderImage->Sprite = isSelected ? SelectedAvatarBorderSprite : NormalAvatarBorderSprite;
    CheckmarkRoot->SetActive(isSelected);
}

void ProfileWindowAvatarContainer::OnSelectClick() {
    if (_window) _window->TrySelectAvatar(_avatarId);
}

}  // namespace Rerorod
