#pragma once

#include <cstdint>

namespace QL {

/// Ranges as members of config classes: an element with the attributes "min" and "max".
struct IntNodeRange {
    int32_t Min = 0;
    int32_t Max = 0;
};
struct FloatNodeRange {
    float Min = 0;
    float Max = 0;
};

}  // namespace QL
