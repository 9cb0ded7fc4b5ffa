#include "Cdn.h"
#include "engine/device/Device.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/state/DefsController.h"
#include "ql/bundles/IBundlesLoader.h"

using namespace Rerorod;
using Runtime::ReplaceAll;

namespace {

/// Reviving is cheaper, and the phrase level is in a bundle that no program has, to be downloaded together
/// with one that the level does not need.
struct Release : Cdn {
    Release() {
        Publish("level", {}, "new_level");
        Publish("upgrades_rido");
        ChangeConfigs([](const std::string& text) {
            return ReplaceAll(ReplaceAll(text, R"(revive_price="100")", R"(revive_price="77")"),
                              R"(bundle name="upgrades_rido")", R"(bundle name="upgrades_rido" tag="level")");
        });
    }
};

int RevivePrice() {
    return Player::State().DefsController->CommonInfo()->RevivePrice;
}

void StartSecondLevel() {
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
}

bool ShowsNewLevel(Player& player) {
    player.WaitForScene("Level");
    return Cdn::IsNews("new_level");
}

}  // namespace

TEST_CASE("a price and a bundle from the CDN are in use, also at the next start without it") {
    Release cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    CHECK(RevivePrice() == 77);
    StartSecondLevel();
    CHECK(ShowsNewLevel(player));

    WaitForCalm(player);
    cdn.Stop();
    player.ExpectError("");
    player.Restart();
    CHECK(RevivePrice() == 77);
    StartSecondLevel();
    CHECK(ShowsNewLevel(player));
}

TEST_CASE("the settings' flags count over those that the CDN brings") {
    Release cdn;
    Launch launch = cdn.Client();
    launch.Arguments.insert(launch.Arguments.end(), {"--flag", "new_gameplay=true"});
    Player player(Progress::AfterWins(1), launch);
    TakeNewestConfigs(player);
    CHECK(RevivePrice() == 77);
    player.Tap("Level 2");
    player.WaitForScene("CrosswordsLevel");
}

