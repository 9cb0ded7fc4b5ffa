/*
 * Drives the avatar and name choice from Init to DeInit. A tile's click comes in through
 * TrySelectAvatar, which changes only _selectedAvatarId and the pictures until OnSaveClick hands
 * the id to the player's profile. The end of an edit starts a check of the name instead, and the
 * name is stored when that succeeds. The login and the name check both run between BeginRequest
 * and EndRequestAfter, and _cancellationTokenSource doubles as the mark that one of them is under
 * way. Both may finish after the window has closed, so they look at IsDestroyed before they touch
 * its widgets.
 */
#include "game/screens/account/ProfileWindow.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/basics/TaskUtils.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/account/ProfanityChecker.h"
#include "game/core/account/login/BrainCloudIdentityHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/screens/account/ProfileWindowAvatarContainer.h"
#include "game/screens/account/login/LoginWindow.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

PlayerInfoController& Profile() {
    return *GameState::Instance().PlayerInfoController;
}

bool HasFacebookIdentity() {
    return QL::BrainCloudAuthService::IsLinked(AuthenticationType::Facebook);
}

// SelectFacebookAvatar hands this to Engine::Until as the condition to wait for.
bool IsFacebookAvatarLoadOver() {
    return !GameState::Instance().AvatarsController->IsFacebookAvatarLoadInProgress;
}

// Only logs: the exception is built for the trace and is not thrown, so the caller has to return
// by itself.
void RefuseSecondRequest(const char* message) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::InvalidOperationException>(message), true);
}

void ShowGameError(const std::string& devText) {
    SystemDialogs::ShowErrorWindow(ErrorWindowType::GameError, devText);
}

