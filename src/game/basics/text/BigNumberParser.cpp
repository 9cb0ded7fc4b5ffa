/*
 * Shortens whole numbers for display to one decimal and a letter.
 */
#include "game/basics/text/BigNumberParser.h"

#include "runtime/Numbers.h"

namespace Rerorod {

std::string BigNumberParser::ToBigNumberString(int32_t number, int32_t minNumber) {
    constexpr int32_t thousand = 1'000, million = 1'000'000, billion = 1'000'000'000;
    // Negative numbers fall under the thousand and stay in full, as do those from a billion up.
    if (number < minNumber || number < thousand || number >= billion) return std::to_string(number);
    const bool isMillions = number >= million;
    const float part = static_cast<float>(number) / static_cast<float>(isMillions ? million : thousand);
    // 12345 becomes 12.345, is rounded to 12.3 and reads "12.3K".
    return Runtime::NumberText(Runtime::RoundHalfEven(part, 1)) + (isMillions ? "M" : "K");
}

}  // namespace Rerorod
