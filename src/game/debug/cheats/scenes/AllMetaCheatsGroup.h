#pragma once

#include "game/debug/cheats/scenes/SceneCheatsGroup.h"
#include "game/debug/colliders/CollidersVisualizer.h"

namespace Rerorod {

/// The cheats of the main screen, in their order.
class AllMetaCheatsGroup final : public SceneCheatsGroup {
public:
    AllMetaCheatsGroup();
    void Deinit() override;

private:
    CollidersVisualizer _collidersVisualizer;
};

}  // namespace Rerorod
