/*
 * Describes config objects as trees, guided by the schemas in the reflection cache.
 * SerializeToNewState finds the schema and starts a StateWriter, which goes from a config to its
 * members and their items and back into WriteConfig for nested configs. The writer keeps the path
 * of schemas that it is inside of, to know where to stop making up missing objects. Reach is a
 * separate walk over types alone, without any object, and serves GetMemberTypes and
 * GetCustomValues.
 */
#include "ql/configs/serializer/ObjectStateSerializer.h"

#include <algorithm>

namespace QL {

using Runtime::CustomRange;
using Runtime::CustomValue;
using Runtime::CustomValueMode;
using Runtime::MemberInfo;
using Runtime::TypeInfo;

namespace {

using State = ObjectState::Ptr;

// A member without an access note is put to the filter with an empty rule. The ForRole filter, for
// one, shows it, since the "Role:" prefix is missing.
bool IsShown(const ParseablePropertyInfo& property, const PropertyFilter& filter) {
    const auto* access = property.Member->Notes.Find<Runtime::ConfigAccess>();
    return filter(access ? access->Rule : std::string_view());
}

// A member can carry several notes, told apart by mode: Default for the member itself, Key and
// Value for what a collection holds. The first note of the mode counts, and an empty name means
// that there is none.
std::string Catalog(const MemberInfo& member, CustomValueMode mode) {
    for (const CustomValue* value : member.Notes.FindAll<CustomValue>()) {
        if (value->Mode == mode) return value->Type;
    }
    return {};
}

CustomRange RangeOf(const MemberInfo& member, CustomValueMode mode) {
    for (const CustomRange* range : member.Notes.FindAll<CustomRange>()) {
        if (range->Mode == mode) return *range;
    }
    return {};
}

class StateWriter {
public:
    StateWriter(const PropertyFilter& filter, const ConfigSerializer::VersionInfo* versions)
        : _filter(filter), _versions(versions) {}

    State WriteConfig(const ParseableConfigInfo& config, const void* object, const std::string& id = {},
                      const std::string& catalog = {}, const CustomRange& range = {}) {
        // Without a version context the class's own version decides which members are written.
        const int version =
            _versions ? _versions->GetElementVersion(*config.Type, config.Version) : config.Version;
        std::vector<State> members;
        // Members look at the path while they are written, so the config must be on it before the
        // loop and off it afterwards.
        _path.push_back(&config);
        for (const ParseablePropertyInfo& property : config.Properties) {
            if (!property.NeedToParse(version) || !IsShown(property, _filter)) continue;
            // Keeps hold of what Read returned until the member is written, because only raw
            // pointers are passed further down.
            const std::shared_ptr<const void> place = property.Member->Read(object);
            const State member = property.Collection ? WriteCollection(property, place.get())
                                                     : WriteMember(property, property.Item.Get(place.get()));
            // Null stands for a member that cannot be described or that would lead back into a
            // class on the path.
            if (member) members.push_back(member);
        }
        _path.pop_back();
        return ObjectState::CreateComplex(id, config.Type->FullName(), catalog, range.Min, range.Max,
                                          range.AllowCustomValues, std::move(members));
    }

private:
    State WriteMember(const ParseablePropertyInfo& property, const void* value) {
        const ParseableItemInfo& item = property.Item;
        std::shared_ptr<void> substitute;
        // Only missing configs are made up. If A lacks its B and B lacks its A, the tree shows A
        // with a new B, and that B has no A member. Objects that exist are written whatever is on
        // the path, and a missing simple value becomes a node without text.
        if (!value && item.Config) {
            // Classes that refer to each other would go on for ever.
            if (std::find(_path.begin(), _path.end(), item.Config) != _path.end()) return nullptr;
            // The new object must live until WriteItem is done. If the type cannot be created, the
            // value stays null and the member is left out.
            substitute = item.Type->Create();
            value = substitute.get();
        }
        return WriteItem(property, CustomValueMode::Default, property.Name(), value);
    }

    /// Null for what trees do not describe: records that only read themselves.
    State WriteItem(const ParseablePropertyInfo& property, CustomValueMode mode, const std::string& id,
                    const void* value) {
        const bool isKey = mode == CustomValueMode::Key;
        const ParseableItemInfo& item = isKey ? property.Key : property.Item;
        const std::string catalog = Catalog(*property.Member, mode);
        const CustomRange range = RangeOf(*property.Member, mode);
        if (!item.Value) {
            if (!item.Config || !value) return nullptr;
            return WriteConfig(*item.Config, value, id, catalog, {.Min = range.Min, .Max = range.Max});
        }

        const std::string& format = isKey ? property.Options().keyFormat : property.Options().format;
        // Stays unset for a null value, so that a reader can tell it from an empty text.
        std::optional<std::string> text;
        if (value) text = item.Value->Serialize(value, format);
        return ObjectState::CreateSimple(id, item.Type->FullName(), text, format, catalog, range.Min,
                                         range.Max, range.Default, range.AllowCustomValues);
    }

