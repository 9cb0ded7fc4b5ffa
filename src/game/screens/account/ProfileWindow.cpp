#include "game/screens/account/ProfileWindow.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Text.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/account/ProfanityChecker.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/screens/account/ProfileWindowAvatarContainer.h"
#include "ql/core/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

PlayerInfoController& Profile() {
    return *GameState::Instance().PlayerInfoController;
}

}  // namespace

DESCRIBE(ProfileWindow, "Rerorod.Common.UI.CommonWindows.Profile.ProfileWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("CurrentAvatarImage", &ProfileWindow::CurrentAvatarImage);
    type.member("PlayerNameInputField", &ProfileWindow::PlayerNameInputField);
    type.member("AvatarContainersScrollRect", &ProfileWindow::AvatarContainersScrollRect);
    type.member("AvatarContainersParent", &ProfileWindow::AvatarContainersParent);
    type.member("AvatarContainerTemplate", &ProfileWindow::AvatarContainerTemplate);
    type.member("SaveButton", &ProfileWindow::SaveButton);
    type.member("LoadingRoot", &ProfileWindow::LoadingRoot);
}

void ProfileWindow::Init() {
    _selectedAvatarId = Profile().PlayerAvatarId();
    FillAvatarContainers();
    ShowSelectedAvatar();
    ShowName();
    PlayerNameInputField->EditBegan.Add({this, &ProfileWindow::OnPlayerNameInputFieldSelect});
    PlayerNameInputField->EditEnded.Add({this, &ProfileWindow::OnPlayerNameEndEdit});
    SaveButton->RemoveAllAndAddListener({this, &ProfileWindow::OnSaveClick});
    LoadingRoot->SetActive(false);
    AvatarContainersScrollRect->SetVerticalPosition(1);
}

void ProfileWindow::DeInit() {
    PlayerNameInputField->EditBegan.Remove({this, &ProfileWindow::OnPlayerNameInputFieldSelect});
    PlayerNameInputField->EditEnded.Remove({this, &ProfileWindow::OnPlayerNameEndEdit});
    _selectedAvatarId.clear();
    CurrentAvatarImage->Sprite = nullptr;
    if (_cancellationTokenSource) _cancellationTokenSource->Cancel();
    for (const auto& container : _avatarContainers) container->Deinit();
}

// The avatar

void ProfileWindow::FillAvatarContainers() {
    _avatarContainers = AvatarContainersParent->GetComponentsInChildren<ProfileWindowAvatarContainer>(Engine::Inactive::Include);
    const std::vector<std::string> ids = GameState::Instance().AvatarsController->GetAvailableAvatarIds();
    while (_avatarContainers.size() < ids.size())
        _avatarContainers.push_back(CreateInstance(AvatarContainerTemplate, AvatarContainersParent));
    for (size_t i = 0; i < _avatarContainers.size(); ++i) {
        if (i < ids.size())
            _avatarContainers[i]->Init(ids[i], ids[i] == _selectedAvatarId, *this);
        else
            _avatarContainers[i]->InitDisabled();
    }
}

void ProfileWindow::TrySelectAvatar(const std::string& avatarId) {
    _selectedAvatarId = avatarId;
    ShowSelectedAvatar();
}

void ProfileWindow::ShowSelectedAvatar() {
    const AvatarsController& avatars = *GameState::Instance().AvatarsController;
    CurrentAvatarImage->Sprite = _selectedAvatarId == PlayerInfoController::FacebookAvatarId
                                     ? avatars.CachedFacebookAvatar
                                     : avatars.GetCachedAvatarSprite(_selectedAvatarId);
    CurrentAvatarImage->SetEnabled(CurrentAvatarImage->Sprite != nullptr);
    for (const auto& container : _avatarContainers)
        container->UpdateIsSelectedView(container->AvatarId() == _selectedAvatarId);
}

void ProfileWindow::OnSaveClick() {
    PlayerNameInputField->EndEdit();
    Profile().SetPlayerAvatarId(_selectedAvatarId);
    HideWhenChecked().Forget();
}

// The tap on the button is what ends the typing, and hiding now would call the check of that name off.
Engine::Task<> ProfileWindow::HideWhenChecked() {
    while (_cancellationTokenSource && !_cancellationTokenSource->IsCancelled()) co_await Engine::NextFrame();
    if (!IsDestroyed()) Hide();
}

// The name

void ProfileWindow::ShowName() {
    PlayerNameInputField->SetText(Profile().PlayerDisplayName());
}

void ProfileWindow::OnPlayerNameInputFieldSelect(std::string) {
    PlayerNameInputField->TextComponent->Overflow = Engine::TextOverflow::Overflow;
}

void ProfileWindow::OnPlayerNameEndEdit(std::string playerName) {
    PlayerNameInputField->TextComponent->Overflow = Engine::TextOverflow::Ellipsis;
    if (playerName == Profile().PlayerDisplayName()) return;
    const std::string name = PlayerInfoController::CleanTypedName(playerName);
    if (name.empty()) return ShowName();
    TrySetNewNameAsync(name).Forget();
}

Engine::Task<> ProfileWindow::TrySetNewNameAsync(std::string newName) {
    if (_cancellationTokenSource) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::InvalidOperationException>(
                                    "Trying to set new name while previous request is in progress"),
                                true);
        co_return;
    }
    LoadingRoot->SetActive(true);
    _cancellationTokenSource.emplace(std::vector{LifeToken()});
    const Engine::Task<> request = CheckAndSetName(newName, _cancellationTokenSource->Token());
    request.Result().Always([this](const Engine::Promise<>&) {
        if (LoadingRoot) LoadingRoot->SetActive(false);
        _cancellationTokenSource.reset();
    });
    co_await request;
}

Engine::Task<> ProfileWindow::CheckAndSetName(std::string newName, Engine::CancellationToken token) {
    if (!_profanityChecker) _profanityChecker = std::make_shared<FakeProfanityChecker>();
    const Engine::Task<ProfanityCheckResult> check = _profanityChecker->CheckString(newName, token);
    const ProfanityCheckResult result = co_await check;
    if (result == ProfanityCheckResult::Cancelled) co_return;
    if (result == ProfanityCheckResult::Success) Profile().SetPlayerName(newName);
    if (result == ProfanityCheckResult::Error) SystemDialogs::ShowNoInternetConnectionErrorWindow();
    ShowName();
}

}  // namespace Rerorod
