#include "libs/auth/social/GooglePlayGamesAuthService.h"

#include "libs/auth/PendingAnswer.h"
#include "services/Services.h"
#include "services/sign_in/ISignIn.h"

namespace QL {

namespace {

struct GooglePlayGamesAuthException : SignInException<GooglePlayGamesAuthException> {
    using SignInException::SignInException;
};

class AndroidGooglePlayGamesAuthServiceImpl : public IGooglePlayGamesAuthServiceImpl {
public:
    bool IsLoggedIn() override { return Kit().IsAuthenticated(); }
    std::string AuthUserId() override {
        const std::string id = Kit().GetUserId();
        return id == "0" ? "" : id;
    }
    std::string AuthToken() const override { return _authToken; }
    void Logout() override { _authToken.clear(); }

    Engine::Task<bool> Login(LoginType loginType, Token token) override {
        return Authenticate("Login", loginType, token);
    }
    Engine::Task<bool> TryRestoreSession(Token token) override {
        return Authenticate("TryRestoreSession", LoginType::Silent, token);
    }
    Engine::Task<std::string> GetNewAuthToken(Token token) override {
        const bool hasCome = co_await RequestAuthToken(token);
        co_return hasCome ? _authToken : "";
    }

private:
    static std::string Message(std::string_view methodName, std::string_view text) {
        return Runtime::Format("AndroidGooglePlayGamesAuthServiceImpl.{0}: {1}", methodName, text);
    }

    /// An activation that fails is tried again at the next use.
    Services::IPlayGames& Kit() {
        Services::IPlayGames& kit = Services::Get<Services::IPlayGames>();
        try {
            if (!_isInitialized) kit.Activate(false, true);
            _isInitialized = true;
        } catch (const Runtime::Exception& error) {
            GooglePlayGamesAuthException::Report(
                "Exception when initializing PlayGamesPlatform: " + error.Message(),
                Runtime::ExceptionPtr::Current());
        }
        return kit;
    }

    Engine::Task<bool> Authenticate(const char* methodName, LoginType loginType, Token token) {
        if (IsLoggedIn()) {
            GooglePlayGamesAuthException::Report(Message(methodName, "already logged in"));
            co_return false;
        }
        const PendingAnswer<bool> pending;
        if (loginType == LoginType::Manual)
            Kit().ManuallyAuthenticate(pending.Callback());
        else
            Kit().Authenticate(pending.Callback());
        const std::optional<bool> isSignedIn = co_await pending.Wait(token);
        if (!isSignedIn.value_or(false)) co_return false;
        co_return co_await RequestAuthToken(token);
    }

    Engine::Task<bool> RequestAuthToken(Token token) {
        if (!IsLoggedIn()) {
            GooglePlayGamesAuthException::Report(Message("RequestAuthToken", "not logged in"));
            co_return false;
        }
        const PendingAnswer<std::string> pending;
        Kit().RequestServerSideAccess(true, pending.Callback());
        const std::optional<std::string> code = co_await pending.Wait(token);
        if (!code) co_return false;
        _authToken = *code;
        if (_authToken.empty())
            Log::TraceError(LogTag::GooglePlayGames,
                            Message("RequestAuthToken", "serverAuthCode is null or empty"));
        co_return !_authToken.empty();
    }

    std::string _authToken;
    bool _isInitialized = false;
};

}  // namespace

void GooglePlayGamesAuthService::TryInitialize(bool isFeatureEnabled) {
    Choose<AndroidGooglePlayGamesAuthServiceImpl>(isFeatureEnabled);
}

}  // namespace QL
