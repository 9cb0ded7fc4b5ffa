#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "runtime/ConfigNote.h"

namespace QL {

enum class ObjectMode : int32_t {
    Invalid = 0,
    Simple = 1,
    Complex = 2,
    Array = 3,
    Dictionary = 4,
    DictionaryEntry = 5
};

/// A config object as a tree that tools show and edit: each node names a member, its type and its value as
/// text, and says which values may be offered for it. Trees share the nodes that they have in common, so a
/// node never changes once it is part of one.
struct ObjectState {
    using Ptr = std::shared_ptr<const ObjectState>;
    static constexpr float None = Runtime::CustomRange::None;

    // One for each mode. Types go by their full names, and a custom format names a catalog of allowed values.
    static Ptr CreateSimple(std::string id, std::string type, std::optional<std::string> value,
                            std::string format = {}, std::string customFormat = {}, float minValue = None,
                            float maxValue = None, float defaultValue = None, bool allowCustomValues = false);
    static Ptr CreateComplex(std::string id, std::string type, std::string customFormat, float minValue,
                             float maxValue, bool allowCustomValues, std::vector<Ptr> props);
    static Ptr CreateArray(std::string id, std::string arrayType, std::string elementType,
                           std::string customFormat = {}, std::string elementCustomFormat = {},
                           std::vector<Ptr> items = {});
    static Ptr CreateDictionary(std::string id, std::string dictionaryType, std::string keyType,
                                std::string valueType, std::string customFormat = {},
                                std::string keyCustomFormat = {}, std::string valueCustomFormat = {},
                                std::vector<Ptr> items = {});
    static Ptr CreateDictionaryEntry(std::string id, Ptr key, Ptr value);

    /// Lays an edited tree over the one that it came from: members that the edited one leaves out are kept,
    /// collections are replaced. Throws an InvalidOperationException for a node without mode.
    static Ptr Override(const Ptr& original, const Ptr& updated);
    /// "'speed' = '1.5' [System.Single]"
    std::string ToString() const;

    /// The member's config name, an item's index, "key" or "value".
    std::string Id;
    std::string Type;
    ObjectMode Mode = ObjectMode::Invalid;
    std::string CustomValueFormat;  // the catalog of allowed values
    float MinValue = None;
    float MaxValue = None;
    float DefaultValue = None;
    bool AllowCustomValues = false;

    // Simple
    std::string Format;
    std::optional<std::string> Value;
    // Complex
    std::vector<Ptr> Props;
    // Array and Dictionary; a dictionary's items are its entries
    std::vector<Ptr> Items;
    std::string ElementType;
    std::string ElementCustomValueFormat;
    std::string DKeyType, DValueType;
    std::string DKeyCustomValueFormat, DValueCustomValueFormat;
    // DictionaryEntry
    Ptr DKey, DValue;
};

}  // namespace QL
