#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/tasks/Promise.h"
#include "ql/core/EventBus.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

/// All that a script waits for. It can end at any moment, also inside one of its own actions: after Clear
/// none of them is called any more, whatever has become of the objects that it listened to.
class Cues {
public:
    using Action = std::function<void()>;

    Cues() = default;
    Cues(const Cues&) = delete;
    ~Cues() { Clear(); }

    // The action may take what the event carries, or nothing.
    template <class T, class F>
    void On(QL::EventBus<T>& bus, F action) {
        const Cue* cue = Add().get();
        bus.Subscribe(cue, Listener<T>(*cue, std::move(action)));
    }
    template <class T, class F>
    void Once(QL::EventBus<T>& bus, F action) {
        Cue* cue = Add().get();
        bus.Subscribe(cue, Listener<T>(*cue, [cue, action](const auto&... event) {
                          cue->IsOver = true;
                          Call(action, event...);
                      }));
    }
    /// An event of the whole game.
    template <class Event>
    void On(Action action) {
        const Cue* cue = Add().get();
        QL::EventManager::Subscribe<Event>(cue, Listener<Event>(*cue, std::move(action)));
    }
    /// A failure passes through to the result.
    Engine::Promise<> After(const Engine::Promise<>& promise, Action action) {
        return promise.Then([cue = Add(), action = std::move(action)] {
            if (!cue->IsOver) action();
        });
    }

    void Clear() {
        for (const auto& cue : std::exchange(_cues, {})) cue->IsOver = true;
    }

private:
    /// The watcher of one subscription, which ends with it.
    struct Cue : std::enable_shared_from_this<Cue> {
        bool IsOver = false;
    };

    std::shared_ptr<Cue> Add() { return _cues.emplace_back(std::make_shared<Cue>()); }

    template <class F, class... Event>
    static void Call(const F& action, const Event&... event) {
        if constexpr (std::is_invocable_v<F, const Event&...>)
            action(event...);
        else
            action();
    }
    template <class T, class F>
    static QL::EventAction<T> Listener(const Cue& cue, F action) {
        return {&cue, "cue", [&cue, action](const auto&... event) {
                    if (!cue.IsOver) Call(action, event...);
                }};
    }

    std::vector<std::shared_ptr<Cue>> _cues;
};

}  // namespace Rerorod
