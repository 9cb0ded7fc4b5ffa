#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BundleBoosterView;
class CurrencyText;
class EndlessBoosterTimer;
class LifeCounter;
class NoAdsBundleView;
class ShopMultiBoosterSpriteSetup;
struct PurchaseInfo;
struct RewardPackInfo;

struct OfferPreset {
    std::vector<Engine::Ref<BundleBoosterView>> BoosterIcons;
    Engine::Ref<Rerorod::LifeCounter> LifeCounter;
    Engine::Ref<Engine::SceneObject> PresetObjects;
    /// May be missing. Fills the room of the coins in a pack without any.
    Engine::Ref<Engine::Image> PresetBack;
};

/// Lays out the rewards of a sale in its window: boosters, lives and the time without ads. Coins are up to
/// the derived classes. A sale without pictures leaves it as it is.
class OfferTemplateBase : public Engine::Component {
public:
    std::vector<OfferPreset> OfferPresets;
    Engine::Ref<NoAdsBundleView> noAdsBlock;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;
    // May be missing
    Engine::Ref<EndlessBoosterTimer> Timer;
    Engine::Ref<Engine::SceneObject> RewardHeaderObject;
    Engine::Ref<Engine::Image> OfferBackground;

    void Init(const PurchaseInfo& purchase, const RewardPackInfo& reward);

protected:
    static void ShowOfferCoins(const RewardPackInfo& reward, Engine::SceneObject& block, CurrencyText& text);
    virtual void SetupBlocks(const RewardPackInfo&) {}
};

class MediumOfferTemplate : public OfferTemplateBase {};

}  // namespace Rerorod
