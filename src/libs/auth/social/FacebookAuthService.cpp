#include "libs/auth/social/FacebookAuthService.h"

#include "engine/graphics/Sprite.h"
#include "libs/auth/PendingAnswer.h"
#include "services/Services.h"
#include "services/sign_in/ISignIn.h"

namespace QL {

namespace {

class FacebookAuthServiceImpl : public IFacebookAuthServiceImpl {
    using Answer = Services::IFacebook::Result;
    using Failure = FacebookAuthServiceException;

public:
    bool IsLoggedIn() const override { return Kit().CurrentAccessToken().has_value(); }
    std::string AuthUserId() const override { return IsLoggedIn() ? Kit().CurrentAccessToken()->UserId : ""; }
    std::string AuthToken() const override { return IsLoggedIn() ? Kit().CurrentAccessToken()->Token : ""; }
    void Logout() override { Kit().LogOut(); }

    Engine::Task<bool> Login(Token token) override {
        const bool isReady = co_await TryInitialize(token);
        if (!isReady || HasSession()) co_return isReady;
        const bool isBack = co_await TryExpressLogin(token);
        if (isBack || token.IsCancelled()) co_return isBack;

        const PendingAnswer<Answer> pending;
        AskPlayer(pending);
        const std::optional<Answer> answer = co_await pending.Wait(token);
        co_return answer && !answer->IsDeclined && IsFaultless(*answer, "Error during Facebook login: ");
    }

    Engine::Task<Avatar> LoadUserAvatar(Token token) override {
        if (!IsLoggedIn()) {
            Failure::Report("FacebookAuthService.LoadUserAvatar: not logged in");
            co_return nullptr;
        }
        const PendingAnswer<Answer> pending;
        try {
            Kit().GraphGet("me/picture?type=square&height=256&width=256", pending.Callback());
        } catch (...) {
            Failure::Report("Failed to load user avatar", Runtime::ExceptionPtr::Current());
            co_return nullptr;
        }
        const std::optional<Answer> answer = co_await pending.Wait(token);
        co_return answer ? MakeAvatar(*answer) : nullptr;
    }

    Engine::Task<bool> TryRestoreSession(Token token) override {
        const bool isReady = co_await TryInitialize(token);
        if (isReady && !HasSession()) Failure::Report("Couldn't restore Facebook session");
        co_return isReady&& HasSession();
    }

private:
    static Services::IFacebook& Kit() { return Services::Get<Services::IFacebook>(); }
    bool HasSession() const { return !AuthUserId().empty() && !AuthToken().empty(); }

    static Engine::Task<bool> TryInitialize(Token token) {
        if (Kit().IsInitialized()) co_return true;
        const PendingAnswer<bool> pending;
        try {
            Kit().Init(std::bind(pending.Callback(), true));
        } catch (...) {
            Failure::Report("Failed to initialize Facebook SDK", Runtime::ExceptionPtr::Current());
            co_return false;
        }
        const std::optional<bool> isReady = co_await pending.Wait(token);
        co_return isReady.value_or(false);
    }

    static Engine::Task<bool> TryExpressLogin(Token token) {
        const PendingAnswer<Answer> pending;
        Kit().RetrieveLoginStatus(pending.Callback());
        const std::optional<Answer> answer = co_await pending.Wait(token);
        co_return answer&& IsFaultless(*answer, "Error during Facebook express login: ") &&
            !answer->IsDeclined;
    }

    static void AskPlayer(const PendingAnswer<Answer>& pending) {
        Kit().LogInWithReadPermissions({"public_profile", "email"}, pending.Callback());
    }

    static bool IsFaultless(const Answer& answer, const char* complaint) {
        if (!answer.Error.empty()) Failure::Report(complaint + answer.Error);
        return answer.Error.empty();
    }

    static Avatar MakeAvatar(const Answer& answer) {
        if (!IsFaultless(answer, "Failed to load user avatar: ")) return nullptr;
        if (!answer.Texture) {
            Failure::Report("Failed to load user avatar: texture is null");
            return nullptr;
        }
        const Avatar avatar = std::make_shared<Engine::Sprite>("Facebook avatar", answer.Texture);
        avatar->Pivot = {0, 0};
        return avatar;
    }
};

}  // namespace

void FacebookAuthService::TryInitialize(bool isFeatureEnabled) {
    Choose<FacebookAuthServiceImpl>(isFeatureEnabled);
}

}  // namespace QL
