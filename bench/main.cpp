#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Limits.h"

namespace {

std::vector<Limit>& Limits() {
    static std::vector<Limit> limits;
    return limits;
}

std::vector<CountLimit>& CountLimits() {
    static std::vector<CountLimit> limits;
    return limits;
}

/// Keeps the best of the repetitions: what disturbs a measurement only ever makes it longer.
class BestTimes : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            // One that ended with an error has no time.
            if (run.run_type != Run::RT_Iteration || run.real_accumulated_time == 0) continue;
            const double milliseconds =
                run.real_accumulated_time / static_cast<double>(run.iterations) * 1000;
            const auto [best, isNew] = Milliseconds.emplace(run.run_name.function_name, milliseconds);
            best->second = std::min(best->second, milliseconds);
        }
    }

    std::map<std::string, double> Milliseconds;
};

}  // namespace

Limit::Limit(const char* benchmark, double times, const char* baseline)
    : Benchmark(benchmark), Baseline(baseline), Most(times) {
    Limits().push_back(*this);
}

Limit::Limit(const char* benchmark, double milliseconds) : Benchmark(benchmark), Most(milliseconds) {
    Limits().push_back(*this);
}

CountLimit::CountLimit(const char* name, double most, double (*count)())
    : Name(name), Most(most), Count(count) {
    CountLimits().push_back(*this);
}

/// Gives how many are over their limits.
static int CheckCounts(const std::string& wanted) {
    int failures = 0;
    for (const CountLimit& limit : CountLimits()) {
        if (std::string_view(limit.Name).find(wanted) == std::string::npos) continue;
        const double count = limit.Count();
        failures += count > limit.Most;
        std::printf("%-36s %12.0f %11s / %.0f%s\n", limit.Name, count, "", limit.Most,
                    count > limit.Most ? "   TOO MANY" : "");
    }
    return failures;
}

/// What was asked for, and what its limits compare it with.
static std::string Filter(const std::string& wanted) {
    std::string filter = wanted.empty() ? "." : wanted;
    for (const Limit& limit : Limits()) {
        if (limit.Baseline && std::string_view(limit.Benchmark).find(wanted) != std::string::npos)
            filter += std::string("|") + limit.Baseline;
    }
    return filter;
}

int main(int argc, char** argv) {
    std::vector<std::string> arguments = {argv[0], "--benchmark_repetitions=5", "--benchmark_min_time=0.1"};
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    int count = static_cast<int>(pointers.size());
    benchmark::Initialize(&count, pointers.data());

    const std::string wanted = argc > 1 ? argv[1] : "";
    BestTimes times;
    const bool isCounted = std::ranges::any_of(CountLimits(), [&](const CountLimit& limit) {
        return std::string_view(limit.Name).find(wanted) != std::string::npos;
    });
    if (benchmark::RunSpecifiedBenchmarks(&times, Filter(wanted)) == 0 && !isCounted) return 1;

    int failures = 0;
    std::printf("%-36s %12s %22s\n", "", "time", "ratio or time / limit");
    for (const auto& [name, milliseconds] : times.Milliseconds) {
        if (name.find(wanted) == std::string::npos) continue;
        std::printf("%-36s %9.4f ms", name.c_str(), milliseconds);
        for (const Limit& limit : Limits()) {
            if (name != limit.Benchmark) continue;
            const double value =
                limit.Baseline ? milliseconds / times.Milliseconds[limit.Baseline] : milliseconds;
            const bool isOver = !(value <= limit.Most);  // also when the baseline is missing
            failures += isOver;
            std::printf("   %8.2f%s / %g%s", value, limit.Baseline ? "x" : " ms", limit.Most,
                        isOver ? "   TOO SLOW" : "");
        }
        std::printf("\n");
    }
    for (const Limit& limit : Limits()) {
        const std::string name = limit.Benchmark;
        if (name.find(wanted) == std::string::npos || times.Milliseconds.contains(name)) continue;
        std::printf("%-36s has a limit, but was not measured\n", limit.Benchmark);
        ++failures;
    }
    failures += CheckCounts(wanted);
    return failures ? 1 : 0;
}
