#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "Limits.h"
#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "libs/analytics/AnalyticsFacade.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "runtime/Random.h"

namespace Files = Engine::Files;

namespace {

/// An application that is offline, so that its events stay on the disk.
struct OfflineClient {
    OfflineClient() { Engine::Device::Shared().Profile.DataFolder = Folder; }
    ~OfflineClient() {
        Files::DeleteFolder(Folder);
        Engine::Device::Shared() = Engine::Device();
    }

    /// With as many user properties as the game has.
    void Start() {
        Facade.emplace(QL::CustomAnalyticsSettings{
            .Context = Engine::SceneObject::Create("Analytics"),
            .Endpoint = "https://analytics.invalid",
            .LogCallback = [](auto...) {},
            .LogFormatCallback = QL::LogFormatCallback([](auto...) {}),
            .LogExceptionCallback = [](auto) {},
            .InternetReachabilityCallback = [] { return Engine::NetworkReachability::NotReachable; }});
        for (int i = 0; i < 45; ++i) Facade->SetUserProperty("user_property_" + std::to_string(i), 1000 * i);
    }
    void LogWin() {
        Facade->LogEvent("level_won", {{"attempt", 1},
                                       {"boosts_used", 0},
                                       {"duration", 73.5},
                                       {"mistakes_count", 2},
                                       {"added_hard", 20}});
    }
    std::string LargestEvent() const {
        std::string largest;
        for (const std::string& file : Files::List(Cache)) {
            if (Files::Size(file) > std::ssize(largest)) largest = Files::ReadBytes(file);
        }
        return largest;
    }

    const std::string Folder =
        std::filesystem::temp_directory_path() / ("orvanta-bench-" + Runtime::NewGuid());
    const std::string Cache = Folder + "/Analytics/Cache";
    Engine::World World;
    std::optional<QL::AnalyticsFacade> Facade;
};

void AnalyticsLogEvent(benchmark::State& state) {
    OfflineClient client;
    client.Start();
    for (auto _ : state) client.LogWin();
}
BENCHMARK(AnalyticsLogEvent)->Iterations(1000)->UseRealTime()->Unit(benchmark::kMicrosecond);

void AnalyticsBareWrite(benchmark::State& state) {
    OfflineClient client;
    client.Start();
    client.LogWin();
    const std::string text = client.LargestEvent();
    int count = 0;
    for (auto _ : state) Files::Write(client.Cache + "/" + std::to_string(++count), text);
}
BENCHMARK(AnalyticsBareWrite)->Iterations(1000)->UseRealTime()->Unit(benchmark::kMicrosecond);

/// Its first event finds no room, so that the oldest of all have to be found.
void AnalyticsStartWithFullQueue(benchmark::State& state) {
    OfflineClient client;
    client.Start();
    client.LogWin();
    const std::string text = client.LargestEvent();
    for (auto _ : state) {
        state.PauseTiming();
        for (size_t count = Files::List(client.Cache).size();
             count < QL::CustomAnalyticsSettings::QueueSizeHardLimit; ++count)
            std::ofstream(client.Cache + "/" + Runtime::NewGuid()) << text;
        state.ResumeTiming();
        client.Start();
        client.World.Step();
    }
}
BENCHMARK(AnalyticsStartWithFullQueue)->Iterations(5)->UseRealTime()->Unit(benchmark::kMillisecond);

const Limit logging("AnalyticsLogEvent", 3, "AnalyticsBareWrite");
const Limit starting("AnalyticsStartWithFullQueue", 200.0);

}  // namespace
