#pragma once

#include <functional>
#include <typeindex>

#include "game/core/state/BaseManager.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class Object;
}

namespace Rerorod {

/// The managers of the running scenes, one of each class, and who registered them: as a rule the scene's
/// starter, which takes them out again when its scene ends.
class ManagerResolver {
public:
    /// Takes the place of a manager of the same class.
    void AddManager(std::shared_ptr<BaseManager> manager, const Engine::Object* owner);

    /// The manager of that class, or else the first one that derives from it or offers it as an interface.
    template <class T>
    std::shared_ptr<T> TryGetManager() const {
        std::shared_ptr<T> found;
        Find(typeid(T), [&found](const std::shared_ptr<BaseManager>& manager) {
            found = std::dynamic_pointer_cast<T>(manager);
            return found != nullptr;
        });
        return found;
    }

    /// The one that TryGetManager finds.
    template <class T>
    void RemoveManager() {
        if (const auto found = TryGetManager<T>()) {
            const T& manager = *found;
            Remove(typeid(manager));
        }
    }
    bool IsManagerOwnedBy(std::type_index managerType, const Engine::Object* owner) const;

    /// Removes those of the scope Scene that the owner registered.
    void UnregSceneScopedManagers(const Engine::Object* owner);
    void ClearAllManagers();

private:
    struct Entry {
        std::shared_ptr<BaseManager> Manager;
        const Engine::Object* Owner;
    };
    using Accept = std::function<bool(const std::shared_ptr<BaseManager>& manager)>;

    void Find(std::type_index type, const Accept& accept) const;
    void Remove(std::type_index type);

    Runtime::OrderedMap<std::type_index, Entry> _managers;
};

}  // namespace Rerorod
