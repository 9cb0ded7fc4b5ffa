#include <doctest/doctest.h>

#include "engine/xml/XmlDocument.h"
#include "engine/xml/XmlSchema.h"

using namespace Engine;

TEST_CASE("a document reads without comments and blanks, and writes what it holds") {
    const XmlDocument document = XmlDocument::Parse(
        "\xEF\xBB\xBF<?xml version='1.0' encoding='windows-1251'?>\n"
        "<!-- top --><root a='1 &lt; 2'>\n"
        "  <item name='слово'/> <!-- inner -->\n"
        "  <xs:item xmlns:xs='urn:x' xs:k='v'>one <!-- -->&amp; <![CDATA[<two>]]></xs:item>\n"
        "</root>");
    const XmlNode root = document.Root();
    CHECK(root.Attribute("a") == "1 < 2");
    CHECK_FALSE(root.Attribute("A"));
    CHECK(root.Child("item").Line() == 3);
    CHECK(root.Child("xs:item").Attribute("xs:k") == "v");
    CHECK(root.Child("xs:item").Value() == "one & <two>");
    CHECK(root.ToMarkup() ==
          "<root a=\"1 &lt; 2\"><item name=\"слово\"/>"
          "<xs:item xmlns:xs=\"urn:x\" xs:k=\"v\">one &amp; &lt;two&gt;</xs:item></root>");
    CHECK(document.ToMarkup() == root.ToMarkup());
    CHECK(XmlDocument::Parse("<a><b c='1'/></a>").ToMarkup(true) == "<a>\n  <b c=\"1\"/>\n</a>\n");
}

TEST_CASE("the first fault is told with its place") {
    const struct {
        const char* Text;
        int Line, Column;
        const char* Problem;
    } cases[] = {
        {"", 1, 1, "empty"},
        {"no markup", 1, 1, "expected"},
        {"<a>\n<b>\n</a>", 3, 5, "mismatch"},
        {"<a>\n<b x='слово' x='1'/></a>", 2, 19, "redefined"},
        {"<a><x:b/></a>", 1, 8, "prefix"},
        {"<a>&name;</a>", 1, 10, "name"},
        {"<!DOCTYPE a [<!ENTITY e 'x'>]><a>&e;</a>", 1, 13, "Document types are not accepted"},
        {"<!DOCTYPE a SYSTEM 'file:///etc/passwd'><a/>", 1, 40, "Document types are not accepted"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.Text);
        try {
            XmlDocument::Parse(test.Text);
            FAIL("no fault found");
        } catch (const XmlException& e) {
            CHECK(e.Line == test.Line);
            CHECK(e.Column == test.Column);
            CHECK_MESSAGE(e.Message().find(test.Problem) != std::string::npos, e.Message());
        }
    }
}

TEST_CASE("nodes move, and outlive their place and their document's handle") {
    XmlNode kept;
    {
        XmlDocument document = XmlDocument::Create();
        XmlNode root = document.Append("root");
        CHECK_THROWS_AS(document.Append("second"), Runtime::InvalidOperationException);
        XmlNode a = root.Append("a"), b = root.Append("b");
        CHECK_THROWS_AS(root.Append(root), Runtime::InvalidOperationException);
        a.SetAttribute("x", "1");
        a.SetAttribute("y", "&lt; \"2\"");
        a.SetAttribute("x", "3");
        const XmlNode attribute = *a.Attributes().begin();
        CHECK(a.RemoveAttribute("x"));
        CHECK_FALSE(a.RemoveAttribute("x"));
        CHECK(attribute.Value() == "3");

        root.RemoveChildren();
        CHECK(root.ToMarkup() == "<root/>");
        CHECK_FALSE(a.Parent());
        root.Append(b);
        root.Append(a);
        CHECK(root.ToMarkup() == "<root><b/><a y=\"&amp;lt; &quot;2&quot;\"/></root>");

        XmlDocument other = XmlDocument::Create();
        CHECK_THROWS_AS(other.Append(root), Runtime::InvalidOperationException);
        other.Append(other.Import(root));
        root.SetValue("text");
        CHECK(other.Root().Child("a").Attribute("y") == "&lt; \"2\"");
        kept = b;
    }
    CHECK(kept.Document().Root().Value() == "text");
    CHECK(kept.Name() == "b");
    CHECK_THROWS_AS(XmlNode().Name(), Runtime::NullReferenceException);
}

