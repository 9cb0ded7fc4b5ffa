#include <algorithm>

#include "engine/device/Device.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/ads/CmpUtils.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/loading/LoadingService.h"
#include "game/screens/entry/EntryPointStarter.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "services/Services.h"
#include "services/ad_mediation/AdMediationStandIn.h"
#include "services/attribution/AttributionStandIn.h"
#include "services/consent/ConsentStandIn.h"
#include "services/crash_reports/CrashReportsStandIn.h"
#include "services/push/PushMessagesStandIn.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;
using Services::ConsentStandIn;

TEST_CASE("a new player starts in the first level, others on the main screen, and no server is asked") {
    const struct {
        int Wins;
        std::vector<std::string> Arguments;
        const char* Scene;
    } cases[] = {{0, {}, "Level"},
                 {0, {"--flag", "new_gameplay=true"}, "CrosswordsLevel"},
                 {0, {"--platform=desktop", "--screen=1920x1080"}, "Level"},
                 {3, {}, "Start"}};
    for (const auto& c : cases) {
        // Each row gets its own recorder, set before the player exists, so that requests made
        // during the start are caught and none are left over from the row before.
        const auto http = std::make_shared<Engine::ScriptedHttp>();
        Engine::Http::SetShared(http);
        Player player(Progress::AfterWins(c.Wins), {.Arguments = c.Arguments});
        CHECK(player.Scene() == c.Scene);
        CHECK(Engine::Clock::Get().RealTime < 2.5);
        // The entry scene has to be gone by now, not merely covered by the new one.
        CHECK(Engine::World::Get().Scenes().size() == 1);
        // Gives requests that are sent a little after the first screen the time to show up.
        player.Wait(1);
        CHECK(http->Requests.empty());
    }
}

TEST_CASE("old phones get half the frames, desktops those of their display") {
    // 3072 MB is the last size that gets 30 frames, 3073 MB the first that gets 60. The desktop
    // has still less memory and yet gets the 144 of its display, so memory counts only on the
    // phone. The display is set to 144 in the phone rows too, where it must not matter.
    const std::tuple<const char*, int, int> cases[] = {
        {"android", 3072, 30}, {"android", 3073, 60}, {"desktop", 2048, 144}};
    for (const auto& [platform, memory, rate] : cases) {
        const auto prepare = [memory = memory] {
            Engine::Device::Shared().MemoryMb = memory;
            Engine::Device::Shared().Profile.Screen.RefreshRate = 144;
        };
        Player player(
            {}, {.Arguments = {"--platform", platform}, .Prepare = prepare, .WaitsForFirstScreen = false});
        player.Wait(0.1);
        CHECK(Engine::Device::Shared().TargetFrameRate == rate);
    }
}

TEST_CASE("where consent is needed nothing is tracked before the answer, which is asked once and counts") {
    const auto inEurope = [] { Services::Script<ConsentStandIn>().IsGdpr = true; };
    AnalyticsRecorder analytics;
    Player player(Progress::AfterWins(1),
                  analytics.Watch({.Prepare = inEurope, .WaitsForFirstScreen = false}));
    player.WaitFor("Test consent form");
    // Once the form is on the screen the start waits for as long as the player needs; a time limit
    // that ran on here would let the game in without an answer.
    player.Wait(40);
    CHECK(player.Scene() == "EntryPoint");
    CHECK_FALSE(QL::AppsflyerWrapper::SafeInstance()->IsSdkStarted());

    player.Tap("Don't allow");
    player.WaitForScene("Start");
    // A refusal still starts the attribution library; it is the consent data and the advertising
    // id that carry the "no".
    CHECK(QL::AppsflyerWrapper::SafeInstance()->IsSdkStarted());
    CHECK_FALSE(PrivacyFlow::IsAdTrackingAllowed());
    CHECK(analytics.UserProperty("advertising_id") == "(not set)");
    CHECK(PrivacyFlow::GetConsentResult(CmpUtils::GetPurposeConsents()) == "no_consent");

    // No tap on a form follows the restart, so reaching the main screen shows that the stored
    // answer was used.
    player.Restart();
    player.WaitForScene("Start");
    // The order takes consent from no to yes, back to no and to yes again, so that an earlier
    // answer that stuck would be noticed.
    for (const bool allows : {true, false, true}) {
        // The task is kept and not waited for at once, because it ends only after the tap on the
        // form.
        const auto again = PrivacyFlow::RequestAdditionalPrivacyForm();
        player.Tap(allows ? "Allow" : "Don't allow");
        player.WaitUntil([&] { return again.IsCompleted(); }, "the form's end");
        CHECK(PrivacyFlow::IsAdTrackingAllowed() == allows);
        CHECK(Services::Script<Services::AttributionStandIn>().Calls().back() ==
              (allows ? "SetConsentData GDPR True True" : "SetConsentData GDPR False False"));
        // Says that the id is empty after a refusal and filled after consent. An answer changed
        // later thus leaves an empty text, where the refusal at the start left "(not set)".
        CHECK(analytics.UserProperty("advertising_id").empty() != allows);
    }
    CHECK(CmpUtils::GetHumanReadableTCString().find("IABTCF_gdprApplies: 1\nIABTCF_PublisherCC: AA\n") !=
          std::string::npos);

    Services::Script<ConsentStandIn>().Manner = Services::Manner::Fails;
    // Announced before the call, as the error may come while the form is being requested.
    player.ExpectError("RequestAdditionalPrivacyForm: error: 2 / ");
    const auto failed = PrivacyFlow::RequestAdditionalPrivacyForm();
    player.Wait(0.2);
    // A form that fails must still end its task, or whoever waits for it would wait for good.
    CHECK(failed.IsCompleted());
}

