#pragma once

#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "ql/core/SingleInstance.h"

/// The two ways to the player's country. Each gives what its source says, or nothing when the source does not
/// know or the wait was cancelled.
namespace Rerorod {

struct IpCountryDetector {
    /// Asks the geo-IP service of the build's settings, if they name one.
    static Engine::Task<std::string> RequestCountryCode(Engine::CancellationToken cancellation);
};

/// The store may never answer. It is not asked again while it is silent, nor once it has named a country.
class StoreCountryDetector : public QL::SingleInstance<StoreCountryDetector> {
public:
    Engine::Task<std::string> RequestCountryCode(Engine::CancellationToken cancellation);

    std::string LastCountryCode;

private:
    void AskStore();
    void OnCountryCodeReceived(const std::string& code);

    bool _isRequestRunning = false;
};

}  // namespace Rerorod
