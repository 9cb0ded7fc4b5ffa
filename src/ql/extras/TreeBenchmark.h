#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ql/docs/Benchmark.h"

namespace QL {

/// A step of the work, with the times of all its runs and the steps that it consists of.
struct BenchmarkUnit {
    /// The context's child of that name, which is made when there is none; without a context, a new tree.
    static std::shared_ptr<BenchmarkUnit> AddChild(const std::shared_ptr<BenchmarkUnit>& context,
                                                   const std::string& operationName);
    void Apply(Runtime::TimeSpan elapsed) { Calls.push_back(elapsed); }

    std::string OperationName;
    std::weak_ptr<BenchmarkUnit> Owner;
    std::vector<std::shared_ptr<BenchmarkUnit>> Childs;
    std::vector<Runtime::TimeSpan> Calls;
};

/// Writes a tree of steps for people:
///
///     - Load: [61.20 ms]
///     -- Parse (x3): [10.10 ms] - [30.00 ms], total: [60.20 ms]
class BenchmarkWriter {
public:
    explicit BenchmarkWriter(std::shared_ptr<const BenchmarkUnit> unit) : _unit(std::move(unit)) {}

    /// Throws an InvalidOperationException for a step that has not ended once.
    std::string Write() const;

private:
    const std::shared_ptr<const BenchmarkUnit> _unit;
};

/// Finds out where the time goes. Steps that begin while another one runs count as parts of it, and all runs
/// of a step inside the same other one share a unit. Main thread only.
///
///     TreeBenchmark::Call("Load", [&] { for (...) TreeBenchmark::Call("Parse", [&] { ... }); });
///     Log::Trace(LogTag::Utils, BenchmarkWriter(TreeBenchmark::Finish(true)).Write());
class TreeBenchmark {
public:
    /// A step runs for as long as its runner lives.
    class BenchmarkRunner {
    public:
        explicit BenchmarkRunner(const std::string& operationName);
        ~BenchmarkRunner();
        BenchmarkRunner(const BenchmarkRunner&) = delete;

        Runtime::TimeSpan Elapsed() const { return _watch.GetInterval(); }

    private:
        const std::shared_ptr<BenchmarkUnit> _unit;
        const Benchmark _watch;
    };

    [[nodiscard]] static BenchmarkRunner Run(const std::string& operationName) {
        return BenchmarkRunner(operationName);
    }
    template <class Function>
    static auto Call(const std::string& operationName, const Function& function) {
        const BenchmarkRunner runner(operationName);
        return function();
    }

    /// The tree of the measurement's first step; null before there is one. At the top level this also ends
    /// the measurement, and throws an InvalidOperationException while a step is running.
    static std::shared_ptr<const BenchmarkUnit> Finish(bool topLevel = false);
    static void Clear();
};

}  // namespace QL
