/*
 * Turns calendar fields, clock texts and Unix times into one count of ticks and back, and does
 * checked arithmetic on lengths of time. Fields::Of splits a moment for writing, and Fields::Ticks
 * checks the parts that the constructor or ReadPattern has gathered and joins them again. Texts
 * pass through a Reader that eats its input from the front, so a parser's steps must follow the
 * order of the text and end with a test that nothing is left. Changes of clock go through Shift,
 * which stays within the calendar, while the operators throw. DateTime::LocalOffset is the
 * changeable state that these conversions share.
 */
#include "runtime/DateTime.h"

#include <algorithm>
#include <cmath>

#include "runtime/Exception.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Runtime {

namespace {

constexpr int64_t TicksPerMinute = 60 * TimeSpan::TicksPerSecond;
constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
// The days from the calendar's first day to 1 January 1970, as DaysBeforeYear(1970) counts them:
// 1969 * 365 + 492 - 19 + 4 = 719,162.
constexpr int64_t UnixEpoch = 719'162 * TimeSpan::TicksPerDay;
// A second has ten million ticks, so seven digits hold a fraction exactly. FractionText and
// TakeFraction both pad to this width.
constexpr int FractionDigits = 7;
constexpr const char* OutsideCalendar = "The moment lies outside the calendar";
constexpr const char* TooLong = "The length of time is too large";
constexpr std::string_view GeneralPattern = "MM/dd/yyyy HH:mm:ss";
// The point and the run of F belong together: ToString drops the point when the fraction is zero,
// and ReadPattern lets both be absent. The T is no pattern letter and stands for itself.
constexpr std::string_view IsoPattern = "yyyy-MM-ddTHH:mm:ss.FFFFFFF";

// The first three letters differ for every month, so "MMM" is cut from this same table for both
// writing and reading.
constexpr std::string_view MonthNames[] = {"January",   "February", "March",    "April",
                                           "May",       "June",     "July",     "August",
                                           "September", "October",  "November", "December"};

// Rounds down for a positive divisor, where plain division rounds towards zero: -1 / 10'000 is 0
// with a remainder of -1, which makes the result -1.
int64_t FloorDivide(int64_t value, int64_t divisor) {
    return value / divisor - (value % divisor < 0);
}

// 1900 is no leap year, as it divides by 100 but not by 400; 2000 is one.
bool IsLeapYear(int year) {
    return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
}

// The month must be 1 to 12, for the index is not checked here. The leap day counts from March on:
// March 2024 gives 59 + 1 = 60.
int DaysBeforeMonth(int year, int month) {
    constexpr int days[] = {0, 31, 59, 90, 120, 151, 181, 212, 243, 273, 304, 334, 365};
    return days[month - 1] + (month > 2 && IsLeapYear(year));
}

// Counts the leap days of the finished years only. Year 1 gives 0, so the calendar's first day is
// day 0.
int DaysBeforeYear(int year) {
    const int past = year - 1;
    return past * 365 + past / 4 - past / 100 + past / 400;
}

/// The fields of a moment, as clocks and texts show them.
struct Fields {
    // Parts that a pattern does not mention keep these values: a text read with "HH:mm" lands on
    // the first day of year 1.
    int Year = 1, Month = 1, Day = 1, Hour = 0, Minute = 0, Second = 0;
    int Fraction = 0;  // in ticks
    // Only ReadPattern sets this, and Ticks() does not look at it, so it has to be worked into
    // Hour before the fields are joined.
    bool Afternoon = false;