TEST_CASE("paths select elements and attributes relative to a node") {
    const XmlDocument document = XmlDocument::Parse("<r><i n='1'/><s><i n='2'/><i n='3'/></s></r>");
    CHECK(document.SelectFirst("r") == document.Root());
    CHECK_FALSE(document.SelectFirst("s"));
    CHECK(document.Root().SelectFirst("s/i[2]/@n").Value() == "3");
    CHECK(document.Root().SelectFirst("s").SelectAll("../i").size() == 1);
    CHECK(document.SelectAll("//i").size() == 3);
    CHECK_THROWS_AS(document.SelectAll("i[["), Runtime::ArgumentException);
}

TEST_CASE("what XML cannot carry never gets into a file unnoticed") {
    XmlDocument document = XmlDocument::Create();
    XmlNode root = document.Append("root");
    root.SetAttribute("name", "a\xFFz");
    CHECK(XmlDocument::Parse(document.ToMarkup()).Root().Attribute("name") == "a\uFFFDz");
    for (const char* text : {"a\x01z", "a\uFFFFz", "a\uFFFEz"}) {
        root.SetAttribute("name", text);
        CHECK_THROWS_AS(document.ToMarkup(), Runtime::ArgumentException);
    }
    CHECK_THROWS_AS(root.Append("two words"), Runtime::ArgumentException);
    CHECK_THROWS_AS(root.SetAttribute("a='1' b", "x"), Runtime::ArgumentException);
}

TEST_CASE("a schema on a base schema tells what is wrong") {
    const auto schemaOf = [](const std::string& content) {
        return XmlDocument::Parse("<xs:schema xmlns:xs='http://www.w3.org/2001/XMLSchema'>" + content +
                                  "</xs:schema>");
    };
    const XmlDocument base = schemaOf(
        "<xs:simpleType name='Small'><xs:restriction base='xs:int'>"
        "<xs:maxInclusive value='9'/></xs:restriction></xs:simpleType>");
    const XmlDocument own = schemaOf(
        "<xs:element name='root'><xs:complexType>"
        "<xs:attribute name='n' type='Small'/></xs:complexType></xs:element>");

    CHECK_THROWS_AS(XmlSchema{own}, Runtime::InvalidOperationException);  // Small is missing
    const XmlSchema schema(own, base);
    CHECK(schema.Validate(XmlDocument::Parse("<root n='9'/>")).empty());
    const std::vector<std::string> faults = schema.Validate(XmlDocument::Parse("<root\n n='10' m=''/>"));
    REQUIRE(faults.size() >= 2);
    CHECK(faults[0].find("line 2: ") == 0);
}

TEST_CASE("texts that would take minutes or gigabytes are refused") {
    const auto crowded = [](int count) {
        std::string text = "<a";
        for (int i = 0; i < count; ++i) text += " a" + std::to_string(i) + "='>=\"'";
        return text + "/>";
    };
    CHECK(XmlDocument::Parse(crowded(200)).Root().Attribute("a199"));
    CHECK_THROWS_WITH(XmlDocument::Parse(crowded(201)), doctest::Contains("too many attributes"));
    CHECK_THROWS_WITH(XmlDocument::Parse("<a>" + std::string(5 << 20, ' ') + "</a>"),
                      doctest::Contains("too long"));
    CHECK_NOTHROW(XmlDocument::Parse("<a><!-- " + std::string(300, '=') + " --></a>"));
}
