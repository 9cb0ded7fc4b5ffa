#pragma once

#include "game/basics/enums/LevelEnums.h"

namespace Rerorod {

/// What can make a level fail by one of its limits, and be put right so that the level goes on.
class ILoseByLimitFixable {
public:
    virtual ~ILoseByLimitFixable() = default;
    virtual void FixLoseByLimit(LevelLimitType limitType) = 0;
};

}  // namespace Rerorod
