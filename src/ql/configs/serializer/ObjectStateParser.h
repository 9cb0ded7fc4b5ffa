#pragma once

#include "ql/configs/serializer/ObjectState.h"
#include "ql/configs/serializer/ReflectionCache.h"

namespace QL {

/// Reads an edited tree back into a config object. Trees have no versions: every member that one names is
/// read.
class ObjectStateParser {
public:
    explicit ObjectStateParser(std::shared_ptr<const ReflectionCache> cache)
        : _cache(ReflectionCache::Check(std::move(cache), "ReflectingParser")) {}

    /// False, and a line in the log, when the class is no config class.
    template <class T>
        requires(!std::is_const_v<T>)
    bool ParseConfig(T& config, const ObjectState& state, int sequencePosition = 0) const {
        return Parse(ConfigObject(config), state, sequencePosition);
    }

private:
    bool Parse(const ConfigObject& config, const ObjectState& state, int sequencePosition) const;

    std::shared_ptr<const ReflectionCache> _cache;
};

}  // namespace QL
