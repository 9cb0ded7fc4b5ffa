#pragma once

#include <mutex>

#include "runtime/OrderedSet.h"

namespace QL {

/// The levels or tags whose lines are written. Debug menus change it while any thread asks it.
template <class T>
class LogFilter {
public:
    bool Contains(const T& item) const {
        const std::lock_guard lock(_mutex);
        return _items.Contains(item);
    }
    /// As they are now.
    Runtime::OrderedSet<T> Items() const {
        const std::lock_guard lock(_mutex);
        return _items;
    }
    void Add(const T& item) {
        const std::lock_guard lock(_mutex);
        _items.Add(item);
    }
    void Remove(const T& item) {
        const std::lock_guard lock(_mutex);
        _items.Remove(item);
    }
    void Clear() { Set({}); }
    void Set(Runtime::OrderedSet<T> items) {
        const std::lock_guard lock(_mutex);
        _items = std::move(items);
    }

private:
    Runtime::OrderedSet<T> _items;
    mutable std::mutex _mutex;
};

}  // namespace QL
