/*
 * Keeps one entry per concrete class, keyed by the manager's dynamic type. Lookups try that key
 * first and then walk the entries with a cast, while replacing, unregistering by owner and
 * clearing all end in Remove, where DeInit is called.
 */
#include "game/core/state/ManagerResolver.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(ManagerScope, "Rerorod.Core.Manager.ManagerScope", Custom, Scene, Global)

void ManagerResolver::AddManager(std::shared_ptr<BaseManager> manager, const Engine::Object* owner) {
    if (!manager) return;
    // Through the reference typeid gives the object's real class instead of BaseManager, also
    // after the pointer has been moved below.
    const BaseManager& added = *manager;
    Remove(typeid(added));
    _managers.Add(typeid(added), {std::move(manager), owner});
}

bool ManagerResolver::IsManagerOwnedBy(std::type_index managerType, const Engine::Object* owner) const {
    const Entry* entry = _managers.Find(managerType);
    return owner && entry && entry->Owner == owner;
}

void ManagerResolver::UnregSceneScopedManagers(const Engine::Object* owner) {
    // Collected first, since Remove changes the map that the loop walks.
    std::vector<std::type_index> leaving;
    for (const auto& [type, entry] : _managers) {
        if (IsManagerOwnedBy(type, owner) && entry.Manager->Scope == ManagerScope::Scene)
            leaving.push_back(type);
    }
    for (const std::type_index type : leaving) Remove(type);
}

void ManagerResolver::ClearAllManagers() {
    while (!_managers.IsEmpty()) Remove(_managers.EntryAt(0).Key);
}

void ManagerResolver::Find(std::type_index type, const Accept& accept) const {
    if (const Entry* exact = _managers.Find(type)) {
        accept(exact->Manager);
        return;
    }
    for (const auto& [key, entry] : _managers) {
        if (accept(entry.Manager)) return;
    }
}

/// The manager is out of the registry before its DeInit runs, which may fail or ask for other managers.
void ManagerResolver::Remove(std::type_index type) {
    const Entry* entry = _managers.Find(type);
    if (!entry) return;
    // This copy keeps the manager alive for DeInit when the entry was its last owner.
    const std::shared_ptr<BaseManager> manager = entry->Manager;
    _managers.Remove(type);
    manager->DeInit();
}

}  // namespace Rerorod
