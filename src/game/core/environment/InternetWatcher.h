#pragma once

#include "ql/core/IntervalAsyncUpdater.h"

namespace Rerorod {

/// Tells the game when the device loses or regains its connection to the internet: it fires
/// InternetConnectionStatusChanged. A return is told at once, a loss only when it lasts, so that nobody is
/// bothered with short ones.
class InternetWatcher {
public:
    static constexpr float FrequencySeconds = 0.1f;
    static constexpr float GracePeriodDuration = 5;

    static bool IsInternetAvailable();
    /// Whether a loss is being waited out.
    static inline bool InNoInternetGracePeriod = false;
    /// Gone, and for long enough to say so.
    static bool IsInternetMissing() { return !IsInternetAvailable() && !InNoInternetGracePeriod; }

    InternetWatcher();
    ~InternetWatcher() { InNoInternetGracePeriod = false; }

private:
    void CheckInternetConnection();

    bool _lastInternetConnectionStatus = true;
    float _gracePeriodRemaining = 0;
    QL::IntervalAsyncUpdater _asyncUpdater;
};

}  // namespace Rerorod
