#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Numbers as text, always in the invariant culture, and the few rules of arithmetic that all floors share.
namespace Runtime {

/// Reads a number as stored and received texts write it: surrounding blanks, a sign before or after, "(5)"
/// for -5, "," between digits, an exponent, a currency sign. A whole number may be written "4.0" or "1e3",
/// not "4.5". Nothing for any other text, or for a number that the type cannot hold.
template <class Number>
std::optional<Number> ParseLenient(std::string_view text);
extern template std::optional<int32_t> ParseLenient(std::string_view);
extern template std::optional<uint32_t> ParseLenient(std::string_view);
extern template std::optional<int64_t> ParseLenient(std::string_view);
extern template std::optional<uint64_t> ParseLenient(std::string_view);
extern template std::optional<float> ParseLenient(std::string_view);
extern template std::optional<double> ParseLenient(std::string_view);

/// Reads a whole number of digits with an optional sign and surrounding blanks; nothing for any other text.
std::optional<int64_t> ParseStrictInteger(std::string_view text);
std::optional<int32_t> ParseStrictInt32(std::string_view text);

/// The shortest text that reads back as the same number, without ".0": "5", "4.99", "1E+20".
std::string NumberText(float value);
std::string NumberText(double value);
/// At most `digits` significant digits, general form: 7 and 15 are the usual forms of float and double.
std::string NumberText(double value, int digits);

/// Halves go to the even neighbour.
double RoundHalfEven(double value, int decimals = 0);
/// Toward zero; what does not fit gives the nearest end of the range, NaN gives 0.
int32_t TruncateToInt32(double value);
int64_t TruncateToInt64(double value);
/// Sums that stop at the ends of the range instead of wrapping.
int32_t SaturatingAdd(int32_t a, int32_t b);
int32_t SaturatingMultiply(int32_t a, int32_t b);

/// Equal but for rounding: the difference is below a millionth of the larger value.
bool Approximately(float a, float b);

}  // namespace Runtime
