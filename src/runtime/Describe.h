/*
 * Builds run-time descriptions of C++ types out of plain function pointers and offsets, so that
 * code without templates can create, copy, read and fill their objects. The macros and
 * ValueRegistration place a static TypeRegistration, whose Fill function completes a TypeInfo when
 * it is called. For classes, TypeBuilder::Run stores the general operations first and then lets
 * the described body add its base, members and notes. Containers and pointers need no
 * registration: the StructuralType specialisations describe them from their item types. Behind
 * these functions objects are void pointers, so a caller must pass the address of exactly the
 * described type.
 */
#pragma once

#include "runtime/ConfigNote.h"
#include "runtime/Format.h"
#include "runtime/OrderedSet.h"
#include "runtime/TypeInfo.h"

/// Classes, enumerations and values tell the registry about themselves with these, once, in their .cpp file:
///
///     DESCRIBE(EnergyInfo, "Rerorod.KelvaroConfigs.Config.Main.EnergyInfo") {
///         type.base<BaseInfo>();
///         type.member("MaxEnergy", &EnergyInfo::MaxEnergy).config("max_energy");
///     }
///     DESCRIBE_ENUM(AdType, "Rerorod.AdType", Unknown, RewardedVideo, Interstitial, Banner)
///
/// The full name is what stored files hold: it stays when the class moves or is renamed.
#define DESCRIBE(Class, fullName) RUNTIME_DESCRIBE(Class, fullName, RUNTIME_UNIQUE(DescribeClass))

#define DESCRIBE_ENUM(Enum, fullName, ...) RUNTIME_DESCRIBE_ENUM(Enum, fullName, false, __VA_ARGS__)
/// Members are bits: values are written as "A, B".
#define DESCRIBE_FLAGS(Enum, fullName, ...) RUNTIME_DESCRIBE_ENUM(Enum, fullName, true, __VA_ARGS__)

// Declares the function, registers it, and ends with the head of its definition, so the braces
// after DESCRIBE become its body. The name arrives as an argument because it appears three times:
// it is expanded once, and all three places get the same counter value.
#define RUNTIME_DESCRIBE(Class, fullName, function)                               \
    static void function(::Runtime::TypeBuilder<Class>& type);                    \
    static const ::Runtime::TypeRegistration RUNTIME_UNIQUE(classRegistration)(   \
        typeid(Class), fullName, &::Runtime::TypeBuilder<Class>::Run<&function>); \
    static void function([[maybe_unused]] ::Runtime::TypeBuilder<Class>& type)

// The list is used twice, as values and as text, so names and numbers keep the same order. The
// inner lambda captures nothing, which `static constexpr` on the array makes possible, and so
// converts to the plain function pointer that FillEnum takes.
#define RUNTIME_DESCRIBE_ENUM(Enum, fullName, isFlags, ...)                                \
    static const ::Runtime::TypeRegistration RUNTIME_UNIQUE(enumRegistration)(             \
        typeid(Enum), fullName, [](::Runtime::TypeInfo& type) {                            \
            using enum Enum;                                                               \
            static constexpr Enum values[] = {__VA_ARGS__};                                \
            ::Runtime::FillEnum(type, isFlags, #__VA_ARGS__, std::size(values),            \
                                [](size_t i) { return static_cast<int64_t>(values[i]); }); \
            ::Runtime::FillOperations<Enum>(type);                                         \
        });

// The second level is needed because ## joins its operands unexpanded; without it the names would
// end in the word __COUNTER__ itself and clash.
#define RUNTIME_JOIN2(a, b) a##b
#define RUNTIME_JOIN(a, b) RUNTIME_JOIN2(a, b)
#define RUNTIME_UNIQUE(name) RUNTIME_JOIN(name, __COUNTER__)

namespace Runtime {

/// A static object that hands a description to the registry; the description runs when the registry is first
/// asked, not before main.
class TypeRegistration {
public:
    using Fill = void (*)(TypeInfo& type);
    // Calls nothing on its own behalf but takes a function pointer, so `fill` cannot be a lambda
    // with captures.
    TypeRegistration(const std::type_info& id, const char* fullName, Fill fill);

private:
    friend class TypeRegistry;
    const std::type_info& _id;
    // Only the pointer is held, so the text must live as long as the registration, as a string
    // literal does.
    const char* _fullName;
    Fill _fill;
    const TypeRegistration* _next;
};

// `names` is the enumerators' source text, separated by commas, and `value` gives the number that
// belongs to the name at an index below `count`.
void FillEnum(TypeInfo& type, bool isFlags, std::string_view names, size_t count, int64_t (*value)(size_t));

// Stores for T what can be done through void pointers. Operations that T does not support are not
// set, so a user has to test for them first.
template <class T>
void FillOperations(TypeInfo& type) {
    type.Size = sizeof(T);
    type.Id = &typeid(T);
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
        type._create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    }
    if constexpr (std::is_polymorphic_v<T>) {
        // For a polymorphic object typeid looks at the object itself, so a pointer to a described
        // base yields the class that was really created.
        type._classOf = [](const void* object) -> const std::type_info& {
            return typeid(*static_cast<const T*>(object));
        };
    }
    if constexpr (std::is_copy_assignable_v<T>) {
        // Both pointers must lead to complete T objects; the target is assigned to, not
        // constructed.
        type._assign = [](void* to, const void* from) {
            *static_cast<T*>(to) = *static_cast<const T*>(from);
        };
    }
}

