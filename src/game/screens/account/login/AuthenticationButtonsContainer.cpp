/*
 * Runs login, logout and account deletion behind a set of buttons. A click starts a coroutine that
 * asks the player where needed, calls the auth service and ends in an information window, an error
 * or the way to the entry point. The scope objects LoadingContext and WindowLock hold the spinner,
 * the cancellation source and the window's lock, so an early return gives them back as well. The
 * window may close during any wait: DeInit then empties the callbacks and cancels the source, so
 * flows copy a callback first or test it before use.
 */
#include "game/screens/account/login/AuthenticationButtonsContainer.h"

#include "engine/tasks/Waits.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/login/BrainCloudIdentityHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowController.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

using Engine::Task;
using QL::BrainCloudAuthService;
using Runtime::Format;

DESCRIBE(AuthenticationButtonsContainer, "Rerorod.Common.UI.CommonWindows.AuthenticationButtonsContainer") {
    using Buttons = AuthenticationButtonsContainer;
    type.base<Engine::Component>();
    type.member("FacebookLoginButton", &Buttons::FacebookLoginButton);
    type.member("FacebookLogoutButton", &Buttons::FacebookLogoutButton);
    type.member("AppleLoginButton", &Buttons::AppleLoginButton);
    type.member("AppleLogoutButton", &Buttons::AppleLogoutButton);
    type.member("GoogleLoginButton", &Buttons::GoogleLoginButton);
    type.member("GoogleLogoutButton", &Buttons::GoogleLogoutButton);
    type.member("UniversalLoginButton", &Buttons::UniversalLoginButton);
    type.member("UniversalLogoutButton", &Buttons::UniversalLogoutButton);
    type.member("DeleteUserButton", &Buttons::DeleteUserButton);
    type.member("ContinueButton", &Buttons::ContinueButton);
    type.member("LoginRewardIndicators", &Buttons::LoginRewardIndicators);
    type.member("LoadingAnimationRoot", &Buttons::LoadingAnimationRoot);
}

namespace {

std::string AboutButtons(const std::string& text) {
    return "AuthenticationButtonsContainer." + text;
}

void LogButtonsError(const std::string& text) {
    QL::Log::TraceError(RerorodLogTag::Behaviour, AboutButtons(text));
}

// The exception is made for the log only and is not thrown.
void LogButtonsException(const std::string& text) {
    QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>(AboutButtons(text)), true);
}

}  // namespace

/// For as long as it lives, the spinner turns and requests have a token. Both pass to a flow that begins
/// later, and the end of this one then leaves them alone.
class AuthenticationButtonsContainer::LoadingContext {
public:
    // The token source has to be made before a flow asks for CancellationToken(), so flows create
    // this object first. A source left by an earlier flow is cancelled on the way.
    explicit LoadingContext(AuthenticationButtonsContainer& container) : _container(&container) {
        container.LoadingAnimationRoot->SetActive(true);
        container.CreateCancellationTokenSource();
        container._latestFlow = this;
    }
    LoadingContext(const LoadingContext&) = delete;
    ~LoadingContext() {
        // Example: flow A starts, then flow B, so _latestFlow points to B. When A ends it does
        // nothing, and the spinner and the token last until B ends. A destroyed container is left
        // alone too.
        if (!_container || _container->_latestFlow != this) return;
        _container->_latestFlow = nullptr;
        // The spinner's object can be gone although the container is still there.
        if (_container->LoadingAnimationRoot) _container->LoadingAnimationRoot->SetActive(false);
        _container->ResetCancellationTokenSource();
    }

private:
    // A Ref and not a plain reference, so that the destructor can tell whether the container
    // outlived the flow.
    const Engine::Ref<AuthenticationButtonsContainer> _container;
};

/// Nobody closes the window while the device leaves its profile: what is won or bought then would go with the
/// save.
class AuthenticationButtonsContainer::WindowLock {
public:
    // The lock is a plain flag and does not count, so the first of two overlapping locks to end
    // would open the window for both.
    explicit WindowLock(const AuthenticationButtonsContainer& container)
        : _window(container.Owner().GetComponentInParent<WindowController>()) {
        _window->SetCanBeHiddenByPlayer(false);
    }
    WindowLock(const WindowLock&) = delete;
    ~WindowLock() {
        // The window may have been destroyed while it was locked.
        if (_window) _window->SetCanBeHiddenByPlayer(true);
    }

private:
    const Engine::Ref<WindowController> _window;
};

