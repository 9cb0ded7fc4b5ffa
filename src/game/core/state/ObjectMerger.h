#pragma once

#include <limits>

#include "runtime/TypeInfo.h"

namespace Rerorod {

/// Puts two settings records of one described class together: what the second one sets replaces what the
/// first one says. Not set are empty texts, the smallest whole numbers and time spans, and real numbers that
/// are none. Members of other types stay as the first record has them, with an error in the log.
struct ObjectMerger {
    static constexpr int32_t DefaultIntValue = std::numeric_limits<int32_t>::min();
    /// Unlike DefaultIntValue, it counts as set.
    static constexpr float DefaultFloatValue = std::numeric_limits<float>::lowest();

    template <class T>
    static T Merge(const T& mainObject, const T& overrideObject) {
        T result = mainObject;
        Override(Runtime::TypeOf<T>(), &result, &overrideObject);
        return result;
    }
    /// The first value when it is set, else the second.
    template <class T>
    static T GetLocalOrGlobalParam(const T& local, const T& defs) {
        return IsSkipValue(Runtime::TypeOf<T>(), &local) ? defs : local;
    }
    /// A table for people: what the merge makes of each member, and what both records say.
    template <class T>
    static std::string ToString(const T& mainObject, const T& overrideObject) {
        const T result = Merge(mainObject, overrideObject);
        return Table(Runtime::TypeOf<T>(), &result, &mainObject, &overrideObject);
    }

private:
    static bool IsSkipValue(const Runtime::TypeInfo& type, const void* value);
    static void Override(const Runtime::TypeInfo& type, void* result, const void* overrideObject);
    static std::string Table(const Runtime::TypeInfo& type, const void* result, const void* mainObject,
                             const void* overrideObject);
};

}  // namespace Rerorod
