#include "engine/graphics/Texture.h"
#include "libs/ad_system/Host.h"

namespace {

using Engine::ScriptedAnswer;
namespace Files = Engine::Files;

struct HostWithCdn : Host {
    HostWithCdn() {
        Settings.IsRemoteAssetDownloadEnabled = true;
        Settings.RemoteUrlCallback = [] { return "https://cdn.test/ads"; };
    }
    void Serve(const std::string& name, ScriptedAnswer answer) {
        Servers->Answer("https://cdn.test/ads/" + name, std::move(answer));
    }
    std::string Cached() const {
        std::string names;
        for (const std::string& path : Files::List(Cache)) names += path.substr(Cache.size() + 1) + " ";
        return names;
    }

    const std::string Cache = Folder / "AdSystem/Cache";
};

ScriptedAnswer WithHeader(ScriptedAnswer answer, const std::string& name, const std::string& value) {
    answer.Headers.Set(name, value);
    return answer;
}

std::string PngOf(int width, int height) {
    return Engine::Texture(width, height).EncodePng();
}

}  // namespace

TEST_CASE(
    "a downloaded config brings its files once, clears the cache of others, and is kept with its ETag") {
    HostWithCdn host;
    host.Serve(
        "adconfig.json",
        WithHeader(
            {.Body =
                 R"({"Version": "2", "RewardedVideos": [{"Id": "new", "Video": "new.mp4", "AppIcon": "icon.png"}],
                                                        "Interstitials": [{"Id": "known", "Image": "fernly.jpg"}]})"},
            "ETag", "\"two\""));
    host.Serve("adconfig.json", {.Status = 304});
    host.Serve("new.mp4", {.Body = Files::ReadBytes("content/app/AdSystem/finfolk.mp4"), .Polls = 60});
    host.Serve("icon.png", {.Body = PngOf(100, 100)});
    Files::CreateFolder(host.Cache);
    for (const char* name : {"/old.png", "/icon.png", "/x.mp4.tmp"}) Files::Write(host.Cache + name, "stale");

    host.Start();
    host.Wait(1);
    CHECK(!host.System->IsRewardedVideoReady());
    CHECK(host.System->CollectDebugInfo().AdUnits.at(1).Resources.at(0).RequestState == "In progress");
    host.Wait(60);  // slow, but never silent
    CHECK(host.Cached() == "icon.png new.mp4 ");
    CHECK(host.Servers->Requests.size() == 3);

    host.Start();
    host.Wait(1);
    REQUIRE(host.Servers->Requests.size() == 4);
    CHECK(host.Servers->Requests.back().Headers.Get("If-None-Match") == "\"two\"");
    const DebugContainer info = host.System->CollectDebugInfo();
    CHECK(info.ConfigType + info.ConfigVersion + info.FallbackConfigVersion == "remote21");
    REQUIRE(host.Rewarded());
    host.Wait(8.5);
    host.Tap("Safe/Close");
    CHECK(host.TakeEnds() == "reward;");
    CHECK(host.Reports.back().GetStr("creative_id") == "new");
}

TEST_CASE("a config that does not come leaves the built-in one, and is asked for again in its time") {
    struct Case {
        const char* What;
        ScriptedAnswer Answer;
        int Minutes;
    };
    for (const Case& test : {Case{"missing", {.Status = 404}, 60}, Case{"failing", {.Status = 500}, 15},
                             Case{"no JSON", {.Body = "<html>"}, 15}, Case{"empty", {}, 15},
                             Case{"unchanged, but not kept", {.Status = 304}, 15},
                             Case{"hanging", {.Body = "{}", .StopAfter = 1, .Stalls = true}, 15}}) {
        INFO(test.What);
        HostWithCdn host;
        host.Serve("adconfig.json", test.Answer);
        host.Start();
        host.Wait(test.Minutes * 60 - 10);
        CHECK(host.Servers->Requests.size() == 1);
        CHECK(host.System->CollectDebugInfo().ConfigVersion == "1");
        host.Wait(150);
        CHECK(host.Servers->Requests.size() == 2);
    }
}

