#include "game/core/live_events/RandomValueRange.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"

namespace Rerorod {

RandomValueRange::RandomValueRange(const std::string& text) {
    const std::vector<std::string> ends = Runtime::Split(text, ",");
    if (ends.size() != 2) {
        QL::Log::TraceError(RerorodLogTag::Utils,
                            "Something wrong with random range " + text + ". Can't parse it");
        return;
    }
    Min = SafeParseInt(ends.front(), 0);
    Max = Runtime::SaturatingAdd(SafeParseInt(ends.back(), 0), 1);
}

int32_t RandomValueRange::SafeParseInt(const std::string& text, int32_t defaultValue) {
    return Runtime::ParseStrictInt32(text).value_or(defaultValue);
}

}  // namespace Rerorod