/// Adds what other floors want to know about the member that was just described.
class MemberBuilder {
public:
    // Keeps a reference and writes straight into the member, so it is for chaining right behind
    // the call that described the member.
    explicit MemberBuilder(MemberInfo& member) : _member(member) {}

    MemberBuilder& note(std::any note) {
        _member.Notes.Add(std::move(note));
        return *this;
    }
    /// The member's name and form in config documents.
    MemberBuilder& config(std::string name, ConfigOptions options = {}) {
        return note(ConfigNote{std::move(name), std::move(options)});
    }

private:
    MemberInfo& _member;
};

/// The part of a class's description that needs no template.
class ClassBuilder {
protected:
    explicit ClassBuilder(TypeInfo& type) : _type(type) {}

    // There are three ways to reach a member: Field by a fixed offset, Located by a function that
    // finds its address, and Computed through copies.
    MemberBuilder Field(std::string_view name, TypeGetter type, std::ptrdiff_t offset);
    MemberBuilder Located(std::string_view name, TypeGetter type, std::function<void*(void*)> locate);
    // `get` returns an owning pointer because the value is a temporary with no place in the
    // object. `set` may be empty, which makes the member read-only.
    MemberBuilder Computed(std::string_view name, TypeGetter type,
                           std::function<std::shared_ptr<const void>(const void*)> get,
                           std::function<void(void*, const void*)> set);
    void SetBase(const std::type_info& base, std::ptrdiff_t offset);

    TypeInfo& _type;
};

/// The probe's member is ambiguous exactly when T has one of that name too, be it private.
struct WithAfterParsing {
    // Never needs a body, as only its name is looked up.
    void OnAfterParsing();
};
// Inherits the name from both sides, so taking its address fails to compile once T has one as
// well. Ambiguity is decided before access, which is why even a private member is noticed.
template <class T>
struct AfterParsingProbe : T, WithAfterParsing {};

// The private base hides the untyped functions from descriptions, which see only the typed ones
// below.
template <class T>
class TypeBuilder : ClassBuilder {
public:
    // The describing function is a template argument, so each Run<...> is an ordinary function
    // that fits TypeRegistration::Fill without any stored state.
    template <void (*Describe)(TypeBuilder&)>
    static void Run(TypeInfo& type) {
        type.Kind = TypeKind::Class;
        FillOperations<T>(type);
        // Three cases: a callable OnAfterParsing() becomes a note; one that exists but cannot be
        // called here stops the build, where it would otherwise be passed over in silence; a class
        // without one goes on. Final classes skip the probe, since nothing can derive from them.
        if constexpr (requires(T& object) { object.OnAfterParsing(); }) {
            type.Notes.Add(AfterParsing{[](void* object) { static_cast<T*>(object)->OnAfterParsing(); }});
        } else if constexpr (std::is_class_v<T> && !std::is_final_v<T>) {
            static_assert(
                requires { &AfterParsingProbe<T>::OnAfterParsing; }, "OnAfterParsing() must be public");
        }
        TypeBuilder builder(type);
        Describe(builder);
    }

    /// The described class that this one derives from; it must be its first base.
    template <class B>
    void base() {
        static_assert(std::is_base_of_v<B, T>);
        // The address is only calculated with, never read. It must not be null, because a cast to
        // a base leaves null as it is and would hide the distance: a base at 0x10008 gives 8.
        const auto object = reinterpret_cast<T*>(uintptr_t{0x10000});
        SetBase(typeid(B),
                reinterpret_cast<char*>(static_cast<B*>(object)) - reinterpret_cast<char*>(object));
    }

    /// A public field of the class or of one of its bases.
    template <class M, class C>
    MemberBuilder member(std::string_view name, M C::* field) {
        // The conversion adds the place of the base C within T: a field 4 bytes into a base that
        // starts at 16 gets offset 20.
        M T::* own = field;
        std::ptrdiff_t offset = 0;  // what a pointer to a data member is, in the ABI of all our platforms
        static_assert(sizeof(own) == sizeof(offset));
        // Copies the bits, since the language has no cast from a member pointer to a number; the
        // assertion above guards the size.
        __builtin_memcpy(&offset, &own, sizeof(offset));
        return Field(name, &TypeOf<M>, offset);
    }

