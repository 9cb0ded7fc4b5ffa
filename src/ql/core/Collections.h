#pragma once

#include <algorithm>
#include <vector>

#include "runtime/OrderedMap.h"

/// Short forms of what the game does with lists and maps all the time.
namespace QL {

/// The item, or the default when the list has none at that index.
template <class T>
T GetAtOrDefault(const std::vector<T>& list, int64_t index, T missing = T()) {
    return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)] : std::move(missing);
}

/// The item at the index, or the nearest one: levels beyond the last use the last one's value. An empty list
/// throws std::out_of_range.
template <class T>
const T& FindByClampIndex(const std::vector<T>& list, int64_t index) {
    return list.at(
        static_cast<size_t>(std::clamp<int64_t>(index, 0, std::max<int64_t>(std::ssize(list) - 1, 0))));
}

/// The value under the key; a missing one is made and stored first.
template <class K, class V, class Factory>
V& GetOrCreate(Runtime::OrderedMap<K, V>& map, const K& key, const Factory& factory) {
    V* present = map.Find(key);
    return present ? *present : map.Add(key, factory());
}

/// Has the present value updated, or a new one stored.
template <class K, class V, class Create, class Update>
void AddOrUpdate(Runtime::OrderedMap<K, V>& map, const K& key, const Create& create, const Update& update) {
    if (V* present = map.Find(key))
        update(*present);
    else
        map.Add(key, create());
}

template <class K>
void Increment(Runtime::OrderedMap<K, int32_t>& map, const K& key, int32_t count = 1) {
    map[key] += count;
}

}  // namespace QL
