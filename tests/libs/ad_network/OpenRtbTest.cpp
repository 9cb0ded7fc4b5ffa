#include <chrono>
#include <mutex>
#include <thread>

#include "Advertiser.h"
#include "libs/ad_network/openrtb/EndpointManager.h"
#include "libs/ad_network/openrtb/VastParser.h"
#include "support/LoopbackServer.h"

namespace {

std::string Vast(const std::string& mediaFiles) {
    return "<VAST><Ad><InLine><Creatives><Creative><Linear><MediaFiles>" + mediaFiles +
           "</MediaFiles></Linear></Creative></Creatives></InLine></Ad></VAST>";
}

const std::string BannerBid =
    R"({"id":"1","impid":"banner","cid":"c","adid":"a","cat":["IAB9"],"attr":[6],"api":3,
    "ext":{"creativeFormat":2,"imageUrl":"SERVER/kite.png","renderUrl":"SERVER/shown","clickUrl":"SERVER/tapped"}})";
const std::string VideoBid =
    R"({"id":"2","impid":"video","cid":"c","adid":"a","api":["3"],"adm":")" +
    Vast("<MediaFile>SERVER/kite.mp4</MediaFile>") +
    R"(","ext":{"creativeFormat":4,"renderUrl":"SERVER/shown","clickUrl":"SERVER/tapped"}})";
const std::string Metadata =
    R"({"Apps":{"kite":{"AppIcon":"icon.png","AppName":"Kite","RedirectUrl":"market://kite",
    "LocalizedAppTitles":{"German":"Drachen"}}},"Creatives":[{"CompanyId":"c","CreativeId":"a","CustomCreativeId":"own","AppId":"kite"}]})";

std::string Seat(const std::string& bids) {
    return R"({"seatbid":[{"bid":[)" + bids + "]}]}";
}

}  // namespace

