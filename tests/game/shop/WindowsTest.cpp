#include "engine/ui/widgets/ClickAt.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/PurchaseFailWindow.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/buttons/SaleAdButton.h"
#include "game/screens/shop/offers/SaleWindow.h"
#include "game/screens/shop/window/ShopMainWindow.h"
#include "game/screens/shop/window/ShopWindow.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "support/AnalyticsRecorder.h"
#include "support/Shopper.h"

namespace {

using Cards = std::vector<std::string>;

Cards ShownChildren(const Engine::SceneObject& list) {
    Cards names;
    for (const auto& child : list.Children()) {
        if (child->IsActive()) names.push_back(child->Name);
    }
    return names;
}

ShopMainWindow& OpenShop(Player& player) {
    player.Tap("TopBar/Coins");
    return player.WaitFor<ShopMainWindow>();
}

void OpenSale(const std::string& name) {
    GameState::TryGetManager<PurchaseManager>()->TryShowSaleWindow(name);
}

void WaitForQuiet(Player& player) {
    player.WaitUntil([] { return !WindowManager::Get().HasWindows(); }, "all windows to close");
    player.Wait(0.5);
}

}  // namespace

TEST_CASE("a player buys coins in the shop, after thinking better of it once") {
    Player player(WithCoins(0));
    OpenShop(player);
    player.Tap("coins_1/Buy");
    player.WaitFor("Test store: nothing is charged");
    player.Tap("Cancel");
    player.WaitFor("The purchase was not completed");
    player.Tap("OK");

    player.Tap("coins_1/Buy");
    player.Tap("Buttons/Confirm");
    CollectRewards(player);
    player.Wait(3);
    CHECK(Wallet() == CoinsOf("coins_1"));
    CHECK(player.Find<ShopWindow>()->CurrencyUI->CurrentValue() == Wallet());
    player.PressBack();
    WaitForQuiet(player);
}

TEST_CASE("the shop's overlay never outstays a payment") {
    Player player(WithCoins(0), {.Prepare = [] {
                      EditConfig("Main/CountryPurchaseConversionConfig", "coins_2.tier0", "unknown");
                  }});
    OpenShop(player);
    const char* button = "coins_1/Buy";
    const char* text = "did not go through";
    SUBCASE("the store does not sell the product") {
        button = "coins_2/Buy";
        player.ExpectError("not found");
        player.ExpectError("IAP failed right after start");
    }
    SUBCASE("it is deferred") {
        TestStore().Choice = TestStore().Defers = true;
        player.ExpectError("purchase is deferred");
        text = "need approval";
    }
    SUBCASE("it is paid for while the save of a player who has left waits to be reset") {
        TestStore().Choice = true;
        QL::BrainCloudAuthService::BeginDeletion();
        text = "need approval";
    }
    player.Tap(button);
    player.WaitFor(text);
    player.Tap("OK");
    player.Wait(1);
    player.PressBack();
    WaitForQuiet(player);
}

TEST_CASE("the shop lists a sale only when it gives coins and has one way to pay") {
    const std::string sales =
        Sale("videos", "slot='1' ad_price='3'") + Sale("plain", "slot='2' iap_price='1'") +
        Sale("starter_pack_1", "slot='3' hard_price='5'") + Sale("for_coins", "slot='4' hard_price='5'") +
        Sale("doubled", "slot='5' ad_price='1' mult_ad_option='2'") +
        Sale("both", "slot='6' iap_price='1' has_free_option='true'") +
        Sale("no_coins", "slot='7' iap_price='1'", "", "gift") +
        Sale("present", "slot='8' has_free_option='true' buy_count='1'");
    Launch launch = WithSales(sales);
    launch.Prepare = [prepare = launch.Prepare] {
        prepare();
        EditConfig("Main/PurchasesConfig", "max_simultaneous_sales=\"3\"", "max_simultaneous_sales=\"8\"");
    };
    launch.ExpectedErrors = {"Not enough available icons"};
    Player player(WithCoins(10), launch);
    ShopMainWindow& page = OpenShop(player);
    page.ShowSection(ShopFilter::SectionType::OnlyBest);
    CHECK(ShownChildren(*page.PacksContainer) ==
          Cards{"starter_pack_1", "plain", "present", "videos", "coins_3", "coins_4"});

    for (const char* button : {"starter_pack_1/Pay", "present/Take"}) {
        player.Tap(button);
        CollectRewards(player);
    }
    CHECK(Wallet() == 5 + 2 * CoinsOf("coins_1"));
    CHECK(!player.Sees("present"));
}

