#include "Buyer.h"
#include "engine/files/Files.h"
#include "engine/ui/Image.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/state/TimeController.h"
#include "game/screens/shop/buttons/YooMoneyLabel.h"
#include "services/attribution/AttributionStandIn.h"
#include "support/AnalyticsRecorder.h"
#include "support/SmallDisk.h"

using Reason = PurchaseFailReason;

TEST_CASE("what is paid in the store is granted once, at whichever frame the game is killed") {
    struct Step {
        size_t AtTheStore;
        bool IsGranted;
    };
    const Step steps[] = {{0, false}, {1, false}, {1, true}, {0, true}};  // one frame after the other
    for (int frames = 0; frames < std::ssize(steps); ++frames) {
        CAPTURE(frames);
        Buyer player;
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        for (int i = 0; i < frames; ++i) Engine::World::Get().Step();
        REQUIRE(TestStore().UnfinishedCount() == steps[frames].AtTheStore);
        REQUIRE((AllCoins() > 0) == steps[frames].IsGranted);

        player.Kill();
        player.Wait(0.5);
        CHECK(AllCoins() == (frames > 0 ? CoinsOf("coins_1") : 0));
        CHECK(TestStore().UnfinishedCount() == 0);
    }
}

TEST_CASE("what is paid on the payment page is granted once, at whichever step the game is killed") {
    enum Step { Tapped, PageOpen, Paid, Granted };
    for (const Step step : {Tapped, PageOpen, Paid, Granted}) {
        CAPTURE(step);
        PaymentServer server;
        Buyer player(&server);
        if (step == Tapped) {
            player.Await([] { return Shop().IsYooMoneyActive() && !Shop().GetIsoCurrencyCode().empty(); });
            REQUIRE(Shop().TryStartPurchase("coins_1"));
        } else {
            player.OpenPaymentPage();
        }
        if (step >= Paid) server.SetStatus("succeeded");
        if (step == Granted) player.Await([] { return AllCoins() > 0; });

        player.Kill();
        if (step == Tapped) player.OpenPaymentPage();
        server.SetStatus("succeeded");
        player.Await([] { return AllCoins() > 0; });
        player.Linger(11);
        CHECK(AllCoins() == CoinsOf("coins_1"));
        CHECK(server.Payments().size() == 1);
        CHECK(Saved().YooMoneyPendingTransactions.IsEmpty());
    }
}

TEST_CASE("what was paid on the payment page waits until the configs tell what it is, by whatever name") {
    const std::string usual = R"(name="coins_1" product_id="coins_1")";
    for (const bool isOldSave : {false, true}) {
        CAPTURE(isOldSave);
        std::string entry = usual, productId = "coins_1";
        PaymentServer server;
        Buyer player(&server, "RUB", [&] {
            EditConfig("Main/PurchasesConfig", usual, entry);
            EditConfig("Main/CountryPurchaseConversionConfig", R"(base_id="coins_1")",
                       R"(base_id=")" + productId + "\"");
        });
        player.OpenPaymentPage();
        if (isOldSave) {
            Saved().YooMoneyPendingTransactions.At("coins_1").StoreProductId.clear();
            Player::State().Save(true);
        }
        server.SetStatus("succeeded");

        entry = R"(name="coins_1b")";
        player.Kill();
        player.Linger(11);
        CHECK(AllCoins() == 0);
        CHECK(Saved().YooMoneyPendingTransactions.Count() == 1);

        entry = R"(name="coins_1b" product_id="coins_1b")";
        productId = "coins_1b";
        player.Restart();
        player.Await([] { return AllCoins() > 0; });
        player.Linger(6);
        CHECK(AllCoins() == CoinsOf("coins_1b"));
        CHECK(Saved().YooMoneyPendingTransactions.IsEmpty());
        CHECK(Saved().PendingPurchases.empty());
    }
}

TEST_CASE("a purchase that the configs drop while its sheet is open stays with the store until it is back") {
    Buyer player;
    TestStore().Choice.reset();
    player.Tap("TopBar/Coins");
    player.Tap("coins_1/Buy");
    player.WaitFor("Test store: nothing is charged");
    PublishConfig("Main/PurchasesConfig", R"(name="coins_1" product_id="coins_1")", R"(name="gone")");
    player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    player.ExpectError("Info not found for coins_1");
    player.Tap("Buttons/Confirm");
    player.WaitFor("not complete yet");
    player.Tap("OK");
    CHECK(AllCoins() == 0);
    CHECK(TestStore().UnfinishedCount() == 1);

    PublishConfig("Main/PurchasesConfig", R"(name="gone")", R"(name="coins_1" product_id="coins_1")");
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_1"));
    CHECK(TestStore().UnfinishedCount() == 0);
}

