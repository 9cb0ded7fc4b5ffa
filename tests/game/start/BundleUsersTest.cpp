/*
 * Checks which bundle a template comes from, how long it stays in the cache and which bundles
 * count as part of the build. Templates get into the cache through loads of bundles, are found
 * there by the type of their component, and are gone once the cache is cleared. The last test
 * compares the folders on disk with the controller's lists, in both directions.
 */
#include "engine/bundles/Bundle.h"
#include "engine/files/Archive.h"
#include "game/basics/Configs.h"
#include "game/common_ui/assets/RoomBackSpriteSetup.h"
#include "game/common_ui/assets/UpgradesSpriteSetup.h"
#include "game/core/loading/BundleController.h"
#include "game/core/loading/ObjectTemplatesController.h"
#include "game/screens/room/RoomBackgroundBundlesDownloader.h"
#include "game/screens/room/UpgradeSpritesBundlesDownloader.h"
#include "support/Archives.h"
#include "support/Player.h"

using namespace Rerorod;

TEST_CASE("of two bundles with a template of one name, the one that is asked answers") {
    Player player({}, {.WaitsForFirstScreen = false});
    const BundleDownloadManager manager([&](const std::string& name) {
        // Both archives hold an entry of the same name, and the object in it bears the name of its
        // bundle, so the answer tells which archive was read.
        Engine::Files::Write(player.Folder / name,
                             MakeArchive({{"Setup.xml", "<object name='" + name + "'/>"}}));
        return Engine::Promise<BundleDownloadManager::Bundle>::Resolved(
            Engine::Bundle::Open(name, player.Folder / name));
    });
    for (const char* name : {"first", "second"})
        CHECK(manager.LoadAssetFromBundleAsync(name, "Setup").Value()->Name == name);
}

TEST_CASE(
    "templates are kept by their components until the next scene, and pictures when they were asked for") {
    Player player(Progress::AfterWins(1));
    ObjectTemplatesController& templates = *Player::State().ObjectTemplatesController;
    const auto load = templates.LoadAssetsAsync({"roombackground_rido"});
    const auto room = RoomBackgroundBundlesDownloader::Instance().GetBackgroundSpriteSetupAsync("Rido");
    player.Wait(0.5);
    CHECK(load.IsResolved());
    REQUIRE(room.Result().Value());
    // The direct load and the room's request must end in one and the same template, not in two
    // copies.
    CHECK(templates.GetTemplateFromCache<RoomBackSpriteSetup>() == room.Result().Value());
    CHECK_FALSE(templates.GetTemplateFromCache<UpgradesSpriteSetup>());
    // Asked a second time, the request is complete at once, without a wait.
    CHECK(RoomBackgroundBundlesDownloader::Instance().GetBackgroundSpriteSetupAsync("Rido").IsCompleted());
    templates.ClearCache();
    CHECK(templates.GetTemplatesFromCache<RoomBackSpriteSetup>().empty());
    const auto noKitchen = templates.CacheTemplatesForKitchen("");
    player.Wait(0.1);
    CHECK(noKitchen.IsResolved());

    // The room Cellar is looked for as the bundle roombackground_cellar. Its failure is logged,
    // and the request still completes, with null as its result.
    player.ExpectError("roombackground_cellar");
    const auto unknown = RoomBackgroundBundlesDownloader::Instance().GetBackgroundSpriteSetupAsync("Cellar");
    player.Wait(0.5);
    CHECK_FALSE(unknown.Result().Value());
    CHECK_FALSE(UpgradeSpritesBundlesDownloader::Instance().GetPreview("Oven"));
}

TEST_CASE("every bundle that ships is listed, and those that every scene needs do ship") {
    Player player({}, {.WaitsForFirstScreen = false});
    // The player did not wait for a first screen, so the state is created here, before its
    // controller is used.
    GameState::TryCreate();
    const BundleController& bundles = *Player::State().BundleController;
    // Takes the part after the last slash: "content/bundles/loading" gives "loading".
    for (const std::string& folder : Engine::Files::ListFolders("content/bundles"))
        CHECK_MESSAGE(bundles.IsBundleInBuild(folder.substr(folder.rfind('/') + 1)), folder);
    for (const std::string& name : bundles.GetEmbeddedBundles())
        CHECK_MESSAGE(Engine::Files::FolderExists("content/bundles/" + name), name);

    // The controller exists already, so it must read this switch when it is asked and not keep an
    // earlier answer.
    Configs::Current().HasEmbeddedBundles = false;
    CHECK_FALSE(bundles.IsBundleInBuild("loading"));
}
