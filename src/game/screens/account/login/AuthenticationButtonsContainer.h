#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/common_ui/ButtonWrapper.h"
#include "services/cloud/ICloudClient.h"

namespace Rerorod {

/// The buttons of the login windows, and what they do: a login or a logout for each provider that is on
/// offer, deleting the account, and going on without. Logging out of the last identity leaves the profile; of
/// any other, it merely unlinks that one. A flow that begins cancels the one that runs.
class AuthenticationButtonsContainer : public Engine::Component {
public:
    using Action = std::function<void()>;
    using AuthenticationType = Services::AuthenticationType;

    Engine::Ref<ButtonWrapper> FacebookLoginButton;
    Engine::Ref<ButtonWrapper> FacebookLogoutButton;
    Engine::Ref<ButtonWrapper> AppleLoginButton;
    Engine::Ref<ButtonWrapper> AppleLogoutButton;
    Engine::Ref<ButtonWrapper> GoogleLoginButton;
    Engine::Ref<ButtonWrapper> GoogleLogoutButton;
    Engine::Ref<ButtonWrapper> UniversalLoginButton;
    Engine::Ref<ButtonWrapper> UniversalLogoutButton;
    Engine::Ref<ButtonWrapper> DeleteUserButton;
    Engine::Ref<ButtonWrapper> ContinueButton;
    /// Seen while no identity is linked.
    std::vector<Engine::Ref<Engine::SceneObject>> LoginRewardIndicators;
    Engine::Ref<Engine::SceneObject> LoadingAnimationRoot;

    /// `continueAction` hears false after an error. `goToEntryPointAction` is for when the save must be reset
    /// or replaced.
    void Init(std::function<void(bool)> continueAction, Action goToEntryPointAction,
              bool showDeleteUserButton, bool showContinueButton);
    void DeInit();
    void UpdateButtonsActive();
    void TryLogout(AuthenticationType type) { TryLogoutAsync(type).Forget(); }

private:
    class LoadingContext;
    class WindowLock;
    struct Provider {
        AuthenticationType Type;
        bool IsEnabled;
        Engine::Ref<ButtonWrapper> LoginButton, LogoutButton;
    };

    std::vector<Provider> Providers() const;
    void BindButtons();

    Engine::Task<> LoginAsync(AuthenticationType type);
    Engine::Task<> TryLogoutAsync(AuthenticationType type);
    Engine::Task<> FinalizeFullLogoutAsync(AuthenticationType type);
    Engine::Task<> FinalizePartialLogoutAsync(AuthenticationType type);
    Engine::Task<bool> DetachIdentityAsync(AuthenticationType type);
    Engine::Task<bool> TryUpdateIdentitiesAsync();
    Engine::Task<> DeleteUserAsync();
    void ReportFailedDeletion(const std::string& error) const;

    // Both end when the window has hidden. A yes is remembered at once: by then the program may have ended.
    Engine::Task<bool> RequestConfirmation(std::function<void(Action hide, Action confirm)> showWindowAction,
                                           Action remember);
    Engine::Task<> ShowInformationWindow(std::function<void(Action hide)> showWindowAction);
    Engine::Task<> ShowLogoutInformation(AuthenticationType type);
    void GoToEntryPoint() const;

    Engine::CancellationToken CancellationToken() const;
    void CreateCancellationTokenSource();
    void ResetCancellationTokenSource();

    std::function<void(bool)> _continueAction;
    Action _goToEntryPointAction;
    bool _showDeleteUserButton = false;
    bool _showContinueButton = false;
    std::optional<Engine::CancellationSource> _cancellationTokenSource;  // of the flow that runs
    const LoadingContext* _latestFlow = nullptr;
};

}  // namespace Rerorod
