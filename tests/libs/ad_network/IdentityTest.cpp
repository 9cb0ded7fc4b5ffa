#include "Advertiser.h"
#include "libs/ad_network/LogUtility.h"
#include "libs/ad_network/user/PlatformIdResolvers.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "services/Services.h"
#include "services/advertising_id/AdvertisingIdStandIn.h"

static Services::AdvertisingIdStandIn& Phone() {
    return Services::Script<Services::AdvertisingIdStandIn>();
}

TEST_CASE_FIXTURE(Advertiser,
                  "the request says who asks, as far as the player allows, and the log does not") {
    Engine::Files::Write(Folder.Path + "/device_id", "abc");
    Engine::Device& device = Engine::Device::Shared();
    device.Model = "Phone 9";
    device.OperatingSystem = "OS/ü";
    device.LocalTimeOffset = [] { return Runtime::TimeSpan::FromHours(-3.5); };
    Phone().Device.Id = "message digest";
    std::string ids;
    SUBCASE("with consent") {
        ids =
            "didsha1=A9993E364706816ABA3E25717850C26C9CD0D89D&didmd5=900150983CD24FB0D6963F7D28E17F72&"
            "dpidsha1=C12252CEDA8BE8994D5FA0290A47231C1D16AAE3&dpidmd5=F96B697D7CB7938D525A2F31AAF161D0";
    }
    SUBCASE("without") {
        Settings.IsAdvertisingTrackingEnabledCallback = [] { return false; };
        ids =
            "didsha1=DA39A3EE5E6B4B0D3255BFEF95601890AFD80709&didmd5=D41D8CD98F00B204E9800998ECF8427E&"
            "dpidsha1=DA39A3EE5E6B4B0D3255BFEF95601890AFD80709&dpidmd5=D41D8CD98F00B204E9800998ECF8427E";
    }
    Start();
    CHECK(Asked("ads-api-native").at(0) ==
          "https://epom.test/ads-api-native?key=orvanta-android-interstitial&clientIp=203.0.113.77&"
          "clientUa=OrvantaEngine%2F1.0.0.0%20com.ql.adnetwork%2F2.5.0&tz=-3&" +
              ids + "&model=Phone%209&devicetype=1&clientOs=OS%2F%C3%BC&apn=com.rerorod.orvanta");
    CHECK(Console.Contains("FireOnIpResolved: ip = '203....'"));
    for (const char* secret : {"203.0.113.77", "message digest", "C12252CE", "A9993E36"})
        CHECK_FALSE(Console.Contains(secret));
    for (const Engine::HttpRequest& request : Servers->Requests) CHECK(request.TimeoutSeconds > 0);
}

TEST_CASE_FIXTURE(AdScreen, "a host without settings of its own names only what it wants otherwise") {
    Servers->Answer("https://ip.test/*", {.Body = "203.0.113.77\n"});
    std::string address;
    const auto network = AdNetworkFactory::Create({}, "GooglePlay", {}, {}, {}, {}, {}, {}, {}, {}, {}, {},
                                                  {}, {}, {}, {}, {}, /*preloadWindows*/ false, {}, {}, {},
                                                  {}, [&](const std::string& ip) { address = ip; }, true,
                                                  true, {.IpEcho = "https://ip.test"});
    Wait(2);
    CHECK(address == "203.0.113.77");
    CHECK_FALSE(World.FindComponent<AdWindow>(Engine::Inactive::Include));
}

TEST_CASE("every platform answers for the advertising id") {
    using enum Engine::Platform;
    using Services::Manner;
    using Change = void (*)(AdNetworkSettings&);
    const struct {
        Engine::Platform Platform;
        Change Prepare;
        const char* Id;
        int Errors = 0;
    } cases[] = {
        {Android, nullptr, "phone"},
        {Android, [](auto&) { Phone().Manner = Manner::Fails; }, ""},
        {Android, [](auto&) { Phone().Manner = Manner::Fails, Phone().Failure = "broken"; }, "", 1},
        {Android, [](auto& s) { s.OverrideAppStore = "Amazon", Phone().Device.IsTrackingEnabled = false; },
         "device"},
        {Android, [](auto& s) { s.OverrideAppStore = "amazon", Phone().Device.IsTrackingEnabled = false; },
         "phone"},
        {Android, [](auto& s) { s.UserIdCallback = [] { return "host"; }; }, "host"},
        {Ios, [](auto&) { Phone().Device.IsTrackingEnabled = false; }, "phone"},
        {Ios, [](auto&) { Phone().Manner = Manner::AnswersFromAnotherThread; }, "phone"},
        {Ios, [](auto&) { Phone().Manner = Manner::Hangs; }, "", 1},
        {Ios, [](auto& s) { s.IsAdvertisingTrackingEnabledCallback = [] { return false; }; }, "device"},
        {Ios, [](auto& s) { s.IsAdvertisingTrackingEnabledCallback = [] { return std::nullopt; }; }, "", 1},
        {MacOs, nullptr, "device"},
        {WindowsStore, nullptr, ""},
        {Linux, nullptr, ""},
    };
    for (const auto& [platform, prepare, id, errors] : cases) {
        Advertiser app;
        Engine::Files::Write(app.Folder.Path + "/device_id", "device");
        Engine::Device::Shared().Profile.Platform = platform;
        Phone().Device.Id = "phone";
        if (prepare) prepare(app.Settings);
        NetworkContext context(AdCommonSettings(), app.Settings);
        AppConfigProvider config(context);
        AdvertisingIdResolver resolver(context, config);
        const auto answer = resolver.DetectAdvertisingId().Result();
        app.Wait(4);
        CHECK(answer.Value() == id);
        CHECK(app.Errors() == errors);
        CHECK(EditorAdvertisingIdResolver(context).DetectAdvertisingId().Result().Value() == "Editor");
    }
}

