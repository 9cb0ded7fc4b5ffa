#include <doctest/doctest.h>

#include <algorithm>

#include "SampleConfig.h"
#include "ql/configs/serializer/CustomXmlSerializer.h"
#include "ql/configs/serializer/ObjectStateParser.h"
#include "ql/configs/serializer/ObjectStateSerializer.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Describe.h"

using namespace QL;
using Runtime::OrderedMap;
using Runtime::OrderedSet;

namespace {

/// Tells the order in which records were completed.
std::vector<std::string> completed;

struct Reward {
    void OnAfterParsing() { completed.push_back(Name); }
    bool operator==(const Reward& other) const { return Name == other.Name; }

    std::string Name;
    int32_t Count = 1;
    int32_t Index = -1;
};

struct Stamp {
    void Load(const Engine::XmlNode& node) { Text = node.Name() + "/" + std::string(*node.Attribute("ink")); }
    void Save(Engine::XmlNode elem) const { elem.SetAttribute("ink", Text); }

    std::string Text;
};

struct Unknown {};

/// Members that a writer leaves out by different rules.
struct Sparse {
    int32_t Plain = 0;
    int32_t Level = -1;
    bool Flag = false;
    bool SkippedFlag = false;
    QL::TimeDelta Span;
    std::vector<int32_t> List, SkippedList;
};

/// Members that look like defaults, all of which are to be left out if they are.
struct Faint {
    std::string Text = "0";
    QL::TimeDelta Span = QL::TimeDelta::FromMsLong(1);
    OrderedMap<std::string, int32_t> Map;
    Stamp Blank, Inked = {"red"};
};

struct Bag {
    virtual ~Bag() = default;
    void OnAfterParsing() { completed.push_back("bag"); }
    int32_t Doubled() const { return _doubled; }
    void SetDoubled(int32_t value) { _doubled = value * 2; }

    std::vector<Reward> Rewards = {{"old"}};
    std::vector<int32_t> Numbers = {7};
    OrderedMap<int32_t, std::shared_ptr<const Reward>> ByLevel;
    OrderedSet<std::string> Tags = {"old"};
    Reward Best = {"best", 5};
    std::optional<std::string> Hint;
    Stamp Own, Inner;
    std::vector<Stamp> Stamps;
    Unknown Nothing;

private:
    int32_t _doubled = 0;
};

struct BigBag : Bag {
    int32_t Size = 3;
};

DESCRIBE(Sparse, "Test.Sparse") {
    using enum Runtime::SerializationMode;
    type.config("sparse");
    type.member("Plain", &Sparse::Plain).config("plain");
    type.member("Level", &Sparse::Level)
        .config("level", {.mode = TrySkipDefaultValue, .defaultTexts = {"-1"}});
    type.member("Flag", &Sparse::Flag).config("flag");
    type.member("SkippedFlag", &Sparse::SkippedFlag).config("skipped_flag", {.mode = TrySkipDefaultValue});
    type.member("Span", &Sparse::Span).config("span", {.format = "cmplx"});
    type.member("List", &Sparse::List).config("item", {.parent = "list"});
    type.member("SkippedList", &Sparse::SkippedList)
        .config("item", {.parent = "skipped_list", .mode = TrySkipDefaultValue});
}
DESCRIBE(Faint, "Test.Faint") {
    constexpr auto skip = Runtime::SerializationMode::TrySkipDefaultValue;
    type.config("faint");
    type.member("Text", &Faint::Text).config("text", {.mode = skip});
    type.member("Span", &Faint::Span).config("span", {.format = "hr", .mode = skip});
    type.member("Map", &Faint::Map).config("entry", {.parent = "map", .mode = skip});
    type.member("Blank", &Faint::Blank).config("blank", {.mode = skip});
    type.member("Inked", &Faint::Inked).config("inked", {.mode = skip});
}
DESCRIBE(Reward, "Test.Reward") {
    type.member("Name", &Reward::Name).config("name");
    type.member("Count", &Reward::Count).config("count").config("amount", {.introducedIn = 1});
    type.member("Index", &Reward::Index)
        .config("index")
        .note(Runtime::SequenceIndex())
        .note(Runtime::ConfigAccess{Runtime::ConfigAccess::Transient});
}
DESCRIBE(Stamp, "Test.Stamp") {
    type.note(OwnXmlForm::Of<Stamp>());
}
DESCRIBE(Unknown, "Test.Unknown") {}
DESCRIBE(Bag, "Test.Bag") {
    type.config("bag");
    type.member("Rewards", &Bag::Rewards).config("reward", {.parent = "rewards", .position = 2});
    type.member("Numbers", &Bag::Numbers).config("number", {.parent = "rewards", .position = 2});
    type.member("ByLevel", &Bag::ByLevel).config("level", {.position = 1});
    type.member("Tags", &Bag::Tags).config("tag", {.parent = "ignored"});
    type.member("Best", &Bag::Best).config("best", {.position = 3});
    type.member("Hint", &Bag::Hint).config("hint");
    type.member("Own", &Bag::Own).config("own", {.storedInParent = true});
    type.member("Inner", &Bag::Inner).config("inner");
    type.member("Stamps", &Bag::Stamps).config("stamp");
    type.member("Nothing", &Bag::Nothing).config("nothing");
    type.property("Doubled", &Bag::Doubled, &Bag::SetDoubled).config("doubled");
}
DESCRIBE(BigBag, "Test.BigBag") {
    type.base<Bag>();
    type.member("Size", &BigBag::Size).config("size");
}

}  // namespace

