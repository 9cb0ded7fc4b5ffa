#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/lives/EnergyInfo.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/abtests/AbTestUtils.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/state/DefsController.h"
#include "game/environment/Installation.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace {

struct Tested : Installation {
    /// Its A/B id begins with 1afb, a little over a tenth of ffff, and ends with d.
    Tested() { Engine::Files::Write(Folder / "device_id", "0123456789abcdef0123456789abcdef"); }

    /// A test whose one group, of the same name with "_group", takes everybody.
    static std::string Test(const std::string& name, const std::string& attributes = "") {
        return Runtime::Format(
            R"(<testing name="{0}" enabled="true" {1}><group name="{0}_group" cohort_min_value="0" cohort_max_value="f"/></testing>)",
            name, attributes);
    }
    static std::string Group(const std::string& test, const std::string& changes,
                             const std::string& attributes = "") {
        return Runtime::Format(R"(<group name="{0}_group" {1}>{2}</group>)", test, attributes, changes);
    }
    static std::string Lives(int lives, const std::string& path = "energy/@max_energy") {
        return Runtime::Format(R"(<override config_name="DefsConfig" name="{0}" value="{1}"/>)", path, lives);
    }
    void PublishTests(const std::string& tests, const std::string& groups = "",
                      const std::string& variant = "") {
        Publish("Main/AbTestConfig" + variant,
                "<root>" + tests + "<overrides>" + groups + "</overrides></root>");
    }

    static AbTestController& Tests() { return *State().AbTestController; }
    static int MaxLives() { return State().DefsController->EnergyInfo()->MaxEnergy; }
    static void Reach(int finishedLevels) {
        State().ProgressController->Cheat_SetLevel({{"Rido"}, finishedLevels});
    }
};

}  // namespace

TEST_CASE_FIXTURE(Tested, "a test changes its player's configs for good, until it ends") {
    PublishTests(Test("lives", R"(max_user_level="0")"), Group("lives", Lives(9, "Root/energy/@max_energy")));
    Start();
    CHECK(MaxLives() == 9);
    const QL::AnalyticsEventState started = Analytics.Last("ab_test_started");
    CHECK(started.EventProperties.Get("reason") == "test_start");
    CHECK(started.UserProperties.Get("ab_test_lives") == "lives_group");
    CHECK(started.UserProperties.Get("progress_level") == "1");

    Reach(7);
    Start();
    CHECK(MaxLives() == 9);
    CHECK(Tests().ActiveTestNames() == Texts{"lives"});
    CHECK(Analytics.Count("ab_test_started") == 1);
    CHECK(Log.Take() == Texts{});

    SUBCASE("a document that fails to load ends nothing") {
        Publish("Main/AbTestConfig", "<root");
        Run(20);
        CHECK(Tests().IsGroupActive("lives_group"));
    }
    SUBCASE("its end takes the change back") {
        PublishTests("", Group("lives", Lives(9)));
        CHECK(MaxLives() == 5);
        CHECK(Analytics.Last("ab_test_finished").EventProperties.Get("reason") == "test_removed");
    }
    SUBCASE("a group that persists keeps it") {
        PublishTests("", Group("lives", Lives(9), R"(persist="true")"));
        CHECK(Tests().ActiveTests().IsEmpty());
        CHECK(MaxLives() == 9);
        CHECK(Analytics.Count("ab_test_finished") == 0);
    }
}

