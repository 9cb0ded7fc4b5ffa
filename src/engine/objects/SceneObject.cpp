/*
 * Keeps the tree of scene objects and decides when the hooks of their components run. Parents own
 * children and components through shared pointers, while the pointers upward are plain ones; a
 * tree belongs to a scene if its topmost object carries the scene pointer. Changes of activity,
 * parent or components end in RefreshActivity, which compares each component's flags with its
 * present place and calls the hooks that are due. Destroy runs the closing hooks first, then marks
 * the whole tree destroyed and hands it to the World.
 */
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <numbers>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"

namespace Engine {

DESCRIBE(SceneObject, "Engine.SceneObject") {}

Ref<SceneObject> SceneObject::Create(std::string name, const Ref<SceneObject>& parent) {
    auto object = std::make_shared<SceneObject>(Key(), std::move(name));
    // No refresh is needed: a new object has no components yet.
    object->Attach(parent ? *parent : World::Get().ActiveScene().Root());
    return object;
}

void SceneObject::Attach(SceneObject& parent) {
    _parent = &parent;
    parent._children.push_back(std::static_pointer_cast<SceneObject>(shared_from_this()));
}

// The parent's list may hold the last shared pointer, so the caller must keep the returned one for
// as long as it uses the object.
std::shared_ptr<SceneObject> SceneObject::Detach() {
    const auto self = std::static_pointer_cast<SceneObject>(shared_from_this());
    if (_parent) std::erase(_parent->_children, self);
    _parent = nullptr;
    return self;
}

// Climbs until an inactive object or the top. A tree outside all scenes, such as a copy being
// built, counts as inactive.
bool SceneObject::IsActiveInHierarchy() const {
    const SceneObject* object = this;
    while (object->_isActive && object->_parent) object = object->_parent;
    return object->_isActive && object->_scene;
}

void SceneObject::SetActive(bool active) {
    if (_isActive == active) return;
    _isActive = active;
    RefreshActivity(AllComponents());
}

std::vector<std::shared_ptr<Component>> SceneObject::AllComponents() const {
    // Shared pointers, so that the components outlive whatever a hook does to the tree while the
    // list is worked through.
    std::vector<std::shared_ptr<Component>> components;
    Visit(Inactive::Include, [&](Component& component) {
        components.push_back(std::static_pointer_cast<Component>(component.shared_from_this()));
        return false;
    });
    return components;
}

/// Calls the hooks that the components' present state asks for. A hook may change anything, so each component
/// is asked anew right before its turn.
void SceneObject::RefreshActivity(const std::vector<std::shared_ptr<Component>>& components) {
    const auto isActive = [](const Component& c) {
        // The order matters: a destroyed component may have lost its owner already, so the owner
        // is asked last.
        return !c.IsDestroyed() && !c._isEnding && c._owner->IsActiveInHierarchy();
    };

    // Three passes over the whole list: everything that must stop does so first, then all are
    // created, then enabled. So a component's OnEnable can count on the others in the list that
    // are active having had their OnCreate. Flags change before the hook is called, so a nested
    // refresh does not call it a second time.
    for (const auto& c : components) {
        if (c->_isRunning && !(isActive(*c) && c->_isEnabled)) {
            c->_isRunning = false;
            Guard([&] { c->OnDisable(); });
        }
    }
    for (const auto& c : components) {
        // The enabled flag is not asked here: a disabled component on an active object is created
        // but does not start running.
        if (!c->_isCreated && isActive(*c)) {
            c->_isCreated = true;
            Guard([&] { c->OnCreate(); });
        }
    }
    for (const auto& c : components) {
        if (!c->_isRunning && c->_isCreated && c->_isEnabled && isActive(*c)) {
            c->_isRunning = true;
            World::Get().StartRunning(*c);
            Guard([&] { c->OnEnable(); });
        }
    }
}

void SceneObject::Destroy() {
    if (IsDestroyed() || std::exchange(_isEnding, true)) return;
    // Hooks may bring new components, which end here too, but not for ever: two may call each other back.
    constexpr int mostGenerations = 4;
    // If an OnDestroy adds a component, the first round ends the old one and the second round the
    // new one. What is still left after the last round is marked destroyed without its hooks.
    for (int generation = 0; generation < mostGenerations; ++generation) {
        std::vector<std::shared_ptr<Component>> components = AllComponents();
        std::erase_if(components, [](const auto& c) { return c->_isEnding; });
        if (components.empty()) break;
        EndComponents(components);
    }
    // Marked only after the hooks, so that references into the tree still work inside them.
    MarkTreeDestroyed();
    World::Get().Bury(Detach());
}

void SceneObject::EndComponents(const std::vector<std::shared_ptr<Component>>& components) {
    // A hook may take children out of the tree, into a pool for instance: they live on.
    const auto isHere = [&](const Component& c) { return c._owner->IsInside(*this); };
    for (const auto& c : components) {
        // Asked again for each component, as the hook of an earlier one may have moved it out of
        // the tree.
        c->_isEnding = isHere(*c);
        if (c->_isEnding && std::exchange(c->_isRunning, false)) Guard([&] { c->OnDisable(); });
    }
    for (const auto& c : components) {
        // An OnDisable of the pass above may have moved the component away; its ending flag is
        // then taken back.
        c->_isEnding = isHere(*c);
        if (c->_isEnding && std::exchange(c->_isCreated, false)) Guard([&] { c->OnDestroy(); });
    }
    // Components that left the tree after being disabled start running again if their new place is
    // active. Those that are ending are passed over.
    RefreshActivity(components);
}

void SceneObject::MarkTreeDestroyed() {
    MarkDestroyed();
    for (const auto& component : _components) {
        component->_isRunning = false;
        component->MarkDestroyed();
    }
    for (const auto& child : _children) child->MarkTreeDestroyed();
}

// Clears the plain pointers upward, because a task may keep a component longer than its owner
// lives; Owner() then throws instead of following a stale pointer.
void SceneObject::LetGo() {
    _parent = nullptr;
    _scene = nullptr;
    for (const auto& component : _components) component->LetGo();
    for (const auto& child : _children) child->LetGo();
}

void SceneObject::SurviveSceneLoads() {
    SetParent(&World::Get().PersistentScene().Root());
}

Ref<SceneObject> SceneObject::Parent() const {
    // A scene's own root is not shown as a parent, so objects at the top level report none.
    return _parent && !_parent->_scene ? _parent : nullptr;
}

void SceneObject::SetParent(const Ref<SceneObject>& parent, Placement placement) {
    SceneObject& target = parent ? *parent : Scene().Root();
    if (&target == _parent) return;
    // Moving below itself would make a ring of parents, and every climb to the top would run for
    // ever.
    if (target.IsInside(*this))
        throw Runtime::InvalidOperationException("An object cannot move into itself: " + Path());

    // Must be taken before Detach, while the old parent still counts.
    const Matrix before = Transform.LocalToWorld();
    const auto self = Detach();
    Attach(target);
    if (placement == Placement::KeepWorld) {
        const Matrix local = target.Transform.WorldToLocal() * before;
        Transform.SetLocalPosition({local.X, local.Y, Transform.Z});
        // Angle and width come from the first axis, the height from the determinant, which keeps a
        // mirroring as a minus sign. With A 0, B 2, C -3 and D 0 the angle is 90, the width 2 and
        // the height (0 + 6) / 2 = 3; with C 3 the height is -3. A width of zero cannot be divided
        // by, so the length of the second axis serves instead.
        Transform.Rotation = std::atan2(local.B, local.A) * 180 / std::numbers::pi_v<float>;
        const float width = Vector2{local.A, local.B}.Length();
        const float height =
            width == 0 ? Vector2{local.C, local.D}.Length() : (local.A * local.D - local.B * local.C) / width;
        Transform.LocalScale = {width, height, Transform.LocalScale.Z};
    }
    RefreshActivity(AllComponents());
}

Scene& SceneObject::Scene() const {
    const SceneObject* object = this;
    while (object->_parent) object = object->_parent;
    if (!object->_scene) throw Runtime::InvalidOperationException("The object is in no scene: " + Name);
    return *object->_scene;
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    return {_children.begin(), _children.end()};
}

// An object counts as inside itself.
bool SceneObject::IsInside(const SceneObject& other) const {
    const SceneObject* object = this;
    while (object && object != &other) object = object->_parent;
    return object != nullptr;
}

size_t SceneObject::SiblingIndex() const {
    if (!_parent) return 0;
    const auto& siblings = _parent->_children;
    return static_cast<size_t>(
        std::find_if(siblings.begin(), siblings.end(), [&](const auto& s) { return s.get() == this; }) -
        siblings.begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    const auto self = std::static_pointer_cast<SceneObject>(shared_from_this());
    std::erase(siblings, self);
    // The index applies to the list without the object: in A, B, C, moving A to 1 gives B, A, C,
    // and any index from 2 up puts it last.
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size())), self);
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const SceneObject* object = this;
    while (object && !path.empty()) {
        // Without a slash, find gives npos, and the minimum takes the rest of the path. "../Title"
        // yields ".." and then "Title", after which the path is empty and the loop ends. An empty
        // path gives this object itself.
        const size_t end = std::min(path.find('/'), path.size());
        const std::string_view name = path.substr(0, end);
        path.remove_prefix(std::min(end + 1, path.size()));
        if (name == "..") {
            object = object->_parent;
        } else if (name != ".") {
            const auto& children = object->_children;
            // Of several children with the same name the first is taken, and the search does not
            // come back to try the others.
            const auto child = std::find_if(children.begin(), children.end(),
                                            [&](const auto& c) { return c->Name == name; });
            object = child == children.end() ? nullptr : child->get();
        }
    }
    return const_cast<SceneObject*>(object);
}

