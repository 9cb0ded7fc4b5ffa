/*
 * Checks numbers on their way from text and back, and the arithmetic that must not overflow. The
 * lenient reader accepts many spellings and answers with an empty optional when the text is no
 * number or its value does not fit the type. The strict one takes just digits, one sign and outer
 * spaces. NumberText writes the fewest digits that read back as the same value, or at most as many
 * as the caller asks for.
 */
#include "runtime/Numbers.h"

#include <doctest/doctest.h>

#include <cmath>
#include <limits>

#include "runtime/Exception.h"

using namespace Runtime;

TEST_CASE("whole numbers are read as stored texts write them") {
    // One sign is allowed, in front, behind or as brackets. Commas are skipped after the first
    // digit, wherever they stand. A fraction or exponent is fine while the value is whole: "4.5e1"
    // is 45, but "4.5" is refused. A zero stays zero under an exponent too large for any integer.
    const std::pair<const char*, std::optional<int32_t>> cases[] = {
        {" 42\n", 42},
        {"-7", -7},
        {"7-", -7},
        {"+7", 7},
        {"(5)", -5},
        {"1,000", 1000},
        {"1,0,0", 100},
        {"12.0", 12},
        {"1e3", 1000},
        {"4.5e1", 45},
        {"1200E-2", 12},
        {"\u00A4 5", 5},
        {"2147483647", INT32_MAX},
        {"-2147483648", INT32_MIN},
        {"0e99999999999", 0},
        {"2147483648", {}},
        {"1e99999999999", {}},
        {"4.5", {}},
        {"", {}},
        {"-", {}},
        {"(5", {}},
        {"5)", {}},
        {"(-5)", {}},
        {"--5", {}},
        {"-5-", {}},
        {",5", {}},
        {"1.2.3", {}},
        {"5 6", {}},
        {"0x10", {}},
        {"1e", {}},
        {"abc", {}},
        {".", {}},
    };
    for (const auto& [text, expected] : cases) {
        CAPTURE(text);
        CHECK(ParseLenient<int32_t>(text) == expected);
    }
    CHECK(ParseLenient<uint32_t>("4294967295") == UINT32_MAX);
    CHECK_FALSE(ParseLenient<uint32_t>("-1"));
    CHECK(ParseLenient<int64_t>("-9223372036854775808") == INT64_MIN);
    CHECK(ParseLenient<uint64_t>("18,446,744,073,709,551,615") == UINT64_MAX);
    CHECK_FALSE(ParseLenient<uint64_t>("18446744073709551616"));

    CHECK(ParseStrictInteger(" +12 ") == 12);
    for (const char* text : {"+-1", "1.0", "1e3", "", "+", "1 2", "9223372036854775808"}) {
        CHECK_FALSE(ParseStrictInteger(text));
    }
}

TEST_CASE("real numbers are read to the nearest value") {
    CHECK(ParseLenient<float>("0.1") == 0.1f);
    CHECK(ParseLenient<double>(" -1,234.5e-1 ") == -123.45);
    CHECK(ParseLenient<double>(".5") == 0.5);
    CHECK(ParseLenient<double>("5.") == 5.0);
    // Too small for a float becomes zero, while too large is refused.
    CHECK(ParseLenient<float>("1e-400") == 0.0f);
    CHECK_FALSE(ParseLenient<float>("1e39"));
    // NaN is not equal to itself, so it cannot be compared like the others.
    CHECK(std::isnan(ParseLenient<float>("NaN").value()));
    CHECK(ParseLenient<double>("-Infinity") == -std::numeric_limits<double>::infinity());
}

TEST_CASE("numbers are written in the shortest text that reads back") {
    // 9007199254740993 is 2^53 + 1, which no double holds; the literal is already the even
    // neighbour below.
    const std::pair<double, const char*> doubles[] = {
        {0, "0"},
        {-0.0, "0"},
        {5, "5"},
        {0.1 + 0.2, "0.30000000000000004"},
        {1e14, "100000000000000"},
        {1e15, "1E+15"},
        {1e20, "1E+20"},
        {0.0001, "0.0001"},
        {0.00001, "1E-05"},
        {-1.5e300, "-1.5E+300"},
        {9007199254740993, "9007199254740992"},
        {-INFINITY, "-Infinity"},
    };
    for (const auto& [value, text] : doubles) CHECK(NumberText(value) == text);
    // 1e7f takes an exponent, but 16777216.0f needs its eight digits and is written in full.
    const std::pair<float, const char*> floats[] = {
        {4.99f, "4.99"},           {1e6f, "1000000"},        {1e7f, "1E+07"},
        {16777216.0f, "16777216"}, {1 / 3.0f, "0.33333334"},
    };
    for (const auto& [value, text] : floats) CHECK(NumberText(value) == text);
    CHECK(NumberText(1 / 3.0f, 7) == "0.3333333");
    CHECK(NumberText(0.1f, 7) == "0.1");
    CHECK(NumberText(0.1 + 0.2, 15) == "0.3");
    // The limit counts significant digits, so 12345678 is rounded to 1.234568 times ten million.
    CHECK(NumberText(12345678.0, 7) == "1.234568E+07");
    CHECK(NumberText(NAN, 7) == "NaN");
}

TEST_CASE("rounding, cutting and saturating") {
    CHECK(RoundHalfEven(12.5) == 12);
    // 2.125 and 2.375 are exact in binary, so they are true halves and go to the even digit: 2.12
    // and 2.38. 1.005f lies a little below the half and goes down.
    CHECK(RoundHalfEven(2.125, 2) == 2.12);
    CHECK(RoundHalfEven(2.375, 2) == 2.38);
    CHECK(RoundHalfEven(1.005f, 2) == 1.0);
    // Scaling by 10^15 would give infinity, so a number this large must come back unchanged.
    CHECK(RoundHalfEven(-1e300, 15) == -1e300);
    CHECK_THROWS_AS(RoundHalfEven(1, 16), ArgumentOutOfRangeException);

    CHECK(TruncateToInt32(-2.9) == -2);
    CHECK(TruncateToInt32(INFINITY) == INT32_MAX);
    // Converting a double outside the integer's range is undefined in C++, so the nearest end is
    // given instead.
    CHECK(TruncateToInt64(9.3e18) == INT64_MAX);
    CHECK(TruncateToInt64(-9.3e18) == INT64_MIN);
    CHECK(TruncateToInt32(NAN) == 0);
    CHECK(SaturatingAdd(INT32_MAX, 1) == INT32_MAX);
    CHECK(SaturatingMultiply(INT32_MIN, 2) == INT32_MIN);

    CHECK(Approximately(0.1f + 0.2f, 0.3f));
    CHECK(Approximately(0, 0));
    CHECK_FALSE(Approximately(0, 1e-30f));
    CHECK_FALSE(Approximately(1, 1.00001f));
}
