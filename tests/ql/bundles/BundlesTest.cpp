#include <algorithm>
#include <map>
#include <set>

#include "../cdn/Online.h"
#include "engine/bundles/BundleCache.h"
#include "ql/bundles/AssetBundleLoader.h"
#include "ql/bundles/BatchBundlesLoader.h"
#include "ql/bundles/BundleAssets.h"
#include "ql/bundles/DependentAssetBundleLoader.h"
#include "ql/core/EventManager.h"
#include "support/Archives.h"

using namespace QL;
using Runtime::Format;

namespace {

/// "room" needs "art"; the two bear the tag "home". The program has no copy of its own before Ship.
struct TwoBundles : IBundleInfoProvider {
    std::string Program;
    std::set<std::string> InBuild;

    std::string GetBundlesInfoUrl(BundlesType) const override { return "bundles.xml"; }
    bool HasBundle(const std::string&) const override { return true; }
    BundlesSource GetBundleSource(const std::string& name) const override {
        return InBuild.contains(name) ? BundlesSource::Client : BundlesSource::CDN;
    }
    std::string GetBundleUrl(BundlesType, BundlesSource source, const std::string& name) const override {
        return source == BundlesSource::Client ? Program + name : name;
    }
    Texts GetBundlesForTag(const std::string& tag) const override {
        if (tag == "home") return {"room", "art"};
        return tag == "rooms" ? Texts{"room"} : Texts{};
    }
    std::string GetTagForBundle(const std::string& name) const override { return name == "HD" ? "" : "home"; }
};

struct BundleCdn : Online {
    BundleCdn() {
        Infos->Program = Folder / "program-";
        Restart();
    }

    void Restart(Texts servers = {"https://a"}, std::string version = "1.2.3.4") {
        Loader = nullptr;
        Plain = nullptr;
        NewServers();
        Plain = std::make_shared<AssetBundleLoader>(
            AssetBundleLoaderSettings{.GetBundlesType = [] { return BundlesType::HD; },
                                      .ClientVersion = version},
            Infos, CdnRequest(CdnSettings(servers)), Space);
        Loader = std::make_shared<DependentAssetBundleLoader>(Plain);
    }
    /// After what the test has scripted.
    void ServeAll(const std::string& version = "1.2.3.4", int polls = 1) {
        std::string list;
        for (const auto& [name, bytes] : Files) {
            list += Format("<bundle name='{0}' size='{1}' hash='{2}'/>", name, bytes.size(),
                           Engine::BundleHash(bytes));
            Http->Answer("https://?/" + name + "*", {.Body = bytes, .Polls = 4});
        }
        Http->Answer("https://?/bundles.xml*",
                     {.Body = Format("<root version='{0}'>{1}</root>", version, list), .Polls = polls});
    }
    /// In a program, as they are now.
    void Ship(const Texts& names) {
        for (const std::string& name : names) {
            Engine::Files::Write(Infos->Program + name, Files.at(name));
            Infos->InBuild.insert(name);
        }
    }
    /// A new version, which new configs tell of.
    void Publish(const std::string& name,
                 const std::string& bytes = MakeArchive({{"News.xml", "<object/>"}})) {
        Files[name] = bytes;
        Infos->InBuild.erase(name);
    }
    bool IsNews(const std::string& name) { return Plain->Holder.Find(name)->Contains("News.xml"); }
    size_t Asked(const std::string& name) const {
        return std::ranges::count_if(Http->Requests,
                                     [&](const auto& request) { return request.Url.ends_with("/" + name); });
    }

    std::map<std::string, std::string> Files = {
        {"HD", MakeArchive({{"AssetBundleManifest.xml",
                             "<root><bundle name='room'><needs name='art'/></bundle></root>"}})},
        {"room", MakeArchive({{"Setup.xml", "<object name='of the room'/>"}, {"Data.xml", "<root/>"}})},
        {"art", MakeArchive({{"Setup.xml", "<object name='of the art'/>"}})}};
    std::shared_ptr<TwoBundles> Infos = std::make_shared<TwoBundles>();
    uint64_t FreeBytes = 1 << 30;
    DiskSpaceResolver Space{[this] { return FreeBytes; }, 1000};
    std::shared_ptr<AssetBundleLoader> Plain;
    std::shared_ptr<DependentAssetBundleLoader> Loader;
};

}  // namespace

