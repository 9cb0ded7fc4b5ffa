#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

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

template <class T>
const T& FindByClampIndex(const std::vector<T>& list, int64_t index, int64_t min, int64_t max) {
    return list.at(static_cast<size_t>(index < min ? min : std::min(index, max)));
}

/// Takes the place of the first item that meets the condition, or else goes to the end.
template <class T, class Condition>
void AddOrReplace(std::vector<T>& list, const Condition& condition, T element) {
    const auto found = std::find_if(list.begin(), list.end(), condition);
    if (found == list.end())
        list.push_back(std::move(element));
    else
        *found = std::move(element);
}

/// A key that is there already throws; what came before it stays.
template <class K, class V>
void AddRange(Runtime::OrderedMap<K, V>& map, const Runtime::OrderedMap<K, V>& more) {
    for (const auto& [key, value] : more) map.Add(key, value);
}

template <class T, class Collection>
void AddRange(Runtime::OrderedSet<T>& set, const Collection& more) {
    for (const auto& item : more) set.Add(item);
}

inline bool AddIfNotEmpty(Runtime::OrderedSet<std::string>& set, const std::string& text) {
    return !text.empty() && set.Add(text);
}

template <class T>
bool HasDuplicates(const std::vector<T>& list) {
    Runtime::OrderedSet<T> seen;
    AddRange(seen, list);
    return seen.Count() < list.size();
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
