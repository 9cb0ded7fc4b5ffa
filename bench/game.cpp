#include <benchmark/benchmark.h>

#include "LatePlayer.h"
#include "Limits.h"

namespace {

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
