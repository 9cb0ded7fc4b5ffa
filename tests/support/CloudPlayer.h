#pragma once

#include "engine/device/Device.h"
#include "game/core/account/CloudController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/windows/WindowManager.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "services/Services.h"
#include "services/cloud/CloudClientStandIn.h"
#include "services/cloud/CloudFile.h"
#include "services/sign_in/SignInStandIns.h"
#include "support/Player.h"

using Cloud = QL::BrainCloudAuthService;
using QL::AuthenticationType;

/// A cloud that outlives the devices of a test, which play one after the other.
struct SharedCloud {
    /// All logins are on.
    Launch Start(std::vector<std::string> arguments = {}, std::function<void()> prepare = {}) const {
        return {.Arguments = std::move(arguments),
                .Settings = R"(<settings IsLoginSupportingPlatform="true" BrainCloudUrl="file:)" + Path + R"("
                              UniversalUserId="tester" UniversalPassword="test">
                    <flags anonymous_login="true" facebook_login="true" google_login="true" apple_login="true"
                           universal_login_qa_only="true" braincloud_compensations="true"
                           braincloud_profanity_check="true"/></settings>)",
                .Prepare = std::move(prepare)};
    }

    /// For a device that has a connection only while the flag says so.
    Launch StartWhile(const bool& isOnline) const {
        return Start({}, [&isOnline] {
            using enum Engine::NetworkReachability;
            Engine::Device::Shared().Reachability = [&] { return isOnline ? LocalNetwork : NotReachable; };
        });
    }

    Services::CloudFile File() const { return Services::CloudFile(Path); }
    /// As the support desk does, or another device.
    void EditSave(const std::function<void(QL::JsonValue& save)>& edit) const {
        Services::CloudFile file = File();
        Services::CloudEntity* entity = file.Profiles.at(0).FindEntity("Main");
        REQUIRE(entity);
        edit(entity->Data);
        ++entity->Version;
        file.Save();
    }
    void SetWins(int wins) const {
        EditSave([wins](QL::JsonValue& save) { WinsIn(save) = wins; });
    }
    int Wins() const {
        Services::CloudFile file = File();
        Services::CloudEntity* entity = file.Profiles.at(0).FindEntity("Main");
        return entity ? std::stoi(WinsIn(entity->Data).ToString()) : -1;
    }
    static QL::JsonValue& WinsIn(QL::JsonValue& save) {
        return save.AsDict()->At("states").AsDict()->At("progress").AsDict()->At("CurrentLevelIndex");
    }

    const TemporaryFolder Folder;
    const std::string Path = Folder / "cloud.json";
};

/// A player with so many wins; below five no lesson and no offer gets in a test's way.
struct CloudPlayer : Player {
    CloudPlayer(int wins, Launch launch) : Player(Progress::AfterWins(wins), std::move(launch)) { Wait(1); }

    static Services::CloudClientStandIn& Client() { return Services::Script<Services::CloudClientStandIn>(); }
    static int Wins() { return State().ProgressController->FinishedRegularLevelsCount(); }
    static void SetWins(int wins) {
        dynamic_cast<Rerorod::ProgressControllerState&>(*State().ProgressController->Save())
            .CurrentLevelIndex = wins;
    }
    static int Coins() { return State().CurrencyController->GetCurrencyValue(Rerorod::CurrencyType::Soft); }

    void OpenAccount() {
        Wait(0.5);
        if (!Sees("SettingsWindow")) Tap("Settings");
        Tap("SettingsWindow/Content/Account");
    }
    /// Up to the provider's yes.
    void SignIn(const std::string& provider) {
        OpenAccount();
        Tap(provider + "In");
        if (provider != "Universal") Tap("Sign in");
    }
    /// And gives the windows below time to come back.
    void TakeReward() {
        WaitFor("Collect");
        Wait(2);
        Tap("Collect");
        WaitUntil([this] { return !Sees("RewardWindow"); }, "the reward's end");
        Wait(1);
    }
    /// From then on the cloud has the player's save.
    void Link() {
        SignIn("Facebook");
        TakeReward();
        Upload();
    }
    /// Up to the farewell.
    void SignOut() {
        OpenAccount();
        Tap("FacebookOut");
        Tap("Yes");
        WaitFor("You have signed out");
    }
    void WaitForNewStart(const std::string& scene = "Start") {
        WaitUntil([this] { return Scene() != "Start"; }, "the way to the entry scene");
        WaitForScene(scene);
        Wait(1);
    }
    void Upload() {
        State().SaveAndUpload(true);
        Wait(1);
    }
};

/// A cloud whose one profile has a Facebook identity and a save.
struct LinkedCloud : SharedCloud {
    explicit LinkedCloud(int wins) {
        CloudPlayer first(wins, Start());
        first.Link();
    }
};