TEST_CASE("all sales that ship appear: by themselves, as icons, and in the shop") {
    AnalyticsRecorder analytics;
    Player player(WithCoins(0, 60), analytics.Watch());
    for (const char* title : {"Market Day", "A Little Gift"}) {
        player.WaitFor(title);
        player.Tap("SaleWindow/Close");
    }
    CHECK(analytics.UserProperty("double_purchase_enabled") == "True");
    CollectRewards(player);
    CHECK(Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::LevelWon}) == Cards{"starter"});
    CHECK(Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::LevelLost}) == Cards{"second_wind"});
    Shop().TryRefreshConfig();
    CHECK(Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::Meta}).empty());

    const Cards cards = ShownChildren(*OpenShop(player).PacksContainer);
    CHECK(Cards(cards.begin(), cards.begin() + 6) ==
          Cards{"Double", "no_ads", "starter", "weekly", "coins_for_ad", "bundle_large"});
    player.PressBack();

    TestStore().Choice = true;
    player.Tap("Offers/Sale1");
    player.Tap("$1.99");
    CollectRewards(player);
    CHECK(Wallet() == 2 * CoinsOf("starter"));
    CHECK(!player.Sees("Offers/Sale1"));

    player.Tap("Offers/NoAds");
    player.Tap("$5.99");
    CollectRewards(player);
    CHECK(Player::State().AdvertisementController->IsEndlessNoAdsActive());
    CHECK(!player.Sees("Offers/NoAds"));
}

TEST_CASE("a sale that was paid for does not come once more as its own gift") {
    std::string price, button;
    SUBCASE("with money") {
        price = "product_id='starter' iap_price='1'";
        button = "Buttons/Buy";
    }
    SUBCASE("with coins") {
        price = "hard_price='100'";
        button = "Buttons/Pay";
    }
    Player player(WithCoins(100), WithSales(Sale("both", price + " has_free_option='true' duration='1d'")));
    TestStore().Choice = true;
    player.Tap("Offers/Sale1");
    player.Tap(button);
    CollectRewards(player);
    const int coins = Wallet();
    player.Restart();
    CHECK(!Player::State().RewardsController->HasPendingRewards(RewardsTrack::AllPurchases));
    CHECK(Wallet() == coins);
}

TEST_CASE("videos for a sale count in its window and in the shop alike, and one window shows the reward") {
    Player player(WithCoins(0), WithSales(Sale("videos", "ad_price='2' duration='1d'")));
    player.Tap("Offers/Sale1");
    player.WaitFor("0/2");
    player.Tap("Buttons/Watch");
    player.WaitFor("Watch/Last");
    player.Tap("SaleWindow/Close");

    OpenShop(player);
    player.Tap("videos/Watch");
    CollectRewards(player);
    player.Wait(1);
    CHECK(!player.Find<RewardWindow>());
    CHECK(Wallet() == CoinsOf("coins_1"));
    CHECK(player.Sees("0/2"));
}

TEST_CASE("a sale that ends before the player's eyes offers no more videos") {
    Player player(WithCoins(0), WithSales(Sale("videos", "ad_price='2' duration='1h' loop_timeout='1d'")));
    player.Tap("Offers/Sale1");
    Engine::SceneObject& button = player.WaitFor<SaleAdButton>().Button->Owner();
    player.WaitUntil([&] { return Engine::CanClickAt(button); }, "the window");
    CHECK(player.Sees("Ends in 59m"));
    player.LetPass(Runtime::TimeSpan::FromHours(2));
    CHECK(!player.Sees("Ends in 59m"));
    player.WaitUntil([&] { return !Engine::CanClickAt(button); }, "the button to be switched off");
    player.Tap("SaleWindow/Close");
    WaitForQuiet(player);
}

