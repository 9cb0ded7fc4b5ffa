/*
 * Checks the tool side of the config serializer: schemas made from classes, object trees that can
 * be edited and read back, versions, object creation and type discovery. Table and Guest refer to
 * each other, so the tests also show that walks over types and trees end. The main path goes from
 * an object through ObjectStateSerializer to an ObjectState tree, through Override to a merged
 * tree, and through ObjectStateParser back to an object. Most tests share the cache from
 * SampleConfig.h, while the logger test builds its own.
 */
#include <doctest/doctest.h>

#include <algorithm>

#include "SampleConfig.h"
#include "engine/xml/XmlSchema.h"
#include "ql/configs/serializer/ConfigSchema.h"
#include "ql/configs/serializer/Metadata.h"
#include "ql/configs/serializer/ObjectStateParser.h"
#include "ql/configs/serializer/ObjectStateSerializer.h"
#include "ql/docs/TimeDelta.h"
#include "ql/log/ILogger.h"
#include "runtime/Describe.h"

using namespace QL;
using Engine::XmlDocument;
using Runtime::TypeOf;

namespace {

// Table and Guest name each other, so one must be declared ahead. Guest has to be complete before
// the containers in Table are used.
struct Guest;

struct Table {
    std::shared_ptr<Guest> Host;
    std::vector<Guest> Guests;
    Runtime::OrderedMap<std::string, Guest> Waiting;
    TimeDelta Open;
};

struct Guest {
    std::string Name;
    float Speed = 1.5f;
    // Closes the circle from Table to Guest and back to Table, which a walk over the members has
    // to break.
    std::shared_ptr<Table> Seat;
    std::string Secret = "x";
};

/// There is none without a host.
struct Party {
    explicit Party(std::string host) : Host(std::move(host)) {}
    std::string Host;
};

// Described like the other classes but without a default constructor, so it serves as the type
// that cannot be created.
DESCRIBE(Party, "Test.Party") {
    type.member("Host", &Party::Host).config("host");
}
DESCRIBE(Guest, "Test.Guest") {
    type.member("Name", &Guest::Name).config("name").note(Runtime::CustomValue{"GuestName"});
    type.member("Speed", &Guest::Speed).config("speed").note(Runtime::CustomRange{0, 3, 1});
    type.member("Seat", &Guest::Seat)
        .config("seat")
        .note(Runtime::CustomRange{.Max = 4, .AllowCustomValues = true});
    // Restricted to the Developer role, so the trees made for a Tester below have no 'secret'
    // line.
    type.member("Secret", &Guest::Secret)
        .config("secret")
        .note(Runtime::ConfigAccess{Runtime::ConfigAccess::Developer});
}
DESCRIBE(Table, "Test.Table") {
    type.member("Host", &Table::Host).config("host");
    // The parent option wraps the list: guest elements sit inside one guests element, whereas
    // waiting elements stand directly under the table.
    type.member("Guests", &Table::Guests).config("guest", {.parent = "guests"});
    type.member("Waiting", &Table::Waiting).config("waiting");
    type.member("Open", &Table::Open).config("open", {.format = "cmplx"});
}

// Goes depth first and puts each node on its own line, Props before Items and without indentation.
// A dictionary entry stays a single line, because the members of its value are in neither list.
// The recursion ends only if the tree itself is finite.
std::string Outline(const ObjectState& state) {
    std::string text = state.ToString();
    for (const auto& children : {state.Props, state.Items}) {
        for (const ObjectState::Ptr& child : children) text += "\n" + Outline(*child);
    }
    return text;
}

}  // namespace

