#include "ql/configs/serializer/ObjectState.h"

#include "runtime/Describe.h"

namespace QL {

DESCRIBE_ENUM(ObjectMode, "QL.Core.ConfigSerializer.Data.ObjectMode", Invalid, Simple, Complex, Array,
              Dictionary, DictionaryEntry)

namespace {

using States = std::vector<ObjectState::Ptr>;

ObjectState::Ptr Find(const States& states, const std::string& id) {
    for (const ObjectState::Ptr& state : states) {
        if (state && state->Id == id) return state;
    }
    return nullptr;
}

States OverrideAll(const States& original, const States& updated) {
    States result;
    for (const ObjectState::Ptr& state : updated) {
        if (state) result.push_back(ObjectState::Override(Find(original, state->Id), state));
    }
    return result;
}

}  // namespace

ObjectState::Ptr ObjectState::Override(const Ptr& original, const Ptr& updated) {
    if (!updated) return original;
    if (updated->Mode == ObjectMode::Simple) return updated;

    static const ObjectState nothing;
    const ObjectState& old = original ? *original : nothing;
    const auto result = std::make_shared<ObjectState>(*updated);
    switch (updated->Mode) {
        case ObjectMode::Complex:
            result->Props = OverrideAll(old.Props, updated->Props);
            for (const Ptr& state : old.Props) {
                if (state && !Find(updated->Props, state->Id)) result->Props.push_back(state);
            }
            return result;
        case ObjectMode::Array:
        case ObjectMode::Dictionary:
            result->Items = OverrideAll(old.Items, updated->Items);
            return result;
        case ObjectMode::DictionaryEntry:
            result->DKey = Override(old.DKey, updated->DKey);
            result->DValue = Override(old.DValue, updated->DValue);
            return result;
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
