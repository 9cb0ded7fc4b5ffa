#include "game/core/account/ProfanityChecker.h"

#include "engine/tasks/Waits.h"

namespace Rerorod {

Engine::Task<ProfanityCheckResult> FakeProfanityChecker::CheckString(std::string str,
                                                                     Engine::CancellationToken cancellationToken) {
    const bool hasWaited = co_await Engine::Seconds(1, cancellationToken);
    if (!hasWaited) co_return ProfanityCheckResult::Cancelled;
    const bool isRude = str.find("хуй") != std::string::npos || str.find("fuck") != std::string::npos;
    co_return isRude ? ProfanityCheckResult::ProfanityFound : ProfanityCheckResult::Success;
}

}  // namespace Rerorod
