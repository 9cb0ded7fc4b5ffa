#include <doctest/doctest.h>

#include "engine/device/SystemLanguage.h"
#include "engine/math/Vector.h"
#include "ql/docs/TimeDelta.h"
#include "ql/docs/XmlExtensions.h"
#include "support/LogRecorder.h"

using namespace QL;
using Engine::SystemLanguage;
using Engine::XmlDocument;
using Engine::XmlNode;
using Runtime::DateTime;

namespace {

/// The root of a document; the handle keeps the document alive.
XmlNode Root(std::string_view markup) {
    return XmlDocument::Parse(markup).Root();
}

struct Entry {
    void Load(const XmlNode& node) { Size = GetAttrValue(node, "size", -1); }
    void Save(XmlNode elem) const { AddAttrValue(elem, "size", Size); }
    int Size = 0;
};

template <class T>
void CheckReading(const char* text, std::optional<T> expected, T neutral = {}) {
    CAPTURE(text);
    XmlNode node = Root("<a/>");
    node.SetAttribute("x", text);
    T value;
    CHECK(TryGetAttrValue(node, "x", value) == expected.has_value());
    CHECK(value == expected.value_or(neutral));
    CHECK_FALSE(TryGetAttrValue(node, "y", value));
    CHECK(value == neutral);
}

template <class T>
void CheckWriting(const T& value, const char* text) {
    XmlNode node = Root("<a x='old'/>");
    AddAttrValue(node, "x", value);
    CHECK(node.Attribute("x") == text);
    CHECK(GetAttrValue(node, "x", T{}) == value);
}

}  // namespace

TEST_CASE("attributes are read by type, and never fail") {
    LogRecorder log;
    CheckReading<int32_t>(" (1,234) ", -1234);
    CheckReading<int32_t>("12.0", 12);
    CheckReading<int32_t>("12.5", {});
    CheckReading<uint32_t>("-1", {});
    CheckReading<float>("1.5", 1.5f);
    CheckReading<bool>(" TRUE ", true);
    CheckReading<bool>("1", {});
    CheckReading<std::string>("", "");
    CheckReading<DateTime>("1700000000", DateTime(2023, 11, 14, 22, 13, 20));
    CheckReading<DateTime>("2024-05-01 13-45", DateTime(2024, 5, 1, 13, 45));
    CheckReading<DateTime>("2024-05-01", DateTime(2024, 5, 1));
    CheckReading<DateTime>("2024-05-01 13:45", {});
    CheckReading<DateTime>("999999999999999", {});
    CheckReading<TimeDelta>("9223372036854775807", {});
    CheckReading<TimeDelta>("1500", TimeDelta::FromSec(1.5f));
    CheckReading<TimeDelta>("1h 30m", TimeDelta::FromMin(90));
    CheckReading<TimeDelta>("soon", {});
    CheckReading<SystemLanguage>("German", SystemLanguage::German, SystemLanguage::Unknown);
    CheckReading<SystemLanguage>("Klingon", {}, SystemLanguage::Unknown);

    CHECK(GetAttrValue(XmlNode(), "x", 7) == 7);
    CHECK(GetAttrValue(Root("<a x='text'/>"), "x", "none") == "text");
    CHECK_THROWS_WITH_AS(GetNotEmptyStringAttr(Root("<a id=''/>"), "id"),
                         "GetNotEmptyStringAttr: string attribute wrong(id)",
                         Runtime::InvalidOperationException);
}

TEST_CASE("attributes are written so that they read back") {
    CheckWriting<int64_t>(-12345678901, "-12345678901");
    CheckWriting(true, "true");
    CheckWriting(0.1f, "0.1");
    CheckWriting(DateTime(2023, 11, 14, 22, 13, 20), "1700000000");
    CheckWriting(TimeDelta::FromSec(1.5f), "1500");
    CheckWriting(SystemLanguage::Russian, "Russian");
    CheckWriting<std::string>("a < \"b\"", "a < \"b\"");

    XmlNode node = Root("<a flag='false' count='2'/>");
    CHECK(TryChangeAttr<bool>(node, "flag", [](bool flag) { return !flag; }));
    CHECK(TryChangeAttr<int32_t>(node, "count", [](int32_t count) { return count * 21; }));
    CHECK_FALSE(TryChangeAttr<int32_t>(node, "none", [](int32_t count) { return count; }));
    AddNonDefaultValue(node, "same", 5, 5);
    AddNonDefaultValue(node, "sign", -1.f, 1.f);
    AddNonDefaultValue(node, "other", 5, 6);
    CHECK(node.ToMarkup() == "<a flag=\"True\" count=\"42\" other=\"5\"/>");

    SaveVectorToNode({2, 1.5f}, node);
    CHECK(CreateVectorFromNode(node) == Engine::Vector2{2, 0});
}