    static Fields Of(DateTime moment) {
        Fields fields;
        const int days = static_cast<int>(moment.Ticks / TimeSpan::TicksPerDay);
        // 400 years have 146'097 days. Day 365 shows the correction: 365 * 400 / 146'097 is 0, so
        // the guess is year 1, but DaysBeforeYear(2) is 365 as well and moves it on to year 2.
        fields.Year = static_cast<int>(days * int64_t{400} / 146'097) + 1;  // right, or one too early
        if (DaysBeforeYear(fields.Year + 1) <= days) ++fields.Year;
        // Counted from 0 within the year. The loop stops at the last month that has begun by then:
        // day 59 is 1 March in 2023 but 29 February in 2024.
        const int day = days - DaysBeforeYear(fields.Year);
        while (fields.Month < 12 && DaysBeforeMonth(fields.Year, fields.Month + 1) <= day) ++fields.Month;
        fields.Day = day - DaysBeforeMonth(fields.Year, fields.Month) + 1;
        const int64_t time = moment.Ticks % TimeSpan::TicksPerDay;
        fields.Hour = static_cast<int>(time / TicksPerHour);
        fields.Minute = static_cast<int>(time / TicksPerMinute % 60);
        fields.Second = static_cast<int>(time / TimeSpan::TicksPerSecond % 60);
        fields.Fraction = static_cast<int>(time % TimeSpan::TicksPerSecond);
        return fields;
    }

    /// Nothing for a date that no calendar has.
    std::optional<int64_t> Ticks() const {
        // The year and the month are checked first because DaysBeforeMonth uses the month as an
        // index without looking at it.
        if (Year < 1 || Year > 9999 || Month < 1 || Month > 12 || Day < 1) return std::nullopt;
        // The distance between two month starts includes the leap day: February has 60 - 31 = 29
        // days in 2024. December has no following month in the same year, hence its fixed length.
        const int monthLength =
            Month == 12 ? 31 : DaysBeforeMonth(Year, Month + 1) - DaysBeforeMonth(Year, Month);
        if (Day > monthLength || Hour < 0 || Hour > 23 || Minute < 0 || Minute > 59 || Second < 0 ||
            Second > 59) {
            return std::nullopt;
        }
        const int64_t days = DaysBeforeYear(Year) + DaysBeforeMonth(Year, Month) + Day - 1;
        // Fraction is added unchecked. It stays below a second because TakeFraction yields exactly
        // seven digits and the constructor leaves it at 0.
        return days * TimeSpan::TicksPerDay + Hour * TicksPerHour + Minute * TicksPerMinute +
               Second * TimeSpan::TicksPerSecond + Fraction;
    }
};

/// Cuts the run of equal characters off the pattern's front.
std::string_view TakeRun(std::string_view& pattern) {
    // The pattern must not be empty, since its first character is read. "yyyy-MM" gives "yyyy" and
    // leaves "-MM"; with no other character to find, the whole pattern is the run.
    const std::string_view run = pattern.substr(0, pattern.find_first_not_of(pattern[0]));
    pattern.remove_prefix(run.size());
    return run;
}

std::string Padded(int64_t value, size_t digits) {
    return WriteInteger(value, digits > 1 ? "D" + std::to_string(digits) : "");
}

/// Ticks below a second as a fraction of the given length; `tidy` leaves out the zeros at its end.
std::string FractionText(int64_t ticks, size_t digits, bool tidy) {
    // Padding comes before cutting because leading zeros carry the value: 50'000 ticks are
    // "0050000". The cut does not round, so 9'999'999 ticks in three digits stay "999" and never
    // spill into the next second.
    std::string text = Padded(ticks, FractionDigits);
    text.resize(std::min<size_t>(digits, FractionDigits));
    // With nothing but zeros the search gives npos, and npos + 1 is 0, so the whole text goes. The
    // F case of DateTime::ToString relies on that empty result.
    if (tidy) text.erase(text.find_last_not_of('0') + 1);
    return text;
}

/// Takes what it reads from the front of a text.
class Reader {
public:
    // Only a view is kept, so the text must outlive the reader.
    explicit Reader(std::string_view text) : _text(text) {}

