/*
 * Times work on the steady clock, which changes of the system time do not disturb.
 */
#include "ql/docs/Benchmark.h"

#include "runtime/Format.h"

namespace QL {

void Benchmark::Dispose() {
    // A second call keeps the first end.
    if (!_end) _end = Clock::now();
}

Runtime::TimeSpan Benchmark::GetInterval() const {
    const std::chrono::nanoseconds elapsed = _end.value_or(Clock::now()) - _start;
    // Nanoseconds become ticks of 100: 1.25 seconds are 12500000 ticks.
    return Runtime::TimeSpan(elapsed.count() / 100);
}

std::string Benchmark::GetReport() const {
    return Runtime::Format("{0}: {1}", _name, GetInterval());
}

}  // namespace QL
