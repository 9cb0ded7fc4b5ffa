#include "engine/tasks/Promise.h"

#include "engine/objects/Console.h"

namespace Engine {

PromiseState::~PromiseState() {
    if (ReportUnobserved && _exception && !_observed) Console::Exception(_exception);
}

void PromiseState::WhenSettled(std::function<void()> continuation) {
    if (Current == Status::Pending)
        _continuations.push_back(std::move(continuation));
    else
        Guard(continuation);
}

void PromiseState::Settle() {
    Current = _exception ? Status::Rejected : Status::Resolved;
    // A continuation may add others, which run at once, and may let go of the promise itself.
    const std::vector<std::function<void()>> continuations = std::move(_continuations);
    for (const auto& continuation : continuations) Guard(continuation);
}

const Runtime::ExceptionPtr& PromiseState::Exception() const {
    _observed = true;
    return _exception;
}

}  // namespace Engine
