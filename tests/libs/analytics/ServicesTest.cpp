#include <thread>

#include "Client.h"
#include "libs/analytics/AdvertisingIdResolver.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "libs/analytics/crashes/CrashlyticsLogger.h"
#include "services/Services.h"
#include "services/advertising_id/AdvertisingIdStandIn.h"
#include "services/attribution/AttributionStandIn.h"
#include "services/crash_reports/CrashReportsStandIn.h"
#include "support/LogRecorder.h"

using QL::AppsflyerPlatform;
using QL::AppsflyerWrapper;
using Services::Manner;

TEST_CASE("the advertising id comes when the phone has one, and a phone without is no fault") {
    using enum Engine::Platform;
    struct Case {
        Engine::Platform Platform;
        Services::Manner Manner;
        bool IsTrackingEnabled;
        bool IsDetected;
    };
    for (const Case& test : {Case{Android, Manner::Answers, false, true},
                             {Android, Manner::Fails, true, false},
                             {Ios, Manner::AnswersFromAnotherThread, true, true},
                             {Ios, Manner::Answers, false, false},
                             {Ios, Manner::Fails, true, false},
                             {Ios, Manner::Hangs, true, false},
                             {Linux, Manner::Answers, true, false}}) {
        Client client;
        Engine::Device::Shared().Profile.Platform = test.Platform;
        auto& phone = Services::Script<Services::AdvertisingIdStandIn>();
        phone.Manner = test.Manner;
        QL::AdvertisingIdResolver resolver({[&] { return test.IsTrackingEnabled; },
                                            client.Settings.LogCallback, client.Settings.LogFormatCallback,
                                            client.Settings.LogExceptionCallback});
        Names heard;
        resolver.DetectAdvertisingId([&](const std::string& id) { heard.push_back(id); });
        client.Run(3);
        CHECK(heard == (test.IsDetected ? Names{phone.Device.Id} : Names{}));
        CHECK(resolver.LastDetectedAdvertisingId().has_value() == test.IsDetected);
        CHECK(client.Faults.empty());
    }
}

struct Attributed : Client {
    Engine::Ref<AppsflyerWrapper> Prepare(AppsflyerPlatform platform = AppsflyerPlatform::GoogleAndroid) {
        const auto wrapper = Engine::SceneObject::Create("Attribution")->AddComponent<AppsflyerWrapper>();
        wrapper->InitAppsflyer({.Platform = platform, .LogCallback = Settings.LogCallback});
        return wrapper;
    }
    /// Without the ids of the events.
    Names Sent() const {
        Names sent;
        for (const std::string& call : Service.Calls()) {
            if (call.starts_with("Send")) sent.push_back(call.substr(0, call.find(" event_guid=")));
        }
        return sent;
    }

    LogRecorder Lines;
    Services::AttributionStandIn& Service = Services::Script<Services::AttributionStandIn>();
};

TEST_CASE_FIXTURE(Attributed, "attribution sends nothing before the consent, and early events after it") {
    AppsflyerWrapper::LogEvent("early", {{"event_guid", "mine"}});
    AppsflyerWrapper::LogAdRevenue("lost", 1, "", "", "", "");
    const auto wrapper = Prepare();
    CHECK(!Prepare());
    AppsflyerWrapper::LogAdRevenue("net", 0.25, "unit", "", "", "DE");
    CHECK(Sent().empty());

    wrapper->StartAppsFlyerAfterConsent({.IsGdpr = true, .HasConsentForDataUsage = true});
    CHECK(Service.CountCalls("SetConsentData GDPR True False") == 1);
    CHECK(Sent() == Names{"SendAdRevenue net ApplovinMax 0.25 USD adUnitIdentifier=unit location=DE",
                          "SendEvent early"});
    CHECK(!Service.Calls().back().ends_with("mine"));
}

TEST_CASE("a purchase is reported in its store's way, and its receipt is not logged") {
    for (const auto& [platform, sent] : std::vector<std::pair<AppsflyerPlatform, Names>>{
             {AppsflyerPlatform::GoogleAndroid, {"SendGooglePurchase 4.99 USD from=shop"}},
             {AppsflyerPlatform::Ios, {"SendApplePurchase pack 4.99 USD t1 from=shop"}},
             {AppsflyerPlatform::AmazonAndroid,
              {"SendEvent af_purchase af_currency=USD af_content_id=pack af_revenue=4.99 af_quantity=1 "
               "af_validated=True"}},
             {AppsflyerPlatform::Other, {}}}) {
        Attributed game;
        game.Prepare(platform)->StartAppsFlyerAfterConsent({});
        AppsflyerWrapper::LogPurchase("pack", "USD", 4.99f, "t1", "secret receipt", "secret signature",
                                      {{"from", "shop"}});
        CHECK(game.Sent() == sent);
        CHECK(game.Log.find("secret") == std::string::npos);
    }
}

