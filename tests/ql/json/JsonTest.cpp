/*
 * Pins down the JSON that saves are made of: member order, number and date forms, escapes, type
 * names and error texts. The records at the top are described to the runtime, and the serializer
 * works from those descriptions, with a converter added for LevelName. Most cases compare whole
 * texts, so a change of order or spelling shows up at once. Later cases go below the serializer,
 * to the JsonValue tree and to the look taken at a text before it is read.
 */
#include <doctest/doctest.h>

#include <cmath>

#include "ql/docs/TimeDelta.h"
#include "ql/json/JsonDocument.h"
#include "ql/json/JsonNotes.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "runtime/DateTime.h"
#include "support/LogRecorder.h"

using namespace QL;
using Runtime::DateTime;
using Runtime::OrderedMap;
using Runtime::OrderedSet;

namespace {

// The fixed underlying type makes it legal to hold numbers without a name, such as the 42 used
// below.
enum class Prize : int32_t { Unknown = -1, Candle = 1, BookWorm = 3 };

/// A value whose text is its key in maps and whose JSON is an object.
struct LevelName {
    bool operator==(const LevelName&) const = default;
    // Takes any text, so a map key of this type cannot fail to parse.
    static std::optional<LevelName> Parse(std::string_view text) { return LevelName{std::string(text)}; }
    std::string ToString() const { return Text; }
    std::string Text;
};

// The virtual destructor makes the class polymorphic, so the real class behind a shared_ptr<State>
// can be found when writing and checked with dynamic_cast after reading.
struct State {
    virtual ~State() = default;
    // Writing goes through this getter and reading through SetVersion, so a derived class may
    // write a number other than the one it has stored.
    virtual int GetVersion() const { return Version; }
    void SetVersion(int version) { Version = version; }
    int Version = 0;
};

struct Episode {
    int Level = 0;
    std::shared_ptr<Episode> Next;
};

struct ProgressState : State {
    // Always written as 1, whatever Version holds; a number that is read still lands in Version.
    int GetVersion() const override { return 1; }
    // Hands out Episodes itself and no copy. The map is therefore written twice, and what is read
    // under "Active" ends up in Episodes.
    OrderedMap<std::string, Episode>& GetActive() { return Episodes; }

    std::string Name;
    std::optional<std::string> Room;
    float Share = 0;
    bool IsOpen = false;
    DateTime Unlocked;
    TimeDelta Left;
    OrderedMap<std::string, Episode> Episodes;
    OrderedMap<LevelName, int> Tries;
    OrderedMap<Prize, int> Prizes;
    OrderedSet<Prize> Seen;
    std::vector<double> Scores;
    LevelName Last;
    // Differs from the value in the texts below, so a read that wrongly touched it would show.
    int Hidden = 7;
};

struct SoundState : State {
    bool IsOn = true;
};

// The map knows its values only as State, so the text must name the class of each derived object
// or it could not be made again.
struct Save : IJsonPayload {
    OrderedMap<std::string, std::shared_ptr<State>> States;
};

}  // namespace

template <>
struct std::hash<LevelName> {
    // Hashes exactly what operator== compares, so equal names have equal hashes.
    size_t operator()(const LevelName& name) const { return std::hash<std::string>()(name.Text); }
};

