#pragma once

#include <chrono>
#include <optional>
#include <string>

#include "runtime/DateTime.h"

namespace QL {

/// Measures how long a named piece of work takes by the wall clock, from its creation to Dispose.
class Benchmark {
public:
    explicit Benchmark(std::string name) : _name(std::move(name)) {}

    void Dispose();
    /// The time so far, or until the end of the work.
    Runtime::TimeSpan GetInterval() const;
    /// "Load saves: 00:00:01.2500000"
    std::string GetReport() const;

private:
    using Clock = std::chrono::steady_clock;

    const std::string _name;
    const Clock::time_point _start = Clock::now();
    std::optional<Clock::time_point> _end;
};

}  // namespace QL
