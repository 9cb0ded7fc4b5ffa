#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;

/// The player's place, as a medal or a number, beside the gift that it earns. Lists go by the place, from 0.
class LeaderboardRankView : public Engine::Component {
public:
    static constexpr const char* RankTextTemplate = "#{0}";

    Engine::Ref<Engine::Image> RankRewardImage;
    std::vector<Engine::Asset<Engine::Sprite>> PrizePlaceSprites;
    Engine::Asset<Engine::Sprite> OtherPrizeSprite;
    Engine::Asset<Engine::Sprite> NoPrizeSprite;
    Engine::Ref<TextWrapper> RankText;
    Engine::Ref<Engine::Image> RankImage;
    std::vector<Engine::Asset<Engine::Sprite>> RankSprites;

    void Init(int32_t placeIndex);
};

}  // namespace Rerorod