std::string SceneObject::Path() const {
    return _parent && !_parent->_scene ? _parent->Path() + "/" + Name : Name;
}

void SceneObject::Adopt(std::shared_ptr<Component> component) {
    // The owner must be set before the refresh, which asks it for its activity. On an active
    // object OnCreate and, if enabled, OnEnable have run when this returns.
    component->_owner = this;
    _components.push_back(component);
    RefreshActivity({component});
}

Ref<Component> SceneObject::AddComponent(const Runtime::TypeInfo& type) {
    // Checked first because the cast below does not check the type.
    if (!type.IsA(Runtime::TypeOf<Component>()) || !type.CanCreate()) {
        throw Runtime::InvalidOperationException(type.FullName() + " is no component that can be made");
    }
    const auto component = std::static_pointer_cast<Component>(type.Create());
    Adopt(component);
    return component;
}

bool SceneObject::Visit(Inactive inactive, const std::function<bool(Component&)>& visitor) const {
    // Skips the whole branch below an inactive object. Parents above the starting object are not
    // asked.
    if (inactive == Inactive::Skip && !_isActive) return false;
    // By index: a visitor may add.
    for (size_t i = 0; i < _components.size(); ++i) {
        if (visitor(*_components[i])) return true;
    }
    for (size_t i = 0; i < _children.size(); ++i) {
        if (_children[i]->Visit(inactive, visitor)) return true;
    }
    return false;
}

}  // namespace Engine
