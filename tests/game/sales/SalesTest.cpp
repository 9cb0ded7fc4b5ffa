#include "game/core/ads/AdvertisementController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/shop/HighLoadSaleLogger.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/shop/SaleRules.h"
#include "game/core/state/TimeController.h"
#include "support/Shopper.h"

namespace {

using Names = std::vector<std::string>;
using QL::TimeDelta;
using Runtime::TimeSpan;

void WinLevels(int count) {
    dynamic_cast<ProgressControllerState&>(*Player::State().ProgressController->Save()).CurrentLevelIndex +=
        count;
    Shop().UpdatePurchases();
}

Names NamesOf(const std::vector<PurchasesController::Purchase>& purchases) {
    Names names;
    for (const auto& purchase : purchases) names.push_back(purchase->Name);
    return names;
}

}  // namespace

TEST_CASE("the first rule that a sale fails is the reason why it does not start") {
    Player player(WithCoins(100, 10), WithSales(Sale("running", "slot='1' group_id='taken' iap_price='1'")));
    Shop().AddFakePurchase("coins_3", "coins_3", 4.99f);
    Player::State().AdvertisementController->ForceSetPlayerEcpm(3);
    const Runtime::DateTime now = Player::State().TimeController->InterpolatedTime();

    using S = PurchaseInfo&;
    const std::pair<std::function<void(S)>, std::string> cases[] = {
        {[](S s) { s.Slot = 1; }, "IsSaleSlotFree"},
        {[](S s) { s.Slot = 1, s.IsOneTimeOffer = true; }, ""},
        {[](S s) { s.MinLinearLevel = s.MaxLinearLevel = 10; }, ""},
        {[](S s) { s.MinLinearLevel = 11; }, "IsMinLinearProgressOk"},
        {[](S s) { s.MaxLinearLevel = 9; }, "IsMaxLinearProgressOk"},
        {[](S s) { s.MinPrestigeLevel = 1; }, "IsPrestigeProgressOk"},
        {[&](S s) { s.Start = now.AddHours(1); }, "IsValidTimeFrameToStart"},
        {[&](S s) { s.End = now.AddHours(-1); }, "IsValidTimeFrameToStart"},
        {[](S s) { s.Name = "running"; }, "IsNotActiveAlready"},
        {[](S s) { s.Name = "coins_3", s.BuyCount = 1; }, "IsBuyCountLimiterOk"},
        {[](S s) { s.BuyCount = 1; }, ""},  // what else was bought has no group either
        {[](S s) { s.GroupId = "taken"; }, "DontHaveSaleFromSameGroupInActiveSales"},
        {[](S s) { s.LevelsSinceLastBuy = 1; }, "PassedEnoughLevelsSinceLastPurchase"},
        {[](S s) { s.TimeSinceLastBuy = TimeDelta::FromHours(1); }, "PassedEnoughTimeSinceLastPurchase"},
        {[](S s) { s.LevelsSinceLastRewardVideoAd = 50; }, ""},  // never watched one
        {[](S s) { s.HardStock = 99; }, "IsAvailableByPlayerMaxHardStock"},
        {[](S s) { s.MinimalHardStock = 100; }, "IsAvailableByPlayerMinHardStock"},
        {[](S s) { s.MinIapPrice = 4.99f; }, "IsMinPricePurchaseLimitOk"},
        {[](S s) { s.MaxPricePurchase = 4; }, "IsMaxPricePurchaseLimitOk"},
        {[](S s) { s.Price = 0, s.MaxPricePurchase = 4, s.MinIapPrice = 9; }, ""},
        {[](S s) { s.Price = 0, s.MinAdPrice = 1; }, "IsMinAdPriceLimitOk"},
        {[](S s) { s.TimeSinceLastSession = TimeDelta::FromHours(1); }, "IsEnoughTimePassedSinceLastSession"},
        {[](S s) { s.RequiredCohortName = "others"; }, "IsRequiredAbTestCohortActive"},
        {[](S s) { s.MinEcpm = 2; }, ""},
        {[](S s) { s.MaxEcpm = 2; }, "IsEcpmInRange"},
        {[](S s) { s.Views = {{"coins_1"}}; }, "AreResourcesReadyStartRequirement"},
    };
    for (const auto& [change, reason] : cases) {
        PurchaseInfo sale;
        sale.Name = "new";
        sale.Price = 1;
        sale.RewardName = "coins_1";
        sale.Views = {{"weekly"}};
        change(sale);
        CHECK(SaleRules(*Shop().SalesSubController).CanStartNow(sale).FailReason == reason);
    }
}

TEST_CASE("a slot gets the most important group's lowest rung, and the next when that is bought") {
    Player player(
        WithCoins(0),
        WithSales(
            Sale("minor", "slot='1' iap_price='1' show_priority='1'") +
            Sale("high",
                 "slot='1' group_id='g' iap_price='9' max_iap_price='20' show_priority='5' loop_levels='1' "
                 "buy_count='2'") +
            Sale("low",
                 "slot='1' group_id='g' iap_price='2' max_iap_price='1' show_priority='5' buy_count='1'")));
    CHECK(Shop().VisibleRegularSales() == Names{"low"});
    Heard<SaleEnded> ends;
    Shop().AddFakePurchase("low", "low", 2);
    REQUIRE(ends.size() == 1);
    CHECK(ends[0].Reason == "removed");
    CHECK(Shop().VisibleRegularSales() == Names{"minor"});  // the group pauses for a level
}

