/*
 * Converts durations between whole milliseconds, single-precision seconds, text and XML
 * attributes, all around one tick count. The factories that take seconds, minutes, hours or mixed
 * values meet in FromSec, while FromMsLong stays in integers and is exact. TryParse takes a text
 * apart by its unit letters and hands the four numbers to FromValues.
 */
#include "ql/docs/TimeDelta.h"

#include <array>
#include <cmath>

#include "ql/docs/XmlExtensions.h"
#include "ql/docs/XmlNodeSerializable.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace QL {

using Runtime::Format;
using Runtime::TimeSpan;

DESCRIBE(TimeDelta, "QL.Utils.TimeDelta") {
    type.note(OwnXmlForm::Of<TimeDelta>());
    type.member("Span", &TimeDelta::Span);
}

TimeDelta TimeDelta::FromMsLong(int64_t milliseconds) {
    TimeDelta delta;
    if (__builtin_mul_overflow(milliseconds, TimeSpan::TicksPerMillisecond, &delta.Span.Ticks))
        throw Runtime::OverflowException("No time span has " + std::to_string(milliseconds) + " ms");
    return delta;
}

TimeDelta TimeDelta::FromSec(float seconds) {
    return TimeDelta(TimeSpan::FromSeconds(seconds));
}

float TimeDelta::GetTotalSecs(float days, float hours, float minutes, float seconds) {
    // Single precision holds whole seconds exactly up to 16,777,216, about 194 days; beyond that,
    // small parts may vanish in the sum.
    return seconds + minutes * 60 + hours * 60 * 60 + days * 24 * 60 * 60;
}

TimeDelta TimeDelta::FromValues(float days, float hours, float minutes, float seconds) {
    return FromSec(GetTotalSecs(days, hours, minutes, seconds));
}

TimeDelta TimeDelta::operator*(float factor) const {
    const float milliseconds = static_cast<float>(MsLong()) * factor;
    // Truncation goes toward zero: 1001 ms times 0.5 gives 500 ms, and -1001 ms gives -500 ms.
    return TimeDelta(TimeSpan::FromMilliseconds(std::trunc(milliseconds)));
}

std::string TimeDelta::ToString() const {
    return Format("({0})", MsLong());
}

std::string TimeDelta::Pretty() const {
    // Days are folded into the hours: 1 day and 2 hours show as 26.
    return Format("{0:D2}:{1:D2}:{2:D2}", Span.Days() * 24 + Span.Hours(), Span.Minutes(), Span.Seconds());
}

std::string TimeDelta::PrettyWithDays() const {
    return Format("{0:D1}:{1:D2}:{2:D2}:{3:D2}", Span.Days(), Span.Hours(), Span.Minutes(), Span.Seconds());
}

std::string TimeDelta::PrettyAuto() const {
    return Span.Days() < 1 ? Pretty() : PrettyWithDays();
}

std::string TimeDelta::ToComplexString(TimeDelta delta) {
    const TimeSpan span = delta.Span;
    if (delta.IsZero()) return "0s";
    std::vector<std::string> parts;
    // Parts that are zero are left out: 93,604,500 ms have no minutes and become "1d 2h 4.5s".
    if (span.Days() > 0) parts.push_back(Format("{0}d", span.Days()));
    if (span.Hours() > 0) parts.push_back(Format("{0}h", span.Hours()));
    if (span.Minutes() > 0) parts.push_back(Format("{0}m", span.Minutes()));
    const float seconds =
        static_cast<float>(span.Seconds()) + static_cast<float>(span.Milliseconds()) * 0.001f;
    if (seconds > 0) parts.push_back(Runtime::NumberText(seconds, 7) + "s");
    return Runtime::Join(" ", parts);
}

std::string TimeDelta::ToSecondsString(TimeDelta delta) {
    return Runtime::NumberText(delta.Span.TotalSeconds(), 15) + "s";
}

bool TimeDelta::TryParse(std::string_view text, TimeDelta& result) {
    result = Zero();
    if (text.empty()) return false;
    std::array<float, 4> parts;
    for (size_t i = 0; i < parts.size(); ++i) {
        // "dhms" follows the parameter order of FromValues. A part whose letter is absent counts
        // as zero, but a letter without a readable number before it fails the whole text.
        if (!TryExtractTimeDeltaPart(text, "dhms"[i], parts[i])) return false;
    }
    try {
        // Assigned only once the conversion has succeeded, so a throw leaves zero in the result.
        result = FromValues(parts[0], parts[1], parts[2], parts[3]);
        return true;
    } catch (const Runtime::Exception&) {  // no time span is that long
        return false;
    }
}

bool TimeDelta::TryExtractTimeDeltaPart(std::string_view text, char suffix, float& value) {
    value = 0;
    const size_t end = text.find(suffix);
    if (end == std::string_view::npos) return true;
    constexpr std::string_view digitsAndPunctuation = "0123456789.,-()!\"#%&'*/:;?@[\\]_{}";
    // Without a match, npos + 1 wraps to 0, the start of the text. In "1d 2h 4.5s" the search back
    // from "s" stops at the blank at index 5, and "4.5" is read.
    const size_t start = text.substr(0, end).find_last_not_of(digitsAndPunctuation) + 1;
    const std::optional<float> number = Runtime::ParseLenient<float>(text.substr(start, end - start));
    value = number.value_or(0);
    return number.has_value();
}

void TimeDelta::Load(const Engine::XmlNode& node) {
    int64_t milliseconds;
    // The attribute must hold an integer here: text in the form with unit letters, which the
    // general reader accepts, leaves zero.
    const bool isNumber = TryGetAttrValue(node, "time", milliseconds);
    *this = isNumber ? GetAttrValue(node, "time", Zero()) : Zero();  // not every number is a duration
}

// The present value goes in as the fallback.
void TimeDelta::Load(std::string_view name, const Engine::XmlNode& node) {
    *this = GetAttrValue(node, name, *this);
}

void TimeDelta::Save(Engine::XmlNode elem) const {
    AddAttrValue(elem, "time", MsLong());
}

}  // namespace QL