TEST_CASE("a product that has another purchase's price in another country gives what the player chose") {
    Buyer player(nullptr, "", [] {
        EditConfig("Main/CountryPurchaseConversionConfig", "coins_2.tier1", "coins_1.tier0");
    });
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_1"));
}

TEST_CASE("a payment stays with the store for as long as its grant cannot be saved") {
    Buyer player;
    player.AllowError("Failed to save");
    {
        const SmallDisk disk(1000);
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Wait(0.5);
    }
    CHECK(AllCoins() == CoinsOf("coins_1"));
    CHECK(TestStore().UnfinishedCount() == 1);

    SUBCASE("the grant is lost") {
        player.Kill();
    }
    SUBCASE("the grant is saved later") {
        player.Restart();
    }
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_1"));
    CHECK(TestStore().UnfinishedCount() == 0);
}

TEST_CASE("no payment page opens for a payment that cannot be saved") {
    PaymentServer server;
    Buyer player(&server);
    player.Wait(2);
    Heard<PurchaseStateUpdated> results;
    player.AllowError("Failed to save");
    {
        const SmallDisk disk(1000);
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Await([&] { return !results.empty(); });
    }
    CHECK(!results[0].IsSuccess);
    CHECK(Buyer::Pages().empty());
    player.OpenPaymentPage();
}

TEST_CASE("a store that does not sell: the player hears why, once, and gets nothing") {
    Buyer player;
    Heard<PurchaseStateUpdated> results;
    Reason reason{};
    SUBCASE("cancelled") {
        TestStore().Choice = false;
        reason = Reason::UserCancelled;
    }
    SUBCASE("declined") {
        TestStore().Manner = Services::Manner::Fails;
        player.ExpectError("Can't purchase");
        reason = Reason::PaymentDeclined;
    }
    SUBCASE("silent") {
        TestStore().Manner = Services::Manner::Hangs;
        player.ExpectError("The store does not answer");
        reason = Reason::PurchasingUnavailable;
    }
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Await([&] { return !results.empty(); });
    player.Wait(1);
    REQUIRE(results.size() == 1);
    CHECK(!results[0].IsSuccess);
    CHECK(results[0].FailReason == reason);
    CHECK(AllCoins() == 0);
    CHECK(Saved().PendingPurchases.empty());
}

TEST_CASE("a second tap is refused without a word to the windows, and the first is paid") {
    Buyer player;
    Heard<PurchaseStarted> starts;
    for (const char* line : {"another transaction", "already pending", "IAP failed right after start"})
        player.ExpectError(line);
    CHECK(Shop().TryStartPurchase("coins_1"));
    CHECK(!Shop().TryStartPurchase("coins_1"));
    player.Wait(1);
    CHECK(starts.size() == 1);
    CHECK(AllCoins() == CoinsOf("coins_1"));
    CHECK(Saved().PendingPurchases.empty());
}

TEST_CASE("a deferred purchase is granted when it is approved, however late") {
    Buyer player;
    player.ExpectError("purchase is deferred");
    TestStore().Defers = true;
    {
        Heard<PurchaseStateUpdated> results;
        for (int tap = 0; tap < 2; ++tap) {
            REQUIRE(Shop().TryStartPurchase("coins_2"));
            player.Wait(0.5);
        }
        REQUIRE(results.size() == 2);
        CHECK(results[0].IsDelayed());
        CHECK(results[1].FailReason == Reason::ExistingPurchasePending);
        CHECK(Saved().PendingPurchases.size() == 1);
    }
    player.ExpectError("waits 15 days already");
    player.Restart(Runtime::TimeSpan::FromDays(15));
    player.Wait(0.5);
    CHECK(Saved().PendingPurchases.empty());
    CHECK(AllCoins() == 0);

    // By now the player lives where prices are lower, and the product has another id.
    Player::State().GeoInformationController->TrySetCountryCode("BR", UserCountrySource::ManualOverride);
    CHECK(Shop().GetFullProductId("coins_2") == "com.rerorod.orvanta.coins_2.tier1");
    TestStore().ApproveDeferred();
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_2"));
}

