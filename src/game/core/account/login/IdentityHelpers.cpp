#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/account/login/IServiceIdentityHelper.h"
#include "libs/auth/social/FacebookAuthService.h"
#include "libs/auth/social/SignInWithAppleAuthService.h"
#include "ql/core/PlatformDetector.h"

namespace Rerorod {

using QL::BrainCloudAuthService;

namespace {

constexpr auto NoIdentity = QL::BrainCloudAuthServiceErrorType::UnknownInternalError;

struct SignInData {
    bool IsComplete() const { return !UserId.empty() && !AuthToken.empty(); }

    std::string UserId = {};
    std::string AuthToken = {};
};

SignInData Checked(SignInData data, std::string_view complaint) {
    if (!data.IsComplete()) QL::Log::TraceError(RerorodLogTag::Utils, complaint);
    return data;
}

/// What all providers do alike. Each names its own calls of the cloud, and knows how to get an id and a
/// token.
class ProviderIdentityHelper : public IServiceIdentityHelper {
public:
    Operation AttachIdentity(LoginType loginType, Token token) const override {
        return SignInAndCall(_calls.Attach, loginType, token);
    }
    Operation Authenticate(AuthenticationParameters authParams) const override {
        return SignInAndCall(_calls.Authenticate, authParams.LoginType, authParams.CancellationToken);
    }
    Operation SmartSwitchAuthenticate(Token token) const override {
        return SignInAndCall(_calls.SmartSwitch, LoginType::Silent, token);
    }
    Operation MergeIdentity(Token token) const override {
        return SignInAndCall(_calls.Merge, LoginType::Silent, token);
    }

    Operation DetachIdentity() const override {
        const std::string userId = AuthUserId();
        if (userId.empty()) {
            QL::Log::TraceErrorFormat(RerorodLogTag::Utils, "{0}.DetachIdentity: AuthUserId is null or empty",
                                      _name);
            co_return NoIdentity;
        }
        const QL::BrainCloudAuthServiceResult result = co_await _calls.Detach(userId, true, {});
        if (result.IsSuccess()) LogoutExternalService();
        co_return result;
    }

protected:
    using Call = Operation (*)(const std::string& userId, const std::string& authToken, Token token);
    struct Calls {
        Call Attach, Authenticate, SmartSwitch, Merge;
        Operation (*Detach)(const std::string& userId, bool continueAnonymous, Token token);
    };

    constexpr ProviderIdentityHelper(const char* name, Calls calls) : _name(name), _calls(calls) {}
    ~ProviderIdentityHelper() = default;

    Engine::Task<bool> EnsureExternalLogin(LoginType loginType, Token token) const {
        const bool isLoggedIn = co_await IsExternalServiceLoggedIn(token);
        if (isLoggedIn) co_return true;
        co_return co_await LoginExternalService(loginType, token);
    }

    Operation SignInAndCall(Call call, LoginType loginType, Token token) const {
        const SignInData data = co_await SignIn(loginType, token);
        if (!data.IsComplete()) co_return NoIdentity;
        co_return co_await call(data.UserId, data.AuthToken, {});
    }

private:
    virtual Engine::Task<SignInData> SignIn(LoginType loginType, Token token) const = 0;
    virtual std::string AuthUserId() const = 0;

    const char* _name;
    Calls _calls;
};

class GoogleIdentityHelper final : public ProviderIdentityHelper {
    using Provider = QL::GooglePlayGamesAuthService;

public:
    GoogleIdentityHelper()
        : ProviderIdentityHelper(
              "GoogleIdentityHelper",
              {&BrainCloudAuthService::AttachGoogleIdentity, &LogIn<true>,
               &BrainCloudAuthService::SmartSwitchAuthenticateGoogle,
               &BrainCloudAuthService::MergeGoogleIdentity, &BrainCloudAuthService::DetachGoogleIdentity}) {}

    Operation Authenticate(AuthenticationParameters authParams) const override {
        if (authParams.CreateBrainCloudProfileIfNotExists)
            return ProviderIdentityHelper::Authenticate(authParams);
        return SignInAndCall(&LogIn<false>, authParams.LoginType, authParams.CancellationToken);
    }

    bool IsSupportedPlatform() const override { return Configs::IsGoogle(); }
    Engine::Task<bool> IsExternalServiceLoggedIn(Token) const override { co_return Provider::IsLoggedIn(); }
    Engine::Task<bool> LoginExternalService(LoginType loginType, Token token) const override {
        return Provider::Login(loginType, token);
    }
    void LogoutExternalService() const override { Provider::Logout(); }

private:
    template <bool CreateIfNotExist>
    static Operation LogIn(const std::string& userId, const std::string& authToken, Token token) {
        return BrainCloudAuthService::AuthenticateGoogle(userId, authToken, CreateIfNotExist, token);
    }

    std::string AuthUserId() const override { return Provider::AuthUserId(); }

    Engine::Task<SignInData> SignIn(LoginType loginType, Token token) const override {
        const bool isLoggedIn = co_await EnsureExternalLogin(loginType, token);
        if (!isLoggedIn) co_return {};
        if (AuthUserId().empty())
            co_return Checked(
                {},
                "GoogleIdentityHelper.AuthenticateGooglePlayGames: failed to get Google Play Games user ID");
        co_await Provider::GetNewAuthToken(token);
        co_return Checked(
            {AuthUserId(), Provider::AuthToken()},
            "GoogleIdentityHelper.AuthenticateGooglePlayGames: failed to get Google Play Games auth token");
    }
};

class FacebookIdentityHelper final : public ProviderIdentityHelper {
    using Provider = QL::FacebookAuthService;

public:
    FacebookIdentityHelper()
        : ProviderIdentityHelper(
              "FacebookIdentityHelper",
              {&BrainCloudAuthService::AttachFacebookIdentity, &BrainCloudAuthService::AuthenticateFacebook,
               &BrainCloudAuthService::SmartSwitchAuthenticateFacebook,
               &BrainCloudAuthService::MergeFacebookIdentity,
               &BrainCloudAuthService::DetachFacebookIdentity}) {}

