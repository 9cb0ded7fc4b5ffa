#include "../cdn/Online.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "ql/packs/CdnResourcesManager.h"

using namespace QL;

namespace {

Engine::ScriptedAnswer Picture(int width) {
    return {.Body = Engine::Texture(width, 60).EncodePng()};
}

struct Packs : Online {
    std::unique_ptr<CdnResourcesManager> Start(bool isManual, const std::string& packId = "spring") {
        auto manager = std::make_unique<CdnResourcesManager>(
            [=] { return Texts{packId}; },
            CdnResourcesExternalSettings{.ResourceNames = {"icon"},
                                         .OptionalResourceNames = {"badge"},
                                         .BaseResourcesDownloadUrlGetter = [] { return "https://cdn"; },
                                         .LogCallback =
                                             [this](LogType, std::string_view message) {
                                                 if (message.find("ResourceLoader") != message.npos)
                                                     FoundAtFault += Named();
                                             },
                                         .EmbeddedResourcePathFormat = "Packs/{0}",
                                         .CachedResourcePathFormat = "{0}/Packs.tmp/{1}",
                                         .ManuallyTriggerDownloadsProcessing = isManual});
        manager->RefreshResourcesDownloads();
        return manager;
    }
    size_t Named() const { return Engine::Files::List(Folder / "Packs.tmp", "*.png").size(); }

    /// The pictures that the next start would have found when one was no good.
    size_t FoundAtFault = 0;
};

}  // namespace

TEST_CASE("An address waits for its next turn by how the last one ended") {
    const struct {
        const char* What;
        Engine::ScriptedAnswer Answer;
        double NextTurn;
    } cases[] = {{"good", {.Body = "text"}, 300},
                 {"missing", {.Status = 404}, 60},
                 {"empty", {.Body = ""}, 60},
                 {"stalled", {.Body = "text", .StopAfter = 2, .Stalls = true}, 90}};
    for (const auto& test : cases) {
        CAPTURE(test.What);
        Online game;
        game.Http->Answer("*", test.Answer);
        const auto downloader = std::make_shared<CdnResourcesIntervalDownloader>(nullptr, 1, 50);
        downloader->AddRepeatingDownloadRequest("https://cdn/config", {});
        game.World.Run(test.NextTurn - 1, 0.25);
        CHECK(downloader->WaitingForProcessingResults.size() == (test.NextTurn == 300));
        downloader->WaitingForProcessingResults.clear();
        CHECK(game.Http->Requests.size() == 1);
        game.World.Run(5, 0.25);
        CHECK(game.Http->Requests.size() == 2);
    }
}

TEST_CASE_FIXTURE(Packs, "A pack comes when the network does, is installed when its owner says, and stays") {
    Http->Answer("https://cdn/spring_icon.png", Picture(50));
    SetReachable(false);
    auto manager = Start(true);
    World.Run(5);
    CHECK(Http->Requests.empty());
    SetReachable(true);
    World.Run(10);
    CHECK_FALSE(manager->IsResourcePackReady("spring"));
    Await(manager->ProcessAllWaitingDownloads().Result());
    CHECK(manager->GetResourcePack("spring")->Resources.At("icon")->Size().X == 50);

    NewServers();
    manager = Start(true);
    CHECK(manager->IsResourcePackReady("spring"));
    World.Run(2);
    REQUIRE(Http->Requests.size() == 1);
    CHECK(Http->Requests[0].Url == "https://cdn/spring_badge.png");

    Engine::Files::DeleteFolder(Folder / "Packs.tmp");
    manager->ReloadCachedResourcesInfo();
    CHECK_FALSE(manager->GetResourcePack("spring"));
}

TEST_CASE_FIXTURE(Packs, "Files that are no good pictures are deleted and asked for again") {
    for (const auto& answer : {Engine::ScriptedAnswer{.Body = "<html/>"}, Picture(49), Picture(64)})
        Http->Answer("*_icon.png", answer);
    const auto manager = Start(false);
    World.Run(100, 0.25);
    CHECK(Engine::Files::List(Folder / "Packs.tmp").empty());
    CHECK(FoundAtFault == 0);
    World.Run(30, 0.25);
    CHECK(manager->IsResourcePackReady("spring"));
}

TEST_CASE_FIXTURE(Packs, "A picture that is damaged on the disk is fetched anew") {
    Http->Answer("*_icon.png", Picture(64));
    Engine::Files::CreateFolder(Folder / "Packs.tmp");
    Engine::Files::Write(Folder / "Packs.tmp/spring_icon.png", "torn");
    const auto manager = Start(false);
    CHECK_FALSE(manager->GetResourcePack("spring"));
    CHECK_FALSE(manager->IsResourcePackReady("spring"));
    World.Run(2);
    CHECK(manager->GetResourcePack("spring"));
}

TEST_CASE_FIXTURE(Packs, "A pack's id leads nowhere else, and an ended manager installs nothing") {
    Http->Answer("*", Picture(64));
    auto manager = Start(false, "../save");
    World.Run(2);
    CHECK(Http->Requests.empty());

    manager = Start(false);
    while (Http->Requests.empty()) World.Step();
    manager = nullptr;
    World.Run(2);
    CHECK(Named() == 0);
}
