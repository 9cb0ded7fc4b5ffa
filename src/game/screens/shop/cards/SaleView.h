#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/shop/cards/BundleView.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

class BundleAdButtonView;
class BundleFreeButtonView;
class BundleHardButtonView;
class NoAdsView;
class SaleTimer;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// The card of a running sale: a bundle on the sale's own picture, with its time and its way to pay.
class SaleView : public BundleView {
public:
    static constexpr const char* SaleNameId = "Windows.ShopWindow.Sales.{0}";

    Engine::Ref<SaleTimer> Timer;
    Engine::Ref<Engine::Image> SaleBackground;
    Engine::Ref<BundleAdButtonView> AdButton;
    Engine::Ref<BundleFreeButtonView> FreeButton;
    Engine::Ref<BundleHardButtonView> HardButton;
    /// May be missing.
    Engine::Ref<NoAdsView> NoAdsRoot;

    void DeInit() override;

private:
    void ShowContents(const RewardPackInfo& pack, const PurchaseViewInfo& view) override;
    const char* NameId() const override { return SaleNameId; }
    void SetupButtons();
};

}  // namespace Rerorod
