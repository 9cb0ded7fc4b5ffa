#include <doctest/doctest.h>

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/Console.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "libs/auth/social/FacebookAuthService.h"
#include "libs/auth/social/GooglePlayGamesAuthService.h"
#include "libs/auth/social/SignInWithAppleAuthService.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "services/Services.h"
#include "services/cloud/CloudClientStandIn.h"
#include "services/sign_in/SignInStandIns.h"

using namespace QL;
using Cloud = BrainCloudAuthService;
using Error = BrainCloudAuthServiceErrorType;
using Services::CloudReply;
using Services::Script;

namespace {

/// A save of so many levels; the device has 10.
struct Levels : IRemoteState, IStateDataComparator {
    int32_t ClientVersion() const override { return Client; }
    StateCompareResult Compare(const IRemoteState& remote) const override {
        return dynamic_cast<const Levels&>(remote).Count > 10 ? StateCompareResult::Remote
                                                              : StateCompareResult::Local;
    }

    int32_t Count = 0;
    int32_t Client = 0;
};

struct Phone {
    Phone() {
        Engine::Console::Listen(
            this, [this](const Engine::ConsoleLine& line) { Log += line.Text + "\n"; }, true);
    }
    ~Phone() {
        Engine::Console::StopListening(this);
        Engine::Preferences::Shared() = {};
    }

    BrainCloudExternalDependencies Dependencies() const {
        const auto read = [](const JsonValue& data) {
            const auto save = std::make_shared<Levels>();
            save->Count = std::stoi(data.AsDict()->At("levels").ToString());
            save->Client = data.GetInt("client");
            return save;
        };
        return {"secret",
                "app",
                "1.0",
                100,
                [](const std::string&) { return 7; },
                std::make_shared<Levels>(),
                &Serializer,
                "file:" + Folder / "cloud.json",
                read};
    }
    void LogIn() {
        Cloud::TryInitialize(Dependencies());
        REQUIRE(Await(Cloud::AuthenticateAnonymous()).IsSuccess());
    }
    template <class T>
    T Await(const Engine::Task<T>& task) {
        for (int frame = 0; frame < 300 && !task.IsCompleted(); ++frame) World.Step(0.1);
        return task.Result().Value();
    }
    bool Logged(std::string_view part) const { return Log.find(part) != std::string::npos; }
    static Services::CloudClientStandIn& Server() { return Script<Services::CloudClientStandIn>(); }

    std::string Log;
    TemporaryFolder Folder;
    ObjectJsonSerializer Serializer;
    Engine::World World;
};

}  // namespace

TEST_CASE_FIXTURE(Phone, "The service stays off until it has what it needs, and says why") {
    BrainCloudExternalDependencies incomplete = Dependencies();
    incomplete.AppId.clear();
    Cloud::TryInitialize(incomplete);
    CHECK(Logged("InitBrainCloudWrapper: invalid init parameters"));
    CHECK_FALSE(Cloud::IsInitialized());
    CHECK_FALSE(Cloud::CanReconnect());
    CHECK_THROWS_AS(Await(Cloud::Logout()), Runtime::NullReferenceException);

    SUBCASE("and a later try counts") {
        LogIn();
        CHECK(Cloud::CanReconnect());
    }
    SUBCASE("also when the client throws") {
        struct Broken : Services::CloudClientStandIn {
            void Init(const std::string&, const std::string&, const std::string&,
                      const std::string&) override {
                throw Runtime::IOException("no room");
            }
        };
        Services::Use<Services::ICloudClient>(std::make_shared<Broken>());
        Cloud::TryInitialize(Dependencies());
        CHECK_FALSE(Cloud::IsInitialized());
        CHECK(Logged("no room"));
    }
}

TEST_CASE_FIXTURE(Phone, "A login brings the server's clock, which runs on") {
    World.Clock.UtcNow = {2030, 1, 1};
    Server().Manner = Services::Manner::AnswersFromAnotherThread;
    LogIn();
    World.Clock.UtcNow = {2001, 1, 1};
    World.Step(10);
    CHECK((Cloud::InterpolatedServerTime() - Runtime::DateTime(2030, 1, 1)).TotalSeconds() ==
          doctest::Approx(10).epsilon(0.05));

    Server().Replies["Reconnect"] = {.Text = R"({"data": {}, "status": 200})"};
    CHECK(Await(Cloud::Reconnect()).IsSuccess());
    CHECK(Logged("failed to update server time"));
    CHECK(Cloud::InterpolatedServerTime().Year() == 2030);
}

TEST_CASE_FIXTURE(Phone, "Ids of a profile that is gone are dropped, and the login is tried once more") {
    Cloud::TryInitialize(Dependencies());
    Server().SetStoredProfileId("gone");
    bool succeeds = true;
    SUBCASE("with success") {}
    SUBCASE("in vain") {
        Server().Replies["AuthenticateAnonymous"] = CloudReply::Refusal(40207);
        succeeds = false;
    }
    CHECK(Await(Cloud::AuthenticateAnonymous()).IsSuccess() == succeeds);
    CHECK(Server().CountCalls("AuthenticateAnonymous") == 2);
}

