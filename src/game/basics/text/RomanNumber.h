#pragma once

#include <cstdint>
#include <string>

namespace Rerorod {

/// "XIV"; empty for 0 and for what has no Roman form: numbers below 0 and above 3999.
std::string ToRoman(int32_t number);

}  // namespace Rerorod
