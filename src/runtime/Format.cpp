/*
 * Fills the numbered places of a text with values and writes numbers in the form each place asks
 * for. FormatList copies plain text and hands what stands between braces to WriteItem, which picks
 * the argument and pads its text. Numeric arguments come back in through WriteInteger,
 * WriteUnsigned or WriteReal. Simple forms are answered directly, while fixed, grouped and pattern
 * forms turn the number into a Decimal, which WritePattern rounds and lays out. Malformed input
 * ends in a FormatException.
 */
#include "runtime/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "runtime/Numbers.h"

namespace Runtime {

namespace {

/// A number as its decimal text has it: 4.99 is 499 with one digit before the point. Rounding these digits
/// gives what a reader of the text expects, 2.675 becomes 2.68, although its binary value lies below the
/// half.
struct Decimal {
    std::string Digits;  // without zeros at either end
    int Whole = 0;       // how many of them stand before the point; below 0 zeros follow the point
    bool Negative = false;

    Decimal(bool negative, std::string digits, int whole)
        : Digits(std::move(digits)), Whole(whole), Negative(negative) {
        Tidy();
    }

    // Takes the shortest digits that read back as the same value, so a float must be narrowed
    // first or it would show the digits of its double. 0.05 arrives as 5e-02 and becomes the digit
    // 5 with Whole -1. The value must be finite, since the exponent mark is searched for.
    static Decimal From(double value, bool singlePrecision) {
        char buffer[64];
        const double magnitude = std::abs(value);
        const auto written =
            singlePrecision
                ? std::to_chars(buffer, std::end(buffer), static_cast<float>(magnitude),
                                std::chars_format::scientific)
                : std::to_chars(buffer, std::end(buffer), magnitude, std::chars_format::scientific);
        std::string digits(buffer, written.ptr);
        const size_t mark = digits.find('e');
        const int exponent = std::atoi(digits.c_str() + mark + 1);
        digits.erase(mark);
        std::erase(digits, '.');
        return Decimal(value < 0, std::move(digits), exponent + 1);
    }

    /// Halves go away from zero.
    void Round(int decimals) {
        // The count of leading digits that survive. It is negative when even the first digit lies
        // beyond the rounding place, and then the number becomes zero.
        const int kept = Whole + decimals;
        if (kept >= static_cast<int>(Digits.size())) return;
        const bool up = kept >= 0 && Digits[kept] >= '5';
        Digits.resize(std::max(kept, 0));
        // A carry turns trailing nines into zeros, which are not stored, so they are dropped.
        // 9.996 at two decimals keeps 999, loses all three and becomes 1 with Whole 2, that is 10.
        if (up) {
            while (!Digits.empty() && Digits.back() == '9') Digits.pop_back();
            if (Digits.empty()) {
                Digits = "1";
                ++Whole;
            } else {
                ++Digits.back();
            }
        }
        Tidy();
    }