    bool IsAtEnd() const { return _text.empty(); }
    std::string_view Rest() const { return _text; }
    // A mismatch consumes nothing, so callers can try one alternative after another.
    bool Take(std::string_view expected) {
        if (!_text.starts_with(expected)) return false;
        _text.remove_prefix(expected.size());
        return true;
    }
    template <class Number>
    bool TakeNumber(size_t fewest, size_t most, Number& number) {
        // The digits are gone even if they turn out to be too few. Callers therefore give up after
        // a failure instead of trying another form.
        const std::string_view digits = TakeDigits(most);
        if (digits.size() < fewest) return false;
        number = static_cast<Number>(ParseStrictInteger(digits).value_or(0));
        return true;
    }
    // Digits count from the point, so they are filled up on the right: "25" becomes "2500000", or
    // 2'500'000 ticks. No digits at all make 0, which passes only when `fewest` is 0.
    bool TakeFraction(size_t fewest, size_t most, int& ticks) {
        std::string digits(TakeDigits(most));
        if (digits.size() < fewest) return false;
        digits.resize(FractionDigits, '0');
        ticks = static_cast<int>(*ParseStrictInteger(digits));
        return true;
    }

private:
    std::string_view TakeDigits(size_t most) {
        // The search gives npos when the digits reach the end of the text, and the size then wins.
        // The limit `most` parts fields that touch, as in "20240217" read with "yyyyMMdd".
        const size_t count = std::min({_text.find_first_not_of("0123456789"), most, _text.size()});
        const std::string_view digits = _text.substr(0, count);
        _text.remove_prefix(count);
        return digits;
    }