TEST_CASE("Each answer of the cloud becomes its result, and no token reaches the log") {
    using Call = Error (*)(Phone&);
    const Call reconnect = [](Phone& p) { return p.Await(Cloud::Reconnect()).ErrorType; };
    const Call attach = [](Phone& p) {
        return p.Await(Cloud::AttachAppleIdentity("me", "t0ken", {})).ErrorType;
    };
    const Call merge = [](Phone& p) {
        return p.Await(Cloud::MergeAppleIdentity("me", "t0ken", {})).ErrorType;
    };
    const Call upload = [](Phone& p) { return p.Await(Cloud::UploadState("Main", "{}", 1)).first.ErrorType; };
    const Call read = [](Phone& p) { return p.Await(Cloud::GetEntity("Main")).first.ErrorType; };
    const Call remove = [](Phone& p) { return p.Await(Cloud::DeleteEntity("id")).ErrorType; };
    const auto body = [](const char* text) { return CloudReply{.Text = text}; };
    const auto no = [](int32_t code) { return CloudReply::Refusal(code); };
    const struct {
        const char* Name;
        Call Run;
        CloudReply Reply;
        Error Expected;
        std::string Log = "";
    } cases[] = {
        {"Reconnect", reconnect, no(-1), Error::UnknownInternalError},
        {"Reconnect", reconnect, no(40208), Error::MissingProfile, "Reconnect: missing profile error"},
        {"Reconnect", reconnect, no(90001), Error::UnknownInternalError, "unexpected failure code: '90001'"},
        {"AttachIdentity", attach, no(40212), Error::MergeProfiles},
        {"AttachIdentity", attach, no(40211), Error::DuplicateIdentity,
         "AttachAppleIdentity: duplicate identity"},
        {"MergeIdentity", merge, body(R"({"data": {}, "status": 200})"), Error::None,
         "profileId is null or empty"},
        {"MergeIdentity", merge, body("<html>"), Error::UnknownInternalError, "failed to parse response"},
        {"UpdateSingleton", upload, no(40344), Error::EntityVersionMismatch},
        {"UpdateSingleton", upload, body(R"({"status": 500})"), Error::UnknownInternalError,
         "unexpected status: '500'"},
        {"GetSingleton", read, body(R"({"status": 200})"), Error::NoEntity},
        {"GetSingleton", read, body(R"({"data": {"data": {}}, "status": 500})"), Error::None},
        {"GetSingleton", read, body(R"({"data": {}, "status": 500})"), Error::UnknownInternalError,
         "data is null"},
        {"GetSingleton", read, no(40344), Error::UnknownInternalError},
        {"DeleteEntity", remove, no(40344), Error::EntityVersionMismatch},
    };
    for (const auto& row : cases) {
        CAPTURE(&row - cases);
        Phone phone;
        phone.LogIn();
        Phone::Server().Replies[row.Name] = row.Reply;
        CHECK(row.Run(phone) == row.Expected);
        CHECK((row.Log.empty() ? phone.Log.empty() : phone.Logged(row.Log)));
        CHECK_FALSE(phone.Logged("t0ken"));
    }
}

TEST_CASE_FIXTURE(Phone, "What cannot succeed is not sent; what is cancelled is") {
    Cloud::TryInitialize(Dependencies());
    CHECK(Await(Cloud::Reconnect()).ErrorType == Error::NoStoredCredentials);
    CHECK(Await(Cloud::AttachGoogleIdentity("me", "code", {})).ErrorType == Error::NotAuthenticated);
    CHECK(Await(Cloud::UploadState("Main", "{}", 1)).second == INT32_MIN);
    CHECK(Server().Calls().size() == 1);

    CHECK(Await(Cloud::AuthenticateGoogle("me", "code", false, {})).ErrorType == Error::MissingProfile);
    CHECK(Await(Cloud::AuthenticateGoogle("me", "code", true, {})).IsSuccess());
    Server().ForgetCalls();
    CHECK(Await(Cloud::AuthenticateFacebook("me", "token", {})).ErrorType == Error::AlreadyAuthenticated);
    CHECK(Await(Cloud::DetachGoogleIdentity("me", true, {})).ErrorType == Error::MissingIdentity);
    CHECK(Server().Calls().empty());

    Engine::CancellationSource source;
    source.Cancel();
    CHECK(Await(Cloud::DeleteEntity("id", source.Token())).ErrorType == Error::Cancelled);
    CHECK(Server().Calls() == std::vector<std::string>{"DeleteEntity id -1"});
}

