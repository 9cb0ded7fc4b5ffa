#include <algorithm>

#include "engine/files/Preferences.h"
#include "game/core/account/CompensationsController.h"
#include "game/core/account/login/LoginFlow.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/shop/PurchasesController.h"
#include "libs/auth/social/FacebookAuthService.h"
#include "support/CloudPlayer.h"
#include "support/SmallDisk.h"

using QL::JsonValue;
using Services::CloudReply;

TEST_CASE("On a second device the better save wins, whichever way the profiles meet") {
    const LinkedCloud cloud(3);
    int wins = 0;
    bool hasOwnIdentity = false;
    SUBCASE("an anonymous player who is behind") {
        wins = 2;
    }
    SUBCASE("an anonymous player who is ahead") {
        wins = 4;
    }
    SUBCASE("a player with an identity, which is not in the cache") {
        wins = 2;
        hasOwnIdentity = true;
    }
    SUBCASE("a player with an identity who is ahead") {
        wins = 4;
        hasOwnIdentity = true;
    }

    CloudPlayer player(wins, cloud.Start());
    if (hasOwnIdentity) {
        player.SignIn("Google");
        player.TakeReward();
        Cloud::ResetCachedAuthTypes();
    }
    player.SignIn("Facebook");
    if (wins < 3)
        player.WaitForNewStart();
    else if (hasOwnIdentity)
        player.Wait(1);
    else
        player.TakeReward();
    CHECK(player.Wins() == std::max(wins, 3));
    CHECK(cloud.Wins() == std::max(wins, 3));
    CHECK(cloud.File().Profiles.size() == 1);
    CHECK(Cloud::CachedAuthTypes().size() == (hasOwnIdentity ? 2 : 1));

    player.Restart();
    CHECK(player.Wins() == std::max(wins, 3));
}

TEST_CASE("Whoever signs in only when asked twice starts once, with the better save") {
    const LinkedCloud cloud(4);
    Launch launch = cloud.Start({}, [] {
        for (const char* level : {"10", "20"})
            EditConfig("Main/DefsConfig", Runtime::Format("_start_level=\"{0}\"", level),
                       "_start_level=\"2\"");
    });
    launch.WaitsForFirstScreen = false;
    CloudPlayer player(2, launch);
    player.Tap("Not now");
    player.WaitFor("Are you sure?");
    player.Client().Delay = 1.5;
    player.Tap("FacebookIn");
    player.Tap("Sign in");
    SUBCASE("and waits for the cloud") {}
    SUBCASE("and closes the window before the cloud answers") {
        player.Client().Delay = 0;
        player.Tap("LoginWindow/Close");
        player.WaitForScene("Start");
    }
    player.WaitUntil([&] { return player.Wins() == 4; }, "the better save");
    player.WaitForScene("Start");
}

TEST_CASE("An upload that meets another device's save") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.SignIn("Facebook");
    player.TakeReward();

    SUBCASE("goes over a worse one at once") {
        cloud.SetWins(2);
        player.Upload();
        CHECK(cloud.Wins() == 3);
        CHECK_FALSE(player.State().SavedWithoutUpload);
    }
    SUBCASE("leaves a better one, which comes at the next start, even of a game that was killed") {
        cloud.SetWins(4);
        player.Upload();
        player.Upload();
        CHECK(player.State().SavedWithoutUpload);
        player.Kill();
        CHECK(player.Wins() == 4);
        CHECK(cloud.Wins() == 4);
    }
    SUBCASE("does not bring back one that the player has overtaken since") {
        cloud.SetWins(4);
        player.Upload();
        player.SetWins(5);
        player.Client().Replies["GetSingleton"] = CloudReply::Refusal(-1);
        player.AllowError("Fail");
        player.AllowError("failed to get entity");
        Rerorod::OrvantaContext::Instance().LoadingService->GoEntryPoint();
        player.WaitForNewStart();
        CHECK(player.Wins() == 5);
    }
    SUBCASE("goes over one that the player has overtaken since") {
        cloud.SetWins(4);
        player.Upload();
        player.SetWins(5);
        SUBCASE("with the next upload") {
            player.Upload();
        }
        SUBCASE("with a sign-out") {
            player.SignOut();
        }
        CHECK(cloud.Wins() == 5);
    }
    SUBCASE("leaves the latest there when the player signs out") {
        cloud.SetWins(4);
        player.Upload();
        cloud.SetWins(5);
        player.SignOut();
        CHECK(cloud.Wins() == 5);
    }
    SUBCASE("keeps off a better one that cannot be written to the device") {
        cloud.SetWins(4);
        Engine::Files::CreateFolder(player.Folder / "save.json.tmp");
        player.ExpectError("save.json");
        Rerorod::OrvantaContext::Instance().LoadingService->GoEntryPoint();
        player.WaitForNewStart();
        CHECK(player.Wins() == 3);
        Engine::Files::DeleteFolder(player.Folder / "save.json.tmp");
        player.Upload();
        CHECK(cloud.Wins() == 4);
    }
    SUBCASE("takes the support desk's change once") {
        cloud.SetWins(2);
        cloud.EditSave([](JsonValue& save) { save.AsDict()->Set("ext_changed", true); });
        player.Restart();
        CHECK(player.Wins() == 2);
        player.SetWins(3);
        player.State().Save(true);
        player.Restart();
        CHECK(player.Wins() == 3);
    }
}

