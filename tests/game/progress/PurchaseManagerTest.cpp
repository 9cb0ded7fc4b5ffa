/*
 * Checks the time of the doubled first purchase and the choice of packs in the shop. A temporary
 * PurchaseManager stands for each scene, while the state keeps what has to outlive them.
 */
#include <doctest/doctest.h>

#include "StartedGame.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SaleEvents.h"
#include "game/screens/shop/PurchaseManager.h"
#include "support/Heard.h"

TEST_CASE_FIXTURE(
    StartedGame,
    "the doubled first purchase begins once, and its end is told once, whatever scene there is") {
    Heard<DoublePurchaseStarted> starts;
    Heard<DoublePurchaseEnded> ends;
    PurchaseManager(nullptr).RegisterDoublePurchaseStart();
    CHECK(starts.empty());

    State().ProgressController->Cheat_SetLevel({{"Rido"}, 100});
    // Each manager dies at the end of its statement, so the single start shows that the state, not
    // the manager, remembers it.
    for (int scene = 0; scene < 3; ++scene) PurchaseManager(nullptr).RegisterDoublePurchaseStart();
    CHECK(starts.size() == 1);

    // Stops one second before the end; the two seconds run next cross it. No manager is alive by
    // then, and the end is still told.
    Engine::World::Get().Step(State().PurchasesController->LeftDoublePurchaseTime().Sec() - 1);
    CHECK(ends.empty());
    Run(2);
    CHECK(ends.size() == 1);
}

TEST_CASE_FIXTURE(StartedGame,
                  "a player who lacks coins is offered packs that are enough, and at least one") {
    const PurchaseManager shop(nullptr);
    const auto packs = shop.GetCurrencyPacks(1000, 99);
    REQUIRE(packs.size() > 1);
    CHECK(packs.size() < shop.GetCurrencyPacks(0, 99).size());
    for (const auto& pack : packs) CHECK(shop.GetRewardPackForPurchase(pack)->SoftCurrencyCount() >= 1000);
    // A second argument of 0 leaves no room for packs, but one is offered all the same.
    CHECK(shop.GetCurrencyPacks(1000, 0).size() == 1);
    CHECK(shop.GetPriceString("no such pack") == "Buy");

    const auto bundles = shop.GetAllBundles(true);
    // The dearest comes first. This needs at least two bundles of different prices.
    CHECK(bundles.front()->Price > bundles.back()->Price);
}