    std::string_view _text;
};

// Case matters. After a failure `month` is 13, so the result must be checked before the month is
// used. A `letters` of npos compares the full name.
bool ReadMonthName(Reader& reader, size_t letters, int& month) {
    for (month = 1; month <= 12; ++month) {
        if (reader.Take(MonthNames[month - 1].substr(0, letters))) return true;
    }
    return false;
}

// Stops when the pattern is used up and leaves the remaining text in the reader: ParseExact
// refuses such a rest, while the ISO readers go on to the zone there.
std::optional<DateTime> ReadPattern(Reader& reader, std::string_view pattern) {
    Fields fields;
    bool halfDays = false;
    while (!pattern.empty()) {
        const std::string_view run = TakeRun(pattern);
        // A single letter accepts one or two digits, so "M" reads both "2" and "02"; a double
        // letter insists on two.
        const size_t length = run.size(), least = std::min<size_t>(length, 2);
        bool read = true;
        switch (run[0]) {
            case 'y':
                read = reader.TakeNumber(length, length, fields.Year);
                // Two-digit years fall between 1950 and 2049: 49 becomes 2049 and 50 becomes 1950.
                if (length <= 2) fields.Year += fields.Year < 50 ? 2000 : 1900;
                break;
            case 'M':
                read = length > 2 ? ReadMonthName(reader, length == 3 ? 3 : std::string::npos, fields.Month)
                                  : reader.TakeNumber(least, 2, fields.Month);
                break;
            case 'd':
                read = reader.TakeNumber(least, 2, fields.Day);
                break;
            case 'h':
                halfDays = true;
                [[fallthrough]];
            case 'H':
                read = reader.TakeNumber(least, 2, fields.Hour);
                break;
            case 'm':
                read = reader.TakeNumber(least, 2, fields.Minute);
                break;
            case 's':
                read = reader.TakeNumber(least, 2, fields.Second);
                break;
            case 'f':
                read = reader.TakeFraction(length, length, fields.Fraction);
                break;
            case 'F':
                // Up to `length` digits, or none, where "f" demands exactly its length.
                read = reader.TakeFraction(0, length, fields.Fraction);
                break;
            case 't':
                fields.Afternoon = reader.Take("PM");
                read = fields.Afternoon || reader.Take("AM");
                break;
            default:
                // A point before an optional fraction is optional with it.
                read = reader.Take(run) || (run == "." && pattern.starts_with('F'));
        }
        if (!read) return std::nullopt;
    }
    // Waits for the end of the loop because "tt" may stand before or after the hour. 12 AM becomes
    // 0, 12 PM stays 12 and 3 PM becomes 15; without a marker the hour counts as morning.
    if (halfDays && (fields.Hour < 1 || fields.Hour > 12)) return std::nullopt;
    if (halfDays) fields.Hour = fields.Hour % 12 + (fields.Afternoon ? 12 : 0);
    // The fields were read one by one, so a date such as 30 February is only caught here. The
    // moment gets no kind; the callers that know the clock add it.
    const std::optional<int64_t> ticks = fields.Ticks();
    return ticks ? std::optional(DateTime(*ticks)) : std::nullopt;
}

/// "Z", "+03:00" or nothing, at the end of a text.
struct Zone {
    // Tells a text without a zone from one that states an offset of zero.
    bool Given = false;
    TimeSpan Offset;
};
// An empty result means a malformed zone, while a missing one gives a Zone that is not Given.
// Callers must keep the two apart.
std::optional<Zone> ReadZone(Reader& reader) {
    if (reader.IsAtEnd()) return Zone();
    if (reader.Take("Z")) return reader.IsAtEnd() ? std::optional(Zone{true, {}}) : std::nullopt;
    const bool west = reader.Take("-");
    int hours = 0, minutes = 0;
    if (!west && !reader.Take("+")) return std::nullopt;
    if (!reader.TakeNumber(2, 2, hours)) return std::nullopt;
    // The result is ignored on purpose: "+0300" reads the same as "+03:00".
    reader.Take(":");
    if (!reader.TakeNumber(2, 2, minutes) || !reader.IsAtEnd() || hours > 14 || minutes > 59)
        return std::nullopt;
    // The sign covers hours and minutes together: "-03:30" is minus 210 minutes.
    const int64_t offset = hours * TicksPerHour + minutes * TicksPerMinute;
    return Zone{true, TimeSpan(west ? -offset : offset)};
}

/// A moment on another clock. The first and the last moment stand for "never": they may not leave the
/// calendar.
DateTime Shift(DateTime moment, TimeSpan distance, DateTimeKind kind) {
    // Tick 0 moved three hours back stays tick 0, where operator- would throw.
    return DateTime(
        std::clamp(moment.Ticks + distance.Ticks, DateTime::MinValue().Ticks, DateTime::MaxValue().Ticks),
        kind);
}

TimeSpan FromUnits(double value, double millisecondsPerUnit) {
    if (std::isnan(value)) throw ArgumentException("A length of time cannot be made from NaN");
    // Adding half a unit before cutting rounds halves away from zero: 2.5 milliseconds become 3,
    // and -2.5 become -3.
    const double milliseconds = std::trunc(value * millisecondsPerUnit + (value < 0 ? -0.5 : 0.5));
    constexpr int64_t most = INT64_MAX / TimeSpan::TicksPerMillisecond;
    // Has to come before the cast, for converting a double that does not fit is undefined. The
    // negated comparison turns away infinities too.
    if (!(std::abs(milliseconds) <= static_cast<double>(most))) throw OverflowException(TooLong);
    return TimeSpan(static_cast<int64_t>(milliseconds) * TimeSpan::TicksPerMillisecond);
}

}  // namespace

TimeSpan::TimeSpan(int days, int hours, int minutes, int seconds, int milliseconds) {
    // Widening the days first keeps this sum in 64 bits for any arguments; only the step to ticks
    // can overflow. Parts may exceed their usual range or differ in sign: 1 hour and -30 minutes
    // make 30 minutes.
    const int64_t total = ((int64_t{days} * 24 + hours) * 60 + minutes) * 60 + seconds;
    int64_t ticks = 0;
    if (__builtin_mul_overflow(total, TicksPerSecond, &ticks) ||
        __builtin_add_overflow(ticks, milliseconds * TicksPerMillisecond, &Ticks)) {
        throw OverflowException(TooLong);
    }
}

TimeSpan TimeSpan::FromDays(double days) {
    return FromUnits(days, 86'400'000);
}
TimeSpan TimeSpan::FromHours(double hours) {
    return FromUnits(hours, 3'600'000);
}
TimeSpan TimeSpan::FromMinutes(double minutes) {
    return FromUnits(minutes, 60'000);
}
TimeSpan TimeSpan::FromSeconds(double seconds) {
    return FromUnits(seconds, 1'000);
}
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    return FromUnits(milliseconds, 1);
}

// Division and remainder both cut towards zero, so the parts of a negative span are negative or
// zero: -90 minutes give -1 hour and -30 minutes. The longest span has 10'675'199 days, which fits
// an int.
int TimeSpan::Days() const {
    return static_cast<int>(Ticks / TicksPerDay);
}
int TimeSpan::Hours() const {
    return static_cast<int>(Ticks / TicksPerHour % 24);
}
int TimeSpan::Minutes() const {
    return static_cast<int>(Ticks / TicksPerMinute % 60);
}
int TimeSpan::Seconds() const {
    return static_cast<int>(Ticks / TicksPerSecond % 60);
}
int TimeSpan::Milliseconds() const {
    return static_cast<int>(Ticks / TicksPerMillisecond % 1000);
}

double TimeSpan::TotalDays() const {
    // The conversion comes before the division to keep the fraction. Very long spans lose single
    // ticks, as a double holds only 53 significant bits.
    return static_cast<double>(Ticks) / TicksPerDay;
}
double TimeSpan::TotalHours() const {
    return static_cast<double>(Ticks) / TicksPerHour;
}
double TimeSpan::TotalMinutes() const {
    return static_cast<double>(Ticks) / TicksPerMinute;
}
double TimeSpan::TotalSeconds() const {
    return static_cast<double>(Ticks) / TicksPerSecond;
}
double TimeSpan::TotalMilliseconds() const {
    return static_cast<double>(Ticks) / TicksPerMillisecond;
}

TimeSpan TimeSpan::operator-() const {
    // Runs through the checked subtraction, so negating MinValue() throws.
    return TimeSpan() - *this;
}

TimeSpan TimeSpan::operator+(TimeSpan other) const {
    TimeSpan sum;
    if (__builtin_add_overflow(Ticks, other.Ticks, &sum.Ticks)) throw OverflowException(TooLong);
    return sum;
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
    TimeSpan difference;
    if (__builtin_sub_overflow(Ticks, other.Ticks, &difference.Ticks)) {
        throw OverflowException(TooLong);
    }
    return difference;
}

std::string TimeSpan::ToString() const {
    // The sign comes from the ticks because every whole part may be zero: -5'000'000 ticks are
    // "-00:00:00.5000000". The parts are made positive one by one, since MinValue() as a whole has
    // no positive counterpart.
    std::string text = Ticks < 0 ? "-" : "";
    if (Days() != 0) text += std::to_string(std::abs(Days())) + '.';
    text += Format("{0:D2}:{1:D2}:{2:D2}", std::abs(Hours()), std::abs(Minutes()), std::abs(Seconds()));
    const int64_t fraction = std::abs(Ticks % TicksPerSecond);
    return fraction ? text + '.' + FractionText(fraction, FractionDigits, false) : text;
}

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
    Reader reader(Trim(text));
    const bool negative = reader.Take("-");
    // The first number's meaning depends on what follows: "7" is seven days, "7:30" seven hours
    // and a half, "7.12:30" seven days and twelve and a half hours.
    int64_t first = 0, days = 0, hours = 0;
    int minutes = 0, seconds = 0, fraction = 0;
    constexpr size_t longest = 8;  // digits of the largest number of days
    if (!reader.TakeNumber(1, longest, first)) return std::nullopt;
    if (reader.IsAtEnd()) {
        days = first;
    } else {
        hours = first;
        if (reader.Take(".")) {
            days = first;
            if (!reader.TakeNumber(1, 2, hours)) return std::nullopt;
        }
        if (!reader.Take(":") || !reader.TakeNumber(1, 2, minutes)) return std::nullopt;
        if (reader.Take(":") && !reader.TakeNumber(1, 2, seconds)) return std::nullopt;
        if (reader.Take(".") && !reader.TakeFraction(1, FractionDigits, fraction)) return std::nullopt;
        // Hours stop at 23 even without days, so "24:00" is refused; one day is "1" or "1.00:00".
        if (!reader.IsAtEnd() || hours > 23 || minutes > 59 || seconds > 59) return std::nullopt;
    }
    // Summed below zero, where there is room for one tick more.
    const int64_t clock =
        -(hours * TicksPerHour + minutes * TicksPerMinute + seconds * TicksPerSecond + fraction);
    int64_t ticks = 0;
    if (__builtin_mul_overflow(-days, TicksPerDay, &ticks) || __builtin_add_overflow(ticks, clock, &ticks)) {
        return std::nullopt;
    }
    // Turns the negative sum round for a text without a minus. "-10675199.02:48:05.4775808" is
    // MinValue(), while the same digits without the minus are one tick too many and give nothing.
    if (!negative && __builtin_sub_overflow(0, ticks, &ticks)) return std::nullopt;
    return TimeSpan(ticks);
}

// Zero until it is set, so local time and UTC agree before that.
TimeSpan DateTime::LocalOffset;

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond,
                   DateTimeKind kind)
    : Kind(kind) {
    // Checked apart from the rest because Fields counts its fraction in ticks and does not test
    // it.
    const bool fraction = millisecond >= 0 && millisecond <= 999;
    const std::optional<int64_t> ticks = Fields{year, month, day, hour, minute, second}.Ticks();
    if (!ticks || !fraction) {
        throw ArgumentOutOfRangeException(Format("There is no date {0}-{1}-{2} {3}:{4}:{5}.{6}", year, month,
                                                 day, hour, minute, second, millisecond));
    }
    Ticks = *ticks + millisecond * TimeSpan::TicksPerMillisecond;
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    const DateTime epoch(UnixEpoch, DateTimeKind::Utc);
    int64_t ticks = 0;
    // Guards the step to ticks only; the addition to the epoch then throws if the moment lies
    // outside the calendar.
    if (__builtin_mul_overflow(milliseconds, TimeSpan::TicksPerMillisecond, &ticks)) {
        throw ArgumentOutOfRangeException(OutsideCalendar);
    }
    return epoch + TimeSpan(ticks);
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    int64_t milliseconds = 0;
    if (__builtin_mul_overflow(seconds, 1000, &milliseconds)) {
        throw ArgumentOutOfRangeException(OutsideCalendar);
    }
    return FromUnixMilliseconds(milliseconds);
}

