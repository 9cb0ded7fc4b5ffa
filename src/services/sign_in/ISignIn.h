#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {
class Texture;
}

/// The kits through which a player signs in with an account of another maker.
namespace Services {

/// The token never belongs into a log.
struct SignedInUser {
    std::string UserId;
    std::string Token;
};

class IFacebook {
public:
    struct Result {
        /// The player said no, or there is no session to go on with.
        bool IsDeclined = false;
        std::string Error = {};
        std::shared_ptr<Engine::Texture> Texture = nullptr;
    };
    using Done = std::function<void(Result)>;
    static std::shared_ptr<IFacebook> MakeStandIn();
    virtual ~IFacebook() = default;

    /// Also takes up the session of an earlier run.
    virtual void Init(std::function<void()> done) = 0;
    virtual bool IsInitialized() const = 0;
    /// Nothing while nobody is logged in.
    virtual std::optional<SignedInUser> CurrentAccessToken() const = 0;

    /// Logs in without a question, when the player has agreed before.
    virtual void RetrieveLoginStatus(Done done) = 0;
    virtual void LogInWithReadPermissions(const std::vector<std::string>& permissions, Done done) = 0;
    virtual void LogOut() = 0;
    virtual void GraphGet(const std::string& query, Done done) = 0;
};

/// There is no signing out: that is done in the phone's settings.
class IPlayGames {
public:
    using Done = std::function<void(bool isSignedIn)>;
    static std::shared_ptr<IPlayGames> MakeStandIn();
    virtual ~IPlayGames() = default;

    virtual void Activate(bool withDebugLog, bool withWarningLog) = 0;
    virtual bool IsAuthenticated() const = 0;
    /// "0" while nobody is signed in.
    virtual std::string GetUserId() const = 0;

    /// Without a question.
    virtual void Authenticate(Done done) = 0;
    virtual void ManuallyAuthenticate(Done done) = 0;
    /// The code by which a server can check who the player is; empty when there is none.
    virtual void RequestServerSideAccess(bool forceRefreshToken, std::function<void(std::string)> done) = 0;
};

class IAppleSignIn {
public:
    /// Nothing when nobody is signed in.
    using Done = std::function<void(std::optional<SignedInUser>)>;
    static std::shared_ptr<IAppleSignIn> MakeStandIn();
    virtual ~IAppleSignIn() = default;

    /// Without a question.
    virtual void GetCredential(Done done) = 0;
    /// Asks the player, unless that was done before.
    virtual void SignIn(Done done) = 0;
    virtual void ForgetCredential() = 0;
};

}  // namespace Services
