/*
 * Derives an XSD schema from the description of a config class and checks documents against it.
 * MakeSchema has a SchemaWriter walk from the root class through the classes nested in it: a class
 * becomes a named complex type, and a value with a pattern a named simple type. FindConfigFaults
 * lets KnownParts copy what the class reads into a fresh document, validates that copy and then
 * looks for the RequiredParts in the original. SchemaWriter and KnownParts walk the same
 * properties by the same rules, so a change to how one places names has to be made in the other
 * too.
 */
#include "ql/configs/serializer/ConfigSchema.h"

#include <map>
#include <set>

#include "engine/xml/XmlDocument.h"
#include "engine/xml/XmlSchema.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "ql/configs/serializer/ValueFormats.h"

namespace QL {

using Engine::XmlNode;
using Runtime::TypeInfo;

namespace {

// Whether such a text is a value, its reader says. But a span of "90" would be read as nothing: only 0 may
// lack its unit. And "0,1" would be read as 1: commas only part thousands.
const std::string Digits = "([0-9]*|[1-9][0-9]{0,2}(,[0-9]{3})+)(\\.[0-9]*)?";
// Signs, brackets and spaces may surround the digits: "(1,234.5)" and "-3e5" fit, "12,34" does
// not, as three digits must follow a comma.
const std::string Number = "[+\\-( ]*" + Digits + "([eE][+\\-]?[0-9]+)?[+\\-) ]*";
// "1d 12h" fits as two parts, each with its own unit and at most one space behind it.
const std::string Span = "[0.]+|([+\\-]?" + Digits + "[dhms] ?)+";
constexpr const char* Date = "[0-9]{4}-[0-9]{2}-[0-9]{2}( [0-9]{2}-[0-9]{2})?";

// XSD patterns have no switch for ignoring case, so each letter becomes a pair: "true" gives
// "[Tt][Rr][Uu][Ee]". A character without case, such as a digit, stays as it is.
std::string AnyCase(std::string_view name) {
    std::string pattern;
    for (const char c : name) {
        const std::string upper = Runtime::ToUpper(std::string(1, c));
        const std::string lower = Runtime::ToLower(upper);
        pattern += upper == lower ? upper : "[" + upper + lower + "]";
    }
    return pattern;
}

// Numbers are accepted beside the names, whether or not a member has that number. Flags may be
// lists such as "A, B" or "A,2", with at most one space on either side of the comma.
std::string EnumPattern(const ValueForm& form) {
    std::string names = "-?[0-9]+";
    for (const Runtime::EnumMember& member : form.Type->EnumMembers)
        names += "|" + (form.IgnoresCase ? AnyCase(member.Name) : member.Name);
    // The plain alternatives go out without brackets; AddValue puts them around the whole pattern.
    return form.Type->IsFlags ? "(" + names + ")( ?, ?(" + names + "))*" : names;
}

/// Empty for values of any text.
std::string Pattern(const ValueForm& form, const std::string& format) {
    // The keys are addresses, so a type is found only by the very TypeInfo that TypeOf returns for
    // it.
    static const std::map<const TypeInfo*, std::string> patterns = {
        {&Runtime::TypeOf<int32_t>(), Number},
        {&Runtime::TypeOf<uint32_t>(), Number},
        {&Runtime::TypeOf<int64_t>(), Number},
        {&Runtime::TypeOf<uint64_t>(), Number},
        {&Runtime::TypeOf<float>(), Number},
        {&Runtime::TypeOf<double>(), Number},
        {&Runtime::TypeOf<bool>(), AnyCase("true") + "|" + AnyCase("false")},
        {&Runtime::TypeOf<Runtime::DateTime>(), Date},
        {&Runtime::TypeOf<TimeDelta>(), Number},
    };
    if (form.Type->Kind == Runtime::TypeKind::Enum) return EnumPattern(form);
    // Has to come before the lookup, which knows TimeDelta only as a plain number.
    if (form.Type == &Runtime::TypeOf<TimeDelta>() && TimeDeltaFormat::IsComplex(format)) return Span;
    const auto found = patterns.find(form.Type);
    return found == patterns.end() ? std::string() : found->second;
}

// Leaves out an empty name or type, which is how anonymous types and elements of any content come
// about. Returns the new node, so that calls can be nested.
XmlNode Add(XmlNode parent, const char* element, std::string_view name = {}, std::string_view type = {}) {
    XmlNode node = parent.Append(element);
    if (!name.empty()) node.SetAttribute("name", name);
    if (!type.empty()) node.SetAttribute("type", type);
    return node;
}

/// Child elements of any number and order.
XmlNode AddChoice(XmlNode type) {
    // A sequence would fix the order of the elements; a choice that may be repeated without limit,
    // or not be used at all, leaves order and number open.
    XmlNode choice = type.Append("xs:choice");
    choice.SetAttribute("minOccurs", "0");
    choice.SetAttribute("maxOccurs", "unbounded");
    return choice;
}

// Appends all named types directly to the schema node, however deep the walk is, and refers to
// them by name. One writer has to serve a whole schema, since _known is what keeps a type from
// being defined twice.
class SchemaWriter {
public:
    explicit SchemaWriter(XmlNode schema) : _schema(std::move(schema)) {}