int64_t DateTime::ToUnixSeconds() const {
    // Half a second before 1970 is second -1, not 0. The ticks are counted as they stand, whatever
    // the kind.
    return FloorDivide(Ticks - UnixEpoch, TimeSpan::TicksPerSecond);
}
int64_t DateTime::ToUnixMilliseconds() const {
    return FloorDivide(Ticks - UnixEpoch, TimeSpan::TicksPerMillisecond);
}

int DateTime::Year() const {
    return Fields::Of(*this).Year;
}
int DateTime::Month() const {
    return Fields::Of(*this).Month;
}
int DateTime::Day() const {
    return Fields::Of(*this).Day;
}
int DateTime::Hour() const {
    return TimeOfDay().Hours();
}
int DateTime::Minute() const {
    return TimeOfDay().Minutes();
}
int DateTime::Second() const {
    return TimeOfDay().Seconds();
}
int DateTime::Millisecond() const {
    return TimeOfDay().Milliseconds();
}
int DateTime::DayOfYear() const {
    // The first of January is day 1.
    return static_cast<int>(Ticks / TimeSpan::TicksPerDay) - DaysBeforeYear(Year()) + 1;
}
int DateTime::DayOfWeek() const {
    // Day 0 of the calendar is a Monday, hence the 1. Day 719'162, 1 January 1970, gives 719'163 %
    // 7 = 4, a Thursday.
    return static_cast<int>((Ticks / TimeSpan::TicksPerDay + 1) % 7);
}

