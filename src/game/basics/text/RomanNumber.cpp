/*
 * Writes a number in Roman numerals by taking away the largest symbol that still fits.
 */
#include "game/basics/text/RomanNumber.h"

#include <utility>

namespace Rerorod {

std::string ToRoman(int32_t number) {
    // Must stay in falling order, with pairs such as CM in their places: 1994 gives M, CM, XC, IV.
    static constexpr std::pair<int32_t, const char*> symbols[] = {
        {1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"}, {90, "XC"}, {50, "L"},
        {40, "XL"},  {10, "X"},   {9, "IX"},  {5, "V"},    {4, "IV"},  {1, "I"}};
    constexpr int32_t Largest = 3999;
    std::string roman;
    // 4000 would need a fourth M, so it gives empty text. Zero and negative numbers do too, as no
    // symbol fits them.
    if (number > Largest) return roman;
    for (const auto& [value, symbol] : symbols) {
        for (; number >= value; number -= value) roman += symbol;
    }
    return roman;
}

}  // namespace Rerorod