TEST_CASE_FIXTURE(BundleCdn,
                  "A bundle comes once, with what it needs, and is there at the next start offline") {
    ServeAll();
    {
        const auto first = Loader->DownloadBundle("room"), second = Loader->DownloadBundle("room");
        CHECK(Await(second) == "");
        CHECK(first.Value() == second.Value());
        CHECK(Http->Requests.size() == 4);
        CHECK(Plain->Holder.Contains("art"));
        CHECK(Loader->GetBundleSize("room", false) == Files["room"].size() + Files["art"].size());
        CHECK(Loader->GetBundleSize("room", true) == 0);
    }
    Restart();
    CHECK(Loader->IsBundleDownloaded("room"));
    CHECK(Await(Loader->DownloadBundle("room")) == "");
    CHECK(Asked("room") == 0);
    CHECK(Asked("bundles.xml") == 1);
}

TEST_CASE_FIXTURE(BundleCdn, "Each bundle answers with its own assets, and goes when nobody uses it") {
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("room")) == "");
    BundleHandle room = Loader->DownloadBundle("room").Value();
    CHECK(LoadAsset<Engine::SceneObject>(*room, "Setup")->Name == "of the room");
    CHECK(LoadAsset<Engine::SceneObject>(*Plain->Holder.Find("art"), "Setup")->Name == "of the art");
    CHECK(Await(LoadAssetAsync<Engine::Sprite>(room, "Setup").Result()) ==
          "Asset 'Setup' not found in asset bundle 'room'.");
    const auto templates = LoadAllAssetAsync<Engine::SceneObject>(room).Result();
    Await(templates);
    CHECK(templates.Value().size() == 1);

    Plain->Holder.UnloadUnusedBundles();
    CHECK(Plain->Holder.Contains("art"));
    room = nullptr;
    Plain->Holder.UnloadUnusedBundles();
    CHECK_FALSE(Engine::Bundle::Find("art"));
}

TEST_CASE("What a CDN gets wrong is tried again, never used, and no hindrance later") {
    const std::string other = MakeArchive({{"Setup.xml", "<object name='of the foe'/>"}});
    const struct {
        const char* What;
        Engine::ScriptedAnswer Answer;
        size_t Requests;
        std::string Reason = {};
    } cases[] = {{"an error", {.Status = 500}, 3},
                 {"an error page with 200", {.Body = "<html/>"}, 3, "size 7 and hash"},
                 {"another file of that size", {.Body = other}, 3, Engine::BundleHash(other)},
                 {"a file cut short", {.Body = other, .StopAfter = 20}, 3},
                 {"a stall", {.Body = other, .StopAfter = 20, .Stalls = true}, 1}};
    for (const auto& test : cases) {
        CAPTURE(test.What);
        BundleCdn cdn;
        cdn.Http->Answer("https://a/art", test.Answer);
        cdn.ServeAll();
        CHECK(cdn.Await(cdn.Loader->DownloadBundle("room"))
                  .starts_with("All requests to 'art' (last base url: 'https://a')"));
        CHECK(cdn.Asked("art") == test.Requests);
        const std::string log = Runtime::Join("\n", cdn.Log.Take());
        CHECK((log.find("'https://a/art' is not the file") != log.npos) == !test.Reason.empty());
        CHECK(log.find(test.Reason) != log.npos);
        CHECK(cdn.Asked("room") == 0);
        CHECK_FALSE(cdn.Loader->IsBundleDownloaded("art"));
        CHECK_FALSE(cdn.Loader->IsDownloadingAnyBundles(false));

        cdn.Restart({"https://a", "https://b"});
        cdn.Http->Answer("https://a/art", test.Answer);
        cdn.ServeAll();
        CHECK(cdn.Await(cdn.Loader->DownloadBundle("room")) == "");
        CHECK(cdn.Asked("art") == 2);
    }
}

TEST_CASE_FIXTURE(BundleCdn, "While the first server keeps silent, the next one serves") {
    Restart({"https://a", "https://b"});
    Http->Answer("https://a/*", {.StopAfter = 0, .Stalls = true});
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("room")) == "");
    CHECK(World.Clock.RealTime < 10);
}

TEST_CASE("The next server is asked only when a list comes slowly, and counts only when it has one") {
    for (const bool isSlow : {false, true}) {
        BundleCdn cdn;
        cdn.Restart({"https://a", "https://b"});
        cdn.Http->Answer("https://b/*", {.Status = 404});
        cdn.ServeAll("1.2.3.4", isSlow ? 60 : 1);
        CHECK(cdn.Await(cdn.Loader->WaitBundlesInfo()) == "");
        cdn.World.Run(10);
        CHECK(cdn.Asked("bundles.xml") == 1 + isSlow);
    }
}

