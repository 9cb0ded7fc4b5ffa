#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <utility>
#include <vector>

#include "runtime/Exception.h"
#include "runtime/Format.h"

namespace Runtime {

/// Finds positions by hash for the ordered collections; it holds no keys itself.
class HashIndex {
public:
    void Clear();
    /// Positions are added in order, each one above the last.
    void Add(size_t hash, uint32_t position);
    /// The positions behind the removed one move down by one.
    void Remove(size_t hash, uint32_t position);
    /// Calls `matches` with each position that was added under the hash until one is right; -1 for none.
    template <class Matches>
    int64_t Find(size_t hash, const Matches& matches) const {
        if (_slots.empty()) return -1;
        for (size_t i = hash & (_slots.size() - 1);; i = (i + 1) & (_slots.size() - 1)) {
            if (_slots[i].Position == Empty) return -1;
            if (_slots[i].Hash == hash && matches(_slots[i].Position)) return _slots[i].Position;
        }
    }

private:
    static constexpr uint32_t Empty = UINT32_MAX;
    struct Slot {
        size_t Hash = 0;
        uint32_t Position = Empty;
    };
    void Insert(Slot slot);

    std::vector<Slot> _slots;
};

/// A map that is walked in the order in which its keys came in, as files, logs and screens show it. Entries
/// stay where they are in memory until they are removed.
template <class K, class V>
class OrderedMap {
public:
    struct Entry {
        const K Key;
        V Value;
    };

    template <class E, class Base>
    class Iterator {
    public:
        using value_type = std::remove_const_t<E>;
        using difference_type = std::ptrdiff_t;
        Iterator() = default;
        explicit Iterator(Base base) : _base(base) {}
        E& operator*() const { return **_base; }
        E* operator->() const { return &**_base; }
        Iterator& operator++() {
            ++_base;
            return *this;
        }
        Iterator operator++(int) { return Iterator(_base++); }
        bool operator==(const Iterator&) const = default;

    private:
        Base _base{};
    };

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> entries) {
        for (const auto& [key, value] : entries) Add(key, value);
    }
    OrderedMap(const OrderedMap& other) { *this = other; }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(const OrderedMap& other) {
        if (this == &other) return *this;
        Clear();
        for (const auto& [key, value] : other) Add(key, value);
        return *this;
    }

    size_t Count() const { return _entries.size(); }
    bool IsEmpty() const { return _entries.empty(); }
    bool Contains(const K& key) const { return Position(key) >= 0; }

    /// The value, or null when the key is missing.
    V* Find(const K& key) {
        const int64_t position = Position(key);
        return position < 0 ? nullptr : &_entries[position]->Value;
    }
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    /// Throws a KeyNotFoundException when the key is missing.
    V& At(const K& key) {
        if (V* value = Find(key)) return *value;
        throw KeyNotFoundException("The key '" + KeyText(key) + "' is missing");
    }
    const V& At(const K& key) const { return const_cast<OrderedMap*>(this)->At(key); }
    V Get(const K& key, V missing = V()) const {
        const V* value = Find(key);
        return value ? *value : missing;
    }

    /// Throws an ArgumentException when the key is there already.
    V& Add(const K& key, V value) {
        if (Contains(key)) throw ArgumentException("The key '" + KeyText(key) + "' is there already");
        return Append(key, std::move(value));
    }
    V& Set(const K& key, V value) {
        V* present = Find(key);
        return present ? *present = std::move(value) : Append(key, std::move(value));
    }
    V& operator[](const K& key) {
        V* present = Find(key);
        return present ? *present : Append(key, V());
    }

    bool Remove(const K& key) {
        const int64_t position = Position(key);
        if (position < 0) return false;
        _index.Remove(Hash(key), static_cast<uint32_t>(position));
        _entries.erase(_entries.begin() + position);
        return true;
    }
    void Clear() {
        _entries.clear();
        _index.Clear();
    }

    const Entry& EntryAt(size_t position) const { return *_entries.at(position); }
    Entry& EntryAt(size_t position) { return *_entries.at(position); }

    auto begin() { return Iterator<Entry, typename Entries::iterator>(_entries.begin()); }
    auto end() { return Iterator<Entry, typename Entries::iterator>(_entries.end()); }
    auto begin() const { return Iterator<const Entry, typename Entries::const_iterator>(_entries.begin()); }
    auto end() const { return Iterator<const Entry, typename Entries::const_iterator>(_entries.end()); }

    /// The same entries in the same order.
    bool operator==(const OrderedMap& other) const {
        if (Count() != other.Count()) return false;
        for (size_t i = 0; i < Count(); ++i) {
            if (!(_entries[i]->Key == other._entries[i]->Key &&
                  _entries[i]->Value == other._entries[i]->Value))
                return false;
        }
        return true;
    }

private:
    using Entries = std::vector<std::unique_ptr<Entry>>;

    static size_t Hash(const K& key) { return std::hash<K>()(key) * 0x9E3779B97F4A7C15u >> 7; }
    static std::string KeyText(const K& key) {
        if constexpr (Writable<K>)
            return ToText(key);
        else
            return ShortTypeName<K>();
    }
    int64_t Position(const K& key) const {
        return _index.Find(Hash(key), [&](uint32_t position) { return _entries[position]->Key == key; });
    }
    V& Append(const K& key, V value) {
        _index.Add(Hash(key), static_cast<uint32_t>(_entries.size()));
        _entries.push_back(std::unique_ptr<Entry>(new Entry{key, std::move(value)}));
        return _entries.back()->Value;
    }

    Entries _entries;
    HashIndex _index;
};

}  // namespace Runtime