TEST_CASE("the first purchase counts twice while that is on offer, and is reported in dollars") {
    AnalyticsRecorder analytics;
    Player player(WithCoins(0, 100), analytics.Watch(WithSales("")));
    TestStore().Choice = true;
    Shop().RegisterDoublePurchasePeriodStart();
    REQUIRE(Shop().IsDoubleFirstPurchaseActive());
    player.Wait(0.2);
    const int32_t before = AllCoins();
    for (const int times : {2, 3}) {
        REQUIRE(Shop().TryStartPurchase("coins_3"));
        player.Wait(0.5);
        CHECK(AllCoins() - before == times * CoinsOf("coins_3"));
    }
    CHECK(!Shop().IsDoubleFirstPurchaseActive());
    CHECK(Shop().TotalMoneySpent() == doctest::Approx(9.98));
    CHECK(analytics.Count("Revenue (Verified)") == 2);
    const auto& attribution = Services::Script<Services::AttributionStandIn>();
    CHECK(attribution.CountCalls("SendEvent revenue_1dollar") == 2 * 5);
    CHECK(attribution.CountCalls("SendEvent revenue_50cents") == 2 * 10);
    CHECK(attribution.CountCalls("SendEvent revenue_10cents") == 2 * 10);
}

TEST_CASE("in a build for testers a payment is simulated, and can be made to fail") {
    Player player(WithCoins(0), {.Arguments = {"--qa"}});
    player.Wait(0.2);
    for (const bool fails : {true, false}) {
        PurchasesController::SetSimulatePurchaseFail(fails);
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Wait(3.2);
        CHECK(AllCoins() == (fails ? 0 : CoinsOf("coins_1")));
    }
    CHECK(TestStore().CountCalls("InitiatePurchase") == 0);
}

TEST_CASE("a payment page without an address does not take the store's place") {
    PaymentServer server;
    Buyer player(&server, "RUB", [] { Configs::Current().YooMoneyApiUrl.clear(); });
    player.Wait(2);
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_1"));
}

