#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class SimpleBoosterButton;

/// The boosters at the foot of a level. A scene may hold one panel for phones and one for desktops: only the
/// platform's own is set up.
class LevelBottomUI : public BaseLevelComponent {
public:
    bool IsMobile = false;
    /// Each knows its booster.
    std::vector<Engine::Ref<SimpleBoosterButton>> BoosterButtons;
    Engine::Ref<Engine::SceneObject> BackRoot;
    Engine::Vector2 DefaultPosition;
    /// Above the home bar of iOS.
    Engine::Vector2 ReducedIosCutoutPosition;

    /// Empty when there is none.
    Engine::Ref<SimpleBoosterButton> GetBoosterButton(BoosterType type) const;

    void Init(LevelStarter& starter) override;
};

}  // namespace Rerorod
