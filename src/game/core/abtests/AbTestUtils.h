#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ql/log/LogCallbacks.h"
#include "runtime/DateTime.h"

namespace Rerorod {

struct AbTestGroupInfo;

// Faults of the tests' document. They are reported, never thrown.
struct AbTestMigrationException : Runtime::Exception {
    using Exception::Exception;
};
struct AbTestOverrideException : Runtime::Exception {
    using Exception::Exception;
};
struct AbTestParseException : Runtime::Exception {
    using Exception::Exception;
};

/// A group with its range as numbers; both ends belong to it.
struct AbTestCohortSpan {
    const AbTestGroupInfo* Group;
    int32_t MinValue;
    int32_t MaxValue;
};

/// Sorts devices into groups without a server. Each device has an A/B id of 32 hexadecimal digits that
/// follows from its unique id and must never change, or its player changes groups. Some digits in a row, the
/// cohort, are read as a number, and each group owns a range of such numbers. Tests that read different
/// digits are independent of each other.
class AbTestUtils {
public:
    static constexpr int32_t IdLength = 32;

    explicit AbTestUtils(QL::LogFormatCallback logCallback) : _log(std::move(logCallback)) {}

    static std::string GetId();
    static std::string GetId(std::string_view deviceId);
    /// A negative start means the last digits, one past the end wraps around once. Empty when the id has no
    /// such digits.
    std::string GetCohort(const std::string& id, int32_t startDigit, int32_t length) const;
    static int32_t GetSafeStartDigit(std::string_view id, int32_t startDigit, int32_t length);
    /// Logs a cohort that does not lie within the id.
    void ValidateStartDigit(std::string_view id, int32_t start, int32_t length) const;
    static std::string ExtractCohort(std::string_view id, int32_t start, int32_t length);

    static std::optional<int32_t> TryParseCohortValue(std::string_view cohort);
    /// Reports each end that is no number.
    static std::optional<AbTestCohortSpan> TryParseCohortValues(const AbTestGroupInfo& group);
    /// Null when no group owns the value. Ranges count in ascending order only.
    const AbTestGroupInfo* SelectCurrentTestGroup(int32_t cohortValue,
                                                  const std::vector<AbTestGroupInfo>& groups) const;

    /// A document that sets no time has the origin of time in its place.
    static bool IsTimeValid(Runtime::DateTime time);

    static int32_t GenerateCohortDigit(int32_t input, int32_t maxPercent, int32_t maxInput);
    static float Remap(float value, float from1, float to1, float from2, float to2);
    /// A start digit that follows from the test's name.
    static int32_t GetIdOffset(std::string_view testName, int32_t maxOffset);
    static int32_t GetStableHashCode(std::string_view text);

private:
    QL::LogFormatCallback _log;
};

}  // namespace Rerorod
