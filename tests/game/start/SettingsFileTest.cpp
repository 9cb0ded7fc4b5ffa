/*
 * Checks how the settings of a run come about and what they do to errors and the log. Settings are
 * built from what ships, then the user's file, then the command line, each counting over the one
 * before. The cases read the result from Configs::Current() and the features, or hand broken texts
 * straight to SettingsFile::Read.
 */
#include "game/core/context/SettingsFile.h"

#include "game/basics/Configs.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/state/DefsController.h"
#include "support/LogRecorder.h"
#include "support/Player.h"

using namespace Rerorod;

TEST_CASE("each build gets its own ids, and none an address") {
    const struct {
        std::vector<std::string> Arguments;
        CdnMode Mode;
        const char* Banner;
        const char* AppId;
    } cases[] = {{{}, CdnMode::PROD, "b6a2d8e4f0c19375", ""},
                 {{"--qa", "--platform=ios"}, CdnMode::DEV, "7c1a5e9b3f6d2084", "0123456789"},
                 {{"--platform=desktop"}, CdnMode::PROD, "N/A", "N/A"}};
    for (const auto& c : cases) {
        const Player player({}, {.Arguments = c.Arguments, .WaitsForFirstScreen = false});
        const ConfigSettings& settings = Configs::Current();
        CHECK(settings.CdnMode == c.Mode);
        CHECK(settings.EnableDebugGui == (c.Mode == CdnMode::DEV));
        CHECK(settings.ApplovinBannerToken == c.Banner);
        CHECK(settings.AppsflyerAppId == c.AppId);
        CHECK(settings.BaseCdns.empty());
        // The three texts are joined, so one check fails as soon as one of them is not empty.
        CHECK(settings.CustomAnalyticsEndpoint + settings.YooMoneyApiUrl + settings.PrivacyPolicyUrl == "");
    }
}

TEST_CASE("the user's file counts over what ships, and the command line over both") {
    // Traced by flag: vibration is set only on the command line and ends false; new_gameplay is
    // false in the file but true on the command line and ends true; cross_promo comes from the
    // file alone; advertisement is in neither and keeps its shipped value. Both spellings, "--flag
    // x" and "--flag=x", are used. Without --qa the qa section is passed over, so the key stays
    // "mine".
    const Player player({}, {.Arguments = {"--flag", "vibration=false", "--flag=new_gameplay=true"},
                             .Settings = R"(<settings AppsflyerDevKey="mine"><qa AppsflyerDevKey="tester's"/>
                                                <flags new_gameplay="false" cross_promo="true"/></settings>)",
                             .WaitsForFirstScreen = false});
    // The player does not wait for a first screen here, so the state is created by hand before it
    // is read.
    GameState::TryCreate();
    const auto features = Player::State().DefsController->FeaturesInfo();
    CHECK(Configs::Current().AppsflyerDevKey == "mine");
    CHECK(features->NewGameplay);
    CHECK(features->CrossPromoAvailable);
    CHECK_FALSE(features->Vibration);
    CHECK(features->Advertisement);
}

TEST_CASE("a wrong setting is refused by its name, and its value is never told") {
    const std::pair<const char*, const char*> cases[] = {
        {"<settings ApiKey='secret'/>", "no setting ApiKey; expected: CurrentStateVersion"},
        {"<settings EnableBundles='secret'/>", "EnableBundles is wrong; expected: true, false"},
        {"<settings CdnMode='7'/>", "CdnMode is wrong; expected: DEV, PROD"},
        {"<settings BaseCdns='secret.example'/>", "begin with http://"},
        {"<settings><ios><qa Key='secret'/></ios></settings>", "no setting Key"},
        {"<settings><linux/></settings>", "no section linux"},
        {"<settings><flags crosswords='true'/></settings>", "no flag crosswords"},
        {"<settings><flags new_gameplay='secret'/></settings>",
         "new_gameplay is wrong; expected: true, false"},
        {"<settings YooMoneyApiKey=secret/>", "line 1 is no XML"}};
    for (const auto& [text, expected] : cases) {
        // Stays empty when nothing is thrown, and then the check of the beginning fails, so a
        // wrong setting that is accepted does not pass unnoticed.
        std::string message;
        try {
            ConfigSettings settings;
            SettingsFile::Read(settings, text, "mine.xml");
        } catch (const Runtime::ArgumentException& error) {
            message = error.Message();
        }
        INFO(message);
        CHECK(message.starts_with("mine.xml: "));
        CHECK(message.find(expected) != std::string::npos);
        CHECK(message.find("secret") == std::string::npos);
    }
    // A file that was named but is not there is an error, and does not quietly lead to the
    // defaults.
    CHECK_THROWS_AS(SettingsFile::Load("/no/such/settings.xml"), Runtime::ArgumentException);
}

TEST_CASE("of what libraries report, only errors reach the log") {
    LogRecorder log;
    // Three kinds go through both callbacks, which makes six reports, and two lines come out.
    // Exception is dropped here just like Warning.
    for (const QL::LogType type : {QL::LogType::Warning, QL::LogType::Error, QL::LogType::Exception}) {
        LogInitializer::LogCallback(10)(type, "plain");
        LogInitializer::LogFormatCallback(10)(type, "{0} of {1}", 1, 2);
    }
    CHECK(log.Take() == Texts{"Error: plain", "Error: 1 of 2"});
}
