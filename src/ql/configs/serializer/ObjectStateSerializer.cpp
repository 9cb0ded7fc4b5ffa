#include "ql/configs/serializer/ObjectStateSerializer.h"

#include <algorithm>

namespace QL {

using Runtime::CustomRange;
using Runtime::CustomValue;
using Runtime::CustomValueMode;
using Runtime::MemberInfo;
using Runtime::TypeInfo;

namespace {

using State = std::shared_ptr<ObjectState>;

bool IsShown(const ParseablePropertyInfo& property, const PropertyFilter& filter) {
    const auto* access = property.Member->Notes.Find<Runtime::ConfigAccess>();
    return filter(access ? access->Rule : std::string_view());
}

std::string Catalog(const MemberInfo& member, CustomValueMode mode) {
    for (const CustomValue* value : member.Notes.FindAll<CustomValue>()) {
        if (value->Mode == mode) return value->Type;
    }
    return {};
}

/// Which values a tool may offer for the node.
void Limit(ObjectState& state, const MemberInfo& member, CustomValueMode mode) {
    state.CustomValueFormat = Catalog(member, mode);
    for (const CustomRange* range : member.Notes.FindAll<CustomRange>()) {
        if (range->Mode != mode) continue;
        state.MinValue = range->Min;
        state.MaxValue = range->Max;
        if (state.Mode != ObjectMode::Simple) return;
        state.DefaultValue = range->Default;
        state.AllowCustomValues = range->AllowCustomValues;
        return;
    }
}

class StateWriter {
public:
    StateWriter(const PropertyFilter& filter, const ConfigSerializer::VersionInfo* versions)
        : _filter(filter), _versions(versions) {}

    State WriteConfig(const ParseableConfigInfo& config, const void* object) {
        const State state = New(ObjectMode::Complex, *config.Type);
        const int version =
            _versions ? _versions->GetElementVersion(*config.Type, config.Version) : config.Version;
        _path.push_back(&config);
        for (const ParseablePropertyInfo& property : config.Properties) {
            if (!property.IsIn(version) || !IsShown(property, _filter)) continue;
            const std::shared_ptr<const void> place = property.Member->Read(object);
            const State member = property.Collection ? WriteCollection(property, place.get())
                                                     : WriteMember(property, property.Item.Get(place.get()));
            if (!member) continue;
            member->Id = property.Name();
            state->Props.push_back(member);
        }
        _path.pop_back();
        return state;
    }

    static State New(ObjectMode mode, const TypeInfo& type) {
        const auto state = std::make_shared<ObjectState>();
        state->Mode = mode;
        state->Type = type.FullName();
        if (type.Collection.Key) {
            state->DKeyType = type.Collection.Key().FullName();
            state->DValueType = type.Collection.Item().FullName();
        } else if (type.Collection.Item) {
            state->ElementType = type.Collection.Item().FullName();
        }
        return state;
    }

private:
    State WriteMember(const ParseablePropertyInfo& property, const void* value) {
        const ParseableItemInfo& item = property.Item;
        std::shared_ptr<void> substitute;
        if (!value && item.Config) {
            // Classes that refer to each other would go on for ever.
            if (std::find(_path.begin(), _path.end(), item.Config) != _path.end()) return nullptr;
            substitute = item.Type->Create();
            value = substitute.get();
        }
        return WriteItem(property, item, value, property.Options().format, CustomValueMode::Default);
    }

    /// Null for what trees do not describe: records that only read themselves.
    State WriteItem(const ParseablePropertyInfo& property, const ParseableItemInfo& item, const void* value,
                    const std::string& format, CustomValueMode mode) {
        State state;
        if (item.Value) {
            state = New(ObjectMode::Simple, *item.Type);
            state->Format = format;
            if (value) state->Value = item.Value->Serialize(value, format);
        } else if (item.Config && value) {
            state = WriteConfig(*item.Config, value);
        } else {
            return nullptr;
        }
        Limit(*state, *property.Member, mode);
        return state;
    }

