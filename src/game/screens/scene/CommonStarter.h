#pragma once

#include <algorithm>

#include "game/basics/Guarded.h"
#include "game/screens/scene/BaseGameComponent.h"
#include "game/screens/scene/BaseStarter.h"

namespace Rerorod {

/// A starter that knows its scene's components: `class LevelStarter : public CommonStarter<LevelStarter>`.
template <class T>
class CommonStarter : public BaseStarter {
public:
    using SceneComponent = BaseGameComponent<T>;

    /// The components that are running, in the order in which they start.
    static std::vector<Engine::Ref<SceneComponent>> Components() {
        auto components = SceneComponent::Instances();
        std::stable_sort(components.begin(), components.end(),
                         [](const auto& a, const auto& b) { return a->RunOrder() < b->RunOrder(); });
        return components;
    }

protected:
    void InitComponents() { CallComponents(&SceneComponent::Init); }
    void PostInitComponents() { CallComponents(&SceneComponent::PostInit); }

private:
    void CallComponents(void (SceneComponent::*step)(T&)) {
        for (const auto& component : Components()) {
            if (component) Guarded([&] { (*component.*step)(static_cast<T&>(*this)); });
        }
    }
};

}  // namespace Rerorod