TEST_CASE("a document fills a config object") {
    SampleConfig config;
    REQUIRE(Read(config, SampleConfig::RawText));
    CHECK(config.StringField == "qwe asd zxc");
    CHECK(config.IntField == 5);
    CHECK(config.FloatField == 0.1f);
    CHECK(config.IntList == std::vector<int32_t>{0, 1, 2, 3, 4, 6});
    CHECK(config.StringDict == OrderedMap<std::string, std::string>{{"a", "0"}, {"b", "1"}, {"c", "2"}});
    REQUIRE(config.ChildConfig);
    CHECK(config.ChildConfig->StringField == "qwer");
    CHECK(config.ChildConfig->FloatField == 1.51f);
    CHECK(config.ChildConfig->DateField == Runtime::DateTime(2019, 12, 19, 20));
    CHECK(config.ChildConfig->SetField == OrderedSet<std::string>{"a", "b", "c"});
    CHECK(config.ChildConfig->BoolField);
}

TEST_CASE("an element's version decides which members are read") {
    ConfigLog log;
    const struct {
        const char* Version;
        bool IsRead, Introduced, Deprecated;
        std::string Text;
    } cases[] = {
        {"", true, false, true, "new"},    {"0", true, false, true, "new"},
        {"abc", true, false, true, "new"}, {"1", true, true, true, "new"},
        {" 2 ", true, true, false, "new"}, {"-1", true, false, false, "old"},
        {"3", false, false, false, "old"},
    };
    for (const auto& expected : cases) {
        CAPTURE(expected.Version);
        SampleConfig config;
        config.StringField = "old";
        config.IntList = {1};
        const std::string text = Runtime::Format(
            "<root cfg_ver='{0}' string_field='new' introduced_value='true' deprecated_value='true'/>",
            expected.Version);
        CHECK(Read(config, text) == expected.IsRead);
        CHECK(config.IntroducedValue == expected.Introduced);
        CHECK(config.DeprecatedValue == expected.Deprecated);
        CHECK(config.StringField == expected.Text);
        CHECK(config.IntList.size() == (expected.Text == "old" ? 1 : 0));
    }
    CHECK(log.Take() == Texts{"Error: ReflectingParser: Version of 'Test.SampleConfig' is 3, which, max "
                              "supported is 2"});
}