TEST_CASE("levels that are named and not on the CDN leave the usual ones") {
    Cdn cdn;
    cdn.Break("main.zip", [](const std::string&) {
        return Cdn::Ok(
            MakeArchive({{"AbTestConfig.xml", R"(<root>
            <testing name="t" enabled="true"><group name="g" cohort_min_value="0" cohort_max_value="f"/></testing>
            <overrides><group name="g"><replace_config name="GameLevelsConfig" old_variant="en" new_variant="new"/>
            </group></overrides></root>)"},
                         {"PrestigeSettingsConfig.xml", R"(<root><rounds><round balance_variant="new">
            <condition condition="GreaterEquals" value="1"/></round></rounds></root>)"}}));
    });
    Launch launch = cdn.Client();
    launch.ExpectedErrors = {"GameLevelsConfig_new.xml, which is not there", "'en_new' failed"};
    Player player(Progress::AfterWins(40), launch);
    TakeNewestConfigs(player);
    cdn.Stop();
    player.AllowError("");
    player.Restart();
    player.Tap("Level 41");
    player.SolveLevel();
    player.WaitFor("WinWindow");
    Player::State().ProgressController->StartPrestige();
    CHECK(Player::State().BalanceController->GetLevelsCount(LevelHandlerType::Prestige) >= 50);
}

TEST_CASE("levels that are yet to come from the CDN are not taken for solved") {
    Cdn cdn;
    Player player(Progress::AfterWins(250), cdn.ClientInOutage([] {  // no offer in the way
        EditConfig("Main/DefsConfig", "<popup_info handler_name=\"", "<popup_info handler_name=\"no_");
    }));
    using enum Engine::NetworkReachability;
    for (const auto& [network, text] :
         {std::pair(NotReachable, "No connection"), {LocalNetwork, "We could not load everything"}}) {
        Engine::Device::Shared().Reachability = [network] { return network; };
        player.Tap("NextLevel/Play");
        player.WaitFor(text);
        player.Tap("ErrorWindow/Buttons/Ok");
        player.WaitForScene("Start");
    }
    cdn.Mend();
    TakeNewestConfigs(player);
    CHECK_FALSE(Player::State().BalanceController->AreLevelsOutdated(LevelHandlerType::Regular));
}

TEST_CASE("configs that do not arrive whole change nothing, and a later try works") {
    for (const auto& [name, fault] : Cdn::Faults) {
        INFO("The CDN ", name);
        Release cdn;
        cdn.Break("main.zip", fault);
        Launch launch = cdn.Client();
        launch.ExpectedErrors = {""};
        Player player(Progress::AfterWins(1), launch);
        TakeNewestConfigs(player);
        CHECK(RevivePrice() == 100);

        cdn.Mend();
        TakeNewestConfigs(player);
        CHECK(RevivePrice() == 77);
    }
}

TEST_CASE("a config without its sections does not replace a good one") {
    Release cdn;
    cdn.Break("main.zip",
              [](const std::string&) { return Cdn::Ok(MakeArchive({{"DefsConfig.xml", "<root/>"}})); });
    Launch launch = cdn.Client();
    launch.ExpectedErrors = {""};
    Player player(Progress::AfterWins(1), launch);
    TakeNewestConfigs(player);
    CHECK(RevivePrice() == 100);
}

TEST_CASE("a config that would stop the player is refused by its name, and the game plays on as before") {
    const struct {
        const char *Pack, *File, *Old, *New;
    } slips[] = {
        {"Main", "MusicConfig", R"(name="Common")", R"(name="Comon")"},
        {"Main", "MusicConfig", R"(scene_type="Level")", R"(scene_type="Start")"},
        {"Main", "BundleConfig", R"(<scene value="Start"/>)", R"(<scene value="Strat"/>)"},
        {"Main", "BundleConfig", R"(<scene value="Start"/>)", ""},
        {"Main", "BundleConfig", R"(name="start")", R"(name="strat")"},
        {"Balance", "GameLevelsConfig_en", "<phrase theme=\"Time\"", "<phase theme=\"Time\""},
        {"Events", "TournamentConfig", R"(end_time="2027-01-04")", R"(end_time="9999-01-04")"},
    };
    for (const auto& [pack, file, old, slip] : slips) {
        INFO(file, " with ", slip);
        const std::string good =
            Engine::Files::ReadText(Runtime::Format("content/app/Configs/{0}/{1}.xml", pack, file));
        REQUIRE(good.find(old) != good.npos);
        const std::string name = std::string(file) + ".xml";
        const std::string archive = MakeArchive({{name, ReplaceAll(good, old, slip)}});
        Release cdn;
        cdn.Break(Runtime::ToLower(pack) + ".zip", [&](const std::string&) { return Cdn::Ok(archive); });
        Launch launch = cdn.Client();
        launch.ExpectedErrors = {name, "processing new configs failed"};
        Player player(Progress::AfterWins(1), launch);
        TakeNewestConfigs(player);
        player.Tap("Level 2");
        player.SolveLevel();
        player.WaitFor("WinWindow");
    }
}

TEST_CASE("a CDN that stalls does not hold the start up") {
    Release cdn;
    cdn.Break("", &Cdn::Stall);
    Player player({}, cdn.Client());
    CHECK(player.Scene() == "Level");
    CHECK(Engine::Clock::Get().RealTime < 2.5);
}

TEST_CASE("a bundle that does not arrive as it is listed leads to an error window, and a later try works") {
    Release cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    player.ExpectError("");
    const auto failsWith = [&](const char* text) {
        StartSecondLevel();
        player.WaitUntil([&] { return player.Sees("ErrorWindow"); }, "the error window", 120);
        CHECK(player.Sees(text));
        player.Tap("ErrorWindow/Buttons/Ok");
        player.WaitForScene("Start");
    };

    cdn.Break("bundles.xml", Cdn::Faults[2].second);
    failsWith("No connection");
    for (const auto& [name, fault] : Cdn::Faults) {
        INFO("The CDN ", name);
        cdn.Break("HD/new_level", fault);
        failsWith("No connection");
    }
    cdn.Break("HD/new_level", &Cdn::Stall);
    failsWith("No connection");
    cdn.Mend();

    Engine::Device& device = Engine::Device::Shared();
    const auto roomyDisk = std::exchange(device.Disk, [] { return Engine::DiskSpace{1 << 20, 1 << 30}; });
    failsWith("No room left");
    device.Disk = roomyDisk;

    StartSecondLevel();
    CHECK(ShowsNewLevel(player));
}

TEST_CASE("a scene opens without a bundle that only shares its tag, and does not arrive") {
    Release cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    cdn.Break("HD/upgrades_rido", Cdn::Faults[0].second);
    player.ExpectError("upgrades_rido");
    StartSecondLevel();
    CHECK(ShowsNewLevel(player));
}

TEST_CASE("Apple's phones find configs and bundles under the version that they claim") {
    const Release cdn;
    Launch launch = cdn.Client();
    launch.Arguments.push_back("--platform=ios");
    launch.WaitsForFirstScreen = false;
    Player player({}, launch);
    player.WaitFor("AttPreviewWindow");
    const std::string mainPack = NetUtils::GetLegacyConfigsPackLink("Main", false);
    CHECK(Engine::Files::Exists(Engine::ContentFolder() + "/cdn/" + mainPack));

    QL::IBundlesLoader& bundles = *OrvantaContext::Instance().BundlesLoader;
    const Engine::Promise<> list = bundles.WaitBundlesInfo();
    player.WaitUntil([&] { return list.IsSettled(); }, "the list of bundles", 600);
    CHECK(bundles.GetBundleSize("level", false) > 0);

    // But what it keeps of them ends with the program's own.
    const std::string kept = player.Folder / "configs.xml";
    player.WaitUntil([&] { return Engine::Files::Exists(kept); }, "the configs", 600);
    const int32_t own = QL::VersionInfo::FromString(Engine::Device::Shared().AppVersion)->ClientUniqueVer();
    const std::string client = Runtime::Format("client=\"{0}\"", own);
    CHECK(Engine::Files::ReadText(kept).find(client) != std::string::npos);
}
