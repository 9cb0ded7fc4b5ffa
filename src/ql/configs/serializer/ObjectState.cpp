/*
 * Builds the nodes of config trees and lays an edited tree over its original. The factories share
 * one helper for the common fields and then add what their mode needs, so fields of other modes
 * keep their defaults. The merge goes down both trees together and pairs children by Id. It copies
 * a node before changing it, because other trees may hold the same node.
 */
#include "ql/configs/serializer/ObjectState.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(ObjectMode, "QL.Core.ConfigSerializer.Data.ObjectMode", Invalid, Simple, Complex, Array,
              Dictionary, DictionaryEntry)

namespace {

using States = std::vector<ObjectState::Ptr>;

// The node is still mutable here so that a factory can go on filling it; it becomes const when the
// factory returns it as a Ptr.
std::shared_ptr<ObjectState> NewState(ObjectMode mode, std::string id, std::string type,
                                      std::string customFormat) {
    const auto state = std::make_shared<ObjectState>();
    state->Mode = mode;
    state->Id = std::move(id);
    state->Type = std::move(type);
    state->CustomValueFormat = std::move(customFormat);
    return state;
}

// Null when no node has the id, which Override takes as "no original". With duplicate ids the
// first one wins.
ObjectState::Ptr Find(const States& states, const std::string& id) {
    for (const ObjectState::Ptr& state : states) {
        if (state && state->Id == id) return state;
    }
    return nullptr;
}

// The result follows the order of the updated list and skips its null entries. Originals without a
// counterpart are not in it: original ids 0, 1, 2 and updated ids 0, 2 give two nodes.
States OverrideAll(const States& original, const States& updated) {
    States result;
    for (const ObjectState::Ptr& state : updated) {
        if (state) result.push_back(ObjectState::Override(Find(original, state->Id), state));
    }
    return result;
}

}  // namespace

ObjectState::Ptr ObjectState::CreateSimple(std::string id, std::string type, std::optional<std::string> value,
                                           std::string format, std::string customFormat, float minValue,
                                           float maxValue, float defaultValue, bool allowCustomValues) {
    const auto state = NewState(ObjectMode::Simple, std::move(id), std::move(type), std::move(customFormat));
    state->Value = std::move(value);
    state->Format = std::move(format);
    state->MinValue = minValue;
    state->MaxValue = maxValue;
    state->DefaultValue = defaultValue;
    state->AllowCustomValues = allowCustomValues;
    return state;
}

ObjectState::Ptr ObjectState::CreateComplex(std::string id, std::string type, std::string customFormat,
                                            float minValue, float maxValue, bool allowCustomValues,
                                            States props) {
    const auto state = NewState(ObjectMode::Complex, std::move(id), std::move(type), std::move(customFormat));
    state->MinValue = minValue;
    state->MaxValue = maxValue;
    state->AllowCustomValues = allowCustomValues;
    state->Props = std::move(props);
    return state;
}

ObjectState::Ptr ObjectState::CreateArray(std::string id, std::string arrayType, std::string elementType,
                                          std::string customFormat, std::string elementCustomFormat,
                                          States items) {
    const auto state =
        NewState(ObjectMode::Array, std::move(id), std::move(arrayType), std::move(customFormat));
    state->ElementType = std::move(elementType);
    state->ElementCustomValueFormat = std::move(elementCustomFormat);
    state->Items = std::move(items);
    return state;
}

ObjectState::Ptr ObjectState::CreateDictionary(std::string id, std::string dictionaryType,
                                               std::string keyType, std::string valueType,
                                               std::string customFormat, std::string keyCustomFormat,
                                               std::string valueCustomFormat, States items) {
    const auto state =
        NewState(ObjectMode::Dictionary, std::move(id), std::move(dictionaryType), std::move(customFormat));
    state->DKeyType = std::move(keyType);
    state->DValueType = std::move(valueType);
    state->DKeyCustomValueFormat = std::move(keyCustomFormat);
    state->DValueCustomValueFormat = std::move(valueCustomFormat);
    state->Items = std::move(items);
    return state;
}

// An entry has no type or catalog of its own; those are in its key and value nodes.
ObjectState::Ptr ObjectState::CreateDictionaryEntry(std::string id, Ptr key, Ptr value) {
    const auto state = NewState(ObjectMode::DictionaryEntry, std::move(id), {}, {});
    state->DKey = std::move(key);
    state->DValue = std::move(value);
    return state;
}

ObjectState::Ptr ObjectState::Override(const Ptr& original, const Ptr& updated) {
    // A missing update keeps the original, so the result is null only when both are.
    if (!updated) return original;
    // A simple node has no children to merge and replaces the original whole, even when it holds
    // no value.
    if (updated->Mode == ObjectMode::Simple) return updated;

    // Stands in for a missing original: it has no children, so the lookups below find nothing to
    // merge with.
    static const ObjectState nothing;
    const ObjectState& old = original ? *original : nothing;
    // Type, range and catalogs come from the updated node. The copy is shallow, so children stay
    // shared until they are replaced below.
    const auto result = std::make_shared<ObjectState>(*updated);
    switch (updated->Mode) {
        case ObjectMode::Complex:
            result->Props = OverrideAll(old.Props, updated->Props);
            // Members that only the original has go behind the edited ones: original a, b, c and
            // updated c, a give c, a, b.
            for (const Ptr& state : old.Props) {
                if (state && !Find(updated->Props, state->Id)) result->Props.push_back(state);
            }
            return result;
        case ObjectMode::Array:
        case ObjectMode::Dictionary:
            // The original's items only fill in what an edited item with the same id leaves out;
            // three old items and one new one leave one.
            result->Items = OverrideAll(old.Items, updated->Items);
            return result;
        case ObjectMode::DictionaryEntry:
            result->DKey = Override(old.DKey, updated->DKey);
            result->DValue = Override(old.DValue, updated->DValue);
            return result;
        // Simple has returned above, so this is left for Invalid and for numbers outside the enum.
        default:
            throw Runtime::InvalidOperationException(Runtime::Format("Unsupported mode: {0}", updated->Mode));
    }
}

std::string ObjectState::ToString() const {
    switch (Mode) {
        case ObjectMode::Complex:
            return Runtime::Format("'{0}' = ... [{1}]", Id, Type);
        case ObjectMode::Array:
            return Runtime::Format("'{0}' = ... [Array<{1}>, {2}]", Id, ElementType, Type);
        case ObjectMode::Dictionary:
            return Runtime::Format("'{0}' = ... [Dictionary<{1}, {2}>, {3}]", Id, DKeyType, DValueType, Type);
        case ObjectMode::DictionaryEntry:
            return Runtime::Format("{0} => {1}", DKey, DValue);
        default:
            return Runtime::Format("'{0}' = '{1}' [{2}]", Id, Value, Type);
    }
}

}  // namespace QL
