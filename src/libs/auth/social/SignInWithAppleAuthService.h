#pragma once

#include "libs/auth/social/SignInFacade.h"

namespace QL {

struct SignInWithAppleAuthServiceException : SignInException<SignInWithAppleAuthServiceException> {
    using SignInException::SignInException;
    static constexpr const char* Service = "SignInWithAppleAuthService";
};

class ISignInWithAppleAuthServiceImpl {
public:
    using Token = Engine::CancellationToken;
    virtual ~ISignInWithAppleAuthServiceImpl() = default;

    virtual std::string AuthUserId() const = 0;
    virtual std::string AuthToken() const = 0;
    virtual Engine::Task<bool> IsLoggedIn(Token token) = 0;
    virtual Engine::Task<bool> Login(Token token) = 0;
    virtual void Logout() = 0;
};

class DisabledSignInWithAppleAuthServiceImpl : public ISignInWithAppleAuthServiceImpl {
public:
    std::string AuthUserId() const override { return {}; }
    std::string AuthToken() const override { return {}; }
    Engine::Task<bool> IsLoggedIn(Token) override { co_return false; }
    Engine::Task<bool> Login(Token) override { co_return false; }
    void Logout() override {}
};

/// The player's Apple account, on an iPhone; anywhere else nobody is ever signed in. Its id and token are
/// known once Login or IsLoggedIn has answered true.
class SignInWithAppleAuthService
    : public SignInFacade<ISignInWithAppleAuthServiceImpl, DisabledSignInWithAppleAuthServiceImpl,
                          SignInWithAppleAuthServiceException> {
public:
    static void TryInitialize(bool isFeatureEnabled);

    static std::string AuthUserId() { return ServiceImpl().AuthUserId(); }
    static std::string AuthToken() { return ServiceImpl().AuthToken(); }
    static Engine::Task<bool> IsLoggedIn(Token token = {}) {
        return ServiceImpl("IsLoggedIn").IsLoggedIn(token);
    }
    static Engine::Task<bool> Login(Token token = {}) { return ServiceImpl("Login").Login(token); }
    static void Logout() { ServiceImpl("Logout").Logout(); }
};

}  // namespace QL
