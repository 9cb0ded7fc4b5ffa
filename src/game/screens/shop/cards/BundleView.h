#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "game/screens/shop/cards/ShopItem.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BoostersGrid;
class CurrencyText;
class LifeCounter;
class LocaleTextDynamic;
class NoAdsBundleView;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// The card of coins that come with boosters, lives or a time without ads.
class BundleView : public ShopItem {
public:
    static constexpr const char* BundleNameId = "Windows.ShopWindow.Bundles.{0}";

    Engine::Ref<LocaleTextDynamic> BundleNameText;
    Engine::Ref<Engine::SceneObject> CurrencyBlock;
    Engine::Ref<Rerorod::CurrencyText> CurrencyText;
    Engine::Ref<Rerorod::LifeCounter> LifeCounter;
    Engine::Ref<Rerorod::NoAdsBundleView> NoAdsBundleView;
    // May be missing
    Engine::Ref<BoostersGrid> Boosters;
    /// Is seen when the pack has lives, or a time without ads.
    Engine::Ref<Engine::SceneObject> AdditionalBlock;
    std::string OutlineMaterial;

protected:
    void ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) override;
    virtual const char* NameId() const { return BundleNameId; }
};

}  // namespace Rerorod