TEST_CASE("a sale whose time ends while the player pays for it lasts until then") {
    std::string price = "ad_price='1'", button = "Watch", page = "AdPage/Clock";
    SUBCASE("with its last video") {}
    SUBCASE("with money") {
        price = "product_id='starter' iap_price='1'";
        button = "Buy";
        page = "Test store: nothing is charged";
    }
    Player player(WithCoins(0),
                  WithSales(Sale("last", price + " duration='1h' buy_count='1' loop_timeout='1d'")));
    player.Tap("Offers/Sale1");
    player.Tap("Buttons/" + button);
    player.WaitFor(page);
    player.LetPass(Runtime::TimeSpan::FromHours(2));
    if (button == "Watch") {
        CollectRewards(player);
        CHECK(Wallet() == CoinsOf("coins_1"));
        WaitForQuiet(player);
    } else {
        // Whatever else comes through meanwhile.
        REQUIRE(Shop().TryProcessFreeSalePurchase("gift"));
        CHECK(Shop().VisibleRegularSales().size() == 1);
        player.Tap("Cancel");
        player.Tap("OK");
        player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    }
    CHECK(Shop().VisibleRegularSales().empty());
}

TEST_CASE("a one-time offer for coins asks before it goes, and waits while the player buys them") {
    Player player(WithCoins(0),
                  WithSales(Sale("once", "hard_price='150' one_time_offer='true' one_time_offer_alert='true'",
                                 "", "second_wind")));
    TestStore().Choice = true;
    player.WaitFor("Ends when closed");
    SUBCASE("the player lets it go") {
        player.PressBack();
        player.Tap("Buttons/Leave");
        WaitForQuiet(player);
        CHECK(Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::Meta}).empty());
    }
    SUBCASE("the player takes it") {
        player.Tap("SaleWindow/Close");
        player.Tap("Look again");
        player.Tap("Buttons/Pay");
        player.Tap("coins_1/Buy");
        CollectRewards(player);
        CHECK(!player.Find<ShopWindow>());
        player.Tap("Buttons/Pay");
        CollectRewards(player);
        WaitForQuiet(player);
        CHECK(Wallet() == CoinsOf("coins_1") - 150);
    }
}

TEST_CASE("an offer is back ten levels later, also when a prestige round begins between them") {
    Player player(WithCoins(0, 195),
                  WithSales(Sale("wind",
                                 "hard_price='9' one_time_offer='true' group_id='comforts' "
                                 "loop_levels='10' show_when='LevelLost'")));
    const auto offers = [] { return Shop().GetAvailableToAutoOpenSales({SaleShowTrigger::LevelLost}); };
    const auto win = [](int levels) {
        ProgressController& progress = *Player::State().ProgressController;
        for (int i = 0; i < levels; ++i)
            progress.FinishLevel(progress.CurrentLevelId(), LevelFinishReason::LevelWon);
    };
    win(Player::State().BalanceController->GetLevelsCount(LevelHandlerType::Regular) - 200);  // five are left
    CHECK(offers() == Cards{"wind"});
    OpenSale("wind");
    player.WaitUntil([&] { return offers().empty(); }, "the offer");
    win(5);
    Player::State().ProgressController->StartPrestige();
    win(4);
    CHECK(offers().empty());
    win(1);
    CHECK(offers() == Cards{"wind"});
}

TEST_CASE("a shop that is closing leaves the next window's payment to that window") {
    Player player(WithCoins(0, 30));
    TestStore().Choice = false;
    OpenShop(player);
    player.Wait(1);

    WindowManager::Get().TryToHideByBackButton();
    OpenSale("starter");
    REQUIRE(GameState::TryGetManager<PurchaseManager>()->TryPurchaseItem("starter"));
    player.WaitFor<PurchaseFailWindow>();
    CHECK(!player.Find<SaleWindow>());
    player.Tap("OK");
    WaitForQuiet(player);
}

TEST_CASE("a payment that comes through while a question covers its offer closes both") {
    Player player(
        WithCoins(0),
        WithSales(Sale(
            "once", "product_id='starter' iap_price='1' one_time_offer='true' one_time_offer_alert='true'")));
    TestStore().Choice = true;
    player.WaitFor("Ends when closed");
    player.Tap("SaleWindow/Close");
    player.WaitFor("Look again");
    player.Wait(1);
    REQUIRE(Shop().TryStartPurchase("once"));
    CollectRewards(player);
    WaitForQuiet(player);
    CHECK(!player.Find<SaleWindow>());
    CHECK(Wallet() == CoinsOf("coins_1"));
}

