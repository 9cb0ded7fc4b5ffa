#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "Client.h"
#include "runtime/Random.h"

namespace Files = Engine::Files;

TEST_CASE_FIXTURE(Client, "the state file names every member") {
    Start().SetStartVerson("1.0.0");
    CHECK(
        Files::ReadText(Path("state.json")) ==
        R"({"FirstSeen":"2026-03-04T05:06:07.25Z","UserId":")" + *Facade->CustomAnalytics->UserId() +
            R"(","PermanentUserProperties":{},"IsUserIdDirty":false,"LastTrackedVersion":null,"StartVersion":"1.0.0",)"
            R"("LastSessionId":"00000000-0000-0000-0000-000000000000","LastSessionIndex":0,"LastUploadError":null,"UserEventCounter":0})");
}

TEST_CASE_FIXTURE(Client, "a state file that cannot be used is set aside whole") {
    Files::CreateFolder(Path(""));
    for (const std::string bad :
         {"", "null", R"({"LastSessionIndex":7,"Us)", R"({"LastSessionIndex":7,"FirstSeen":[]})"}) {
        INFO(bad);
        Files::Write(Path("state.json"), bad);
        Start().LogEvent("won");
        CHECK(Logged.back().UserProperties.Get("session_index") == "0");
        CHECK(Logged.back().UserId);
        CHECK(Files::ReadText(Path("state.unusable")) == bad);
    }
}

TEST_CASE_FIXTURE(Client, "a torn event is reported once, without its content, and the others arrive") {
    Settings.EventParamsLoggingEnabled = true;
    Start().LogRevenue("pack", 1, 1, "secret receipt", "secret signature", true);
    Facade->LogRevenue("pack", 1, 1, "secret receipt", "secret signature", true);
    const std::string torn = Path("Cache/" + Logged.at(0).Id);
    Files::Write(torn, Files::ReadText(torn).substr(0, Files::Size(torn) - 9));
    Files::Write(Path("Cache/notes.txt"), "not ours");
    for (int run = 0; run < 2; ++run) {
        Start();
        Run(35);
    }
    CHECK(Faults == Names{"JsonException"});
    CHECK(Log.find("secret") == std::string::npos);
    CHECK(Server->Batches.at(0).Events.at(0).Id == Logged.at(1).Id);
    CHECK(Files::List(Path("Cache")) == Names{Path("Cache/notes.txt")});
}

TEST_CASE_FIXTURE(Client, "a folder that has vanished is made again") {
    Start().LogEvent("first");
    Files::DeleteFolder(Path(""));
    Facade->LogEvent("second");
    CHECK(Stored() == 1);
    CHECK(Faults.empty());
}

TEST_CASE_FIXTURE(Client, "a full store drops the events that happened first, whatever the files' dates") {
    IsOnline = false;
    Files::CreateFolder(Path("Cache"));
    Names newestFirst;
    for (int i = 0; i < 2000; ++i) {
        QL::AnalyticsEventState event;
        event.EventTime = {World.Clock.UtcNow.AddSeconds(-i)};
        newestFirst.push_back(Path("Cache/" + Runtime::NewGuid()));
        std::ofstream(newestFirst.back()) << QL::AnalyticsJson().ToJson(event);
    }
    Start();
    SUBCASE("before they are read") {}
    SUBCASE("after they are read") {
        Run(2001);
    }
    Facade->LogEvent("won");
    CHECK(Faults == Names{"QueueOverflowException"});
    CHECK(Stored() == 1950);
    CHECK(Files::Exists(newestFirst[1948]));
    CHECK(!Files::Exists(newestFirst[1949]));

    Run(2001);
    Facade->LogEvent("next");
    CHECK(Logged.back().UserProperties.Get("ca_queue_size") == "1950");
}

TEST_CASE_FIXTURE(Client, "a program that is killed while it logs loses no accepted event, nor its user") {
    Start().LogEvent("first");
    size_t accepted = 1;
    for (int round = 0; round < 8; ++round) {
        int ends[2];
        REQUIRE(pipe(ends) == 0);
        const pid_t child = fork();
        if (child == 0) {
            for (Start(); true;) {
                Facade->LogEvent("won");
                if (write(ends[1], "x", 1) != 1) _exit(1);
            }
        }
        close(ends[1]);
        char byte;
        accepted += read(ends[0], &byte, 1);
        usleep(130 * round);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &byte, 1) == 1) ++accepted;
        close(ends[0]);
    }
    Start();
    Run(static_cast<double>(2 * Stored() + 70));
    size_t arrived = 0;
    for (const AnalyticsServer::Batch& batch : Server->Batches) arrived += batch.Events.size();
    CHECK(arrived >= accepted);
    CHECK(Faults.empty());
    CHECK(Facade->CustomAnalytics->UserId() == Logged.at(0).UserId);
}