    State WriteEntry(const ParseablePropertyInfo& property, const std::string& id, const void* key,
                     const void* value) {
        // The value goes first, since without a node for it the whole entry is dropped.
        const State valueState = WriteItem(property, CustomValueMode::Value, "value", value);
        if (!valueState) return nullptr;
        // ReflectionCache::Describe clears the item of a map whose key has no value form, so keys
        // are written here as simple nodes.
        const State keyState = WriteItem(property, CustomValueMode::Key, "key", property.Key.Get(key));
        return ObjectState::CreateDictionaryEntry(id, keyState, valueState);
    }

    State WriteCollection(const ParseablePropertyInfo& property, const void* collection) {
        using enum CustomValueMode;
        const Runtime::CollectionOperations& operations = property.Collection->Collection;
        std::vector<State> items;
        operations.Visit(const_cast<void*>(collection), [&](const void* key, void* place) {
            // Counts the items written so far, not those visited, so ids have no gaps: if the
            // second of three gives no node, the others are "0" and "1".
            const std::string id = std::to_string(items.size());
            const void* value = property.Item.Get(place);
            // Unlike a member, a missing config in a collection is not made up; it gives no node
            // and is skipped.
            const State item = property.IsMap() ? WriteEntry(property, id, key, value)
                                                : WriteItem(property, Value, id, value);
            if (item) items.push_back(item);
        });

        const MemberInfo& member = *property.Member;
        const std::string type = property.Collection->FullName();
        const std::string itemType = operations.Item().FullName();
        // Sets end up as arrays too, as only maps have keys to show.
        if (!property.IsMap())
            return ObjectState::CreateArray(property.Name(), type, itemType, Catalog(member, Default),
                                            Catalog(member, Value), std::move(items));
        return ObjectState::CreateDictionary(property.Name(), type, operations.Key().FullName(), itemType,
                                             Catalog(member, Default), Catalog(member, Key),
                                             Catalog(member, Value), std::move(items));
    }

    // Refers to the caller's filter, so a writer must not outlive the call that made it.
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

    // Fills Types and Catalogs as it goes, so one Reach serves one starting type.
    void Visit(const TypeInfo& declared) {
        // A holder counts as the type that it holds, so the two are not listed separately.
        const TypeInfo& type = declared.Holder.Item ? declared.Holder.Item() : declared;
        // Adding the type before going deeper ends the walk for classes that refer to each other
        // and puts the starting type first.
        if (!Types.Add(&type)) return;
        if (type.Collection.Key) Visit(type.Collection.Key());
        if (type.Collection.Item) Visit(type.Collection.Item());
        const ParseableConfigInfo* config = Cache.GetImplementationInfo(type);
        // A type without a schema is listed but has no members to follow.
        if (!config) return;
        for (const ParseablePropertyInfo& property : config->Properties) {
            // A hidden member adds neither its type nor its catalogs, though the type may still be
            // reached through another member.
            if (!IsShown(property, Filter)) continue;
            for (const CustomValue* value : property.Member->Notes.FindAll<CustomValue>())
                Catalogs.Add(value->Type);
            Visit(property.Member->Type());
        }
    }
};

}  // namespace

ObjectStateSerializer ObjectStateSerializer::CreateSerializer(
    std::shared_ptr<const ConfigSerializer::VersionInfo> context) const {
    // The new serializer shares the cache; the context of this one stays as it is.
    ObjectStateSerializer serializer(_cache);
    serializer.SerializationContext = std::move(context);
    return serializer;
}

ObjectState::Ptr ObjectStateSerializer::SerializeToNewState(const ConfigObject& config,
                                                            const PropertyFilter& filter,
                                                            const std::string& name,
                                                            const std::string& ownerCustomFormat,
                                                            const CustomRange& range) const {
    const ParseableConfigInfo* info = _cache->FindSchema(config, "ReflectingSerializer.SerializeToNode");
    if (!info) return nullptr;
    return StateWriter(filter, SerializationContext.get())
        .WriteConfig(*info, config.Address, name, ownerCustomFormat, range);
}

ObjectState::Ptr ObjectStateSerializer::GetState(const TypeInfo& type, const PropertyFilter& filter) const {
    // Comes before the collection checks, so a type with a value form is a simple value even if it
    // is a collection as well. It has no text yet.
    if (_cache->IsSupportedSimpleType(type))
        return ObjectState::CreateSimple({}, type.FullName(), std::nullopt);
    const Runtime::CollectionOperations& collection = type.Collection;
    // A map has both a key and an item type, so the key must be asked for first; with an item type
    // alone it becomes an array.
    if (collection.Key)
        return ObjectState::CreateDictionary({}, type.FullName(), collection.Key().FullName(),
                                             collection.Item().FullName());
    if (collection.Item) return ObjectState::CreateArray({}, type.FullName(), collection.Item().FullName());
    // Needed only until its tree is written, since nodes hold texts and no pointers into the
    // object.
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
