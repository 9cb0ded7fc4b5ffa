/*
 * Polls the device's reachability from Update and turns a change into an event. PostInit has to
 * run first, since it takes the value that the first look is compared with. ScheduleCheck reads
 * the interval from the configs each time, so a changed interval counts from the next look on.
 */
#include "game/core/environment/NetworkController.h"

#include "engine/tasks/Clock.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/state/DefsController.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "ql/core/PlatformDetector.h"

namespace Rerorod {

bool NetworkController::IsAvailable() const {
    return InternetWatcher::IsInternetAvailable();
}

void NetworkController::PostInit() {
    _lastNetworkReachability = QL::NetworkReachabilityDetector::GetNetworkReachability();
    ScheduleCheck();
}

void NetworkController::Update() {
    if (Engine::Clock::Get().RealTime < _checkNetworkTime) return;
    ScheduleCheck();
    const Engine::NetworkReachability reachability =
        QL::NetworkReachabilityDetector::GetNetworkReachability();
    // The exchange stores the new value before the event fires, so a listener already finds it in
    // place.
    if (std::exchange(_lastNetworkReachability, reachability) != reachability)
        QL::EventManager::Fire(NetworkReachabilityChanged{reachability});
}

void NetworkController::ScheduleCheck() {
    _checkNetworkTime = Engine::Clock::Get().RealTime +
                        _defsController.CommonInfo()->NetworkCheckInterval.Span.TotalSeconds();
}

}  // namespace Rerorod
