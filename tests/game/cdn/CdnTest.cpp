#include <map>
#include <mutex>

#include "engine/bundles/Bundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/device/Device.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/DefsController.h"
#include "ql/bundles/IBundlesLoader.h"
#include "runtime/Text.h"
#include "support/Archives.h"
#include "support/LoopbackServer.h"
#include "support/Player.h"

using namespace Rerorod;
using Runtime::ReplaceAll;

namespace {

/// The folder that the build writes, on a server, with a release on top: reviving is cheaper, and the phrase
/// level's bundle is a new one, to be downloaded together with one that the level does not need.
class Cdn {
public:
    using Fault = std::function<std::string(const std::string& file)>;

    Cdn() {
        _changed[MainPack] = Repack(MainPack, [](const std::string& text) {
            std::string changed = ReplaceAll(text, R"(revive_price="100")", R"(revive_price="77")");
            changed = ReplaceAll(changed, R"(tag="level" in_build="true")", R"(tag="level")");
            return ReplaceAll(changed, R"("upgrades_rido" in_build="true")",
                              R"("upgrades_rido" tag="level")");
        });
        const std::string level = _changed[LevelBundle] = Repack(LevelBundle, [](const std::string& text) {
            return ReplaceAll(text, "<LevelStarter", R"(<object name="Fresh"/><LevelStarter)");
        });
        const std::string old = Built(LevelBundle);
        _changed[Manifest] = ReplaceAll(Built(Manifest), Describe(old), Describe(level));
    }

    /// What it answers in place of the files whose addresses have that in them.
    void Break(std::string part, Fault fault) {
        const std::lock_guard lock(_mutex);
        _brokenPart = std::move(part);
        _fault = std::move(fault);
    }
    void Mend() { Break({}, {}); }

    Launch Client() const { return {.Arguments = {"--cdn", _server->Url("")}}; }
    void Stop() { _server.reset(); }

    static std::string Ok(const std::string& body) { return LoopbackServer::Answer("200 OK", "", body); }

private:
    static constexpr const char* MainPack = "/configs/1.0.0/ANDROID/main.zip";
    static constexpr const char* Manifest = "/bundles/1.0.0.0/ANDROID/HD/bundles.xml";
    static constexpr const char* LevelBundle = "/bundles/1.0.0.0/ANDROID/HD/level";

    static std::string PathOf(const std::string& address) {
        return Engine::ContentFolder() + "/cdn" + address;
    }
    static std::string Built(const std::string& address) { return Engine::Files::ReadBytes(PathOf(address)); }
    static std::string Describe(const std::string& bundle) {
        return Runtime::Format(R"(size="{0}" hash="{1}")", bundle.size(), Engine::BundleHash(bundle));
    }

    static std::string Repack(const std::string& address, std::string (*change)(const std::string&)) {
        const Engine::Archive archive = Engine::Archive::FromFile(PathOf(address));
        std::vector<std::pair<std::string, std::string>> files;
        for (const Engine::Archive::Entry& entry : archive.Entries())
            files.emplace_back(entry.Name, change(archive.Read(entry)));
        return MakeArchive(files);
    }

    std::string Serve(const std::string& request) {
        const std::lock_guard lock(_mutex);
        const std::string address = Runtime::Split(Runtime::Split(request, " ").at(1), "?").at(0);
        if (!Engine::Files::Exists(PathOf(address))) return LoopbackServer::Answer("404 Not Found", "", "");
        const std::string file = _changed.contains(address) ? _changed[address] : Built(address);
        return _fault && address.find(_brokenPart) != std::string::npos ? _fault(file) : Ok(file);
    }

    std::mutex _mutex;
    std::map<std::string, std::string> _changed;
    std::string _brokenPart;
    Fault _fault;
    std::optional<LoopbackServer> _server{[this](const std::string& request) { return Serve(request); }};
};

int RevivePrice() {
    return Player::State().DefsController->CommonInfo()->RevivePrice;
}

/// Until the configs may be asked for again.
void WaitForCalm(Player& player) {
    player.LetPass(Runtime::TimeSpan::FromMinutes(3));
    const auto isCalm = [] { return OrvantaContext::Instance().ConfigsLoader->CanStartDownloadNewConfigs(); };
    player.WaitUntil(isCalm, "the update's end", 600);
}

/// They are asked for on the way to the main screen, and count from the next load on.
void TakeNewestConfigs(Player& player) {
    for (int visit = 0; visit < 2; ++visit) {
        WaitForCalm(player);
        OrvantaContext::Instance().LoadingService->GoToStart();
        player.WaitForScene("Start");
    }
}

void StartSecondLevel() {
    Player::State().LevelController->StartLevel({{{"Rido"}, 1}});
}

bool ShowsFreshLevel(Player& player) {
    player.WaitForScene("Level");
    return static_cast<bool>(Engine::World::Get().ActiveScene().Root().Find("Level/Fresh"));
}

std::string Stall(const std::string&) {
    return LoopbackServer::Stall;
}

const std::pair<const char*, Cdn::Fault> Faults[] = {
    {"is down", [](const std::string&) { return LoopbackServer::Answer("503 Unavailable", "", ""); }},
    {"cuts files short", [](const std::string& file) { return Cdn::Ok(file).substr(0, file.size() / 2); }},
    {"calls an error a success", [](const std::string&) { return Cdn::Ok("<html>Please log in</html>"); }},
    // One alone could be among those that nobody reads, as the date of an archive's entry.
    {"changes some bytes",
     [](std::string file) { return Cdn::Ok(file.replace(file.size() / 2, 100, 100, 'x')); }}};

}  // namespace

