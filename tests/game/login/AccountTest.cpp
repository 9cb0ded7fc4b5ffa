#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "game/core/account/AvatarsController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/rewards/RewardsController.h"
#include "game/screens/account/ProfileWindow.h"
#include "game/screens/account/login/AuthenticationButtonsContainer.h"
#include "support/CloudPlayer.h"

TEST_CASE("As shipped nothing offers a login and nothing is sent, whatever the flags say") {
    CloudPlayer player(4, {.Arguments = {"--flag", "facebook_login=true", "--flag", "anonymous_login=true"}});
    player.Tap("Settings");
    player.WaitFor("SettingsWindow");
    CHECK_FALSE(player.Sees("Content/Account"));
    CHECK_FALSE(player.Sees("Content/Id"));
    player.Upload();
    CHECK(player.State().SavedWithoutUpload);
    CHECK(player.Client().Calls().empty());
}

TEST_CASE("The first login uploads the save and is rewarded once, even when the game dies under the reward") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    const std::string profileId = Cloud::ProfileId();
    const int coins = player.Coins();
    CHECK(cloud.Wins() == -1);

    player.SignIn("Facebook");
    player.WaitFor("RewardWindow");
    CHECK(cloud.Wins() == 3);
    player.Kill();
    CHECK(Cloud::ProfileId() == profileId);

    player.SignIn("Google");
    player.Wait(2);
    CHECK(player.Sees("ID: " + profileId));
    CHECK(Cloud::CachedAuthTypes().size() == 2);
    CHECK(player.Coins() == coins + 50);
    CHECK_FALSE(player.State().RewardsController->HasPendingRewards());
    CHECK_FALSE(player.Sees("Save progress"));

    std::string copied;
    Engine::Device::Shared().SetClipboard = [&](const std::string& text) { copied = text; };
    player.Tap("Copy");
    CHECK(copied == profileId);

    player.OpenAccount();
    CHECK_FALSE(player.Sees("UniversalIn"));
    player.Tap("GoogleOut");
    player.Tap("GoogleLogoutInstructionWindow/Buttons/Ok");
    CHECK(Cloud::IsLinked(AuthenticationType::Google));
}

TEST_CASE(
    "Of two logins at once the later one goes through, and the end of the earlier does not disturb it") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.Client().Delay = 1;
    Services::Script<Services::FacebookStandIn>().Choice = true;
    Services::Script<Services::PlayGamesStandIn>().Choice = true;
    player.OpenAccount();
    const auto& buttons = player.WaitFor<Rerorod::AuthenticationButtonsContainer>();
    player.Wait(1);

    // Two fingers in one frame: from the next on the spinner covers the buttons.
    player.ExpectError("CancellationTokenSource already exists");
    player.ExpectError("HandleFailedBrainCloudAuthentication");
    for (const auto& button : {buttons.FacebookLoginButton, buttons.GoogleLoginButton})
        button->Owner().GetComponent<Engine::Button>()->Click();
    player.Wait(0.5);
    CHECK(buttons.LoadingAnimationRoot->IsActive());
    player.WaitUntil([&] { return cloud.Wins() == 3; }, "the upload");
    CHECK(Cloud::CachedAuthTypes() == std::vector{AuthenticationType::Google});
}

TEST_CASE("A login that takes too long fails and a late yes links nothing, unless there is no limit") {
    bool hasLimit = true;
    SUBCASE("a minute") {}
    SUBCASE("none") {
        hasLimit = false;
    }
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start({}, [&] {
        if (!hasLimit) EditConfig("Main/DefsConfig", R"(login_timeout="1m")", R"(login_timeout="0s")");
    }));
    player.OpenAccount();
    player.Tap("FacebookIn");
    player.LetPass(Runtime::TimeSpan::FromSeconds(55));
    player.Wait(1);
    if (hasLimit) player.ExpectError("HandleFailedBrainCloudAuthentication");
    CHECK_FALSE(player.Sees("ErrorWindow"));
    player.Wait(6);
    player.Tap("Sign in");

    if (hasLimit) {
        player.Tap("ErrorWindow/Buttons/Ok");
        player.Wait(1);
        CHECK(player.Client().CountCalls("AttachIdentity") == 0);
        player.OpenAccount();
        player.Tap("FacebookIn");
    }
    player.WaitFor("RewardWindow");
    CHECK(Cloud::IsLinked(AuthenticationType::Facebook));
}

