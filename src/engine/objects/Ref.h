#pragma once

#include <memory>
#include <type_traits>

#include "runtime/Describe.h"
#include "runtime/Exception.h"

namespace Engine {

class Object;

/// Shared by an object and all who refer to it: whether the object has been destroyed.
struct Life {
    bool Alive = true;
};
std::shared_ptr<const Life> LifeOf(const Object& object);

/// How everyone but the scene holds a scene's objects and components. It reads as empty as soon as the object
/// is destroyed, can still tell that from never having been set, and throws a NullReferenceException when an
/// empty one is used.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object) {
        if (!object) return;
        if constexpr (std::is_base_of_v<Object, T>)
            _life = LifeOf(*object);
        else
            _life = LifeOf(dynamic_cast<const Object&>(*object));  // an interface that a component offers
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const std::shared_ptr<U>& object) : Ref(object.get()) {}

    explicit operator bool() const { return _life && _life->Alive; }
    /// It was set, and the object has been destroyed since.
    bool IsDestroyed() const { return _life && !_life->Alive; }

    T& operator*() const {
        if (!*this) {
            throw Runtime::NullReferenceException(
                (IsDestroyed() ? "Used after its end: " : "Used before it was set: ") +
                Runtime::ShortTypeName<T>());
        }
        return *_object;
    }
    T* operator->() const { return &**this; }
    /// Null when empty.
    T* Get() const { return *this ? _object : nullptr; }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(const T* object) const { return Get() == object; }

private:
    T* _object = nullptr;
    std::shared_ptr<const Life> _life;
};

}  // namespace Engine

/// References are described by what they point at; their Holder passes objects as Engine::Object*.
template <class T>
struct Runtime::StructuralType<Engine::Ref<T>> {
    static constexpr bool Exists = true;
    static TypeInfo Describe() {
        using Ref = Engine::Ref<T>;
        TypeInfo type;
        type.Kind = TypeKind::Reference;
        FillOperations<Ref>(type);
        type.Holder = {
            .Item = &TypeOf<T>,
            .Get = [](const void* ref) -> void* {
                return dynamic_cast<Engine::Object*>(static_cast<const Ref*>(ref)->Get());
            },
            .Reset = [](void* ref) { *static_cast<Ref*>(ref) = nullptr; },
            .Share =
                [](void* ref, std::shared_ptr<void> object) {
                    *static_cast<Ref*>(ref) = dynamic_cast<T*>(static_cast<Engine::Object*>(object.get()));
                },
        };
        return type;
    }
};
