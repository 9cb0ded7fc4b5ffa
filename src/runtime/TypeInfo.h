#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace Runtime {

class TypeInfo;
using TypeGetter = const TypeInfo& (*)();

enum class TypeKind {
    Value,  // a number, a text, a colour: one piece of text describes it
    Enum,
    Class,  // members, a base
    List,
    Set,
    Map,
    Optional,   // std::optional
    Pointer,    // std::shared_ptr: the object may be of a derived class
    Reference,  // names an object that lives elsewhere
};

/// Whatever another floor wants to know about a class or a member: a config name, an allowed range. Notes are
/// found by their type.
class Notes {
public:
    void Add(std::any note) { _notes.push_back(std::move(note)); }

    template <class Note>
    const Note* Find() const {
        for (const std::any& note : _notes) {
            if (const Note* found = std::any_cast<Note>(&note)) return found;
        }
        return nullptr;
    }
    template <class Note>
    std::vector<const Note*> FindAll() const {
        std::vector<const Note*> all;
        for (const std::any& note : _notes) {
            if (const Note* found = std::any_cast<Note>(&note)) all.push_back(found);
        }
        return all;
    }

private:
    std::vector<std::any> _notes;
};

/// A described member: a field at a fixed place in its object, or a property that a getter and perhaps a
/// setter stand for.
class MemberInfo {
public:
    const TypeInfo& Type() const { return _type(); }

    /// Where the value lies in the object; null for a property whose getter returns a copy.
    void* Address(void* object) const;
    const void* Address(const void* object) const { return Address(const_cast<void*>(object)); }

    /// The value, or a copy of it that lives as long as the result.
    std::shared_ptr<const void> Read(const void* object) const;
    bool CanWrite() const { return !_get || _set; }
    void Write(void* object, const void* value) const;

    std::string Name;
    Runtime::Notes Notes;
    const TypeInfo* DeclaringType = nullptr;

private:
    friend class ClassBuilder;

    TypeGetter _type = nullptr;
    std::ptrdiff_t _offset = 0;
    std::function<void*(void* object)> _locate;
    std::function<std::shared_ptr<const void>(const void* object)> _get;
    std::function<void(void* object, const void* value)> _set;
};

struct EnumMember {
    std::string Name;
    int64_t Value = 0;
};

/// How the ordered and plain collections of the house are read and filled without knowing their items' type.
struct CollectionOperations {
    TypeGetter Key = nullptr;  // maps
    TypeGetter Item = nullptr;
    size_t (*Count)(const void* collection) = nullptr;
    void (*Clear)(void* collection) = nullptr;
    /// List: appends a new item (no key). Map: the value under the key, added when it is missing. Set: adds a
    /// copy of the key. Gives the item's address, null for a set.
    void* (*Add)(void* collection, const void* key) = nullptr;
    bool (*Contains)(const void* collection, const void* key) = nullptr;
    /// Key is null in lists, and points at the item itself in sets.
    void (*Visit)(void* collection, const std::function<void(const void* key, void* item)>& visit) = nullptr;
};

/// The same for what may hold one object or none.
struct HolderOperations {
    TypeGetter Item = nullptr;
    void* (*Get)(const void* holder) = nullptr;
    /// Puts a new default object in; null where the class cannot be made.
    void* (*Make)(void* holder) = nullptr;
    void (*Reset)(void* holder) = nullptr;
    /// Takes part in an object's ownership; `object` points at the holder's item type. Pointers only.
    void (*Share)(void* holder, std::shared_ptr<void> object) = nullptr;
};

/// What the program knows about one of its own types at run time: its name, how it is made and copied, and
/// what it consists of. Classes and enumerations are described in their own .cpp file (see Describe.h);
/// lists, maps and pointers of described types need no description. The registry is complete when it is first
/// asked, never changes afterwards, and may be read from every thread.
class TypeInfo {
public:
    /// Null when nobody described the type.
    static const TypeInfo* Find(const std::type_info& type);
    static const TypeInfo* Find(std::string_view fullName);
    /// All described classes that derive from `base`, in the order of their names.
    static std::vector<const TypeInfo*> DerivedFrom(const TypeInfo& base);
    static const std::vector<const TypeInfo*>& All();

    /// "Rerorod.Core.Controller.State.EpisodeState"; "List<Int32>".
    std::string FullName() const;
    std::string ShortName() const;

    /// A new object of the type; null where the class has no default constructor.
    std::shared_ptr<void> Create() const { return _create ? _create() : nullptr; }
    bool CanCreate() const { return _create != nullptr; }
    /// Copies one value over another; false for what cannot be copied.
    bool Assign(void* to, const void* from) const;

    // Values: text that reads back. Enumerations take part, in any letter case and as numbers.
    bool HasText() const { return _fromText || Kind == TypeKind::Enum; }
    bool FromText(std::string_view text, void* value) const;
    std::string ToText(const void* value) const;

    // Enumerations
    const std::string* EnumName(int64_t value) const;
    std::optional<int64_t> EnumValue(std::string_view name, bool ignoreCase = false) const;
    /// A member's name, a number, or several names joined by commas, whose bits add up.
    std::optional<int64_t> ParseEnum(std::string_view text, bool ignoreCase = false) const;
    int64_t GetEnum(const void* value) const;
    void SetEnum(void* to, int64_t value) const;

    // Classes
    /// An object and its described bases share one address.
    const TypeInfo* Base() const { return _base; }
    bool IsA(const TypeInfo& other) const;
    /// The description of the object's own class, which may derive from this one.
    const TypeInfo& OfObject(const void* object) const;
    /// Inherited members first.
    const std::vector<const MemberInfo*>& AllMembers() const { return _allMembers; }
    /// Null when there is no such member.
    const MemberInfo* FindMember(std::string_view name) const;

    TypeKind Kind = TypeKind::Value;
    bool IsFlags = false;
    size_t Size = 0;
    const std::type_info* Id = nullptr;
    std::vector<MemberInfo> Members;  // the class's own
    std::vector<EnumMember> EnumMembers;
    CollectionOperations Collection;
    HolderOperations Holder;
    Runtime::Notes Notes;

private:
    friend class ClassBuilder;
    friend class TypeRegistry;
    template <class T>
    friend void FillOperations(TypeInfo& type);
    template <class T>
    friend struct ValueRegistration;

    std::string _name;
    const std::type_info* _baseId = nullptr;
    const TypeInfo* _base = nullptr;
    std::vector<const MemberInfo*> _allMembers;
    std::shared_ptr<void> (*_create)() = nullptr;
    const std::type_info& (*_classOf)(const void* object) = nullptr;  // classes with virtual functions
    void (*_assign)(void* to, const void* from) = nullptr;
    bool (*_fromText)(std::string_view text, void* value) = nullptr;
    std::string (*_toText)(const void* value) = nullptr;
};

/// Throws an InvalidOperationException that names the type when it is not described.
const TypeInfo& RequireType(const std::type_info& type);

/// The description of the types that are made of others. The engine adds one for its references.
template <class T>
struct StructuralType {
    static constexpr bool Exists = false;
};

template <class T>
const TypeInfo& TypeOf() {
    if constexpr (StructuralType<T>::Exists) {
        static const TypeInfo info = StructuralType<T>::Describe();
        return info;
    } else {
        static const TypeInfo& info = RequireType(typeid(T));
        return info;
    }
}

/// The description of an object's own class, which may derive from T.
template <class T>
const TypeInfo& TypeOfObject(const T& object) {
    return RequireType(typeid(object));
}

}  // namespace Runtime
