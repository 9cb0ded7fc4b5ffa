#include <benchmark/benchmark.h>

#include "Limits.h"
#include "app/Program.h"
#include "engine/files/Files.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"

using namespace Rerorod;

namespace {

/// The whole game without drawing, on the main screen of somebody who has come to the longest level.
class LatePlayer {
public:
    LatePlayer() : _program(Fresh()) {
        GameState::TryCreate();
        dynamic_cast<ProgressControllerState&>(*GameState::Instance().ProgressController->Save())
            .CurrentLevelIndex = 199;
        while (!Engine::World::Get().FindScene("Start") || IsLoading()) Frame();
    }

    void Frame() { _program.Frame(1.0 / 60); }
    void StartLevel() {
        GameState::Instance().LevelController->StartLevel({{{"Rido"}, 199}});
        while (!IsLevelBeingPlayed() || IsLoading()) Frame();
    }
    /// Until all has arrived, and the windows that came by themselves are gone.
    void Settle() {
        for (int i = 0; i < 900; ++i) {
            WindowManager::Get().TryToHideAllWindows();
            Frame();
        }
    }

private:
    static Program::Options Fresh() {
        Engine::Files::DeleteFolder("/tmp/orvanta-bench");
        return Program::Parse({"--headless", "--data", "/tmp/orvanta-bench"});
    }
    static bool IsLoading() { return OrvantaContext::Instance().LoadingService->LoadingInProcess(); }

    Program _program;
};

void StartToMainScreen(benchmark::State& state) {
    for (auto _ : state) LatePlayer();
}
BENCHMARK(StartToMainScreen)->Iterations(1);
const Limit startToMainScreen("StartToMainScreen", 1000.0);

void MainScreenToLevel(benchmark::State& state) {
    LatePlayer player;
    player.Settle();
    for (auto _ : state) player.StartLevel();
}
BENCHMARK(MainScreenToLevel)->Iterations(1);
const Limit mainScreenToLevel("MainScreenToLevel", 500.0);

void MainScreenFrame(benchmark::State& state) {
    LatePlayer player;
    player.Settle();
    for (auto _ : state) player.Frame();
}
BENCHMARK(MainScreenFrame)->Iterations(600);
const Limit mainScreenFrame("MainScreenFrame", 1.0);

void LongestLevelFrame(benchmark::State& state) {
    LatePlayer player;
    player.StartLevel();
    player.Settle();
    for (auto _ : state) player.Frame();
}
BENCHMARK(LongestLevelFrame)->Iterations(600);
const Limit longestLevelFrame("LongestLevelFrame", 1.0);

}  // namespace
