#pragma once

#include "libs/auth/social/SignInFacade.h"

namespace QL {

/// Whether a provider may ask the player.
enum class LoginType : int32_t { Silent, Manual };

struct GooglePlayGamesAuthServiceException : SignInException<GooglePlayGamesAuthServiceException> {
    using SignInException::SignInException;
    static constexpr const char* Service = "GooglePlayGamesAuthService";
};

class IGooglePlayGamesAuthServiceImpl {
public:
    using Token = Engine::CancellationToken;
    virtual ~IGooglePlayGamesAuthServiceImpl() = default;

    virtual bool IsLoggedIn() = 0;
    virtual std::string AuthUserId() = 0;
    virtual std::string AuthToken() const = 0;
    virtual Engine::Task<bool> Login(LoginType loginType, Token token) = 0;
    virtual void Logout() = 0;
    virtual Engine::Task<std::string> GetNewAuthToken(Token token) = 0;
    virtual Engine::Task<bool> TryRestoreSession(Token token) = 0;
};

class DisabledGooglePlayGamesAuthServiceImpl : public IGooglePlayGamesAuthServiceImpl {
public:
    bool IsLoggedIn() override { return false; }
    std::string AuthUserId() override { return {}; }
    std::string AuthToken() const override { return {}; }
    Engine::Task<bool> Login(LoginType, Token) override { co_return false; }
    void Logout() override {}
    Engine::Task<std::string> GetNewAuthToken(Token) override { co_return ""; }
    Engine::Task<bool> TryRestoreSession(Token) override { co_return false; }
};

/// The device's account of Google Play Games. Its token is a code for a server, and good for one use. What
/// fails is logged, and answered with false or an empty text.
class GooglePlayGamesAuthService
    : public SignInFacade<IGooglePlayGamesAuthServiceImpl, DisabledGooglePlayGamesAuthServiceImpl,
                          GooglePlayGamesAuthServiceException> {
public:
    static void TryInitialize(bool isFeatureEnabled);

    static bool IsLoggedIn() { return IsInitialized() && ServiceImpl().IsLoggedIn(); }
    static std::string AuthUserId() { return ServiceImpl().AuthUserId(); }
    static std::string AuthToken() { return ServiceImpl().AuthToken(); }
    /// False for a player who is logged in already.
    static Engine::Task<bool> Login(LoginType loginType, Token token = {}) {
        return ServiceImpl("Login").Login(loginType, token);
    }
    /// Only forgets the token: the device stays signed in.
    static void Logout() { ServiceImpl("Logout").Logout(); }
    static Engine::Task<std::string> GetNewAuthToken(Token token = {}) {
        return ServiceImpl("GetNewAuthToken").GetNewAuthToken(token);
    }
    static Engine::Task<bool> TryRestoreSession(Token token = {}) {
        return ServiceImpl("TryRestoreSession").TryRestoreSession(token);
    }
};

}  // namespace QL
