#include "game/core/shop/payments/PurchaseDataProvider.h"
#include "game/core/shop/payments/YooMoneyPurchaseDataProvider.h"
#include "libs/store/PurchaseWrapper.h"
#include "libs/store/Receipt.h"
#include "libs/store_location/StoreLocationWrapper.h"
#include "support/Shopper.h"

TEST_CASE("each store's receipt is read in its own way, and a broken one is handed on") {
    Player player(WithCoins(0));
    const auto read = [](const std::string& text) {
        return QL::Store::Receipt::Read({"product", "t-1", text});
    };

    const auto google = read(R"({"Store":"GooglePlay","Payload":"{\"signature\":\"s\",\"json\":)"
                             R"(\"{\\\"purchaseState\\\":4,\\\"purchaseToken\\\":\\\"k\\\"}\"}"})");
    CHECK(google.IsPending);
    CHECK(google.Signature == "s");
    CHECK(google.GooglePlayPurchaseToken == "k");
    CHECK(read(R"({"Store":"AmazonApps","Payload":""})").PurchaseData == "t-1");

    player.ExpectError("Failed to parse receipt for 'product'");
    const auto broken = read("nonsense");
    CHECK(broken.PurchaseData == "nonsense");
    CHECK(broken.Signature == "t-1");
    CHECK(!broken.IsPending);
}

TEST_CASE("a payment for what the game does not know stays with the store") {
    Player player(WithCoins(0));
    player.ExpectError("cannot restore transaction data for 'later'");
    QL::Store::PurchaseWrapper wrapper(std::make_shared<PurchaseDataProvider>(Shop()));
    CHECK(wrapper.ProcessPurchase({"later", "t-1", R"({"Store":"AmazonApps"})"}) ==
          Services::PurchaseProcessingResult::Pending);
}

TEST_CASE("whoever starts a payment is given its record, or that of the one in its way") {
    Player player(WithCoins(0));
    const auto catalogue = std::make_shared<PurchaseDataProvider>(Shop());
    const auto wrapper = std::make_shared<QL::Store::PurchaseWrapper>(catalogue);
    std::optional<QL::Store::TransactionData> started, running;
    const std::string product = Shop().GetFullProductId("coins_1");
    player.ExpectError("IAP isn't initialized");
    CHECK(!wrapper->TryStartBuyProduct(product, started));
    CHECK(!started);
    player.Wait(0.5);

    REQUIRE(wrapper->TryStartBuyProduct(product, started));
    player.ExpectError("another transaction");
    player.ExpectError("already pending");
    CHECK(!wrapper->TryStartBuyProduct(product, running));
    CHECK(started.value().ProductId == product);
    CHECK(running.value().ProductId == product);

    const YooMoneyPurchaseDataProvider prices(catalogue, nullptr);
    CHECK(prices.GetReferencePrice("coins_3") == doctest::Approx(4.99));
    CHECK(prices.GetReferencePrice("unknown") == 0);
}

TEST_CASE("restoring purchases connects to the store first") {
    Player player(WithCoins(0));
    Engine::Device::Shared().Profile.Platform = Engine::Platform::Ios;
    const auto wrapper =
        std::make_shared<QL::Store::PurchaseWrapper>(std::make_shared<PurchaseDataProvider>(Shop()));
    const Engine::Promise<bool> restored = wrapper->TryRestorePurchases();
    player.Wait(0.2);
    CHECK(restored.Value());
    CHECK(TestStore().CountCalls("RestoreTransactions") == 1);
}

TEST_CASE("a store that could not be reached at the start is tried again at the next purchase") {
    Player player(WithCoins(0), {.Prepare = [] { TestStore().Manner = Services::Manner::Fails; },
                                 .ExpectedErrors = {"Can't initialize IAP", "controller not ready"}});
    TestStore().Manner = Services::Manner::AnswersFromAnotherThread;
    TestStore().Choice = true;
    CHECK(!Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    CHECK(Shop().TryStartPurchase("coins_1"));
    player.Wait(0.5);
    CHECK(AllCoins() == CoinsOf("coins_1"));
}

TEST_CASE("a store that has left a question unanswered is asked again, and the shop opens") {
    Player player(WithCoins(0), {.Prepare = [] { TestStore().Manner = Services::Manner::Hangs; }});
    player.Wait(1);
    TestStore().Manner = Services::Manner::Answers;
    TestStore().Choice = true;
    player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    player.Tap("TopBar/Coins");
    player.Tap("coins_1/Buy");
    CollectRewards(player);
    CHECK(Wallet() == CoinsOf("coins_1"));
}

TEST_CASE("the store tells the country of the account later, the mock none at once") {
    Player player(WithCoins(0));
    TestStore().Country = "US";
    std::vector<std::string> codes;
    QL::StoreLocationWrapper& location = QL::StoreLocationWrapper::Instance();
    location.OnCountryReceived.Subscribe(
        nullptr, {&codes, "Hear", [&](const std::string& code) { codes.push_back(code); }});
    const auto twin = Engine::SceneObject::Create("Twin");
    twin->AddComponent<QL::StoreLocationWrapper>();
    CHECK(!twin);

    for (const bool useMock : {false, true})
        location.Initialize(useMock, [](QL::LogType, std::string_view) {});
    player.Wait(0.1);
    CHECK(codes == std::vector<std::string>{"", "US"});
}
