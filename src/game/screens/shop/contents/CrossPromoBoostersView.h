/*
 * Holds the scene references with which a list of cross-promo rewards is drawn. Presets offer
 * booster layouts for different numbers, the blocks are switched on and off as wholes, and Init
 * fills them from one list.
 */
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BundleBoosterView;
class CurrencyText;
class EndlessBoosterTimer;
class NoAdsBundleView;
class ShopMultiBoosterSpriteSetup;

struct CrossPromoBoosterPreset {
    std::vector<Engine::Ref<BundleBoosterView>> BoosterIcons;
    Engine::Ref<Engine::SceneObject> PresetObjects;
    /// May be missing.
    Engine::Ref<EndlessBoosterTimer> Timer;
};

/// What the player gets for trying another game.
class CrossPromoBoostersView : public Engine::Component {
public:
    // Init reorders them by their number of icons.
    std::vector<CrossPromoBoosterPreset> Presets;
    Engine::Ref<Engine::SceneObject> DefaultBlockRoot;
    // The namespace is spelled out because the member takes the class's own name.
    Engine::Ref<Rerorod::NoAdsBundleView> NoAdsBundleView;
    Engine::Ref<Engine::SceneObject> BoosterBlock;
    Engine::Ref<Engine::SceneObject> CoinsBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;
    // Has an effect only when NoAdsOnlyView is set.
    bool UseSmallTemplate = false;
    // May be missing
    Engine::Ref<Rerorod::NoAdsBundleView> NoAdsOnlyView;
    // May be missing too; it is set up along with the chosen preset's timer.
    Engine::Ref<EndlessBoosterTimer> Timer;

    void Init(const std::vector<RewardItemInfo>& rewards);
};

}  // namespace Rerorod