TEST_CASE("The save of a player who has signed out does not go up into the next profile") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.SignIn("Facebook");
    player.TakeReward();
    player.State().CloudController->SetAnonymousStateUploadOverrideEnabled(true);
    player.SignOut();

    // The reset waits for the entry scene.
    Cloud::AuthenticateAnonymous().Forget();
    player.WaitUntil(&Cloud::IsAuthenticated, "the next profile");
    player.Client().ForgetCalls();
    player.Upload();
    player.Tap("OK");
    player.PressBack();  // the account's window stays here, too
    player.LetPass(Runtime::TimeSpan::FromSeconds(1));
    player.WaitForNewStart("Level");
    CHECK(player.Wins() == 0);
    CHECK(player.Client().CountCalls("UpdateSingleton") == 0);
}

TEST_CASE("Of several identities one is merely unlinked; with the last the save leaves the device") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start({"--qa", "--platform=ios"}, [] {
        EditConfig("Main/DefsConfig", R"(show_window="true")", R"(show_window="false")");
    }));
    player.SignIn("Universal");
    player.TakeReward();
    player.SignIn("Apple");
    player.Wait(1);

    player.OpenAccount();
    player.Tap("UniversalOut");
    player.Tap("Go back");
    player.Wait(1);
    CHECK(Cloud::CachedAuthTypes().size() == 2);
    player.Tap("UniversalOut");
    player.Tap("Yes");
    player.Tap("OK");
    player.Wait(1);
    CHECK(player.Sees("UniversalIn"));
    CHECK(player.Wins() == 3);

    // Not while the cloud lacks the newest progress.
    player.SetWins(4);
    player.Client().Replies["UpdateSingleton"] = Services::CloudReply::Refusal(-1);
    player.ExpectError("Upload state failed");
    player.ExpectError("The save was not uploaded");
    player.Tap("AppleOut");
    player.Tap("Yes");
    player.Tap("ErrorWindow/Buttons/Ok");
    player.Wait(1);
    CHECK(Cloud::HasIdentity());

    player.Client().Replies.Clear();
    player.Tap("AppleOut");
    player.Tap("Yes");
    player.WaitFor("You have signed out of your account (Apple).");
    player.Tap("OK");
    player.WaitForNewStart("Level");
    CHECK(player.Wins() == 0);
    CHECK(cloud.Wins() == 4);
    CHECK((Cloud::IsAuthenticated() && !Cloud::HasIdentity()));
}

TEST_CASE("Deleting the account empties the cloud and the device, unless the cloud refuses") {
    const LinkedCloud cloud(4);
    const std::string profileId = cloud.File().Profiles.at(0).Id;
    CloudPlayer player(2, cloud.Start());
    player.SignIn("Facebook");
    player.WaitForNewStart();

    player.Client().Replies["DeleteUser"] = Services::CloudReply::Refusal(500);
    player.ExpectError("DeleteUser");
    player.OpenAccount();
    player.Tap("Delete account");
    player.Tap("Yes");
    player.Tap("ErrorWindow/Buttons/Ok");
    player.Wait(1);
    CHECK(player.Wins() == 4);

    player.Client().Replies.Clear();
    player.OpenAccount();
    player.Tap("Delete account");
    player.Tap("Yes");
    // The account's window stays, or the player would go on with a save that is given up.
    player.PressBack();
    player.Tap("OK");
    player.PressBack();
    player.LetPass(Runtime::TimeSpan::FromSeconds(1));  // on a slow phone both would hide in one frame
    player.WaitForNewStart("Level");
    CHECK(player.Wins() == 0);
    CHECK_FALSE(cloud.File().Find(profileId));
}

