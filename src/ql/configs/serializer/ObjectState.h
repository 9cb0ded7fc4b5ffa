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
    float MinValue = Runtime::CustomRange::None;
    float MaxValue = Runtime::CustomRange::None;
    float DefaultValue = Runtime::CustomRange::None;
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