TEST_CASE("An iPhone takes a save from an Android phone, and gives it back") {
    const LinkedCloud cloud(4);
    {
        CloudPlayer player(2, cloud.Start({"--platform=ios"}, [] {
            EditConfig("Main/DefsConfig", R"(show_window="true")", R"(show_window="false")");
        }));
        player.SignIn("Facebook");
        player.WaitForNewStart();
        CHECK(player.Wins() == 4);
        player.SetWins(5);
        player.Upload();
    }
    CloudPlayer player(2, cloud.Start());
    player.SignIn("Facebook");
    player.WaitForNewStart();
    CHECK(player.Wins() == 5);
}

TEST_CASE("A save in the cloud that this client cannot use") {
    const SharedCloud cloud;
    Launch launch = cloud.Start();
    launch.WaitsForFirstScreen = false;
    CloudPlayer player(3, launch);
    player.SignIn("Facebook");
    player.TakeReward();

    SUBCASE("is overwritten when it is empty") {
        cloud.EditSave([](JsonValue& save) { save = JsonValue::Object{}; });
        player.Restart();
        player.WaitForScene("Start");
        player.Upload();
        CHECK(cloud.Wins() == 3);
    }
    SUBCASE("stays when it is broken") {
        cloud.SetWins(9);
        cloud.EditSave([](JsonValue& save) {
            save.AsDict()->At("states").AsDict()->At("cloud").AsDict()->Set("__type",
                                                                            "Engine.Image, Orvanta");
        });
        player.ExpectError("the state is unreadable");
        player.ExpectError("is not supported");
        player.ExpectError("Failed to handle successful");
        player.Restart();
        player.WaitForScene("Start");
        player.Upload();
        CHECK(cloud.Wins() == 9);
    }
    SUBCASE("stays, and the player must update, when a newer client wrote it") {
        cloud.SetWins(2);
        cloud.EditSave(
            [](JsonValue& save) { save.AsDict()->Set("client_ver", save.GetInt("client_ver") + 1); });
        player.Restart();
        player.Wait(3);
        player.Upload();
        CHECK(player.Sees("ForceUpdateWindow"));
        CHECK(cloud.Wins() == 2);
    }
    CHECK(player.Wins() == 3);
}

TEST_CASE("A cloud that is away holds the start up for its limit, and after three times no load at all") {
    const SharedCloud cloud;
    Services::Manner manner = Services::Manner::Answers;
    Launch launch = cloud.Start({}, [&] { CloudPlayer::Client().Manner = manner; });
    launch.WaitsForFirstScreen = false;
    CloudPlayer player(3, launch);
    player.WaitForScene("Start");

    manner = Services::Manner::Hangs;
    player.ExpectError("Login flow timed out");
    player.ExpectError("silent login flow timed out");
    player.ExpectError("Failed to reconnect");
    player.AllowError("90001");
    player.Restart();
    player.WaitUntil([&] { return player.Scene().empty() && player.Client().CountCalls("Reconnect") == 2; },
                     "the loading screen", 6);
    for (int load = 0; load < 3; ++load) {
        player.WaitForScene("Start");
        Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
    }
    player.WaitForScene("Start");
    CHECK(player.Client().CountCalls("Reconnect") == Rerorod::LoginFlow::MaxFailedLoginAttempts);
}

TEST_CASE("A provider that does not answer holds up no start, and is not taken for a sign-out") {
    const SharedCloud cloud;
    Services::Manner manner = Services::Manner::Answers;
    CloudPlayer player(
        3, cloud.Start({}, [&] { Services::Script<Services::PlayGamesStandIn>().Manner = manner; }));
    player.SignIn("Google");
    player.TakeReward();
    manner = Services::Manner::Hangs;
    player.ExpectError("Failed to switch identity");
    player.Restart();
    CHECK(player.Wins() == 3);
    CHECK(Cloud::HasIdentity());
}

TEST_CASE("A provider that falls silent later holds up no automatic sign-in") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start({"--flag", "braincloud_autologin_with_gpgs=true"}, [] {
        Engine::Preferences::Shared().SetInt("signed_in_Google", 1);
        CloudPlayer::Client().Replies["Authenticate"] = CloudReply::Refusal(-1);
    }));
    Services::Script<Services::PlayGamesStandIn>().Manner = Services::Manner::Hangs;
    Rerorod::OrvantaContext::Instance().LoadingService->GoEntryPoint();
    player.WaitForNewStart();
    CHECK(player.Wins() == 3);
}