DESCRIBE_ENUM(Prize, "Test.Prize", Unknown, Candle, BookWorm)
static const Runtime::ValueRegistration<LevelName> levelName("Test.LevelName");
DESCRIBE(State, "Test.State") {
    // The name in the text comes from the note and not from the property.
    type.property("Version", &State::GetVersion, &State::SetVersion).note(JsonName{"cfg_ver"});
}
DESCRIBE(Episode, "Test.Episode") {
    type.member("Level", &Episode::Level);
    type.member("Next", &Episode::Next);
}
DESCRIBE(ProgressState, "Test.ProgressState") {
    // Although the base is named first, its members are written after the class's own: "cfg_ver"
    // stands last in the expected text.
    type.base<State>();
    type.member("Name", &ProgressState::Name);
    type.member("Room", &ProgressState::Room);
    type.member("Share", &ProgressState::Share);
    type.member("IsOpen", &ProgressState::IsOpen);
    type.member("Unlocked", &ProgressState::Unlocked);
    type.member("Left", &ProgressState::Left);
    type.member("Episodes", &ProgressState::Episodes);
    type.member("Tries", &ProgressState::Tries);
    type.member("Prizes", &ProgressState::Prizes);
    type.member("Seen", &ProgressState::Seen);
    type.member("Scores", &ProgressState::Scores);
    type.member("Last", &ProgressState::Last);
    type.member("Hidden", &ProgressState::Hidden).note(JsonIgnore{});
    // There is no setter; reading fills the map that the getter returns.
    type.property("Active", &ProgressState::GetActive);
}
DESCRIBE(SoundState, "Test.SoundState") {
    type.base<State>();
    type.member("IsOn", &SoundState::IsOn);
}
DESCRIBE(Save, "Test.Save") {
    type.member("states", &Save::States);
}

namespace {

// Built at the first call and shared by the cases. The converter serves LevelName as a value,
// giving {"level":"Rido,4"}; as a map key the same type is written as its plain text, "Rido,3".
const ObjectJsonSerializer& Serializer() {
    static const ObjectJsonSerializer serializer({
        .Converters = {JsonConverter::Of<LevelName>(
            [](const LevelName& name) { return JsonValue(JsonValue::Object{{"level", name.Text}}); },
            [](const JsonValue& json) { return LevelName{json.GetStr("level").value_or("")}; })},
    });
    return serializer;
}

// Picks values whose written form is easy to get wrong. Room stays unset and must be missing from
// the text.
ProgressState MakeProgress() {
    ProgressState state;
    // Covers characters that need an escape, among them the HTML ones and a control character,
    // next to a Cyrillic letter that is written as it is.
    state.Name = "<Tom & \"Ann's\">\t\x01\\ Ж";
    // Must come out as 0.1; widened to double first, it would show the digits of the rounding
    // error.
    state.Share = 0.1f;
    state.Unlocked = DateTime(2024, 2, 17, 9, 30, 0, 250);
    // One day, one hour, one minute and 1.5 seconds: 86400 + 3600 + 60 + 1.5, written as
    // 1.01:01:01.5.
    state.Left = TimeDelta::FromSec(90061.5f);
    state.Episodes.Set("Rido", {.Level = 3, .Next = std::make_shared<Episode>(Episode{4, {}})});
    state.Tries.Set({"Rido,3"}, 2);
    // The value without a name becomes the text "42" as a key, since JSON keys are strings, but
    // the number 42 within the list of Seen.
    state.Prizes = {{Prize::BookWorm, 5}, {Prize::Candle, 1}, {static_cast<Prize>(42), 1}};
    state.Seen = {Prize::BookWorm, static_cast<Prize>(42)};
    // Real numbers stay recognisable as such: 0 is written as 0.0 and 1e20 as 1E+20.
    state.Scores = {0, 1e20, -2.5};
    state.Last = {"Rido,4"};
    return state;
}

constexpr std::string_view ProgressJson =
    R"({"Name":"\u003cTom \u0026 \u0022Ann\u0027s\u0022\u003e\t\u0001\\ Ж","Share":0.1,"IsOpen":false,)"
    R"("Unlocked":"2024-02-17T09:30:00.25Z","Left":{"Span":"1.01:01:01.5000000"},)"
    R"("Episodes":{"Rido":{"Level":3,"Next":{"Level":4}}},"Tries":{"Rido,3":2},)"
    R"("Prizes":{"BookWorm":5,"Candle":1,"42":1},"Seen":["BookWorm",42],"Scores":[0.0,1E+20,-2.5],)"
    R"("Last":{"level":"Rido,4"},"Active":{"Rido":{"Level":3,"Next":{"Level":4}}},"cfg_ver":1})";

}  // namespace

