#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BoosterIconEntry.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;
struct RewardItem;
struct RewardItemInfo;

/// One of the things that a place earns, with its amount or its time.
class LeaderboardRewardItemIcon : public Engine::Component {
public:
    Engine::Asset<Engine::Sprite> SoftCurrency;
    std::vector<BoosterIconEntry> BoosterSprites;
    /// May be missing.
    Engine::Asset<Engine::Sprite> EndlessEnergySprite;
    Engine::Asset<Engine::Sprite> UnknownItemSprite;
    Engine::Ref<Engine::Image> TargetImage;
    Engine::Ref<TextWrapper> AmountText;

    void Init(const RewardItemInfo& info);
    void Deinit();

    /// Each icon shows one reward, as far as both go; the other icons hide.
    static void ShowAll(const std::vector<Engine::Ref<LeaderboardRewardItemIcon>>& icons,
                        const std::vector<RewardItemInfo>* rewards);

private:
    Engine::Asset<Engine::Sprite> FindSprite(const RewardItem& item) const;
};

}  // namespace Rerorod