TEST_CASE("the game opens although the form for consent never tells that it was answered") {
    // Only the form is told to hang, but two errors are expected: in this run the ad mediation is
    // reported as silent as well.
    const auto prepare = [] {
        Services::Script<ConsentStandIn>().IsGdpr = true;
        Services::Script<ConsentStandIn>().Manner = Services::Manner::Hangs;
    };
    Player player(Progress::AfterWins(1), {.Prepare = prepare,
                                           .WaitsForFirstScreen = false,
                                           .ExpectedErrors = {"The consent form does not answer",
                                                              "The ad mediation does not answer"}});
    player.Tap("Allow");
    player.WaitForScene("Start");
    // The answer counts although its callback never came, so it is read from the stored consent
    // and not from the end of the form.
    CHECK(PrivacyFlow::IsAdTrackingAllowed());
}

TEST_CASE("an answer to a form that comes when the game no longer waits for it counts at once") {
    struct LateForm : ConsentStandIn {
        LateForm() { IsGdpr = true; }
        void GatherConsent(Done done) override { Appear(std::move(done)).Forget(); }
        Engine::Task<> Appear(Done done) {
            if (!GetPurposeConsentStatus(1)) co_await Engine::RealSeconds(15);
            ConsentStandIn::GatherConsent(std::move(done));
        }
    };
    AnalyticsRecorder analytics;
    const auto prepare = [] { Services::Use<Services::IConsent>(std::make_shared<LateForm>()); };
    Player player(
        Progress::AfterWins(1),
        analytics.Watch({.Prepare = prepare, .ExpectedErrors = {"The consent form does not answer"}}));
    // The main screen comes first and the form after it; the tap below therefore answers a form
    // that the start has already given up on.
    player.WaitForScene("Start");
    player.Tap("Allow");
    player.Wait(1);
    // What was held back is made up for in the running game, without a restart: the mediation is
    // loaded, attribution hears the answer and analytics gets the id.
    const auto& mediation = Services::Script<Services::AdMediationStandIn>();
    CHECK(mediation.IsReady(Services::AdFormat::Rewarded, ""));
    CHECK(mediation.HasUserConsent == true);
    CHECK(Services::Script<Services::AttributionStandIn>().Calls().back() == "SetConsentData GDPR True True");
    CHECK(analytics.UserProperty("advertising_id") != "(not set)");
}

