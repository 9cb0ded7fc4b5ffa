/*
 * Turns text into numbers and numbers into text without using the locale, and rounds, truncates
 * and adds with fixed results at the ends of a type's range. A lenient parse runs in two stages:
 * LenientReader breaks the text into a WrittenNumber, a decimal digit string with a power of ten,
 * and ToInteger or ToReal converts that to the target type. No precision is lost before the target
 * type is known. Text output goes through std::to_chars, with special values and zero handled
 * first. Failed parses come back as an empty optional, while RoundHalfEven throws on a bad
 * argument.
 */
#include "runtime/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <type_traits>
#include <utility>

#include "runtime/Exception.h"
#include "runtime/Text.h"

namespace Runtime {

namespace {

constexpr std::string_view CurrencySign = "\u00A4";

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
// ASCII blanks only. A no-break space makes a lenient read fail, whereas ParseStrictInteger
// accepts it at the ends because it uses Trim.
bool IsBlankCharacter(char c) {
    return c == ' ' || (c >= '\t' && c <= '\r');
}

/// A number as it was written: Digits × 10^Exponent.
struct WrittenNumber {
    // Once Read has returned it, this has no leading zeros, and an empty string stands for zero.
    std::string Digits;
    int Exponent = 0;
    bool Negative = false;
};

// Consumes the text from the front. Each Read... step either takes something and returns true or
// leaves the text alone, so the loops in Read end. The flags persist from the part before the
// digits to the part after them, which is why "-5" and "5-" both work but "-5-" does not. A reader
// serves for one text, since Read moves its result out.
class LenientReader {
public:
    explicit LenientReader(std::string_view text) : _text(text) {}

    std::optional<WrittenNumber> Read() {
        while (Skip(IsBlankCharacter) || ReadSign() || ReadCurrency() || ReadOpening()) {
        }
        const bool digits = ReadDigits();
        while (Skip(IsBlankCharacter) || ReadSign() || ReadCurrency() || ReadClosing()) {
        }
        // Leftover text or an unclosed bracket spoils the whole number: "5 x" and "(5" give
        // nothing.
        if (!digits || !_text.empty() || _open) return std::nullopt;
        // For "000" the search finds nothing and returns npos; the minimum turns that into the
        // full length, so all digits go.
        _number.Digits.erase(0, std::min(_number.Digits.find_first_not_of('0'), _number.Digits.size()));
        return std::move(_number);
    }

private:
    bool Skip(bool (*accepts)(char)) { return !_text.empty() && accepts(_text.front()) && Advance(1); }
    bool Advance(size_t count) {
        _text.remove_prefix(count);
        return true;
    }
    bool ReadSign() {
        if (_signed || _text.empty() || (_text.front() != '-' && _text.front() != '+')) return false;
        _signed = true;
        _number.Negative = _text.front() == '-';
        return Advance(1);
    }
    bool ReadCurrency() {
        if (_currency || !_text.starts_with(CurrencySign)) return false;
        _currency = true;
        return Advance(CurrencySign.size());
    }
    bool ReadOpening() {
        // A bracket counts as the sign, so "-(5)" and "(-5)" are both refused.
        if (_signed || !_text.starts_with('(')) return false;
        _signed = _open = _number.Negative = true;
        return Advance(1);
    }
    bool ReadClosing() {
        if (!_open || !_text.starts_with(')')) return false;
        _open = false;
        return Advance(1);
    }
    bool ReadDigits() {
        bool fraction = false;
        for (; !_text.empty(); Advance(1)) {
            const char c = _text.front();
            if (IsDigit(c)) {
                _number.Digits += c;
                // The flag counts as 1, so each digit after the point lowers the exponent: "4.50"
                // becomes Digits "450" with Exponent -2.
                _number.Exponent -= fraction;
            } else if (c == '.' && !fraction) {
                // Commas are skipped once a digit has been read and until the point. Group sizes
                // are not checked: "1,2,3" reads as 123.
                fraction = true;
            } else if (c != ',' || fraction || _number.Digits.empty()) {
                break;
            }
        }
        if (_number.Digits.empty()) return false;
        ReadExponent();
        return true;
    }
    void ReadExponent() {
        if (!_text.starts_with('e') && !_text.starts_with('E')) return;
        const size_t start = _text.size() > 1 && (_text[1] == '-' || _text[1] == '+') ? 2 : 1;
        size_t end = start;
        int exponent = 0;
        for (; end < _text.size() && IsDigit(_text[end]); ++end) {
            // The cap keeps the int from overflowing on a long run of exponent digits.
            exponent = std::min(exponent * 10 + (_text[end] - '0'), 100'000);
        }
        // An "e" without digits stays in the text, so Read then refuses "5e" as having leftovers.
        if (end == start) return;
        _number.Exponent += _text[1] == '-' ? -exponent : exponent;
        Advance(end);
    }

    std::string_view _text;
    WrittenNumber _number;
    bool _signed = false, _open = false, _currency = false;
};

template <class Number>
std::optional<Number> ToInteger(WrittenNumber written) {
    // Takes decimal places away as long as they are zeros: "4.0" arrives as "40" with -1 and
    // becomes "4" with 0, while "4.5" stops at the 5.
    for (; written.Exponent < 0 && !written.Digits.empty(); ++written.Exponent) {
        if (written.Digits.back() != '0') return std::nullopt;
        written.Digits.pop_back();
    }
    if (!written.Digits.empty()) {
        // A nonzero digit followed by 20 zeros is already beyond uint64_t, so a huge exponent is
        // refused before it can ask for a huge string. Zero skips this, and "0e50" is still 0.
        if (written.Exponent > std::numeric_limits<uint64_t>::digits10) return std::nullopt;
        written.Digits.append(written.Exponent, '0');
    }
    uint64_t magnitude = 0;
    for (const char digit : written.Digits) {
        if (__builtin_mul_overflow(magnitude, 10, &magnitude)) return std::nullopt;
        if (__builtin_add_overflow(magnitude, digit - '0', &magnitude)) return std::nullopt;
    }
    Number result;
    // The builtins compute exactly and then check against Number. That lets the lowest int64_t
    // through, although its magnitude does not fit int64_t, and refuses "-5" for unsigned types
    // but not "-0".
    const bool overflow = written.Negative ? __builtin_sub_overflow(0, magnitude, &result)
                                           : __builtin_add_overflow(0, magnitude, &result);
    return overflow ? std::nullopt : std::optional(result);
}

template <class Number>
std::optional<Number> ToReal(const WrittenNumber& written) {
    if (written.Digits.empty()) return Number(0);
    const std::string text = written.Digits + 'e' + std::to_string(written.Exponent);
    Number result = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), result).ec != std::errc()) {
        // Too large is an error, too small is zero.
        if (static_cast<int64_t>(written.Digits.size()) + written.Exponent > 0) return std::nullopt;
        result = 0;
    }
    return written.Negative ? -result : result;
}