TEST_CASE_FIXTURE(Advertiser, "the OpenRTB client brings a video from a real server into the window") {
    const std::string picture = AdAnswers::Picture(), video = Video();
    std::mutex mutex;
    Lines requests;
    std::string origin;
    const LoopbackServer server([&](const std::string& request) {
        const std::lock_guard lock(mutex);
        requests.push_back(request);
        const std::pair<const char*, std::string> pages[] = {
            {"GET / ", "203.0.113.77"},
            {"GET /self ", "1;JP;JPN;Japan"},
            {"GET /quenlor-ads-prod/configs/", R"({"is_enabled":true})"},
            {"GET /quenlor-ads-prod/appMetadata.json ", Metadata},
            {"GET /quenlor-ads-prod/icon.png ", picture},
            {"GET /kite.mp4 ", video},
            {"POST /asia/orvanta-android ",
             Runtime::ReplaceAll(Seat(BannerBid + "," + VideoBid), "SERVER", origin)}};
        for (const auto& [start, page] : pages) {
            if (request.starts_with(start)) return LoopbackServer::Answer("200 OK", "", page);
        }
        return LoopbackServer::Answer("200 OK", "", "");
    });
    const auto received = [&](const char* start) {
        const std::lock_guard lock(mutex);
        for (const std::string& request : requests) {
            if (request.starts_with(start)) return request;
        }
        return std::string();
    };
    const auto waitUntil = [&](const std::function<bool()>& condition) {
        for (int i = 0; i < 10000 && !condition(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Engine::Http::Shared().Poll();
            World.Step(0.001);
        }
        REQUIRE(condition());
    };
    {
        const std::lock_guard lock(mutex);
        origin = server.Url("");
    }
    Engine::Http::SetShared(nullptr);
    Settings.Addresses = {
        "", origin, origin, origin, origin + "/europe", origin + "/america", origin + "/asia"};
    Settings.IsPreloadEnabled = false;
    Settings.UserIdCallback = [] { return "the player's id"; };
    Build(AdNetworkFactory::CreateDerozevImplementation);
    Network->OverrideLanguage(Engine::SystemLanguage::German);
    waitUntil([&] {
        return Network->IsServiceAvailable(false) && Parts->Ip->IP() && Parts->Geo->CountryCode() == "JPN";
    });

    ShowRewarded();
    waitUntil([&] { return !received("GET /shown ").empty(); });
    CHECK(WatchToTheEnd() == "Drachen");
    CHECK(TakeEnds() == "Completed");
    CHECK(Has(Analytics->Named("ad_watched").at(0),
              R"("company_id":"c","creative_id":"a","custom_creative_id":"own")"));

    const std::string post = received("POST");
    CHECK(Has(post, "Content-Type: application/json"));
    const std::string bid = QL::JsonValue::Parse(post.substr(post.find("\r\n\r\n"))).ToString();
    for (const char* part :
         {R"("imp":[{"id":"video","video":{"mimes":["video/mp4"],"minduration":0,"maxduration":0,)"
          R"("protocols":[2,3,5,6],"w":1080,"h":1920,"startdelay":0,"placement":5,"linearity":1,"skip":0,)",
          R"("pos":7,"api":[2],"ext":{"rewarded":1}},"instl":1,)",
          R"("app":{"id":"coins","bundle":"com.rerorod.orvanta",)", R"("country":"JPN")",
          R"("lmt":0,"ip":"203.0.113.77","devicetype":1,)",
          R"("test":0,"at":1,"tmax":2000,"allimps":0,"cur":["USD"],"source":{"fd":0}})"})
        CHECK_MESSAGE(Has(bid, part), bid);
    CHECK_FALSE(Console.Contains("203.0.113.77"));
    CHECK_FALSE(Console.Contains("s id"));
    CHECK(Errors() == 0);
}

TEST_CASE("bids are checked, and their app is looked up") {
    using Runtime::ReplaceAll;
    const struct {
        std::string Bids;
        const char* Reason;
        std::string Apps = Metadata;
        bool IsDebugMode = false;
    } cases[] = {
        {Seat(BannerBid), "Unknown"},
        {"", "NotAvailable"},
        {Seat(BannerBid), "NotAvailable", Metadata, true},
        {"<html>", "Error_ErrorResponse"},
        {"null", "Error_InvalidResponse"},
        {R"({"seatbid":[]})", "Error_InvalidResponse"},
        {Seat(""), "Error_InvalidResponse"},
        {ReplaceAll(Seat(BannerBid), R"({"seatbid")", R"({"nbr":99,"seatbid")"), "Error_InvalidResponse"},
        {Seat(VideoBid + "," + ReplaceAll(BannerBid, "clickUrl", "other")), "Error_InvalidResponse"},
        {Seat(ReplaceAll(BannerBid, "kite.png", "gone")), "Error_InvalidResponse"},
        {Seat(ReplaceAll(VideoBid, "InLine", "Wrapper")), "Error_InvalidResponse"},
        {Seat(ReplaceAll(BannerBid, ":2,", ":3,")), "Error_InvalidCreativeFormat"},
        {Seat(BannerBid), "Error_InvalidMetadata", R"({"Apps":{}})"},
        {Seat(BannerBid), "Error_NoMetadataCreativeFound", ReplaceAll(Metadata, R"("a")", R"("A")")},
        {Seat(BannerBid), "Error_NoMetadataAppFound", ReplaceAll(Metadata, R"(:"kite")", R"(:"boat")")},
        {Seat(BannerBid), "Error_AppIconRequestError", ReplaceAll(Metadata, "icon.png", "gone")},
    };
    for (const auto& [bids, reason, apps, isDebugMode] : cases) {
        INFO(bids);
        Advertiser app;
        Engine::Device::Shared().Profile.Screen.Resize(1600, 900);
        app.Settings.Addresses.ExchangeEurope = "https://rtb.test";
        app.Settings.IsDebugModeCallback = [isOn = isDebugMode] { return isOn; };
        app.Settings.IsAdvertisingTrackingEnabledCallback = [] { return std::nullopt; };
        app.Servers->Answer("https://rtb.test/*", {.Body = ReplaceAll(bids, "SERVER", "https://ads.test")});
        app.Servers->Answer("*/appMetadata.json", {.Body = apps});
        app.Servers->Answer("*.png", {.Body = AdAnswers::Picture()});
        NetworkParts parts(AdCommonSettings(), app.Settings, app.Analytics);
        const auto exchange = AdNetworkFactory::CreateDerozevImplementation(parts);
        const auto outcome = exchange->ServiceManager()
                                 .ProcessInterstitialAdRequest({"pause", RequestTimer(parts.Context)})
                                 .Result();
        const Engine::HttpRequest post = app.Servers->Requests.back();
        app.Wait(2);
        CHECK(Runtime::ToText(outcome.Value().Reason) == reason);
        CHECK(app.Asked("appMetadata").size() <= 1);
        CHECK(post.Headers.Get("KRITTER-DEBUG-SYSTEM") == (isDebugMode ? "TRUE" : ""));
        if (!outcome.Value().Ad) continue;

        CHECK(outcome.Value().Ad->AdUnit.CreativeType() == "Image");
        CHECK(outcome.Value().Ad->RedirectUrl == "market://kite");
        const std::string bid = QL::JsonValue::Parse(post.Body).ToString();
        for (const char* part : {R"("imp":[{"id":"banner","banner":{"format":[{"w":1920,"h":1080,)",
                                 R"("skip":1)", R"("lmt":1,"devicetype")"})
            CHECK_MESSAGE(Has(bid, part), bid);
        CHECK_MESSAGE(!(Has(bid, R"("ifa")") || Has(bid, R"("user":{"id")")), bid);
    }
}

TEST_CASE_FIXTURE(Advertiser, "VAST gives a video only in its one plain layout") {
    const std::string file =
        "<MediaFile type='video/mp4'>\n <![CDATA[https://ads.test/a.mp4?b=1&c=2]]>\n</MediaFile>";
    const std::pair<std::string, const char*> cases[] = {
        {Vast(file), "https://ads.test/a.mp4?b=1&c=2"},
        {Vast(file + file), ""},
        {Vast(""), ""},
        {Vast("<MediaFile>clips/a.mp4</MediaFile>"), ""},
        {Vast("<MediaFile>https://ads.test/a b.mp4</MediaFile>"), ""},
        {"no XML", ""},
        {"<!DOCTYPE VAST [<!ENTITY name 'a'>]>" + Vast("<MediaFile>https://ads.test/&name;</MediaFile>"), ""},
    };
    const NetworkContext context(AdCommonSettings(), {});
    for (const auto& [text, url] : cases)
        CHECK(VastParser::TryParse(context, text).value_or(VastVideoData()).Url == url);
}

TEST_CASE("countries belong to the region of the nearest exchange") {
    const RegionMapping::Table& regions = RegionMapping::CountryCodeToRegion();
    CHECK(regions.Count() == 248);
    CHECK(regions.Get("UKR") == EndpointRegion::Europe);
    CHECK(regions.Get("GRL") == EndpointRegion::America);
    CHECK(regions.Get("ZWE") == EndpointRegion::Asia);
}
