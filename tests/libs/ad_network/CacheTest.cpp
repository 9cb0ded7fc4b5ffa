#include "Advertiser.h"

TEST_CASE_FIXTURE(Advertiser, "preloading waits for the address, and begins with an empty folder") {
    Engine::Files::CreateFolder(CacheStateManager::Folder());
    Engine::Files::Write(CacheStateManager::Folder() + "/old.mp4", "old");
    Servers->Answer("https://ip.test/", {.Body = "203.0.113.77", .Polls = 30});
    Start();
    CHECK(CachedFiles("*").empty());
    CHECK(Asked("ads-api-native").empty());
    Wait(2);
    CHECK(Asked("ads-api-native").size() == 2);

    Parts->Ip->OnIpResolved.Fire("203.0.113.78");
    Wait(600);
    CHECK(Asked("ads-api-native").size() == 2);  // no fill is not asked for again
    CHECK(Has(Analytics->Named("ad_failed").at(0), R"("reason":"NotAvailable","background":true)"));
}

TEST_CASE("a stored ad serves for an hour, and only with its files") {
    const struct {
        int Minutes;
        const char* LostFiles;
        const char* Shown;
    } cases[] = {{59, "", "kite"}, {61, "", "boat"}, {0, "*.mp4", "boat"}, {0, "*.png", "boat"}};
    for (const auto& [minutes, lostFiles, shown] : cases) {
        Advertiser app;
        app.Servers->Answer(Advertiser::InterstitialRequest, {.Body = Advertiser::Ad("kite", "videos")});
        app.Servers->Answer(Advertiser::InterstitialRequest, {.Body = Advertiser::Ad("boat")});
        app.Start();
        app.Wait(minutes * 60);
        for (const std::string& file : app.CachedFiles(lostFiles)) Engine::Files::Delete(file);
        app.ShowInterstitial();
        CHECK(app.WatchToTheEnd() == shown);
        // The show and the next preload both wanted it.
        CHECK(app.Asked("boat.png").size() == 1);
    }
}

TEST_CASE_FIXTURE(Advertiser, "new videos push out those that were watched, never that of a waiting ad") {
    Servers->Answer(InterstitialRequest, {.Body = Ad("waiting", "videos")});
    for (const char* name : {"second", "third", "fourth"})
        Servers->Answer(RewardedRequest, {.Body = Ad(name, "videos")});
    Start();
    for (const char* name : {"second", "third"}) {
        ShowRewarded();
        CHECK(WatchToTheEnd() == name);
    }
    CHECK(CachedFiles("*.mp4").size() <= 3);
    CHECK(Asked("fourth.mp4").size() == 1);
    ShowInterstitial();
    CHECK(Shows("Creative/Video"));
    CHECK(WatchToTheEnd() == "waiting");
    CHECK(Asked("waiting.mp4").size() == 1);
    CHECK(Errors() == 0);
}

TEST_CASE_FIXTURE(Advertiser, "of five pictures the oldest goes") {
    Start();
    const auto sprite = SpriteUtils::CreateSpriteFromTexture(Engine::Texture::Decode(AdAnswers::Picture()));
    Lines paths;
    for (const char* url : {"a", "b", "c", "d", "b", "e"})
        paths.push_back(*Parts->Files.TrySaveSpriteToCache(CachedFileType::Static, url, sprite).CachedUrl);
    CHECK(paths[4] == paths[1]);
    CHECK(CachedFiles("*.png").size() == 4);
    CHECK_FALSE(Engine::Files::Exists(paths[0]));
}

TEST_CASE_FIXTURE(Advertiser, "an ad with an end card counts once, when its video is there too") {
    Servers->Answer(RewardedRequest, {.Body = Ad("kite", "videos, images")});
    const auto start = [&](Engine::ScriptedAnswer video) {
        video.Polls = 30;
        Servers->Answer("*/kite.mp4", video);
        Start();
        CHECK(CachedFiles("*.png").size() == 2);
        CHECK_FALSE(Network->IsRewardedAdAvailable());
        Wait(3);
    };
    SUBCASE("it comes") {
        start({.Body = Video()});
        CHECK(Network->IsRewardedAdAvailable());
        CHECK(Analytics->Named("ad_cached").size() == 1);
    }
    SUBCASE("it breaks off") {
        start({.Body = Video(), .StopAfter = static_cast<int64_t>(Video().size()) - 1});
        CHECK_FALSE(Network->IsRewardedAdAvailable());
        CHECK(Analytics->Named("ad_cached").empty());
        CHECK(Has(Analytics->Named("ad_failed").back(), "Error_BackgroundVideoError"));
        CHECK(CachedFiles("*.mp4*").empty());
    }
}