TEST_CASE("a record is written in the order and form that saves have, and reads back") {
    const std::string json = Serializer().ToJson(MakeProgress());
    CHECK(json == ProgressJson);
    const auto read = Serializer().ToObject<ProgressState>(json);
    // The records have no comparison of their own, so they are compared by writing them again.
    // This also shows that reading Episodes and then Active, the same map, doubles nothing.
    CHECK(Serializer().ToJson(read) == json);
    CHECK(read.Name == MakeProgress().Name);
    CHECK(read.Unlocked.Kind == Runtime::DateTimeKind::Utc);
    CHECK(read.Episodes.At("Rido").Next->Level == 4);
}

TEST_CASE("objects of derived classes carry their class's name") {
    Save save;
    save.States.Set("progress", std::make_shared<ProgressState>());
    save.States.Set("sound", std::make_shared<SoundState>());
    save.States.Set("plain", std::make_shared<State>());
    const std::string json = Serializer().ToJson(save, true);
    CHECK(json.starts_with(R"({"states":{"progress":{"__type":"Test.ProgressState, Orvanta","Name":"",)"));
    // The plain State has exactly the class the map declares, so it carries no type name.
    CHECK(json.ends_with(
        R"("sound":{"__type":"Test.SoundState, Orvanta","IsOn":true,"cfg_ver":0},"plain":{"cfg_ver":0}}})"));

    Save read;
    CHECK(Serializer().TryParse(json, read));
    CHECK(dynamic_cast<ProgressState*>(read.States.At("progress").get()));
    CHECK(Serializer().ToJson(read, true) == json);

    // Nobody may have any class made that he likes to name.
    for (const char* name : {"Test.Episode, Orvanta", "Test.Nothing, Orvanta", ""}) {
        // Doubled braces stand for single ones in the format. Episode is described but is no
        // State, and the other two names belong to no described class; all three must be refused.
        const std::string text = Runtime::Format(R"({{"states":{{"x":{{"$type":"{0}"}}}}}})", name);
        CHECK_THROWS_AS(Serializer().ToObject<Save>(text), JsonException);
    }
}

TEST_CASE("reading keeps what the text lacks, skips what the class lacks, replaces lists and merges maps") {
    ProgressState state = MakeProgress();
    state.Room = "kitchen";
    // The state starts out filled, so each check below tells a member that was kept from one that
    // was replaced, merged or cleared.
    Serializer().Populate(state, R"({
        "New": [{"x": null}], "Hidden": 1, "cfg_ver": 5, "Share": 3, "Name": null, "Scores": [1], "Room": null,
        "Seen": ["bookworm", "1", 3], "Active": {"Luna": {"Level": 1}, "Rido": {"Level": 9}}, "Unlocked": "2024-02-17T10:00:00+01:00"
    })");
    CHECK(state.Hidden == 7);
    // Looks at the field, because GetVersion would answer 1 in any case.
    CHECK(state.Version == 5);
    CHECK(state.Share == 3);
    CHECK(state.Name.empty());
    CHECK_FALSE(state.Room);
    CHECK(state.Scores == std::vector<double>{1});
    // Names are read in any case and numbers also as text: "bookworm" and 3 are both BookWorm, "1"
    // is Candle. The old 42 is gone, as the set is replaced.
    CHECK(state.Seen == OrderedSet<Prize>{Prize::BookWorm, Prize::Candle});
    // Ten o'clock at an offset of one hour is nine o'clock UTC.
    CHECK(state.Unlocked == DateTime(2024, 2, 17, 9));
    CHECK(state.Tries.Count() == 1);
    // Active merges into Episodes: Rido was there and Luna is added.
    CHECK(state.Episodes.Count() == 2);
    CHECK(state.Episodes.At("Rido").Level == 9);
    // Merging goes by key and not deeper. The new Rido replaces the old one whole, so its former
    // Next is lost.
    CHECK_FALSE(state.Episodes.At("Rido").Next);

    const JsonValue tree = Serializer().ToJsonObject(R"({"a": {"IsOpen": true}})");
    Serializer().PopulateFromToken(state, *tree.GetDict("a"));
    CHECK(state.IsOpen);
}

