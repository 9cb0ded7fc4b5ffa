#pragma once

#include <vector>

#include "ql/core/EventManager.h"

/// Keeps all events of one type that are fired while it lives.
template <class Event>
struct Heard : std::vector<Event> {
    Heard() { QL::EventManager::Subscribe<Event>(nullptr, {this, &Heard::Keep}); }
    ~Heard() { QL::EventManager::Unsubscribe<Event>({this, &Heard::Keep}); }

    void Keep(const Event& event) { this->push_back(event); }
};
