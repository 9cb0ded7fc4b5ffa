/*
 * Checks the text that Format makes from a pattern and its arguments. A place names an argument by
 * number and may add a width after a comma and a form after a colon. Broken patterns, and forms
 * that do not suit their value, throw a FormatException.
 */
#include "runtime/Format.h"

#include <doctest/doctest.h>

#include <memory>

#include "runtime/DateTime.h"

using namespace Runtime;

TEST_CASE("numbers follow their form") {
    // "D2" counts digits without the sign, so -1 becomes "-01". Halves go away from zero: 2.5
    // becomes 3. 2.675 becomes 2.68 although the stored double lies slightly below it, so rounding
    // must start from the shortest decimal text. A result of zero loses its minus.
    const std::pair<std::string, const char*> cases[] = {
        {Format("{0:D2}:{1:D2}", 5, -1), "05:-01"},
        {Format("{0:X}|{0:x4}|{1:X}", 255, -1), "FF|00ff|FFFFFFFF"},
        {Format("{0:D}", INT64_MIN), "-9223372036854775808"},
        {Format("{0:F2}|{1:F1}|{2:F0}", 4.987f, -0.04, 2.5), "4.99|0.0|3"},
        {Format("{0:F2}", 2.675), "2.68"},
        {Format("{0:N0}|{1:N}", 1234567, -1234.5), "1,234,567|-1,234.50"},
        {Format("{0:0.#}|{1:0.#}|{2:0.#}", 2.0, 2.25, 0.04), "2|2.3|0"},
        {Format("{0:0.00}|{1:#.##}|{2:000}", 1, 0.5, 7), "1.00|.5|007"},
        {Format("{0:0.0}|{1:0}", 9.96, 99.5), "10.0|100"},
        {Format("{0:### ###}|{1:### ###}|{2:###}", 12345, 1234567, 0), "12 345|1234 567|"},
        {Format("{0:F3}", 1e-9), "0.000"},
        {Format("{0}|{1}|{2:G3}", 0.1f, 1e20, 1234.5), "0.1|1E+20|1.23E+03"},
    };
    for (const auto& [text, expected] : cases) CHECK(text == expected);
}

TEST_CASE("every kind of value has its text") {
    const std::shared_ptr<int> none;
    const char* missing = nullptr;
    CHECK(Format("{0}{1}{2}", true, 'c', U'я') == "Truecя");
    // Null pointers and empty optionals are written as nothing.
    CHECK(Format("[{0}{1}{2}{3}]", none, missing, nullptr, std::optional<int>()) == "[]");
    CHECK(Format("{0}{1}", std::make_shared<int>(5), std::optional(2.5f)) == "52.5");
    CHECK(Format("{0:yyyy-MM-dd HH-mm}, {1}", DateTime(2024, 2, 17, 9, 5), TimeSpan(0, 1, 2, 3)) ==
          "2024-02-17 09-05, 01:02:03");
}

TEST_CASE("places may be repeated, padded, left out and mixed with braces") {
    CHECK(Format("{1} {0} {1}", "a", std::string("b"), "unused") == "b a b");
    // Width counts characters, not bytes: "яb" is three bytes long but gets two spaces to reach 4.
    // A negative width pads on the right, and a width too small cuts nothing.
    CHECK(Format("[{0,-4}|{0,4}|{0,1}|{1, 5:F1}]", "яb", 2) == "[яb  |  яb|яb|  2.0]");
    CHECK(Format("{{{0}}} }}{{", 1) == "{1} }{");
    CHECK(Format("") == "");
}

TEST_CASE("wrong patterns are refused") {
    for (const char* pattern :
         {"{", "}", "{0", "{}", "{a}", "{1}", "{-1}", "{0,x}", "{0,99999999}", "{0:Q}", "{0:abc}"}) {
        // There is one argument, so "{1}" asks for too much.
        CAPTURE(pattern);
        CHECK_THROWS_AS(Format(pattern, 5), FormatException);
    }
    CHECK_THROWS_AS(Format("{0:D2}", 1.5), FormatException);
}

TEST_CASE("a value that no pattern asks for is never written") {
    struct Counter {
        // A pointer, so that writes are counted outside the object even if it is copied.
        int* Writes;
        std::string ToString() const { return std::to_string(++*Writes); }
    };
    int writes = 0;
    CHECK(Format("{1}", Counter{&writes}, 7) == "7");
    CHECK(writes == 0);
}
