/*
 * Checks that maps and sets walk their entries in order of arrival and still find them by key.
 * Changing a value keeps the entry's place, while removing a key and adding it again moves it to
 * the end. A long random run compares the map with a plain vector that serves as the model.
 */
#include "runtime/OrderedMap.h"

#include <doctest/doctest.h>

#include <algorithm>

#include "runtime/OrderedSet.h"
#include "runtime/Random.h"

using namespace Runtime;

TEST_CASE("a map keeps the order of arrival") {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
    map["c"] = 3;
    map.Set("b", 4);
    // Taken before the removal and the addition, to show that neither moves the entry in memory.
    int* const kept = map.Find("c");
    CHECK(map.Remove("a"));
    CHECK_FALSE(map.Remove("a"));
    map.Add("a", 5);
    CHECK(map.Find("c") == kept);

    std::string order;
    for (const auto& [key, value] : map) order += key + std::to_string(value);
    CHECK(order == "b4c3a5");
    CHECK(map.At("a") == 5);
    CHECK(map.Get("x", 7) == 7);
    CHECK_THROWS_AS(map.Add("a", 0), ArgumentException);
    CHECK_THROWS_WITH_AS(map.At("x"), "The key 'x' is missing", KeyNotFoundException);

    OrderedMap<std::string, int> copy = map;
    CHECK(copy == map);
    OrderedMap<std::string, int> moved = std::move(copy);
    // A map that was moved from can be filled again.
    copy = {{"new", 1}};
    CHECK(copy.At("new") == 1);
    CHECK(moved == map);
    moved.Clear();
    CHECK_FALSE(moved.Contains("b"));
}

TEST_CASE("the index finds every key after any mixture of additions and removals") {
    Random random(1);
    OrderedMap<int, int> map;
    std::vector<int> expected;
    for (int step = 0; step < 5000; ++step) {
        // Just 200 keys for 5000 steps, so keys keep coming back after their removal.
        const int key = random.Next(200);
        const auto present = std::find(expected.begin(), expected.end(), key);
        REQUIRE(map.Contains(key) == (present != expected.end()));
        if (present == expected.end()) {
            map.Add(key, key);
            // A key that is present is removed about half the time and otherwise left, so the map
            // can fill up.
            expected.push_back(key);
        } else if (random.Next(2)) {
            map.Remove(key);
            expected.erase(present);
        }
    }
    std::vector<int> keys;
    for (const auto& entry : map) keys.push_back(entry.Key);
    CHECK(keys == expected);
}

TEST_CASE("a set keeps the order of arrival") {
    // The second "b" is ignored and the first keeps its place.
    OrderedSet<std::string> set{"b", "a", "b"};
    CHECK_FALSE(set.Add("a"));
    CHECK(set.Add("c"));
    CHECK(set.Remove("b"));
    CHECK(std::vector<std::string>(set.begin(), set.end()) == std::vector<std::string>{"a", "c"});
    CHECK(set == OrderedSet<std::string>{"a", "c"});
    // Equality includes the order.
    CHECK(set != OrderedSet<std::string>{"c", "a"});
    CHECK_THROWS(set.At(2));
}
