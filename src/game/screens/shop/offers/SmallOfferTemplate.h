#pragma once

#include "game/screens/shop/offers/OfferTemplateBase.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class CurrencyText;
class NoAdsBundleView;
struct RewardPackInfo;

/// The small layout of what an offer holds.
class SmallOfferTemplate : public OfferTemplateBase {
public:
    Engine::Ref<Engine::SceneObject> DefaultBlockRoot;
    Engine::Ref<Engine::SceneObject> CoinsBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    // May be missing
    Engine::Ref<Engine::Image> Coins;
    Engine::Ref<Engine::Image> CoinsBackground;
    /// Takes the place of all the rest for a pack that only ends the ads.
    Engine::Ref<NoAdsBundleView> NoAdsOnlyView;

private:
    void SetupBlocks(const RewardPackInfo& reward) override;
};

}  // namespace Rerorod
