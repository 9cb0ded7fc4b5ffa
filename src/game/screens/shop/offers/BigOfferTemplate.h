#pragma once

#include "game/screens/shop/offers/OfferTemplateBase.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class CurrencyText;
struct RewardPackInfo;

/// The large layout of what an offer holds.
class BigOfferTemplate : public OfferTemplateBase {
public:
    Engine::Ref<Engine::SceneObject> CoinsBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<Engine::SceneObject> BoostersBlock;

private:
    void SetupBlocks(const RewardPackInfo& reward) override;
};

}  // namespace Rerorod
