/*
 * Compares two optional texts and describes the first difference found, testing presence, then
 * length, then one 16-bit unit after another. An empty message means equality, so both the
 * result's flag and the console output follow from the message.
 */
#include "ql/docs/StringComparator.h"

#include "engine/objects/Console.h"
#include "ql/docs/StringFormatter.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace QL {

using Runtime::Format;

namespace {

std::string Difference(const std::optional<std::string>& expectedValue,
                       const std::optional<std::string>& actualValue, bool ignoreCase) {
    if (expectedValue == actualValue) return {};
    if (!expectedValue || !actualValue) {
        return Format("expected value is {0}, but actual value is {1}", expectedValue ? "not null" : "null",
                      actualValue ? "not null" : "null");
    }
    const std::u16string expected = Runtime::ToUtf16(*expectedValue), actual = Runtime::ToUtf16(*actualValue);
    // Past this check both texts have the same length, which lets the loop index them with one
    // counter.
    if (expected.size() != actual.size()) {
        return Format("expected value length is {0}, but actual length is {1}", expected.size(),
                      actual.size());
    }
    // Case is folded one unit at a time, so the halves of a surrogate pair are compared singly.
    const auto comparable = [&](char16_t c) { return ignoreCase ? Runtime::ToUpper(char32_t{c}) : c; };
    for (size_t i = 0; i < expected.size(); ++i) {
        if (comparable(expected[i]) == comparable(actual[i])) continue;
        const auto position = static_cast<int64_t>(i);
        // "cat" against "cut" reports position 1 with 'a' and 'u'. The position counts UTF-16
        // units, as the excerpts expect, which reach up to 50 units to either side.
        return Format("at position {0} expected char is '{1}', but got '{2}' (expected {3}, actual {4})", i,
                      expected[i], actual[i], StringFormatter::GetPartAround(*expectedValue, position, 50),
                      StringFormatter::GetPartAround(*actualValue, position, 50));
    }
    // Reached, for instance, when "Cat" meets "cAT" and case is ignored.
    return {};
}

}  // namespace

StringComparator::Result StringComparator::Compare(const std::optional<std::string>& expectedValue,
                                                   const std::optional<std::string>& actualValue,
                                                   bool ignoreCase) {
    const std::string message = Difference(expectedValue, actualValue, ignoreCase);
    if (!message.empty()) Engine::Console::Log(message);
    return {message.empty(), message};
}

}  // namespace QL