DateTime DateTime::operator+(TimeSpan span) const {
    // No moment lies so late that this sum wraps round into the calendar.
    const int64_t ticks = Ticks + span.Ticks;
    if (ticks < 0 || ticks > MaxValue().Ticks) throw ArgumentOutOfRangeException(OutsideCalendar);
    return DateTime(ticks, Kind);
}

DateTime DateTime::operator-(TimeSpan span) const {
    // The longest negative span has no positive twin, but is out of reach either way.
    return *this + TimeSpan(span == TimeSpan::MinValue() ? INT64_MAX : -span.Ticks);
}

DateTime DateTime::ToLocalTime() const {
    // The result is marked Local, so a second call changes nothing.
    return Kind == DateTimeKind::Local ? *this : Shift(*this, LocalOffset, DateTimeKind::Local);
}

DateTime DateTime::ToUniversalTime() const {
    return Kind == DateTimeKind::Utc ? *this : Shift(*this, -LocalOffset, DateTimeKind::Utc);
}

std::string DateTime::ToString(std::string_view pattern) const {
    if (pattern.empty()) pattern = GeneralPattern;
    const Fields fields = Fields::Of(*this);
    std::string text;
    while (!pattern.empty()) {
        const std::string_view run = TakeRun(pattern);
        const size_t length = run.size(), digits = std::min<size_t>(length, 2);
        switch (run[0]) {
            case 'y':
                // Short runs keep the last two digits, so 2024 becomes "24"; longer ones pad the
                // full year, so 987 becomes "0987" under "yyyy".
                text += length > 2 ? Padded(fields.Year, length) : Padded(fields.Year % 100, length);
                break;
            case 'M':
                text += length > 2 ? std::string(MonthNames[fields.Month - 1].substr(
                                         0, length == 3 ? 3 : std::string::npos))
                                   : Padded(fields.Month, length);
                break;
            case 'd':
                text += Padded(fields.Day, digits);
                break;
            case 'H':
                text += Padded(fields.Hour, digits);
                break;
            case 'h':
                // Maps 0 to 12 and 13 to 1, while 12 stays 12.
                text += Padded((fields.Hour + 11) % 12 + 1, digits);
                break;
            case 'm':
                text += Padded(fields.Minute, digits);
                break;
            case 's':
                text += Padded(fields.Second, digits);
                break;
            case 'f':
                text += FractionText(fields.Fraction, length, false);
                break;
            case 'F': {
                const std::string fraction = FractionText(fields.Fraction, length, true);
                // The point was already written as literal text, so it is taken back when no
                // digits follow it.
                if (fraction.empty() && text.ends_with('.')) text.pop_back();
                text += fraction;
                break;
            }
            case 't':
                text += std::string_view(fields.Hour < 12 ? "AM" : "PM").substr(0, length);
                break;
            default:
                // There is no way to quote: a letter handled above cannot stand for itself in a
                // pattern.
                text += run;
        }
    }
    return text;
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view pattern) {
    Reader reader(text);
    const std::optional<DateTime> moment = ReadPattern(reader, pattern);
    return reader.IsAtEnd() ? moment : std::nullopt;
}