// The real check needs both a platform that supports login and the feature switch; if either is
// missing, the fake checker takes its place.
std::shared_ptr<IProfanityChecker> ChooseProfanityChecker() {
    if (CloudController::IsLoginSupportingPlatform() &&
        GameState::Instance().DefsController->FeaturesInfo()->BraincloudProfanityCheck)
        return std::make_shared<BraincloudProfanityChecker>();
    return std::make_shared<FakeProfanityChecker>();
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

// The selected id has to be read first, because both FillAvatarContainers and ShowSelectedAvatar
// compare the tiles with it.
void ProfileWindow::Init() {
    _selectedAvatarId = Profile().PlayerAvatarId();
    FillAvatarContainers();
    ShowSelectedAvatar();
    ShowName();
    PlayerNameInputField->EditBegan.Add({this, &ProfileWindow::OnPlayerNameInputFieldSelect});
    PlayerNameInputField->EditEnded.Add({this, &ProfileWindow::OnPlayerNameEndEdit});
    SaveButton->RemoveAllAndAddListener({this, &ProfileWindow::OnSaveClick});
    // A request from an earlier opening may still be running, as DeInit cancels its source but
    // leaves it in place.
    LoadingRoot->SetActive(_cancellationTokenSource.has_value());
    AvatarContainersScrollRect->SetVerticalPosition(1);
}

// Drops a choice that was not saved; the next Init reads the id from the profile again.
void ProfileWindow::DeInit() {
    PlayerNameInputField->EditBegan.Remove({this, &ProfileWindow::OnPlayerNameInputFieldSelect});
    PlayerNameInputField->EditEnded.Remove({this, &ProfileWindow::OnPlayerNameEndEdit});
    _selectedAvatarId.clear();
    CurrentAvatarImage->Sprite = nullptr;
    // Cancel without a reset: EndRequestAfter clears the source once the request has really ended,
    // and until then a second one is refused. A name check goes on regardless, since it was given
    // an empty token.
    if (_cancellationTokenSource) _cancellationTokenSource->Cancel();
    for (const auto& container : _avatarContainers) container->Deinit();
}

// Callers check _cancellationTokenSource beforehand, because emplace would destroy the source of a
// request still under way.
Engine::CancellationToken ProfileWindow::BeginRequest() {
    LoadingRoot->SetActive(true);
    return _cancellationTokenSource.emplace(std::vector{LifeToken()}).Token();
}

// Clears the busy mark only after the whole request, so nothing that the request itself calls can
// start another.
Engine::Task<> ProfileWindow::EndRequestAfter(Engine::Task<> request) {
    co_await TaskUtils::SafeInvoke(request);
    // The window's objects may have gone during the wait.
    if (LoadingRoot) LoadingRoot->SetActive(false);
    _cancellationTokenSource.reset();
}

// The avatar

void ProfileWindow::FillAvatarContainers() {
    // Tiles already in the layout are used first, inactive ones included, since InitDisabled may
    // have switched them off at an earlier opening.
    _avatarContainers = AvatarContainersParent->GetComponentsInChildren<ProfileWindowAvatarContainer>(
        Engine::Inactive::Include);
    const GameState& state = GameState::Instance();
    std::vector<std::string> ids = state.AvatarsController->GetAvailableAvatarIds();
    // The Facebook id goes to the front, and SelectFacebookAvatar counts on finding its tile at
    // index 0.
    if (state.AvatarsController->FacebookAvatarsEnabled() && state.CloudController->IsFacebookLoginEnabled())
        ids.insert(ids.begin(), PlayerInfoController::FacebookAvatarId);
    // Adds tiles but removes none. With 5 tiles and 8 ids it creates 3; with 5 tiles and 4 ids the
    // loop below disables the fifth.
    while (_avatarContainers.size() < ids.size())
        _avatarContainers.push_back(CreateInstance(AvatarContainerTemplate, AvatarContainersParent));
    for (size_t i = 0; i < _avatarContainers.size(); ++i) {
        if (i < ids.size())
            _avatarContainers[i]->Init(ids[i], ids[i] == _selectedAvatarId, *this);
        else
            _avatarContainers[i]->InitDisabled();
    }
}

// Without a linked Facebook identity the old selection stays while the login runs, and
// SelectFacebookAvatar calls this again at its end.
void ProfileWindow::TrySelectAvatar(const std::string& avatarId) {
    if (avatarId == _selectedAvatarId) return;
    if (avatarId == PlayerInfoController::FacebookAvatarId && !HasFacebookIdentity()) return FacebookFlow();
    _selectedAvatarId = avatarId;
    ShowSelectedAvatar();
}

void ProfileWindow::ShowSelectedAvatar() {
    const AvatarsController& avatars = *GameState::Instance().AvatarsController;
    CurrentAvatarImage->Sprite = _selectedAvatarId == PlayerInfoController::FacebookAvatarId
                                     ? avatars.CachedFacebookAvatar
                                     : avatars.GetCachedAvatarSprite(_selectedAvatarId);
    // With no sprite in the cache the image is turned off rather than drawn empty.
    CurrentAvatarImage->SetEnabled(CurrentAvatarImage->Sprite != nullptr);
    for (const auto& container : _avatarContainers)
        container->UpdateIsSelectedView(container->AvatarId() == _selectedAvatarId);
}

// Ends the edit before hiding, while OnPlayerNameEndEdit is still subscribed, so a name that is
// still being typed gets its check too.
void ProfileWindow::OnSaveClick() {
    PlayerNameInputField->EndEdit();
    Profile().SetPlayerAvatarId(_selectedAvatarId);
    Hide();
}

// The Facebook picture

void ProfileWindow::FacebookFlow() {
    // The same mark covers the name check, so a login is refused while a name is being checked as
    // well.
    if (_cancellationTokenSource)
        return RefuseSecondRequest("ProfileWindow.FacebookFlow: Facebook flow already in progress");
    EndRequestAfter(LogInForFacebookAvatar(BeginRequest())).Forget();
}

Engine::Task<> ProfileWindow::LogInForFacebookAvatar(Engine::CancellationToken token) {
    using enum BrainCloudLoginResult;
    const BrainCloudIdentityHelper helper(nullptr, true);
    const auto login = helper.LoginAsync(AuthenticationType::Facebook, {LoginType::Manual, true, token});
    const BrainCloudLoginResult result = co_await login;
    // Nothing below may run for a destroyed window, since each branch works with it or opens
    // another one over it.
    if (IsDestroyed()) co_return;
    // A login can succeed after DeInit has cancelled the token; then the picture is not selected.
    if (result == Success && !token.IsCancelled()) co_await SelectFacebookAvatar(token);
    if (result == NeedReplaceState) HideAllWindowsAndGoToEntryPoint(*this);
    if (result == Fail || result == Cancelled) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour,
                                  "ProfileWindow.FacebookFlow: login failed with result '{0}'", result);
        ShowGameError(Runtime::Format("Login failed with result '{0}'", result));
    }
}