TEST_CASE_FIXTURE(Phone, "The cache holds the identities that the client knows, until the profile is left") {
    LogIn();
    Server().Replies["GetIdentities"] = {
        .Text = R"({"data": {"identities": {"Pigeon": "p", "Google": "g"}}, "status": 200})"};
    Await(Cloud::GetIdentities());
    CHECK(Cloud::CachedAuthTypes() == std::vector{AuthenticationType::Google});
    CHECK(Cloud::CachedAuthIds().At(AuthenticationType::Google) == "g");

    CHECK(Await(Cloud::Logout()).IsSuccess());
    CHECK(Cloud::CachedAuthTypes().empty());
    CHECK(Cloud::NeedResetState());
    CHECK_FALSE(Cloud::CanReconnect());
}

TEST_CASE_FIXTURE(Phone, "Who signs out is out, whether the cloud hears of it or not") {
    LogIn();
    SUBCASE("because it refuses") {
        Server().Replies["Logout"] = CloudReply::Refusal(500);
    }
    SUBCASE("because it does not answer") {
        Server().Manner = Services::Manner::Hangs;
    }
    Await(Cloud::Logout());
    CHECK_FALSE(Cloud::IsAuthenticated());
    CHECK_FALSE(Cloud::CanReconnect());
    CHECK(Cloud::NeedResetState());
}

TEST_CASE_FIXTURE(Phone, "Only a better save of a client that is not newer waits to replace the device's") {
    using enum CheckRemoteStateResultType;
    LogIn();
    CHECK(Await(Cloud::CheckRemoteState("Main")).ResultType == Success);
    const struct {
        int Version;
        const char* Data;
        CheckRemoteStateResultType Expected;
    } cases[] = {
        {7, R"({"levels": 11, "client": 101})", RemoteStateClientVersionHigher},
        {7, R"({"client": 100})", Fail},
        {7, R"({"levels": 11, "client": 100})", NeedReplaceState},
        {7, R"({"levels": 10, "client": 100})", Success},
        {8, R"({"levels": 10, "client": 100})", RemoteStateEntityVersionHigherButLocalStateIsPreferred},
        {8, "null", Success},
    };
    for (const auto& row : cases) {
        CAPTURE(row.Data);
        Server().Replies["GetSingleton"] = {
            .Text = Runtime::Format(R"({{"data": {{"version": {0}, "data": {1} }}, "status": 200}})",
                                    row.Version, row.Data)};
        const CheckRemoteStateResult result = Await(Cloud::CheckRemoteState("Main"));
        CHECK(result.ResultType == row.Expected);
        CHECK(result.RemoteStateEntityVersion == (row.Expected == Fail ? -1 : row.Version));
        CHECK(Cloud::StateDataToReplace().Contains("Main") == (row.Expected == NeedReplaceState));
    }
}

TEST_CASE_FIXTURE(Phone, "A provider that is off, or not chosen yet, knows nobody and touches no kit") {
    CHECK_FALSE(FacebookAuthService::IsLoggedIn());
    CHECK(Log.empty());
    CHECK_FALSE(Await(FacebookAuthService::Login()));
    CHECK(Logged("FacebookAuthService.Login: not initialized"));

    FacebookAuthService::TryInitialize(false);
    FacebookAuthService::TryInitialize(true);
    SignInWithAppleAuthService::TryInitialize(true);  // this is no iPhone
    CHECK_FALSE(Await(FacebookAuthService::Login()));
    CHECK_FALSE(Await(SignInWithAppleAuthService::Login()));
    CHECK(Script<Services::FacebookStandIn>().Calls().empty());
    CHECK(Script<Services::AppleSignInStandIn>().Calls().empty());
}

TEST_CASE_FIXTURE(Phone, "Facebook asks the player only when there is no session") {
    auto& kit = Script<Services::FacebookStandIn>();
    FacebookAuthService::TryInitialize(true);
    CHECK_FALSE(Await(FacebookAuthService::TryRestoreSession()));
    kit.Manner = Services::Manner::Fails;
    CHECK_FALSE(Await(FacebookAuthService::Login()));
    CHECK(Logged("Error during Facebook login: "));

    kit.Manner = Services::Manner::Answers;
    kit.Choice = true;
    kit.ForgetCalls();
    CHECK(Await(FacebookAuthService::Login()));
    CHECK(Await(FacebookAuthService::Login()));
    CHECK(Await(FacebookAuthService::TryRestoreSession()));
    CHECK(kit.Calls() ==
          std::vector<std::string>{"RetrieveLoginStatus", "LogInWithReadPermissions public_profile,email"});
}

TEST_CASE_FIXTURE(Phone, "Google signs in silently only after a yes, and stays signed in") {
    using Google = GooglePlayGamesAuthService;
    Script<Services::PlayGamesStandIn>().Choice = true;
    Google::TryInitialize(true);
    CHECK_FALSE(Await(Google::TryRestoreSession()));
    CHECK(Google::AuthUserId().empty());
    CHECK(Await(Google::Login(LoginType::Manual)));
    CHECK_FALSE(Await(Google::Login(LoginType::Manual)));
    CHECK(Logged("Login: already logged in"));

    Google::Logout();
    CHECK(Google::IsLoggedIn());
    CHECK(Google::AuthToken().empty());
    CHECK_FALSE(Await(Google::GetNewAuthToken()).empty());
}