TEST_CASE_FIXTURE(Advertiser,
                  "the address is asked for again when the connection changes, or the answer failed") {
    Lines heard;
    Settings.OnIpResolved = [&](const std::string& ip) { heard.push_back(ip); };
    for (const char* text : {"198.51.100.1", "<html>", "2001:db8::1"}) {
        Servers->Answer("https://ip.test/", {.Body = text});
        if (text[0] == '<')
            Servers->Answer("https://ip.test/", {.Body = "2", .StopAfter = 0, .Stalls = true});
    }
    const auto moveTo = [&](const char* address) {
        AnswerHostNames({address});
        Wait(65);
    };
    Start();
    Wait(130);
    CHECK(Asked("ip.test").size() == 1);
    moveTo("10.9.9.1");
    CHECK(Parts->Ip->IP() == "198.51.100.1");
    moveTo("10.9.9.2");
    Wait(130);  // the server that hangs is given up
    CHECK(heard == Lines{"198.51.100.1", "2001:db8::1"});
}

TEST_CASE_FIXTURE(Advertiser, "a name service that takes its time holds up nothing but the address") {
    const Engine::Promise<Engine::AddressList> answer;
    Engine::NameService::Get().Resolve = [&](const std::string&) { return answer; };
    Start();
    Wait(200);
    CHECK(Parts->Geo->CountryCode() == "DEU");
    CHECK(Asked("ip.test").empty());

    SUBCASE("it answers in the end") {
        answer.Resolve({"10.0.0.2"});
        Wait(200);
        CHECK(Asked("ip.test").size() == 1);
    }
    SUBCASE("it does not know the name") {
        answer.Reject(Runtime::ExceptionPtr::Make<Runtime::IOException>("no such host"));
        Wait(2);
        CHECK(Parts->Ip->IP() == "203.0.113.77");
        CHECK(Console.Contains("GetAddressListByDns: exception"));
    }
    SUBCASE("the network ends first") {
        Network = nullptr;
        answer.Resolve({"10.0.0.2"});
        Wait(2);
    }
}

TEST_CASE_FIXTURE(Advertiser,
                  "the country is asked for every half hour until it is known, and rules the filter") {
    Servers->Answer("https://geo.test/self", {.Body = "0;;;"});
    Servers->Answer("https://geo.test/self", {.Body = "1;US;USA;United States"});
    Start();
    const AmplitudeFilter filter(Parts->Context, *Parts->Geo);
    Wait(29 * 60);
    CHECK(filter.CanSendEvent() == std::nullopt);
    Wait(3 * 3600);
    CHECK(Parts->Geo->CountryCode() == "USA");
    CHECK(Asked("geo.test").size() == 2);
    CHECK(filter.CanSendEvent() == true);
}

TEST_CASE_FIXTURE(Advertiser, "the exchange is looked at every five minutes, and sooner while it is down") {
    for (const int status : {404, 500, 200}) Servers->Answer("https://epom.test", {.Status = status});
    Start();
    const auto isUpAfter = [&](double seconds) {
        Wait(seconds);
        Network->IsServiceAvailable(false);
        Wait(1);
        return Network->IsServiceAvailable(false);
    };
    CHECK(isUpAfter(290));
    CHECK_FALSE(isUpAfter(10));
    CHECK_FALSE(isUpAfter(80));
    CHECK(isUpAfter(10));
}

