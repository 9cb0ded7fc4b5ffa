#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"

namespace Engine {
class Sprite;
}

namespace Rerorod {

class ButtonWrapper;
class CurrencyText;
class ImageWrapper;
class LifeCounter;
class ShopMultiBoosterSpriteSetup;
class TooltipBoosterView;
struct RewardPackInfo;

/// A gift of several things. A tap unfolds the list of them, and another folds it.
class CascadeEventMultiRewardView : public Engine::Component {
public:
    std::vector<Engine::Ref<TooltipBoosterView>> BoosterViews;
    Engine::Ref<LifeCounter> EnergyBlock;
    Engine::Ref<Engine::SceneObject> SoftBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<Rerorod::ButtonWrapper> ButtonWrapper;
    Engine::Ref<ImageWrapper> ButtonImageWrapper;
    Engine::Asset<Engine::Sprite> OpenSprite;
    Engine::Asset<Engine::Sprite> ClosedSprite;
    Engine::Ref<Engine::SceneObject> RewardsBlock;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;

    /// Folded.
    void Init(const RewardPackInfo& reward);

private:
    void Toggle();
    void Unfold(bool isUnfolded);
};

}  // namespace Rerorod
