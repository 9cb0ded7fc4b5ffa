#pragma once

#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

namespace Rerorod {

enum class ProfanityCheckResult : int32_t { Success, ProfanityFound, Cancelled, Error };

/// Tells whether a name is fit to be seen by others. Failures are results, not exceptions.
class IProfanityChecker {
public:
    virtual ~IProfanityChecker() = default;
    virtual void Setup(const std::string& /*userLanguage*/) {}
    virtual Engine::Task<ProfanityCheckResult> CheckString(std::string str,
                                                           Engine::CancellationToken cancellationToken) = 0;
};

/// Asks the cloud, one name at a time. A name that it has not called clean is refused.
class BraincloudProfanityChecker : public IProfanityChecker {
public:
    static constexpr const char* DefaultLanguage = "en";

    void Setup(const std::string& userLanguage) override;
    Engine::Task<ProfanityCheckResult> CheckString(std::string str,
                                                   Engine::CancellationToken cancellationToken) override;

private:
    std::string _languages;
    bool _isProfanityCheckInProgress = false;
};

/// Serves while there is no server to ask: it takes a second, and knows two words.
class FakeProfanityChecker : public IProfanityChecker {
public:
    Engine::Task<ProfanityCheckResult> CheckString(std::string str,
                                                   Engine::CancellationToken cancellationToken) override;
};

}  // namespace Rerorod
