#include "Buyer.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/state/TimeController.h"

// Between a tap and its money there may be a slow bank, a parent, a night.

using Runtime::TimeSpan;

namespace {

/// Up to the game's word that it is not complete.
void BuyWithoutApproval(Player& player, const std::string& purchase) {
    TestStore().Choice = TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    player.Tap(purchase + "/Buy");
    player.WaitFor("need approval");
    player.Tap("OK");
}

}  // namespace

TEST_CASE("what is approved late is shown where the player is by then, and can be used there") {
    Player player(WithCoins(0), WithSales(""));
    SUBCASE("on the main screen") {
        player.Tap("TopBar/Coins");
        BuyWithoutApproval(player, "coins_1");
        player.Wait(1);
        player.PressBack();
        player.Wait(1);
        TestStore().ApproveDeferred();
        CollectRewards(player);
        player.WaitUntil([&] { return player.Sees(std::to_string(CoinsOf("coins_1"))); }, "the wallet");
    }
    SUBCASE("after the third mistake") {
        player.Tap("Level 4");
        player.TypeWrongLetters(3);
        player.Tap("Ways/ForCoins");
        BuyWithoutApproval(player, "coins_1");
        player.WaitFor("Ways/ForCoins");
        TestStore().ApproveDeferred();
        CollectRewards(player);
        player.Tap("Ways/ForCoins");
        player.WaitUntil([] { return Player::State().TarvelgameLevelController->Mistakes() == 2; },
                         "the revive");
    }
    SUBCASE("in a level that begins") {
        player.Tap("TopBar/Coins");
        BuyWithoutApproval(player, "coins_1");
        player.Wait(1);
        player.PressBack();
        player.Tap("Level 4");
        player.WaitUntil([&] { return player.Scene() != "Start"; }, "the way to the level");
        TestStore().ApproveDeferred();
        CollectRewards(player);
        player.SolveLevel();
    }
}

TEST_CASE("the end of ads is not offered once more while a slow bank works on it") {
    Player player(WithCoins(0, 60), WithSales(""));
    player.Tap("TopBar/Coins");
    player.Tap("no_ads/Buy");
    player.WaitFor("Test store: nothing is charged");
    player.Wait(2);
    TestStore().Manner = Services::Manner::Hangs;
    player.ExpectError("purchase is deferred");
    player.Tap("Buttons/Confirm");
    player.Wait(48);
    player.WaitFor("not complete yet");
    player.Tap("OK");
    player.WaitFor("bundle_large");
    CHECK(!player.Sees("no_ads/Buy"));
    player.PressBack();
    player.Wait(1);
    CHECK(!player.Sees("Offers/NoAds"));

    TestStore().Manner = Services::Manner::Answers;
    TestStore().ApproveDeferred();
    CollectRewards(player);
    CHECK(Player::State().AdvertisementController->IsEndlessNoAdsActive());
    CHECK(Shop().TotalMoneySpent() == doctest::Approx(5.99));
}

TEST_CASE(
    "only the end of ads takes the place of its offer, and no longer than for a day without an answer") {
    Player player(WithCoins(0, 60), WithSales(""));
    TestStore().Choice = TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    for (const std::string purchase : {"starter", "no_ads"}) {
        REQUIRE(Shop().TryStartPurchase(purchase));
        player.Wait(0.5);
        CHECK(player.Sees("Offers/NoAds") == (purchase == "starter"));
    }
    player.Restart(TimeSpan::FromDays(1));
    CHECK(player.Sees("Offers/NoAds"));
}

TEST_CASE("a first purchase counts twice when it did so at the tap, and only one does") {
    Player player(WithCoins(0, 100), WithSales(""));
    player.Wait(0.2);
    Shop().RegisterDoublePurchasePeriodStart();
    REQUIRE(Shop().IsDoubleFirstPurchaseActive());
    const int32_t before = AllCoins();
    player.ExpectError("purchase is deferred");
    TestStore().Choice = TestStore().Defers = true;
    for (const char* purchase : {"coins_3", "coins_2"}) {
        REQUIRE(Shop().TryStartPurchase(purchase));
        player.Wait(0.5);
    }
    player.Restart(TimeSpan::FromDays(2));
    REQUIRE(!Shop().IsDoubleFirstPurchaseActive());
    TestStore().ApproveDeferred();
    player.Wait(0.5);
    CHECK(AllCoins() - before == 2 * CoinsOf("coins_3") + CoinsOf("coins_2"));
}

TEST_CASE("what a payment gives is what the player saw when it began") {
    Buyer player;
    player.ExpectError("purchase is deferred");
    TestStore().Defers = true;
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    const int32_t promised = CoinsOf("coins_1");
    PublishConfig("Main/PurchasesConfig", R"(pack_type="SoftPack" reward_name="coins_1")",
                  R"(pack_type="SoftPack" reward_name="gift")");
    player.LetPass(TimeSpan::FromMinutes(2));
    REQUIRE(CoinsOf("coins_1") != promised);
    TestStore().ApproveDeferred();
    player.Wait(0.5);
    CHECK(AllCoins() == promised);
}

TEST_CASE("a payment page that is opened again gives the newest goods, twice if either tap was to") {
    PaymentServer server;
    Buyer player(&server);
    const auto beginDoubling = [] {
        Saved().DoublePurchasePeriodStart = Player::State().TimeController->InterpolatedTime();
    };
    bool isFirstDoubled = false;
    SUBCASE("the first") {
        isFirstDoubled = true;
        beginDoubling();
    }
    SUBCASE("the second") {}
    player.OpenPaymentPage();
    Heard<PurchaseStateUpdated> results;
    player.Leave();
    PublishConfig("Main/PurchasesConfig", R"(pack_type="SoftPack" reward_name="coins_1")",
                  R"(pack_type="SoftPack" reward_name="coins_2")");
    player.ComeBack(TimeSpan::FromDays(2));
    player.Await([&] { return !results.empty(); });
    if (!isFirstDoubled) beginDoubling();
    REQUIRE(Shop().IsDoubleFirstPurchaseActive() != isFirstDoubled);
    player.OpenPaymentPage();
    server.SetStatus("succeeded");
    player.Await([] { return AllCoins() > 0; });
    CHECK(AllCoins() == 2 * CoinsOf("coins_1"));
    CHECK(Saved().PendingPurchases.empty());
}

TEST_CASE("an open payment is asked after, also when the payment page is switched off") {
    PaymentServer server;
    std::string currency = "RUB";
    Buyer player(&server, currency, [&] { TestStore().Currency = currency; });
    player.OpenPaymentPage();
    currency = "USD";
    player.Kill();
    player.Linger(3);
    REQUIRE(!Shop().IsYooMoneyActive());
    server.SetStatus("succeeded");
    player.Await([] { return AllCoins() > 0; });
    player.Linger(11);
    CHECK(AllCoins() == CoinsOf("coins_1"));
    CHECK(Saved().YooMoneyPendingTransactions.IsEmpty());
    // The store goes on selling.
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    CHECK(AllCoins() == 2 * CoinsOf("coins_1"));
}
