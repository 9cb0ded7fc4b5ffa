/*
 * Copies a tree of scene objects in three steps. First it builds twins of all objects and
 * components outside any scene, and notes in a map which original belongs to which twin. Then it
 * copies the described members and uses the map to turn references within the tree towards the
 * twins; references that lead elsewhere stay as they are. Last it attaches the finished tree to
 * its parent and lets the hooks run.
 */
#include <unordered_map>
#include <unordered_set>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"

namespace Engine {

namespace {

using Runtime::MemberInfo;
using Runtime::TypeInfo;
using Runtime::TypeKind;

/// The objects and components of the tree, each with its copy.
using Copies = std::unordered_map<const Object*, std::shared_ptr<Object>>;

/// Whether references can lie in values of the type. What shared pointers lead to is shared.
bool HoldsReferences(const TypeInfo& type, std::unordered_set<const TypeInfo*>& visited) {
    // Ends the recursion for types that contain themselves, such as a class with a list of its own
    // kind. False is right for a type met again: its first visit either is still under way or has
    // found nothing.
    if (!visited.insert(&type).second) return false;
    switch (type.Kind) {
        case TypeKind::Reference:
            return true;
        case TypeKind::List:
        case TypeKind::Map:
            return HoldsReferences(type.Collection.Item(), visited);
        case TypeKind::Optional:
            return HoldsReferences(type.Holder.Item(), visited);
        case TypeKind::Class:
            for (const MemberInfo* member : type.AllMembers()) {
                if (HoldsReferences(member->Type(), visited)) return true;
            }
            return false;
        default:
            return false;
    }
}

/// Points the references inside a value, which still lead into the original tree, at the copies.
void Redirect(const TypeInfo& type, void* value, const Copies& copies) {
    switch (type.Kind) {
        case TypeKind::Reference: {
            // An empty reference and one to an object outside the tree are both missing from the
            // map and keep the value they have.
            const auto copy = copies.find(static_cast<const Object*>(type.Holder.Get(value)));
            if (copy != copies.end()) type.Holder.Share(value, copy->second);
            break;
        }
        case TypeKind::List:
        case TypeKind::Map:
            type.Collection.Visit(
                value, [&](const void*, void* item) { Redirect(type.Collection.Item(), item, copies); });
            break;
        case TypeKind::Optional:
            if (void* item = type.Holder.Get(value)) Redirect(type.Holder.Item(), item, copies);
            break;
        case TypeKind::Class:
            for (const MemberInfo* member : type.AllMembers()) {
                if (void* address = member->Address(value)) Redirect(member->Type(), address, copies);
            }
            break;
        default:
            break;
    }
}

// A member with an address is assigned in place and redirected there. One without an address goes
// through Read and Write; if it can hold references, a temporary value is redirected first, so
// that the setter sees the twins and not the originals.
void CopyMember(const MemberInfo& member, bool holdsReferences, void* to, const void* from,
                const Copies& copies) {
    const TypeInfo& type = member.Type();
    if (void* address = member.Address(to)) {
        if (!type.Assign(address, member.Address(from))) {
            throw Runtime::InvalidOperationException(member.DeclaringType->FullName() + "." + member.Name +
                                                     " cannot be copied");
        }
        if (holdsReferences) Redirect(type, address, copies);
    } else if (!holdsReferences) {
        member.Write(to, member.Read(from).get());
    } else {
        const std::shared_ptr<void> value = type.Create();
        type.Assign(value.get(), member.Read(from).get());
        Redirect(type, value.get(), copies);
        member.Write(to, value.get());
    }
}

struct CopiedMember {
    const MemberInfo* Member;
    bool HoldsReferences;
};

/// What a copy sets in components of the class, found out once.
const std::vector<CopiedMember>& CopiedMembers(const TypeInfo& type) {
    static std::unordered_map<const TypeInfo*, std::vector<CopiedMember>> known;
    const auto [entry, isNew] = known.try_emplace(&type);
    if (isNew) {
        for (const MemberInfo* member : type.AllMembers()) {
            // The set is new for each member: with a shared one, the second of two members of the
            // same reference type would count as free of references. Members that Component itself
            // declares are left out, because Copy sets the enabled flag directly.
            std::unordered_set<const TypeInfo*> visited;
            if (member->CanWrite() && member->DeclaringType != &Runtime::TypeOf<Component>())
                entry->second.push_back({member, HoldsReferences(member->Type(), visited)});
        }
    }
    return entry->second;
}

}  // namespace

Ref<SceneObject> SceneObject::Copy(const Ref<SceneObject>& parent) const {
    SceneObject& target = parent ? *parent : World::Get().ActiveScene().Root();
    Copies copies;
    std::vector<std::pair<const SceneObject*, std::shared_ptr<SceneObject>>> objects;
    std::vector<std::pair<const Component*, std::shared_ptr<Component>>> components;
    // Makes the twin of one object, without children or components, and queues it in the list that
    // the loop below works through.
    const auto add = [&](const SceneObject& original) {
        const auto copy = std::make_shared<SceneObject>(Key(), original.Name);
        copy->Layer = original.Layer;
        copy->Transform.CopyFrom(original.Transform);
        copy->_isActive = original._isActive;
        copies.emplace(&original, copy);
        objects.emplace_back(&original, copy);
        return copy;
    };

    // The copy grows outside all scenes, where no hook runs.
    const std::shared_ptr<SceneObject> root = add(*this);
    // The list grows while it is walked: for a root with children A and B, the first round appends
    // both, and the next two rounds handle them. Hence the index, and the pair taken by value, as
    // growth may move the elements.
    for (size_t i = 0; i < objects.size(); ++i) {
        const auto [original, copy] = objects[i];
        for (const auto& child : original->_children) add(*child)->Attach(*copy);
        for (const auto& component : original->_components) {
            const auto twin = std::static_pointer_cast<Component>(
                Runtime::TypeOfObject(static_cast<const Component&>(*component)).Create());
            // Nothing is attached yet, so the exception leaves the target unchanged.
            if (!twin) {
                throw Runtime::InvalidOperationException(Runtime::FullTypeName(typeid(*component)) +
                                                         " has no default constructor to copy it with");
            }
            // Set by hand and not through Adopt, which would also refresh activity before the
            // members have their values.
            twin->_owner = copy.get();
            twin->_isEnabled = component->_isEnabled;
            copy->_components.push_back(twin);
            copies.emplace(component.get(), twin);
            components.emplace_back(component.get(), twin);
        }
    }
    // A separate pass, because a component may refer to one that lies deeper in the tree, whose
    // twin must be in the map by then.
    for (const auto& [original, copy] : components) {
        for (const CopiedMember& member : CopiedMembers(Runtime::TypeOfObject(*original)))
            CopyMember(*member.Member, member.HoldsReferences, copy.get(), original, copies);
    }

    // Attached last, so the walk above cannot meet the copy even if the target lies inside the
    // original.
    root->Attach(target);
    const std::vector<std::shared_ptr<Component>> created = root->AllComponents();
    // Every component is validated, inactive ones too, before RefreshActivity calls the first
    // OnCreate.
    for (const auto& component : created) Guard([&] { component->Validate(); });
    RefreshActivity(created);
    return root;
}

}  // namespace Engine
