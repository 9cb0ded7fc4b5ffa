/*
 * Answers sign-in calls from a yes kept in the device's preferences, under one key for each
 * provider. The calls that must not ask read only that yes; the others go through Ask, which shows
 * a sheet when nothing has settled the answer. Logging out of Facebook or forgetting the Apple
 * credential clears the yes, so a later sign-in has to be agreed to again.
 */
#include "services/sign_in/SignInStandIns.h"

#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/graphics/Texture.h"
#include "runtime/Text.h"
#include "services/Sheet.h"

namespace Services {

bool SignInStandIn::HasAgreed() const {
    return Engine::Preferences::Shared().GetInt("signed_in_" + _provider) != 0;
}

void SignInStandIn::SetAgreed(bool hasAgreed) {
    Engine::Preferences::Shared().SetInt("signed_in_" + _provider, hasAgreed);
}

Engine::Task<> SignInStandIn::Ask(std::function<void(bool)> done) {
    // A remembered yes wins over Choice, so a Choice of false refuses only a player who has not
    // agreed before. A failure counts as a no and shows no sheet.
    bool agrees = !Fails() && (HasAgreed() || Choice.value_or(false));
    if (!agrees && !Fails() && !Choice) {
        const Sheet sheet{"Test sign-in",
                          "On a phone " + _provider + " would ask for your account here. Nothing is sent.",
                          "Sign in", "Cancel"};
        agrees = co_await Sheet::Show(sheet);
    }
    Answer([this, done, agrees] {
        // Only a yes is written, and before done runs, so that done already finds it remembered.
        if (agrees) SetAgreed(true);
        done(agrees);
    });
}

// Facebook

std::shared_ptr<IFacebook> IFacebook::MakeStandIn() {
    return std::make_shared<FacebookStandIn>();
}

void FacebookStandIn::Init(std::function<void()> done) {
    Record("Init");
    Answer([this, done] {
        _isInitialized = true;
        done();
    });
}

std::optional<SignedInUser> FacebookStandIn::CurrentAccessToken() const {
    // A yes from an earlier run counts only after Init has answered.
    return _isInitialized && HasAgreed() ? std::optional(User()) : std::nullopt;
}

void FacebookStandIn::RetrieveLoginStatus(Done done) {
    Record("RetrieveLoginStatus");
    Answer(std::bind(done, Outcome(!HasAgreed())));
}

void FacebookStandIn::LogInWithReadPermissions(const std::vector<std::string>& permissions, Done done) {
    Record("LogInWithReadPermissions " + Runtime::Join(",", permissions));
    // A yes gives neither IsDeclined nor Error, a no gives IsDeclined, and a failure gives an
    // Error without IsDeclined.
    Ask([this, done](bool agrees) { done(Outcome(!agrees && !Fails())); }).Forget();
}

void FacebookStandIn::LogOut() {
    Record("LogOut");
    SetAgreed(false);
}

void FacebookStandIn::GraphGet(const std::string& query, Done done) {
    Record("GraphGet " + query);
    Result result = Outcome(false);
    const auto portrait = Engine::Resources::Shared().Bytes("StandIns/Portrait");
    if (portrait && !Fails()) result.Texture = Engine::Texture::Decode(*portrait);
    Answer(std::bind(done, result));
}

// Google

std::shared_ptr<IPlayGames> IPlayGames::MakeStandIn() {
    return std::make_shared<PlayGamesStandIn>();
}

void PlayGamesStandIn::Authenticate(Done done) {
    Record("Authenticate");
    // The flag is set before done is called, so IsAuthenticated agrees with what done hears.
    Answer([this, done] { done(_isSignedIn = HasAgreed() && !Fails()); });
}

void PlayGamesStandIn::ManuallyAuthenticate(Done done) {
    Record("ManuallyAuthenticate");
    Ask([this, done](bool agrees) { done(_isSignedIn = agrees); }).Forget();
}

void PlayGamesStandIn::RequestServerSideAccess(bool, std::function<void(std::string)> done) {
    Record("RequestServerSideAccess");
    Answer(std::bind(done, _isSignedIn && !Fails() ? User().Token : ""));
}

// Apple

std::shared_ptr<IAppleSignIn> IAppleSignIn::MakeStandIn() {
    return std::make_shared<AppleSignInStandIn>();
}

std::optional<SignedInUser> AppleSignInStandIn::UserIf(bool isSignedIn) const {
    return isSignedIn ? std::optional(User()) : std::nullopt;
}

void AppleSignInStandIn::GetCredential(Done done) {
    Record("GetCredential");
    Answer(std::bind(done, UserIf(HasAgreed() && !Fails())));
}

void AppleSignInStandIn::SignIn(Done done) {
    Record("SignIn");
    Ask([this, done](bool agrees) { done(UserIf(agrees)); }).Forget();
}

void AppleSignInStandIn::ForgetCredential() {
    Record("ForgetCredential");
    SetAgreed(false);
}

}  // namespace Services
