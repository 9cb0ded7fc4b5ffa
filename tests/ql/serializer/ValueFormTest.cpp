/*
 * Checks how single values are turned from text into objects and back, by type and format. The
 * first test runs a table of cases through the forms of the shared cache, while the second
 * compares that cache with one that has its own form for an enumeration. Failures show up in two
 * places: UnreadableValues collects texts in the first test, and the log record holds enumeration
 * errors in the second.
 */
#include <doctest/doctest.h>

#include "SampleConfig.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"

using namespace QL;

namespace {

// The values leave gaps, so 99 in the table below has no name and is written back as a number.
enum class Grade : int32_t { Unknown = -1, Normal = 0, SuperHard = 2 };
enum class Trigger : int32_t { None = 0, Meta = 1, Lost = 2 };
DESCRIBE_ENUM(Grade, "Test.Grade", Unknown, Normal, SuperHard)
DESCRIBE_FLAGS(Trigger, "Test.Trigger", None, Meta, Lost)

}  // namespace

TEST_CASE("values are read leniently and written in one form") {
    const ConfigLog log;
    // Written is what Serialize yields after Read was parsed, both with the same Format. For
    // example, 123456789 ms comes back as 123456792, the nearest number a 32-bit float can hold.
    const struct {
        const char *Type, *Format, *Read, *Written;
        // Set where the text must be reported. A fallback result alone does not imply it: 'abc' as
        // a Double gives 0 and the date 1899-12-31 gives an empty text, both without a report.
        bool IsUnreadable = false;
    } cases[] = {
        {"System.Boolean", "", "TRUE", "true"},
        {"System.Boolean", "", " false ", "false"},
        {"System.Boolean", "", "1", "false", true},
        {"System.Int32", "", "1,000", "1000"},
        {"System.Int32", "", "(5)", "-5"},
        {"System.Int32", "", "5-", "-5"},
        {"System.Int32", "", "1e3", "1000"},
        {"System.Int32", "", "12.5", "0", true},
        {"System.Int32", "", "abc", "0", true},
        {"System.UInt32", "", "4294967296", "0", true},
        {"System.UInt64", "", "-1", "0", true},
        {"System.Int64", "", "-9000000000", "-9000000000"},
        {"System.Single", "", "1.005", "1"},
        {"System.Single", "", "2.675", "2.67"},
        {"System.Single", "", "0.125", "0.12"},
        {"System.Single", "", "0.1", "0.1"},
        {"System.Single", "3", "3.14159", "3.142"},
        {"System.Single", "cmplx", "3.14159", "3.14"},
        {"System.Single", "-1", "3.14159", "3.14"},
        {"System.Double", "", "0.125", "0.125"},
        {"System.Double", "", "abc", "0"},
        {"System.DateTime", "", "2024-05-01 13-45", "2024-05-01 13-45"},
        {"System.DateTime", "yyyy", "2024-05-01", "2024"},
        {"System.DateTime", "", "2024-05-01 13:45", "", true},
        {"System.DateTime", "", "1899-12-31", ""},
        {"QL.Utils.TimeDelta", "", "90", "90"},
        {"QL.Utils.TimeDelta", "ms", "2500", "2500"},
        {"QL.Utils.TimeDelta", "ms", "123456789", "123456792"},
        {"QL.Utils.TimeDelta", "min", "1.5", "1.5"},
        {"QL.Utils.TimeDelta", "hr", "0.333", "0.33"},
        {"QL.Utils.TimeDelta", "sec", "abc", "0", true},
        {"QL.Utils.TimeDelta", "hr", "1e30", "0", true},
        {"QL.Utils.TimeDelta", "cmplx", "1d 2h", "1d 2h"},
        {"QL.Utils.TimeDelta", "cmplx", "2 days", "0s", true},
        {"QL.Utils.TimeDelta", "cmplx", "36500d", "36500d"},
        {"QL.Utils.TimeDelta", "cmplx", "9999999d", "0s", true},
        {"QL.Utils.TimeDelta", "cmplx", "-9999999d", "0s", true},
        {"QL.Utils.TimeDelta", "cmplx_s", "1m 30s", "90s"},
        {"System.Type", "", "Test.SampleConfig", "Test.SampleConfig"},
        {"Test.Grade", "", "SuperHard", "SuperHard"},
        {"Test.Grade", "", "99", "99"},
        {"Test.Trigger", "", "Meta, Lost", "Meta, Lost"},
    };
    for (const auto& [name, format, read, written, isUnreadable] : cases) {
        CAPTURE(name);
        CAPTURE(format);
        CAPTURE(read);
        const Runtime::TypeInfo& type = *Runtime::TypeInfo::Find(name);
        const ValueForm& form = *Cache()->GetValueForm(type);
        const std::shared_ptr<void> value = type.Create();
        // Must exist before Parse runs in order to collect its text, and a new one for each case
        // keeps earlier texts out.
        const UnreadableValues unreadable;
        // Parse succeeds even for unreadable text, so its result cannot tell a fallback from a
        // real value.
        CHECK(form.Parse(read, format, value.get()));
        CHECK(form.Serialize(value.get(), format) == written);
        CHECK(unreadable.Texts == (isUnreadable ? Texts{read} : Texts()));
    }
}

TEST_CASE("names of enumerations are exact, unless the program reads them with their factory") {
    ConfigLog log;
    const ReflectionCache own({FactoryForm(EnumFactory<Grade, Grade::Unknown>(), EnumNames::LowerCase)});
    // Drops whatever building this second cache has logged, so that the checks below see only
    // messages from reading.
    log.Take();
    const auto read = [](const ReflectionCache& cache, const char* text) {
        const ValueForm& form = *cache.GetValueForm(Runtime::TypeOf<Grade>());
        // Starts from a value that no failed read should leave behind: a result of Normal or
        // unknown proves that Parse has overwritten it.
        Grade grade = Grade::SuperHard;
        form.Parse(text, "", &grade);
        return form.Serialize(&grade, "");
    };
    CHECK(read(own, "SUPERHARD") == "superhard");
    CHECK(log.Take().empty());
    // With the factory an unknown name becomes Unknown, written in lower case. The shared cache
    // falls back to Normal instead.
    CHECK(read(own, "Mild") == "unknown");
    CHECK(read(*Cache(), "superhard") == "Normal");
    // This number is 2 to the power of 32, which would wrap to 0 in 32 bits and also give Normal.
    // Only the logged exception tells the refusal from a wrap.
    CHECK(read(*Cache(), "4294967296") == "Normal");
    CHECK(log.Take() == Texts{"Exception: EnumParseException: Failed to convert 'Mild' to Grade",
                              "Exception: EnumParseException: Failed to convert 'superhard' to Grade",
                              "Exception: EnumParseException: Failed to convert '4294967296' to Grade"});
}
