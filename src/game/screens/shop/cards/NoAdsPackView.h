#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/shop/cards/ShopItem.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class CurrencyText;
class SaleTimer;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// The card that ends the ads, perhaps with coins on top.
class NoAdsPackView : public ShopItem {
public:
    Engine::Ref<SaleTimer> Timer;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<Engine::SceneObject> Reward;
    Engine::Ref<Engine::SceneObject> NoAdsReward;
    Engine::Ref<Engine::SceneObject> PlusIcon;

private:
    void ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) override;
};

}  // namespace Rerorod
