#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/objects/World.h"
#include "libs/tournament/TournamentSystem.h"

namespace {

/// What happens every second, after two weeks of bots that play all day.
void TournamentRefreshOnLastDay(benchmark::State& state) {
    const Engine::World world;
    const Runtime::DateTime start(2027, 1, 4);
    Runtime::DateTime now = start;
    QL::BotsSettingsInfo settings;
    settings.BehaviorInfo = {3, 300, 900, {{1}}};
    settings.GroupsInfo = {{"first", {{49, 30, 40, 0.2f, 0.9f}}}};
    QL::TournamentSystem tournament({[] { return true; }, [&] { return now; }, [&] { return start; },
                                     [&] { return start.AddDays(14); }, [] { return 3; }, [] { return 40; },
                                     [](bool) {}, [](QL::LogType, std::string_view) {},
                                     [] { return "Ada"; }});
    tournament.UpdateConfig(std::make_shared<QL::BotsSettingsInfo>(settings),
                            std::make_shared<QL::BotNamesInfo>());
    tournament.LoadState(std::make_shared<QL::TournamentState>());
    tournament.StartTournament();
    now = start.AddDays(13);
    for (auto _ : state) {
        now = now.AddSeconds(1);
        tournament.Refresh();
    }
}
BENCHMARK(TournamentRefreshOnLastDay)->Iterations(20'000);
const Limit refresh("TournamentRefreshOnLastDay", 1.0);

}  // namespace
