#pragma once

#include <memory>
#include <vector>

namespace Engine {

/// Asks a wait or a flow to end early. A wait that is cancelled ends at the next frame's check and gives
/// false; nothing is thrown. A token that nobody can cancel is the default.
class CancellationToken {
public:
    bool CanBeCancelled() const { return _state != nullptr; }
    bool IsCancelled() const { return _state && CheckState(); }
    /// Throws an OperationCanceledException.
    void ThrowIfCancelled() const;

private:
    friend class CancellationSource;
    struct State;
    bool CheckState() const;
    std::shared_ptr<State> _state;
};

/// The other end of a token.
class CancellationSource {
public:
    CancellationSource();
    /// Cancelled as soon as one of the given tokens is.
    explicit CancellationSource(std::vector<CancellationToken> linked);

    CancellationToken Token() const { return _token; }
    bool IsCancelled() const { return _token.IsCancelled(); }
    void Cancel();
    /// Cancels by itself after so many seconds of real time.
    void CancelAfter(double seconds);

private:
    CancellationToken _token;
};

}  // namespace Engine
