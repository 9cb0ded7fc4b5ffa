#include <atomic>
#include <chrono>
#include <thread>

#include "Client.h"
#include "engine/net/HttpClient.h"
#include "libs/analytics/upload/RemoteExceptionFactory.h"
#include "support/LoopbackServer.h"

TEST_CASE_FIXTURE(Client, "a batch has the form that the server reads") {
    Start().LogEvent("won");
    World.Clock.UtcNow = World.Clock.UtcNow.AddDays(1);
    Facade->LogEvent("from tomorrow");
    World.Clock.UtcNow = World.Clock.UtcNow.AddDays(-1);
    Run(35);

    const Engine::HttpRequest& request = Server->Requests.at(0);
    CHECK(request.Url == "https://analytics.test/EventReceiver/batch");
    CHECK(request.Method == Engine::HttpMethod::Post);
    CHECK(request.Headers.Get("Content-Type") == "application/json");
    CHECK(request.TimeoutSeconds == 30);
    const QL::AnalyticsEventState& won = Logged.at(0);
    const std::string beginning =
        R"({"AppId":"app","ApiKey":"the key","Events":[{"Id":")" + won.Id +
        R"(","EventName":"won","Version":1,"SessionId":")" + won.SessionId + R"(","UserId":")" + *won.UserId +
        R"(","IsUserIdDirty":false,"UserIdRevision":0,"ClientEventTime":"2026-03-04T05:06:07.25+00:00",)"
        R"("ClientUploadTime":"2026-03-04T05:06:38.25+00:00","EventProperties":{"custom_correlation_id":")";
    CHECK(request.Body.substr(0, beginning.size()) == beginning);
    const QL::RawEventRequest& early = Server->Batches.at(0).Events.at(1);
    CHECK(early.ClientEventTime.Utc == early.ClientUploadTime.Utc);
    CHECK(Stored() == 0);
    CHECK(Log.find("the key") == std::string::npos);
}

