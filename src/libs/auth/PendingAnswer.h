#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/tasks/Waits.h"

namespace QL {

/// Lets a task wait for what another maker's kit tells a callback. An answer that comes after the wait was
/// cancelled goes nowhere.
///
///     const PendingAnswer<bool> answer;
///     kit.Authenticate(answer.Callback());
///     const std::optional<bool> isSignedIn = co_await answer.Wait(token);
template <class T>
class PendingAnswer {
public:
    std::function<void(T)> Callback() const {
        return [value = _value](T answer) { value->emplace(std::move(answer)); };
    }

    /// Nothing when it was cancelled.
    Engine::Task<std::optional<T>> Wait(Engine::CancellationToken token) const {
        const std::optional<T>* value = _value.get();
        const bool hasCome = co_await Engine::Until([value] { return value->has_value(); }, token);
        if (!hasCome) co_return std::nullopt;
        co_return *value;
    }

private:
    const std::shared_ptr<std::optional<T>> _value = std::make_shared<std::optional<T>>();
};

}  // namespace QL
