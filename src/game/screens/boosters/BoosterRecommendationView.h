#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BoosterCounterView.h"
#include "game/screens/boosters/BoosterIconEntry.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

using BoosterSprite = BoosterIconEntry;

/// Shows a booster that is recommended to the player.
class BoosterRecommendationView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BoosterIcon;
    /// May be missing.
    Engine::Ref<BoosterCounterView> CounterView;

    void Init(const std::vector<BoosterSprite>& sprites, BoosterType type);
    void Deinit();
};

}  // namespace Rerorod