TEST_CASE_FIXTURE(Client,
                  "events leave when more than a batch is ready or half a minute is over, and only online") {
    Start();
    Run(1);
    for (int i = 0; i < 30; ++i) Facade->LogEvent("won");
    Run(5);
    CHECK(Server->Batches.empty());
    Facade->LogEvent("last");
    Run(25);
    REQUIRE(Server->Batches.size() == 1);
    CHECK(Server->Batches[0].Events.size() == 30);

    SUBCASE("offline") {
        IsOnline = false;
    }
    SUBCASE("switched off") {
        IsEnabled = false;
    }
    Run(3 * 86'400, 3600);
    CHECK(Stored() == 1);
    IsOnline = IsEnabled = true;
    Run(3);
    CHECK(Server->Batches.at(1).Events.at(0).EventName == "last");
    CHECK(Stored() == 0);
}

TEST_CASE("a failing event gets its tries in two sessions, and is then given up with a report") {
    struct Case {
        const char* Result;
        Engine::ScriptedAnswer Answer;
        size_t Tries;
        std::string LastError;
        std::string Report;
    };
    for (const Case& test : std::vector<Case>{
             {R"({"Success":false,"ValidationErrors":[{"ErrorCode":"x"}]})",
              {},
              2,
              "invalid",
              "EventValidationFailedException"},
             {R"({"Success":false,"ValidationErrors":null})",
              {},
              5,
              "server 200",
              "ServerErrorOtherException"},
             {nullptr, {.Status = 503}, 5, "server 503", "ServerErrorServerUnavailableException"},
             {nullptr, {.Body = "{}"}, 5, "server 200", "ServerErrorOtherException"},
             {nullptr, {.Body = "null"}, 5, "server 200", "ServerErrorOtherException"},
             {nullptr, {.Body = "<html>"}, 5, "server 200", "ServerErrorOtherException"},
             {nullptr,
              {.Body = R"({"Results":{"no id":{"Success":true}}})"},
              5,
              "server 200",
              "ServerErrorOtherException"},
             {nullptr, {.Body = std::string(2 << 20, ' ')}, 5, "unknown", "ServerErrorOtherException"},
             {nullptr,
              {.Error = "Cannot resolve host"},
              10,
              "connection",
              "ConnectionErrorCannotResolveHostException"},
         }) {
        INFO(test.LastError, " ", test.Answer.Body.substr(0, 50));
        Client client;
        client.Server->Respond = [&](const AnalyticsServer::Batch& batch) {
            return test.Result ? Engine::ScriptedAnswer{.Body = AnalyticsServer::Results(batch, test.Result)}
                               : test.Answer;
        };
        client.Start().LogEvent("won");
        client.Run(10 * 86'400, 3600);
        CHECK(client.Server->Batches.size() == test.Tries);
        CHECK(client.Stored() == 1);

        client.Start();
        client.Run(10 * 86'400, 3600);
        CHECK(client.Server->Batches.size() == 2 * test.Tries);
        CHECK(client.Stored() == 0);
        CHECK(client.Faults.back() == test.Report);
        client.Facade->LogEvent("next");
        CHECK(client.Logged.back().UserProperties.Get("ca_last_upload_error") == test.LastError);
    }
}

TEST_CASE_FIXTURE(Client, "of a half answer the rest is sent again, later each time") {
    Server->Respond = [](AnalyticsServer::Batch batch) {
        std::erase_if(batch.Events,
                      [](const QL::RawEventRequest& event) { return event.EventName == "lost"; });
        return Engine::ScriptedAnswer{.Body = AnalyticsServer::Results(batch)};
    };
    Start().LogEvent("won");
    Facade->LogEvent("lost");
    Run(300);
    CHECK(Stored() == 1);
    std::vector<int> gaps;
    for (size_t i = 1; i < Server->Batches.size(); ++i) {
        const auto timeOf = [&](size_t batch) {
            return Server->Batches[batch].Events.at(0).ClientUploadTime.Utc;
        };
        gaps.push_back(static_cast<int>((timeOf(i) - timeOf(i - 1)).TotalSeconds()));
    }
    CHECK(gaps == std::vector{31, 31, 42, 111});  // the first two wait for the next flush
}

TEST_CASE_FIXTURE(Client,
                  "events that come back in one frame are written one by one, and a kill loses none") {
    Server->Respond = [](const AnalyticsServer::Batch&) { return Engine::ScriptedAnswer{.Status = 503}; };
    Start();
    Run(1);
    for (int i = 0; i < 31; ++i) Facade->LogEvent("won");
    const auto countWrites = [&](double seconds) {
        Log.clear();
        Run(seconds, 0.1);
        int writes = 0;
        for (size_t at = 0; (at = Log.find("SaveEvent: save event", at)) != Log.npos; ++at) ++writes;
        return writes;
    };
    CHECK(countWrites(1) <= 2);
    CHECK(Server->Batches.size() == 1);
    CHECK(countWrites(10) == doctest::Approx(10).epsilon(0.2));

    Start();
    Run(40);
    CHECK(Stored() == 31);
}

TEST_CASE_FIXTURE(Client, "a login while a batch is on its way is reported with the next one") {
    const std::string assigned = "0f8fad5b-d9cb-469f-a165-70867728950e";
    Server->Respond = [&](const AnalyticsServer::Batch& batch) {
        const std::string ids =
            R"({"userids":{")" + batch.Events.at(0).SessionId + "\":\"" + assigned + "\"},";
        return Engine::ScriptedAnswer{.Body = ids + AnalyticsServer::Results(batch).substr(1), .Polls = 5};
    };
    Start().SetAppleId("first");
    for (int i = 0; Server->Batches.empty() && i < 40; ++i) Run(1);
    Facade->SetFacebookId("login");
    Run(10);
    CHECK(Facade->CustomAnalytics->UserId() != assigned);
    Run(40);
    CHECK(Server->Batches.at(1).Events.at(0).IsUserIdDirty);
    CHECK(Facade->CustomAnalytics->UserId() == assigned);
}

TEST_CASE_FIXTURE(Client, "an answer cannot confirm an event that was not in its batch") {
    Server->Respond = [this](AnalyticsServer::Batch batch) {
        batch.Events.emplace_back().Id = Logged.back().Id;
        return Engine::ScriptedAnswer{.Body = AnalyticsServer::Results(batch)};
    };
    Start();
    Run(1);
    for (int i = 0; i < 31; ++i) Facade->LogEvent("won");
    Run(5);
    CHECK(Server->Batches.size() == 1);
    CHECK(Stored() == 1);
}

TEST_CASE_FIXTURE(Client, "a batch that cannot be sent counts as failed") {
    const auto confirm = std::exchange(Server->Respond, nullptr);
    Start().LogEvent("won");
    Run(35);
    CHECK(Faults.size() == 1);
    Server->Respond = confirm;
    Run(35);
    CHECK(Stored() == 0);
}

TEST_CASE_FIXTURE(Client, "a clock that is set back holds no event up, tried before or not") {
    const auto confirm = std::exchange(Server->Respond, nullptr);
    Start().LogEvent("failed once");
    Run(35);
    Server->Respond = confirm;
    Facade->LogEvent("new");
    World.Clock.UtcNow = World.Clock.UtcNow.AddDays(-1);
    Run(35);
    CHECK(Stored() == 0);
}

TEST_CASE_FIXTURE(Client, "a server that takes a batch and stalls is left, and gets the event again") {
    /// The real client, with a second for each half minute of a request's time.
    struct HastyHttp : Engine::HttpClient {
        std::shared_ptr<Engine::HttpCall> Send(Engine::HttpRequest request) override {
            request.TimeoutSeconds /= 30;
            return HttpClient::Send(std::move(request));
        }
    };
    std::atomic<int> requests = 0;
    const LoopbackServer server([&](const std::string& request) -> std::string {
        if (++requests == 1) return LoopbackServer::Stall;
        const size_t id = request.find(R"("Id":")") + 6;
        return LoopbackServer::Answer(
            "200 OK", "", R"({"Results":{")" + request.substr(id, 36) + R"(":{"Success":true}}})");
    });
    Engine::Http::SetShared(std::make_shared<HastyHttp>());
    Settings.Endpoint = server.Url("");

    Start().LogEvent("won");
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (Stored() > 0 && std::chrono::steady_clock::now() < limit) {
        Run(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    CHECK(Stored() == 0);
    CHECK(requests == 2);
    CHECK(Log.find("timeout") != std::string::npos);
    CHECK(Faults.empty());
}

TEST_CASE("a report's class tells the status, or else the transport's words") {
    for (const auto& [status, error, name] : std::vector<std::tuple<int, std::string, std::string>>{
             {400, "", "ClientErrorBadRequest"},
             {429, "timeout", "ClientErrorOther"},
             {500, "", "InternalServerError"},
             {502, "", "ServerErrorBadGateway"},
             {504, "", "ServerErrorGatewayTimeout"},
             {501, "", "ServerErrorOther"},
             {0, "cannot connect: ssl", "ConnectionErrorCannotConnect"},
             {0, "ssl timeout", "ConnectionErrorSsl"},
             {0, "Request Timeout", "ConnectionErrorTimeout"},
             {0, "Received no data", "ConnectionErrorNoData"}})
        CHECK(QL::RemoteExceptionFactory::CreateServerExceptionFromError(status, error, "")->TypeName() ==
              name + "Exception");
}
