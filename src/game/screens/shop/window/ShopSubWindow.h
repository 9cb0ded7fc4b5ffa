#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/screens/shop/window/ShopAppearAnim.h"

namespace Engine {
class SceneObject;
class ScrollView;
}  // namespace Engine

namespace Rerorod {

class BundleView;
class NoAdsPackView;
class SaleView;
class ShopCurrencyPackView;
class ShopItem;
struct PurchaseInfo;

/// A page of the shop: a list of cards that scrolls. Cards are copies of four samples, and are used again
/// when the list is filled anew.
class ShopSubWindow : public Engine::Component {
public:
    Engine::Ref<BundleView> BundleTemplate;
    Engine::Ref<SaleView> SaleTemplate;
    Engine::Ref<NoAdsPackView> NoAdsOfferTemplate;
    Engine::Ref<ShopCurrencyPackView> SoftCurrencyPackTemplate;
    Engine::Ref<Engine::ScrollView> ScrollRect;
    Engine::Ref<Engine::SceneObject> PacksContainer;

    virtual void Init();
    virtual void DeInit();
    /// Fills the list anew, and scrolls to its top.
    void Show();
    void Hide();
    bool IsActive() const;

protected:
    virtual void SetupItems() = 0;
    /// Nothing for a purchase without a view.
    void AppendShopItem(const std::shared_ptr<const PurchaseInfo>& info, const ShopItem& sample);

private:
    struct CachedItem {
        const ShopItem* Sample;
        Engine::Ref<ShopItem> Item;
    };

    ShopItem& GetOrCreateItem(const ShopItem& sample);
    void DeactivateAllItems();
    void DestroyAllItems();

    std::vector<CachedItem> _cacheItems;
    ShopAppearAnim _appearAnim;
};

}  // namespace Rerorod