TEST_CASE("Who has left the account is out of it at the next start, wherever the game was killed") {
    const struct {
        bool Deletes;
        const char* Moment;
        double SecondsAfterYes;
        bool IsNextStartOnline = false;
        int Wins = 3;
    } cases[] = {{true, "at the yes", 0},
                 {true, "while the cloud is at work", 0.6},
                 {true, "at the farewell", 2},
                 // The save is emptied only when it is safe.
                 {false, "at the yes", 0, true},
                 {false, "while something is paid during the upload", 0.4, true, 4},
                 {false, "while the cloud is at work", 0.8},
                 {false, "at the farewell", 2}};
    for (const auto& row : cases) {
        CAPTURE(row.Deletes);
        CAPTURE(row.Moment);
        const SharedCloud cloud;
        bool isOnline = true;
        CloudPlayer player(3, cloud.StartWhile(isOnline));
        player.SignIn("Facebook");
        player.TakeReward();
        player.State().CloudController->SetAnonymousStateUploadOverrideEnabled(true);
        const std::string profileId = Cloud::ProfileId();
        player.OpenAccount();
        player.Tap(row.Deletes ? "Delete account" : "FacebookOut");
        player.Client().Delay = 0.5;
        player.Tap("Yes");
        player.Wait(row.SecondsAfterYes);
        if (row.SecondsAfterYes < 2) player.PressBack();
        player.SetWins(row.Wins);
        player.State().Save(true);

        isOnline = row.IsNextStartOnline;
        player.AllowError("no internet connection");
        player.Kill();
        CHECK(player.Wins() == 0);
        CHECK(Engine::Preferences::Shared().GetInt("signed_in_Facebook") == 0);
        isOnline = true;
        player.Restart();
        player.Upload();

        CHECK(player.Wins() == 0);
        CHECK_FALSE(Cloud::HasIdentity());
        Services::CloudFile file = cloud.File();
        CHECK((file.Find(profileId) == nullptr) == row.Deletes);
        for (Services::CloudProfile& profile : file.Profiles) {
            Services::CloudEntity* save = profile.FindEntity("Main");
            const int wins = save ? std::stoi(cloud.WinsIn(save->Data).ToString()) : 0;
            CHECK(wins == (profile.Id == profileId ? row.Wins : 0));
        }
    }
}

TEST_CASE("A sign-out that the next start cannot finish waits for a later start, or a change of mind") {
    const struct {
        std::string RefusedCall;  // without one there is no connection
        bool SignsInAgain = false;
    } cases[] = {{"UpdateSingleton"}, {"Reconnect"}, {""}, {"Reconnect", true}};
    for (const auto& [refusedCall, signsInAgain] : cases) {
        CAPTURE(refusedCall);
        CAPTURE(signsInAgain);
        const SharedCloud cloud;
        bool isOnline = true, isRefusing = false;
        Launch launch = cloud.StartWhile(isOnline);
        launch.Prepare = [&, connect = launch.Prepare] {
            connect();
            if (isRefusing) CloudPlayer::Client().Replies[refusedCall] = Services::CloudReply::Refusal(-1);
        };
        CloudPlayer player(3, launch);
        player.Link();
        player.OpenAccount();
        player.Tap("FacebookOut");
        player.Client().Delay = 0.5;
        player.Tap("Yes");

        isRefusing = true;
        isOnline = !refusedCall.empty();
        for (const char* error : {"Upload state failed", "Failed to reconnect", "no internet connection"})
            player.AllowError(error);
        player.Kill();
        CHECK(player.Wins() == 3);

        // On the way back from a level, say, it would take the save from under the player.
        isOnline = true;
        player.Client().Replies.Clear();
        Rerorod::OrvantaContext::Instance().LoadingService->GoToStart();
        player.WaitForNewStart();
        CHECK(player.Wins() == 3);

        if (signsInAgain) player.SignIn("Google");
        isRefusing = false;
        player.Restart();
        CHECK(player.Wins() == (signsInAgain ? 3 : 0));
        CHECK(cloud.Wins() == 3);
    }
}