    /// The digit at an index of Digits; zeros lie on both sides of them.
    char At(int place) const {
        return place >= 0 && place < static_cast<int>(Digits.size()) ? Digits[place] : '0';
    }
    int Decimals() const { return std::max(static_cast<int>(Digits.size()) - Whole, 0); }

private:
    // Restores the form that the other methods count on after digits were set or cut. Zeros cut
    // from the front move the point along; a number without digits left is plain zero and loses
    // its sign, so -0.004 at two decimals prints no minus.
    void Tidy() {
        const size_t zeros = std::min(Digits.find_first_not_of('0'), Digits.size());
        Digits.erase(0, zeros);
        Whole -= static_cast<int>(zeros);
        Digits.erase(Digits.find_last_not_of('0') + 1);
        if (Digits.empty()) {
            Whole = 0;
            Negative = false;
        }
    }
};

[[noreturn]] void Refuse(std::string_view form) {
    throw FormatException("A value cannot be written as '" + std::string(form) + "'");
}

bool IsPlace(char c) {
    return c == '0' || c == '#';
}

/// Writes the digits into a pattern: '0' is always filled, '#' only by a digit that counts. Digits for which
/// there is no place stand at the first one.
std::string WritePattern(Decimal number, std::string_view pattern) {
    if (std::none_of(pattern.begin(), pattern.end(), IsPlace)) Refuse(pattern);
    const size_t point = std::min(pattern.find('.'), pattern.size());
    const std::string_view whole = pattern.substr(0, point);
    const std::string_view fraction = pattern.substr(std::min(point + 1, pattern.size()));
    number.Round(static_cast<int>(std::count_if(fraction.begin(), fraction.end(), IsPlace)));

    std::string text;  // from the point to the left
    int written = 0;
    const bool grouped = whole.find(',') != std::string_view::npos;
    // Takes the next digit leftwards from the point: for 123 the first call reads index 2, the 3.
    // Past the leading digit, At supplies zeros.
    const auto writeDigit = [&] {
        if (grouped && written > 0 && written % 3 == 0) text += ',';
        text += number.At(number.Whole - ++written);
    };
    const size_t firstPlace = whole.find_first_of("0#"), firstZero = whole.find('0');
    for (size_t i = whole.size(); i-- > 0;) {
        if (!IsPlace(whole[i])) {
            if (whole[i] != ',') text += whole[i];
            continue;
        }
        // A place right of the leftmost '0' is filled even if it is a '#'. Without any '0',
        // firstZero is npos and only real digits are written.
        if (written < number.Whole || i >= firstZero) writeDigit();
        while (i == firstPlace && written < number.Whole) writeDigit();
    }
    // The text is still reversed, so a sign added last ends up in front of everything.
    if (number.Negative) text += '-';
    std::reverse(text.begin(), text.end());

    int place = 0;
    // Places up to the last '0' are filled, later ones only while digits remain. The point comes
    // with the first decimal written: 5 gives "5" in "0.#" but "5.0" in "0.0#".
    const size_t lastZero = fraction.rfind('0');
    std::string decimals;
    for (size_t i = 0; i < fraction.size(); ++i) {
        if (!IsPlace(fraction[i])) {
            decimals += fraction[i];
        } else if (place < number.Decimals() || (lastZero != std::string_view::npos && i <= lastZero)) {
            if (place == 0) decimals += '.';
            decimals += number.At(number.Whole + place++);
        }
    }
    return text + decimals;
}

/// A letter with up to two digits, such as D2; anything else is a pattern.
struct NumberForm {
    char Letter = 0;
    int Digits = -1;

