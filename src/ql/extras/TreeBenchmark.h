#pragma once

#include <string>

#include "ql/docs/Benchmark.h"

namespace QL {

/// Finds out where the time goes. Steps that begin while another one runs count as parts of it, and all runs
/// of a step inside the same other one share a line of the report:
///
///     TreeBenchmark::Call("Load", [&] { for (...) TreeBenchmark::Call("Parse", [&] { ... }); });
///     Log::Trace(LogTag::Utils, TreeBenchmark::Finish());
///
///     - Load: [61.20 ms]
///     -- Parse (x3): [10.10 ms] - [30.00 ms], total: [60.20 ms]
///
/// Main thread only.
class TreeBenchmark {
public:
    template <class Function>
    static auto Call(const std::string& operationName, const Function& function) {
        const Runner runner(operationName);
        return function();
    }

    /// The report on all steps since the last one. Throws an InvalidOperationException while a step is
    /// running.
    static std::string Finish();

private:
    class Runner {
    public:
        explicit Runner(const std::string& operationName);
        ~Runner();
        Runner(const Runner&) = delete;

    private:
        const Benchmark _watch;
    };
};

}  // namespace QL