TEST_CASE("An account that the cloud does not delete now is deleted later, and never used again") {
    const LinkedCloud cloud(4);
    const std::string profileId = cloud.File().Profiles.at(0).Id;
    CloudPlayer player(2, cloud.Start());
    player.SignIn("Facebook");
    player.WaitForNewStart();
    player.OpenAccount();
    player.Tap("Delete account");
    bool isGone = false;
    SUBCASE("because nobody answers") {
        player.Client().Manner = Services::Manner::Hangs;
        player.AllowError("90001");
        player.AllowError("Login flow timed out");
    }
    SUBCASE("because another device has done so") {
        Services::CloudFile file = cloud.File();
        file.Remove(profileId);
        file.Save();
        isGone = true;
    }
    player.Tap("Yes");
    player.WaitFor(isGone ? "Your account is gone" : "as soon as the game has a connection");
    player.Tap("OK");
    player.WaitForNewStart("Level");
    CHECK(player.Wins() == 0);
    CHECK(Cloud::IsAuthenticated() == isGone);
    player.Restart();
    CHECK(player.Wins() == 0);
    CHECK((Cloud::IsAuthenticated() && !Cloud::HasIdentity()));
    CHECK_FALSE(cloud.File().Find(profileId));
}

TEST_CASE("The reward for a login comes also to who does not wait for it") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    const int coins = player.Coins();
    player.Client().Delay = 1;
    player.SignIn("Facebook");
    SUBCASE("but closes the window") {
        player.PressBack();
        player.TakeReward();
    }
    SUBCASE("but loses the game after the cloud's yes") {
        player.WaitUntil([&] { return !cloud.File().Profiles.at(0).Identities.IsEmpty(); }, "the identity");
        player.Kill();
        player.Wait(2);
    }
    CHECK(player.Coins() == coins + 50);
    player.Restart();
    CHECK(player.Coins() == coins + 50);
    CHECK(Cloud::IsLinked(AuthenticationType::Facebook));
}

TEST_CASE("The reward for a login that ends late covers neither a crossword nor the way there") {
    for (const double delay : {0.4, 1.0}) {
        CAPTURE(delay);
        const SharedCloud cloud;
        CloudPlayer player(3, cloud.Start({"--flag", "new_gameplay=true"}));
        player.Client().Delay = delay;
        player.SignIn("Facebook");
        player.PressBack();
        player.Wait(0.5);
        player.PressBack();
        player.Tap("Level 4");
        player.WaitForScene("CrosswordsLevel");
        player.Wait(3);
        CHECK_FALSE(player.Sees("RewardWindow"));
        CHECK(player.State().RewardsController->HasPendingRewards());
    }
}

TEST_CASE("A login that brings no coins shows no reward, and is rewarded once it would") {
    const SharedCloud cloud;
    int reward = 0;
    CloudPlayer player(3, cloud.Start({}, [&] {
        EditConfig("Main/DefsConfig", R"(login_reward="50")",
                   Runtime::Format(R"(login_reward="{0}")", reward));
    }));
    const int coins = player.Coins();
    player.SignIn("Facebook");
    player.Wait(2);
    CHECK(Cloud::IsLinked(AuthenticationType::Facebook));
    CHECK_FALSE(player.Sees("RewardWindow"));

    reward = 50;
    player.Restart();
    CHECK(player.Coins() == coins + 50);
}

