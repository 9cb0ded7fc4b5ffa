#pragma once

#include "game/screens/shop/offers/OfferTemplateBase.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class CurrencyText;
struct RewardPackInfo;

/// The large layout of what an offer holds.
class BigOfferTemplate : public OfferTemplateBase {
public:
    Engine::Ref<Engine::SceneObject> CoinsBlock;
    /// May be missing.
    Engine::Ref<Engine::Image> Coins;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<Engine::SceneObject> BoostersBlock;

private:
    void SetupBlocks(const RewardPackInfo& reward) override;
};

}  // namespace Rerorod