TEST_CASE_FIXTURE(Tested,
                  "the same device lands in the same groups on every machine, and testers can choose") {
    const auto halves = [](const char* name, int digit) {
        return Runtime::Format(R"(<testing name="{0}" enabled="true" start_digit="{1}">
            <group name="{0}_low" cohort_min_value="0" cohort_max_value="7"/>
            <group name="{0}_high" cohort_min_value="8" cohort_max_value="f"/></testing>)",
                               name, digit);
    };
    PublishTests(halves("a", 0) + halves("b", -1));
    Log.Preferences.SetText("test_id", std::string(32, '0'));
    Start();
    CHECK(Tests().ActiveTests() == QL::TextMap{{"a", "a_low"}, {"b", "b_high"}});
    CHECK(!Tests().IsGroupActive("b_high"));  // it changes nothing
    CHECK(!Tests().Cheat_TryChangeActiveTestGroup("a", "a_high"));

    Engine::Device::Shared().Profile.IsProduction = false;
    State().ResetGame(false);
    CHECK(Tests().ActiveTests() == QL::TextMap{{"a", "a_low"}, {"b", "b_low"}});
    CHECK(Tests().Cheat_TryChangeActiveTestGroup("a", Tests().GetTestGroups("a").at(1)));
    CHECK(Tests().IsGroupActive("a_high"));
}

TEST_CASE_FIXTURE(Tested, "tests start and end by level and date while the game runs") {
    PublishTests(Test("late", R"(min_user_level="5")") +
                     Test("noon", R"(start_time="2026-12-02 12-01" end_time="2026-12-02 12-02")") +
                     Test("episode", R"(start_since_new_episode="true")"),
                 Group("late", "") + Group("noon", Lives(9)) + Group("episode", ""));
    Start();
    Reach(4);
    Run(50);
    CHECK(!Tests().HasActiveTest());
    Reach(5);
    Run(25);
    CHECK(Tests().ActiveTestNames() == Texts{"late", "noon"});
    CHECK(MaxLives() == 9);
    Run(60);
    CHECK(Tests().ActiveTestNames() == Texts{"late"});
    CHECK(MaxLives() == 5);
}

TEST_CASE_FIXTURE(Tested, "the later group wins, and one of a new episode over all") {
    const auto replace = [](const char* from, const char* to) {
        return Runtime::Format(R"(<replace_config name="Other" old_variant="{0}" new_variant="{1}"/>)", from,
                               to);
    };
    const std::string episode = Test("episode", R"(start_since_new_episode="true")");
    const std::string groups = Group("first", Lives(6) + replace("a", "b") + replace("b", "c")) +
                               Group("second", Lives(7) + replace("a", "x")) + Group("last", Lives(3)) +
                               Group("episode", Lives(8) + replace("a", "e"));
    PublishTests(episode + Test("first") + Test("second") + Test("last", R"(min_user_level="1")"), groups);
    Start();
    CHECK(MaxLives() == 7);
    CHECK(Tests().TryReplaceConfigVariant("Other", "a") == "b");
    CHECK(Tests().ConfigVariants().starts_with("\n'Other':\n 'a' => 'b'"));

    Tests().StartNewEpisodeTests();
    Reach(1);
    Run(11);
    CHECK(Tests().IsGroupActive("last_group"));
    CHECK(MaxLives() == 8);
    CHECK(Tests().TryReplaceConfigVariant("Other", "a") == "e");
}

TEST_CASE_FIXTURE(Tested, "a group can bring another variant of a config and other texts") {
    const std::string defs = Engine::Resources::Shared().Text("Configs/Main/DefsConfig").value();
    Publish("Main/DefsConfig_rich", Runtime::ReplaceAll(defs, R"(max_energy="5")", R"(max_energy="12")"));
    Edit("Locales/LocaleConfig_English", "</locales>", R"(<locale id="C" text="third"/></locales>)");
    PublishTests(Test("t"),
                 Group("t", R"(<replace_config name="DefsConfig" old_variant="" new_variant="rich"/>
        <locale_override source_id="A" result_id="B"/><locale_override source_id="B" result_id="C"/>
        <locale_override source_id="Windows.ErrorWindow.NetworkUnavailable" result_id="Missing"/>)" +
                                Lives(1)));
    Start();
    CHECK(MaxLives() == 12);
    CHECK(State().LocaleController->Translate("A") == "third");
    CHECK(State().LocaleController->Translate("Windows.ErrorWindow.NetworkUnavailable") == "No connection");
}

