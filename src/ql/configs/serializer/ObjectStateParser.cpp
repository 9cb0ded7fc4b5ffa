/*
 * Lets ConfigFiller read a config object from a tree of states. StateSource is a light cursor over
 * one node and, for a dictionary entry, its key; it hands out further cursors for members and
 * items. Cursors and the texts they return point into the tree, which must outlive them.
 */
#include "ql/configs/serializer/ObjectStateParser.h"

#include "ql/configs/serializer/ConfigFiller.h"

namespace QL {

namespace {

class StateSource {
public:
    static constexpr bool NumbersEntries = true;

    explicit StateSource(const ObjectState* state, const ObjectState* key = nullptr)
        : _state(state), _key(key) {}
    explicit operator bool() const { return _state != nullptr; }

    bool Open(const ParseableConfigInfo&) const { return _state != nullptr; }
    bool Has(const ParseablePropertyInfo& property) const {
        const bool isKnown = property.Collection || property.Item.Value || property.Item.Config;
        return isKnown && Child(property);
    }

    std::optional<std::string_view> Text(const ParseablePropertyInfo& property) const {
        return Child(property).Text();
    }
    std::optional<std::string_view> Text() const { return TextOf(_state); }
    std::optional<std::string_view> Key() const { return TextOf(_key); }

    // Needs a node to search in. Members are matched by config name, and an empty cursor means
    // that the tree does not name the member.
    StateSource Child(const ParseablePropertyInfo& property) const {
        for (const ObjectState::Ptr& state : _state->Props) {
            if (state && state->Id == property.Name()) return StateSource(state.get());
        }
        return StateSource(nullptr);
    }

    // The member's node must exist, so Has comes first. A map takes only entries that have a
    // value, though their key may be missing; other collections take items only from an Array
    // node. What does not fit is skipped.
    template <class Visit>
    void ForEachItem(const ParseablePropertyInfo& property, const Visit& visit) const {
        const ObjectState& collection = *Child(property)._state;
        if (!property.Item.Value && !property.Item.Config) return;
        for (const ObjectState::Ptr& item : collection.Items) {
            if (!item) continue;
            if (property.IsMap() && item->Mode == ObjectMode::DictionaryEntry && item->DValue)
                visit(StateSource(item->DValue.get(), item->DKey.get()));
            else if (!property.IsMap() && collection.Mode == ObjectMode::Array)
                visit(StateSource(item.get()));
        }
    }

    // A tree holds no XML that such a type could load itself from.
    bool Load(const OwnXmlForm&, void*) const { return false; }

private:
    static std::optional<std::string_view> TextOf(const ObjectState* state) {
        if (!state || !state->Value) return {};
        return *state->Value;
    }

    const ObjectState* _state;
    const ObjectState* _key;
};

}  // namespace

bool ObjectStateParser::Parse(const ConfigObject& config, const ObjectState& state,
                              int sequencePosition) const {
    return ConfigFiller<StateSource>::Read(*_cache, config, StateSource(&state), sequencePosition);
}

}  // namespace QL
