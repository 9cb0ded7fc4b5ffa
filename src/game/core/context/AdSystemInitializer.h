#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Quenlor {
class IAdSystem;
}

namespace Rerorod {

/// Tells the ad libraries, which know nothing of the game, what they need of it. They ask later, when there
/// is a game state: nothing here reads one.
struct AdSystemInitializer {
    static std::shared_ptr<Quenlor::IAdSystem> InitAdSystem(
        std::function<void(const std::string& ip)> onIpResolved);
    /// Names this build in the ad network's runtime config; empty where the network has no part.
    static std::string Platform();
    static bool IsAdNetworkEnabled();
    /// It is switched on, and the player has been asked for consent.
    static bool IsAdNetworkWanted();
    /// As the player has answered the privacy form.
    static bool IsAdTrackingEnabled();
};

}  // namespace Rerorod