Engine::Task<> ProfileWindow::SelectFacebookAvatar(Engine::CancellationToken token) {
    // The login may have succeeded before the cached identities show it, so they are asked for
    // again; TrySelectAvatar below reads the same cache.
    if (!HasFacebookIdentity()) {
        const auto answer = co_await QL::BrainCloudAuthService::GetIdentities(token);
        if (!answer.first.IsSuccess()) co_return ShowGameError("GetIdentities failed");
    }
    // Until gives false when the token is cancelled before the load is over.
    const bool hasWaited = co_await Engine::Until(&IsFacebookAvatarLoadOver, token);
    if (!hasWaited) co_return ShowGameError("Cancelled while waiting for Facebook avatar load");
    if (!GameState::Instance().AvatarsController->CachedFacebookAvatar)
        co_return ShowGameError("No CachedFacebookAvatar");
    // The tile takes its new picture here, because selecting it changes only the border and the
    // marks.
    _avatarContainers.at(0)->UpdateFacebookAvatar();
    // Should the identity still be missing, this leads to FacebookFlow, which refuses because the
    // current request has not ended; so the login cannot loop.
    TrySelectAvatar(PlayerInfoController::FacebookAvatarId);
}

// The name

void ProfileWindow::ShowName() {
    PlayerNameInputField->SetText(Profile().PlayerDisplayName());
}

void ProfileWindow::OnPlayerNameInputFieldSelect(std::string) {
    PlayerNameInputField->TextComponent->Overflow = Engine::TextOverflow::Overflow;
}

void ProfileWindow::OnPlayerNameEndEdit(std::string playerName) {
    // Done before the early returns, so that each way out of the edit restores the ellipsis.
    PlayerNameInputField->TextComponent->Overflow = Engine::TextOverflow::Ellipsis;
    // An unchanged name needs no check and no request.
    if (playerName == Profile().PlayerDisplayName()) return;
    const std::string name = PlayerInfoController::CleanTypedName(playerName);
    // When cleaning leaves nothing, the stored name goes back into the field.
    if (name.empty()) return ShowName();
    if (_cancellationTokenSource)
        return RefuseSecondRequest("Trying to set new name while previous request is in progress");
    // The token is dropped on purpose: here the source serves only as the busy mark, and closing
    // the window must not stop the check.
    BeginRequest();
    EndRequestAfter(TrySetNewNameAsync(name)).Forget();
}

/// The player may close the window meanwhile, and means the name all the same.
Engine::Task<> ProfileWindow::TrySetNewNameAsync(std::string newName) {
    if (!_profanityChecker) _profanityChecker = ChooseProfanityChecker();
    // The empty token keeps DeInit from cancelling the check.
    const Engine::Task<ProfanityCheckResult> check = _profanityChecker->CheckString(newName, {});
    const ProfanityCheckResult result = co_await check;
    // Stored even when the window is gone, as the profile does not belong to it.
    if (result == ProfanityCheckResult::Success) Profile().SetPlayerName(newName);
    if (result == ProfanityCheckResult::Error) SystemDialogs::ShowNoInternetConnectionErrorWindow();
    // Shows the stored name, which is the new one after a success and the old one otherwise. A
    // player who is already typing again is not interrupted.
    if (!IsDestroyed() && !PlayerNameInputField->IsEditing()) ShowName();
}

}  // namespace Rerorod
