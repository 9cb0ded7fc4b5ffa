#pragma once

#include "libs/auth/BrainCloudAuthService.h"
#include "libs/auth/social/GooglePlayGamesAuthService.h"

namespace Rerorod {

using QL::AuthenticationType;
using QL::LoginType;

struct AuthenticationParameters {
    QL::LoginType LoginType = QL::LoginType::Silent;
    /// Only Google asks; with the others a missing profile is always made.
    bool CreateBrainCloudProfileIfNotExists = false;
    Engine::CancellationToken CancellationToken = {};
};

/// One provider's way into the cloud: it signs in with the provider as far as needed, and hands that identity
/// to the cloud. Without an identity nothing is sent, and the answer is an UnknownInternalError. Cancelling
/// ends the sign-in only: what the cloud was asked for counts, whoever still waits. Helpers keep no state,
/// show no windows and consult no switches.
class IServiceIdentityHelper {
public:
    using Token = Engine::CancellationToken;
    using Operation = QL::BrainCloudAuthService::Operation;

    /// For a type without a provider: an error in the log, and a helper with which everything fails.
    static const IServiceIdentityHelper& For(AuthenticationType type);

    virtual bool IsSupportedPlatform() const = 0;
    virtual Operation AttachIdentity(LoginType loginType, Token token) const = 0;
    virtual Operation Authenticate(AuthenticationParameters authParams) const = 0;
    virtual Operation SmartSwitchAuthenticate(Token token) const = 0;
    /// The profile stays, if need be as an anonymous one. Success also signs out of the provider.
    virtual Operation DetachIdentity() const = 0;
    virtual Operation MergeIdentity(Token token) const = 0;

    // These concern the provider alone.
    virtual Engine::Task<bool> IsExternalServiceLoggedIn(Token token) const = 0;
    virtual Engine::Task<bool> LoginExternalService(LoginType loginType, Token token) const = 0;
    virtual void LogoutExternalService() const = 0;

protected:
    ~IServiceIdentityHelper() = default;
};

}  // namespace Rerorod
