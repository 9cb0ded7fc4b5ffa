#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// One step of an upgrade: bought, to be had, or not yet.
class UpgradeStarView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> ActiveUpgrade;
    Engine::Ref<Engine::SceneObject> LockedUpgrade;
    Engine::Ref<Engine::SceneObject> AvailableUpgrade;

    void Init(bool isActive, bool isLocked);
};

}  // namespace Rerorod
