#include "game/core/ads/AdvertisementController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "support/CloudPlayer.h"
#include "support/Shopper.h"

using QL::JsonValue;

namespace {

PurchasesControllerState& PaymentsOf(GameState& state) {
    return dynamic_cast<PurchasesControllerState&>(*state.PurchasesController->Save());
}

void Buy(CloudPlayer& player, const std::vector<std::string>& purchases) {
    TestStore().Choice = true;
    for (const std::string& purchase : purchases) {
        REQUIRE(Shop().TryStartPurchase(purchase));
        player.Wait(0.5);
    }
}

JsonValue SaveIn(const SharedCloud& cloud) {
    return cloud.File().Profiles.at(0).FindEntity("Main")->Data;
}

/// What another device has made of an earlier save.
void PutBack(const SharedCloud& cloud, const JsonValue& earlier, int wins) {
    cloud.EditSave([&](JsonValue& save) {
        save = earlier;
        SharedCloud::WinsIn(save) = wins;
    });
}

}  // namespace

TEST_CASE(
    "What was paid for here comes along into the better save from the cloud, however often they meet, and "
    "whatever the clock does") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    const auto forgetIdOf = [&](size_t payment) {  // as in an older save
        PaymentsOf(player.State()).PlayerInfo.Purchases.at(payment).TransactionId.clear();
    };
    Buy(player, {"bundle_large"});
    CollectRewards(player);
    player.Link();
    forgetIdOf(0);
    player.Upload();
    const JsonValue earlier = SaveIn(cloud);
    const int32_t coins = AllCoins();
    const int32_t paid = CoinsOf("bundle_large") + CoinsOf("no_ads");

    Buy(player, {"bundle_large", "no_ads"});
    forgetIdOf(1);
    TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    Buy(player, {"coins_2"});
    PaymentsOf(player.State()).YooMoneyPendingTransactions.Set("coins_1", {"coins_1", "order-1"});
    player.State().Save(true);
    player.AllowError("the service is not set up");

    for (int wins = 4; wins < 7; ++wins) {
        CAPTURE(wins);
        PutBack(cloud, wins < 6 ? earlier : SaveIn(cloud), wins);
        player.Restart(Runtime::TimeSpan::FromHours(-1));
        player.WaitForScene("Start");
        player.Wait(3);
        CHECK(player.Wins() == wins);
        CHECK(AllCoins() == coins + paid);
        CHECK(Shop().TotalMoneySpent() == doctest::Approx(45.97));
        CHECK(PaymentsOf(player.State()).PendingPurchases.size() == 1);
        CHECK(PaymentsOf(player.State()).YooMoneyPendingTransactions.Count() == 1);
        if (player.Sees("RewardWindow")) CollectRewards(player);
        CHECK(player.State().AdvertisementController->IsEndlessNoAdsActive());
        player.Upload();
    }
    TestStore().ApproveDeferred();
    player.Wait(0.5);
    CHECK(AllCoins() == coins + paid + CoinsOf("coins_2"));
}

TEST_CASE("What was paid for on another device comes along when this one's save is better") {
    const SharedCloud cloud;
    {
        CloudPlayer first(3, cloud.Start());
        first.SignIn("Facebook");
        first.TakeReward();
        Buy(first, {"bundle_large"});
        first.Upload();
    }
    CloudPlayer player(4, cloud.Start());
    const int32_t coins = AllCoins();
    player.SignIn("Facebook");
    CollectRewards(player);
    player.WaitUntil([&] { return AllCoins() >= coins + CoinsOf("bundle_large"); }, "the goods");
    CHECK(player.Wins() == 4);
    CHECK(Shop().IsPayer());
    player.Upload();
    CHECK(SaveIn(cloud).ToString().find("bundle_large") != std::string::npos);
}

TEST_CASE("A player who signs out while a better save waits in the cloud leaves there what was paid for") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.Link();
    cloud.SetWins(4);
    Buy(player, {"bundle_large"});
    CollectRewards(player);
    TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    Buy(player, {"coins_1"});
    player.OpenAccount();
    player.Tap("FacebookOut");
    player.Client().ForgetCalls();
    player.Client().Delay = 0.5;
    player.Tap("Yes");
    player.WaitUntil([&] { return player.Client().CountCalls("UpdateSingleton") == 1; }, "the upload");
    TestStore().ApproveDeferred();
    player.WaitFor("You have signed out");
    CHECK(cloud.Wins() == 4);
    JsonValue states = SaveIn(cloud).AsDict()->At("states");
    CHECK(states.AsDict()->At("purchases").AsDict()->At("GrantedTransactions").AsList()->size() == 2);
}

TEST_CASE("What is paid while a player signs out reaches the save that stays on the device") {
    const SharedCloud cloud;
    CloudPlayer player(3, cloud.Start());
    player.SignIn("Facebook");
    player.TakeReward();
    TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    Buy(player, {"coins_1"});
    PaymentsOf(player.State()).YooMoneyPendingTransactions.Set("coins_2", {"coins_2", "order-1"});
    PaymentsOf(player.State()).GrantedTransactions = {"older", "newer"};
    player.AllowError("the service is not set up");
    player.SignOut();
    TestStore().ApproveDeferred();
    player.Wait(1);
    player.Tap("OK");
    player.WaitForNewStart("Level");
    REQUIRE(player.Wins() == 0);
    CollectRewards(player);
    CHECK(Wallet() == CoinsOf("coins_1"));
    CHECK(PaymentsOf(player.State()).YooMoneyPendingTransactions.Count() == 1);
    CHECK(PaymentsOf(player.State()).GrantedTransactions.front() == "older");  // the first to be forgotten
    CHECK(TestStore().UnfinishedCount() == 0);
    player.SolveLevel();
}
