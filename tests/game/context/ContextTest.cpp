#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/net/ScriptedHttp.h"
#include "game/basics/Configs.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/main/VersionConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/live_events/PromoConfigConverter.h"
#include "game/core/loading/LoadingBundlesComposer.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "support/LogRecorder.h"

using namespace Rerorod;
using Engine::Platform;
using Engine::Store;

/// A game that has just been started for the first time, with the configs that the test gives it.
class NewGame {
public:
    NewGame() {
        Engine::Device::Shared() = Engine::Device({.DataFolder = _folder.Path});
        Engine::Resources::Shared() = {};
    }
    static void Add(const std::string& name, const std::string& document) {
        Engine::Resources::Shared().Add("Configs/" + name + ".xml", document);
    }

    LogRecorder Log;

private:
    const TemporaryFolder _folder;
    Engine::World _world;
};

TEST_CASE("Each platform has its own files on the CDN") {
    const NewGame game;
    const struct {
        Platform OfDevice;
        Store OfDeviceStore;
        const char* Configs;
        const char* Bundle;
    } cases[] = {
        {Platform::Android, Store::Google, "configs/1.2.3/ANDROID", "bundles/1.2.3.4/ANDROID/HD/level"},
        {Platform::Android, Store::Amazon, "configs/1.2.3/AMAZON", "bundles/1.2.3.4/ANDROID/HD/level"},
        {Platform::Ios, Store::Apple, "configs/1.2.3/IOS", "bundles/1.2.3.4/IOS/HD/level"},
        {Platform::Linux, Store::None, "configs/1.2.3/UNK", "bundles/1.2.3.4/UNK/HD/level"},
    };
    for (const auto& [platform, store, configs, bundle] : cases) {
        CAPTURE(configs);
        Engine::Device::Shared().Profile.Platform = platform;
        Engine::Device::Shared().Profile.Store = store;
        CHECK(NetUtils::GetConfigsBasePath() == configs);
        CHECK(NetUtils::GetCdnUrlByBundleName("HD", "level") == bundle);
        CHECK(NetUtils::GetLegacyConfigsPackLink("Main", false) == std::string(configs) + "/main.zip");
        CHECK(NetUtils::GetLegacyConfigsPackLink("Main", true) ==
              std::string(configs) + "/partial_config_release/main.zip");
        CHECK(NetUtils::GetLegacyConfigsPackLink("PartialRollout", true) ==
              std::string(configs) + "/partialrollout.zip");
    }
    CHECK(NetUtils::GetConfigsFolderUrl("sales").empty());  // no CDN
}

namespace {

/// Gives each document without a variant the variant "b", and new text to the configs in use.
struct TestOverrides : IConfigOverrides {
    std::string TryReplaceConfigVariant(const std::string&, const std::string& variant) const override {
        return variant.empty() ? "b" : variant;
    }
    bool CheckNeedUnload(const std::string& configName, const std::string&) const override {
        return configName == "GameLevelsConfig";
    }
    void TryOverrideConfig(const Engine::XmlNode& root, const std::string& configName,
                           const std::string&) const override {
        CHECK(configName == "GameLevelsConfig");
        Engine::XmlNode(root.Child("levels")).SetAttribute("name", Name);
    }
    std::string Name = "changed";
};

}  // namespace

TEST_CASE("A/B tests choose and change configs for as long as they live") {
    const NewGame game;
    game.Add("Balance/GameLevelsConfig", R"(<root><levels name="plain"/></root>)");
    game.Add("Balance/GameLevelsConfig_b", R"(<root><levels name="b"/></root>)");
    game.Add("Version/VersionConfig_b", R"(<root><version value="1"/></root>)");
    RerorodConfigLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    const auto levels = [&] { return loader.GetLatest<GameLevelsConfig>()->KitchenLevelInfo.Name; };
    CHECK(levels() == "plain");

    auto overrides = std::make_shared<TestOverrides>();
    loader.SetOverrides(overrides);
    CHECK(levels() == "changed");
    overrides->Name = "again";
    CHECK(levels() == "again");
    CHECK(loader.GetLatest<VersionConfig>()->Version.Value == "1");
    overrides.reset();
    CHECK(levels() == "plain");
}