    bool IsSupportedPlatform() const override { return QL::PlatformDetector::IsMobileRuntimePlatform(); }
    Engine::Task<bool> IsExternalServiceLoggedIn(Token) const override { co_return Provider::IsLoggedIn(); }
    Engine::Task<bool> LoginExternalService(LoginType, Token token) const override {
        return Provider::Login(token);
    }
    void LogoutExternalService() const override { Provider::Logout(); }

private:
    std::string AuthUserId() const override { return Provider::AuthUserId(); }

    Engine::Task<SignInData> SignIn(LoginType loginType, Token token) const override {
        const bool isLoggedIn = co_await EnsureExternalLogin(loginType, token);
        if (!isLoggedIn) co_return {};
        co_return Checked(
            {AuthUserId(), Provider::AuthToken()},
            "FacebookIdentityHelper.TryAuthenticateFacebookSdk: AuthUserId or AuthToken is null or empty");
    }
};

class AppleIdentityHelper final : public ProviderIdentityHelper {
    using Provider = QL::SignInWithAppleAuthService;

public:
    AppleIdentityHelper()
        : ProviderIdentityHelper(
              "AppleIdentityHelper",
              {&BrainCloudAuthService::AttachAppleIdentity, &BrainCloudAuthService::AuthenticateApple,
               &BrainCloudAuthService::SmartSwitchAuthenticateApple,
               &BrainCloudAuthService::MergeAppleIdentity, &BrainCloudAuthService::DetachAppleIdentity}) {}

    bool IsSupportedPlatform() const override { return Configs::IsIos(); }
    Engine::Task<bool> IsExternalServiceLoggedIn(Token token) const override {
        return Provider::IsLoggedIn(token);
    }
    Engine::Task<bool> LoginExternalService(LoginType, Token token) const override {
        return Provider::Login(token);
    }
    void LogoutExternalService() const override { Provider::Logout(); }

private:
    std::string AuthUserId() const override { return Provider::AuthUserId(); }

    /// Every time: the token is good for minutes only.
    Engine::Task<SignInData> SignIn(LoginType loginType, Token token) const override {
        const bool isLoggedIn = co_await LoginExternalService(loginType, token);
        if (!isLoggedIn) co_return {};
        co_return Checked({AuthUserId(), Provider::AuthToken()},
                          "AppleIdentityHelper.AuthenticateApple: failed to get Apple user ID or auth token");
    }
};

/// The testers' account, whose name and password stand in the settings file.
class UniversalIdentityHelper final : public ProviderIdentityHelper {
public:
    UniversalIdentityHelper()
        : ProviderIdentityHelper(
              "UniversalIdentityHelper",
              {&BrainCloudAuthService::AttachUniversalIdentity, &BrainCloudAuthService::AuthenticateUniversal,
               &BrainCloudAuthService::SmartSwitchAuthenticateUniversal,
               &BrainCloudAuthService::MergeUniversalIdentity,
               &BrainCloudAuthService::DetachUniversalIdentity}) {}

    bool IsSupportedPlatform() const override { return Configs::IsQa(); }
    Engine::Task<bool> IsExternalServiceLoggedIn(Token) const override { co_return true; }
    Engine::Task<bool> LoginExternalService(LoginType, Token) const override { co_return true; }
    void LogoutExternalService() const override {}

private:
    std::string AuthUserId() const override { return BrainCloudAuthService::UniversalUserId(); }
    Engine::Task<SignInData> SignIn(LoginType, Token) const override {
        co_return SignInData{AuthUserId(), BrainCloudAuthService::UniversalPassword()};
    }
};

class UnsupportedIdentityHelper final : public IServiceIdentityHelper {
public:
    bool IsSupportedPlatform() const override { return false; }
    Operation AttachIdentity(LoginType, Token) const override { co_return NoIdentity; }
    Operation Authenticate(AuthenticationParameters) const override { co_return NoIdentity; }
    Operation SmartSwitchAuthenticate(Token) const override { co_return NoIdentity; }
    Operation DetachIdentity() const override { co_return NoIdentity; }
    Operation MergeIdentity(Token) const override { co_return NoIdentity; }
    Engine::Task<bool> IsExternalServiceLoggedIn(Token) const override { co_return false; }
    Engine::Task<bool> LoginExternalService(LoginType, Token) const override { co_return false; }
    void LogoutExternalService() const override {}
};

template <class Helper>
const Helper TheHelper{};

}  // namespace

const IServiceIdentityHelper& IServiceIdentityHelper::For(AuthenticationType type) {
    if (type == AuthenticationType::Universal) return TheHelper<UniversalIdentityHelper>;
    if (type == AuthenticationType::Facebook) return TheHelper<FacebookIdentityHelper>;
    if (type == AuthenticationType::Google) return TheHelper<GoogleIdentityHelper>;
    if (type == AuthenticationType::Apple) return TheHelper<AppleIdentityHelper>;
    QL::Log::TraceErrorFormat(
        QL::LogTag::BrainCloud,
        "BrainCloudIdentityHelper.GetIdentityHelper: unsupported authentication type: '{0}'", type);
    return TheHelper<UnsupportedIdentityHelper>;
}

}  // namespace Rerorod
