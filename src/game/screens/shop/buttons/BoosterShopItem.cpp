/*
 * Fills a shop entry for one booster and handles its two ways to get it: a pack for coins, or a
 * video. Init stores the type, the action and the moment-of-need flag, which the later calls read.
 * OnFrame keeps the price and pack size current, while Buy and WatchAd grant boosters and report
 * through Finish. DeInit drops the action, and that also stops the updates and the reports.
 */
#include "game/screens/shop/buttons/BoosterShopItem.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/HintView.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterAmountView.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterTextGetter.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "game/screens/shop/buttons/PriceButtonView.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BoosterShopItem, "Rerorod.Common.UI.Shop.BoosterShopItem") {
    type.base<Engine::Component>();
    type.member("BuyButton", &BoosterShopItem::BuyButton);
    type.member("AdButton", &BoosterShopItem::AdButton);
    type.member("AdButtonRoot", &BoosterShopItem::AdButtonRoot);
    type.member("PriceButtonView", &BoosterShopItem::PriceButtonView);
    type.member("BoosterView", &BoosterShopItem::BoosterView);
    type.member("Header", &BoosterShopItem::Header);
    type.member("Description", &BoosterShopItem::Description);
    type.member("BuyBoosterAmount", &BoosterShopItem::BuyBoosterAmount);
    type.member("AmountView", &BoosterShopItem::AmountView);
    type.member("DescriptionHint", &BoosterShopItem::DescriptionHint);
    type.member("HintIcon", &BoosterShopItem::HintIcon);
}

void BoosterShopItem::Init(BoosterType type, BuyFinishAction buyFinishAction, bool momentOfNeed) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    // Without the manager the item stays as it was: no texts are set and no listeners are
    // attached.
    if (!boosters) return;
    _boosterType = type;
    _buyFinishAction = std::move(buyFinishAction);
    _momentOfNeed = momentOfNeed;

    BoosterView->SetupDefaultView(type);
    Header->SetupText(BoosterTextGetter::GetName(type));
    Description->SetupText(BoosterTextGetter::GetDescription(type));
    if (AmountView) AmountView->InitView(type);
    // The hint needs both its icon and its view; with one of them missing, neither is set up.
    if (HintIcon && DescriptionHint) {
        HintIcon->RemoveAllAndAddListener({DescriptionHint.Get(), &HintView::Show});
        DescriptionHint->Init();
    }
    BuyButton->RemoveAllAndAddListener({this, &BoosterShopItem::Buy});
    SetupAdButton();
    // Fills in the price and the pack size at once instead of waiting for the next frame. It must
    // come after the fields above are set, since it reads all three.
    OnFrame();
}

// A video may still end after this. Its boosters are added all the same, but Finish then has no
// action to call.
void BoosterShopItem::DeInit() {
    BuyButton->RemoveAllListeners();
    if (HintIcon) HintIcon->RemoveAllListeners();
    _buyFinishAction = nullptr;
}

/// A Clue Jar's time may run out, and prices may change, while the player makes up their mind.
void BoosterShopItem::OnFrame() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    // An empty action marks an item that is not initialised or has been let go, so its views are
    // left alone.
    if (!boosters || !_buyFinishAction) return;
    // The price and the count below take the same flag as Buy does, so that what is shown matches
    // what is sold.
    PriceButtonView->Init(CurrencyType::Soft, boosters->GetBoosterPackPrice(_boosterType, _momentOfNeed));
    BuyBoosterAmount->SetupText(
        Runtime::Format("x{0}", boosters->GetBoosterPackCount(_boosterType, _momentOfNeed)));
}

void BoosterShopItem::SetupAdButton() {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    const bool isForLevels = std::ranges::count(BoosterTypeExtensions::InGameBoosters, _boosterType) > 0;
    // The ad is looked up only here, during Init. A click checks again through ShowAdOrExplain, so
    // an ad that has gone since then leads to an explanation.
    AdButtonRoot->SetActive(isForLevels && ads && ads->CanShowAd(AdPlacementType::AdBooster));
    AdButton->RemoveAllAndAddListener({this, &BoosterShopItem::WatchAd});
}

void BoosterShopItem::Buy() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    const auto currency = GameState::TryGetManager<CurrencyManager>();
    if (!boosters || !currency) return;
    // The price is read again at the click and not taken from the view, as it may have changed
    // since the last frame.
    const int32_t price = boosters->GetBoosterPackPrice(_boosterType, _momentOfNeed);

    // The group spans both the spending of the coins and the adding of the boosters. It is
    // disposed before Finish, so the window's action runs outside it.
    UnsaveGroup group = GameState::Instance().BeginGroupSave();
    // If the coins do not suffice, nothing is tracked or added, and Finish passes false on to the
    // window.
    const bool isPaid = currency->TrySpendCoins(price, "boost");
    if (isPaid) {
        GameState::Instance().BoostersController->TrackSoftPurchase(price);
        boosters->AddBooster(_boosterType, _momentOfNeed);
    }
    group.Dispose();
    Finish(isPaid);
}

void BoosterShopItem::WatchAd() {
    ShowAdOrExplain(
        AdPlacementType::AdBooster, [self = Engine::Ref(this), type = _boosterType](bool success) {
            // A failed video ends quietly: unlike a purchase that could not be paid, it does not
            // reach Finish.
            if (!success) return;
            // The type was copied at the click and the boosters are added before the item is
            // checked, so the player gets them even if the item is gone.
            GameState::Instance().BoostersController->AddBoosters(type, AdBoosterAmount, "ad_booster");
            if (self) self->Finish(true);
        });
}

void BoosterShopItem::Finish(bool isComplete) {
    // A copy: the window may close, and drop it.
    if (const BuyFinishAction action = _buyFinishAction) action(_boosterType, isComplete);
}

}  // namespace Rerorod