std::string UpperExponent(std::string text) {
    std::replace(text.begin(), text.end(), 'e', 'E');
    return text;
}

std::string SpecialText(double value) {
    return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
}

/// `usualDigits` is how many digits before the point are written out even when they are zeros.
template <class Number>
std::string ShortestText(Number value, int usualDigits) {
    if (!std::isfinite(value)) return SpecialText(value);
    // Negative zero also ends here, so no "-0" is written.
    if (value == 0) return "0";
    char buffer[64];
    // The scientific form comes first because it shows the count of significant digits and the
    // exponent, which decide the final form.
    const char* end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific).ptr;
    const char* mark = std::find(static_cast<const char*>(buffer), end, 'e');
    const int digits = static_cast<int>(std::count_if(static_cast<const char*>(buffer), mark, IsDigit));
    int exponent = 0;
    // from_chars accepts a minus but no plus, so the plus is stepped over.
    std::from_chars(mark + (mark[1] == '+' ? 2 : 1), end, exponent);
    // As a double, 1e14 is written out because 14 < 15, and 1e20 stays "1E+20". A number with more
    // digits than usual may use them all: 1234567890123456 has exponent 15 and 16 digits. The
    // limits also keep the fixed form short enough for the buffer.
    if (exponent >= -4 && exponent < std::max(digits, usualDigits)) {
        end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed).ptr;
    }
    return UpperExponent(std::string(static_cast<const char*>(buffer), end));
}

template <class Number>
Number Truncate(double value) {
    // NaN fails both comparisons below and would reach the cast, which is undefined for it.
    if (std::isnan(value)) return 0;
    // The largest integers have no double of their own: the limit is the power of two above them.
    const double limit = std::ldexp(1.0, std::numeric_limits<Number>::digits);
    if (value >= limit) return std::numeric_limits<Number>::max();
    if (value < -limit) return std::numeric_limits<Number>::min();
    return static_cast<Number>(value);
}

