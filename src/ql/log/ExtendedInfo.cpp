/*
 * Adds the values left for the main thread to a copy of the finished ones.
 */
#include "ql/log/ExtendedInfo.h"

#include "engine/objects/Console.h"

namespace QL {

ExtendedInfo ExtendedInfo::ApplyMainThreadKeys(const ExtendedInfo& info) {
    ExtendedInfo applied{info.IndependentKeyValues, {}};
    for (const auto& [key, compute] : info.MainThreadKeyValues) {
        // Caught for each key, so that one failure does not cost the others.
        try {
            applied.IndependentKeyValues.Add(key, compute());
        } catch (...) {
            Engine::Console::Error(Runtime::ExceptionPtr::Current()->ToString());
        }
    }
    return applied;
}

}  // namespace QL
