/*
 * Writes a step's duration to the log and to the storage that the timer's copies share; a step
 * without a name is refused.
 */
#include "libs/ad_network/remote/RequestTimer.h"

namespace Quenlor::Ostrel {

void RequestTimer::Record(const std::string& requestName, float duration) const {
    if (requestName.empty()) {
        _context->Log.Error("RequestTimer.Record: requestName is null or empty");
        return;
    }
    _context->Log.Info("RequestTimer.Record: requestName = '{0}', duration = {1}", requestName, duration);
    _storage->Set(requestName, duration);
}

}  // namespace Quenlor::Ostrel