    /// The name of the class's type in the schema.
    std::string AddConfig(const ParseableConfigInfo& config) {
        const std::string name = config.Type->FullName();
        // The name is noted before the members are visited, so a class that contains itself,
        // directly or through others, finds itself known and the recursion ends.
        if (!_known.insert(name).second) return name;
        XmlNode type = Add(_schema, "xs:complexType", name);
        // Elements go first, because XSD wants the attributes of a complex type behind its
        // content.
        AddElements(config, AddChoice(type));
        // Reserved from the start, so that a member of that name cannot declare the attribute a
        // second time.
        std::set<std::string> names = {"cfg_ver"};
        Add(type, "xs:attribute", "cfg_ver", "xs:int");
        for (const ParseablePropertyInfo& property : config.Properties) {
            // When several members share a name, the first one decides the type of the attribute.
            if (property.IsSimple() && names.insert(property.Name()).second)
                AddValue(type, property.Name(), property.Item, property.Options().format);
        }
        return name;
    }

private:
    void AddElements(const ParseableConfigInfo& config, const XmlNode& choice) {
        // An element's name has one meaning in its parent, although members of several versions may share it.
        std::map<std::string, std::pair<XmlNode, std::set<std::string>>> places = {{"", {choice, {}}}};
        for (const ParseablePropertyInfo& property : config.Properties) {
            if (property.IsSimple()) continue;
            // An empty parent name stands for the config's own element, whose place is there from
            // the start.
            const std::string& parent = property.ParentItemName();
            if (!places.contains(parent)) {
                // The enclosing element takes up a name among the config's own elements, so a
                // later member of that name adds no second declaration.
                places[""].second.insert(parent);
                const XmlNode element = Add(choice, "xs:element", parent);
                // The enclosing element gets an anonymous type with a choice of its own, which
                // later members with the same parent go on filling.
                places[parent].first = AddChoice(Add(element, "xs:complexType"));
            }
            auto& [place, names] = places[parent];
            if (names.insert(property.Name()).second) AddElement(property, place);
        }
    }

    void AddElement(const ParseablePropertyInfo& property, const XmlNode& choice) {
        const ParseableItemInfo& item = property.Item;
        XmlNode element = Add(choice, "xs:element", property.Name());
        if (item.Legacy) return;  // any content
        // Outside of maps the element has just what the class has, so it can refer to the class's
        // type directly.
        if (item.Config && !property.IsMap()) return element.SetAttribute("type", AddConfig(*item.Config));

        XmlNode type = Add(element, "xs:complexType");
        if (item.Config) {
            // An entry of a map has its key besides the members of its class. Extending the
            // class's type adds the key here without changing the type for its other uses.
            type = type.Append("xs:complexContent").Append("xs:extension");
            type.SetAttribute("base", AddConfig(*item.Config));
        }
        // An extension may not declare an attribute again that its base has already.
        if (property.IsMap() && !HasNameMember(item.Config)) {
            AddValue(type, "name", property.Key, property.Options().keyFormat)
                .SetAttribute("use", "required");
        }
        // A map of plain values gets both attributes, as in an entry with name "a" and value "3";
        // a list gets only the value.
        if (item.Value) {
            AddValue(type, "value", item, property.Options().format).SetAttribute("use", "required");
        }
    }

    /// Then the key is also one of the object's own values.
    static bool HasNameMember(const ParseableConfigInfo* config) {
        if (!config) return false;
        for (const ParseablePropertyInfo& property : config->Properties) {
            if (property.IsSimple() && property.Name() == "name") return true;
        }
        return false;
    }

    // The item must have a value form, as it is used unchecked. Returns the attribute's node, so
    // that the caller can make it required.
    XmlNode AddValue(const XmlNode& type, const std::string& name, const ParseableItemInfo& item,
                     const std::string& format) {
        const std::string pattern = Pattern(*item.Value, format);
        if (pattern.empty()) return Add(type, "xs:attribute", name, "xs:string");
        // TimeDelta is the one type whose pattern depends on the format. The suffix keeps its two
        // patterns apart, or the first to be added would count for both.
        const std::string typeName = item.Type->FullName() + (pattern == Span ? ".Complex" : "");
        if (_known.insert(typeName).second) {
            XmlNode restriction = Add(_schema, "xs:simpleType", typeName).Append("xs:restriction");
            // A token has its outer spaces removed and inner runs of spaces made one before the
            // pattern is applied, so " 12 " is checked as "12".
            restriction.SetAttribute("base", "xs:token");
            // The brackets make the question mark apply to all alternatives, not just the last,
            // and so let an empty attribute pass.
            restriction.Append("xs:pattern").SetAttribute("value", "(" + pattern + ")?");
        }
        return Add(type, "xs:attribute", name, typeName);
    }

