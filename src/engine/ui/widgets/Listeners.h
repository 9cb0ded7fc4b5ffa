#pragma once

#include <algorithm>
#include <vector>

#include "engine/objects/Console.h"
#include "runtime/Delegate.h"

namespace Engine {

/// Who wants to know when something happens to a widget; they are told in the order in which they came, and
/// the failure of one does not keep the news from the others. Listeners may come and go while they are told.
template <class... Args>
class Listeners {
public:
    using Listener = Runtime::Delegate<void(Args...)>;

    /// The same one twice counts once.
    void Add(Listener listener) { Put({std::move(listener), false}); }
    /// Is told once.
    void AddOnce(Listener listener) { Put({std::move(listener), true}); }
    void Remove(const Listener& listener) {
        std::erase_if(_entries, [&](const Entry& entry) { return entry.Listener == listener; });
    }
    void RemoveAll() { _entries.clear(); }

    void Call(Args... args) {
        const std::vector<Entry> entries = _entries;
        for (const Entry& entry : entries) {
            if (!Contains(entry.Listener)) continue;
            if (entry.IsOnce) Remove(entry.Listener);
            Guard([&] { entry.Listener(args...); });
        }
    }

private:
    struct Entry {
        Runtime::Delegate<void(Args...)> Listener;
        bool IsOnce;
    };

    bool Contains(const Listener& listener) const {
        return std::any_of(_entries.begin(), _entries.end(),
                           [&](const Entry& entry) { return entry.Listener == listener; });
    }
    void Put(Entry entry) {
        if (!Contains(entry.Listener)) _entries.push_back(std::move(entry));
    }

    std::vector<Entry> _entries;
};

}  // namespace Engine