TEST_CASE_FIXTURE(Tested, "a variant that is not there leaves the usual config, until it comes") {
    const auto replace = [](const char* config, const char* from, const char* to) {
        return Runtime::Format(R"(<replace_config name="{0}" old_variant="{1}" new_variant="{2}"/>)", config,
                               from, to);
    };
    PublishTests(Test("t"), Group("t", replace("GameLevelsConfig", "en", "en_Prestge") +
                                           replace("LocaleConfig", "English", "Englsh") +
                                           replace("PurchasesConfig", "", "new")));
    const auto count = [] { return State().BalanceController->GetLevelsCount(LevelHandlerType::Regular); };
    Start();
    Run(1);
    CHECK(count() >= 200);
    CHECK(State().LocaleController->Translate("Windows.ErrorWindow.NetworkUnavailable") == "No connection");
    CHECK(Analytics.UserProperty("balance") == "GameLevelsConfig_en");
    CHECK(Log.Take().size() == 3);
    State().TryRefreshConfigs();
    CHECK(Log.Take() == Texts{});

    Publish("Balance/GameLevelsConfig_en_Prestge",
            Engine::Resources::Shared().Text("Configs/Balance/GameLevelsConfig_en_Prestige").value());
    CHECK(count() < 200);
}

TEST_CASE_FIXTURE(Tested, "a group's longer prestige round goes on at the next start") {
    PublishTests(
        Test("t"),
        Group("t",
              R"(<replace_config name="GameLevelsConfig" old_variant="en_Prestige" new_variant="en"/>)"));
    Start();
    State().ProgressController->StartPrestige();
    State().ProgressController->PrestigeController->PrestigeState().CurrentPrestigeRoundLevelIndex = 55;

    Start();
    CHECK(State().ProgressController->PrestigeRound() == 1);
    CHECK(State().ProgressController->PrestigeController->CurrentPrestigeLevelIndex() == 55);
}

TEST_CASE_FIXTURE(Tested, "a bad override is reported, and spoils neither its config nor the others") {
    const std::string onItself =
        R"(<override config_name="AbTestConfig" name="testing/@enabled" value="false"/>)";
    const auto set = [](const char* path, const char* value) {
        return Runtime::Format(R"(<override config_name="DefsConfig" name="{0}" value="{1}"/>)", path, value);
    };
    PublishTests(
        Test("t"),
        Group("t", Lives(1, "energy") + Lives(2, "energy[") + Lives(3, "nothing/@here") + Lives(9) +
                       set("energy/@max_energy", "six") + set("energy/@max_energy", "0") +
                       set("energy/@add_energy_amount", "0") + set("common/@revive_price", "") + onItself));
    Start();
    Run(11);
    CHECK(MaxLives() == 9);
    CHECK(State().DefsController->EnergyInfo()->AddEnergyAmount == 1);
    CHECK(State().DefsController->CommonInfo()->RevivePrice == 100);
    CHECK(Analytics.Count("ab_test_finished") == 0);
    const std::string log = Runtime::Join("\n", Log.Take());
    CHECK(log.find("AbTestOverrideException: OverrideNodeValue: can't find node: 'energy'") != log.npos);
    CHECK(log.find("DefsConfig cannot have the value 'six' at 'energy/@max_energy'") != log.npos);
    CHECK(log.find("from document to document") == log.npos);
}

TEST_CASE_FIXTURE(Tested, "values that only go together are changed together") {
    const auto set = [](const char* attribute, const char* value) {
        return Runtime::Format(
            R"(<override config_name="GameLevelsConfig" config_variant="en" name="levels/level[2]/phrases/phrase/@{0}" value="{1}"/>)",
            attribute, value);
    };
    PublishTests(Test("t"), Group("t", set("phrase_raw", "TOOT") + set("phrase_crypted", "TO$T")));
    Start();
    const auto levels = OrvantaContext::Instance().ConfigsLoader->GetLatest<GameLevelsConfig>("en");
    CHECK(levels->KitchenLevelInfo.Levels.at(1).Phrases.front().PhraseCrypted == "TO$T");
    CHECK(Log.Take().empty());
}

