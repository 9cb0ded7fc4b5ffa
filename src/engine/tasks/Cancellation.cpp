/*
 * Holds the state that a source shares with its tokens. Nothing is announced when time runs out or
 * a linked token is cancelled; both are found out when somebody asks.
 */
#include "engine/tasks/Cancellation.h"

#include <algorithm>
#include <limits>

#include "engine/tasks/Clock.h"
#include "runtime/Exception.h"

namespace Engine {

struct CancellationToken::State {
    bool Cancelled = false;
    double Deadline = std::numeric_limits<double>::infinity();  // real time
    std::vector<CancellationToken> Linked;
};

// Needs a state, which IsCancelled checks first. Testing for infinity before asking the clock lets
// a token without a deadline work while no game is running.
bool CancellationToken::CheckState() const {
    if (_state->Cancelled) return true;
    // Remembered, so that the answer never turns back.
    _state->Cancelled = (_state->Deadline < std::numeric_limits<double>::infinity() &&
                         Clock::Get().RealTime >= _state->Deadline) ||
                        std::any_of(_state->Linked.begin(), _state->Linked.end(),
                                    [](const auto& token) { return token.IsCancelled(); });
    return _state->Cancelled;
}

void CancellationToken::ThrowIfCancelled() const {
    if (IsCancelled()) throw Runtime::OperationCanceledException("The operation was cancelled");
}

CancellationSource::CancellationSource() {
    _token._state = std::make_shared<CancellationToken::State>();
}

CancellationSource::CancellationSource(std::vector<CancellationToken> linked) : CancellationSource() {
    _token._state->Linked = std::move(linked);
}

void CancellationSource::Cancel() {
    _token._state->Cancelled = true;
}

void CancellationSource::CancelAfter(double seconds) {
    // A later call replaces the deadline. At a RealTime of 12, 3 seconds give 15, and the first
    // check at or after that cancels.
    _token._state->Deadline = Clock::Get().RealTime + seconds;
}

}  // namespace Engine
