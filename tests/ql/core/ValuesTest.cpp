/*
 * Checks the small value types and helpers: parsing and ordering of versions, turning text into
 * enumerations and back, guarded calls, collection helpers, storages and exception texts. Most
 * tests are tables or short sequences around the edges, such as empty, duplicate, overflowing or
 * missing input. Where a failure is reported through the log instead of being thrown, the test
 * empties the log after each step, so that an entry belongs to the step just made.
 */
#include <doctest/doctest.h>

#include "ql/core/Collections.h"
#include "ql/core/EnumFactory.h"
#include "ql/core/Exceptions.h"
#include "ql/core/InMemoryStorage.h"
#include "ql/core/SafeCallWrapper.h"
#include "runtime/Describe.h"
#include "support/LogRecorder.h"

using namespace QL;

namespace {

// The gap at 2 and the negative default matter below, for numbers without a member and for the
// order of the names.
enum class Mode : int32_t { Unknown = -1, Cdn = 0, Local = 1, Both = 3 };
enum class Legacy : int32_t { Old, New, Forgotten };
DESCRIBE_ENUM(Mode, "Test.Mode", Unknown, Cdn, Local, Both)
DESCRIBE_ENUM(Legacy, "Test.Legacy", Old, New, Forgotten)

enum class Twins : int32_t { First, Second };
DESCRIBE_ENUM(Twins, "Test.Twins", First, Second)

using ModeFactory = EnumFactory<Mode, Mode::Unknown>;

}  // namespace

TEST_CASE("a version is read from three or four numbers") {
    // The first three parts must be numbers that fit, or there is no version. The fourth is
    // lenient: if it is unreadable or a fifth part follows, it becomes 0, so "1.2.3.4.5" loses its
    // 4 as well.
    const std::pair<const char*, const char*> cases[] = {
        {"1.2.3", "1.2.3.0"},
        {"1.2.3.4", "1.2.3.4"},
        {"1.2.3.x", "1.2.3.0"},
        {"1.2.3.4.5", "1.2.3.0"},
        {" 1.+2.3", "1.2.3.0"},
        {"1.2", ""},
        {"", ""},
        {"1..3", ""},
        {"1.2.99999999999", ""},
    };
    for (const auto& [text, version] : cases) {
        CAPTURE(text);
        const std::optional<VersionInfo> parsed = VersionInfo::FromString(text);
        CHECK((parsed ? parsed->ClientVerString() : "") == version);
    }
}

TEST_CASE("versions are ordered by their unique number") {
    const VersionInfo version(1, 2, 3, 4);
    CHECK(version.ClientUniqueVer() == 102003004);
    CHECK(VersionInfo::FromUniqueVersion(102003004) == version);
    CHECK(version.ToUniqueVersion(true, true, false, false) == 102000000);
    CHECK(version.ClientShortVerString() == "1.2.3");
    CHECK(VersionInfo(1, 10, 0, 0) > VersionInfo(1, 9, 9, 0));
    // 21.48 would be 2148000000, which is above the signed maximum of 2147483647. It wraps to a
    // negative number and so sorts below 1.2.3.4.
    CHECK(VersionInfo(21, 48, 0, 0) < version);  // the number has 32 bits
    CHECK(VersionInfo(1, 2, 3, 0) != version);
}