TEST_CASE_FIXTURE(Tested, "players of a group that is gone move to the tests that the document names") {
    const auto move = [](const char* to, const char* attributes = "") {
        return Runtime::Format(
            R"(<migration old_test_name="old" old_group_name="old_group" new_test_name="{0}" new_group_name="{0}_group" {1}/>)",
            to, attributes);
    };
    const std::string closed = R"(min_user_level="99")";
    PublishTests(Test("old"), Group("old", Lives(6)));
    Start();

    SUBCASE("each that fits") {
        PublishTests("<migrations>" + move("missing") + move("a") + move("b") +
                         move("c", R"(min_level="1")") + "</migrations>" + Test("a", closed) +
                         Test("b", closed) + Test("c", closed),
                     Group("a", Lives(7)) + Group("b", ""));
        CHECK(Tests().ActiveTestNames() == Texts{"a", "b"});
        CHECK(MaxLives() == 7);
        CHECK(Analytics.Count("ab_test_finished") == 1);
        CHECK(Analytics.Last("ab_test_started").EventProperties.Get("reason") == "test_migrate");
        CHECK(HasLogged("can't find test info for 'missing'"));
    }
    SUBCASE("a circle does not hang the game") {
        PublishTests(
            "<migrations>" + move("off") + "</migrations>" + Test("old") + R"(<testing name="off"/>)",
            Group("off", ""));
        const auto starts = Analytics.Count("ab_test_started");
        Run(60);
        CHECK(Analytics.Count("ab_test_started") == starts);
    }
}

TEST_CASE("a group moves its player to another document, but not to and fro for ever") {
    const std::string byRule =
        R"(<override config_name="AbTestConfigSelectorConfig" name="non_payers/country_config/@variant" value="b"/>)";
    const std::string byName = R"(<replace_config name="AbTestConfig" old_variant="" new_variant="b"/>)";
    for (const std::string& toB : {byRule, byName}) {
        const struct {
            std::string Tests, Groups;  // of the other document
            int Lives;                  // in the end
        } others[] = {
            {Tested::Test("t") + Tested::Test("b"),
             Tested::Group("t", toB) + Tested::Group("b", Tested::Lives(9)), 9},
            {Tested::Test("t") + Tested::Test("b"),
             Tested::Group("t", "") + Tested::Group("b", Tested::Lives(9)), 7},
            {Tested::Test("b"), Tested::Group("b", Tested::Lives(9)), 7},
            {"", "", 7},
        };
        for (const auto& [tests, groups, lives] : others) {
            INFO(toB, " to ", groups);
            Tested game;
            const auto changes = [&] {
                return game.Analytics.Count("ab_test_started") + game.Analytics.Count("ab_test_finished");
            };
            const std::string usual = Tested::Group("a", Tested::Lives(7));
            game.PublishTests(Tested::Test("t") + Tested::Test("a"), Tested::Group("t", toB) + usual);
            game.PublishTests(tests, groups, "_b");
            game.Start();
            CHECK(Tested::MaxLives() == lives);
            const int atFirst = changes();
            CHECK(atFirst < 30);
            game.Run(60);
            game.Start();
            game.Run(60);
            CHECK(Tested::MaxLives() == lives);
            CHECK(changes() == atFirst);

            // When the test is over, its player is where all others are.
            game.PublishTests(Tested::Test("a"), usual, "_b");
            game.PublishTests(Tested::Test("a"), usual);
            CHECK(Tested::MaxLives() == 7);
            CHECK(Tested::Tests().AfCampaignTestConfigVariant().empty());
        }
    }
}