TEST_CASE("The start and the main screen invite to a login, each in its own time, and never who has one") {
    const SharedCloud cloud;
    bool isOnline = true;
    Launch launch = cloud.StartWhile(isOnline);
    launch.Prepare = [connect = launch.Prepare] {
        connect();
        for (const char* level : {"10", "15", "20"})
            EditConfig("Main/DefsConfig", Runtime::Format("_start_level=\"{0}\"", level),
                       "_start_level=\"2\"");
    };
    launch.WaitsForFirstScreen = false;
    CloudPlayer player(2, launch);
    const auto passBy = [&](const char* title) {
        player.WaitFor(title);
        player.Tap("Not now");
        player.Wait(0.5);
    };
    player.AllowError("no internet connection");
    passBy("Welcome back");
    passBy("Are you sure?");
    passBy("Save your progress");

    player.Restart(Runtime::TimeSpan::FromDays(2));
    player.WaitForScene("Start");
    player.Wait(2);
    CHECK_FALSE(player.Sees("LoginWindow"));

    player.Restart(Runtime::TimeSpan::FromDays(2));
    player.Tap("FacebookIn");
    player.Tap("Sign in");
    player.TakeReward();
    player.WaitForScene("Start");

    for (const bool isConnected : {true, false}) {
        isOnline = isConnected;
        player.Restart(Runtime::TimeSpan::FromDays(9));
        player.WaitForScene("Start");
        player.Wait(2);
        CHECK_FALSE(player.Sees("LoginWindow"));
    }
}

TEST_CASE("The profile gets the Facebook picture through a login, and the cloud judges its names") {
    const SharedCloud cloud;
    CloudPlayer player(2, cloud.Start());
    const auto info = [] { return Player::State().PlayerInfoController; };
    player.Tap("Avatar");
    Rerorod::ProfileWindow& window = player.WaitFor<Rerorod::ProfileWindow>();
    for (const char* name : {"Ann", "ann@example.com"}) {
        player.Tap("Content/Name");
        window.PlayerNameInputField->SetText(name);
        window.PlayerNameInputField->EndEdit();
        player.Wait(0.5);
        CHECK(info()->PlayerName() == "Ann");
    }
    CHECK(player.Client().CountCalls("ProfanityCheck") == 2);

    player.Tap(*window.AvatarContainersParent->Child(0));
    player.Tap("Sign in");
    player.TakeReward();
    player.Tap("Save");
    CHECK(info()->PlayerAvatarId() == "__Facebook");
    player.Restart();
    CHECK(player.State().AvatarsController->CachedFacebookAvatar);

    Cloud::ResetCachedAuthTypes();
    CHECK(info()->PlayerAvatarId() == "avatar_1");
    CHECK_FALSE(player.State().AvatarsController->CachedFacebookAvatar);
}

TEST_CASE("Another Google account on the device leaves the profile with its progress in the cloud") {
    const SharedCloud cloud;
    std::string account = "ann";
    CloudPlayer player(
        3, cloud.Start({}, [&] { Services::Script<Services::PlayGamesStandIn>().UserId = account; }));
    player.SignIn("Google");
    player.TakeReward();
    player.SetWins(4);
    player.State().Save(true);

    account = "bob";
    player.ExpectError("AuthenticateGoogle: missing profile error");
    player.Restart();
    CHECK(player.Wins() == 0);
    CHECK(cloud.Wins() == 4);
}

TEST_CASE("Another person's Google account on the device does not join the two profiles") {
    const SharedCloud cloud;
    std::string account = "bob";
    const Launch launch =
        cloud.Start({}, [&] { Services::Script<Services::PlayGamesStandIn>().UserId = account; });
    {
        CloudPlayer bob(4, launch);
        bob.SignIn("Google");
        bob.TakeReward();
    }
    account = "ann";
    CloudPlayer player(3, launch);
    player.Link();
    player.SignIn("Google");
    player.Wait(1);
    account = "bob";
    player.Restart();
    CHECK(player.Wins() == 3);
    CHECK(cloud.File().Profiles.size() == 2);
}

TEST_CASE("With automatic sign-in the device's Google account is linked at the start, without a reward") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start({"--flag", "braincloud_autologin_with_gpgs=true"},
                                      [] { Engine::Preferences::Shared().SetInt("signed_in_Google", 1); }));
    CHECK(Cloud::IsLinked(AuthenticationType::Google));
    CHECK(cloud.Wins() == 3);
    CHECK_FALSE(player.State().CloudController->LoginRewardReceived());
}