TEST_CASE_FIXTURE(BundleCdn,
                  "A start without a network fails its callers, and works once the network is back") {
    std::string message;
    Loader->DownloadBundleWithCallback(
        "room", [&](const BundleHandle&, const std::string& text, uint64_t) { message = text; });
    World.Run(1);
    CHECK(message.starts_with("Downloading bundles xml error"));
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("room")) == "");
}

TEST_CASE_FIXTURE(BundleCdn, "The saved list gives way only to a good one of this client") {
    ServeAll();
    Await(Loader->WaitBundlesInfo());
    Await(Loader->WaitBundlesInfo());
    CHECK(Asked("bundles.xml") == 1);
    const std::string good = Engine::Files::ReadText(Folder / "bundles.xml");
    for (const char* bad : {"<html>Sorry</html>", "<root version='9.0.0.0'/>",
                            "<root version='1.2.3.4'><bundle/></root>", ""}) {
        NewServers();
        Http->Answer("*", {.Body = bad});
        Loader->MarkBundlesInfoExpired();
        CHECK(Await(Loader->WaitBundlesInfo()) == "");
        CHECK(Asked("bundles.xml") == 1);
        CHECK(Engine::Files::ReadText(Folder / "bundles.xml") == good);
    }
    Restart({});
    CHECK(Await(Loader->WaitBundlesInfo()) == "");
    Engine::Files::Write(Folder / "bundles.xml", "<root version=''/>");
    Restart();
    CHECK(Loader->GetBundleSize("room", false) == 0);
}

TEST_CASE_FIXTURE(BundleCdn,
                  "The program's copy doesn't wait in vain for what another bundle wants from the CDN") {
    Ship({"HD", "room", "art"});
    Publish("art");
    Http->Answer("https://a/art", {.Status = 500});
    ServeAll();
    Await(Loader->WaitBundlesInfo());
    Plain->TakeFromProgram("room");
    const auto art = Loader->DownloadBundle("art"), room = Loader->DownloadBundle("room");
    CHECK(Await(art) == "");
    CHECK(Await(room) == "");
    CHECK(room.Value()->Contains("Data.xml"));
}

TEST_CASE_FIXTURE(BundleCdn, "An update of the client clears the old versions from the cache") {
    ServeAll();
    Await(Loader->DownloadBundle("room"));
    const std::string oldArt = Engine::BundleHash(Files["art"]);
    Files["art"] = MakeArchive({{"New.xml", "<object/>"}});
    Restart({"https://a"}, "2.0.0.0");
    ServeAll("2.0.0.0");
    Await(Loader->WaitBundlesInfo());
    CHECK_FALSE(Engine::BundleCache::Contains("art", oldArt));
    CHECK(Plain->IsBundleDownloaded("room"));
}

TEST_CASE_FIXTURE(BundleCdn,
                  "A tag tells its start, its progress and its end; a full disk tells what is needed") {
    ServeAll();
    Texts events;
    float progress = 0;
    EventManager::Subscribe<Loading_Started>(
        this, {this, "start", [&](const Loading_Started& e) { events.push_back("start " + e.Tags.at(0)); }});
    EventManager::Subscribe<Loading_TagFinish>(this, {this, "end", [&](const Loading_TagFinish& e) {
                                                          events.push_back("end " + e.Error.substr(0, 10));
                                                      }});
    EventManager::Subscribe<Loading_TagProgressChange>(
        this, {this, "progress", [&](const Loading_TagProgressChange& e) { progress = e.Progress; }});

    FreeBytes = 1000 + Files["room"].size() + Files["art"].size();
    uint64_t needed = 0;
    Plain->DownloadTagWithCallback("home",
                                   [&](const std::string&, uint64_t megabytes) { needed = megabytes; });
    World.Run(1);
    CHECK(needed == 1);
    ++FreeBytes;
    CHECK(Await(Plain->DownloadTag("home")) == "");
    CHECK(events == Texts{"start home", "end Not enough", "start home", "end "});
    CHECK(progress == 1);
    std::string answer = "none";
    Loader->DownloadTagsWithCallback({"home", "empty"},
                                     [&](const std::string& error, uint64_t) { answer = error; });
    CHECK(Await(Loader->DownloadTags({"home", "empty"})) == "");
    CHECK(answer == "");
    CHECK(Loader->IsTagDownloaded("home"));
}

