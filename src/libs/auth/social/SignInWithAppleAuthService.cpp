#include "libs/auth/social/SignInWithAppleAuthService.h"

#include "libs/auth/PendingAnswer.h"
#include "ql/core/PlatformDetector.h"
#include "services/Services.h"
#include "services/sign_in/ISignIn.h"

namespace QL {

namespace {

class IosSignInWithAppleAuthServiceImpl : public ISignInWithAppleAuthServiceImpl {
    using Kit = Services::IAppleSignIn;

public:
    std::string AuthUserId() const override { return _user ? _user->UserId : ""; }
    std::string AuthToken() const override { return _user ? _user->Token : ""; }
    Engine::Task<bool> IsLoggedIn(Token token) override { return AskForUser(&Kit::GetCredential, token); }
    Engine::Task<bool> Login(Token token) override { return AskForUser(&Kit::SignIn, token); }

    void Logout() override {
        _user.reset();
        Services::Get<Kit>().ForgetCredential();
    }

private:
    Engine::Task<bool> AskForUser(void (Kit::*call)(Kit::Done), Token token) {
        const PendingAnswer<std::optional<Services::SignedInUser>> pending;
        (Services::Get<Kit>().*call)(pending.Callback());
        const auto answer = co_await pending.Wait(token);
        if (answer) _user = *answer;
        co_return answer&& _user;
    }

    std::optional<Services::SignedInUser> _user;
};

}  // namespace

void SignInWithAppleAuthService::TryInitialize(bool isFeatureEnabled) {
    Choose<IosSignInWithAppleAuthServiceImpl>(isFeatureEnabled &&
                                              PlatformDetector::GetPlatform() == Engine::Platform::Ios);
}

}  // namespace QL
