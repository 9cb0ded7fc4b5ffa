/*
 * Turns a device's unique id into a repeatable A/B id and picks a test group by some of its
 * digits. GetCohort cuts the digits out, TryParseCohortValue reads such text as a number, and
 * SelectCurrentTestGroup finds the range that holds it. The id and a test's digit offset both come
 * from a generator seeded with GetStableHashCode, so equal text gives equal results.
 */
#include "game/core/abtests/AbTestUtils.h"

#include <algorithm>
#include <charconv>

#include "engine/device/Device.h"
#include "game/config/abtests/AbTestConfig.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"
#include "runtime/Random.h"

namespace Rerorod {

namespace {

bool HasDigits(std::string_view id, int32_t start, int32_t length) {
    // Subtracting instead of adding start and length keeps large values from overflowing; a start
    // past the end leaves a negative rest and fails.
    return start >= 0 && length > 0 && length <= std::ssize(id) - start;
}

std::optional<int32_t> ParseBound(const std::string& text, const char* which) {
    const std::optional<int32_t> value = AbTestUtils::TryParseCohortValue(text);
    if (!value) {
        QL::Log::TraceException(
            Runtime::ExceptionPtr::Make<AbTestParseException>(Runtime::Format(
                "TryParseCohortValues: wrong group cohort {0} value string format '{1}'", which, text)),
            true);
    }
    return value;
}

Runtime::Random GeneratorFor(std::string_view text) {
    return Runtime::Random(static_cast<uint32_t>(AbTestUtils::GetStableHashCode(text)));
}

}  // namespace

std::string AbTestUtils::GetId() {
    return GetId(Engine::Device::Shared().UniqueId());
}

std::string AbTestUtils::GetId(std::string_view deviceId) {
    // The hash, the digit string and one draw per digit together fix the id; changing any of them
    // moves players to other groups.
    Runtime::Random random = GeneratorFor(deviceId);
    std::string id;
    while (id.size() < IdLength) id += "0123456789abcdef"[random.Next(16)];
    return id;
}

std::string AbTestUtils::GetCohort(const std::string& id, int32_t startDigit, int32_t length) const {
    // Wrapping comes first, so the check and the cut both see the adjusted start.
    const int32_t start = GetSafeStartDigit(id, startDigit, length);
    ValidateStartDigit(id, start, length);
    const std::string cohort = ExtractCohort(id, start, length);
    _log(QL::LogType::Log, "GetSocialCohort: '{0}' (at {1}, length: {2})", cohort, start, length);
    return cohort;
}

int32_t AbTestUtils::GetSafeStartDigit(std::string_view id, int32_t startDigit, int32_t length) {
    const auto idLength = static_cast<int32_t>(id.size());
    const int32_t last = idLength - length;
    if (startDigit < 0) return last;
    if (startDigit <= last) return startDigit;
    // With 32 digits and length 2, start 31 would run over the end and becomes 0, 35 becomes 3,
    // and 70 is held at 30.
    return startDigit < idLength ? 0 : std::min(startDigit - idLength, last);
}

void AbTestUtils::ValidateStartDigit(std::string_view id, int32_t start, int32_t length) const {
    if (!id.empty() && !HasDigits(id, start, length))
        _log(QL::LogType::Log, "Invalid startDigit: {0}", start);
}

std::string AbTestUtils::ExtractCohort(std::string_view id, int32_t start, int32_t length) {
    return HasDigits(id, start, length) ? std::string(id.substr(start, length)) : "";
}

std::optional<int32_t> AbTestUtils::TryParseCohortValue(std::string_view cohort) {
    const std::string_view digits = Runtime::Trim(cohort);
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // The whole text must be hexadecimal: "1F" gives 31, but "0x1F" stops at the x and is refused,
    // as are empty text and more than 32 bits.
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    return static_cast<int32_t>(value);
}

std::optional<AbTestCohortSpan> AbTestUtils::TryParseCohortValues(const AbTestGroupInfo& group) {
    const std::optional<int32_t> min = ParseBound(group.CohortMinValue, "min");
    // Both ends are parsed before either is checked, so two bad ends give two reports.
    const std::optional<int32_t> max = ParseBound(group.CohortMaxValue, "max");
    if (!min || !max) return std::nullopt;
    return AbTestCohortSpan{&group, *min, *max};
}

const AbTestGroupInfo* AbTestUtils::SelectCurrentTestGroup(int32_t cohortValue,
                                                           const std::vector<AbTestGroupInfo>& groups) const {
    int32_t previousMax = 0;
    for (const AbTestGroupInfo& group : groups) {
        const std::optional<AbTestCohortSpan> span = TryParseCohortValues(group);
        if (!span) continue;
        _log(QL::LogType::Log,
             "SelectCurrentTestingGroup: cohort: {0:X}, cohortMinValue: {1:X}, cohortMaxValue: {2:X}",
             cohortValue, span->MinValue, span->MaxValue);
        // A range can't reach below the end of the one before: after 80-FF, a group with 00-7F
        // doesn't get 40. Where two ranges share a value, the earlier group wins.
        if (std::max(span->MinValue, previousMax) <= cohortValue && cohortValue <= span->MaxValue)
            return span->Group;
        previousMax = span->MaxValue;
    }
    return nullptr;
}

bool AbTestUtils::IsTimeValid(Runtime::DateTime time) {
    return time > QL::TimeUtils::GetOriginTime();
}

int32_t AbTestUtils::GenerateCohortDigit(int32_t input, int32_t maxPercent, int32_t maxInput) {
    const float digit =
        static_cast<float>(input) / static_cast<float>(maxInput) * static_cast<float>(maxPercent);
    // Halves go to the even neighbour: 1 of 8 at 100 percent is 12.5 and gives 12, 3 of 8 is 37.5
    // and gives 38.
    return Runtime::TruncateToInt32(Runtime::RoundHalfEven(digit));
}

float AbTestUtils::Remap(float value, float from1, float to1, float from2, float to2) {
    // Values outside the source range are not clamped: 15 from 0-10 to 0-100 gives 150. The source
    // ends must differ.
    return from2 + (value - from1) / (to1 - from1) * (to2 - from2);
}

int32_t AbTestUtils::GetIdOffset(std::string_view testName, int32_t maxOffset) {
    // The mask keeps 0 to 31, and larger offsets all land on maxOffset.
    return std::min(GeneratorFor(testName).Next(256) & 0x1F, maxOffset);
}

int32_t AbTestUtils::GetStableHashCode(std::string_view text) {
    if (text.empty()) return 0;
    const std::u16string units = Runtime::ToUtf16(text);
    uint32_t sums[] = {5381, 5381};
    // Units at even and odd places feed separate sums, multiplied before the XOR; unsigned
    // arithmetic lets them wrap. "a" turns the first into 177573 ^ 97 = 177604 and leaves the
    // second at 5381.
    for (size_t i = 0; i < units.size() && units[i] != 0; ++i) sums[i % 2] = sums[i % 2] * 33 ^ units[i];
    return static_cast<int32_t>(sums[0] + sums[1] * 1566083941u);
}

}  // namespace Rerorod