TEST_CASE("a shop that another window has replaced catches up when it is back") {
    Player player(WithCoins(0),
                  WithSales(Sale("single", "product_id='starter' iap_price='1' buy_count='1'")));
    const ShopMainWindow& page = OpenShop(player);
    TestStore().Choice = TestStore().Defers = true;
    player.ExpectError("purchase is deferred");
    player.Tap("single/Buy");
    player.WaitFor("need approval");
    player.Wait(1);
    REQUIRE(!page.Owner().IsActiveInHierarchy());
    TestStore().ApproveDeferred();
    player.Wait(1);
    player.Tap("OK");
    player.WaitFor("bundle_large");
    player.Wait(1);
    CHECK(!player.Sees("single/Buy"));
}

TEST_CASE("a sale without its reward opens no window of its own, and holds nothing up") {
    Launch launch =
        WithSales(Sale("hollow", "iap_price='1'", "<auto_open auto_open_period='1d'/>", "nothing"));
    launch.ExpectedErrors = {"Can't find the reward of hollow"};
    Player player(WithCoins(0), launch);
    player.Wait(1);
    CHECK(!player.Sees("OK"));
    player.ExpectError("Reward is null");
    OpenSale("hollow");
    player.Tap("OK");
    WaitForQuiet(player);
    CHECK(!player.Find<SaleWindow>());
}

TEST_CASE("what was paid while the game was closed reaches the wallet on the main screen") {
    Player player(WithCoins(0));
    TestStore().Choice = true;
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    Engine::World::Get().Step();
    REQUIRE(AllCoins() == 0);
    player.Restart();
    player.WaitUntil([] { return Wallet() == CoinsOf("coins_1"); }, "the coins");
}

TEST_CASE("a player who lacks the coins for a booster buys them and is back in the level") {
    Player player(WithCoins(0, 12), WithSales(""));
    TestStore().Choice = true;
    player.Tap("Level 13");
    player.WaitForPuzzle();
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const int32_t before = boosters->GetBoosterAmount(BoosterType::LetterClue);
    boosters->ShowBoosterWindow(BoosterType::LetterClue, false);

    player.Tap("BoosterWindow/Buttons/Buy");
    player.Tap("coins_2/Buy");
    CollectRewards(player);
    CHECK(!player.Find<ShopWindow>());
    player.Tap("BoosterWindow/Buttons/Buy");
    WaitForQuiet(player);
    CHECK(Wallet() == CoinsOf("coins_2") - boosters->GetBoosterPackPrice(BoosterType::LetterClue, false));
    CHECK(boosters->GetBoosterAmount(BoosterType::LetterClue) > before);
}

TEST_CASE("a booster's window asks what the booster costs now, whenever the player's coins change") {
    Player player(WithCoins(0, 12), WithSales(""));
    GameState::TryGetManager<BoosterManager>()->ShowBoosterWindow(BoosterType::LetterClue, false);
    player.WaitFor("BoosterWindow/Buttons/Buy");
    PublishConfig("Main/DefsConfig", R"(booster_price="60")", R"(booster_price="65")");
    REQUIRE(player.Sees("60"));
    Player::State().CurrencyController->AddCurrency(CurrencyType::Soft, 100, "test");
    player.Wait(0.1);
    CHECK(player.Sees("65"));
    player.Tap("BoosterWindow/Buttons/Buy");
    WaitForQuiet(player);
    CHECK(Wallet() == 35);
}

TEST_CASE("a pack of clues holds as many as its window says, also when the jar's time runs out meanwhile") {
    Player player(WithCoins(100, 12), WithSales(""));
    Player::State().BoostersController->AddEndlessBooster(BoosterType::ClueBonus,
                                                          Runtime::TimeSpan::FromHours(2), true);
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const int32_t before = boosters->GetBoosterAmount(BoosterType::LetterClue);
    boosters->ShowBoosterWindow(BoosterType::LetterClue, false);
    player.WaitFor("x6");
    player.LetPass(Runtime::TimeSpan::FromHours(2));
    player.WaitFor("x3");
    player.Tap("BoosterWindow/Buttons/Buy");
    WaitForQuiet(player);
    CHECK(boosters->GetBoosterAmount(BoosterType::LetterClue) == before + 3);
}

