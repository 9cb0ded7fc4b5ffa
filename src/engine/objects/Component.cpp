/*
 * Gives components access to their object, a switch, and an end of their own: SetEnabled records
 * the wish and leaves the hooks to SceneObject::RefreshActivity, while Destroy runs the closing
 * hooks itself and then hands the component to the World.
 */
#include "engine/objects/Component.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"

namespace Engine {

DESCRIBE(Component, "Engine.Component") {
    type.property("Enabled", &Component::IsEnabled, &Component::SetEnabled);
}

SceneObject& Component::Owner() const {
    if (!_owner) {
        throw Runtime::NullReferenceException(
            (IsDestroyed() ? "Used after its end: " : "Not on an object yet: ") +
            Runtime::ShortTypeName(typeid(*this)));
    }
    return *_owner;
}

void Component::SetEnabled(bool enabled) {
    _isEnabled = enabled;
    if (_owner) SceneObject::RefreshActivity({std::static_pointer_cast<Component>(shared_from_this())});
}

void Component::OnFrame() {
    _hasFrame = false;
}
void Component::OnLateFrame() {
    _hasLateFrame = false;
}

void Component::Destroy() {
    // The exchange marks the end as begun, so a hook that calls Destroy again returns here.
    if (IsDestroyed() || !_owner || std::exchange(_isEnding, true)) return;
    SceneObject& owner = *_owner;
    // Keeps the component alive once the owner's list drops it, until Bury has taken it.
    const auto self = std::static_pointer_cast<Component>(shared_from_this());
    if (std::exchange(_isRunning, false)) Guard([&] { OnDisable(); });
    if (std::exchange(_isCreated, false)) Guard([&] { OnDestroy(); });
    MarkDestroyed();
    std::erase(owner._components, self);
    World::Get().Bury(self);
}

}  // namespace Engine
