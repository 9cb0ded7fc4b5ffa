#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/objects/Ref.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/screens/shop/offers/BasePurchasesPackWindow.h"
#include "game/screens/shop/offers/SaleWindowFinishResult.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class CommonWindowsHelper;
class CurrencyUI;
class LocaleTextDynamic;
class OfferTemplateBase;
class SaleAdButton;
class SaleHardButton;
class SaleTimer;
class SaleWindowBadgeView;
struct PurchaseViewInfo;

/// One sale: its picture, its rewards, its time, and a button for each way to pay that it allows. When it has
/// closed it tells how; the window of the reward or the failure is its caller's to show. A gift is granted
/// also when the player just closes the window.
class SaleWindow : public BasePurchasesPackWindow {
public:
    using HideCallback = std::function<void(SaleWindowFinishResult result)>;

    static constexpr const char* SaleTitleFormat = "Windows.SaleWindow.Titles.{0}";
    static constexpr const char* SaleRemainingPurchases = "Windows.SaleWindow.RemainingAds";
    static constexpr const char* SaleWindowName = "SaleWindow";

    Engine::Ref<LocaleTextDynamic> SaleTitleText;
    Engine::Ref<Engine::Image> Background;
    Engine::Ref<SaleTimer> Timer;
    Engine::Ref<Engine::SceneObject> OneTimeOfferObject;
    Engine::Ref<OfferTemplateBase> BigTemplate;
    Engine::Ref<SaleWindowBadgeView> SaleBadgeView;
    /// Only while the sale costs coins.
    Engine::Ref<CurrencyUI> CoinsCounter;
    // May be missing
    Engine::Ref<Rerorod::SaleAdButton> SaleAdButton;
    Engine::Ref<Rerorod::SaleHardButton> SaleHardButton;
    Engine::Ref<ButtonWrapper> SaleFreeButton;
    Engine::Ref<LocaleTextDynamic> SaleRemainingPurchasesCounterText;

    /// A sale without pictures or reward cannot be shown: this is logged, and the window is not to be opened.
    static bool CanShow(const std::shared_ptr<const PurchaseInfo>& purchase);

    /// For a sale that can be shown; the caller shows the window afterwards. The reason is "player" or
    /// "auto".
    void Setup(CommonWindowsHelper& commonWindows, std::shared_ptr<const PurchaseInfo> purchase,
               const std::string& reason, HideCallback hideCallback);
    /// The player wants to leave.
    void Hide() override;

    bool NoSaleOptionWasPicked() const {
        return _result.Reason == SaleWindowCloseReason::ClosedByCloseButton;
    }
    Rerorod::PlacementType PlacementType() const override { return Rerorod::PlacementType::StarterPack; }

protected:
    bool TryShowProduct(const std::shared_ptr<const PurchaseInfo>& product) override;

private:
    void RegisterOpening(const std::string& reason);
    void SetupView();
    void SetupCounter(const PurchaseViewInfo* view);
    void SetupButtons();

    void OnHardButtonClicked(int32_t price);
    void OnFreeButtonClicked();
    void OnAdSuccessfulCompleted();
    void ProcessFreeRewardPurchase();
    void CloseWith(SaleWindowCloseReason reason);
    void OnHidden(const HideCallback& hideCallback);

    std::shared_ptr<const PurchaseInfo> _purchaseInfo;
    SaleWindowFinishResult _result;
    CommonWindowsHelper* _windowsHelper = nullptr;  // the scene's, which outlasts its windows
};

}  // namespace Rerorod
