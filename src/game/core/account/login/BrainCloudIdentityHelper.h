#pragma once

#include <functional>
#include <string>

#include "game/core/account/login/IServiceIdentityHelper.h"

namespace Rerorod {

enum class BrainCloudLoginResult : int32_t {
    Success,
    /// The cloud's save is the better one. The entry scene puts it in the place of the device's.
    NeedReplaceState,
    /// The player has been asked to update the game.
    RemoteStateClientVersionHigher,
    Fail,
    Cancelled
};

/// Logs the player in with a provider, or unlinks one. An identity that belongs to another profile leads to
/// that profile when the present one is anonymous. Else a manual login joins the two, and a silent one fails.
/// After that it finds out whose save counts, and gives the reward for the first login, also when the caller
/// has stopped waiting after the cloud's yes. It serves one operation, and must last until that has ended.
class BrainCloudIdentityHelper {
public:
    using Token = Engine::CancellationToken;
    /// Hears true after a login that succeeded, and false when the player has closed an error window.
    using ContinueAction = std::function<void(bool)>;

    /// Failures after the cloud has accepted the identity, and those of unlinking, always get their window.
    BrainCloudIdentityHelper(ContinueAction continueAction, bool showErrorWindowOnBrainCloudAuthFailure)
        : _continueAction(std::move(continueAction)),
          _showErrorWindowOnBrainCloudAuthFailure(showErrorWindowOnBrainCloudAuthFailure) {}

    Engine::Task<BrainCloudLoginResult> LoginAsync(AuthenticationType type,
                                                   AuthenticationParameters parameters) const;
    QL::BrainCloudAuthService::Operation DetachIdentityAsync(AuthenticationType type) const;

    // These concern the provider alone.
    static bool IsAuthenticationTypeSupportedOnPlatform(AuthenticationType type) {
        return IServiceIdentityHelper::For(type).IsSupportedPlatform();
    }
    static Engine::Task<bool> IsExternalServiceLoggedIn(AuthenticationType type, Token token = {}) {
        return IServiceIdentityHelper::For(type).IsExternalServiceLoggedIn(token);
    }
    static Engine::Task<bool> LoginExternalService(LoginType loginType, AuthenticationType type,
                                                   Token token = {}) {
        return IServiceIdentityHelper::For(type).LoginExternalService(loginType, token);
    }
    static void LogoutExternalService(AuthenticationType type) {
        IServiceIdentityHelper::For(type).LogoutExternalService();
    }

    /// For the first login of this save, be it long ago: an automatic one does not count. False when nothing
    /// is due.
    static bool TryAddLoginReward();
    /// Stops a game that is too old for the cloud's save.
    static void DemandUpdate();

private:
    using Login = Engine::Task<BrainCloudLoginResult>;

    Login JoinOtherProfile(AuthenticationType type, AuthenticationParameters parameters) const;
    /// Success when the device's save counts.
    Login CompareSaves() const;
    Login HandleSuccessfulBrainCloudAuthentication() const;
    BrainCloudLoginResult HandleFailedBrainCloudAuthentication(QL::BrainCloudAuthServiceResult result) const;
    void ReportFailure(std::string_view handler, std::string_view what,
                       QL::BrainCloudAuthServiceResult result) const;
    void ShowError(const std::string& devText) const;

    const ContinueAction _continueAction;
    const bool _showErrorWindowOnBrainCloudAuthFailure;
};

}  // namespace Rerorod
