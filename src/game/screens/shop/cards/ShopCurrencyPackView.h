#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/shop/cards/ShopItem.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class CurrencyText;
class LocaleTextDynamic;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// The card of a pack of coins.
class ShopCurrencyPackView : public ShopItem {
public:
    /// The number of coins.
    Engine::Ref<CurrencyText> PackTitle;
    // May be missing
    Engine::Ref<LocaleTextDynamic> NameText;
    Engine::Ref<Engine::SceneObject> NoAdsIcon;

private:
    void ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) override;
};

}  // namespace Rerorod
