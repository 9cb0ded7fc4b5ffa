#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "Limits.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"

using namespace Rerorod;

namespace {

/// A new player's game.
struct Game {
    Game() {
        using namespace Engine;
        Files::DeleteFolder(Device::Shared().Profile.DataFolder = "/tmp/orvanta-bench");
        Resources::Shared().AddArchive(Archive::FromFile(ContentFolder() + "/app.zip"));
        QL::ProjectContextResolver::Use(OrvantaContext::CreateProjectContext());
        GameState::TryCreate();
    }
    ~Game() { QL::ProjectContextResolver::Use({}); }

    Engine::World World;
};

/// A save of one megabyte: somebody played and paid for many years.
StateData BigSave() {
    const auto progress = std::make_shared<ProgressControllerState>();
    for (int i = 0; i < 2'000; ++i) {
        progress->Episodes.Add("Episode " + std::to_string(i), {.LevelIndex = 20, .IsCompleted = true});
        progress->UnfinishedLevels.Add("Rido," + std::to_string(i), i % 9);
    }
    const auto purchases = std::make_shared<PurchasesControllerState>();
    for (int i = 0; i < 3'500; ++i) {
        purchases->PlayerInfo.AddPurchase("Pack" + std::to_string(i % 20), "com.rerorod.pack", 4.99f,
                                          Runtime::DateTime(2024, 1, 1).AddHours(i));
    }
    StateData save;
    save.ControllerStates = {{"progress", progress}, {"purchases", purchases}};
    return save;
}

void SaveWrite(benchmark::State& state) {
    const Game game;
    const StateData save = BigSave();
    for (auto _ : state) benchmark::DoNotOptimize(save.CreateJson());
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * save.CreateJson().size()));
}
BENCHMARK(SaveWrite)->Unit(benchmark::kMillisecond);

void SaveRead(benchmark::State& state) {
    const Game game;
    const std::string text = BigSave().CreateJson();
    for (auto _ : state)
        benchmark::DoNotOptimize(StateData::CreateFromJson(GameState::Instance(), text, false));
}
BENCHMARK(SaveRead)->Unit(benchmark::kMillisecond);

/// The same text and the library's own tree, without any class.
void SaveWriteLibraryTree(benchmark::State& state) {
    const Game game;
    const auto tree = nlohmann::ordered_json::parse(BigSave().CreateJson());
    for (auto _ : state) benchmark::DoNotOptimize(tree.dump());
}
BENCHMARK(SaveWriteLibraryTree)->Unit(benchmark::kMillisecond);

void SaveReadLibraryTree(benchmark::State& state) {
    const Game game;
    const std::string text = BigSave().CreateJson();
    for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(text));
}
BENCHMARK(SaveReadLibraryTree)->Unit(benchmark::kMillisecond);

const Limit writing("SaveWrite", 3, "SaveWriteLibraryTree");
const Limit reading("SaveRead", 3, "SaveReadLibraryTree");

}  // namespace