// int64_t holds the sum and the product of any two int32_t values, so callers widen one operand
// first and clamp afterwards.
int32_t Saturate(int64_t value) {
    return static_cast<int32_t>(std::clamp<int64_t>(value, INT32_MIN, INT32_MAX));
}

}  // namespace

template <class Number>
std::optional<Number> ParseLenient(std::string_view text) {
    if constexpr (std::is_floating_point_v<Number>) {
        // These names must match exactly, with no blanks and in this case. For integer types they
        // fail in the reader.
        if (text == "NaN") return std::numeric_limits<Number>::quiet_NaN();
        if (text == "Infinity") return std::numeric_limits<Number>::infinity();
        if (text == "-Infinity") return -std::numeric_limits<Number>::infinity();
    }
    std::optional<WrittenNumber> written = LenientReader(text).Read();
    if (!written) return std::nullopt;
    if constexpr (std::is_floating_point_v<Number>)
        return ToReal<Number>(*written);
    else
        return ToInteger<Number>(std::move(*written));
}
// The template's body is visible only here, so a further type needs a line here and its extern
// twin in the header.
template std::optional<int32_t> ParseLenient(std::string_view);
template std::optional<uint32_t> ParseLenient(std::string_view);
template std::optional<int64_t> ParseLenient(std::string_view);
template std::optional<uint64_t> ParseLenient(std::string_view);
template std::optional<float> ParseLenient(std::string_view);
template std::optional<double> ParseLenient(std::string_view);

std::optional<int64_t> ParseStrictInteger(std::string_view text) {
    text = Trim(text);
    // from_chars knows no plus sign. The digit check keeps "+-5" from passing as -5.
    if (text.size() > 1 && text[0] == '+' && IsDigit(text[1])) text.remove_prefix(1);
    int64_t result = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), result);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(result) : std::nullopt;
}

std::optional<int32_t> ParseStrictInt32(std::string_view text) {
    const std::optional<int64_t> number = ParseStrictInteger(text);
    if (!number || !std::in_range<int32_t>(*number)) return {};
    return static_cast<int32_t>(*number);
}

std::string NumberText(float value) {
    return ShortestText(value, 7);
}
std::string NumberText(double value) {
    return ShortestText(value, 15);
}

std::string NumberText(double value, int digits) {
    if (!std::isfinite(value)) return SpecialText(value);
    if (value == 0) return "0";
    char buffer[128];
    // With at most 99 digits, the sign, point, leading zeros or exponent still fit the buffer.
    const int precision = std::clamp(digits, 1, 99);
    const char* end =
        std::to_chars(buffer, std::end(buffer), value, std::chars_format::general, precision).ptr;
    return UpperExponent(std::string(static_cast<const char*>(buffer), end));
}

double RoundHalfEven(double value, int decimals) {
    if (decimals < 0 || decimals > 15) {
        throw ArgumentOutOfRangeException("A number cannot be rounded to " + std::to_string(decimals) +
                                          " decimals");
    }
    // Written as a negation so that NaN also returns here, along with the infinities.
    if (!(std::abs(value) < 1e16)) return value;  // such a number has no decimals
    const double scale = std::pow(10.0, decimals);
    // nearbyint follows the current rounding mode, which is to nearest even unless a program
    // changes it. 0.125 to 2 decimals becomes 12.5, then 12, then 0.12.
    return std::nearbyint(value * scale) / scale;
}

int32_t TruncateToInt32(double value) {
    return Truncate<int32_t>(value);
}
int64_t TruncateToInt64(double value) {
    return Truncate<int64_t>(value);
}
int32_t SaturatingAdd(int32_t a, int32_t b) {
    return Saturate(int64_t{a} + b);
}
int32_t SaturatingMultiply(int32_t a, int32_t b) {
    return Saturate(int64_t{a} * b);
}

bool Approximately(float a, float b) {
    const float tolerance =
        std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    // The equality test is needed for equal infinities, whose difference is NaN. The tolerance
    // grows with the values: 1000000 and 1000000.5 match, but 0 and 1e-10 do not.
    return a == b || std::abs(a - b) < tolerance;
}

}  // namespace Runtime