    State WriteCollection(const ParseablePropertyInfo& property, const void* collection) {
        const MemberInfo& member = *property.Member;
        const State state =
            New(property.IsMap() ? ObjectMode::Dictionary : ObjectMode::Array, *property.Collection);
        state->CustomValueFormat = Catalog(member, CustomValueMode::Default);
        if (property.IsMap()) {
            state->DKeyCustomValueFormat = Catalog(member, CustomValueMode::Key);
            state->DValueCustomValueFormat = Catalog(member, CustomValueMode::Value);
        } else {
            state->ElementCustomValueFormat = Catalog(member, CustomValueMode::Value);
        }
        const auto visit = [&](const void* key, void* place) {
            const Runtime::ConfigOptions& options = property.Options();
            State item = WriteItem(property, property.Item, property.Item.Get(place), options.format,
                                   CustomValueMode::Value);
            if (!item) return;
            if (property.IsMap()) {
                const State entry = std::make_shared<ObjectState>();
                entry->Mode = ObjectMode::DictionaryEntry;
                const State keyState = WriteItem(property, property.Key, property.Key.Get(key),
                                                 options.keyFormat, CustomValueMode::Key);
                keyState->Id = "key";
                item->Id = "value";
                entry->DKey = keyState;
                entry->DValue = item;
                item = entry;
            }
            item->Id = std::to_string(state->Items.size());
            state->Items.push_back(item);
        };
        property.Collection->Collection.Visit(const_cast<void*>(collection), visit);
        return state;
    }

    const PropertyFilter& _filter;
    const ConfigSerializer::VersionInfo* _versions;
    std::vector<const ParseableConfigInfo*> _path;
};

/// Walks all types that one consists of.
struct Reach {
    const ReflectionCache& Cache;
    const PropertyFilter& Filter;
    Runtime::OrderedSet<const TypeInfo*> Types = {};
    Runtime::OrderedSet<std::string> Catalogs = {};

    void Visit(const TypeInfo& declared) {
        const TypeInfo& type = declared.Holder.Item ? declared.Holder.Item() : declared;
        if (!Types.Add(&type)) return;
        if (type.Collection.Key) Visit(type.Collection.Key());
        if (type.Collection.Item) Visit(type.Collection.Item());
        const ParseableConfigInfo* config = Cache.GetImplementationInfo(type);
        if (!config) return;
        for (const ParseablePropertyInfo& property : config->Properties) {
            if (!IsShown(property, Filter)) continue;
            for (const CustomValue* value : property.Member->Notes.FindAll<CustomValue>())
                Catalogs.Add(value->Type);
            Visit(property.Member->Type());
        }
    }
};

}  // namespace

ObjectState::Ptr ObjectStateSerializer::SerializeToNewState(const ConfigObject& config,
                                                            const PropertyFilter& filter) const {
    const ParseableConfigInfo* info = _cache->FindSchema(config, "ReflectingSerializer.SerializeToNode");
    return info ? StateWriter(filter, SerializationContext.get()).WriteConfig(*info, config.Address)
                : nullptr;
}

ObjectState::Ptr ObjectStateSerializer::GetState(const TypeInfo& type, const PropertyFilter& filter) const {
    if (_cache->GetValueForm(type)) return StateWriter::New(ObjectMode::Simple, type);
    if (type.Collection.Key) return StateWriter::New(ObjectMode::Dictionary, type);
    if (type.Collection.Item) return StateWriter::New(ObjectMode::Array, type);
    const std::shared_ptr<void> object = type.Create();
    return object ? SerializeToNewState({&type, object.get()}, filter) : nullptr;
}

Runtime::OrderedSet<const TypeInfo*> ObjectStateSerializer::GetMemberTypes(
    const TypeInfo& type, const PropertyFilter& filter) const {
    Reach reach{*_cache, filter};
    reach.Visit(type);
    return reach.Types;
}

Runtime::OrderedSet<std::string> ObjectStateSerializer::GetCustomValues(const TypeInfo& type,
                                                                        const PropertyFilter& filter) const {
    Reach reach{*_cache, filter};
    reach.Visit(type);
    return reach.Catalogs;
}

}  // namespace QL
