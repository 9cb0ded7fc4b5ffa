#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/screens/shop/offers/BasePurchasesPackWindow.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class SaleTimer;

/// Offers the end of ads.
class NoAdsOfferWindow : public BasePurchasesPackWindow {
public:
    Engine::Ref<Engine::Text> CurrencyCountText;
    Engine::Ref<Engine::SceneObject> Reward;
    Engine::Ref<Engine::SceneObject> NoAdsReward;
    Engine::Ref<Engine::SceneObject> PlusIcon;
    Engine::Ref<Rerorod::SaleTimer> SaleTimer;

    void Init();
    Rerorod::PlacementType PlacementType() const override { return Rerorod::PlacementType::NoAdsPack; }

protected:
    bool TryShowProduct(const std::shared_ptr<const PurchaseInfo>& product) override;
};

}  // namespace Rerorod
