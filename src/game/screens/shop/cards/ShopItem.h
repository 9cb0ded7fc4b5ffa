#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Rerorod {

class BuyButtonWrapper;
class PurchaseView;
class SaleWindowBadgeView;
class ShopAppearAnimHolder;
class ShopItemBadge;
struct PurchaseInfo;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// Anything in the shop's list. It is set up anew whenever the list is filled, and keeps nothing from before.
class BaseShopItem : public Engine::Component {
public:
    Engine::Ref<BuyButtonWrapper> BuyButton;
    Engine::Ref<ShopAppearAnimHolder> AnimHolder;

    virtual void DeInit() {}

    bool IsActive() const;
    void Activate();
    void Deactivate();
};

/// The card of one purchase: its picture, its badges and its price. What it contains is told by the derived
/// classes.
class ShopItem : public BaseShopItem {
public:
    // May be missing
    Engine::Ref<PurchaseView> ViewBlock;
    Engine::Ref<ShopItemBadge> ItemBadge;
    Engine::Ref<SaleWindowBadgeView> SaleDiscountBadgeView;

    void Init(std::shared_ptr<const PurchaseInfo> info, const PurchaseViewInfo& view);
    const std::shared_ptr<const PurchaseInfo>& Info() const { return _info; }
    void SetupBadges();
    void TryBuy();

protected:
    /// Not called for a purchase without rewards.
    virtual void ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) = 0;

private:
    std::shared_ptr<const PurchaseInfo> _info;
};

}  // namespace Rerorod
