#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Rerorod {

class CascadeEventBlockAnimator;
class CascadeEventBoosterPreset;
class CascadeEventMultiRewardView;
class CurrencyText;
class LifeCounter;
class ShopMultiBoosterSpriteSetup;
struct RewardPackInfo;

/// The reward of a stage as one icon: coins, a booster, lives, a gift that opens for several of them, or a
/// tick when all is won.
class CascadeEventRewardView : public Engine::Component {
public:
    Engine::Ref<LifeCounter> energyBlock;
    Engine::Ref<Engine::SceneObject> SoftBlock;
    Engine::Ref<CurrencyText> SoftCounter;
    Engine::Ref<Engine::SceneObject> CompleteBlock;
    Engine::Ref<CascadeEventBoosterPreset> SingleBoosterBlock;
    Engine::Ref<CascadeEventMultiRewardView> MultiRewardView;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;
    /// May be missing.
    Engine::Ref<Rerorod::CascadeEventBlockAnimator> CascadeEventBlockAnimator;

    /// Without a reward it hides.
    void SetupReward(const RewardPackInfo* reward);
    void SetupCompletedReward();
    void InitCompleteBlock(bool isComplete);

private:
    void HideAllBlocks();
};

}  // namespace Rerorod