TEST_CASE("nobody hears of a player who has not answered yet, and of what is switched off nothing is asked") {
    // One recorder serves all three rows, which is why its requests are cleared at the top of the
    // loop. The address echo gets a real answer, so that lookups which build on it can go on;
    // everything else gets 404.
    const auto servers = std::make_shared<Engine::ScriptedHttp>();
    servers->Answer("https://ip.test/", {.Body = "203.0.113.77"});
    servers->Answer("*", {.Status = 404});
    // Looks for a part of the address, so a host or a path is enough to find a request.
    const auto wasAsked = [&](const std::string& part) {
        return std::ranges::any_of(servers->Requests, [&](const Engine::HttpRequest& request) {
            return request.Url.find(part) != std::string::npos;
        });
    };
    // These five follow the flags below. The hosts for location and analytics are not among them,
    // as they have to be asked in each row once the player has answered.
    const std::string services[] = {"https://ip.test", "https://epom.test", "https://network.test",
                                    "https://country.test", "/ads/adconfig.json"};
    // The rows are: switched on with a form, switched off with a form, and switched on with a form
    // that fails to appear.
    const struct {
        bool IsOn, HasForm;
    } cases[] = {{true, true}, {false, true}, {true, false}};
    for (const auto& [isOn, hasForm] : cases) {
        CAPTURE(isOn);
        CAPTURE(hasForm);
        servers->Requests.clear();
        const std::string flag = isOn ? "=true" : "=false";
        Player player(
            Progress::AfterWins(2),
            {.Arguments = {"--flag", "ad_system" + flag, "--flag", "ad_network" + flag, "--flag",
                           "custom_analytics=true", "--flag", "advertisement" + flag},
             .Settings =
                 R"(<settings AdNetworkEpomUrl="https://epom.test" AdNetworkCdnUrl="https://network.test"
                 AdNetworkIpEchoUrl="https://ip.test" AdNetworkIpToCountryUrl="https://country.test"
                 GeoIpUrl="https://geo.test" CustomAnalyticsEndpoint="https://analytics.test"
                 BaseCdns="https://cdn.test" ConfigsMode="Embedded"/>)",
             .Prepare =
                 [&, fails = !hasForm] {
                     Engine::Http::SetShared(servers);
                     Services::Script<ConsentStandIn>().IsGdpr = true;
                     if (fails) Services::Script<ConsentStandIn>().Manner = Services::Manner::Fails;
                 },
             .WaitsForFirstScreen = false});
        player.AllowError("");
        if (hasForm)
            player.WaitFor("Test consent form");
        else
            player.WaitForScene("Start");
        // A minute is long enough for delayed or repeated requests to give themselves away.
        player.Wait(60);
        for (const Engine::HttpRequest& request : servers->Requests)
            CHECK_MESSAGE(request.Url.starts_with("https://cdn.test/"), request.Url);
        // The content host is allowed before the answer, so a request for ads that went there
        // would pass the loop above and needs its own check.
        CHECK_FALSE(wasAsked("/ads/"));
        CHECK(Services::Script<Services::PushMessagesStandIn>().CountCalls("RequestToken") == 0);
        CHECK(Services::Script<Services::CrashReportsStandIn>().CountCalls("SetUserId") == 0);
        CHECK(Services::Script<Services::AdMediationStandIn>().CountCalls("Initialize") == 0);
        // Without a form it is told that the player has allowed nothing.
        CHECK(QL::AppsflyerWrapper::SafeInstance()->IsSdkStarted() == !hasForm);

        Services::Script<ConsentStandIn>().Manner = Services::Manner::Answers;
        // In this row the start is long over and will not ask again, so the form is requested by
        // hand. The task is let go, since the tap below is what ends it.
        if (!hasForm) PrivacyFlow::RequestAdditionalPrivacyForm().Forget();
        player.Tap("Don't allow");
        player.WaitForScene("Start");
        player.Wait(60);
        // Equality works both ways: a service that is on must have been asked, and one that is off
        // must not, even after the answer.
        for (const std::string& service : services) CHECK_MESSAGE(wasAsked(service) == isOn, service);
        CHECK(wasAsked("https://geo.test"));
        CHECK(wasAsked("https://analytics.test"));
        CHECK(Services::Script<Services::PushMessagesStandIn>().CountCalls("RequestToken") > 0);
        CHECK(Services::Script<Services::CrashReportsStandIn>().CountCalls("SetUserId") > 0);
        // Ads depend on their flag, while the push token and the user id above depend on the
        // answer alone.
        CHECK((Services::Script<Services::AdMediationStandIn>().CountCalls("Initialize") > 0) == isOn);
        CHECK(QL::AppsflyerWrapper::SafeInstance()->IsSdkStarted());
    }
}

