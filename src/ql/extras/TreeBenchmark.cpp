#include "ql/extras/TreeBenchmark.h"

#include <algorithm>
#include <numeric>

#include "runtime/OrderedMap.h"

namespace QL {

using Runtime::Format;
using Runtime::TimeSpan;

namespace {

struct Unit {
    std::string Name = {};
    Unit* Owner = nullptr;
    std::vector<TimeSpan> Calls = {};
    Runtime::OrderedMap<std::string, Unit> Children = {};
};

Unit top;
Unit* context = &top;  // the step that runs now

std::string SpanText(TimeSpan span) {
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

std::string CallsText(const std::vector<TimeSpan>& calls) {
    if (calls.size() == 1) return ": " + SpanText(calls[0]);
    const auto [shortest, longest] = std::ranges::minmax(calls);
    const TimeSpan total = std::accumulate(calls.begin(), calls.end(), TimeSpan());
    return Format(" (x{0}): {1} - {2}, total: {3}", calls.size(), SpanText(shortest), SpanText(longest),
                  SpanText(total));
}

std::string Report(const Unit& unit, size_t depth) {
    std::string text;
    for (const auto& [name, child] : unit.Children)
        text +=
            std::string(depth, '-') + " " + name + CallsText(child.Calls) + "\n" + Report(child, depth + 1);
    return text;
}

}  // namespace

TreeBenchmark::Runner::Runner(const std::string& operationName) : _watch(operationName) {
    Unit& unit = context->Children[operationName];
    unit.Name = operationName;
    unit.Owner = context;
    context = &unit;
}

TreeBenchmark::Runner::~Runner() {
    context->Calls.push_back(_watch.GetInterval());
    context = context->Owner;
}

std::string TreeBenchmark::Finish() {
    if (context != &top) {
        throw Runtime::InvalidOperationException(
            Format("Invalid usage: unfinished steps detected (last context: '{0}')!", context->Name));
    }
    std::string report = Report(top, 1);
    top.Children.Clear();
    return report;
}

}  // namespace QL
