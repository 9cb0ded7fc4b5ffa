/*
 * Times nested steps and turns the resulting tree into text. A runner's constructor puts its unit
 * under the running step and makes it the running one; its destructor stores the elapsed time and
 * hands that role back to the owner, so runners must end in the reverse order of their start. Two
 * file-wide pointers carry this state between calls, without a lock.
 */
#include "ql/extras/TreeBenchmark.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "runtime/Format.h"

namespace QL {

using Runtime::Format;
using Runtime::TimeSpan;

namespace {

std::shared_ptr<BenchmarkUnit> firstStep;
std::shared_ptr<BenchmarkUnit> runningStep;

std::string SpanText(TimeSpan span) {
    // The comparisons are strict, so exactly one second is still written as [1000.00 ms].
    if (span.TotalHours() > 1) {
        return Format("[{0:F2} hr {1} min {2} sec {3} ms]", span.TotalHours(), span.Minutes(), span.Seconds(),
                      span.Milliseconds());
    }
    if (span.TotalMinutes() > 1)
        return Format("[{0:F2} min {1} sec {2} ms]", span.TotalMinutes(), span.Seconds(),
                      span.Milliseconds());
    if (span.TotalSeconds() > 1)
        return Format("[{0:F2} sec {1} ms]", span.TotalSeconds(), span.Milliseconds());
    return Format("[{0:F2} ms]", span.TotalMilliseconds());
}

// Needs at least one run, as an empty list has no shortest or longest; Report checks that first.
// Runs of 10, 20 and 30 ms give " (x3): [10.00 ms] - [30.00 ms], total: [60.00 ms]".
std::string CallsText(const std::vector<TimeSpan>& calls) {
    if (calls.size() == 1) return ": " + SpanText(calls[0]);
    const auto [shortest, longest] = std::ranges::minmax(calls);
    const TimeSpan total = std::accumulate(calls.begin(), calls.end(), TimeSpan());
    return Format(" (x{0}): {1} - {2}, total: {3}", calls.size(), SpanText(shortest), SpanText(longest),
                  SpanText(total));
}

std::string Report(const BenchmarkUnit& unit, size_t depth) {
    if (unit.Calls.empty())
        throw Runtime::InvalidOperationException("The step '" + unit.OperationName + "' has not ended yet");
    std::string text = std::string(depth, '-') + " " + unit.OperationName + CallsText(unit.Calls) + "\n";
    for (const auto& child : unit.Childs) text += Report(*child, depth + 1);
    return text;
}

}  // namespace

std::shared_ptr<BenchmarkUnit> BenchmarkUnit::AddChild(const std::shared_ptr<BenchmarkUnit>& context,
                                                       const std::string& operationName) {
    const auto unit = std::make_shared<BenchmarkUnit>(BenchmarkUnit{operationName, context, {}, {}});
    // Without a running step the unit is the root of a new tree, and its Owner stays empty.
    if (!context) return unit;
    for (const auto& child : context->Childs) {
        if (child->OperationName == operationName) return child;
    }
    return context->Childs.emplace_back(unit);
}

std::string BenchmarkWriter::Write() const {
    return _unit ? Report(*_unit, 1) : std::string();
}

TreeBenchmark::BenchmarkRunner::BenchmarkRunner(const std::string& operationName)
    : _unit(BenchmarkUnit::AddChild(runningStep, operationName)), _watch(operationName) {
    runningStep = _unit;
    if (!firstStep) firstStep = _unit;
}

TreeBenchmark::BenchmarkRunner::~BenchmarkRunner() {
    _unit->Apply(Elapsed());
    // For a root this gives null, which Finish(true) takes as the sign that nothing runs any more.
    runningStep = _unit->Owner.lock();
}

std::shared_ptr<const BenchmarkUnit> TreeBenchmark::Finish(bool topLevel) {
    if (!topLevel) return firstStep;
    if (runningStep) {
        throw Runtime::InvalidOperationException(Format(
            "Invalid usage: unfinished steps detected (last context: '{0}')!", runningStep->OperationName));
    }
    // Emptying the pointer lets the next runner begin a new measurement.
    return std::exchange(firstStep, nullptr);
}

void TreeBenchmark::Clear() {
    firstStep.reset();
}

}  // namespace QL