    /// A getter that gives the value itself: it is read, and filled in place.
    template <class M, class C>
    MemberBuilder property(std::string_view name, M& (C::*getter)()) {
        // Only a getter that is not const and returns a reference matches here. The reference must
        // lead to storage that outlasts the call, as its address is handed out to be filled.
        return Located(name, &TypeOf<M>,
                       [getter](void* object) -> void* { return &(static_cast<T*>(object)->*getter)(); });
    }

    /// A getter that gives a copy; without a setter the member is only ever written to files.
    template <class M, class C>
    MemberBuilder property(std::string_view name, M (C::*getter)() const) {
        return Computed(name, &TypeOf<M>, Reader(getter), nullptr);
    }
    template <class M, class C, class Argument>
    MemberBuilder property(std::string_view name, M (C::*getter)() const, void (C::*setter)(Argument)) {
        // `value` must point to an M, the getter's type, even if the setter's argument is another
        // type that M converts to.
        return Computed(name, &TypeOf<M>, Reader(getter), [setter](void* object, const void* value) {
            (static_cast<T*>(object)->*setter)(*static_cast<const M*>(value));
        });
    }

    /// The class's element name and version in config documents.
    void config(std::string name, int version = 0) { note(ConfigClassNote{std::move(name), version}); }
    // Notes on the class itself; those on a member go through the MemberBuilder that member() and
    // property() return.
    void note(std::any note) { _type.Notes.Add(std::move(note)); }

private:
    explicit TypeBuilder(TypeInfo& type) : ClassBuilder(type) {}

    template <class M, class C>
    static auto Reader(M (C::*getter)() const) {
        return [getter](const void* object) -> std::shared_ptr<const void> {
            // The getter runs on every read, and its result lives as long as the returned pointer
            // is held.
            return std::make_shared<const M>((static_cast<const T*>(object)->*getter)());
        };
    }
};

// A type without a static Parse needs a specialisation of this, declared before
// ValueRegistration<T> is instantiated.
template <class T>
std::optional<T> ParseValue(std::string_view text) {
    return T::Parse(text);
}

/// Describes a class that one piece of text stands for, read by its static Parse and written by its ToString:
///     static const Runtime::ValueRegistration<Color> color("Engine.Color");
template <class T>
struct ValueRegistration {
    // Needs static storage like the macros' registrations, for it contains one of them.
    explicit ValueRegistration(const char* fullName) : _registration(typeid(T), fullName, &Fill) {}

private:
    static void Fill(TypeInfo& type) {
        FillOperations<T>(type);
        type._fromText = [](std::string_view text, void* value) {
            std::optional<T> parsed = ParseValue<T>(text);
            // A text that cannot be read leaves the old value untouched, and the result is false.
            if (parsed) *static_cast<T*>(value) = *std::move(parsed);
            return parsed.has_value();
        };
        type._toText = [](const void* value) { return ToText(*static_cast<const T*>(value)); };
    }
    TypeRegistration _registration;
};

// Item is the function TypeOf<T>, not its result, so describing the list does not yet ask for the
// description of T. The other specialisations below do the same. New items are created empty and
// filled through the address that Add returns; this address holds only until the list grows again.
template <class T>
struct StructuralType<std::vector<T>> {
    static constexpr bool Exists = true;
    static TypeInfo Describe() {
        static_assert(!std::is_same_v<T, bool>, "the items of std::vector<bool> have no address");
        using List = std::vector<T>;
        TypeInfo type;
        type.Kind = TypeKind::List;
        FillOperations<List>(type);
        type.Collection = {
            .Item = &TypeOf<T>,
            .Count = [](const void* list) { return static_cast<const List*>(list)->size(); },
            .Clear = [](void* list) { static_cast<List*>(list)->clear(); },
            .Add = [](void* list, const void*) -> void* { return &static_cast<List*>(list)->emplace_back(); },
            .Visit =
                [](void* list, const std::function<void(const void*, void*)>& visit) {
                    // There are no keys, so the first argument is null. The visitor must not add
                    // or remove items, which would invalidate the loop.
                    for (T& item : *static_cast<List*>(list)) visit(nullptr, &item);
                },
        };
        return type;
    }
};

