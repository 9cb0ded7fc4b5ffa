#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Shows one of two looks, by whether a prestige round runs. Either may be missing.
class PrestigeView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> NormalRoot;
    Engine::Ref<Engine::SceneObject> PrestigeRoot;

    void Refresh();
    void OnStart() override { Refresh(); }
};

}  // namespace Rerorod
