#include <benchmark/benchmark.h>

#include "Limits.h"
#include "ql/log/Log.h"

namespace {

void FilteredLogLines100000(benchmark::State& state) {
    const std::string name = "a name that would have to be copied";
    for (auto _ : state) {
        for (int i = 0; i < 100'000; ++i)
            QL::Log::TraceWarningFormat(QL::LogTag::Utils, "Line {0} of '{1}'", i, name);
    }
}
BENCHMARK(FilteredLogLines100000);
const Limit lines("FilteredLogLines100000", 10.0);

}  // namespace
