#pragma once

/// How slow a benchmark may be. It stands beside the benchmark:
///
///     BENCHMARK(FrameOf2000Objects);
///     static const Limit frame("FrameOf2000Objects", 5, "VirtualCalls2000");  // at most 5 times as long
///     static const Limit screen("StillScreen300Widgets", 1.0);                // at most 1 ms
struct Limit {
    Limit(const char* benchmark, double times, const char* baseline);
    Limit(const char* benchmark, double milliseconds);

    const char* Benchmark;
    const char* Baseline = nullptr;
    double Most;
};

/// How often something may happen, however fast the machine is. It is counted once, after the measurements.
struct CountLimit {
    CountLimit(const char* name, double most, double (*count)());

    const char* Name;
    double Most;
    double (*Count)();
};
