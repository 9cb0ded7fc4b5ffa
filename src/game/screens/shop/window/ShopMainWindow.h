#pragma once

#include <memory>

#include "engine/objects/Ref.h"
#include "game/screens/shop/window/ShopFilter.h"
#include "game/screens/shop/window/ShopSubWindow.h"

namespace Rerorod {

class CurrencyUI;
class DoublePurchaseView;
class PurchaseManager;
struct PurchaseInfo;
struct PurchaseStateUpdated;
struct UpdateShopView;

/// The shop's list, from the top: the end of ads, running sales, bundles, coins. It is filled anew after
/// every purchase, and when configs or the store have told other offers and prices.
class ShopMainWindow : public ShopSubWindow {
public:
    static constexpr int32_t BestBundleCount = 2;
    static constexpr int32_t BestCurrencyPacksCount = 2;

    Engine::Ref<Rerorod::DoublePurchaseView> DoublePurchaseView;
    /// May be missing.
    Engine::Ref<CurrencyUI> SoftCurrencyUI;

    /// With all of the catalogue.
    void Init() override;
    void DeInit() override;
    void ShowSection(ShopFilter::SectionType section);

    void OnFrame() override;

private:
    void SetupItems() override;
    void SetupNoAdsOffer();
    void SetupSales();
    void InitSale(const std::shared_ptr<const PurchaseInfo>& sale);
    void SetupPacks(const PurchaseManager& purchases);

    void Refresh();
    void OnPurchaseStateUpdated(const PurchaseStateUpdated&) { Refresh(); }
    void OnUpdateShopView(const UpdateShopView&) { Refresh(); }

    bool _isStale = false;
    int32_t _shownTotalElements = 0;
    ShopFilter::SectionType _curSectionType = ShopFilter::SectionType::All;
};

}  // namespace Rerorod
