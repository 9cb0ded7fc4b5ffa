#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/World.h"
#include "game/core/windows/GameComponent.h"

namespace Rerorod {

/// A component that its scene's starter sets going, once the scene's managers are there: first Init of all,
/// by their RunOrder and then from the top of the tree down, then PostInit of all. One that is not running at
/// that moment is passed over.
template <class Starter>
class BaseGameComponent : public GameComponent {
public:
    /// All components of this kind that are running.
    static std::vector<Engine::Ref<BaseGameComponent>> Instances() {
        auto all = Engine::World::Get().FindComponents<BaseGameComponent>();
        std::erase_if(all, [](const auto& component) { return !component->IsRunning(); });
        return all;
    }

    /// Lower ones come first.
    virtual int32_t RunOrder() const { return 0; }
    virtual void Init(Starter&) {}
    virtual void PostInit(Starter&) {}
};

}  // namespace Rerorod
