#include "Client.h"
#include "support/HostNames.h"

TEST_CASE_FIXTURE(Client, "an event carries its values as text, and the user properties of its moment") {
    Start();
    Facade->SetUserProperty("device_platform", "Android_GP");
    Facade->UpdatePurchases(2, 9.5);
    Facade->LogEvent("won", {{"flag", true},
                             {"share", 0.1f},
                             {"none", nullptr},
                             {"in", Engine::Store::Apple},
                             {"at", World.Clock.UtcNow}});
    Facade->SetUserProperty("purchases", 3);
    Facade->LogRevenue("pack", 1, 4.99, "r", "s", "", {{"price", 0}, {"place", "shop"}}, false);

    const QL::AnalyticsEventState& won = Logged.at(0);
    QL::TextMap properties = won.EventProperties;
    CHECK(properties.Remove("custom_correlation_id"));
    CHECK(properties == QL::TextMap{{"flag", "True"},
                                    {"share", "0.1"},
                                    {"none", ""},
                                    {"in", "Apple"},
                                    {"at", "03/04/2026 05:06:07"}});
    for (const auto& [name, value] : QL::TextMap{{"device_platform", "Android_GP"},
                                                 {"paying", "True"},
                                                 {"purchases", "2"},
                                                 {"life_time_iap_revenue", "9.5"},
                                                 {"store", "google"},
                                                 {"start_version", "1.2.3"},
                                                 {"first_seen", "03/04/2026 05:06:07"},
                                                 {"user_event_counter", "1"},
                                                 {"ca_queue_size", "0"}})
        CHECK_MESSAGE(won.UserProperties.Get(name) == value, name);

    const QL::AnalyticsEventState& revenue = Logged.at(1);
    CHECK(revenue.EventName == "Revenue (Unverified)");
    CHECK(revenue.EventProperties == QL::TextMap{{"price", "4.99"},
                                                 {"place", "shop"},
                                                 {"productId", "pack"},
                                                 {"quantity", "1"},
                                                 {"receipt", "r"},
                                                 {"signature", "s"},
                                                 {"revenueType", ""},
                                                 {"isVerified", "False"}});
    CHECK(revenue.UserProperties.Get("purchases") == "3");
    CHECK(revenue.UserProperties.Get("ca_queue_size") == "1");
}

TEST_CASE_FIXTURE(Client, "unwanted events are dropped and not counted") {
    Settings.WhiteListAllEvents = false;
    Settings.WhiteListedEvents = {"listed"};
    Start();
    IsEnabled = false;
    Facade->LogEvent("listed");
    IsEnabled = true;
    for (const char* name : {"", "other", "listed", "level_won"}) Facade->LogEvent(name);
    CHECK(Stored() == 2);
    CHECK(Logged.at(1).UserProperties.Get("user_event_counter") == "2");
}

TEST_CASE_FIXTURE(Client, "without an endpoint nothing is sent and nothing piles up") {
    Settings.Endpoint.clear();
    Start(true).LogEvent("won");
    Run(100);
    CHECK(Stored() == 0);
    CHECK(Server->Requests.empty());
}

TEST_CASE_FIXTURE(Client, "sessions and versions are followed from run to run") {
    Start().LogSessionEnd({});
    Facade->TryLogUpdateVersion();
    Facade->LogSessionStart({});
    REQUIRE(Logged.size() == 1);
    const std::string first = Logged.at(0).SessionId;

    Settings.AppVersion = "1.3.0";
    Start().LogSessionEnd({});
    Facade->TryLogUpdateVersion();
    Facade->TryLogUpdateVersion();
    Facade->LogSessionStart({});
    Facade->LogSessionStart({});
    REQUIRE(Logged.size() == 5);
    CHECK(Logged[1].EventName == "end_session");
    CHECK(Logged[1].SessionId == first);
    CHECK(Logged[1].EventProperties.Get("session_index") == "0");
    CHECK(Logged[2].EventProperties ==
          QL::TextMap{{"current_version", "1.3.0"}, {"previous_version", "1.2.3"}});
    CHECK(Logged[3].UserProperties.Get("start_version") == "1.2.3");
    CHECK(Logged[3].SessionId != first);
    CHECK(Logged[4].SessionId != Logged[3].SessionId);
    CHECK(Logged[4].EventProperties.Get("session_index") == "1");
    CHECK(Logged[4].UserId == Logged[0].UserId);
}

TEST_CASE_FIXTURE(Client, "a new external id keeps the user id dirty until the server assigns one") {
    const std::string assigned = "0f8fad5b-d9cb-469f-a165-70867728950e";
    Start().SetFacebookId("a");
    Facade->SetFacebookId("a");
    Facade->SetUserProperty("other", "b");
    REQUIRE(Logged.size() == 1);
    CHECK(Logged[0].EventProperties.Get("trigger_property") == "facebook_id");

    // The answer names the session of the old event, which is not the running one.
    Server->Respond = [&](const AnalyticsServer::Batch& batch) {
        const std::string ids =
            R"({"userids":{")" + batch.Events.at(0).SessionId + "\":\"" + assigned + "\"},";
        return Engine::ScriptedAnswer{.Body = ids + AnalyticsServer::Results(batch).substr(1)};
    };
    Start().SetFacebookId("a");
    Run(35);
    CHECK(Server->Batches.at(0).Events.at(0).IsUserIdDirty);
    CHECK(Server->Batches.at(0).Events.at(0).UserIdRevision == 1);
    CHECK(Facade->CustomAnalytics->UserId() != assigned);

    Facade->LogEvent("won");
    Run(65);
    const QL::RawEventRequest& change = Server->Batches.at(2).Events.at(0);
    CHECK(change.EventName == "user_id_changed");
    CHECK(change.UserId == assigned);
    CHECK(!change.IsUserIdDirty);
    CHECK(change.UserProperties.Get("user_event_counter") == "1");
    Run(100);
    CHECK(Server->Batches.size() == 3);  // the same id in each answer is no news
}

TEST_CASE_FIXTURE(Client,
                  "the public address is asked for again after a failure or a change of the network") {
    Settings.UseObsoleteIpResolver = true;
    Settings.IpEchoUrl = "https://echo.test";
    AnswerHostNames({"10.0.0.2"});
    for (const char* answer : {"<html>", " 203.0.113.7\n"})
        Server->Answer("https://echo.test", {.Body = answer});
    Start();
    Run(55);
    CHECK(Server->Requests.size() == 1);
    Run(300);
    CHECK(Server->Requests.size() == 2);
    AnswerHostNames({"10.0.0.3"});
    Run(65);
    CHECK(Server->Requests.size() == 3);
    Facade->LogEvent("won");
    CHECK(Logged.at(0).UserProperties.Get("ip") == "203.0.113.7");
}
