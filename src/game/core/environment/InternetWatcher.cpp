/*
 * Polls the device's reachability ten times a second and fires an event when it changes, but holds
 * a loss back during a grace period. Each check either counts that period down or compares the
 * answer with the last one known.
 */
#include "game/core/environment/InternetWatcher.h"

#include "engine/device/Device.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

bool InternetWatcher::IsInternetAvailable() {
    return Engine::Device::Shared().Reachability() != Engine::NetworkReachability::NotReachable;
}

InternetWatcher::InternetWatcher() : _asyncUpdater([this] { CheckInternetConnection(); }, FrequencySeconds) {
    // The updater is the last member, so the fields its check uses are already initialised.
    _asyncUpdater.Start();
}

void InternetWatcher::CheckInternetConnection() {
    const bool isAvailable = IsInternetAvailable();
    if (InNoInternetGracePeriod) {
        _gracePeriodRemaining -= FrequencySeconds;
        // A loss is told after about 50 checks of 0.1 seconds, or 5 seconds; a return before that
        // ends the period silently.
        if (!isAvailable && _gracePeriodRemaining > 0) return;
        InNoInternetGracePeriod = false;
        _lastInternetConnectionStatus = isAvailable;
        if (isAvailable) return;  // nobody has heard of the loss
    } else {
        if (isAvailable == _lastInternetConnectionStatus) return;
        _lastInternetConnectionStatus = isAvailable;
        if (!isAvailable) {
            _gracePeriodRemaining = GracePeriodDuration;
            InNoInternetGracePeriod = true;
            return;
        }
    }
    QL::EventManager::Fire(InternetConnectionStatusChanged{isAvailable});
}

}  // namespace Rerorod
