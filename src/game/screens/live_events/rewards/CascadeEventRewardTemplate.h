#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class BundleBoosterView;
class CurrencyText;
class LifeCounter;
class ShopMultiBoosterSpriteSetup;
struct RewardPackInfo;

/// One way to lay a prize out; it has room for as many things as it has booster views.
struct RewardFramePreset {
    Engine::Asset<Engine::Sprite> RewardFrameIcons;
    Engine::Ref<Engine::SceneObject> SoftContainer;
    /// May be missing.
    Engine::Ref<LifeCounter> energyCounterBlock;
    std::vector<Engine::Ref<BundleBoosterView>> BoosterViews;
    Engine::Ref<Engine::SceneObject> RewardPresetObjects;
};

/// An event's grand prize, in the smallest of its layouts that holds it.
class CascadeEventRewardTemplate : public Engine::Component {
public:
    std::vector<RewardFramePreset> RewardPresets;
    Engine::Ref<Engine::Image> RewardFrameIcon;
    Engine::Ref<Engine::SceneObject> SoftBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;

    void Init(const RewardPackInfo& reward);

private:
    const RewardFramePreset& ChoosePreset(size_t count);
};

}  // namespace Rerorod