TEST_CASE_FIXTURE(Attributed, "conversion data arrives as texts, on the main thread") {
    Service.Manner = Manner::AnswersFromAnotherThread;
    Service.ConversionData = R"({"campaign":"spring","first":true,"cost":1.5,"site":null})";
    const auto wrapper = Prepare();
    std::vector<QL::TextMap> heard;
    wrapper->ConversionDataReceived.Subscribe(
        this, {this, "hear", [&, main = std::this_thread::get_id()](const QL::TextMap& data) {
                   if (std::this_thread::get_id() == main) heard.push_back(data);
               }});
    wrapper->StartAppsFlyerAfterConsent({});
    Run(3);
    wrapper->onConversionDataSuccess("[]");
    CHECK(heard ==
          std::vector{QL::TextMap{{"campaign", "spring"}, {"first", "True"}, {"cost", "1.5"}, {"site", ""}}});
    CHECK(Lines.Take().size() == 1);
}

struct Crashes : Client {
    struct Reports : Services::CrashReportsStandIn {
        void Log(const std::string& line) override {
            if (line.ends_with("poison")) throw Runtime::Exception("refused");
            CrashReportsStandIn::Log(line);
        }
    };
    struct Logger : QL::CrashlyticsLogger {
        Logger() : CrashlyticsLogger(std::set{QL::LogType::Warning}, true, 5, "user_id", false, {}) {}
        QL::ExtendedInfo UpdateInfo() override { return Info(); }
        std::function<QL::ExtendedInfo()> Info = [] { return QL::ExtendedInfo(); };
    };

    static Reports& UseReports() {
        Services::Use<Services::ICrashReports>(std::make_shared<Reports>());
        return Services::Script<Reports>();
    }

    LogRecorder Lines;
    Reports& Service = UseReports();
};

TEST_CASE_FIXTURE(Crashes,
                  "lines wait for the check, then go five a frame, and one that fails stops no other") {
    Service.Manner = Manner::AnswersFromAnotherThread;
    Logger logger;
    logger.TraceMessage(QL::LogType::Log, "filtered");
    logger.TraceException(Runtime::ExceptionPtr::Make<Runtime::IOException>("unimportant"), false);
    for (const char* line : {"1", "poison", "2", "3", "4", "5"})
        logger.TraceMessage(QL::LogType::Warning, line);
    logger.TraceException(Runtime::ExceptionPtr::Make<Runtime::IOException>("disk"), true);
    Run(2);
    CHECK(Service.Calls() ==
          Names{"CheckDependencies", "Log Warning: 1", "Log Warning: 2", "Log Warning: 3", "Log Warning: 4"});
    Run(1);
    CHECK(Service.CountCalls("Log") == 6);
    CHECK(Service.Calls().back() == "RecordException IOException");
}

TEST_CASE_FIXTURE(Crashes, "keys that only the main thread may read are read there") {
    Logger logger;
    Run(2);
    Service.ForgetCalls();
    logger.Info = [&, main = std::this_thread::get_id()] {
        logger.TraceMessage(QL::LogType::Warning, "inside");
        return QL::ExtendedInfo{
            {{"user_id", "u1"}, {"", "nameless"}},
            {{"main", [main] { return Runtime::ToText(std::this_thread::get_id() == main); }}}};
    };
    std::thread([&] { logger.TraceMessage(QL::LogType::Warning, "worker"); }).join();
    Run(1);
    CHECK(Service.Calls() ==
          Names{"Log Warning: inside", "SetUserId u1", "SetCustomKey main=True", "Log Warning: worker"});
}

TEST_CASE_FIXTURE(Crashes, "after a failed check the logger warns once, and its queue stays bounded") {
    Service.Manner = Manner::Fails;
    Logger logger;
    for (size_t i = 0; i < Logger::MaxQueueSize; ++i) logger.TraceMessage(QL::LogType::Warning, "line");
    Run(60);
    CHECK(Lines.Console.Count(QL::LogType::Warning) == 2);  // the check's outcome, and that lines wait
    CHECK(!Lines.Console.Contains("queue is full"));
    logger.TraceMessage(QL::LogType::Warning, "one more");
    CHECK(Lines.Console.Contains("queue is full"));
    CHECK(Service.CountCalls("Log") == 0);
}
