#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace Runtime {

/// A source of random numbers with a fixed sequence for each seed, on every machine and for ever: saved
/// opponents and shuffles are played again from their seeds.
class Random {
public:
    explicit Random(uint64_t seed);

    uint32_t NextBits();
    /// From `min` up to but without `max`; `min` when the range is empty.
    int32_t Next(int32_t min, int32_t max);
    int32_t Next(int32_t max) { return Next(0, max); }
    /// From `min` to `max`, both included.
    float Range(float min, float max);
    /// From 0 up to but without 1.
    double NextDouble();

    template <class T>
    void Shuffle(std::vector<T>& items) {
        for (size_t i = items.size(); i > 1; --i) {
            std::swap(items[i - 1], items[static_cast<size_t>(Next(static_cast<int32_t>(i)))]);
        }
    }

    /// The source for whatever needs no seed of its own. Tests give it one.
    static Random& Shared();
    void Reseed(uint64_t seed);

private:
    uint64_t Step();

    uint64_t _state = 0;
};

/// 36 characters, lower case: "0f8fad5b-d9cb-469f-a165-70867728950e". From the system's source, not from
/// Random.
std::string NewGuid();

}  // namespace Runtime
