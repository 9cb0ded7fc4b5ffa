/*
 * Splits a time into counts from months down to seconds and joins the translated units with
 * spaces. Both methods share CountUnits; they differ in how they treat a zero between two units.
 * The position in Counts, the value of TimePrecision and the order of the ids must agree.
 */
#include "game/core/localization/TimeDeltaExtensions.h"

#include <algorithm>
#include <array>

#include "game/core/localization/LocalizationSystem.h"
#include "runtime/Text.h"

namespace Rerorod {

namespace {

constexpr int unitCount = 6;

/// How much there is of each unit, by its number.
using Counts = std::array<int, unitCount>;

// 40 days give 1 month, 1 week and 5 days. With Days as the largest, the month becomes 4 weeks,
// the 5 weeks become 35 days, and the count ends at 40 days.
Counts CountUnits(Runtime::TimeSpan time, TimePrecision largest) {
    const int days = time.Days();
    Counts counts{days / 28, days % 28 / 7, days % 7, time.Hours(), time.Minutes(), time.Seconds()};
    constexpr int smallerUnits[] = {4, 7, 24, 60, 60};
    for (size_t i = 0; i < static_cast<size_t>(largest); ++i) {
        counts[i + 1] += smallerUnits[i] * counts[i];
        counts[i] = 0;
    }
    return counts;
}

const std::vector<std::string> localeIds{"UI.Time.Months", "UI.Time.Weeks",   "UI.Time.Days",
                                         "UI.Time.Hours",  "UI.Time.Minutes", "UI.Time.Seconds"};

std::string UnitText(int unit, int count, const std::vector<std::string>& ids = localeIds) {
    return LocalizationSystem::Instance().TranslateFormat(ids.at(static_cast<size_t>(unit)), count);
}

constexpr int seconds = static_cast<int>(TimePrecision::Seconds);

}  // namespace

std::string TimeDeltaExtensions::GetTimeString(QL::TimeDelta time, int fieldsAmount, TimePrecision precision,
                                               TimePrecision maxTimeType,
                                               const std::vector<std::string>& customLocaleIds) {
    const std::vector<std::string>& ids = customLocaleIds.empty() ? localeIds : customLocaleIds;
    const Counts counts = CountUnits(time, maxTimeType);
    const auto isPositive = [](int count) { return count > 0; };
    const auto first = std::find_if(counts.begin(), counts.end(), isPositive);
    // With no positive count, the last id is shown with 0.
    if (first == counts.end()) return UnitText(static_cast<int>(ids.size()) - 1, 0, ids);

    // Stops at the first gap: 3 days, 0 hours and 5 minutes show the days alone.
    const auto end = std::find_if_not(first, counts.end(), isPositive);
    const int start = static_cast<int>(first - counts.begin());
    // From Days (2) to a precision of Hours (3) there is room for 2 units. If the time starts at
    // Seconds (5), the sum is -1 and is raised to 1, so something still shows.
    const int limit = std::max(static_cast<int>(precision) - start + 1, 1);
    const int shown = std::min({static_cast<int>(end - first), fieldsAmount, limit});
    std::vector<std::string> texts;
    for (int unit = start; unit < start + shown; ++unit) texts.push_back(UnitText(unit, counts[unit], ids));
    return Runtime::Join(" ", texts);
}

std::string TimeDeltaExtensions::GetOfferTimeString(QL::TimeDelta time) {
    const Counts counts = CountUnits(time, TimePrecision::Days);
    std::vector<std::string> texts;
    for (int unit = 0; unit < unitCount && texts.size() < 2; ++unit) {
        // Zeros are skipped, so 3 days and 5 minutes show both. Seconds fill a free place even at
        // zero: exactly 2 days show 2 days and 0 seconds.
        if (counts[unit] > 0 || unit == seconds) texts.push_back(UnitText(unit, counts[unit]));
    }
    return Runtime::Join(" ", texts);
}

}  // namespace Rerorod
