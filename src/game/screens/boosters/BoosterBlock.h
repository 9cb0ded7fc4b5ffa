#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BoosterRecommendationView.h"

namespace Rerorod {

/// The arrangement for one number of recommended boosters.
class BoosterBlock : public Engine::Component {
public:
    std::vector<Engine::Ref<BoosterRecommendationView>> BoosterViews;

    void Init(const std::vector<BoosterSprite>& sprites, const std::vector<BoosterType>& types);
    void Deinit();
};

}  // namespace Rerorod