void AuthenticationButtonsContainer::Init(std::function<void(bool)> continueAction,
                                          Action goToEntryPointAction, bool showDeleteUserButton,
                                          bool showContinueButton) {
    // The callbacks and flags are stored before UpdateButtonsActive, which reads the flags to
    // decide on the delete and continue buttons.
    _continueAction = std::move(continueAction);
    _goToEntryPointAction = std::move(goToEntryPointAction);
    _showDeleteUserButton = showDeleteUserButton;
    _showContinueButton = showContinueButton;
    UpdateButtonsActive();
    BindButtons();
    BrainCloudAuthService::OnCachedAuthTypesChanged().Subscribe(
        this, {this, &AuthenticationButtonsContainer::UpdateButtonsActive});
    // A flow from an earlier opening may still be running, and then its spinner has to show again.
    LoadingAnimationRoot->SetActive(_latestFlow != nullptr);
}

// _latestFlow is left as it is, because the running flow clears it at its end; only its token is
// cancelled here.
void AuthenticationButtonsContainer::DeInit() {
    _continueAction = nullptr;
    _goToEntryPointAction = nullptr;
    BrainCloudAuthService::OnCachedAuthTypesChanged().Unsubscribe(
        {this, &AuthenticationButtonsContainer::UpdateButtonsActive});
    ResetCancellationTokenSource();
}

// The buttons

std::vector<AuthenticationButtonsContainer::Provider> AuthenticationButtonsContainer::Providers() const {
    using enum Services::AuthenticationType;
    // The table is built anew at each call, so the enabled flags follow the controller's present
    // answer. A new provider needs one row here, and both showing and binding then cover it.
    const CloudController& cloud = *GameState::Instance().CloudController;
    return {{Facebook, cloud.IsFacebookLoginEnabled(), FacebookLoginButton, FacebookLogoutButton},
            {Apple, cloud.IsAppleLoginEnabled(), AppleLoginButton, AppleLogoutButton},
            {Google, cloud.IsGoogleLoginEnabled(), GoogleLoginButton, GoogleLogoutButton},
            {Universal, cloud.IsUniversalLoginEnabled(), UniversalLoginButton, UniversalLogoutButton}};
}

void AuthenticationButtonsContainer::UpdateButtonsActive() {
    for (const Provider& provider : Providers()) {
        // An enabled provider shows one of its two buttons: login while it is not linked, logout
        // once it is. A disabled one shows neither.
        const bool isLinked = BrainCloudAuthService::IsLinked(provider.Type);
        provider.LoginButton->Owner().SetActive(provider.IsEnabled && !isLinked);
        provider.LogoutButton->Owner().SetActive(provider.IsEnabled && isLinked);
    }
    DeleteUserButton->Owner().SetActive(_showDeleteUserButton && BrainCloudAuthService::HasIdentity());
    ContinueButton->Owner().SetActive(_showContinueButton);
    // The reward marks show only while no login at all is cached, so the first linked provider
    // removes them all.
    for (const auto& indicator : LoginRewardIndicators)
        indicator->SetActive(BrainCloudAuthService::CachedAuthTypes().empty());
}

void AuthenticationButtonsContainer::BindButtons() {
    // The type is copied into each listener, because the table's rows are gone by the time of a
    // click.
    for (const Provider& provider : Providers()) {
        const AuthenticationType type = provider.Type;
        provider.LoginButton->RemoveAllAndAddListener(
            {this, "login", [this, type] { LoginAsync(type).Forget(); }});
        provider.LogoutButton->RemoveAllAndAddListener({this, "logout", [this, type] { TryLogout(type); }});
    }
    DeleteUserButton->RemoveAllAndAddListener({this, "delete", [this] { DeleteUserAsync().Forget(); }});
    ContinueButton->RemoveAllAndAddListener({this, "continue", [this] {
                                                 // DeInit empties this callback, hence the test.
                                                 if (_continueAction) _continueAction(true);
                                             }});
}

// The flows

Task<> AuthenticationButtonsContainer::LoginAsync(AuthenticationType type) {
    const LoadingContext loading(*this);
    const Action goToEntryPoint = _goToEntryPointAction;  // the player may close the window meanwhile
    const BrainCloudIdentityHelper helper(_continueAction, true);
    const auto login = helper.LoginAsync(type, {LoginType::Manual, false, CancellationToken()});
    // The helper lives in this coroutine's frame, so it outlasts the wait for its login.
    const BrainCloudLoginResult result = co_await login;
    // The copy taken above still works after DeInit has emptied the member. The other results need
    // nothing more here.
    if (result == BrainCloudLoginResult::NeedReplaceState && !IsDestroyed()) goToEntryPoint();
}