TEST_CASE("a sale ends with its time, and comes back as its loop allows") {
    Player player(
        WithCoins(0),
        WithSales(Sale("once", "slot='1' group_id='a' iap_price='1' duration='1h'") +
                  Sale("timed", "slot='2' group_id='b' iap_price='1' duration='1h' loop_timeout='2h'") +
                  Sale("levels", "slot='3' iap_price='1' duration='1h' loop_levels='3'")));
    CHECK(Shop().VisibleRegularSales() == Names{"once", "timed", "levels"});
    player.Restart(TimeSpan::FromMinutes(20));
    CHECK(Shop().GetLeftSaleTime("once").Minutes() == doctest::Approx(40).epsilon(0.02));

    Heard<SaleEnded> ends;
    player.LetPass(TimeSpan::FromMinutes(41));
    REQUIRE(ends.size() == 3);
    CHECK(ends[0].Reason == "ended");
    WinLevels(2);
    CHECK(Shop().VisibleRegularSales().empty());
    player.LetPass(TimeSpan::FromHours(2));
    WinLevels(1);
    CHECK(Shop().VisibleRegularSales() == Names{"timed", "levels"});
}

TEST_CASE("with the manual trigger a sale's time runs from when it is shown") {
    Player player(WithCoins(0), WithSales(Sale("a", "iap_price='1' duration='1h' show_when='6'"),
                                          {"--flag", "use_manual_sale_view_trigger=true"}));
    player.LetPass(TimeSpan::FromHours(5));
    CHECK(Shop().VisibleRegularSales().empty());
    Shop().TryShowNewRegularSales(SaleShowTrigger::LevelLost);
    player.LetPass(TimeSpan::FromMinutes(15));
    CHECK(Shop().VisibleRegularSales() == Names{"a"});
    CHECK(Shop().GetLeftSaleTime("a").Minutes() == doctest::Approx(45).epsilon(0.01));
}

TEST_CASE("sales open by themselves by priority, with one one-time offer at most") {
    const std::string won = "iap_price='1' show_when='LevelWon' ";
    Player player(WithCoins(0, 4),
                  WithSales(Sale("never", won + "slot='1'", "<auto_open after_completed_levels='1'/>") +
                            Sale("daily", won + "slot='2' show_priority='5'",
                                 "<auto_open auto_open_period='1d' after_completed_levels='5'/>") +
                            Sale("lesser", won + "one_time_offer='true' show_priority='7'") +
                            Sale("best", won + "one_time_offer='true' show_priority='9'")));
    const auto opening = [] { return Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::LevelWon}); };
    CHECK(Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::Meta}).empty());
    CHECK(opening() == Names{"best", "daily"});

    Shop().AddOneTimeOfferToShownState(*Shop().GetSaleInfo("best"));
    Shop().ActiveSalesStates().at(1).SaleAutoOpenDate = Player::State().TimeController->InterpolatedTime();
    CHECK(opening() == Names{"lesser"});
    WinLevels(1);
    CHECK(opening() == Names{"lesser", "daily"});
}

TEST_CASE("offers without money are granted only when their price is paid") {
    Player player(WithCoins(120), WithSales(Sale("ads", "slot='1' ad_price='2' mult_ad_option='3'") +
                                            Sale("coins", "slot='2' hard_price='100'") +
                                            Sale("present", "slot='3' has_free_option='true'")));
    const int32_t pack = CoinsOf("coins_1");
    for (const bool isLast : {false, true}) {
        Shop().TryIncreasedSaleAdWatchedCounter("ads");
        CHECK(Shop().TryProcessAdSalePurchase("ads") == isLast);
    }
    CHECK(!Shop().TryProcessAdSalePurchase("ads"));
    CHECK(Shop().TryProcessHardSalePurchase("coins", "test"));
    CHECK(!Shop().TryProcessHardSalePurchase("coins", "test"));
    CHECK(AllCoins() == 20 + 4 * pack);

    Shop().SavePendingFreePurchase("present");
    for (int start = 0; start < 2; ++start) {
        player.Restart();
        CHECK(AllCoins() == 20 + 5 * pack);
    }
    Player::State().ManagerResolver.ClearAllManagers();
    Player::State().CurrencyController->SetCurrency(CurrencyType::Soft, 500, "test");
    CHECK(!Shop().TryProcessHardSalePurchase("coins", "test"));
}

TEST_CASE("the best packs begin at what the player has paid before") {
    Player player(WithCoins(0));
    CHECK(NamesOf(Shop().GetBestOfferPacks(PurchaseType::SoftPack, 2, 2)) == Names{"coins_2", "coins_3"});
    CHECK(NamesOf(Shop().GetBestOfferPacks(PurchaseType::RegularBundle, 2, 6)) ==
          Names{"bundle_large", "bundle_medium"});
    Shop().AddFakePurchase("x", "x", 50);
    CHECK(NamesOf(Shop().GetBestOfferPacks(PurchaseType::SoftPack, 2, 2)) == Names{"coins_4", "coins_5"});
}

TEST_CASE("with crosswords a pack's boosters are paid out in coins, once") {
    Player player(WithCoins(0), {.Arguments = {"--flag", "new_gameplay=true"}});
    const int32_t coins = CoinsOf("bundle_small");
    CHECK(coins > CoinsOf("coins_3"));
    CHECK(Shop().GetRewardPackForPurchase(Shop().GetPurchaseInfo("bundle_small"))->Rewards.size() == 1);
    Shop().TryRefreshConfig();
    CHECK(CoinsOf("bundle_small") == coins);
}

TEST_CASE("a long list goes to the log in numbered parts") {
    Names messages;
    HighLoadSaleLogger logger([&](QL::LogType, std::string_view message) { messages.emplace_back(message); },
                              "{0}:{1}", 2);
    for (const char* line : {"a", "b", "c"}) logger.AddLine(line);
    logger.FlushToLogger();
    logger.FlushToLogger();
    CHECK(messages == Names{"0:a\nb\n", "1:c\n"});
}
