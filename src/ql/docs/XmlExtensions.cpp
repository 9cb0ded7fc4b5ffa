/*
 * Reads typed values from XML attributes and writes them back. Parse and Write choose the text
 * form by type at compile time; TryGetAttrValue wraps Parse and turns its exceptions into a plain
 * false, while AddAttrValue wraps Write. Dates are written as Unix seconds and durations as
 * milliseconds, yet reading also takes their longer written forms.
 */
#include "ql/docs/XmlExtensions.h"

#include <cmath>

#include "engine/device/SystemLanguage.h"
#include "engine/math/Vector.h"
#include "ql/core/EnumFactory.h"
#include "ql/docs/TimeDelta.h"
#include "ql/docs/TimeUtils.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace QL {

using Engine::SystemLanguage;
using Engine::XmlNode;
using Runtime::DateTime;

namespace {

using LanguageFactory = EnumFactory<SystemLanguage, SystemLanguage::Unknown>;

/// What stands for a missing value.
template <class T>
T Neutral() {
    // Empty braces would give the enumerator numbered 0, whichever language that is.
    if constexpr (std::is_same_v<T, SystemLanguage>)
        return SystemLanguage::Unknown;
    else
        return {};
}

std::optional<std::string_view> FindAttribute(const XmlNode& node, std::string_view name) {
    // A missing node counts as a missing attribute, so the readers built on this need no check of
    // their own.
    return node ? node.Attribute(name) : std::nullopt;
}

template <class T>
std::optional<T> Parse(std::string_view text) {
    if constexpr (std::is_same_v<T, bool>) {
        bool flag;
        return Runtime::TypeOf<bool>().FromText(Runtime::Trim(text), &flag) ? std::optional(flag)
                                                                            : std::nullopt;
    } else if constexpr (std::is_same_v<T, std::string>) {
        return std::string(text);
    } else if constexpr (std::is_same_v<T, DateTime>) {
        // "86400" is read as seconds and gives 1970-01-02; text that is no integer is tried as a
        // written date. An integer beyond all dates throws, which TryGetAttrValue catches.
        if (const auto seconds = Runtime::ParseLenient<int64_t>(text))
            return TimeUtils::ConvertFromUnixTimestamp(*seconds);
        return TimeUtils::ParseDocumentDate(text);
    } else if constexpr (std::is_same_v<T, TimeDelta>) {
        // The integer must be tried first: TryParse finds no unit letter in "1500" and would
        // accept it as zero, where this branch gives 1.5 seconds.
        if (const auto milliseconds = Runtime::ParseLenient<int64_t>(text))
            return TimeDelta::FromMsLong(*milliseconds);
        TimeDelta delta;
        return TimeDelta::TryParse(text, delta) ? std::optional(delta) : std::nullopt;
    } else if constexpr (std::is_same_v<T, SystemLanguage>) {
        SystemLanguage language;
        return LanguageFactory::TryParse(text, language) ? std::optional(language) : std::nullopt;
    } else {
        return Runtime::ParseLenient<T>(text);
    }
}

// Dates lose their fractions of a second here, and durations their fractions of a millisecond.
template <class T>
std::string Write(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "true" : "false";
    else if constexpr (std::is_same_v<T, float>)
        return Runtime::NumberText(value, 7);
    else if constexpr (std::is_same_v<T, double>)
        return Runtime::NumberText(value, 15);
    else if constexpr (std::is_same_v<T, DateTime>)
        return std::to_string(TimeUtils::ConvertToUnixTimestamp(value));
    else if constexpr (std::is_same_v<T, TimeDelta>)
        return std::to_string(value.MsLong());
    else if constexpr (std::is_same_v<T, SystemLanguage>)
        return LanguageFactory::ConvertToString(value);
    else
        return Runtime::ToText(value);
}

template <class T>
bool IsDefault(const T& value, const T& defaultValue) {
    if constexpr (std::is_floating_point_v<T>)
        return std::abs(value) == std::abs(defaultValue);
    else
        return value == defaultValue;
}

}  // namespace