TEST_CASE("a file that does not arrive sound is not used, and tried again after three minutes") {
    const std::string sound = PngOf(300, 300);
    const std::pair<ScriptedAnswer, const char*> cases[] = {
        {{.Status = 404}, "Response: 404 (network error: False, http error: True)"},
        {{.Body = sound, .StopAfter = 9, .Stalls = true},
         "Response: 0 (network error: True, http error: False)"},
        {{}, "Invalid downloaded file"},
        {{.Body = "no picture"}, "Invalid downloaded file"},
        {{.Body = PngOf(99, 300)}, "Invalid downloaded file"},
        {{.Body = "<svg width='300' height='300'/>"}, "Invalid downloaded file"},
        {WithHeader({.Body = sound}, "Content-Length", "100000"), "Invalid downloaded file"}};
    for (const auto& [answer, error] : cases) {
        HostWithCdn host;
        host.Serve("adconfig.json", {.Body = R"({"Interstitials": [{"Id": "a", "Image": "a.png"}]})"});
        host.Serve("a.png", answer);
        host.Serve("a.png", {.Body = sound});
        host.Start();
        host.Wait(170);
        CHECK(host.System->CollectDebugInfo().AdUnits.at(0).Resources.at(0).RequestState == error);
        CHECK(!Files::Exists(host.Cache + "/a.png"));
        host.Wait(70);
        CHECK(host.Cached() == "a.png ");
    }
}

TEST_CASE(
    "a file may come without its length, and one that is never sound is given up until the next start") {
    HostWithCdn host;
    host.Serve(
        "adconfig.json",
        {.Body =
             R"({"Interstitials": [{"Id": "a", "Image": "unmeasured.png", "Video": "huge.mp4", "AppIcon": "bad.png"}]})"});
    host.Serve("bad.png", {.Body = "no picture"});
    host.Serve("huge.mp4", WithHeader({.Body = "x"}, "Content-Length", "1000000000"));
    host.Serve("unmeasured.png", WithHeader({.Body = PngOf(300, 300)}, "Content-Length", ""));
    const auto count = [&](const char* name) {
        return std::ranges::count_if(host.Servers->Requests, [&](const Engine::HttpRequest& request) {
            return request.Url.ends_with(name);
        });
    };
    host.Start();
    host.Wait(5 * 3600);
    CHECK(host.Cached() == "unmeasured.png ");
    CHECK(count("unmeasured.png") == 1);
    CHECK(count("bad.png") == 3);
    CHECK(count("huge.mp4") == 3);
    host.Start();
    host.Wait(10);
    CHECK(count("bad.png") == 4);
}

TEST_CASE("names that lead out of the cache are neither fetched nor read") {
    HostWithCdn host;
    Files::CreateFolder(host.Cache);
    Files::Write(host.Folder / "save.json", "the player's");
    Files::Write(host.Folder / "photo.png", PngOf(300, 300));
    host.Serve(
        "adconfig.json",
        {.Body =
             R"({"Interstitials": [{"Id": "a", "Image": "../../photo.png", "AppIcon": "../../save.json"}]})"});
    host.Servers->Answer("*", {.Body = PngOf(200, 200)});
    host.Start();
    host.Wait(1);
    CHECK(host.Servers->Requests.size() == 1);
    CHECK(Files::ReadBytes(host.Folder / "save.json") == "the player's");
    CHECK(!host.Interstitial());
}

TEST_CASE("downloads wait for the connection, and end with the system") {
    HostWithCdn host;
    host.Serve("adconfig.json", {.Body = R"({"RewardedVideos": [{"Id": "a", "Video": "a.mp4"}]})"});
    host.Serve("a.mp4", {.Body = std::string(1000, 'x'), .Polls = 100});
    host.IsOnline = false;
    host.Start();
    host.Wait(10);
    host.IsOnline = true;
    host.Wait(2.8);
    CHECK(host.Servers->Requests.empty());
    host.Wait(1);
    CHECK(host.Cached() != "");
    host.System->Destroy();
    host.Wait(20);
    CHECK(host.Cached() == "");
}
