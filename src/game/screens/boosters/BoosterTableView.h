#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// Shows its object only in levels that are played with one of some boosters, or only in those without.
class BoosterTableView : public Engine::Component {
public:
    std::vector<BoosterType> RequiredBooster;
    /// Whether such a booster hides the object.
    bool Disable = false;

    void OnStart() override;
};

}  // namespace Rerorod
