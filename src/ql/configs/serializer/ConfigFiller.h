#pragma once

#include <memory>
#include <optional>

#include "ql/configs/serializer/ReflectionCache.h"
#include "ql/log/ILogger.h"

namespace QL {

/// Fills config objects from a tree of any kind, by the rules that all of them share: what the tree does not
/// mention keeps its value, collections are replaced, inner objects are complete before the outer one.
/// A Source is a cheap handle to one node of the tree. It offers
///     bool Open(config)          whether the node can be read as an object of that class
///     bool Has(property)         whether it speaks about the member at all
///     Text(property), Text()     the text of a simple member, and of the node itself as a simple item
///     Source Child(property)     the node of a single object; it reads as false when there is none
///     ForEachItem(property, visit)   calls visit(item), and an item knows its Key()
///     bool Load(form, record)    has a record read itself from the node, where the tree is XML
///     NumbersEntries             whether the values of a map learn their position, as those of a list do
template <class Source>
class ConfigFiller {
public:
    static bool Read(const ReflectionCache& cache, const ConfigObject& config, const Source& source,
                     int sequencePosition) {
        const ParseableConfigInfo* info = config.Type ? cache.GetImplementationInfo(*config.Type) : nullptr;
        if (info && source) return Fill(*info, config.Address, source, sequencePosition);
        cache.Logger().TraceError(LogTag::Utils, "ReflectingParser: Cannot parse config.'");
        return false;
    }

private:
    using Text = std::optional<std::string_view>;

    static bool Fill(const ParseableConfigInfo& config, void* object, Source source, int sequencePosition) {
        if (!source.Open(config)) return false;
        if (config.IndexProperty) config.IndexProperty->Write(object, &sequencePosition);
        for (const ParseablePropertyInfo& property : config.Properties) {
            if (!source.Has(property)) continue;
            if (property.Collection)
                FillCollection(property, object, source);
            else if (property.Item.Value)
                FillValue(property, object, source);
            else
                FillRecord(property, object, source);
        }
        if (config.AfterParsing) config.AfterParsing->Call(object);
        return true;
    }

    /// Members behind a setter are filled in a copy. `fill` tells whether there is something to set.
    template <class Function>
    static void Set(const Runtime::MemberInfo& member, void* object, const Function& fill) {
        if (void* place = member.Address(object)) {
            fill(place);
        } else if (member.CanWrite()) {
            const std::shared_ptr<void> copy = member.Type().Create();
            if (fill(copy.get())) member.Write(object, copy.get());
        }
    }

    static bool Parse(const ParseableItemInfo& item, const Text& text, const std::string& format,
                      void* value) {
        return text && !text->empty() && item.Value->Parse(*text, format, value);
    }

    static void FillValue(const ParseablePropertyInfo& property, void* object, const Source& source) {
        const Text text = source.Text(property);
        if (!text || text->empty()) return;
        Set(*property.Member, object, [&](void* place) {
            return Parse(property.Item, text, property.Options().format, property.Item.Make(place));
        });
    }

    static void FillRecord(const ParseablePropertyInfo& property, void* object, const Source& source) {
        const Source child = source.Child(property);
        if (!child) return;
        Set(*property.Member, object, [&](void* place) {
            const ParseableItemInfo& item = property.Item;
            void* record = item.Make(place);
            if (record == place) item.Type->Assign(record, item.Type->Create().get());
            FillItem(item, record, child, 0);
            return true;
        });
    }

    /// An object that cannot be read stays as it was made.
    static void FillItem(const ParseableItemInfo& item, void* record, const Source& source, int position) {
        if (item.Legacy && source.Load(*item.Legacy, record)) return;
        if (item.Config) Fill(*item.Config, record, source, position);
    }

    static void FillCollection(const ParseablePropertyInfo& property, void* object, const Source& source) {
        Set(*property.Member, object, [&](void* collection) {
            const Runtime::CollectionOperations& operations = property.Collection->Collection;
            const std::shared_ptr<void> key = property.IsMap() ? property.Key.Declared->Create() : nullptr;
            const std::shared_ptr<void> value = property.Item.Value ? property.Item.Type->Create() : nullptr;
            operations.Clear(collection);
            int position = 0;
            source.ForEachItem(property, [&](const Source& item) {
                const std::string& keyFormat = property.Options().keyFormat;
                if (key && !Parse(property.Key, item.Key(), keyFormat, property.Key.Make(key.get()))) return;
                if (value && !Parse(property.Item, item.Text(), property.Options().format, value.get()))
                    return;
                if (key && operations.Contains(collection, key.get()))
                    throw Runtime::ArgumentException("The key '" + std::string(*item.Key()) +
                                                     "' is there twice in '" + property.Name() + "'");
                AddItem(property, collection, key.get(), value.get(), item,
                        key && !Source::NumbersEntries ? 0 : position);
                ++position;
            });
            return true;
        });
    }

    static void AddItem(const ParseablePropertyInfo& property, void* collection, const void* key,
                        const void* value, const Source& source, int position) {
        const ParseableItemInfo& item = property.Item;
        const auto fill = [&](void* place) {
            if (value)
                item.Type->Assign(item.Make(place), value);
            else
                FillItem(item, item.Make(place), source, position);
        };
        if (property.IsSet()) {
            const std::shared_ptr<void> whole = item.Declared->Create();
            fill(whole.get());
            property.Collection->Collection.Add(collection, whole.get());
        } else {
            fill(property.Collection->Collection.Add(collection, key));
        }
    }
};

}  // namespace QL
