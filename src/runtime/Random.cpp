#include "runtime/Random.h"

#include <unistd.h>

#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Runtime {

namespace {

void FillFromSystem(void* bytes, size_t count) {
    if (getentropy(bytes, count) != 0) throw IOException("The system gives no random numbers");
}

}  // namespace

Random::Random(uint64_t seed) : _state(seed) {}

void Random::Reseed(uint64_t seed) {
    _state = seed;
}

// SplitMix64: neighbouring seeds give unrelated sequences, which matters where seeds are counted up.
uint64_t Random::Step() {
    uint64_t bits = _state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EBu;
    return bits ^ bits >> 31;
}

uint32_t Random::NextBits() {
    return static_cast<uint32_t>(Step() >> 32);
}

int32_t Random::Next(int32_t min, int32_t max) {
    // One step for each number, whatever the range: saved seeds count on it.
    const uint64_t step = NextBits();
    if (min >= max) return min;
    const uint64_t count = static_cast<uint64_t>(int64_t{max} - min);
    return static_cast<int32_t>(min + static_cast<int64_t>(step * count >> 32));
}

float Random::Range(float min, float max) {
    const double share = NextBits() / static_cast<double>(UINT32_MAX);
    return static_cast<float>(min + (static_cast<double>(max) - min) * share);
}

double Random::NextDouble() {
    return static_cast<double>(Step() >> 11) * 0x1p-53;
}

Random& Random::Shared() {
    static Random shared = [] {
        uint64_t seed = 0;
        FillFromSystem(&seed, sizeof(seed));
        return Random(seed);
    }();
    return shared;
}

std::string NewGuid() {
    unsigned char bytes[16];
    FillFromSystem(bytes, sizeof(bytes));
    bytes[6] = (bytes[6] & 0x0F) | 0x40;  // "random", as the marks of version and variant say it
    bytes[8] = (bytes[8] & 0x3F) | 0x80;
    std::string guid;
    for (int i = 0; i < 16; ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) guid += '-';
        guid += ToText(bytes[i], "x2");
    }
    return guid;
}

}  // namespace Runtime
