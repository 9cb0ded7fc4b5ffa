/*
 * Collects what parsers and serializers need to know about types: a value form for each simple
 * type and a schema for each config class. The constructor first registers forms and classes, then
 * has Fill build the property lists, as properties point to the schemas of other classes. Fill
 * takes each annotated member through Describe and Classify, logs and drops what they cannot
 * support, and sorts the rest. Lookups afterwards only read the two tables.
 */
#include "ql/configs/serializer/ReflectionCache.h"

#include <algorithm>

#include "ql/docs/Benchmark.h"
#include "ql/log/ILogger.h"
#include "runtime/Describe.h"

namespace QL {

using Runtime::ConfigNote;
using Runtime::MemberInfo;
using Runtime::TypeInfo;
using Runtime::TypeKind;

DESCRIBE_ENUM(PropertyType, "QL.Core.ConfigSerializer.PropertyType", SimpleValue, SimpleValueList,
              SimpleValueDict, SimpleValueHashSet, ComplexObject, ComplexObjectList, ComplexObjectDict,
              ComplexObjectHashSet, LegacyComplex, LegacyComplexList)

namespace {

// Starts at the type and goes up through its bases, so notes are inherited and the nearest one
// wins.
template <class Note>
const Note* FindNote(const TypeInfo* type) {
    for (; type; type = type->Base()) {
        if (const Note* note = type->Notes.Find<Note>()) return note;
    }
    return nullptr;
}

// An inherited class note is enough, and so is a single annotated member without any class note.
bool IsConfig(const TypeInfo& type) {
    if (type.Kind != TypeKind::Class) return false;
    if (FindNote<Runtime::ConfigClassNote>(&type)) return true;
    return std::any_of(type.AllMembers().begin(), type.AllMembers().end(),
                       [](const MemberInfo* member) { return member->Notes.Find<ConfigNote>(); });
}

// Rank for sorting: simple values, then nested configs, then collections, then types with their
// own XML form. The collection check comes first, so a list of such types ranks 2 and not 3.
int Group(const ParseablePropertyInfo& property) {
    if (property.Collection) return 2;
    if (property.Item.Legacy) return 3;
    return property.Item.Config ? 1 : 0;
}

/// Null when nobody described it.
const TypeInfo* TypeOf(const MemberInfo& member) {
    // Turns the exception into null, so that Fill can log one undescribed member and go on instead
    // of failing the whole cache.
    try {
        return &member.Type();
    } catch (const Runtime::InvalidOperationException&) {
        return nullptr;
    }
}

}  // namespace

PropertyType ParseablePropertyInfo::PropertyType() const {
    using enum QL::PropertyType;
    // Maps and sets have no legacy kinds, so they are settled first. Legacy goes before Config
    // because Classify can set both on one item.
    if (IsMap()) return Item.Config ? ComplexObjectDict : SimpleValueDict;
    if (IsSet()) return Item.Config ? ComplexObjectHashSet : SimpleValueHashSet;
    if (Item.Legacy) return Collection ? LegacyComplexList : LegacyComplex;
    if (Item.Config) return Collection ? ComplexObjectList : ComplexObject;
    return Collection ? SimpleValueList : SimpleValue;
}

std::string ParseablePropertyInfo::ToString() const {
    return Runtime::Format(
        "ParseablePropertyInfo. ConfigName: {0}, PropertyType: {1}, MinVersion: {2}, MaxVersion: {3}, "
        "Implementation: {4}",
        Name(), PropertyType(), Options().introducedIn, Options().deprecatedAfter, ImplementationVersion);
}

const std::string& ParseablePropertyInfo::ParentItemName() const {
    // Static because the function returns a reference.
    static const std::string none;
    return Collection && !IsSet() ? Options().parent : none;
}

bool ParseablePropertyInfo::IsDeprecatedAfter(int version) const {
    const int last = Options().deprecatedAfter;
    // A value below 1 means that the member is not deprecated. With 3, version 3 still has the
    // member and version 4 does not.
    return last >= 1 && last < version;
}

int ParseableConfigInfo::NodePosition(std::string_view nodeName) const {
    int position = 0;
    for (const ParseablePropertyInfo& property : Properties) {
        if (property.IsSimple()) continue;
        const std::string& parent = property.ParentItemName();
        // A collection with a parent element is found by the parent's name, not its own. When
        // several properties match, the last one in sorted order counts; without a match the
        // result is 0.
        if ((parent.empty() ? property.Name() : parent) == nodeName) position = property.Options().position;
    }
    return position;
}

ReflectionCache::ReflectionCache(std::vector<ValueForm> forms, std::shared_ptr<ILogger> logger)
    : _logger(logger ? std::move(logger) : std::make_shared<EngineLogger>()) {
    const Benchmark benchmark("ReflectionCache");
    // The caller's forms go in first, because the loop below asks for a default form only where a
    // type is not supported yet.
    for (ValueForm& form : forms) _forms.Set(form.Type, std::move(form));
    for (const TypeInfo* type : GetAllTypes()) {
        // Entered before the value form check, so a class can have both a schema and a form;
        // Classify then prefers the form.
        if (IsConfig(*type)) _implementations.Add(type, {.Type = type});
        if (IsSupportedSimpleType(*type)) continue;
        if (ValueForm form = DefaultForm(*type); form.Parse) _forms.Add(type, std::move(form));
    }
    // Classes refer to each other, so that all must be there before their members are looked at.
    for (auto& [type, config] : _implementations) Fill(config);

    const auto constructors =
        std::ranges::count_if(_implementations, [](const auto& entry) { return entry.Key->CanCreate(); });
    _logger->TraceFormat(LogTag::Utils,
                         "ReflectionCache: Initialization finished in {0} seconds\nType parsers: {1}\nType "
                         "serializers: {2}\nImplementations: {3}\nConstructors: {4}",
                         benchmark.GetInterval().TotalSeconds(), _forms.Count(), _forms.Count(),
                         _implementations.Count(), constructors);
}

std::shared_ptr<const ReflectionCache> ReflectionCache::Check(std::shared_ptr<const ReflectionCache> cache,
                                                              std::string_view user) {
    // Taken before a missing cache is replaced, so that the replacement is reported as well. An
    // invalid cache is logged but still returned, and the result is not null.
    const bool isValid = cache && cache->IsValid();
    if (!cache) cache = std::make_shared<const ReflectionCache>();
    if (!isValid) cache->Logger().TraceErrorFormat(LogTag::Utils, "{0}: Cache is not valid.", user);
    return cache;
}

bool ReflectionCache::IsLegacyObjectType(const TypeInfo& type) {
    return FindNote<OwnXmlForm>(&type) != nullptr;
}

const ParseableConfigInfo* ReflectionCache::GetImplementationInfo(std::string_view fullTypeName) const {
    return _implementations.Find(TypeInfo::Find(fullTypeName));
}

ReflectionCache::Constructor ReflectionCache::GetConstructorForType(const TypeInfo& type) const {
    // The empty function means "unknown or cannot be created", where CreateTypeInstance throws
    // instead.
    const bool isKnown = GetImplementationInfo(type) || type.Collection.Item;
    if (!isKnown || !type.CanCreate()) return {};
    // Refers to the type description, which must outlive the returned function.
    return [&type] { return type.Create(); };
}

std::shared_ptr<void> ReflectionCache::CreateTypeInstance(const TypeInfo& type) {
    if (std::shared_ptr<void> instance = type.Create()) return instance;
    throw Runtime::InvalidOperationException("No required constructor found for " + type.FullName());
}

const ParseableConfigInfo* ReflectionCache::FindSchema(const ConfigObject& config,
                                                       std::string_view operation) const {
    const ParseableConfigInfo* info = config.Type ? GetImplementationInfo(*config.Type) : nullptr;
    if (!info) {
        _logger->TraceErrorFormat(LogTag::Utils, "{0}: Cannot find schema for type '{1}'", operation,
                                  config.Type ? config.Type->FullName() : std::string());
    }
    return info;
}

void ReflectionCache::Fill(ParseableConfigInfo& config) const {
    const TypeInfo& type = *config.Type;
    if (const auto* note = FindNote<Runtime::ConfigClassNote>(&type)) {
        config.NodeName = note->Name;
        config.Version = note->Version;
    }
    // Looked up on the class itself, whereas the class note above may come from a base.
    config.AfterParsing = type.Notes.Find<Runtime::AfterParsing>();
    for (const MemberInfo* member : type.AllMembers()) {
        const std::vector<const ConfigNote*> notes = member->Notes.FindAll<ConfigNote>();
        if (notes.empty()) continue;
        ParseablePropertyInfo property = Describe(*member);
        property.ImplementationVersion = config.Version;
        const bool isIndex = member->Notes.Find<Runtime::SequenceIndex>();
        // A sequence index must be an int32_t. A member that fails is logged and left out, while
        // the rest of the class stays usable.
        if (!property.Item.IsSupported() || (isIndex && TypeOf(*member) != &Runtime::TypeOf<int32_t>())) {
            const TypeInfo* unsupported = TypeOf(*member);
            _logger->TraceErrorFormat(
                LogTag::Utils, "ReflectingParser: Type of property '{0}' in class '{1}' is not supported.",
                unsupported ? unsupported->FullName() : member->Name, member->DeclaringType->FullName());
            continue;
        }
        if (isIndex) config.IndexProperty = member;
        // A member with two notes becomes two properties that differ only in their note.
        for (const ConfigNote* note : notes) {
            property.Note = note;
            config.Properties.push_back(property);
        }
    }
    // Orders by group, then by the version that introduced the member. Simple values from versions
    // 5 and 2 and a list from version 1 come out as 2, 5, then the list. Single legacy members
    // compare as equal, and the stable sort keeps those in declaration order.
    const auto isBefore = [](const ParseablePropertyInfo& a, const ParseablePropertyInfo& b) {
        if (Group(a) != Group(b)) return Group(a) < Group(b);
        return (a.Collection || !a.Item.Legacy) && a.Options().introducedIn < b.Options().introducedIn;
    };
    std::stable_sort(config.Properties.begin(), config.Properties.end(), isBefore);
}

ParseablePropertyInfo ReflectionCache::Describe(const MemberInfo& member) const {
    ParseablePropertyInfo property{.Member = &member};
    const TypeInfo* type = TypeOf(member);
    // The property has no item then, which makes Fill report it as unsupported.
    if (!type) return property;
    if (!type->Collection.Item) {
        property.Item = Classify(*type, true);
        return property;
    }
    property.Collection = type;
    property.Item = Classify(type->Collection.Item());
    if (type->Kind == TypeKind::Map) {
        property.Key = Classify(type->Collection.Key());
        // A key has to be a simple value. Clearing the item makes Fill reject the whole map.
        if (!property.Key.Value) property.Item = {};
    }
    return property;
}

ParseableItemInfo ReflectionCache::Classify(const TypeInfo& declared, bool prefersOwnForm) const {
    // For a holder, Declared stays the holder and Type becomes what it holds; forms and schemas
    // are looked up for the latter.
    const bool isHeld = declared.Holder.Make != nullptr;
    ParseableItemInfo item{.Declared = &declared, .Type = isHeld ? &declared.Holder.Item() : &declared};
    item.Value = GetValueForm(*item.Type);
    // A value form settles the matter, and neither schema nor own XML form is looked at.
    if (item.Value) return item;
    item.Config = GetImplementationInfo(*item.Type);
    // A class with both a schema and its own XML form uses the latter as a single member. Inside a
    // collection the schema is used alone, unless ForceLegacy is noted on the class or a base.
    if (!item.Config || prefersOwnForm || FindNote<Runtime::ForceLegacy>(item.Type))
        item.Legacy = FindNote<OwnXmlForm>(item.Type);
    return item;
}

}  // namespace QL