TEST_CASE("text becomes an enumeration's value, or the default and a logged exception") {
    LogRecorder log;
    // Names separated by commas are combined bit by bit, so "Local,Both" is 1 | 3 = 3. A single
    // number is taken even if no member has it, as 7 shows.
    const std::pair<const char*, int> cases[] = {
        {"Local", 1}, {"lOCAL", 1}, {" cdn , Local ", 1}, {"7", 7}, {" -1 ", -1}, {"Local,Both", 3},
    };
    for (const auto& [text, value] : cases) {
        CAPTURE(text);
        Mode mode = {};
        CHECK(ModeFactory::TryParse(text, mode));
        CHECK(static_cast<int>(mode) == value);
    }
    CHECK(log.Take().empty());
    // Numbers are allowed only alone, so "1,2" fails, as does the empty part after a comma. The
    // last text is 2 to the power of 32 and does not fit the underlying type.
    for (const char* text : {"", "  ", "None", "Local,", "1,2", "4294967296"}) {
        CAPTURE(text);
        CHECK(ModeFactory::Parse(text) == Mode::Unknown);
        CHECK(log.Take() ==
              Texts{"Exception: EnumParseException: Failed to convert '" + std::string(text) + "' to Mode"});
    }
    CHECK(ConvertToString(Mode::Both) == "Both");
    CHECK(ConvertToString(static_cast<Mode>(7)) == "7");
    // The names are sorted by value read as unsigned, which puts Unknown with its -1 at the end.
    CHECK(ModeFactory::GetNames() == std::vector<std::string>{"Cdn", "Local", "Both", "Unknown"});
}

TEST_CASE("stored names may differ from the members' own") {
    LogRecorder log;
    ProjectContext context = *ProjectContextResolver::Find();
    // Forgotten is left out on purpose, so there are two stored names for three members.
    context.EnumSettings.LegacyEnums[typeid(Legacy)] = {{"Old", "ancient"}, {"New", "recent"}};
    context.EnumSettings.LegacyEnums[typeid(Twins)] = {{"First", "twin"}, {"Second", "twin"}};
    ProjectContextResolver::Use(context);

    // When two members share a stored name, the later one wins.
    CHECK(EnumFactory<Twins>::Parse("twin") == Twins::Second);
    CHECK(ConvertToString(Legacy::Old) == "ancient");
    CHECK(log.Take().size() == 2);  // the count and the member without a name
    // A member without a stored name falls back to its own, and the complaint is not logged again.
    CHECK(ConvertToString(Legacy::Forgotten) == "Forgotten");
    CHECK(EnumFactory<Legacy>::Parse("recent") == Legacy::New);
    CHECK(EnumFactory<Legacy>::Parse("NEW") == Legacy::New);
    CHECK(log.Take().empty());
    // Stored names must match in case, while the members' own names need not, as "NEW" shows. The
    // failed text gives Old, the member with value 0.
    CHECK(EnumFactory<Legacy>::Parse("RECENT") == Legacy::Old);
    CHECK(log.Take().size() == 1);
}

TEST_CASE("a guarded call hands back the value or the exception") {
    LogRecorder log;
    const auto fail = []() -> int { throw Runtime::FormatException("bad"); };
    CHECK(SafeCallWrapper::Call([] { return 7; }, "Seven").ValueOrDefault() == 7);
    CHECK(SafeCallWrapper::Call([] {}, "Nothing").Success());
    // With an empty name the failure is not logged, only handed back in the result.
    CHECK(SafeCallWrapper::Call(fail, "").ValueOrDefault([] { return 3; }) == 3);
    CHECK(log.Take().empty());
    const Result<int> failed = SafeCallWrapper::Call(fail, "Fail");
    CHECK_FALSE(failed.Success());
    CHECK(failed.Exception->Message() == "bad");
    // The log gets a wrapper that names the call, while the result keeps the original exception.
    CHECK(log.Take() == Texts{"Exception: InvocationException: Failed to call 'Fail'"});
    // A null exception counts as success, so the value is the 0 of an empty int and the fallback 7
    // is not used.
    CHECK(Result<int>(Runtime::ExceptionPtr()).ValueOrDefault(7) == 0);  // nothing failed

    CHECK(InvalidArgumentException::Null("id")->Message() == "Argument 'id' is null.");
    CHECK(InvalidArgumentException::Empty("id", "Load")->Message() == "Argument 'id' is empty for 'Load'.");
}

