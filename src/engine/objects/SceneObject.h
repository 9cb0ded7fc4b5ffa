#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"

namespace Engine {

class Scene;

enum class Inactive { Skip, Include };
enum class Placement { KeepLocal, KeepWorld };

/// A named thing in a scene: a place, components that make it do something, and child objects that move, show
/// and end with it.
class SceneObject final : public Object {
public:
    /// In the active scene when there is no parent.
    static Ref<SceneObject> Create(std::string name, const Ref<SceneObject>& parent = nullptr);
    /// A copy of the whole tree, in the same place below its own parent, with the described members of its
    /// components. References to objects inside the tree point into the copy; what shared pointers lead to is
    /// shared. Hooks run when everything is set.
    Ref<SceneObject> Copy(const Ref<SceneObject>& parent = nullptr) const;

    std::string Name;
    std::string Layer;
    Engine::Transform Transform;

    bool IsActive() const { return _isActive; }
    bool IsActiveInHierarchy() const;
    void SetActive(bool active);
    void Destroy() override;
    /// Makes the object a root of the scene that lasts as long as the program.
    void SurviveSceneLoads();

    // The tree
    Ref<SceneObject> Parent() const;
    void SetParent(const Ref<SceneObject>& parent, Placement placement = Placement::KeepWorld);
    Engine::Scene& Scene() const;
    size_t ChildCount() const { return _children.size(); }
    Ref<SceneObject> Child(size_t index) const { return _children.at(index); }
    std::vector<Ref<SceneObject>> Children() const;
    bool IsInside(const SceneObject& other) const;
    size_t SiblingIndex() const;
    /// Later siblings lie in front; an index past the end means the last.
    void SetSiblingIndex(size_t index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(static_cast<size_t>(-1)); }
    /// "Panel/Buttons/Play", "../Title", "." below this object; empty when there is none.
    Ref<SceneObject> Find(std::string_view path) const;
    /// The path from the scene's root, for messages.
    std::string Path() const;

    // Components, by class, base class or interface, in the order in which they were added
    template <class T>
    Ref<T> AddComponent() {
        auto component = std::make_shared<T>();
        Adopt(component);
        return component;
    }
    Ref<Component> AddComponent(const Runtime::TypeInfo& type);

    template <class T>
    Ref<T> GetComponent() const;
    /// Of exactly this class.
    template <class T>
    Ref<T> GetExactComponent() const;
    template <class T>
    Ref<T> GetOrAddComponent() {
        const Ref<T> present = GetComponent<T>();
        return present ? present : AddComponent<T>();
    }
    template <class T>
    std::vector<Ref<T>> GetComponents() const;
    /// No copy, for those who look in every frame and add or destroy none meanwhile.
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }
    /// On this object or the nearest parent that has one.
    template <class T>
    Ref<T> GetComponentInParent() const;
    /// On this object or the first below it, in tree order.
    template <class T>
    Ref<T> GetComponentInChildren(Inactive inactive = Inactive::Skip) const;
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(Inactive inactive = Inactive::Skip) const;

    /// Calls with each component of the tree, parents first; stops when the visitor gives true.
    bool Visit(Inactive inactive, const std::function<bool(Component&)>& visitor) const;

private:
    friend class Component;
    friend class Scene;
    friend class Transform;
    friend class World;

    struct Key {};

public:
    SceneObject(Key, std::string name) : Name(std::move(name)), Transform(*this) {}

private:
    void Adopt(std::shared_ptr<Component> component);
    void Attach(SceneObject& parent);
    std::shared_ptr<SceneObject> Detach();
    /// The parent, a scene's own root included.
    const SceneObject* Container() const { return _parent; }
    std::vector<std::shared_ptr<Component>> AllComponents() const;
    static void RefreshActivity(const std::vector<std::shared_ptr<Component>>& components);
    void EndComponents(const std::vector<std::shared_ptr<Component>>& components);
    void MarkTreeDestroyed();
    void LetGo() override;

    SceneObject* _parent = nullptr;
    Engine::Scene* _scene = nullptr;  // of a scene's own root
    std::vector<std::shared_ptr<SceneObject>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    bool _isActive = true;
    bool _isEnding = false;
};

template <class T>
Ref<T> SceneObject::GetComponent() const {
    for (const auto& component : _components) {
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
}

template <class T>
Ref<T> SceneObject::GetExactComponent() const {
    for (const auto& component : _components) {
        const Component& object = *component;
        if (typeid(object) == typeid(T)) return static_cast<T*>(component.get());
    }
    return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponents() const {
    std::vector<Ref<T>> all;
    for (const auto& component : _components) {
        if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    }
    return all;
}

template <class T>
Ref<T> SceneObject::GetComponentInParent() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
        if (const Ref<T> found = object->GetComponent<T>()) return found;
    }
    return nullptr;
}

template <class T>
Ref<T> SceneObject::GetComponentInChildren(Inactive inactive) const {
    Ref<T> found;
    Visit(inactive, [&](Component& component) {
        T* match = dynamic_cast<T*>(&component);
        if (match) found = match;
        return match != nullptr;
    });
    return found;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetComponentsInChildren(Inactive inactive) const {
    std::vector<Ref<T>> all;
    Visit(inactive, [&](Component& component) {
        if (T* match = dynamic_cast<T*>(&component)) all.push_back(match);
        return false;
    });
    return all;
}

}  // namespace Engine
