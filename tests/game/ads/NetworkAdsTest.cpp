#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>

#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/net/ScriptedHttp.h"
#include "game/ads/Viewer.h"
#include "libs/ad_system/IAdSystem.h"
#include "services/consent/ConsentStandIn.h"
#include "support/AdAnswers.h"
#include "support/AnalyticsRecorder.h"
#include "support/LoopbackServer.h"

namespace {

/// A game that finds all of the network's services at one address.
Launch WithAdNetwork(const std::string& server, std::function<void()> prepare = {}) {
    return {.Arguments = {"--flag", "ad_system=true", "--flag", "ad_network=true"},
            .Settings = Runtime::Format(R"(<settings AdNetworkEpomUrl="{0}" AdNetworkCdnUrl="{0}")"
                                        R"( AdNetworkIpEchoUrl="{0}" AdNetworkIpToCountryUrl="{0}"/>)",
                                        server),
            .Prepare = std::move(prepare)};
}

/// Those services on this machine, with a video to show.
class AdServices {
public:
    std::string Url() const { return _server.Url(""); }
    void Offer(std::string video) {
        const std::lock_guard lock(_mutex);
        _video = std::move(video);
    }
    bool WasAsked(std::string_view start) {
        const std::lock_guard lock(_mutex);
        return std::ranges::any_of(_requests,
                                   [&](const std::string& request) { return request.starts_with(start); });
    }

private:
    std::string Serve(const std::string& request) {
        const std::lock_guard lock(_mutex);
        _requests.push_back(request);
        const std::pair<const char*, std::string> pages[] = {
            {"GET / ", "203.0.113.77"},
            {"GET /self ", "1;US;USA;United States"},
            {"GET /quenlor-ads-prod/configs/Orvanta_Android.json ", R"({"is_enabled":true})"},
            {"GET /ads-api-native?", AdAnswers::Native(Url(), "kite", "videos, images")},
            {"GET /kite.mp4 ", _video},
            {"GET /", _picture}};
        for (const auto& [start, page] : pages) {
            if (request.starts_with(start)) return LoopbackServer::Answer("200 OK", "", page);
        }
        return LoopbackServer::Answer("404 Not Found", "", "");
    }

    std::mutex _mutex;
    std::vector<std::string> _requests;
    std::string _video;
    const std::string _picture = AdAnswers::Picture();
    const LoopbackServer _server{[this](const std::string& request) { return Serve(request); }};
};

}  // namespace

TEST_CASE("A network ad goes the whole way: switch, address, request, cache, window, beacon, click, reward") {
    AdServices services;
    AnalyticsRecorder analytics;
    QuietPlayer player(analytics.Watch(WithAdNetwork(services.Url(), [&] {
        services.Offer(Engine::Resources::Shared().Bytes("AdSystem/finfolk.mp4").value());
        EditConfig("Main/AdsConfig", "<placements>", std::string("<placements>") + PlainPlacements);
    })));
    const auto waitForServer = [&](const std::function<bool()>& condition) {
        const auto patiently = [&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            return condition();
        };
        player.WaitUntil(patiently, "the server");
    };
    const std::string cache = player.Folder.Path + "/OstrelAdNetwork/Cache";
    waitForServer([&] { return !Engine::Files::List(cache, "*.mp4").empty(); });
    player.Wait(0.5);
    CHECK(services.WasAsked("GET /self "));
    CHECK(services.WasAsked("GET /ads-api-native?key=orvanta-android-rewarded&clientIp=203.0.113.77&"));
    CHECK(analytics.UserProperty("ip") == "203.0.113.77");
    CHECK(AdvertisementController::AdSystem()->IsAdNetworkServiceAvailable());

    // The mediation has the first turns of a day.
    std::string answers;
    const auto ask = [&] {
        return Viewer::Ads().TryShowAd(
            "video", [&](const std::string&, bool success) { answers += success ? "+" : "-"; });
    };
    for (int turn = 0; turn < 5 && ask() && !player.Sees("AdWindow"); ++turn) player.Wait(4);
    answers.clear();
    analytics.Events.clear();
    waitForServer([&] { return services.WasAsked("GET /shown/kite "); });
    player.WaitFor("kite");
    player.Wait(0.5);
    player.Tap("Get it");
    waitForServer([&] { return services.WasAsked("GET /tapped/kite "); });
    CHECK(Engine::Device::Shared().OpenedUrls == std::vector<std::string>{"market://kite"});
    player.Tap("AdWindow/Controls/Safe/Close");
    CHECK(answers == "+");
    CHECK(analytics.Count("ad_rewarded_video") == 1);
}

TEST_CASE(
    "The exchange gets no ids of a player who refused, and when it has no ad the maker's own steps in") {
    const auto servers = std::make_shared<Engine::ScriptedHttp>();
    servers->Answer("https://ads.test/", {.Body = "203.0.113.77"});
    servers->Answer("*/self", {.Body = "1;DE;DEU;Germany"});
    servers->Answer("*/configs/*", {.Body = R"({"is_enabled":true})"});
    servers->Answer("*", {.Status = 204});
    QuietPlayer player(WithAdNetwork("https://ads.test", [&] {
        Engine::Http::SetShared(servers);
        Services::Script<Services::ConsentStandIn>().IsGdpr = true;
        Services::ConsentStandIn::Store("0000000000", false);
    }));
    AdvertisementController::AdSystem()->ForceShowAdNetworkInterstitialAd();
    player.WaitFor("Fernly");

    const std::string md5OfNothing = "D41D8CD98F00B204E9800998ECF8427E";
    const std::string& request = servers->Requests.back().Url;
    CHECK(request.find("didmd5=" + md5OfNothing) != request.npos);
    CHECK(request.find("dpidmd5=" + md5OfNothing) != request.npos);
}
