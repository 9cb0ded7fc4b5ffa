#pragma once

#include "engine/objects/Component.h"
#include "game/basics/enums/LevelEnums.h"

namespace Rerorod {

/// Dresses a part of a window or a button for how hard the level is.
class BaseDifficultyGradeView : public Engine::Component {
public:
    virtual void Setup(DifficultyGrade grade) = 0;
    virtual void DeInit() {}
};

}  // namespace Rerorod
