/*
 * Loads a kitchen's visitors through a fake download source and checks when the loaded ones
 * suffice. For each row a new game gets a generated kitchen config, and small archives are written
 * as bundles on request. Caching runs twice, first as a mere start of the downloads and then as
 * the load whose result counts, so the number of requests also shows what is tried again.
 */
#include <doctest/doctest.h>

#include "engine/bundles/Bundle.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/core/levels/VisitorsController.h"
#include "game/state/TestGame.h"
#include "support/Archives.h"

using Engine::Resources;

TEST_CASE("a kitchen's visitors are loaded before they come") {
    using Bundle = BundleDownloadManager::Bundle;
    // The rows fit one rule: usable visitors, that is available ones less strangers, must reach 5,
    // or the number of kinds if that is smaller. So 10 kinds with 6 available and 1 stranger pass
    // with 5, and 3 kinds with 1 stranger fail with 2.
    const struct {
        int Kinds, Available;
        int Strangers;  // of those available: templates that are no visitor's
        bool IsEnough;
    } cases[] = {{10, 5, 0, true}, {10, 4, 0, false}, {3, 3, 0, true},   {3, 2, 0, false},
                 {0, 0, 0, true},  {10, 6, 1, true},  {10, 5, 1, false}, {3, 3, 1, false}};
    for (const auto& [kinds, available, strangers, isEnough] : cases) {
        CAPTURE(kinds);
        CAPTURE(available);
        CAPTURE(strangers);
        TestGame game;
        std::string visitors;
        // Names are single digits, because the loader below reads the last character of the bundle
        // name as the number; a row can therefore have at most 10 kinds.
        for (int i = 0; i < kinds; ++i) visitors += Runtime::Format("<visitor name=\"{0}\"/>", i);
        Resources::Shared().Add(
            "Configs/Balance/KitchenConfig_Test.xml",
            "<root><kitchen name=\"Test\"><visitors>" + visitors + "</visitors></kitchen></root>");

        int downloads = 0;
        const auto controller = std::make_shared<VisitorsController>(
            game.State(), BundleDownloadManager([&](const std::string& name) {
                // The first requests succeed, up to the available count, and all later ones fail,
                // including every retry.
                if (downloads++ >= available)
                    return Engine::Promise<Bundle>::Rejected(
                        Runtime::ExceptionPtr::Make<Runtime::Exception>("no network"));
                const std::string template_ = "V" + name.substr(1) + ".xml";
                const bool isStranger = name.back() - '0' < strangers;
                Engine::Files::Write(
                    game.Folder / name,
                    MakeArchive(
                        {{template_, isStranger ? "<object name=\"V\"/>"
                                                : "<object name=\"V\"><VisitorViewPoolItem/></object>"}}));
                return Engine::Promise<Bundle>::Resolved(Engine::Bundle::Open(name, game.Folder / name));
            }));
        controller->CacheVisitors("Test", true).Forget();
        CHECK(downloads == kinds);
        game.Log.Take();
        CHECK(controller->GetVisitors("Test").empty());
        // Downloading alone does not make visitors usable: none is returned yet, and one line is
        // logged per kind.
        CHECK(game.Log.Take().size() == static_cast<size_t>(kinds));

        const auto loading = controller->CacheVisitors("Test", false);
        game.World.Step();
        CHECK(loading.Result().IsResolved() == isEnough);
        // If too few are usable, even those that did load are not handed out.
        CHECK(controller->GetVisitors("Test").size() ==
              static_cast<size_t>(isEnough ? available - strangers : 0));
        CHECK(downloads == kinds + (kinds - available));  // what failed gets one more chance
        controller->ClearVisitorCache();
        CHECK(controller->GetVisitors("Test").empty());
    }
}