TEST_CASE("lists and maps answer for what they do not hold") {
    const std::vector<int> list = {1, 2, 3};
    CHECK(GetAtOrDefault(list, -1) == 0);
    CHECK(GetAtOrDefault(list, 3, 9) == 9);
    // An index outside the list is moved to the nearest end: 7 becomes 2 and -4 becomes 0. An
    // empty list has no nearest element, so it throws.
    CHECK(FindByClampIndex(list, 7) == 3);
    CHECK(FindByClampIndex(list, -4) == 1);
    CHECK_THROWS_AS(FindByClampIndex(std::vector<int>(), 0), std::out_of_range);

    Runtime::OrderedMap<std::string, int32_t> map;
    Increment(map, std::string("a"));
    Increment(map, std::string("a"));
    // Increment counts a missing key from 0, so two calls give 2. The key exists by then and the 9
    // is not used.
    CHECK(GetOrCreate(map, std::string("a"), [] { return 9; }) == 2);
    // The first call adds 5 without running the update, and the second raises it to 6.
    AddOrUpdate(map, std::string("b"), [] { return 5; }, [](int32_t& value) { ++value; });
    AddOrUpdate(map, std::string("b"), [] { return 5; }, [](int32_t& value) { ++value; });
    CHECK(map.At("b") == 6);
}

TEST_CASE("the library finds the version and the settings in the application's context") {
    LogRecorder log;
    CHECK(ProjectContextResolver::Version() == VersionInfo(1, 2, 3, 4));
    CHECK(ProjectContextResolver::DeviceStorage()->GetString("none") == "");
    ProjectContextResolver::DeviceStorage()->SetBool("flag", true);
    CHECK(ProjectContextResolver::DeviceStorage()->GetBool("flag"));
    // A value stored as another type is not converted; the caller's default comes back.
    CHECK(ProjectContextResolver::DeviceStorage()->GetFloat("flag", 0.5f) == 0.5f);
}

TEST_CASE("a storage in memory shares nothing with another, or with the device") {
    InMemoryStorage storage;
    storage.SetFloat("volume", 0.5f);
    CHECK(storage.GetFloat("volume") == 0.5f);
    CHECK(storage.GetString("volume", "no text") == "no text");
    CHECK_FALSE(InMemoryStorage().HasKey("volume"));
    CHECK_FALSE(PreferenceStorage().HasKey("volume"));
}

TEST_CASE("lists, sets and maps take what they do not hold yet") {
    Texts list = {"a", "b", "A"};
    CHECK_FALSE(HasDuplicates(list));
    // The match is replaced where it stands, even if that makes a duplicate. The next call finds
    // no "b" any more and appends "c".
    AddOrReplace(list, [](const std::string& text) { return text == "b"; }, std::string("a"));
    AddOrReplace(list, [](const std::string& text) { return text == "b"; }, std::string("c"));
    CHECK(list == Texts{"a", "a", "A", "c"});
    CHECK(HasDuplicates(list));
    // The extra numbers narrow the allowed indices to 1 up to 2, so 7 becomes 2.
    CHECK(FindByClampIndex(list, 7, 1, 2) == "A");

    Runtime::OrderedSet<std::string> set;
    CHECK_FALSE(AddIfNotEmpty(set, ""));
    CHECK(AddIfNotEmpty(set, "a"));
    Runtime::OrderedMap<int, int> map = {{1, 1}};
    // The pair with key 2 is added before the existing key 1 throws. It stays in the map, so a
    // failed call can leave part of its work behind.
    CHECK_THROWS(AddRange(map, {{2, 2}, {1, 5}}));
    CHECK(map.Count() == 2);
}

TEST_CASE("a foreign failure keeps the stack that it came with") {
    const std::string text = WrapperException::Wrap("broken", "at Somewhere")->ToString();
    CHECK(text.starts_with("WrapperException: broken"));
    CHECK(text.find("at Somewhere") != std::string::npos);
}