std::string DateTime::ToIso8601() const {
    return (Kind == DateTimeKind::Local ? ToUniversalTime() : *this).ToString(IsoPattern) + 'Z';
}

std::optional<DateTime> DateTime::ParseIso8601(std::string_view text) {
    Reader reader(text);
    const std::optional<DateTime> clock = ReadPattern(reader, IsoPattern);
    // The full form fails on a mere date at the missing "T". The text is then read afresh from its
    // start, since the reader has moved.
    if (!clock) return ParseExact(text, "yyyy-MM-dd");
    const std::optional<Zone> zone = ReadZone(reader);
    if (!zone) return std::nullopt;
    // An offset is how far the clock runs ahead of UTC, so it is taken off: 09:30+03:00 is 06:30
    // UTC.
    return zone->Given ? Shift(*clock, -zone->Offset, DateTimeKind::Utc) : *clock;
}

DateTime DateTimeOffset::UtcDateTime() const {
    return Shift(Clock, -Offset, DateTimeKind::Utc);
}

std::string DateTimeOffset::ToIso8601() const {
    // The sign is written on its own because the hours may be 0: an offset of -30 minutes must
    // become "-00:30".
    return Clock.ToString(IsoPattern) + Format("{0}{1:D2}:{2:D2}", Offset < TimeSpan() ? '-' : '+',
                                               std::abs(Offset.Hours()), std::abs(Offset.Minutes()));
}

std::optional<DateTimeOffset> DateTimeOffset::ParseIso8601(std::string_view text) {
    Reader reader(text);
    const std::optional<DateTime> clock = ReadPattern(reader, IsoPattern);
    // A failed clock and a malformed zone both end up empty here. A mere date fails too, as there
    // is no second attempt as in DateTime::ParseIso8601.
    const std::optional<Zone> zone = clock ? ReadZone(reader) : std::nullopt;
    if (!zone) return std::nullopt;
    return DateTimeOffset(*clock, zone->Given ? zone->Offset : DateTime::LocalOffset);
}

}  // namespace Runtime