template <class K, class V>
struct StructuralType<OrderedMap<K, V>> {
    static constexpr bool Exists = true;
    static TypeInfo Describe() {
        using Map = OrderedMap<K, V>;
        TypeInfo type;
        type.Kind = TypeKind::Map;
        FillOperations<Map>(type);
        type.Collection = {
            .Key = &TypeOf<K>,
            .Item = &TypeOf<V>,
            .Count = [](const void* map) { return static_cast<const Map*>(map)->Count(); },
            .Clear = [](void* map) { static_cast<Map*>(map)->Clear(); },
            .Add = [](void* map, const void* key) -> void* {
                // Returns the address of the value under this key, to be filled by the caller; V
                // must therefore be default constructible.
                return &(*static_cast<Map*>(map))[*static_cast<const K*>(key)];
            },
            .Contains =
                [](const void* map, const void* key) {
                    return static_cast<const Map*>(map)->Contains(*static_cast<const K*>(key));
                },
            .Visit =
                [](void* map, const std::function<void(const void*, void*)>& visit) {
                    // Keys are handed out as const, while values may be changed in place.
                    for (auto& [key, value] : *static_cast<Map*>(map)) visit(&key, &value);
                },
        };
        return type;
    }
};

template <class T>
struct StructuralType<OrderedSet<T>> {
    static constexpr bool Exists = true;
    static TypeInfo Describe() {
        using Set = OrderedSet<T>;
        TypeInfo type;
        type.Kind = TypeKind::Set;
        FillOperations<Set>(type);
        type.Collection = {
            .Item = &TypeOf<T>,
            .Count = [](const void* set) { return static_cast<const Set*>(set)->Count(); },
            .Clear = [](void* set) { static_cast<Set*>(set)->Clear(); },
            .Add = [](void* set, const void* item) -> void* {
                // An item must be complete before it goes in, because its value decides its place.
                // Hence the null result: there is nothing left to fill.
                static_cast<Set*>(set)->Add(*static_cast<const T*>(item));
                return nullptr;
            },
            .Contains =
                [](const void* set, const void* item) {
                    return static_cast<const Set*>(set)->Contains(*static_cast<const T*>(item));
                },
            .Visit =
                [](void* set, const std::function<void(const void*, void*)>& visit) {
                    // The item is passed as key and value alike. The cast only satisfies the
                    // visitor's signature: changing an item in place would leave the set searching
                    // by its old value.
                    for (const T& item : *static_cast<Set*>(set)) visit(&item, const_cast<T*>(&item));
                },
        };
        return type;
    }
};

template <class T>
struct StructuralType<std::optional<T>> {
    static constexpr bool Exists = true;
    static TypeInfo Describe() {
        using Optional = std::optional<T>;
        TypeInfo type;
        type.Kind = TypeKind::Optional;
        FillOperations<Optional>(type);
        // Unlike the pointer below, an optional holds its value itself, so it offers no Share.
        // Make replaces whatever was there with a fresh default value, and Get gives null when it
        // is empty.
        type.Holder = {
            .Item = &TypeOf<T>,
            .Get = [](const void* holder) -> void* {
                auto& optional = *static_cast<Optional*>(const_cast<void*>(holder));
                return optional ? &*optional : nullptr;
            },
            .Make = [](void* holder) -> void* { return &static_cast<Optional*>(holder)->emplace(); },
            .Reset = [](void* holder) { static_cast<Optional*>(holder)->reset(); },
        };
        return type;
    }
};

template <class T>
struct StructuralType<std::shared_ptr<T>> {
    static constexpr bool Exists = true;
    // Const is removed from T for the description, so a pointer to const objects can be filled as
    // well.
    static TypeInfo Describe() {
        using Object = std::remove_const_t<T>;
        using Pointer = std::shared_ptr<T>;
        TypeInfo type;
        type.Kind = TypeKind::Pointer;
        FillOperations<Pointer>(type);
        // Share makes this pointer a further owner of an existing object, so several members can
        // refer to the same one. The object must really be of type Object, for the cast from void
        // checks nothing.
        type.Holder = {
            .Item = &TypeOf<Object>,
            .Get = [](const void* holder) -> void* {
                return const_cast<Object*>(static_cast<const Pointer*>(holder)->get());
            },
            .Reset = [](void* holder) { static_cast<Pointer*>(holder)->reset(); },
            .Share =
                [](void* holder, std::shared_ptr<void> object) {
                    *static_cast<Pointer*>(holder) = std::static_pointer_cast<Object>(object);
                },
        };
        // An abstract class gets no Make here; such a pointer is set through Share with an object
        // of a derived class.
        if constexpr (std::is_default_constructible_v<Object> && !std::is_abstract_v<Object>) {
            type.Holder.Make = [](void* holder) -> void* {
                auto object = std::make_shared<Object>();
                // Taken before the move, which leaves `object` empty.
                Object* address = object.get();
                *static_cast<Pointer*>(holder) = std::move(object);
                return address;
            };
        }
        return type;
    }
};

}  // namespace Runtime