TEST_CASE("other dialects") {
    const ObjectJsonSerializer dialect(
        {.WriteNulls = true, .EnumsAsNumbers = true, .Indented = true, .IgnoreCase = true});
    CHECK(dialect.ToJson(Episode{2, {}}) == "{\n  \"Level\": 2,\n  \"Next\": null\n}");
    CHECK(dialect.ToJson(std::vector{Prize::BookWorm}) == "[\n  3\n]");
    CHECK(dialect.ToJson(std::vector<int>()) == "[]");
    CHECK(dialect.ToObject<Episode>(R"({"LEVEL": 5})").Level == 5);
    // Without IgnoreCase the member counts as unknown and is skipped, which leaves the default.
    CHECK(Serializer().ToObject<Episode>(R"({"LEVEL": 5})").Level == 0);
}

TEST_CASE("unreadable texts tell where the fault lies") {
    // Each text is paired with the start of its message. Positions count from 0: the ten
    // characters of {"Name":"a run from 0 to 9, so the end is reported at 9.
    const std::pair<std::string, std::string> cases[] = {
        {R"({"Episodes":{"Rido":{"Level":"many"}}})", "'Episodes.Rido.Level' is no System.Int32: \"many\""},
        {R"({"Share":null})", "'Share' is no System.Single: null"},
        {R"({"Prizes":{"Gold":1}})", "'Prizes' is no Test.Prize"},
        {R"({"Scores":{}})", "'Scores' is no List<System.Double>: {}"},
        {R"({"Name":"a)", "The text does not end at 9 in [0-9]: '{\"Name\":\"a'"},
        {R"({"Name":"a"} x)", "Nothing may follow the value"},
        {R"({"Name" "a"})", "A colon must follow"},
        {R"({Name:1})", "A member needs a name in quotes"},
        {R"({"Scores":[1,]})", "A value is missing"},
        {R"({"Scores":[1-2]})", "This is no value"},
        {R"({"Scores":[012]})", "This is no value"},
        {R"({"Scores":[1.]})", "A digit is missing"},
        {R"({"Scores":[-.5]})", "A digit is missing"},
        {R"({"Scores":[1e+]})", "A digit is missing"},
        {R"({"Scores":[.5]})", "A value is missing"},
        {"{\"Name\":\"a\tb\"}", "A control character needs an escape"},
        {R"({"Scores":[1 2]})", "The list does not end"},
        {R"({"Name":"\x"})", "There is no such escape"},
        {R"({"Name":"\u12"})", "An escape needs four digits"},
        {std::string(100'000, '['), "The text is nested too deeply"},
        {"", "A value is missing"},
    };
    LogRecorder log;
    for (const auto& [json, message] : cases) {
        // One of the texts has 100,000 brackets, so only its beginning is shown.
        CAPTURE(json.substr(0, 100));
        try {
            Serializer().ToObject<ProgressState>(json);
            // Leaves by an exception of doctest's own, which the catch below does not take for a
            // JsonException.
            FAIL("read");
        } catch (const JsonException& exception) {
            CHECK(exception.Message().substr(0, message.size()) == message);
        }
    }
    ProgressState state = MakeProgress();
    // ToObject reports by throwing alone; TryParse below returns false and writes to the log
    // instead.
    CHECK(log.Take().empty());
    CHECK_FALSE(Serializer().TryParse(R"({"Name":"new","Share":[]})", state));
    // Neither the old name nor the "new" that was read before the fault remains.
    CHECK(state.Name.empty());
    CHECK(log.Take() == Texts{"Exception: InvocationException: Failed to call 'IJsonSerializer.TryParse'"});
}

TEST_CASE("a tree keeps every text as it was") {
    // Numbers keep their spelling, such as 2.50, even where no double can hold them, as with
    // 1e+999. The last text ends in half of a two-byte UTF-8 character, which must pass through
    // unchanged.
    for (const char* json : {R"({"b":[1,2.50,-3e5,true,null],"a":{"x":"\u0026"}})", "[]",
                             "18446744073709551615", "[-0,0.0E-1,1e+999]", "\"cut \xD0\""})
        CHECK(JsonValue::Parse(json).ToString() == json);
    // The first two surrogates after the letter form one character. The third has no partner and
    // becomes the replacement character U+FFFD.
    CHECK(*JsonValue::Parse(R"("\u0416\ud83e\udd94\ud83e!\/")").AsStr() == "Ж🦔\uFFFD!/");
    // JSON has no NaN, so it is written as text. The 1.0 keeps its point and so differs from the
    // integer 1.
    CHECK(JsonValue(JsonValue::List{1, true, 1.0, 0.25, NAN, "x", JsonValue()}).ToString() ==
          R"([1,true,1.0,0.25,"NaN","x",null])");
}

TEST_CASE("members of a tree are read without failing") {
    const JsonValue json = JsonValue::Parse(
        R"({"text":"12.9","word":"abc","big":4294967301,"real":12.5,"flag":true,"null":null,"list":[1],"dict":{"x":1}})");
    LogRecorder log;
    CHECK(json.GetStr("text") == "12.9");
    CHECK(json.GetStr("none") == "");
    // A member of the wrong type gives no value, whereas a missing one gives an empty text.
    CHECK_FALSE(json.GetStr("big"));
    CHECK(json.GetLong("text") == 12);
    CHECK(json.GetLong("big") == 4294967301);
    // Keeps the low 32 bits: 4294967301 is 2^32 + 5, which leaves 5.
    CHECK(json.GetInt("big") == 5);
    CHECK(json.GetLong("null") == 0);
    CHECK(json.GetBool("flag"));
    CHECK_FALSE(json.GetBool("none"));
    CHECK(json.GetList("list")->size() == 1);
    CHECK(json.GetDict("dict")->GetInt("x") == 1);
    CHECK_FALSE(json.GetDict("list"));
    CHECK(log.Take().empty());
    CHECK(json.GetLong("word") == 0);
    // A real number is not cut to 12, unlike the text "12.9" above; it counts as a failure.
    CHECK(json.GetLong("real") == 0);
    CHECK_FALSE(json.GetBool("word"));
    // One entry for each of the three failed reads, and none for the missing or null members
    // before.
    CHECK(log.Take().size() == 3);
}

TEST_CASE("a saved state's text is looked at before it is read") {
    using enum JsonTextUtils::JsonTokenizeResult;
    // An empty object counts as no input, and even a blank before the brace is refused.
    const std::pair<const char*, JsonTextUtils::JsonTokenizeResult> cases[] = {
        {"", NullInput},
        {"{}", NullInput},
        {" {\"a\":1}", InvalidStartToken},
        {"[1]", TokenizeException},
        {"{a}", TokenizeException},
        {"{\"a\":1}", Success},
    };
    const LogRecorder log;
    for (const auto& [json, expected] : cases) {
        JsonValue tree;
        CHECK(JsonTextUtils::TokenizeStateJson(Serializer(), json, false, tree) == expected);
        // The tree is filled on success only; after any other result it is still null.
        CHECK(tree.IsNull() == (expected != Success));
    }

    const JsonLoadResult result = JsonLoadResult::Loaded(std::make_shared<Save>());
    CHECK(result.Success());
    CHECK(result.ToString() == "Type: Loaded, Document: Save, Exception: ");
    CHECK_FALSE(JsonLoadResult::Invalid().Success());
}