TEST_CASE("lists and maps of values and records read back in order") {
    XmlNode root = Root("<root/>");
    SaveNodeList(root, "price", "usd", std::vector{4.99f, 0.5f});
    SaveNodeList(root.Append("tags"), "tag", "id", std::vector<std::string>{"b", "a"});
    SaveNodeList(root, "file", std::vector{Entry{3}, Entry{4}});
    SaveNodeDict(root, "flag", Runtime::OrderedMap<std::string, bool>{{"z", true}, {"a", false}});
    SaveNodeDict(root, "config",
                 Runtime::OrderedMap<std::string, std::shared_ptr<Entry>>{
                     {"none", nullptr}, {"main", std::make_shared<Entry>(Entry{9})}});
    CHECK(root.ToMarkup() ==
          "<root><price usd=\"4.99\"/><price usd=\"0.5\"/><tags><tag id=\"b\"/><tag id=\"a\"/></tags>"
          "<file size=\"3\"/><file size=\"4\"/><flag name=\"z\" value=\"true\"/><flag name=\"a\" "
          "value=\"false\"/>"
          "<config name=\"main\" size=\"9\"/></root>");

    CHECK(LoadNodeList(root, "price", "usd", 0.f) == std::vector{4.99f, 0.5f});
    CHECK(LoadNodeList(root.Child("tags"), "tag", "id") == Texts{"b", "a"});
    CHECK(LoadNodeList(root.Child("none"), "tag", "id").empty());
    CHECK(LoadNodeDict(root, "flag", false) ==
          Runtime::OrderedMap<std::string, bool>{{"z", true}, {"a", false}});
    CHECK(LoadNodeDict(root, "config", [](const std::string&) { return Entry(); }).At("main").Size == 9);
    CHECK_THROWS_AS(LoadNodeDict(root, "price", 0), Runtime::InvalidOperationException);

    // The first child is skipped, so the second one gets the same index.
    int calls = 0;
    const auto files = LoadNodeList(root, "file", [&](size_t index) {
        CHECK(index == 0);
        return calls++ == 0 ? nullptr : std::make_shared<Entry>();
    });
    REQUIRE(files.size() == 1);
    CHECK(files[0]->Size == 4);
}

TEST_CASE("what stands in an element of its own is found there, and appears whole or not at all") {
    XmlNode root = Root("<root/>");
    SaveNodeListWithParent(root, "tags", "tag", "id", std::vector<std::string>{"b"});
    SaveNodeDictWithParent(root, "flags", "flag", Runtime::OrderedMap<std::string, bool>{{"z", true}});
    SaveToNewChild(root, "cover", Entry{2});
    SaveListToNewChild(root, "files", "file", std::vector{Entry{3}, Entry{4}});
    const std::string markup =
        "<root><tags><tag id=\"b\"/></tags><flags><flag name=\"z\" value=\"true\"/></flags>"
        "<cover size=\"2\"/><files><file size=\"3\"/><file size=\"4\"/></files></root>";
    CHECK(root.ToMarkup() == markup);

    struct Unwritable {
        void Save(XmlNode) const { throw Runtime::InvalidOperationException("no"); }
    };
    CHECK_THROWS(SaveToNewChild(root, "cover", Unwritable()));
    CHECK_THROWS(SaveListToNewChild(root, "files", "file", std::vector{Unwritable()}));
    CHECK(root.ToMarkup() == markup);

    CHECK(SelectFirstNode(root, "files", "file") == root.Child("files").Child("file"));
    CHECK_FALSE(SelectFirstNode(root, "none", "file"));
    CHECK_FALSE(SelectFirstNode(XmlNode(), "file"));
}

TEST_CASE("a record fills a document and is read from it") {
    TimeDelta delta = TimeDelta::FromSec(1.5f);
    const XmlDocument document = CreateFrom(delta);
    CHECK(document.ToMarkup() == "<root time=\"1500\"/>");
    CHECK(LoadAs<TimeDelta>(document) == delta);
    CHECK(LoadAs<TimeDelta>(XmlDocument::Parse("<other/>")).IsZero());

    const XmlNode root = Root("<root><sizes><small size='2'/></sizes></root>");
    Entry entry;
    LoadFromXPath(root, "sizes/small", entry);
    LoadFromXPath(root, "sizes/large", entry);
    CHECK(entry.Size == 2);
}

TEST_CASE("functions make the items of lists and maps") {
    const XmlNode node = Root("<a><e name='x' size='1'/><e name='y'/></a>");
    const auto sizes =
        LoadNodeRawList(node, "e", [](const XmlNode& child) { return child.Attribute("size"); });
    REQUIRE(sizes.size() == 1);
    const XmlNode copy = Root("<a/>");
    SaveNodeRawList(copy, "s", sizes, [](const auto& size, XmlNode child) { child.SetValue(*size); });
    CHECK(copy.ToMarkup() == "<a><s>1</s></a>");

    const auto later = LoadNodeDict(node, "e", [](const std::string&, size_t index) {
        return index > 0 ? std::make_shared<Entry>() : nullptr;
    });
    CHECK((later.Count() == 1 && later.Contains("y")));
}

TEST_CASE("a number that is no duration loads as none") {
    TimeDelta delta = TimeDelta::FromSec(1);
    delta.Load(Root("<a time='9223372036854775807'/>"));
    CHECK(delta.IsZero());
}
