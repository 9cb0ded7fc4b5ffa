#pragma once

#include <functional>
#include <string>

#include "runtime/OrderedMap.h"

namespace QL {

/// What a crash report says about the game's state. Some values only the main thread may compute.
struct ExtendedInfo {
    Runtime::OrderedMap<std::string, std::string> IndependentKeyValues;
    Runtime::OrderedMap<std::string, std::function<std::string()>> MainThreadKeyValues;

    /// The same with every value computed, for the main thread to call. A value that cannot be computed, or
    /// whose key is taken, is left out and named on the console.
    static ExtendedInfo ApplyMainThreadKeys(const ExtendedInfo& info);
};

}  // namespace QL
