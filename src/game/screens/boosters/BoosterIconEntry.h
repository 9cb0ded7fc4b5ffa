#pragma once

#include "engine/assets/Asset.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// A line of a list that gives boosters pictures of its own.
struct BoosterIconEntry {
    BoosterType Type{};
    Engine::Asset<Engine::Sprite> Icon;
};

}  // namespace Rerorod