TEST_CASE("new configs change what a window says together with what it takes and gives") {
    Player player(WithCoins(150), WithSales(Sale("offer", "hard_price='100' duration='1d'")));
    SUBCASE("lives") {
        Player::State().EnergyController->DecreaseEnergyAmount(2);
        player.Tap("TopBar/Lives");
        player.WaitFor("Refill");
        PublishConfig("Main/DefsConfig", R"(lives_price="100")", R"(lives_price="120")");
        player.Wait(0.1);
        CHECK(player.Sees("120"));
        player.Tap("Refill");
        CHECK(Wallet() == 30);
    }
    SUBCASE("a sale") {
        const auto publish = [] {
            PublishConfig("Main/PurchasesConfig", "coins_1' hard_price='100'", "coins_2' hard_price='120'");
        };
        SUBCASE("that opens at once") {
            publish();
            player.Tap("Offers/Sale1");
        }
        SUBCASE("that is open") {
            player.Tap("Offers/Sale1");
            player.WaitFor("Buttons/Pay");
            publish();
        }
        SUBCASE("that waits while the player buys coins") {
            player.Tap("Offers/Sale1");
            player.WaitFor("Buttons/Pay");
            REQUIRE(Shop().TryStartPurchase("coins_1"));
            player.WaitFor("Test store: nothing is charged");
            publish();
            player.Wait(0.1);
            player.Tap("Cancel");
        }
        player.Wait(0.5);
        CHECK(player.Sees("120"));
        CHECK(player.Sees(std::to_string(CoinsOf("coins_2"))));
        player.Tap("Buttons/Pay");
        CollectRewards(player);
        CHECK(Wallet() == 30 + CoinsOf("coins_2"));
    }
}

TEST_CASE("the offer to end ads shows what new configs put into it, and goes with them") {
    Player player(WithCoins(0, 60), WithSales(""));
    player.Tap("Offers/NoAds");
    player.WaitFor("NoAdsOfferWindow");
    PublishConfig("Main/PurchasesConfig", R"(type="NoAds" duration="36500d"/>)",
                  R"(type="NoAds" duration="36500d"/><reward name="Soft" type="Currency" value="777"/>)");
    player.WaitFor("777");
    PublishConfig("Main/PurchasesConfig", R"(name="no_ads" product_id)", R"(name="other" product_id)");
    WaitForQuiet(player);
}

TEST_CASE("a sale's window tells the store's own price as soon as the store has") {
    Launch launch = WithSales(Sale("cheap", "product_id='starter' iap_price='1.99'"));
    launch.ExpectedErrors = {"Can't initialize IAP"};
    launch.Prepare = [prepare = launch.Prepare] {
        prepare();
        TestStore().Currency = "RUB";
        TestStore().Manner = Services::Manner::Fails;
    };
    Player player(WithCoins(0), launch);
    player.Tap("Offers/Sale1");
    player.WaitFor("$1.99");
    TestStore().Manner = Services::Manner::Answers;
    player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    player.WaitFor("199 RUB");
    TestStore().Currency = "USD";
    Shop().TryRefreshConfig();
    player.WaitFor("$1.99");
}

TEST_CASE("no card promises a double purchase when its time has passed while the computer slept") {
    Player player(WithCoins(0, 60), WithSales(""));
    Shop().RegisterDoublePurchasePeriodStart();
    OpenShop(player);
    player.WaitFor("coins_1/Double");
    player.Leave();
    player.ComeBack(Runtime::TimeSpan::FromDays(2));
    CHECK(player.Sees("coins_1/Buy"));
    CHECK(!player.Sees("coins_1/Double"));
}

TEST_CASE("the end of ads leaves the shop's list as soon as it is bought") {
    Player player(WithCoins(0, 60), WithSales(""));
    TestStore().Choice = true;
    OpenShop(player);
    player.Tap("no_ads/Buy");
    CollectRewards(player);
    player.WaitFor("bundle_large");
    REQUIRE(Player::State().AdvertisementController->IsEndlessNoAdsActive());
    CHECK(!player.Sees("no_ads/Buy"));
}

TEST_CASE("a video gives one booster for the level, and costs no coins") {
    Player player(WithCoins(500, 12), WithSales(""));
    player.Tap("Level 13");
    player.WaitForPuzzle();
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const int32_t before = boosters->GetBoosterAmount(BoosterType::LetterClue);
    boosters->ShowBoosterWindow(BoosterType::LetterClue, false);
    player.Tap("BoosterWindow/Buttons/Video");
    WaitForQuiet(player);
    CHECK(boosters->GetBoosterAmount(BoosterType::LetterClue) == before + 1);
    CHECK(Wallet() == 500);
}