TEST_CASE("a schema finds what the reader would pass over") {
    const ConfigLog log;
    const Engine::XmlSchema sample(XmlDocument::Parse(MakeSchema(*Cache(), TypeOf<SampleConfig>())));
    // Pairs a document with a part of the expected fault, where an empty text means that the
    // document is valid. A comma passes as a thousands separator, as in '1,000.5', but '0,1' and
    // even '0,125' are refused, so a decimal comma does not slip through as a group of digits.
    const std::pair<const char*, const char*> cases[] = {
        {"<root/>", ""},
        {"<root cfg_ver='1' int_field='' float_field='1e3'><int value='1,000'/><child_object/><int "
         "value='2'/></root>",
         ""},
        {"<root int_field=' (7)' float_field='.99'/>", ""},
        {"<root int_field='-12,345,678' float_field='1,000.5'/>", ""},
        {"<root float_field='0,1'/>", "0,1"},
        {"<root float_field='0,125'/>", "0,125"},
        {"<root int_feild='5'/>", "int_feild"},
        {"<root int_field='five'/>", "five"},
        {"<root introduced_value='yes'/>", "yes"},
        {"<root><int/></root>", "value"},
        {"<root><string_dict value='1'/></root>", "name"},
        {"<root><chlid_object/></root>", "chlid_object"},
        {"<root><child_object date_time='01.05.2024'/></root>", "01.05.2024"},
    };
    for (const auto& [text, fault] : cases) {
        CAPTURE(text);
        const std::vector<std::string> faults = sample.Validate(XmlDocument::Parse(text));
        // Compares two truth values, so a valid document with faults fails as much as a wrong one
        // without any.
        CHECK(faults.empty() == std::string(fault).empty());
        if (!faults.empty()) CHECK(faults.front().find(fault) != std::string::npos);
    }

    // The description of Table sets no element name of its own, and its documents use error as the
    // root element.
    const Engine::XmlSchema table(XmlDocument::Parse(MakeSchema(*Cache(), TypeOf<Table>())));
    CHECK(table
              .Validate(XmlDocument::Parse(R"(<error open="1d 2h"><guests><guest name="a"/></guests>
        <waiting name="b" speed="1"><seat open="30s"/></waiting></error>)"))
              .empty());
    for (const char* span : {"0", ".5h", "1d2h"})
        CHECK(table.Validate(XmlDocument::Parse(Runtime::Format("<error open='{0}'/>", span))).empty());
    // A bare number other than zero lacks a unit, and a decimal comma is not accepted, although
    // '0' and '.5h' pass above.
    for (const char* span : {"90", "1,5h"})
        CHECK(table.Validate(XmlDocument::Parse(Runtime::Format("<error open='{0}'/>", span))).size() > 0);
    // Every class of the program has a schema that compiles.
    for (const auto& [type, config] : Cache()->GetImplementations()) {
        CAPTURE(type->FullName());
        CHECK_NOTHROW(Engine::XmlSchema(XmlDocument::Parse(MakeSchema(*Cache(), *type))));
    }
}

TEST_CASE("tools see a config as a tree, edit it and read it back") {
    const ConfigLog log;
    const ObjectStateSerializer writer(Cache());
    const ObjectStateParser reader(Cache());
    Table table;
    // Only the names are given, so Speed keeps its initial 1.5, which shows up in the outline.
    table.Guests = {{"Ann"}, {"Bob"}};
    table.Waiting["c"].Name = "Cid";
    const PropertyFilter testers = PropertyFilters::ForRole({"Tester"});
    const ObjectState::Ptr state = writer.SerializeToNewState(table, testers);
    // A missing host is described too, but for his own table: that would never end.
    CHECK(Outline(*state) == R"('' = ... [Test.Table]
'open' = '0s' [QL.Utils.TimeDelta]
'host' = ... [Test.Guest]
'name' = '' [System.String]
'speed' = '1.5' [System.Single]
'guest' = ... [Array<Test.Guest>, List<Test.Guest>]
'0' = ... [Test.Guest]
'name' = 'Ann' [System.String]
'speed' = '1.5' [System.Single]
'1' = ... [Test.Guest]
'name' = 'Bob' [System.String]
'speed' = '1.5' [System.Single]
'waiting' = ... [Dictionary<System.String, Test.Guest>, Dictionary<System.String, Test.Guest>]
'key' = 'c' [System.String] => 'value' = ... [Test.Guest])");
    // The tree does not follow the order of the description: 'open' was described last but comes
    // first, which puts the host at index 1.
    const ObjectState& host = *state->Props.at(1);
    CHECK(host.Props.at(0)->CustomValueFormat == "GuestName");
    CHECK(host.Props.at(1)->MaxValue == 3);

    // A tree can be made for a place in another one.
    const ObjectState::Ptr cook =
        writer.SerializeToNewState(Guest(), testers, "cook", "Staff", {.Max = 9, .AllowCustomValues = true});
    // Name, custom value format and range come from the arguments here, since the root of a tree
    // has no member whose notes could supply them.
    CHECK(cook->ToString() == "'cook' = ... [Test.Guest]");
    CHECK(cook->CustomValueFormat == "Staff");
    CHECK(cook->MaxValue == 9);
    CHECK(cook->AllowCustomValues);
    // Seat appears here because the guest is the root. Below a Table it is left out, as the
    // outline above shows. Max comes from the note on the member, but AllowCustomValues does not,
    // although the note sets it.
    const ObjectState& seat = *cook->Props.at(2);
    CHECK(seat.MaxValue == 4);
    CHECK_FALSE(seat.AllowCustomValues);

    ObjectState edited;
    edited.Mode = ObjectMode::Complex;
    // Copies the node, because state holds it by shared pointer and a change through that pointer
    // would alter the original tree.
    ObjectState open = *state->Props.front();
    open.Value = "2h";
    edited.Props = {std::make_shared<ObjectState>(open)};
    // The edited tree holds nothing but 'open', so guests and waiting entries must come from
    // state. The checks below prove that they survive the merge.
    const ObjectState::Ptr merged = ObjectState::Override(state, std::make_shared<ObjectState>(edited));
    Table copy;
    REQUIRE(reader.ParseConfig(copy, *merged));
    CHECK(copy.Open == TimeDelta::FromHours(2));
    CHECK(copy.Guests.size() == 2);
    CHECK(copy.Guests.at(1).Name == "Bob");
    CHECK(copy.Waiting.At("c").Name == "Cid");
    // The original host was null, but the tree described one with default values, so reading it
    // back creates a guest.
    CHECK(copy.Host);

    const ObjectState invalid;
    CHECK_THROWS_AS(ObjectState::Override(nullptr, std::make_shared<ObjectState>(invalid)),
                    Runtime::InvalidOperationException);
}

TEST_CASE("tools see the members that a class has in a version") {
    const ConfigLog log;
    // Sets the version of the sample class by its full name and outlines a default object as a
    // serializer for that version sees it.
    const auto outlineIn = [](int version) {
        const auto then = std::make_shared<ConfigSerializer::VersionInfo>();
        then->RawElementVersions.Set("Test.SampleConfig", version);
        then->OnAfterParsing();
        const ObjectStateSerializer writer = ObjectStateSerializer(Cache()).CreateSerializer(then);
        return Outline(*writer.SerializeToNewState(SampleConfig(), PropertyFilters::All));
    };
    // DeprecatedValue has a limit of 1, so it is listed in version 1 and gone in version 2.
    CHECK(outlineIn(1).find("deprecated_value") != std::string::npos);
    CHECK(outlineIn(2).find("deprecated_value") == std::string::npos);

    const ParseableConfigInfo* sample = Cache()->GetImplementationInfo("Test.SampleConfig");
    REQUIRE(sample);
    for (const ParseablePropertyInfo& property : sample->Properties) {
        CAPTURE(property.Name());
        // Deprecated is not the same as unavailable: with no version given, deprecated_value is
        // still available, yet it is the one property marked as deprecated.
        CHECK(property.IsAvailable());
        CHECK(property.IsDeprecated() == (property.Name() == "deprecated_value"));
    }
    // An unknown name yields null instead of an exception, so callers have to test the result.
    CHECK_FALSE(Cache()->GetImplementationInfo("Test.Nothing"));
    CHECK(Cache()->IsLegacyObjectType(TypeOf<TimeDelta>()));
    CHECK_FALSE(Cache()->IsLegacyObjectType(TypeOf<Table>()));
}

TEST_CASE("tools make new objects of what configs are made of") {
    REQUIRE(Cache()->IsValid());
    CHECK(std::ranges::count(ReflectionCache::GetAllTypes(), &TypeOf<Guest>()) == 1);
    const auto make = Cache()->GetConstructorForType(TypeOf<Guest>());
    REQUIRE(make);
    // The cast is unchecked and is right only because the constructor was requested for Guest. The
    // speed of 1.5 shows that member initializers have run.
    CHECK(std::static_pointer_cast<Guest>(make())->Speed == 1.5f);
    CHECK(Cache()->GetConstructorForType(TypeOf<std::vector<Guest>>()));

    // An enumeration is made too, but belongs to no config; a party needs a host.
    CHECK_FALSE(Cache()->GetConstructorForType(TypeOf<ObjectMode>()));
    CHECK(*std::static_pointer_cast<ObjectMode>(ReflectionCache::CreateTypeInstance(TypeOf<ObjectMode>())) ==
          ObjectMode());
    // The two ways to create objects fail differently: the cache returns an empty constructor,
    // while CreateTypeInstance throws and names the type.
    CHECK_FALSE(Cache()->GetConstructorForType(TypeOf<Party>()));
    CHECK_THROWS_WITH_AS(ReflectionCache::CreateTypeInstance(TypeOf<Party>()),
                         "No required constructor found for Test.Party", Runtime::InvalidOperationException);
}

TEST_CASE("a tool with a logger of its own leaves the program's log alone") {
    ConfigLog log;
    // This parser gets a cache with its own logger, so its messages must not reach the recorder
    // that log stands for.
    const CustomXmlParser parser(
        std::make_shared<const ReflectionCache>(std::vector<ValueForm>(), std::make_shared<ConsoleLogger>()));
    SampleConfig config;
    // Version 3 lies above the class version 2, so reading fails. The next document fails with a
    // root of another name.
    CHECK_FALSE(parser.ParseConfig(config, XmlDocument::Parse("<root cfg_ver='3'/>")));
    CHECK_FALSE(parser.ParseConfig(config, XmlDocument::Parse("<other/>")));
    CHECK(log.Take().empty());
}

TEST_CASE("tools learn which types and catalogs a config reaches, even in circles") {
    const ConfigLog log;
    const ObjectStateSerializer writer(Cache());
    std::vector<std::string> types;
    for (const Runtime::TypeInfo* type : writer.GetMemberTypes(TypeOf<Table>(), PropertyFilters::All))
        types.push_back(type->FullName());
    // The order follows the members depth first, and a type is listed once, where it is first met.
    // Seat leads back to Table, which is already listed, so the walk ends there.
    CHECK(types == std::vector<std::string>{"Test.Table", "QL.Utils.TimeDelta", "Test.Guest", "System.String",
                                            "System.Single", "List<Test.Guest>",
                                            "Dictionary<System.String, Test.Guest>"});
    // Guest is reached through the host, the list and the dictionary, but the set holds its format
    // once.
    CHECK(writer.GetCustomValues(TypeOf<Table>(), PropertyFilters::All) ==
          Runtime::OrderedSet<std::string>{"GuestName"});
    CHECK(writer.GetState(TypeOf<std::vector<int32_t>>(), PropertyFilters::All)->ToString() ==
          "'' = ... [Array<System.Int32>, List<System.Int32>]");
}

TEST_CASE("the metadata of a build is a config like any other") {
    const ConfigLog log;
    GameMetadata build;
    REQUIRE(Read(build, R"(<root client_ver_major="1" client_ver_minor="2" client_ver_revision="3">
        <configs><config name="SoundConfig" pack_name="Main"/></configs>
        <schemas><schema name="SoundConfig" value="PHhz"/></schemas></root>)"));
    CHECK(build.ClientShortVerString() == "1.2.3");
    CHECK(build.Configs.at(0).PackName == "Main");
    // The schema text comes back exactly as it stands in the document, so reading does not decode
    // it.
    CHECK(build.EncodedSchemas.At("SoundConfig") == "PHhz");
}