template <XmlAttributeValue T>
bool TryGetAttrValue(const XmlNode& node, std::string_view name, T& result) {
    const std::optional<std::string_view> text = FindAttribute(node, name);
    std::optional<T> value;
    try {
        // A throw skips the assignment and leaves the value empty, so it counts as unreadable
        // text.
        if (text) value = Parse<T>(*text);
    } catch (const Runtime::Exception&) {  // a number beyond all dates or durations
    }
    // Written on failure too, so whatever the caller put in beforehand is lost. Only the return
    // value tells a stored zero from a missing or unreadable one.
    result = value ? *value : Neutral<T>();
    return value.has_value();
}

template <XmlAttributeValue T>
void AddAttrValue(XmlNode elem, std::string_view name, const T& value) {
    elem.SetAttribute(name, Write(value));
}

template <XmlAttributeValue T>
void AddNonDefaultValue(XmlNode elem, std::string_view name, const T& value, const T& defaultValue) {
    // A default is left out, not written; an attribute of that name already on the element stays.
    if (!IsDefault(value, defaultValue)) AddAttrValue(elem, name, value);
}

// The templates are defined in this source file, so other translation units can link only against
// the types instantiated here. A new type needs a line below, and its own branch in Parse and
// Write unless the general ones handle it.
#define QL_ATTRIBUTE_VALUE(T)                                            \
    template bool TryGetAttrValue(const XmlNode&, std::string_view, T&); \
    template void AddAttrValue(XmlNode, std::string_view, const T&);     \
    template void AddNonDefaultValue(XmlNode, std::string_view, const T&, const T&);
QL_ATTRIBUTE_VALUE(bool)
QL_ATTRIBUTE_VALUE(int32_t)
QL_ATTRIBUTE_VALUE(uint32_t)
QL_ATTRIBUTE_VALUE(int64_t)
QL_ATTRIBUTE_VALUE(uint64_t)
QL_ATTRIBUTE_VALUE(float)
QL_ATTRIBUTE_VALUE(double)
QL_ATTRIBUTE_VALUE(std::string)
QL_ATTRIBUTE_VALUE(DateTime)
QL_ATTRIBUTE_VALUE(TimeDelta)
QL_ATTRIBUTE_VALUE(SystemLanguage)

std::string GetAttrValue(const XmlNode& node, std::string_view name, const char* missing) {
    // The fallback must not be null, since a string view is built from it when the attribute is
    // absent. An attribute that is present but empty gives the empty text, not the fallback.
    return std::string(FindAttribute(node, name).value_or(missing));
}

bool HasAttrValue(const XmlNode& node, std::string_view name) {
    return FindAttribute(node, name).has_value();
}

std::string GetNotEmptyStringAttr(const XmlNode& node, std::string_view name) {
    // The empty fallback makes an absent attribute and an empty one fail alike.
    std::string text = GetAttrValue(node, name, "");
    if (!text.empty()) return text;
    throw Runtime::InvalidOperationException(
        Runtime::Format("GetNotEmptyStringAttr: string attribute wrong({0})", name));
}

void AddAttrValue(XmlNode elem, std::string_view name, const char* value) {
    elem.SetAttribute(name, value);
}

std::vector<std::string> LoadNodeList(const XmlNode& node, std::string_view name, std::string_view attrName) {
    std::vector<std::string> list;
    if (!node) return list;
    // One child whose attribute is absent or empty throws, and then no part of the list is
    // returned.
    for (const XmlNode& child : node.Children(name)) list.push_back(GetNotEmptyStringAttr(child, attrName));
    return list;
}

Engine::Vector2 CreateVectorFromNode(const XmlNode& node) {
    return {static_cast<float>(GetAttrValue(node, "x", 0)), static_cast<float>(GetAttrValue(node, "y", 0))};
}

void SaveVectorToNode(Engine::Vector2 vector, XmlNode node) {
    AddAttrValue(node, "x", vector.X);
    AddAttrValue(node, "y", vector.Y);
}

}  // namespace QL
