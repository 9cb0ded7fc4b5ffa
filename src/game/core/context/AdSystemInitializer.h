#pragma once

#include <memory>

namespace Quenlor {
class IAdSystem;
}

namespace Rerorod {

/// Tells the ad libraries, which know nothing of the game, what they need of it. They ask later, when there
/// is a game state: nothing here reads one.
struct AdSystemInitializer {
    static std::shared_ptr<Quenlor::IAdSystem> InitAdSystem();
    static bool IsAdNetworkEnabled();
};

}  // namespace Rerorod