// Chooses between leaving the profile and detaching one login. With only Facebook linked, a
// Facebook logout is a full one; with Facebook and Apple linked, an Apple logout only detaches
// Apple.
Task<> AuthenticationButtonsContainer::TryLogoutAsync(AuthenticationType type) {
    if (!BrainCloudAuthService::IsAuthenticated()) co_return LogButtonsError("TryLogout: not authenticated");
    // Google never reaches the logout itself: the player gets an information window instead.
    if (type == AuthenticationType::Google)
        co_return CommonWindowsHelper::ShowGoogleLogoutInformationWindow();

    // A reference, not a copy: the second check for emptiness relies on it to see what
    // TryUpdateIdentitiesAsync has fetched.
    const std::vector<AuthenticationType>& linked = BrainCloudAuthService::CachedAuthTypes();
    if (linked.empty()) {
        const bool isUpdated = co_await TryUpdateIdentitiesAsync();
        if (!isUpdated) co_return;
        if (linked.empty()) co_return LogButtonsError("TryLogout: no cached auth types after retry");
    }
    const bool isOnlyOne = linked.size() == 1;
    // The only cached login is not the one that was clicked, so a full logout would leave the
    // wrong account.
    if (isOnlyOne && linked.front() != type)
        co_return LogButtonsError(
            Format("TryLogout: cached auth type '{0}' does not match '{1}'", linked.front(), type));

    const auto showQuestion = [type](Action hide, Action confirm) {
        CommonWindowsHelper::TryShowLoginInformationWindowLogoutChoice(hide, confirm, Runtime::ToText(type));
    };
    // The signing-out mark is set at the very moment of the yes, before the question window has
    // finished closing, and only for a full logout.
    const Task<bool> question =
        RequestConfirmation(showQuestion, [isOnlyOne] { BrainCloudAuthService::SetSigningOut(isOnlyOne); });
    const bool isConfirmed = co_await question;
    if (!isConfirmed) co_return;
    // The cached logins may have changed while the player was deciding, so the link is checked
    // again and the mark from the confirmation is taken back.
    if (!BrainCloudAuthService::IsLinked(type)) {
        BrainCloudAuthService::SetSigningOut(false);
        co_return LogButtonsError(Format("TryLogout: cached auth types do not contain '{0}'", type));
    }
    const Task<> logout = isOnlyOne ? FinalizeFullLogoutAsync(type) : FinalizePartialLogoutAsync(type);
    co_await logout;
}

Task<> AuthenticationButtonsContainer::FinalizeFullLogoutAsync(AuthenticationType type) {
    const LoadingContext loading(*this);
    // An optional, so that the lock can be given up before the scope ends; an early return
    // releases it too.
    std::optional<WindowLock> lock(std::in_place, *this);
    // On failure the player stays in the present profile and is told that the save was not
    // uploaded.
    const bool hasLeft = co_await CloudController::SignOut();
    if (!hasLeft)
        co_return CommonWindowsHelper::ShowErrorWindow(ErrorWindowType::ServerUnavailable,
                                                       "The save was not uploaded");
    // The window stays locked until the player has closed this message.
    co_await ShowLogoutInformation(type);
    lock.reset();
    GoToEntryPoint();
}

Task<> AuthenticationButtonsContainer::FinalizePartialLogoutAsync(AuthenticationType type) {
    // The loading scope belongs to DetachIdentityAsync, so the spinner has stopped by the time the
    // message appears.
    const bool isDetached = co_await DetachIdentityAsync(type);
    if (isDetached) co_await ShowLogoutInformation(type);
}

Task<bool> AuthenticationButtonsContainer::DetachIdentityAsync(AuthenticationType type) {
    const LoadingContext loading(*this);
    const BrainCloudIdentityHelper helper(_continueAction, true);
    const QL::BrainCloudAuthServiceResult result = co_await helper.DetachIdentityAsync(type);
    co_return result.IsSuccess();
}

// Tells the caller only whether the request succeeded; the list can still be empty after a
// success, which TryLogoutAsync tests for itself.
Task<bool> AuthenticationButtonsContainer::TryUpdateIdentitiesAsync() {
    const LoadingContext loading(*this);
    const auto answer = co_await BrainCloudAuthService::GetIdentities(CancellationToken());
    if (!answer.first.IsSuccess())
        LogButtonsError(Format("TryUpdateIdentities: Get identities error: {0}", answer.first.ErrorType));
    co_return answer.first.IsSuccess();
}

Task<> AuthenticationButtonsContainer::DeleteUserAsync() {
    if (!BrainCloudAuthService::IsAuthenticated())
        co_return LogButtonsError("DeleteUserAsync: not authenticated");
    // BeginDeletion runs when the player says yes, not when the question window has closed.
    const Task<bool> question =
        RequestConfirmation(&CommonWindowsHelper::TryShowLoginInformationWindowDeleteUserChoice,
                            &BrainCloudAuthService::BeginDeletion);
    const bool isConfirmed = co_await question;
    if (!isConfirmed) co_return;

    const LoadingContext loading(*this);
    std::optional<WindowLock> lock(std::in_place, *this);
    const QL::BrainCloudAuthServiceResult result = co_await BrainCloudAuthService::DeleteUser();
    // Whether the deletion counts is decided by NeedResetState and not by the result, which only
    // supplies the error's name for the report.
    if (!BrainCloudAuthService::NeedResetState())
        co_return ReportFailedDeletion(Runtime::ToText(result.ErrorType));
    // Spinner and lock both last through the farewell, so the player cannot go back to a profile
    // that is about to be reset.
    const Task<> farewell =
        ShowInformationWindow(&CommonWindowsHelper::TryShowLoginInformationWindowDeleteUserInformation);
    co_await farewell;
    lock.reset();
    GoToEntryPoint();
}