TEST_CASE("a price and a bundle from the CDN are in use, also at the next start without it") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    CHECK(RevivePrice() == 77);
    StartSecondLevel();
    CHECK(ShowsFreshLevel(player));

    WaitForCalm(player);
    cdn.Stop();
    player.ExpectError("");
    player.Restart();
    CHECK(RevivePrice() == 77);
    StartSecondLevel();
    CHECK(ShowsFreshLevel(player));
}

TEST_CASE("the settings' flags count over those that the CDN brings") {
    Cdn cdn;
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
    CHECK(Player::State().BalanceController->GetLevelsCount(LevelHandlerType::Prestige) == 50);
}

TEST_CASE("levels that are yet to come from the CDN are not taken for solved") {
    Cdn cdn;
    cdn.Break("", Faults[0].second);
    Launch launch = cdn.Client();
    launch.ExpectedErrors = {""};
    launch.Prepare = [] {  // no offer in the way
        EditConfig("Main/DefsConfig", "<popup_info handler_name=\"", "<popup_info handler_name=\"no_");
    };
    Player player(Progress::AfterWins(250), launch);
    player.Tap("NextLevel/Play");
    player.WaitFor("No connection");
    cdn.Mend();
    player.Tap("ErrorWindow/Buttons/Ok");
    TakeNewestConfigs(player);
    CHECK_FALSE(Player::State().BalanceController->AreLevelsOutdated(LevelHandlerType::Regular));
}

TEST_CASE("configs that do not arrive whole change nothing, and a later try works") {
    for (const auto& [name, fault] : Faults) {
        INFO("The CDN ", name);
        Cdn cdn;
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
    Cdn cdn;
    cdn.Break("main.zip", [](const std::string&) {
        return Cdn::Ok(MakeArchive({{"DefsConfig.xml", "<root/>"}}));
    });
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
        Cdn cdn;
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
    Cdn cdn;
    cdn.Break("", &Stall);
    Player player({}, cdn.Client());
    CHECK(player.Scene() == "Level");
    CHECK(Engine::Clock::Get().RealTime < 2.5);
}

TEST_CASE("a bundle that does not arrive as it is listed leads to an error window, and a later try works") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    player.ExpectError("");
    const auto failsWith = [&](const char* text) {
        StartSecondLevel();
        player.WaitUntil([&] { return player.Sees("ErrorWindow"); }, "the error window", 120);
        CHECK(player.Sees(text));
        player.Tap("ErrorWindow/Buttons/Ok");
        player.WaitForScene("Start");
        Player::State().EnergyController->AddEnergyAmount(1, false, true, 0, "test");
    };

    cdn.Break("bundles.xml", Faults[2].second);
    failsWith("No connection");
    for (const auto& [name, fault] : Faults) {
        INFO("The CDN ", name);
        cdn.Break("HD/level", fault);
        failsWith("No connection");
    }
    cdn.Break("HD/level", &Stall);
    failsWith("No connection");
    cdn.Mend();

    Engine::Device& device = Engine::Device::Shared();
    const auto roomyDisk = std::exchange(device.Disk, [] { return Engine::DiskSpace{1 << 20, 1 << 30}; });
    failsWith("ErrorWindow");
    device.Disk = roomyDisk;

    StartSecondLevel();
    CHECK(ShowsFreshLevel(player));
}

TEST_CASE("a scene opens without a bundle that only shares its tag, and does not arrive") {
    Cdn cdn;
    Player player(Progress::AfterWins(1), cdn.Client());
    TakeNewestConfigs(player);
    cdn.Break("HD/upgrades_rido", Faults[0].second);
    player.ExpectError("upgrades_rido");
    StartSecondLevel();
    CHECK(ShowsFreshLevel(player));
}

TEST_CASE("Apple's phones find configs and bundles under the version that they claim") {
    const Cdn cdn;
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
}
