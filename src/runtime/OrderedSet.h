/*
 * Keeps unique items in insertion order by storing them as the keys of an OrderedMap whose values
 * are empty. Lookup, order and removal are the map's work; this class adds a quiet answer to
 * duplicates and an iterator that shows keys alone.
 */
#pragma once

#include "runtime/OrderedMap.h"

namespace Runtime {

/// A set that is walked in the order in which its items came in.
template <class T>
class OrderedSet {
    // Needs its comparison because the map's equality compares values as well as keys.
    struct Nothing {
        bool operator==(const Nothing&) const = default;
    };
    using Items = OrderedMap<T, Nothing>;
    using Base = decltype(std::declval<const Items&>().begin());

public:
    // Wraps the map's const iterator: changing an item in place would leave it filed under its old
    // hash.
    class Iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        Iterator() = default;
        explicit Iterator(Base base) : _base(base) {}
        const T& operator*() const { return _base->Key; }
        const T* operator->() const { return &_base->Key; }
        Iterator& operator++() {
            ++_base;
            return *this;
        }
        Iterator operator++(int) { return Iterator(_base++); }
        bool operator==(const Iterator&) const = default;

    private:
        Base _base{};
    };

    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> items) {
        for (const T& item : items) Add(item);
    }

    size_t Count() const { return _items.Count(); }
    bool IsEmpty() const { return _items.IsEmpty(); }
    bool Contains(const T& item) const { return _items.Contains(item); }
    /// False when the item was there already.
    bool Add(const T& item) {
        // The map's Add throws on a key it already has, so the check comes first.
        if (Contains(item)) return false;
        _items.Add(item, {});
        return true;
    }
    bool Remove(const T& item) { return _items.Remove(item); }
    void Clear() { _items.Clear(); }
    // Throws std::out_of_range for a position past the end.
    const T& At(size_t position) const { return _items.EntryAt(position).Key; }

    Iterator begin() const { return Iterator(_items.begin()); }
    Iterator end() const { return Iterator(_items.end()); }
    bool operator==(const OrderedSet&) const = default;

private:
    Items _items;
};

}  // namespace Runtime
