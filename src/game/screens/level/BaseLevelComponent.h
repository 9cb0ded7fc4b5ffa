#pragma once

#include "game/screens/scene/BaseGameComponent.h"

namespace Rerorod {

class LevelStarter;

/// A component of a level's scene.
class BaseLevelComponent : public BaseGameComponent<LevelStarter> {
public:
    /// All components of the scene have passed PostInit.
    bool InitFinished = false;
};

}  // namespace Rerorod