TEST_CASE_FIXTURE(BundleCdn, "One batch runs at a time, and each of its bundles counts the same") {
    ServeAll();
    BatchBundlesLoader batch(*Loader, Space);
    FreeBytes = 1000;
    CHECK(Await(batch.Download({"room"})).starts_with("Not enough disk space: "));
    FreeBytes = 1 << 30;
    const auto download = batch.Download({"room", "art"});
    CHECK(Await(batch.Download({"art"})) == "Download already started!");
    CHECK(batch.UpdateProgress({"art", 0.5f}) == 0.25f);
    CHECK(batch.UpdateProgress({"other", 1}) == 0.25f);
    CHECK(Await(download) == "");
    CHECK_FALSE(batch.IsDownloading());
    CHECK(Await(batch.Download({"missing"})) == "Bundle size not found: 'missing'.");
}

TEST_CASE("Whatever becomes of a release, what the program has opens") {
    const std::string needs =
        "<root><bundle name='room'><needs name='art'/><needs name='lamp'/></bundle></root>";
    for (const bool isDamaged : {true, false}) {
        CAPTURE(isDamaged);
        BundleCdn cdn;
        cdn.Files["lamp"] = cdn.Files["art"];
        cdn.Files["HD"] = MakeArchive({{"AssetBundleManifest.xml", needs}});
        cdn.Ship({"HD", "room", "art", "lamp"});
        if (isDamaged) {
            cdn.Publish("room", "no archive");
        } else {
            for (const char* name : {"room", "art", "lamp"}) cdn.Publish(name);
            cdn.Http->Answer("https://a/art", {.StopAfter = 0, .Stalls = true});
            cdn.Http->Answer("https://a/lamp", {.Status = 500});
        }
        cdn.ServeAll();
        CHECK(cdn.Await(cdn.Loader->DownloadBundle("room")) == "");
        CHECK(cdn.World.Clock.RealTime < 10);
        CHECK_FALSE(cdn.Loader->IsBundleCurrentDownloading("room"));
    }
}

TEST_CASE_FIXTURE(BundleCdn, "A damaged release of what a new bundle needs doesn't keep that closed") {
    Ship({"HD", "art"});
    Publish("art", "no archive");
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("room")) == "");
}

TEST_CASE_FIXTURE(BundleCdn, "What the program has waits for no server, once what it needs is open") {
    Ship({"HD", "room", "art"});
    Publish("art");
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("art")) == "");
    CHECK(IsNews("art"));
    Loader->MarkBundlesInfoExpired();
    CHECK(Await(Loader->DownloadBundle("room")) == "");
    CHECK(Asked("bundles.xml") == 1);
}

TEST_CASE_FIXTURE(BundleCdn, "A new bundle leaves those that it needs as the open ones fit them") {
    Ship({"HD", "room", "art"});
    CHECK(Await(Loader->DownloadBundle("art")) == "");
    Publish("art");
    Publish("room");
    Publish("fair");
    Publish("HD",
            MakeArchive({{"AssetBundleManifest.xml",
                          "<root><bundle name='room'><needs name='art'/></bundle>"
                          "<bundle name='fair'><needs name='art'/><needs name='room'/></bundle></root>"}}));
    ServeAll();
    CHECK(Await(Loader->DownloadBundle("fair")) == "");
    CHECK_FALSE(IsNews("room"));
}

TEST_CASE_FIXTURE(BundleCdn, "A tag that is in the program brings what its bundles need") {
    Ship({"HD", "room"});
    ServeAll();
    CHECK(Await(Loader->DownloadTag("rooms")) == "");
    CHECK(Loader->IsBundleDownloaded("art"));
}

TEST_CASE_FIXTURE(BundleCdn, "What a published bundle needs is published, too, and may open first") {
    const std::string newest = Files["HD"];
    Files["HD"] = MakeArchive({{"AssetBundleManifest.xml", "<root/>"}});
    Ship({"HD", "room", "art"});
    Publish("HD", newest);
    Publish("room");
    Files["art"] = MakeArchive({{"New.xml", "<object/>"}});  // of which no config tells
    ServeAll();
    Await(Loader->WaitBundlesInfo());
    Restart();
    ServeAll();
    Await(Loader->DownloadBundle("art"));
    Await(Loader->DownloadBundle("room"));
    CHECK(IsNews("room"));
}

TEST_CASE_FIXTURE(BundleCdn, "A bundle has what it needs, also when a newer list comes before the manifest") {
    const std::string newest = Files["HD"];
    Files["HD"] = MakeArchive({{"AssetBundleManifest.xml", "<root/>"}});
    ServeAll();
    Files["HD"] = newest;
    ServeAll();  // for the second who asks
    const auto room = Loader->DownloadBundle("room");
    while (Asked("HD") == 0) World.Step();
    Loader->MarkBundlesInfoExpired();
    const auto lists = Loader->WaitBundlesInfo();
    CHECK(Await(room) == "");
    CHECK(Plain->Holder.Contains("art"));
}