TEST_CASE("A cloud that is slow does not keep automatic sign-in from the player's own profile") {
    const SharedCloud cloud;
    {
        CloudPlayer first(4, cloud.Start());
        first.SignIn("Google");
        first.TakeReward();
    }
    double delay = 0;
    CloudPlayer player(2, cloud.Start({"--flag", "braincloud_autologin_with_gpgs=true"},
                                      [&] { CloudPlayer::Client().Delay = delay; }));
    Engine::Preferences::Shared().SetInt("signed_in_Google", 1);
    delay = 3;
    player.Restart();
    CHECK(player.Wins() == 4);
}

TEST_CASE("A provider that does not answer at the start does not ask the player to sign in again") {
    const SharedCloud cloud;
    Services::Manner manner = Services::Manner::Answers;
    const auto apple = []() -> auto& { return Services::Script<Services::AppleSignInStandIn>(); };
    CloudPlayer player(3, cloud.Start({"--platform=ios"}, [&] {
        apple().Manner = manner;
        EditConfig("Main/DefsConfig", R"(show_window="true")", R"(show_window="false")");
    }));
    player.SignIn("Apple");
    player.TakeReward();
    manner = Services::Manner::Hangs;
    player.ExpectError("Failed to switch identity");
    player.Restart();
    CHECK(apple().CountCalls("GetCredential") == 1);
    CHECK(apple().CountCalls("SignIn") == 0);
}

TEST_CASE("A Facebook picture that never comes does not hold up the main screen") {
    const SharedCloud cloud;
    Services::Manner manner = Services::Manner::Answers;
    CloudPlayer player(
        3, cloud.Start({}, [&] { Services::Script<Services::FacebookStandIn>().Manner = manner; }));
    player.Link();
    manner = Services::Manner::Fails;
    player.ExpectError("Failed to load user avatar");
    player.Restart();
    Services::Script<Services::FacebookStandIn>().Manner = Services::Manner::Hangs;
    Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitForNewStart();
}

TEST_CASE("A login that is restored late compares the saves before it uploads") {
    const SharedCloud cloud;
    bool isOnline = true;
    CloudPlayer player(3, cloud.StartWhile(isOnline));
    player.SignIn("Facebook");
    player.TakeReward();
    isOnline = false;
    player.AllowError("no internet connection");
    player.Restart();
    CHECK_FALSE(Cloud::IsAuthenticated());

    // Better progress, under the very version that this device would send.
    cloud.SetWins(4);
    player.State().CloudController->SetNextEntityVersion(cloud.File().Profiles.at(0).Entities.at(0).Version);
    isOnline = true;
    Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitForNewStart();
    player.Upload();
    CHECK(Cloud::HasIdentity());
    CHECK(cloud.Wins() == 4);
}

TEST_CASE("Who signs in after a start without a connection stays in the same profile") {
    const SharedCloud cloud;
    bool isOnline = true;
    CloudPlayer player(3, cloud.StartWhile(isOnline));
    player.Link();
    isOnline = false;
    player.AllowError("no internet connection");
    player.Restart();
    isOnline = true;
    SUBCASE("with another provider") {
        player.SignIn("Google");
    }
    SUBCASE("with the same") {
        player.OpenAccount();
        player.Tap("FacebookIn");
        player.Wait(1);
        CHECK(QL::FacebookAuthService::IsLoggedIn());
    }
    player.Wait(2);
    CHECK(cloud.File().Profiles.size() == 1);
    CHECK(Cloud::IsLinked(AuthenticationType::Facebook));
}

TEST_CASE("Who signs in after a start without a connection takes no other person's profile") {
    const SharedCloud cloud;
    bool isOnline = true;
    std::string account = "ann";
    Launch launch = cloud.StartWhile(isOnline);
    launch.Prepare = [&, connect = launch.Prepare] {
        connect();
        Services::Script<Services::FacebookStandIn>().UserId = account;
    };
    {
        CloudPlayer ann(2, launch);
        ann.Link();
    }
    account = "bob";
    CloudPlayer player(3, launch);
    player.Link();
    isOnline = false;
    account = "ann";
    player.AllowError("no internet connection");
    player.Restart();
    isOnline = true;
    player.ExpectError("duplicate identity type");
    player.ExpectError("DuplicateIdentity");
    player.OpenAccount();
    player.Tap("FacebookIn");
    player.Tap("ErrorWindow/Buttons/Ok");
    player.Upload();
    CHECK(cloud.Wins() == 2);
    CHECK(cloud.File().Profiles.size() == 2);
}