    XmlNode _schema;
    std::set<std::string> _known;  // the types that are there already
};

/// Copies what a class reads. A schema cannot check the elements it knows and let others stand among them.
class KnownParts {
public:
    // Goes through the properties and not through the document, so whatever no property asks for
    // is left behind. An inner config is entered only for an element that exists, so the depth of
    // the document ends the recursion even for a class that contains itself.
    static void Copy(const ParseableConfigInfo& config, const XmlNode& from, XmlNode to) {
        CopyAttribute("cfg_ver", from, to);
        for (const ParseablePropertyInfo& property : config.Properties) {
            if (property.IsSimple()) {
                CopyAttribute(property.Name(), from, to);
            } else if (const std::string& parent = property.ParentItemName(); parent.empty()) {
                CopyItems(property, from, to);
            } else if (const XmlNode items = from.Child(parent)) {
                // Two members with the same parent give two such elements in the copy, which the
                // repeatable choice in the schema allows.
                CopyItems(property, items, to.Append(parent));
            }
        }
    }

private:
    static void CopyItems(const ParseablePropertyInfo& property, const XmlNode& from, XmlNode to) {
        if (property.Item.Legacy) return;  // only it knows its form
        // Takes every element of the name, even where the member is a single object, so faults in
        // repeated elements are found too.
        for (const XmlNode& item : from.Children(property.Name())) {
            XmlNode copy = to.Append(property.Name());
            if (property.IsMap()) CopyAttribute("name", item, copy);
            if (property.Item.Value) CopyAttribute("value", item, copy);
            if (property.Item.Config) Copy(*property.Item.Config, item, copy);
        }
    }

    static void CopyAttribute(const std::string& name, const XmlNode& from, XmlNode& to) {
        // A missing attribute stays missing in the copy, so the schema can still report a required
        // one.
        if (const auto value = from.Attribute(name)) to.SetAttribute(name, *value);
    }
};

// Both public functions begin with this, so a wrong type ends in the exception before any document
// is made.
const ParseableConfigInfo& RequireConfigClass(const ReflectionCache& cache, const TypeInfo& type) {
    if (const ParseableConfigInfo* config = cache.GetImplementationInfo(type)) return *config;
    throw Runtime::InvalidOperationException(type.FullName() + " is no config class");
}

}  // namespace

std::string MakeSchema(const ReflectionCache& cache, const TypeInfo& type) {
    const ParseableConfigInfo& config = RequireConfigClass(cache, type);
    Engine::XmlDocument document = Engine::XmlDocument::Create();
    XmlNode schema = document.Append("xs:schema");
    schema.SetAttribute("xmlns:xs", "http://www.w3.org/2001/XMLSchema");
    XmlNode root = Add(schema, "xs:element", config.NodeName);
    // The types are added to the same schema node, behind the root element; XSD lets an element
    // refer to a type that is defined after it.
    root.SetAttribute("type", SchemaWriter(schema).AddConfig(config));
    return document.ToMarkup(true);
}

std::vector<std::string> FindConfigFaults(const ReflectionCache& cache, const TypeInfo& type,
                                          const XmlNode& root) {
    const ParseableConfigInfo& config = RequireConfigClass(cache, type);
    Engine::XmlDocument known = Engine::XmlDocument::Create();
    // The copy's root is given the class's name, so a root of another name is not reported as a
    // fault.
    KnownParts::Copy(config, root, known.Append(config.NodeName));
    std::vector<std::string> faults =
        Engine::XmlSchema(Engine::XmlDocument::Parse(MakeSchema(cache, type))).Validate(known);

    const auto* required = type.Notes.Find<RequiredParts>();
    // Without that note on the type, the faults of the schema are the whole result.
    if (!required) return faults;
    for (const std::string& path : required->Paths) {
        // Searched in the original root, since the copy has lost everything the class does not
        // know.
        const XmlNode part = root.SelectFirst(path);
        // An attribute has to have some text to count as present, while an element counts even
        // when it is empty.
        if (!part || (part.IsAttribute() && part.Value().empty())) faults.push_back(path + " is missing");
    }
    return faults;
}

}  // namespace QL