TEST_CASE("only a store that counts in roubles gives way to the payment page") {
    PaymentServer server;
    Buyer player(&server, "USD");
    player.Wait(2);
    CHECK(Shop().CurrentIapControllerName() == "StoreIapController");
    CHECK(Shop().GetPriceString("coins_3") == "$4.99");

    // A purchase of the store that comes through after the change is not lost.
    player.ExpectError("purchase is deferred");
    TestStore().Defers = true;
    REQUIRE(Shop().TryStartPurchase("coins_2"));
    player.Wait(0.5);
    TestStore().Currency = "RUB";
    Shop().TryRefreshConfig();
    player.Wait(2);
    CHECK(Shop().CurrentIapControllerName() == "YooMoneyIapController");
    TestStore().ApproveDeferred();
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_2"));

    // What is open on the page when the store is back is asked after all the same, and given once.
    player.OpenPaymentPage();
    CHECK(server.Payments().at(0).Request ==
          R"({"amount":{"value":99.00,"currency":"RUB"},"confirmation":{"type":"redirect",)"
          R"("return_url":"https://game.example/back"},"capture":true,"description":"coins_1"})");
    player.Leave();
    player.ComeBack();
    TestStore().Currency = "USD";
    Shop().TryRefreshConfig();
    player.Await([] { return !Shop().IsYooMoneyActive(); });
    server.SetStatus("succeeded");
    player.Await([] { return Saved().YooMoneyPendingTransactions.IsEmpty(); });
    CHECK(AllCoins() == CoinsOf("coins_1") + CoinsOf("coins_2"));
}

TEST_CASE("a player who is back from the payment page without having paid") {
    PaymentServer server;
    Buyer player(&server);
    Heard<PurchaseStateUpdated> results;
    player.OpenPaymentPage();
    player.Leave();
    server.SetStatus("waiting_for_capture");
    player.ComeBack();
    player.Await([&] { return !results.empty(); });
    CHECK(results[0].FailReason == Reason::YooMoneyPurchaseCancelledByFocus);
    player.Linger(6);
    REQUIRE(results.size() == 1);
    REQUIRE(Saved().YooMoneyPendingTransactions.Count() == 1);

    SUBCASE("gets the same page again, and is told when the payment is cancelled") {
        player.OpenPaymentPage();
        CHECK(Buyer::Pages() == std::vector<std::string>(2, "https://pay.example/order-0"));
        server.SetStatus("canceled");
        player.Await([&] { return results.size() == 2; });
        CHECK(results[1].FailReason == Reason::UserCancelled);
        CHECK(AllCoins() == 0);
    }
    SUBCASE("does not pay again for what came through meanwhile") {
        server.SetStatus("succeeded");
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Await([] { return AllCoins() > 0; });
        player.Linger(11);
        CHECK(AllCoins() == CoinsOf("coins_1"));
        CHECK(server.Payments().size() == 1);
    }
    SUBCASE("gets a new payment after a cancelled one") {
        server.SetStatus("canceled");
        player.OpenPaymentPage();
        REQUIRE(server.Payments().size() == 2);
        CHECK(Buyer::Pages().back() == "https://pay.example/order-1");
    }
}

TEST_CASE("a payment that the service does not know any more stands in nobody's way") {
    PaymentServer server;
    Buyer player(&server);
    player.OpenPaymentPage();
    server.SetStatus("");
    player.ExpectError("code: 'not_found', description: 'Payment doesn't exist'");
    SUBCASE("the game follows it") {
        Heard<PurchaseStateUpdated> results;
        player.Await([&] { return !results.empty(); });
        CHECK(results[0].FailReason == Reason::UserCancelled);
    }
    SUBCASE("the game finds it in its save") {
        player.Kill();
        player.Await([] { return Saved().YooMoneyPendingTransactions.IsEmpty(); });
    }
    player.OpenPaymentPage();
    CHECK(Buyer::Pages().back() == "https://pay.example/order-1");
}

TEST_CASE("a payment that cannot be created is a plain failure, and opens nothing") {
    const auto ok = [](const std::string& body) { return LoopbackServer::Answer("200 OK", "", body); };
    const auto payment = [&](const std::string& id, const std::string& status, const std::string& url) {
        return ok(Runtime::Format(
            R"({{"id":"{0}","status":"{1}","confirmation":{{"confirmation_url":"{2}"}}}})", id, status, url));
    };
    const std::pair<std::string, const char*> cases[] = {
        {LoopbackServer::Answer("401 Unauthorized", "", "{}"), "PaymentServiceException"},
        {ok("<html>"), "JsonException"},
        {payment("1", "pending", "file:///etc/passwd"), "confirmation_url"},
        {payment("1", "pending", "http://localhost.evil.example/"), "confirmation_url"},
        {payment("../refunds", "pending", "https://pay.example"), "Unusable payment id"},
        {payment("1", "lost", "https://pay.example"), "Unknown payment status"},
    };
    PaymentServer server;
    Buyer player(&server);
    player.Wait(2);
    for (const auto& [answer, error] : cases) {
        CAPTURE(answer);
        Heard<PurchaseStateUpdated> results;
        server.AnswerWith(answer);
        player.ExpectError(error);
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Await([&] { return !results.empty(); });
        CHECK(results[0].FailReason == Reason::Unknown);
        CHECK(!results[0].IsSuccess);
        CHECK(Saved().PendingPurchases.empty());
    }
    CHECK(Buyer::Pages().empty());
}

TEST_CASE("the shop's sign for the payment page comes with that channel") {
    PaymentServer server;
    Buyer player(&server, "USD");
    player.Tap("TopBar/Coins");
    const Engine::Image& sign = *player.WaitFor<YooMoneyLabel>().Image;
    CHECK(!sign.IsEnabled());
    TestStore().Currency = "RUB";
    Shop().TryRefreshConfig();
    player.Wait(2);
    CHECK(sign.IsEnabled());
}

TEST_CASE("a player whose browser never opens gets the game back, and the payment stays open") {
    PaymentServer server;
    Buyer player(&server);
    Heard<PurchaseStateUpdated> results;
    player.OpenPaymentPage();
    player.Linger(28);
    CHECK(results.empty());
    player.Await([&] { return !results.empty(); });
    CHECK(results[0].FailReason == Reason::YooMoneyPurchaseCancelledByFocus);
    CHECK(Saved().YooMoneyPendingTransactions.Count() == 1);
}

TEST_CASE("a purchase that finds a payment which is granted already ends, and grants nothing") {
    PaymentServer server;
    Buyer player(&server);
    player.OpenPaymentPage();
    const auto open = Saved().YooMoneyPendingTransactions;
    server.SetStatus("succeeded");
    player.Await([] { return AllCoins() > 0; });
    // As when the game has ended between the grant and the crossing off.
    Saved().YooMoneyPendingTransactions = open;

    Heard<PurchaseStateUpdated> results;
    REQUIRE(Shop().TryStartPurchase("coins_1"));
    player.Await([] { return Saved().YooMoneyPendingTransactions.IsEmpty(); });
    REQUIRE(results.size() == 1);
    CHECK(results[0].FailReason == Reason::DuplicateTransaction);
    CHECK(AllCoins() == CoinsOf("coins_1"));
}