TEST_CASE("Who joins two profiles keeps what another device has won meanwhile") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.Link();
    Services::CloudFile file = cloud.File();
    Services::CloudProfile& other = file.Add();
    other.Identities.Add("Google", "test-player");
    other.Entities = file.Profiles.at(0).Entities;
    file.Save();
    cloud.SetWins(5);

    player.SignIn("Google");
    player.WaitForNewStart();
    CHECK(player.Wins() == 5);
    player.OpenAccount();
    player.Tap("GoogleIn");
    player.Wait(2);
    CHECK(cloud.Wins() == 5);
    CHECK(cloud.File().Profiles.size() == 1);
}

TEST_CASE("A player whose identities did not come is not invited to log in, and the next load asks again") {
    const SharedCloud cloud;
    bool isRefused = false;
    CloudPlayer player(3, cloud.Start({}, [&] {
        if (isRefused) CloudPlayer::Client().Replies["GetIdentities"] = CloudReply::Refusal(-1);
    }));
    player.SignIn("Facebook");
    player.TakeReward();
    isRefused = true;
    player.ExpectError("GetIdentities");
    player.Restart();
    REQUIRE(Cloud::IsAuthenticated());
    CHECK_FALSE(player.State().CloudController->MayInviteToLogin(0));

    player.Client().Replies.Clear();
    Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitForNewStart();
    CHECK(Cloud::HasIdentity());
    CHECK(player.State().CloudController->IsStateUploadEnabled());
}

TEST_CASE("An anonymous save goes up once it is worth keeping, and then every ten minutes") {
    const SharedCloud cloud;
    CloudPlayer player(4, cloud.Start());
    CHECK(cloud.Wins() == -1);
    player.Tap("Level 5");
    player.SolveLevel();
    player.WaitFor("WinWindow");
    Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitUntil([&] { return cloud.Wins() == 5; }, "the upload");
    player.Wait(1);
    CHECK_FALSE(player.State().CloudController->IsStateUploadAllowed());
    player.LetPass(Runtime::TimeSpan::FromMinutes(10));
    CHECK(player.State().CloudController->IsStateUploadAllowed());
}

TEST_CASE("A compensation is given once, even when the cloud fails to delete it") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    const int coins = player.Coins();
    Services::CloudFile file = cloud.File();
    for (const char* data :
         {R"({"RewardItemInfos": 7})", R"({"RewardItemInfos": []})", R"({"FakePurchase": true})",
          R"({"RewardItemInfos": [{"Name": "Soft", "Type": "Currency", "Value": 100}]})"})
        file.Profiles.at(0).Entities.push_back({data, "Compensation", 1, JsonValue::Parse(data)});
    file.Save();
    player.ExpectError("RewardItemInfos");
    const auto loadAfter = [&](double minutes) {
        player.LetPass(Runtime::TimeSpan::FromMinutes(minutes));
        Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
        player.WaitForNewStart();
        player.Wait(2);
    };

    loadAfter(5);
    CHECK(player.Client().CountCalls("GetEntitiesByType") == 1);
    player.Client().Replies["DeleteEntity"] = CloudReply::Refusal(40344);
    loadAfter(5);
    CHECK(player.State().PurchasesController->IsPayer());
    player.Client().Replies.Clear();
    loadAfter(10);
    CHECK(player.Coins() == coins + 100);
    CHECK(player.State().CompensationsController->ReceivedCompensationEntityIds().size() == 2);
    CHECK(std::ranges::count(cloud.File().Profiles.at(0).Entities, "Compensation",
                             &Services::CloudEntity::Type) == 2);
}

TEST_CASE("A compensation that cannot be saved stays in the cloud") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    Services::CloudFile file = cloud.File();
    file.Profiles.at(0).Entities.push_back(
        {"gift", "Compensation", 1, JsonValue::Parse(R"({"FakePurchase": true})")});
    file.Save();
    player.LetPass(Runtime::TimeSpan::FromMinutes(11));
    player.AllowError("Failed to save");
    {
        const SmallDisk disk(1000);
        player.State().CompensationsController->UpdateCompensationsAsync({}).Forget();
        player.Wait(1);
    }
    REQUIRE(player.State().CompensationsController->ReceivedCompensationEntityIds().size() == 1);
    CHECK(player.Client().CountCalls("DeleteEntity") == 0);
}

TEST_CASE("The upload that follows an offer has its reward in it") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.Link();
    REQUIRE(Player::State().PurchasesController->TryProcessFreeSalePurchase("gift"));
    player.Wait(1);
    JsonValue states = cloud.File().Profiles.at(0).FindEntity("Main")->Data.AsDict()->At("states");
    CHECK(states.AsDict()->At("rewards").ToString().find("free_offer") != std::string::npos);
}