TEST_CASE_FIXTURE(Advertiser, "without addresses the network is off, quietly") {
    Settings.Addresses = {};
    Start();
    Wait(600);
    CHECK_FALSE(Network->IsServiceAvailable(true));
    CHECK(Servers->Requests.empty());
    CHECK(Errors() + Console.Count(Engine::ConsoleLevel::Warning) == 0);
}

TEST_CASE("an app needs a name and a placement under exactly its platform") {
    const std::pair<const char*, bool> cases[] = {
        {R"({"apps":{"GooglePlay":{"name":"A","defaultRewardedPlacementKey":"k"}}})", true},
        {R"({"Apps":{"googleplay":{"Name":"A","DefaultRewardedPlacementKey":"k"}}})", false},
        {R"({"Apps":{"GooglePlay":{"Name":" ","DefaultRewardedPlacementKey":"k"}}})", false},
        {R"({"Apps":{"GooglePlay":{"Name":"A","DefaultRewardedPlacementKey":" "}}})", false},
        {R"({"Apps":null})", false},
        {"{", false},
    };
    for (const auto& [json, isReady] : cases) {
        Advertiser app;
        Engine::Resources::Shared().Add("OstrelAdNetwork/adNetworkRuntimeConfig.json", json);
        app.Start();
        CHECK(app.Network->IsReadyToUse() == isReady);
        CHECK(app.Asked("ads-api-native").size() == (isReady ? 1 : 0));
        CHECK(Engine::Preferences::Shared().Has(PersistantStateManager::Key) == isReady);
        app.ShowInterstitial();
        CHECK(app.TakeEnds() == (isReady ? "NotAvailable" : "NotSupported"));
    }
}

TEST_CASE_FIXTURE(Advertiser, "sessions are counted from what can be read") {
    const std::pair<const char*, const char*> cases[] = {{"", "0"},
                                                         {"}", "0"},
                                                         {R"({"Analytics":null})", "0"},
                                                         {R"({"Analytics":{}})", "0"},
                                                         {R"({"Analytics":{"SessionIndex":4},"x":1})", "5"}};
    for (const auto& [stored, session] : cases) {
        Engine::Preferences::Shared().SetText(PersistantStateManager::Key, stored);
        Build();
        CHECK(Engine::Preferences::Shared().GetText(PersistantStateManager::Key) ==
              R"({"Analytics":{"FirstStartUserId":null,"IsFirstStartEventSent":false,"SessionIndex":)" +
                  std::string(session) + "}}");
    }
}

TEST_CASE_FIXTURE(Advertiser, "initialization is sent until it arrives, install once for each id") {
    Analytics->Arrives = false;
    Start();
    Wait(20);  // at the switch's answer, and after 3, 9 and 21 seconds
    CHECK(Analytics->Named("initialization").size() == 4);
    Analytics->Arrives = true;
    Wait(1000);
    CHECK(Analytics->Named("initialization").size() == 5);

    Analytics->Events.clear();
    Start();
    CHECK(Analytics->Named("install").empty());
    Phone().Device.Id = "reset by its owner";
    Start();
    CHECK(Analytics->Named("install").size() == 1);
    CHECK_FALSE(Console.Contains("reset by its owner"));
    CHECK(Analytics->Properties.Get("session_index") == "2");
    CHECK(Analytics->Properties.Get("ostrel_status") == "Enabled");
}

TEST_CASE_FIXTURE(Advertiser, "long texts go in chunks to analytics and to the log") {
    const Lines pieces =
        AnalyticsHandler::CompactAndSplitStringFieldToChunks(std::string(2400, 'x') + std::string(100, ' '));
    CHECK(pieces == Lines{std::string(1024, 'x'), std::string(1024, 'x'), std::string(352, 'x')});

    const std::string line(500, 'x');
    const std::pair<std::string, size_t> cases[] = {{"", 1},
                                                    {line + "\n" + line + "\n" + line, 3},
                                                    {std::string(390, '\n'), 2},
                                                    {"a\n" + line + line + "\n" + line, 1}};
    for (const auto& [text, chunks] : cases) {
        const size_t before = Console.Lines.size();
        LogUtility::LogWithoutTruncation(AdCommonSettings(), QL::LogType::Log, "Head", text);
        CHECK(Console.Lines.size() - before == chunks);
        CHECK(Console.Lines.back().Text.starts_with(Runtime::Format("Head ({0}/{0}):\n", chunks)));
    }
}

TEST_CASE("a batch of events is written with the keys that the service reads") {
    AmplitudeEventHolder batch{.api_key = "key", .events = {{.user_id = "ann", .event_type = "start"}}};
    const std::string json = QL::ObjectJsonSerializer().ToJson(batch);
    CHECK_MESSAGE(json.starts_with(R"({"api_key":"key","events":[{"user_id":"ann","event_type":"start",)"),
                  json);
}