TEST_CASE("With a CDN an update asks for all packs") {
    NewGame game;
    const auto http = std::make_shared<Engine::ScriptedHttp>();
    http->Answer("*", {.Status = 404});
    Engine::Http::SetShared(http);
    Configs::Current().BaseCdns = {"https://cdn.test/game"};
    const Engine::Promise<> update = OrvantaContext::Instance().ConfigsLoader->DownloadNewestConfigs();
    Configs::Current().BaseCdns.clear();

    CHECK_FALSE(update.IsSettled());
    REQUIRE(http->Requests.size() == 7);
    CHECK(http->Requests.front().Url == "https://cdn.test/game/configs/1.2.3/ANDROID/main.zip");
    CHECK(http->Requests.back().Url == "https://cdn.test/game/configs/1.2.3/ANDROID/events.zip");
    CHECK(NetUtils::GetConfigsFolderUrl("sales") == "https://cdn.test/game/configs/1.2.3/ANDROID/sales");
    Engine::Http::SetShared(nullptr);
}

TEST_CASE("Levels come from the config of their type") {
    NewGame game;
    game.Add("Balance/GameLevelsConfig_en", R"(<root><levels><level level_difficulty_coeff="1"/>
                                                 <level level_difficulty_coeff="2"/></levels></root>)");
    const auto crossword = [](int number) {
        return Runtime::Format(R"(<level number="{0}" grid_width="3" grid_height="3"><letters value="EAT"/>
            <words><rido text="EAT" row="1" column="1" direction="Horizontal"/></words></level>)",
                               number);
    };
    game.Add("Balance/CrosswordsConfig", "<root><levels>" + crossword(1) + "</levels></root>");
    game.Add("Balance/CrosswordsConfig_hard",
             "<root><levels>" + crossword(7) + crossword(8) + "</levels></root>");
    game.Add("Main/PrestigeSettingsConfig", R"(<root><rounds><round balance_variant="hard">
                                                 <condition condition="Less" value="5"/></round></rounds></root>)");
    GameState::TryCreate();
    BalanceController& balance = *GameState::Instance().BalanceController;
    game.Log.Take();

    using enum LevelHandlerType;
    CHECK(balance.GetLevelsCount(Regular) == 2);
    CHECK(balance.GetLevelsCount(CrosswordRegular) == 1);
    CHECK(balance.GetLevelsCount(CrosswordPrestige) == 2);
    CHECK(balance.GetLevelsCount(static_cast<LevelHandlerType>(9)) == 0);
    CHECK(balance.GetLevelInfoById({{"Rido"}, 1, Regular})->LevelDifficulty == 2);
    CHECK(balance.GetCrosswordsLevelInfoById({{"Words"}, 0, CrosswordPrestige})->LevelNumber == 7);
    for (const LevelId& none : {LevelId{{"Rido"}, 2, Regular}, LevelId{{"Rido"}, -1, Regular},
                                LevelId{{"Rido"}, 0, CrosswordRegular}}) {
        CAPTURE(none);
        CHECK_FALSE(balance.GetLevelInfoById(none));
    }
    CHECK(game.Log.Take() == Texts());
    // The round names phrases that are not there: it plays the ordinary ones.
    CHECK(balance.GetLevelsCount(Prestige) == 2);
    balance.TryRefreshConfig();
    CHECK(balance.GetLevelsCount(Prestige) == 2);
    CHECK(game.Log.Take() == Texts{"Error: Loading embedded GameLevelsConfig for 'en_hard' failed!"});

    SUBCASE("a level stays the same until the configs are refreshed") {
        const auto level = balance.GetLevelInfoById({{"Rido"}, 0, Regular});
        game.Add("Balance/GameLevelsConfig_en", "<root><levels/></root>");
        OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
        CHECK(balance.GetLevelsCount(Regular) == 2);
        balance.TryRefreshConfig();
        CHECK(balance.GetLevelsCount(Regular) == 0);
        CHECK(level->LevelDifficulty == 1);
    }
}