TEST_CASE("collections are replaced, everything else keeps what the document does not mention") {
    const ConfigLog log;
    completed.clear();
    BigBag bag;
    bag.Hint = "kept";
    Bag& reference = bag;  // the object's own class counts
    REQUIRE(Read(reference, R"(
        <bag hint="" size="9" doubled="4" ink="blue">
            <reward name="outside"/>
            <rewards>
                <reward name="a" count="2"/><number value="1"/><number/><number value=""/><number value="x"/>
                <reward name="b" index="8"/><reward name="c" cfg_ver="1"/><reward name="d"/>
            </rewards>
            <rewards><reward name="second"/></rewards>
            <level name="3" count="30"/><level count="40"/>
            <tag value="x"/><tag value="y"/><tag value="x"/>
            <best name="top"/><best name="second"/>
            <inner ink="red"/>
            <stamp ink="1"/><stamp ink="2"/>
        </bag>)"));
    CHECK(bag.Size == 9);
    CHECK(bag.Doubled() == 8);
    CHECK(bag.Hint == "kept");
    CHECK(bag.Numbers == std::vector<int32_t>{1, 0});
    std::string rewards;
    for (const Reward& reward : bag.Rewards)
        rewards += Runtime::Format("{0}{1}@{2} ", reward.Name, reward.Count, reward.Index);
    CHECK(rewards == "a2@0 b1@8 1@-1 d1@3 ");  // c was written for a newer program
    REQUIRE(bag.ByLevel.Count() == 1);
    CHECK(bag.ByLevel.At(3)->Count == 30);
    CHECK(bag.Tags == OrderedSet<std::string>{"x", "y"});
    CHECK(bag.Best.Name == "top");
    CHECK(bag.Best.Count == 1);  // a new object, not the bag's own default
    CHECK(bag.Own.Text == "bag/blue");
    CHECK(bag.Inner.Text == "inner/red");
    REQUIRE(bag.Stamps.size() == 2);
    CHECK(bag.Stamps.at(1).Text == "stamp/2");
    CHECK(completed == std::vector<std::string>{"top", "a", "b", "d", "3", "bag"});

    REQUIRE(Read(bag, "<bag ink=''/>"));
    CHECK(bag.Rewards.empty());
    CHECK(bag.Tags.IsEmpty());
    CHECK(bag.Best.Name == "top");
    CHECK(bag.Hint == "kept");
}

TEST_CASE("what cannot be read is told") {
    ConfigLog log;
    const ReflectionCache cache;
    CHECK(
        log.Take() ==
        Texts{
            "Error: ReflectingParser: Type of property 'Test.Unknown' in class 'Test.Bag' is not supported.",
            "Error: ReflectingParser: Type of property 'Test.Unknown' in class 'Test.Bag' is not "
            "supported."});
    SampleConfig config;
    Unknown unknown;
    struct Undescribed {
    } undescribed;
    CHECK_FALSE(CustomXmlParser(Cache()).ParseConfig(config, Engine::XmlNode()));
    CHECK_FALSE(Read(unknown, "<root/>"));
    CHECK_FALSE(Read(undescribed, "<root/>"));
    CHECK(log.Take() == Texts(3, "Error: ReflectingParser: Cannot parse config.'"));
    CHECK_THROWS_AS(
        Read(config, "<root><string_dict name='a' value='1'/><string_dict name='a' value='2'/></root>"),
        Runtime::ArgumentException);
    CHECK(config.StringDict.Count() == 1);
}

TEST_CASE("readers and writers without a cache say so, and work") {
    ConfigLog log;
    const auto complaints = [&] {
        Texts lines = log.Take();
        std::erase_if(lines, [](const std::string& line) { return !line.ends_with("Cache is not valid."); });
        return lines;
    };
    SampleConfig config;
    CHECK(CustomXmlParser(nullptr).ParseConfig(config, Engine::XmlDocument::Parse("<root int_field='5'/>")));
    CHECK(config.IntField == 5);
    CHECK(complaints() == Texts{"Error: ReflectingParser: Cache is not valid."});
    CHECK(CustomXmlSerializer(nullptr).SerializeToNewDocument(config).Root());
    CHECK(complaints() == Texts{"Error: ReflectingSerializer: Cache is not valid."});
}

TEST_CASE("a written config reads back as the same") {
    const ConfigLog log;
    const CustomXmlSerializer writer(Cache());
    SampleConfig sample;
    REQUIRE(Read(sample, SampleConfig::RawText));
    sample.IntroducedValue = true;
    sample.DeprecatedValue = true;
    sample.FloatField = 0;
    const std::string text = writer.SerializeToNewDocument(sample).ToMarkup();
    CHECK(
        text ==
        R"(<root cfg_ver="2" string_field="qwe asd zxc" int_field="5" float_field="0" introduced_value="true">)"
        R"(<child_object string_param="qwer" float_param="1.51" date_time="2019-12-19 20-00" bool_param="true">)"
        R"(<set value="a"/><set value="b"/><set value="c"/></child_object>)"
        R"(<int value="0"/><int value="1"/><int value="2"/><int value="3"/><int value="4"/><int value="6"/>)"
        R"(<string_dict name="a" value="0"/><string_dict name="b" value="1"/><string_dict name="c" value="2"/></root>)");
    SampleConfig copy;
    REQUIRE(Read(copy, text));
    CHECK(writer.SerializeToNewDocument(copy).ToMarkup() == text);

    Bag bag;
    bag.ByLevel.Add(4, std::make_shared<Reward>(Reward{"4"}));
    bag.Own.Text = "blue";
    CHECK(writer.SerializeToNewDocument(bag).ToMarkup() ==
          R"(<bag ink="blue"><tag value="old"/><inner ink=""/><level name="4" count="1" index="-1"/>)"
          R"(<rewards><reward name="old" count="1" index="-1"/><number value="7"/></rewards>)"
          R"(<best name="best" count="5" index="-1"/></bag>)");
}

TEST_CASE("a member's mode decides which defaults are left out") {
    const ConfigLog log;
    const CustomXmlSerializer writer(Cache());
    Sparse config;
    CHECK(writer.SerializeToNewDocument(config).ToMarkup() ==
          R"(<sparse flag="false" span="0s"><list/></sparse>)");
    config.Plain = 5;
    config.Level = 0;
    config.SkippedFlag = true;
    config.SkippedList = {0, 0};
    CHECK(writer.SerializeToNewDocument(config).ToMarkup() ==
          R"(<sparse plain="5" level="0" flag="false" skipped_flag="true" span="0s"><list/>)"
          R"(<skipped_list><item value="0"/><item value="0"/></skipped_list></sparse>)");

    const Faint faint;
    CHECK(writer.SerializeToNewDocument(faint).ToMarkup() ==
          R"(<faint span="0"><map/><inked ink="red"/></faint>)");
}

TEST_CASE("a whole document is read from the element of the class's name") {
    ConfigLog log;
    Sparse config;
    const CustomXmlParser parser(Cache());
    CHECK(parser.ParseConfig(config, Engine::XmlDocument::Parse("<sparse plain='5'/>")));
    CHECK_FALSE(parser.ParseConfig(config, Engine::XmlDocument::Parse("<root plain='6'/>")));
    CHECK(config.Plain == 5);
}

TEST_CASE("the entries of a tree's map learn their position, and absent members are passed over") {
    const ConfigLog log;
    Bag bag;
    for (const int32_t level : {4, 9}) bag.ByLevel.Add(level, std::make_shared<Reward>());
    const auto tree = ObjectStateSerializer(Cache()).SerializeToNewState(
        bag, [](std::string_view rule) { return rule.empty(); });
    ObjectState edited = *tree;
    edited.Props.insert(edited.Props.begin(), nullptr);
    Bag read;
    REQUIRE(ObjectStateParser(Cache()).ParseConfig(read, edited));
    CHECK(read.ByLevel.At(9)->Index == 1);
}

TEST_CASE("configs can be written for an earlier version of the program") {
    const ConfigLog log;
    CustomXmlSerializer writer(Cache());
    ConfigSerializer::SerializationContext context;
    context.AppendVersion("now", *Cache());
    CHECK(context.Versions.At("now")->RawElementVersions.At("Test.SampleConfig") == 2);
    context.AppendVersion("", *Cache());
    CHECK(context.Versions.Count() == 1);

    auto versions = std::make_shared<ConfigSerializer::VersionInfo>();
    REQUIRE(Read(*versions, R"(<version_info version_code="1.0"><element_versions>
        <element name="Test.SampleConfig" value="1"/><element name="Test.Gone" value="3"/>
        </element_versions></version_info>)"));
    writer.SerializationContext = versions;
    SampleConfig config;
    config.FloatField = 1;
    CHECK(writer.SerializeToNewDocument(config).ToMarkup() ==
          R"(<root cfg_ver="1" float_field="1" deprecated_value="false" introduced_value="false"/>)");
}

TEST_CASE("tools learn what each member of a config class holds") {
    std::string types;
    for (const ParseablePropertyInfo& property :
         Cache()->GetImplementationInfo(Runtime::TypeOf<Bag>())->Properties)
        types += property.Name() + ": " + Runtime::ToText(property.PropertyType()) + "\n";
    CHECK(types == R"(hint: SimpleValue
doubled: SimpleValue
best: ComplexObject
reward: ComplexObjectList
number: SimpleValueList
level: ComplexObjectDict
tag: SimpleValueHashSet
stamp: LegacyComplexList
own: LegacyComplex
inner: LegacyComplex
)");

    const auto& sample = Cache()->GetImplementationInfo(Runtime::TypeOf<SampleConfig>())->Properties;
    const auto introduced =
        std::ranges::find(sample, std::string("introduced_value"), &ParseablePropertyInfo::Name);
    REQUIRE(introduced != sample.end());
    CHECK(introduced->ToString() ==
          "ParseablePropertyInfo. ConfigName: introduced_value, PropertyType: SimpleValue, MinVersion: 1, "
          "MaxVersion: 0, Implementation: 2");
}
