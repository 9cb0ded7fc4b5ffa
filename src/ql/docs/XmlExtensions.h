#pragma once

#include <concepts>
#include <string>
#include <vector>

#include "engine/xml/XmlDocument.h"
#include "ql/docs/XmlNodeSerializable.h"
#include "runtime/DateTime.h"
#include "runtime/Format.h"
#include "runtime/OrderedMap.h"

namespace Engine {
enum class SystemLanguage : int32_t;
struct Vector2;
}  // namespace Engine

/// Typed values, lists and maps in hand-written XML formats. Reading never fails for a missing or unreadable
/// attribute: there is always a default. An empty node handle reads like an element with nothing in it, so
/// that `LoadNodeList(node.Child("items"), "item", ...)` is safe without a test.
namespace QL {

class TimeDelta;

template <class T, class... Types>
concept OneOf = (std::same_as<T, Types> || ...);
/// What an attribute can hold. Numbers are read in every usual form; a date is a number of Unix seconds,
/// "yyyy-MM-dd HH-mm" or "yyyy-MM-dd"; a duration is a number of milliseconds or "1d 2h 3m 4.5s".
template <class T>
concept XmlAttributeValue = OneOf<T, bool, int32_t, uint32_t, int64_t, uint64_t, float, double, std::string,
                                  Runtime::DateTime, TimeDelta, Engine::SystemLanguage>;

/// False, and the type's neutral value, when the attribute is missing or unreadable.
template <XmlAttributeValue T>
bool TryGetAttrValue(const Engine::XmlNode& node, std::string_view name, T& result);

template <XmlAttributeValue T>
T GetAttrValue(const Engine::XmlNode& node, std::string_view name, T missing) {
    T value;
    return TryGetAttrValue(node, name, value) ? value : missing;
}
std::string GetAttrValue(const Engine::XmlNode& node, std::string_view name, const char* missing);
bool HasAttrValue(const Engine::XmlNode& node, std::string_view name);
/// Throws an InvalidOperationException when the attribute is missing or empty.
std::string GetNotEmptyStringAttr(const Engine::XmlNode& node, std::string_view name);

/// Adds the attribute or replaces its value.
template <XmlAttributeValue T>
void AddAttrValue(Engine::XmlNode elem, std::string_view name, const T& value);
void AddAttrValue(Engine::XmlNode elem, std::string_view name, const char* value);
/// Leaves the default out. Real numbers that differ only in their sign count as equal.
template <XmlAttributeValue T>
void AddNonDefaultValue(Engine::XmlNode elem, std::string_view name, const T& value, const T& defaultValue);

/// Replaces a readable value by what the function makes of it; flags then read "True" or "False".
template <XmlAttributeValue T, std::invocable<T> Map>
bool TryChangeAttr(Engine::XmlNode node, std::string_view name, const Map& map) {
    T value;
    if (!TryGetAttrValue(node, name, value)) return false;
    node.SetAttribute(name, Runtime::ToText(map(value)));
    return true;
}

/// What the first node that a path selects ("sizes", "sizes/small") tells the record; without one the record
/// stays as it is.
void LoadFromXPath(const Engine::XmlNode& parent, std::string_view path, XmlNodeLoadable auto& record) {
    if (const Engine::XmlNode node = parent ? parent.SelectFirst(path) : Engine::XmlNode()) record.Load(node);
}

/// Lists are child elements of one name, an item each, with the item in an attribute.
template <XmlAttributeValue T>
std::vector<T> LoadNodeList(const Engine::XmlNode& node, std::string_view name, std::string_view attrName,
                            T missing) {
    std::vector<T> list;
    if (!node) return list;
    for (const Engine::XmlNode& child : node.Children(name))
        list.push_back(GetAttrValue(child, attrName, missing));
    return list;
}
/// Throws for an item without text.
std::vector<std::string> LoadNodeList(const Engine::XmlNode& node, std::string_view name,
                                      std::string_view attrName);
void SaveNodeList(Engine::XmlNode elem, std::string_view name, std::string_view attrName, const auto& list) {
    for (const auto& item : list) AddAttrValue(elem.Append(name), attrName, item);
}

/// Maps are child elements of one name, with the key in "name" and a plain value in "value". A child without
/// key throws; of two with the same key the later one counts.
template <XmlAttributeValue T>
Runtime::OrderedMap<std::string, T> LoadNodeDict(const Engine::XmlNode& node, std::string_view name,
                                                 T missing) {
    Runtime::OrderedMap<std::string, T> map;
    if (!node) return map;
    for (const Engine::XmlNode& child : node.Children(name))
        map.Set(GetNotEmptyStringAttr(child, "name"), GetAttrValue(child, "value", missing));
    return map;
}

/// A record is stored as it is or by a pointer, which may be null.
template <class Item>
auto* RecordOf(Item& item) {
    if constexpr (XmlNodeSaveable<std::remove_const_t<Item>> || XmlNodeLoadable<std::remove_const_t<Item>>)
        return &item;
    else
        return item.get();
}

/// Lists and maps of records that have an XML form of their own. The factory makes each record: from the
/// index that it will have in the list, or from its key. Where it gives null, the child is skipped; null
/// records are not written.
template <std::invocable<size_t> Factory>
auto LoadNodeList(const Engine::XmlNode& node, std::string_view name, const Factory& factory) {
    std::vector<std::invoke_result_t<Factory, size_t>> list;
    if (!node) return list;
    for (const Engine::XmlNode& child : node.Children(name)) {
        auto item = factory(list.size());
        if (!RecordOf(item)) continue;
        RecordOf(item)->Load(child);
        list.push_back(std::move(item));
    }
    return list;
}
/// This factory also learns how many children came before.
template <std::invocable<const std::string&, size_t> Factory>
auto LoadNodeDict(const Engine::XmlNode& node, std::string_view name, const Factory& factory) {
    Runtime::OrderedMap<std::string, std::invoke_result_t<Factory, const std::string&, size_t>> map;
    if (!node) return map;
    size_t index = 0;
    for (const Engine::XmlNode& child : node.Children(name)) {
        const std::string key = GetNotEmptyStringAttr(child, "name");
        auto item = factory(key, index++);
        if (!RecordOf(item)) continue;
        RecordOf(item)->Load(child);
        map.Set(key, std::move(item));
    }
    return map;
}

template <std::invocable<const std::string&> Factory>
auto LoadNodeDict(const Engine::XmlNode& node, std::string_view name, const Factory& factory) {
    return LoadNodeDict(node, name, [&](const std::string& key, size_t) { return factory(key); });
}

void SaveNodeList(Engine::XmlNode elem, std::string_view name, const auto& list) {
    for (const auto& item : list) {
        if (const auto* record = RecordOf(item)) record->Save(elem.Append(name));
    }
}
template <class V>
void SaveNodeDict(Engine::XmlNode elem, std::string_view name,
                  const Runtime::OrderedMap<std::string, V>& map) {
    const auto append = [&](const std::string& key) {
        const Engine::XmlNode child = elem.Append(name);
        AddAttrValue(child, "name", key);
        return child;
    };
    for (const auto& [key, value] : map) {
        if constexpr (XmlAttributeValue<V>)
            AddAttrValue(append(key), "value", value);
        else if (const auto* record = RecordOf(value))
            record->Save(append(key));
    }
}

/// Lists of items that have no form of their own: the function makes an item of each child, and one that is
/// null or nothing is skipped.
template <std::invocable<const Engine::XmlNode&> Factory>
auto LoadNodeRawList(const Engine::XmlNode& node, std::string_view name, const Factory& factory) {
    std::vector<std::invoke_result_t<Factory, const Engine::XmlNode&>> list;
    if (!node) return list;
    for (const Engine::XmlNode& child : node.Children(name)) {
        auto item = factory(child);
        if constexpr (requires { *item; }) {
            if (!item) continue;
        }
        list.push_back(std::move(item));
    }
    return list;
}

void SaveNodeRawList(Engine::XmlNode elem, std::string_view name, const auto& list, const auto& fill) {
    for (const auto& item : list) fill(item, elem.Append(name));
}

/// What was written above, inside a new child element of its own.
void SaveNodeListWithParent(Engine::XmlNode elem, std::string_view parentName, std::string_view name,
                            const auto&... attrNameAndList) {
    SaveNodeList(elem.Append(parentName), name, attrNameAndList...);
}
void SaveNodeDictWithParent(Engine::XmlNode elem, std::string_view parentName, std::string_view name,
                            const auto& map) {
    SaveNodeDict(elem.Append(parentName), name, map);
}
/// These add the new child once it is filled: a record that fails to save itself leaves nothing behind.
void SaveToNewChild(Engine::XmlNode parent, std::string_view name, const XmlNodeSaveable auto& record) {
    const Engine::XmlNode child = parent.Document().CreateElement(name);
    record.Save(child);
    parent.Append(child);
}
void SaveListToNewChild(Engine::XmlNode parent, std::string_view name, std::string_view nodeName,
                        const auto& list) {
    const Engine::XmlNode child = parent.Document().CreateElement(name);
    SaveNodeList(child, nodeName, list);
    parent.Append(child);
}

/// The first child element of that name, or of the first one named `parentName`; empty when there is none.
inline Engine::XmlNode SelectFirstNode(const Engine::XmlNode& parent, std::string_view name) {
    return parent ? parent.Child(name) : Engine::XmlNode();
}
inline Engine::XmlNode SelectFirstNode(const Engine::XmlNode& parent, std::string_view parentName,
                                       std::string_view name) {
    return SelectFirstNode(SelectFirstNode(parent, parentName), name);
}

/// A whole document with the element "root", which the record fills, and back.
Engine::XmlDocument CreateFrom(const XmlNodeSaveable auto& record) {
    Engine::XmlDocument document = Engine::XmlDocument::Create();
    record.Save(document.Append("root"));
    return document;
}
template <XmlNodeLoadable T>
T LoadAs(const Engine::XmlDocument& document) {
    T record;
    record.Load(document.Child("root"));
    return record;
}

/// "x" and "y": written as real numbers, read as whole ones.
Engine::Vector2 CreateVectorFromNode(const Engine::XmlNode& node);
void SaveVectorToNode(Engine::Vector2 vector, Engine::XmlNode node);

}  // namespace QL