TEST_CASE_FIXTURE(Tested, "the first rule that applies chooses the document of the tests") {
    Engine::Device::Shared().Model = "Slowphone";
    Publish("Main/AbTestConfigSelectorConfig", R"(<root>
        <payers><country_config country_code="ALL" current_restaurant_variant="" next_restaurant_variant="moved"/>
                <country_config country_code="DE" current_restaurant_variant="payer" next_restaurant_variant="moved"/></payers>
        <ua_campaigns><ua_campaign values="spring;summer" config_variant="ua" max_level_progress="10"/></ua_campaigns>
        <anr config_variant="anr"><affected_devices><device_name value="slowphone"/></affected_devices></anr>
        <non_payers><country_config country_code="ALL" variant="all"/><country_config country_code="DE" variant="de"/></non_payers></root>)");
    for (const std::string variant : {"all", "de", "anr", "ua", "payer"})
        PublishTests(Test(variant), Group(variant, ""), "_" + variant);
    Start();
    const auto selection = [] { return State().AbTestConfigSelectionController; };
    const auto checkChosen = [&](const std::string& variant) {
        CHECK(Tests().ActiveTestNames() == Texts{variant});
        CHECK(Analytics.UserProperty("ab_test_config_variant") == variant);
    };
    checkChosen("all");
    State().GeoInformationController->TrySetCountryCode("DE", UserCountrySource::ManualOverride);
    checkChosen("de");
    Edit("Main/AbTestConfigSelectorConfig", "slowphone", "Slowphone");
    checkChosen("anr");
    CHECK(Analytics.UserProperty("is_anr_device") == "True");

    // The data reaches the controller of the moment, and the first counts.
    State().Reload();
    Reach(12);
    AbTestConfigSelectionController::OnConversionDataReceived({{"campaign", "summer"}});
    AbTestConfigSelectionController::OnConversionDataReceived({{"campaign", "other"}});
    checkChosen("ua");
    CHECK(Analytics.UserProperty("ua_campaign") == "summer");
    selection()->OverrideUaCampaign("spring");  // too late for it
    checkChosen("anr");

    const auto purchases =
        std::dynamic_pointer_cast<PurchasesControllerState>(State().PurchasesController->Save());
    purchases->PlayerInfo.AddPurchase("Pack", "pack", 4.99f, Date);
    QL::EventManager::Fire(PurchaseStateUpdated{.IsSuccess = true});
    QL::EventManager::Fire(UpdateProgress{{{"Rido"}, 13}});
    checkChosen("payer");
    Start();
    checkChosen("payer");

    // There is no such document.
    QL::EventManager::Fire(UpdateProgress{{{"Words"}, 0}});
    CHECK(selection()->GetDebugInfo().ends_with("Current ab test variant: moved."));
    CHECK(HasLogged("Can't find ABTestConfig with suffix 'moved'"));
    CHECK(Analytics.UserProperty("ab_test_config_variant") == "no_variant");
    PublishTests("", "", "_moved");
    CHECK(Analytics.UserProperty("ab_test_config_variant") == "moved");
}

TEST_CASE_FIXTURE(Tested,
                  "a rollout takes a share of devices in its countries, who get their configs elsewhere") {
    Configs::Current().BaseCdns = {"https://cdn.test"};
    Start().GeoInformationController->TrySetCountryCode("DE", UserCountrySource::ManualOverride);
    const double cohort = AbTestUtils::TryParseCohortValue(AbTestUtils::GetId().substr(0, 4)).value();
    for (const auto& [part, countries, isIn] :
         std::vector<std::tuple<double, std::string, bool>>{{0, "", false},
                                                            {-1, "", false},
                                                            {(cohort - 0.5) / 0xFFFF, "", false},
                                                            {(cohort + 0.5) / 0xFFFF, "", true},
                                                            {1, "US", false},
                                                            {1, "", true},
                                                            {0.11, "tier1", true}}) {
        Publish("PartialRollout/PartialConfigRolloutConfig",
                Runtime::Format(R"(<root rollout_part="{0}" rollout_countries="{1}"/>)", part, countries));
        CHECK_MESSAGE(State().PartialConfigRolloutController->IsPartialRolloutEnabled() == isIn,
                      State().PartialConfigRolloutController->GetPartialRolloutDebugInfo());
    }
    OrvantaContext::Instance().ConfigsLoader->DownloadNewestConfigs();
    Run(1);
    CHECK(Http->Requests.at(0).Url.ends_with("/partial_config_release/main.zip"));
}
