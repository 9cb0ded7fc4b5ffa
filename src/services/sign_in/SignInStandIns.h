/*
 * Simulates signing in with Facebook, Google and Apple. The three classes share a base that keeps
 * the remembered yes and asks the question, and each turns the outcome into the form its own
 * interface promises. Facebook and Apple read the remembered yes directly, while Google also needs
 * a successful sign-in call on the object itself.
 */
#pragma once

#include "services/StandIn.h"
#include "services/sign_in/ISignIn.h"

namespace Services {

/// A provider with one account, the same on every device. It asks the player once, on a sheet, and the device
/// remembers a yes.
class SignInStandIn : public StandIn {
public:
    // Read anew by each User() call, so a change shows in later answers.
    std::string UserId = "test-player";
    /// The player's answer; without one the sheet is shown.
    std::optional<bool> Choice;

protected:
    explicit SignInStandIn(std::string provider) : _provider(std::move(provider)) {}

    SignedInUser User() const { return {UserId, "test-token"}; }
    bool HasAgreed() const;
    void SetAgreed(bool hasAgreed);
    /// Answers after the player has.
    Engine::Task<> Ask(std::function<void(bool hasAgreed)> done);

private:
    // Names the provider on the sheet and ends the preference key, as in signed_in_Google; another
    // name would lose the remembered yes.
    const std::string _provider;
};

class FacebookStandIn : public IFacebook, public SignInStandIn {
public:
    using Interface = IFacebook;
    FacebookStandIn() : SignInStandIn("Facebook") {}

    void Init(std::function<void()> done) override;
    bool IsInitialized() const override { return _isInitialized; }
    std::optional<SignedInUser> CurrentAccessToken() const override;
    void RetrieveLoginStatus(Done done) override;
    void LogInWithReadPermissions(const std::vector<std::string>& permissions, Done done) override;
    void LogOut() override;
    void GraphGet(const std::string& query, Done done) override;

private:
    // The two fields are independent: a failure fills Error whatever isDeclined says.
    Result Outcome(bool isDeclined) const {
        return {isDeclined, Fails() ? "The service is unavailable" : ""};
    }

    bool _isInitialized = false;
};

class PlayGamesStandIn : public IPlayGames, public SignInStandIn {
public:
    using Interface = IPlayGames;
    PlayGamesStandIn() : SignInStandIn("Google") {}

    void Activate(bool, bool) override { Record("Activate"); }
    bool IsAuthenticated() const override { return _isSignedIn; }
    std::string GetUserId() const override { return _isSignedIn ? UserId : "0"; }
    void Authenticate(Done done) override;
    void ManuallyAuthenticate(Done done) override;
    void RequestServerSideAccess(bool forceRefreshToken, std::function<void(std::string)> done) override;

private:
    // Not saved: a new object starts at false, even when the device remembers a yes.
    bool _isSignedIn = false;
};

class AppleSignInStandIn : public IAppleSignIn, public SignInStandIn {
public:
    using Interface = IAppleSignIn;
    AppleSignInStandIn() : SignInStandIn("Apple") {}

    void GetCredential(Done done) override;
    void SignIn(Done done) override;
    void ForgetCredential() override;

private:
    std::optional<SignedInUser> UserIf(bool isSignedIn) const;
};

}  // namespace Services