TEST_CASE("attribution gets only the consent that the player gave") {
    const Player player({}, {.WaitsForFirstScreen = false});
    Services::Script<ConsentStandIn>().IsGdpr = true;
    const struct {
        // One digit for each purpose. With the first at 0 nothing is granted; a 0 in second place
        // costs personalization ("1011"), one in third place the use of data ("1101").
        const char* Purposes;
        bool Partners, DataUsage, Personalization;
        const char* Result;
    } cases[] = {{"1111", true, true, true, "consent"},    {"1011", true, true, false, "custom"},
                 {"1101", true, false, true, "custom"},    {"0111", true, false, false, "no_consent"},
                 {"1111", false, false, false, "consent"}, {"", true, false, false, "not_available"}};
    for (const auto& c : cases) {
        // Writes the answer straight into the store without a form. In the row with "1111" but no
        // partners both permissions are refused, while the result is still "consent", because
        // GetConsentResult is given the purposes alone.
        ConsentStandIn::Store(c.Purposes, c.Partners);
        const QL::AppsFlyerExternalStartData data = PrivacyFlow::CreateAppsFlyerExternalStartData();
        CHECK(data.IsGdpr);
        CHECK(data.HasConsentForDataUsage == c.DataUsage);
        CHECK(data.HasConsentForAdPersonalization == c.Personalization);
        CHECK(PrivacyFlow::GetConsentResult(c.Purposes) == c.Result);
    }
}

TEST_CASE("a return to the entry scene leaves out what belongs to the program's start") {
    Player player(Progress::AfterWins(1));
    const int asked = Services::Script<ConsentStandIn>().CountCalls("GatherConsent");
    const auto attribution = QL::AppsflyerWrapper::SafeInstance();
    OrvantaContext::Instance().LoadingService->GoEntryPoint();
    // The old main screen is still there just after the call. Without this wait the next line
    // could be met by it, before the entry scene was ever reached.
    player.WaitUntil([&] { return bool(player.Find<EntryPointStarter>()); }, "the entry scene");
    player.WaitForScene("Start");
    CHECK(Services::Script<ConsentStandIn>().CountCalls("GatherConsent") == asked);
    // The same object as before shows that the library was not set up a second time.
    CHECK(QL::AppsflyerWrapper::SafeInstance() == attribution);
}

TEST_CASE("an error at the start is shown, and leaves the player in the entry scene") {
    // Throws from the first question about the region, so the error strikes in the middle of the
    // start and not in a callback.
    struct BrokenConsent : ConsentStandIn {
        bool IsGdprRegion() const override { throw Runtime::Exception("The form is broken"); }
    };
    const auto prepare = [] { Services::Use<Services::IConsent>(std::make_shared<BrokenConsent>()); };
    Player player(
        {}, {.Prepare = prepare, .WaitsForFirstScreen = false, .ExpectedErrors = {"The form is broken"}});
    player.Tap("ErrorWindow/Buttons/Ok");
    player.Wait(2);
    // Closing the window neither tries again nor skips ahead.
    CHECK(player.Scene() == "EntryPoint");
}

TEST_CASE(
    "an update that is recommended holds the load until its window is closed, one that is needed for good") {
    for (const std::string reason : {"optional_update_recommended", "deprecated"}) {
        const auto prepare = [&] {
            // The search takes in the opening quote, so that only the value right behind this
            // attribute's name is turned from false to true.
            EditConfig("Version/VersionConfig", reason + "=\"false", reason + "=\"true");
        };
        Player player({}, {.Prepare = prepare, .WaitsForFirstScreen = false});
        player.WaitFor("ForceUpdateWindow");
        player.Wait(3);
        CHECK(player.Scene() == "");
        // Each kind is tried with its own way out: the back button must not get past a needed
        // update, while "Later" lets the load of a recommended one go on into the first level.
        if (reason == "deprecated")
            player.PressBack();
        else
            player.Tap("ForceUpdateWindow/Buttons/Later");
        player.Wait(3);
        CHECK(player.Scene() == (reason == "deprecated" ? "" : "Level"));
    }
}

TEST_CASE("the campaign that brought the player counts also when it is told long after the start") {
    // Attribution stays silent during the start, so the campaign can have come only from the
    // callback that is called by hand below.
    const auto silence = [] {
        Services::Script<Services::AttributionStandIn>().Manner = Services::Manner::Hangs;
    };
    Player player(Progress::AfterWins(1), {.Prepare = silence});
    QL::AppsflyerWrapper::SafeInstance()->onConversionDataSuccess(R"({"campaign":"summer"})");
    player.Wait(0.1);
    CHECK(Player::State().AbTestConfigSelectionController->UaCampaign() == "summer");
}

TEST_CASE("on Apple's phones a window explains the question about tracking first") {
    Player player({}, {.Arguments = {"--platform=ios"}, .WaitsForFirstScreen = false});
    player.WaitFor("AttPreviewWindow");
    // The consent service has not been called at all while the explaining window is open, which
    // fixes the order of the two.
    CHECK(Services::Script<ConsentStandIn>().Calls().empty());
    player.Tap("Continue");
    player.WaitForScene("Level");
}
