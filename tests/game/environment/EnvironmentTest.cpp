/*
 * Runs the game's state without a screen and checks what it learns about its surroundings:
 * country, sessions, config version, connection and failed saves. The fixture stands for one
 * device. A second start saves the game, moves the date on by a day and loads again, so a value
 * that is still there was truly stored. Results are read from the controllers and from the
 * recorded analytics.
 */
#include "Installation.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/environment/NetworkController.h"
#include "game/core/environment/SessionController.h"
#include "game/core/environment/VersionController.h"
#include "libs/store_location/StoreLocationWrapper.h"
#include "services/Services.h"
#include "services/store/StoreStandIn.h"

using enum UserCountrySource;

TEST_CASE_FIXTURE(Installation, "the best source names the country, and it is remembered") {
    Configs::Current().GeoIpUrl = "https://geo.test";
    Http->Answer("https://geo.test/json/", {.Body = R"({"country_code":"DE"})"});
    const auto geo = [] { return State().GeoInformationController; };
    // A store that does not answer leaves the lookup by address as the only source at the start.
    const auto silentStore = [] {
        Services::Script<Services::StoreStandIn>().Manner = Services::Manner::Hangs;
    };
    Start(silentStore);
    // Nothing has been polled yet, so the answer prepared above has not arrived.
    CHECK(!geo()->HasUserCode());
    Run(1);
    CHECK(Analytics.UserProperty("ingame_country_code") == "DE");

    QL::StoreLocationWrapper::Instance().OnCountryCodeReceived("FR");
    Run(1);
    // The store is silent again in this run, so FR and its source can only come from the save.
    Start(silentStore);
    Run(1);
    CHECK(geo()->UserCountryCode() == "FR");
    CHECK(geo()->Source() == FromStoreInfo);

    geo()->TrySetCountryCode("BR", ManualOverride);
    // A later word from the store does not displace a country set by hand. The reset below drops
    // that one, and FR counts again.
    QL::StoreLocationWrapper::Instance().OnCountryCodeReceived("FR");
    Run(1);
    CHECK(geo()->UserCountryCode() == "BR");
    State().ResetGame(false);
    Run(1);
    CHECK(geo()->UserCountryCode() == "FR");
}

TEST_CASE("what is no country code is not believed") {
    for (const std::string answer : {R"({"country_code":"Germany"})", R"({"country_code":"de"})",
                                     R"({"country_code":7})", "{}", "<html>"}) {
        Installation game;
        Engine::Device::Shared().Profile.Store = Engine::Store::Amazon;  // it knows no country
        // Set anew in each round, because the end of an installation clears the configs.
        Configs::Current().GeoIpUrl = "https://geo.test";
        game.Http->Answer("*", {.Body = answer});
        game.Start();
        game.Run(1);
        CHECK_MESSAGE(!game.State().GeoInformationController->HasUserCode(), answer);
    }
}

TEST_CASE_FIXTURE(Installation, "lists of countries know codes, tiers and exclusions") {
    GeoInformationController& geo = *Start().GeoInformationController;
    // While the country is unknown an empty list lets the user in, but an exclusion does not, even
    // though nobody can tell whether it applies.
    CHECK(geo.IsUserCountryInCurrentLimitations(""));
    CHECK(!geo.IsUserCountryInCurrentLimitations("!US"));
    geo.TrySetCountryCode("RU", ManualOverride);
    // RU belongs to tier2 here. One fitting entry is enough, and a list of nothing but exclusions
    // admits whoever is not named.
    for (const char* list : {"tier2", "!US", "tier3,RU", "!tier1,!tier3"})
        CHECK_MESSAGE(geo.IsUserCountryInCurrentLimitations(list), std::string(list));
    // An exclusion outweighs a match, as in "RU,!tier2". Blanks are not trimmed, so " RU" is no
    // match, and empty entries match nothing.
    for (const char* list : {"!tier2", "!RU,US", "RU,!tier2", "US,tier1", " RU", ","})
        CHECK_MESSAGE(!geo.IsUserCountryInCurrentLimitations(list), std::string(list));
}

TEST_CASE_FIXTURE(Installation, "each load of the save is a session") {
    // Copied now, because each further start moves Date on.
    const Runtime::DateTime installed = Date;
    const auto sessions = [] { return State().SessionController; };
    Start();
    CHECK(!sessions()->HasPreviousSession());
    CHECK(sessions()->PrevSessionStartTime() == installed);
    Start();
    CHECK(sessions()->PrevSessionStartTime() == installed);
    CHECK(sessions()->SessionStartTime() == installed.AddDays(1));
    State().Save(true);
    // A reload within the same run counts as a session too, the third one. It is still open, hence
    // three starts and two ends.
    State().Reload();
    CHECK(sessions()->SessionId() == 3);
    CHECK(sessions()->InstallDate() == installed);
    CHECK(Analytics.Count("start_session") == 3);
    CHECK(Analytics.Count("end_session") == 2);

    State().ResetGame(false);
    State().ResetGame(false);
    CHECK(sessions()->SessionId() == 1);
    CHECK(Analytics.Count("first_interaction") == 2);  // one in the first run, one in this
}

TEST_CASE_FIXTURE(Installation, "a new version of the configs is told, and the first one remembered") {
    Start();
    Edit("Version/VersionConfig", "1.0.0", "1.0.7");
    CHECK(Analytics.UserProperty("config_version") == "1.0.7");
    // The changed config stays in place, so the 1.0.0 reported now was remembered from the first
    // start.
    Start();
    CHECK(Analytics.UserProperty("start_config_version") == "1.0.0");
}

TEST_CASE_FIXTURE(Installation, "a change of the connection is noticed at the next look") {
    Start();
    const auto online = std::exchange(Network, Engine::NetworkReachability::NotReachable);
    Run(9);
    CHECK(!State().NetworkController->IsAvailable());
    // The controller knows at once, but the property waits for the next look, which comes between
    // 9 and 11 seconds after the start.
    CHECK(Analytics.UserProperty("internet_connection") == "True");
    Run(2);
    CHECK(Analytics.UserProperty("internet_connection") == "False");

    // A clock that is set back a day must not put off the next look.
    Engine::Clock::Get().UtcNow = Engine::Clock::Get().UtcNow.AddDays(-1);
    Network = online;
    Run(11);
    CHECK(Analytics.UserProperty("internet_connection") == "True");
}

TEST_CASE_FIXTURE(Installation, "a save that cannot be written is told") {
    Start();
    // A folder with the name of the temporary file stands in the way of writing it.
    Engine::Files::CreateFolder(Folder / "save.json.tmp");
    CHECK(!State().Save(true));
    CHECK(Analytics.Last("save_failed").EventProperties.Get("result") == "unknown");
}

TEST_CASE_FIXTURE(Installation, "that an old save's coins were converted is told once") {
    Engine::Files::Copy("tests/game/state/saves/currency-0.json", Folder / "save.json");
    Start();
    // This start loads what the first one converted and saved, so nothing is left to tell.
    Start();
    CHECK(Analytics.Count("economy_migration") == 1);
    CHECK(Analytics.Last("economy_migration").EventProperties.Get("is_migrated ") == "True");
}