    // An empty text counts as G. Letter stays 0 for a pattern, and Digits stays -1 when no number
    // follows the letter.
    explicit NumberForm(std::string_view text) {
        if (text.empty()) {
            Letter = 'G';
            return;
        }
        const bool letter = (text[0] >= 'A' && text[0] <= 'Z') || (text[0] >= 'a' && text[0] <= 'z');
        const std::string_view digits = text.substr(1);
        if (!letter || digits.size() > 2 || digits.find_first_not_of("0123456789") != std::string_view::npos)
            return;
        Letter = text[0];
        if (!digits.empty()) Digits = std::atoi(std::string(digits).c_str());
    }
};

std::string WriteDecimal(Decimal number, NumberForm form, std::string_view text) {
    if (!form.Letter) return WritePattern(std::move(number), text);
    // Without a number two decimals are written, so F acts as "0.00", while N1 becomes "#,##0.0"
    // and shows 1234.5 as 1,234.5.
    const std::string zeros(form.Digits < 0 ? 2 : form.Digits, '0');
    switch (form.Letter) {
        case 'F':
        case 'f':
            return WritePattern(std::move(number), "0." + zeros);
        case 'N':
        case 'n':
            return WritePattern(std::move(number), "#,##0." + zeros);
        default:
            // Letters that need a whole number, such as D or X, end here when the value is a real.
            Refuse(text);
    }
}

// Decimal forms use the sign and magnitude, hexadecimal ones the raw bits without a sign. The
// caller has already cut those bits to the width of the value's type.
std::string WriteWhole(bool negative, uint64_t magnitude, uint64_t bits, std::string_view text) {
    const NumberForm form(text);
    char buffer[32];
    const auto write = [&](uint64_t value, int base) {
        std::string digits(buffer, std::to_chars(buffer, std::end(buffer), value, base).ptr);
        // Negative when no digit count was given, so nothing is padded. The sign is added outside:
        // -42 as D5 gives -00042.
        const int missing = form.Digits - static_cast<int>(digits.size());
        return missing > 0 ? std::string(missing, '0') + digits : digits;
    };
    switch (form.Letter) {
        case 'G':
        case 'g':
            return (negative ? "-" : "") + std::to_string(magnitude);
        case 'D':
        case 'd':
            return (negative ? "-" : "") + write(magnitude, 10);
        case 'x':
            return write(bits, 16);
        case 'X':
            return ToUpper(write(bits, 16));
        default: {
            std::string digits = std::to_string(magnitude);
            // Read before the digits are moved away. All of them stand before the point, so 1500
            // is kept as 15 with Whole 4.
            const int whole = static_cast<int>(digits.size());
            return WriteDecimal(Decimal(negative, std::move(digits), whole), form, text);
        }
    }
}

/// "index[,width][:form]"
std::string WriteItem(std::string_view item, const FormatArgument* arguments, size_t count) {
    // The first colon splits the item before a comma is looked for, so the comma in "0,8:#,##0"
    // after the colon belongs to the form.
    const size_t colon = std::min(item.find(':'), item.size());
    const std::string_view place = item.substr(0, colon);
    const size_t comma = std::min(place.find(','), place.size());
    const std::optional<int64_t> index = ParseStrictInteger(place.substr(0, comma));
    const std::optional<int64_t> width =
        comma < place.size() ? ParseStrictInteger(place.substr(comma + 1)) : 0;
    constexpr int64_t widest = 9999;
    if (!index || !width || std::abs(*width) > widest) {
        throw FormatException("'{" + std::string(item) + "}' is no place for a value");
    }
    if (*index < 0 || static_cast<size_t>(*index) >= count) {
        throw FormatException("There is no value for '{" + std::string(item) + "}'");
    }
    std::string text = arguments[*index].ToText(item.substr(std::min(colon + 1, item.size())));
    // Width is measured in UTF-16 units, not bytes, so an accented letter does not shorten the
    // padding. A positive width puts the spaces in front, a negative one behind: 7 at width -3 is
    // followed by two spaces.
    const int64_t missing = std::abs(*width) - static_cast<int64_t>(*width ? Utf16Length(text) : 0);
    if (missing > 0) text.insert(*width < 0 ? text.size() : 0, missing, ' ');
    return text;
}

}  // namespace

std::string FormatList(std::string_view pattern, const FormatArgument* arguments, size_t count) {
    std::string result;
    for (size_t i = 0; i < pattern.size();) {
        const size_t brace = std::min(pattern.find_first_of("{}", i), pattern.size());
        result += pattern.substr(i, brace - i);
        if (brace == pattern.size()) break;
        // Doubled braces are taken before places are: "{{{0}}}" with 5 writes a brace, then the
        // value, then a brace, giving "{5}".
        if (brace + 1 < pattern.size() && pattern[brace + 1] == pattern[brace]) {
            result += pattern[brace];
            i = brace + 2;
            continue;
        }
        // The first closing brace ends the place, so a form cannot contain one.
        const size_t end = pattern.find('}', brace);
        if (pattern[brace] == '}' || end == std::string_view::npos) {
            throw FormatException("A brace has no partner in '" + std::string(pattern) + "'");
        }
        result += WriteItem(pattern.substr(brace + 1, end - brace - 1), arguments, count);
        i = end + 1;
    }
    return result;
}

std::string WriteInteger(int64_t value, std::string_view form, size_t size) {
    const uint64_t bits = static_cast<uint64_t>(value);
    // Sign extension would show a one-byte -1 as sixteen hex digits; the mask leaves ff.
    // Eight-byte values skip it, because a shift by 64 is undefined.
    const uint64_t shown = size < sizeof(bits) ? bits & ((uint64_t{1} << size * 8) - 1) : bits;
    // Negating the unsigned bits also works for the smallest int64_t, whose magnitude does not fit
    // the signed type.
    return WriteWhole(value < 0, value < 0 ? -bits : bits, shown, form);
}

std::string WriteUnsigned(uint64_t value, std::string_view form) {
    return WriteWhole(false, value, value, form);
}

std::string WriteReal(double value, bool singlePrecision, std::string_view text) {
    const NumberForm form(text);
    const bool general = form.Letter == 'G' || form.Letter == 'g';
    if (general && form.Digits > 0) return NumberText(value, form.Digits);
    // Infinity and NaN leave here whatever the form, as they have no digits for Decimal to take.
    // The cast selects the overload for float.
    if (general || !std::isfinite(value))
        return singlePrecision ? NumberText(static_cast<float>(value)) : NumberText(value);
    return WriteDecimal(Decimal::From(value, singlePrecision), form, text);
}

}  // namespace Runtime