void AuthenticationButtonsContainer::ReportFailedDeletion(const std::string& error) const {
    LogButtonsException("DeleteUserAsync: Delete user error: " + error);
    // The callback is copied into the handler, so it still works if DeInit has run before the
    // player closes the error. It gets false here, where the continue button passes true.
    CommonWindowsHelper::ShowErrorWindow(
        ErrorWindowType::GameError, AboutButtons("DeleteUserAsync: BrainCloudAuthServiceErrorType." + error),
        [continueAction = _continueAction] {
            if (continueAction) continueAction(false);
        });
}

// Their windows

Task<bool> AuthenticationButtonsContainer::RequestConfirmation(
    std::function<void(Action, Action)> showWindowAction, Action remember) {
    // Resolved only by a yes. A question that closes in any other way leaves it open, and the
    // answer is then no.
    const Engine::Promise<> confirmed;
    const Task<> window = ShowInformationWindow([&](Action hide) {
        showWindowAction(hide, [=] {
            // The mark is set before the promise resolves, so whoever wakes up on the yes already
            // finds it in place.
            remember();
            confirmed.Resolve();
        });
    });
    // Wakes on the yes or on the closing of the question, whichever comes first; a wait for the
    // yes alone would never end after a no.
    const Engine::Promise<int> answer = Engine::WhenAny({confirmed, window.Result()});
    co_await answer;
    // Between a yes and the end of the question the player could close the account's window, too.
    std::optional<WindowLock> lock;
    // The lock covers the time until the question window has closed and is released when this
    // coroutine ends.
    if (confirmed.IsResolved()) lock.emplace(*this);
    co_await window;
    // A yes is worth nothing once the container is destroyed, so callers can go on with their
    // members after a true.
    co_return !IsDestroyed() && confirmed.IsResolved();
}

Task<> AuthenticationButtonsContainer::ShowInformationWindow(std::function<void(Action)> showWindowAction) {
    // The window resolves this when it hides. The loop looks each frame rather than awaiting it,
    // because the container can be destroyed without that call ever coming.
    const Engine::Promise<> hidden;
    showWindowAction([hidden] { hidden.Resolve(); });
    while (!hidden.IsSettled() && !IsDestroyed()) co_await Engine::NextFrame();
}

Task<> AuthenticationButtonsContainer::ShowLogoutInformation(AuthenticationType type) {
    return ShowInformationWindow([type](Action hide) {
        CommonWindowsHelper::TryShowLoginInformationWindowLogoutInformation(hide, Runtime::ToText(type));
    });
}

void AuthenticationButtonsContainer::GoToEntryPoint() const {
    // DeInit sets the member to null while the action is still running; the local copy keeps the
    // callable alive until it returns.
    const Action action = _goToEntryPointAction;  // it ends in DeInit
    if (action && !IsDestroyed()) action();
}

// Cancellation

Engine::CancellationToken AuthenticationButtonsContainer::CancellationToken() const {
    // Without a source, as after DeInit, the caller gets a default token that is tied to none of
    // the flows.
    return _cancellationTokenSource ? _cancellationTokenSource->Token() : Engine::CancellationToken();
}

void AuthenticationButtonsContainer::CreateCancellationTokenSource() {
    // An overlap is logged but does not stop the new flow: the older source is cancelled and
    // replaced.
    if (_cancellationTokenSource)
        LogButtonsException("CreateCancellationTokenSource: CancellationTokenSource already exists");
    ResetCancellationTokenSource();
    _cancellationTokenSource.emplace();
    const double timeout =
        GameState::Instance().DefsController->CommonInfo()->LoginTimeout.Span.TotalSeconds();
    // The timeout is in seconds. With 30 the source cancels itself after half a minute; with 0 or
    // less there is no time limit.
    if (timeout > 0) _cancellationTokenSource->CancelAfter(timeout);
}

void AuthenticationButtonsContainer::ResetCancellationTokenSource() {
    // Cancel has to come before the reset: once the source is gone, nothing here could reach the
    // tokens already handed out.
    if (_cancellationTokenSource) _cancellationTokenSource->Cancel();
    _cancellationTokenSource.reset();
}

}  // namespace Rerorod
