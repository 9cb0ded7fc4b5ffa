#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "ql/configs/serializer/ValueForm.h"
#include "ql/docs/XmlNodeSerializable.h"
#include "runtime/ConfigNote.h"
#include "runtime/OrderedMap.h"

namespace QL {

class ILogger;
struct ConfigObject;
struct ParseableConfigInfo;

/// What a member, an item or a map's key holds: a value, a config object, or a record with an XML form of its
/// own, which then counts.
struct ParseableItemInfo {
    /// The member may keep it in a std::optional or a std::shared_ptr.
    const Runtime::TypeInfo* Declared = nullptr;
    const Runtime::TypeInfo* Type = nullptr;

    const ValueForm* Value = nullptr;
    const ParseableConfigInfo* Config = nullptr;
    const OwnXmlForm* Legacy = nullptr;

    bool IsSupported() const { return Value || Config || Legacy; }
    /// Where the object goes in a place of the declared type; a holder gets a new one.
    void* Make(void* place) const { return Declared == Type ? place : Declared->Holder.Make(place); }
    /// The object in such a place, or null.
    const void* Get(const void* place) const {
        return Declared == Type ? place : Declared->Holder.Get(place);
    }
};

/// What a member holds: a value, a config object or a record with an XML form of its own, or many of them.
enum class PropertyType : int32_t {
    SimpleValue,
    SimpleValueList,
    SimpleValueDict,
    SimpleValueHashSet,
    ComplexObject,
    ComplexObjectList,
    ComplexObjectDict,
    ComplexObjectHashSet,
    LegacyComplex,
    LegacyComplexList,
};

/// A member of a config class under one of its names in documents.
struct ParseablePropertyInfo {
    const Runtime::MemberInfo* Member = nullptr;
    const Runtime::ConfigNote* Note = nullptr;
    /// The list, map or set that holds the items; null for a single one.
    const Runtime::TypeInfo* Collection = nullptr;
    ParseableItemInfo Item = {};
    ParseableItemInfo Key = {};  // maps
    /// The present version of the class.
    int ImplementationVersion = 0;

    const std::string& Name() const { return Note->Name; }
    const Runtime::ConfigOptions& Options() const { return Note->Options; }
    QL::PropertyType PropertyType() const;
    /// For people: name, type and versions.
    std::string ToString() const;
    bool IsMap() const { return Collection && Collection->Kind == Runtime::TypeKind::Map; }
    bool IsSet() const { return Collection && Collection->Kind == Runtime::TypeKind::Set; }
    /// An attribute; everything else is an element.
    bool IsSimple() const { return !Collection && Item.Value; }
    /// A record that reads and writes the config's own element.
    bool IsStoredInParent() const { return !Collection && Item.Legacy && Options().storedInParent; }
    /// The element around the items; empty when they stand in the config's own element, as a set's always do.
    const std::string& ParentItemName() const;
    /// Whether the member takes part in the form that the class had in that version.
    bool NeedToParse(int version) const { return IsAvailableIn(version) && !IsDeprecatedAfter(version); }
    bool IsAvailableIn(int version) const { return version >= Options().introducedIn; }
    /// Whether its last version lies before that one.
    bool IsDeprecatedAfter(int version) const;
    bool IsAvailable() const { return IsAvailableIn(ImplementationVersion); }
    bool IsDeprecated() const { return IsDeprecatedAfter(ImplementationVersion); }
};

/// How one config class is mapped to documents.
struct ParseableConfigInfo {
    const Runtime::TypeInfo* Type = nullptr;
    std::string NodeName = "error";
    int Version = 0;
    const Runtime::AfterParsing* AfterParsing = nullptr;
    const Runtime::MemberInfo* IndexProperty = nullptr;
    /// Values first, then config objects, then collections; in each group those that came in earlier versions
    /// first. Records that read themselves are last.
    std::vector<ParseablePropertyInfo> Properties = {};

    /// Where the child elements of that name stand among the others.
    int NodePosition(std::string_view nodeName) const;
};

/// Knows all config classes of the program: every described class that has a config name or members with one.
/// It is made once, at the start, never changes, and serves every thread. A class is found by its exact type,
/// never by that of a base. Members of types that documents cannot hold are logged and left out.
class ReflectionCache {
public:
    /// Own forms come before those that types have by themselves. Without a logger, errors go to the
    /// program's log.
    explicit ReflectionCache(std::vector<ValueForm> forms = {}, std::shared_ptr<ILogger> logger = nullptr);
    ReflectionCache(const ReflectionCache&) = delete;

    /// Whether it knows values and config classes to work with.
    bool IsValid() const { return !_forms.IsEmpty() && !_implementations.IsEmpty(); }
    /// For readers and writers, which are made in any case: the log tells when theirs is not valid. Without
    /// one they get a new one.
    static std::shared_ptr<const ReflectionCache> Check(std::shared_ptr<const ReflectionCache> cache,
                                                        std::string_view user);
    /// Also for the readers and writers that work from this cache.
    ILogger& Logger() const { return *_logger; }

    /// Null when the type is no value.
    const ValueForm* GetValueForm(const Runtime::TypeInfo& type) const { return _forms.Find(&type); }
    bool IsSupportedSimpleType(const Runtime::TypeInfo& type) const { return _forms.Contains(&type); }
    /// Whether it has an XML form of its own.
    static bool IsLegacyObjectType(const Runtime::TypeInfo& type);
    /// Null when it is no config class.
    const ParseableConfigInfo* GetImplementationInfo(const Runtime::TypeInfo& type) const {
        return _implementations.Find(&type);
    }
    const ParseableConfigInfo* GetImplementationInfo(std::string_view fullTypeName) const;
    /// For writers: an error in the log names the operation when the object is of no config class.
    const ParseableConfigInfo* FindSchema(const ConfigObject& config, std::string_view operation) const;
    const auto& GetImplementations() const { return _implementations; }

    using Constructor = std::function<std::shared_ptr<void>()>;
    /// Makes new objects of a config class or a collection; empty for other types, and for a class that needs
    /// arguments.
    Constructor GetConstructorForType(const Runtime::TypeInfo& type) const;
    /// A new object of any type. Throws an InvalidOperationException for a class that needs arguments.
    static std::shared_ptr<void> CreateTypeInstance(const Runtime::TypeInfo& type);
    /// Those among which it looks for config classes: all that the program describes.
    static const std::vector<const Runtime::TypeInfo*>& GetAllTypes() { return Runtime::TypeInfo::All(); }

private:
    template <class T>
    using ByType = Runtime::OrderedMap<const Runtime::TypeInfo*, T>;

    void Fill(ParseableConfigInfo& config) const;
    ParseableItemInfo Classify(const Runtime::TypeInfo& declared, bool prefersOwnForm = false) const;
    ParseablePropertyInfo Describe(const Runtime::MemberInfo& member) const;

    std::shared_ptr<ILogger> _logger;
    ByType<ValueForm> _forms;
    ByType<ParseableConfigInfo> _implementations;
};

/// A config object under its own class, whatever the class of the reference to it.
struct ConfigObject {
    template <class T>
    ConfigObject(const T& object) : Type(Runtime::TypeInfo::Find(typeid(object))) {
        if constexpr (std::is_polymorphic_v<T>)
            Address = const_cast<void*>(dynamic_cast<const void*>(&object));
        else
            Address = const_cast<T*>(&object);
    }
    ConfigObject(const Runtime::TypeInfo* type, const void* address)
        : Type(type), Address(const_cast<void*>(address)) {}

    const Runtime::TypeInfo* Type;  // null when nobody described the class
    void* Address;
};

}  // namespace QL
