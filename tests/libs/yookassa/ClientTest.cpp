#include <doctest/doctest.h>

#include "engine/net/HttpClient.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/objects/World.h"
#include "libs/yookassa/YooMoneyPurchaseWrapper.h"
#include "support/LoopbackServer.h"

namespace {

struct Catalogue : QL::IPurchaseDataProvider {
    bool ShouldLogInitException() const override { return true; }
    bool TriggerEmptyPurchase() const override { return false; }
    double GetPrice(const std::string&) const override { return 0; }
    double GetReferencePrice(const std::string&) const override { return 0; }
    std::optional<QL::ProductData> GetPurchaseData(const std::string&) const override {
        return QL::ProductData{};
    }
    bool HasInternetConnection() const override { return true; }
};

struct Till {
    explicit Till(const std::string& host = "https://pay.example", const std::string& key = "secret")
        : Client(std::make_shared<QL::YooMoneyPurchaseWrapper>(
              std::make_shared<Catalogue>(), [](QL::LogType, std::string_view) {}, host, "")) {
        Engine::Http::SetShared(Http);
        Client->Initialize("7", key, [this](const QL::TransactionData& ended) { Ended.push_back(ended); });
    }
    ~Till() { Engine::Http::SetShared(nullptr); }

    void Follow(const std::string& orderId) {
        QL::TransactionData transaction;
        transaction.OrderId = orderId;
        Client->TryRestorePurchase(transaction, false);
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            Http->Poll();
            World.Step();
        }
    }

    Engine::World World;
    std::shared_ptr<Engine::ScriptedHttp> Http = std::make_shared<Engine::ScriptedHttp>();
    std::shared_ptr<QL::YooMoneyPurchaseWrapper> Client;
    std::vector<QL::TransactionData> Ended;
};

}  // namespace

TEST_CASE("the client is not ready without a key, nor where others could read it") {
    CHECK(Till().Client->IsReady());
    CHECK(!Till("https://pay.example", "").Client->IsReady());
    CHECK(!Till("http://pay.example").Client->IsReady());
    CHECK(!Till("http://127.0.0.1:80@pay.example").Client->IsReady());
}

TEST_CASE("a late answer about one payment does not end the next") {
    Till till;
    till.Http->Answer("*/a", {.Body = R"({"id":"a","status":"succeeded","paid":true})", .Polls = 10});
    till.Http->Answer("*/b", {.Body = R"({"id":"b","status":"pending"})"});
    till.Follow("a");
    till.Client->RemovePendingTransaction();
    till.Follow("b");
    till.Run(20);
    CHECK(till.Ended.empty());
    CHECK(till.Client->HasActiveTransaction());
}

TEST_CASE("a payment that succeeded without being paid is no success") {
    Till till;
    till.Http->Answer("*/a", {.Body = R"({"id":"a","status":"succeeded","paid":false,"amount":5})"});
    till.Follow("a");
    till.Run(5);
    REQUIRE(till.Ended.size() == 1);
    CHECK(!till.Ended[0].Success);
    CHECK(till.Ended[0].Receipt ==
          R"({"id":"a","status":"succeeded","paid":false,"refundable":false,"test":false})");
}

TEST_CASE("only the service itself can say that it does not know a payment") {
    struct Case {
        Engine::ScriptedAnswer Answer;
        bool IsCanceled;
    };
    const Case cases[] = {
        {{.Status = 404, .Body = R"({"code":"not_found","description":"No such payment"})"}, true},
        {{.Status = 404, .Body = "<html>No such page</html>"}, false},
        {{.Status = 401, .Body = R"({"code":"invalid_credentials","description":"Wrong key"})"}, false},
    };
    for (const auto& [answer, isCanceled] : cases) {
        CAPTURE(answer.Body);
        Till till;
        till.Http->Answer("*/a", answer);
        QL::TransactionData transaction;
        transaction.OrderId = "a";
        const auto asking = till.Client->GetTransactionStatus(transaction);
        till.Run(5);
        REQUIRE(asking.Result().IsRejected() == !isCanceled);
        if (isCanceled)
            CHECK(asking.Result().Value() == QL::OrderStatus::Canceled);
        else if (answer.Status == 401)
            CHECK(asking.Result().Error()->ToString().find("description: 'Wrong key'") != std::string::npos);
    }
}

TEST_CASE("nothing is sent for a product without a price, and a failure does not tell the key") {
    Till till;
    const auto creating = till.Client->CreateTransaction("free");
    CHECK(creating.Result().Error().As<QL::ProductNotFoundException>());
    CHECK(till.Http->Requests.empty());

    till.Http->Answer("*", {.Status = 500});
    QL::TransactionData transaction;
    transaction.OrderId = "a";
    const auto asking = till.Client->GetTransactionStatus(transaction);
    till.Run(5);
    const Engine::HttpRequest& request = till.Http->Requests.at(0);
    CHECK(request.TimeoutSeconds > 0);
    CHECK(request.Headers.Get("Authorization") == "Basic NzpzZWNyZXQ=");
    REQUIRE(asking.Result().IsRejected());
    CHECK(asking.Result().Error()->ToString().find("NzpzZWNyZXQ") == std::string::npos);
}

TEST_CASE("a server that takes the question and says nothing is given up in time") {
    const LoopbackServer server([](const std::string&) { return LoopbackServer::Stall; });
    Till till(server.Url(""));
    const auto http = std::make_shared<Engine::HttpClient>();
    Engine::Http::SetShared(http);
    QL::TransactionData transaction;
    transaction.OrderId = "a";

    using namespace std::chrono_literals;
    const auto start = std::chrono::steady_clock::now();
    const auto waited = [&] { return std::chrono::steady_clock::now() - start; };
    const auto asking = till.Client->GetTransactionStatus(transaction, 1);
    while (!asking.Result().IsRejected() && waited() < 20s) {
        std::this_thread::sleep_for(5ms);
        http->Poll();
        till.World.Step();
    }
    CHECK(asking.Result().IsRejected());
    CHECK((waited() > 500ms));
    CHECK(till.Ended.empty());
}
