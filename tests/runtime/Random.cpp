/*
 * Checks that the generator repeats itself for a given seed, that its numbers stay in their
 * ranges, and that new identifiers have the right shape. The seeds are fixed, so the statistical
 * checks give the same result on each run.
 */
#include "runtime/Random.h"

#include <doctest/doctest.h>

#include <algorithm>

using namespace Runtime;

TEST_CASE("a seed gives the same numbers for ever") {
    Random random(1234567);
    // The generator's published first values, their upper halves.
    for (const uint32_t expected : {1503580183u, 745795716u, 2285812965u, 1069479744u})
        CHECK(random.NextBits() == expected);

    // Starts the sequence again, so the shuffle does not depend on the draws above.
    random.Reseed(1234567);
    std::vector<int> items{1, 2, 3, 4, 5, 6, 7, 8};
    random.Shuffle(items);
    CHECK(items == std::vector<int>{1, 8, 5, 6, 7, 4, 2, 3});
}

TEST_CASE("numbers stay in their range and reach its ends") {
    Random random(1);
    int counts[3] = {};
    for (int i = 0; i < 3000; ++i) {
        // The upper end is left out: -1, 0 and 1 become the indices 0 to 2.
        ++counts[random.Next(-1, 2) + 1];
        const double share = random.NextDouble();
        REQUIRE((share >= 0 && share < 1));
        const float real = random.Range(-2, 3);
        REQUIRE((real >= -2 && real <= 3));
    }
    for (const int count : counts) CHECK(std::abs(count - 1000) < 150);
    // An empty or reversed range gives its lower end.
    CHECK(random.Next(5, 5) == 5);
    CHECK(random.Next(5, 1) == 5);
    int32_t lowest = 0, highest = 0;
    for (int i = 0; i < 1000; ++i) {
        // This range is wider than int32_t can express, so its width must not be computed in that
        // type.
        const int32_t number = random.Next(INT32_MIN, INT32_MAX);
        lowest = std::min(lowest, number);
        highest = std::max(highest, number);
    }
    CHECK(lowest < -2'000'000'000);
    CHECK(highest > 2'000'000'000);
}

TEST_CASE("identifiers are unique and well formed") {
    const std::string guid = NewGuid();
    CHECK(guid.size() == 36);
    CHECK(guid.find_first_not_of("0123456789abcdef-") == std::string::npos);
    for (const size_t hyphen : {8, 13, 18, 23}) CHECK(guid[hyphen] == '-');
    CHECK(guid[14] == '4');
    CHECK(NewGuid() != guid);
}