TEST_CASE("The game finds its page in the store") {
    const NewGame game;
    game.Add("Main/DefsConfig", R"(<root><common store_link_google="google" store_link_amazon="amazon"
                                     store_link_apple="apple" store_link_microsoft="store://review/x"/></root>)");
    GameState::TryCreate();
    const struct {
        Platform OfDevice;
        Store OfDeviceStore;
        const char* Page;
        const char* Review;
    } cases[] = {
        {Platform::Android, Store::Google, "google", "google"},
        {Platform::Android, Store::Amazon, "amazon", "amazon"},
        {Platform::Ios, Store::Apple, "apple", "apple?action=write-review"},
        {Platform::WindowsStore, Store::None, "store://pdp/x", "store://review/x"},
        {Platform::Linux, Store::None, "", ""},
    };
    for (const auto& [platform, store, page, review] : cases) {
        CAPTURE(review);
        Engine::Device::Shared().Profile.Platform = platform;
        Engine::Device::Shared().Profile.Store = store;
        CHECK(GameState::Instance().DefsController->GetAppStoreLink(false) == page);
        CHECK(GameState::Instance().DefsController->GetAppStoreLink(true) == review);
    }
}

TEST_CASE("A scene needs its own bundles, those of their tags, and the embedded ones") {
    const NewGame game;
    game.Add("Main/BundleConfig", R"(
        <root>
            <bundle name="first" tag="embedded"/><bundle name="loading"><scene value="Loading"/></bundle>
            <bundle name="level" tag="words"><scene value="Level"/></bundle><bundle name="letters" tag="words"/>
            <bundle name="common"><scene value="Level_Common"/></bundle><bundle name="start"><scene value="Start"/></bundle>
            <bundle name="kitchen"><scene value="Kitchen_"/></bundle>
        </root>)");
    GameState::TryCreate();
    const SceneName loading{SceneType::Loading, "Loading"};
    const struct {
        SceneName Target;
        Runtime::OrderedSet<std::string> Bundles;
    } cases[] = {
        {{SceneType::Level, "Level"}, {"level", "letters", "loading", "common", "first"}},
        {{SceneType::Start, "Start"}, {"start", "loading", "kitchen", "first"}},
        {{SceneType::Kitchen, "Kitchen_Rido"}, {"loading", "first", "tutorials"}},
        {{}, {"loading", "first"}},
    };
    for (const auto& [target, bundles] : cases) {
        CAPTURE(target);
        const LoadingBundlesComposer composer(target, loading);
        CHECK(composer.GetCandidates() == bundles);
    }
    CHECK(LoadingBundlesComposer(cases[0].Target, loading).ShowBundles({"letters"}) ==
          "Required bundles to load Level:\nletters 0");
}

TEST_CASE("Promotions are handed on with durations as texts, but for those whose reward nobody can earn") {
    const NewGame game;
    ExternalPromoConfig promos;
    promos.PromoInfos = {
        {.PromoId = "of an unknown app", .Rewards = {{}}},
        {.PromoId = "a", .Duration = QL::TimeDelta::FromHours(25), .Platforms = "google,,ios"}};
    const QL::PromoInfo promo = PromoConfigConverter::ConvertToSubmoduleConfig(promos).Promos.at(0);
    CHECK(promo.PromoId == "a");
    CHECK(promo.Duration == "1.01:00:00");
    CHECK(promo.Platforms == std::vector<std::string>{"google", "", "ios"});
}
