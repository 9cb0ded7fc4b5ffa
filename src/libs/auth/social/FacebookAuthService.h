#pragma once

#include "libs/auth/social/SignInFacade.h"

namespace Engine {
class Sprite;
}

namespace QL {

struct FacebookAuthServiceException : SignInException<FacebookAuthServiceException> {
    using SignInException::SignInException;
    static constexpr const char* Service = "FacebookAuthService";
};

class IFacebookAuthServiceImpl {
public:
    using Token = Engine::CancellationToken;
    using Avatar = std::shared_ptr<Engine::Sprite>;
    virtual ~IFacebookAuthServiceImpl() = default;

    virtual bool IsLoggedIn() const = 0;
    virtual std::string AuthUserId() const = 0;
    virtual std::string AuthToken() const = 0;
    virtual Engine::Task<bool> Login(Token token) = 0;
    virtual void Logout() = 0;
    virtual Engine::Task<Avatar> LoadUserAvatar(Token token) = 0;
    virtual Engine::Task<bool> TryRestoreSession(Token token) = 0;
};

class DisabledFacebookAuthServiceImpl : public IFacebookAuthServiceImpl {
public:
    bool IsLoggedIn() const override { return false; }
    std::string AuthUserId() const override { return {}; }
    std::string AuthToken() const override { return {}; }
    Engine::Task<bool> Login(Token) override { co_return false; }
    void Logout() override {}
    Engine::Task<Avatar> LoadUserAvatar(Token) override { co_return nullptr; }
    Engine::Task<bool> TryRestoreSession(Token) override { co_return false; }
};

/// The player's Facebook account: its id, its token and its picture. What fails is logged, and answered with
/// false or nothing.
class FacebookAuthService : public SignInFacade<IFacebookAuthServiceImpl, DisabledFacebookAuthServiceImpl,
                                                FacebookAuthServiceException> {
public:
    static void TryInitialize(bool isFeatureEnabled);

    static bool IsLoggedIn() { return IsInitialized() && ServiceImpl().IsLoggedIn(); }
    static std::string AuthUserId() { return ServiceImpl().AuthUserId(); }
    static std::string AuthToken() { return ServiceImpl().AuthToken(); }
    /// Asks the player only when there is no session to go on with.
    static Engine::Task<bool> Login(Token token = {}) { return ServiceImpl("Login").Login(token); }
    static void Logout() { ServiceImpl("Logout").Logout(); }
    static Engine::Task<IFacebookAuthServiceImpl::Avatar> LoadUserAvatar(Token token = {}) {
        return ServiceImpl("LoadUserAvatar").LoadUserAvatar(token);
    }
    static Engine::Task<bool> TryRestoreSession(Token token = {}) {
        return ServiceImpl("TryRestoreSession").TryRestoreSession(token);
    }
};

}  // namespace QL