TEST_CASE_FIXTURE(Advertiser, "a video does without its end card") {
    Servers->Answer(RewardedRequest, {.Body = Ad("kite", "videos, images")});
    Servers->Answer("*/kite.png", {.Status = 404});
    Start();
    CHECK(Network->IsRewardedAdAvailable());
}

TEST_CASE_FIXTURE(Advertiser, "a slow video arrives however long it takes, and one that has stalled ends") {
    Servers->Answer("https://ads.test/slow.mp4", {.Body = std::string(100'000, 'x'), .Polls = 190});
    Servers->Answer("https://ads.test/stalled.mp4",
                    {.Body = std::string(1000, 'x'), .StopAfter = 500, .Stalls = true});
    Start();
    const auto save = [&](const char* name) {
        const std::string url = std::string("https://ads.test/") + name;
        return Parts->Files.TrySaveVideoToCache({url, RequestTimer(Parts->Context)}).Result();
    };
    const auto slow = save("slow.mp4"), stalled = save("stalled.mp4");
    Wait(10);
    REQUIRE(stalled.IsSettled());
    CHECK(stalled.Value().Error.ErrorName == "ConnectionError");
    CHECK_FALSE(slow.IsSettled());
    Wait(300);
    REQUIRE(slow.IsSettled());
    CHECK(slow.Value().Success());
    for (const Engine::HttpRequest& request : Servers->Requests)
        CHECK((request.TimeoutSeconds == 0) == (Has(request.Url, ".mp4") || Has(request.Url, ".png")));
}

TEST_CASE_FIXTURE(Advertiser, "a time-out of less than a second gives a file's bytes time to arrive") {
    Settings.WebRequestTimeOut = 0.5f;
    Servers->Answer("https://ads.test/slow.mp4", {.Body = "video", .Polls = 30});
    Start();
    const auto slow =
        Parts->Files.TrySaveVideoToCache({"https://ads.test/slow.mp4", RequestTimer(Parts->Context)});
    Wait(4);
    CHECK(slow.Result().Value().Success());
}

TEST_CASE_FIXTURE(Advertiser, "a failed download fails all who waited, and the next request tries anew") {
    const std::string url = "https://odd.test/clip.a/../../../x?b.c/d";
    Servers->Answer("https://odd.test/*", {.Status = 404});
    Servers->Answer("https://odd.test/*", {.Body = "video"});
    Start();
    const auto save = [&] {
        return Parts->Files.TrySaveVideoToCache({url, RequestTimer(Parts->Context)}).Result();
    };
    const auto first = save(), second = save();
    Wait(1);
    CHECK(first.Value().Error.ErrorName == "ProtocolError");
    CHECK(second.Value().Error.ErrorDetails == "404");

    const auto third = save();
    Wait(1);
    CHECK(Asked("odd.test").size() == 2);
    CHECK(CachedFiles("*") == Lines{*third.Value().CachedUrl});  // the address has no say in the path
}

TEST_CASE_FIXTURE(Advertiser, "a cache that cannot be written costs only the preload") {
    Engine::Files::Write(Folder.Path + "/OstrelAdNetwork", "in the folder's way");
    Servers->Answer(InterstitialRequest, {.Body = Ad("kite")});
    Start();
    CHECK_FALSE(Network->IsInterstitialAdAvailable());
    CHECK(Has(Analytics->Named("ad_failed").back(), "Error_BackgroundAppIconError"));
    ShowInterstitial();
    CHECK(WatchToTheEnd() == "kite");
}

TEST_CASE_FIXTURE(Advertiser, "a video that arrives but cannot be stored is a failure") {
    Start();
    const std::string path = Folder.Path + "/taken";
    Engine::Files::CreateFolder(path + "/by a folder");
    const auto failure =
        Parts->Downloads.LoadFile("https://ads.test/kite.mp4", path, RequestTimer(Parts->Context)).Result();
    Wait(1);
    CHECK(failure.Value().value_or(ErrorDto()).ErrorName == "DataProcessingError");
}

TEST_CASE_FIXTURE(Advertiser,
                  "a picture that was damaged on the device fails once, and is then fetched anew") {
    Start();
    const std::string url = "https://ads.test/kite.png", path = Folder.Path + "/damaged.png";
    Engine::Files::Write(path, "no picture");
    Parts->Files.ResetCache(CachedFileType::Icon, url);
    Parts->Files.RecordToCache(CachedFileType::Icon, url, path);
    const auto load = [&] {
        const auto texture = Parts->Pictures.LoadIconWithCache({url, RequestTimer(Parts->Context)}).Result();
        Wait(1);
        return texture.Value();
    };
    CHECK_FALSE(load());
    CHECK_FALSE(Engine::Files::Exists(path));
    CHECK(load());
}
