/*
 * Holds the buttons for the two prices a sale can have, videos or coins. The video button counts
 * through PurchasesController, under the sale's name, and leaves its texts to ShowState in the
 * derived class. The coin button keeps the price it got in Init, hands it to the action on a
 * click, and redraws when the player's coins change. Each needs Init before it can be clicked or
 * redrawn.
 */
#include "game/screens/shop/buttons/SaleButtons.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/ProgressBar.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/localization/LocaleTexts.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BaseSaleAdButton, "Rerorod.Windows.Common.BaseSaleAdButton")
{
    type.base<Engine::Component>();
    type.member("Button", &BaseSaleAdButton::Button);
    type.member("ProgressBar", &BaseSaleAdButton::ProgressBar);
    type.member("ProgressText", &BaseSaleAdButton::ProgressText);
}

DESCRIBE(SaleAdButton, "Rerorod.Windows.Common.SaleAdButton")
{
    type.base<BaseSaleAdButton>();
    type.member("MoreThanOneAdTextRoot", &SaleAdButton::MoreThanOneAdTextRoot);
    type.member("MoreThanOneAdText", &SaleAdButton::MoreThanOneAdText);
    type.member("OneAdRemainingRoot", &SaleAdButton::OneAdRemainingRoot);
    type.member("OneAdRemainingText", &SaleAdButton::OneAdRemainingText);
}

DESCRIBE(SaleHardButton, "Rerorod.Windows.Common.SaleHardButton")
{
    type.base<Engine::Component>();
    type.member("Button", &SaleHardButton::Button);
    type.member("PriceText", &SaleHardButton::PriceText);
    type.member("EnoughMaterial", &SaleHardButton::EnoughMaterial);
    type.member("NotEnoughMaterial", &SaleHardButton::NotEnoughMaterial);
}

void BaseSaleAdButton::Validate() {
    if (!Button) Button = Owner().GetComponent<ButtonWrapper>();
}

// The sale must not be null, as UpdateView reads it at once. The button shares ownership of it, so
// the sale stays valid for later clicks.
void BaseSaleAdButton::Init(std::shared_ptr<const PurchaseInfo> sale, std::function<void()> onAdEnded) {
    _purchaseInfo = std::move(sale);
    _onAdEnded = std::move(onAdEnded);
    Button->RemoveAllAndAddListener({this, &BaseSaleAdButton::Watch});
    UpdateView();
}

bool BaseSaleAdButton::IsActive() const {
    return Owner().IsActive();
}

void BaseSaleAdButton::Watch() {
    // By the video's end the button may stand for another sale.
    const auto onEnded = [self = Engine::Ref(this), name = _purchaseInfo->Name,
                          action = _onAdEnded](bool success) {
        // A video that was broken off changes nothing: no count, no redraw and no action.
        if (!success) return;
        GameState::Instance().PurchasesController->TryIncreasedSaleAdWatchedCounter(name);
        // The button may be gone when the video ends. The count above needs only the name, but the
        // redraw and the action are left out.
        if (!self) return;
        self->UpdateView();
        // The action runs last, when the counter and the view already include this video.
        action();
    };
    ShowAdOrExplain(AdPlacementType::AdOffer, onEnded);
}

void BaseSaleAdButton::UpdateView() {
    const int32_t needed = _purchaseInfo->PriceInAds;
    // The controller can return a negative count, which is raised to 0 so that the bar and the
    // text do not go below empty.
    const int32_t watched =
        std::max(0, GameState::Instance().PurchasesController->GetSaleAdWatchCount(_purchaseInfo->Name));
    // Without the casts this would be an integer division, and 1 of 3 would give an empty bar
    // instead of a third.
    ProgressBar->Setup(static_cast<float>(watched) / static_cast<float>(needed));
    ProgressText->SetupText(Runtime::Format("{0}/{1}", watched, needed));
    // With 3 needed and 2 watched, 1 remains, and SaleAdButton changes to its text for the last
    // video.
    ShowState(*_purchaseInfo, needed - watched);
}

void SaleAdButton::ShowState(const PurchaseInfo& sale, int32_t remaining) {
    // The two conditions are opposites, so the texts never show together. The second also covers
    // 0, when all the videos are watched.
    MoreThanOneAdTextRoot->SetActive(remaining > 1);
    OneAdRemainingRoot->SetActive(remaining <= 1);
    const bool isMultiplied = sale.AdRewardMultiplier > 1;
    // The multiplier is passed to the plain text as well, so both calls have the same form
    // whichever text is chosen.
    MoreThanOneAdText->SetTextFormat(
        isMultiplied ? MoreThanOneAdTextWithMultiplier : MoreThenOneAdRemainingLocaleId,
        sale.AdRewardMultiplier);
    OneAdRemainingText->SetTextFormat(isMultiplied ? OneAdWithMultiplierTextId : OneAdRemainingLocaleId,
                                      sale.AdRewardMultiplier);
}

void SaleHardButton::Init(const PurchaseInfo& sale, std::function<void(int32_t)> onButtonClicked) {
    // The price must be set before the listener is made, because the bind copies its value at that
    // moment.
    _price = sale.HardPrice;
    Button->RemoveAllAndAddListener({this, "Buy", std::bind(onButtonClicked, _price)});
    QL::EventManager::Subscribe<CurrencyChanged>(this, {this, &SaleHardButton::OnCurrencyChanged});
    UpdateView();
}

bool SaleHardButton::IsActive() const {
    return Owner().IsActive();
}

void SaleHardButton::OnCurrencyChanged(const CurrencyChanged& event) {
    // The price is in soft currency, so a change in any other cannot affect whether it can be
    // paid.
    if (event.Type == CurrencyType::Soft) UpdateView();
}

void SaleHardButton::UpdateView() {
    const bool isEnough = GameState::Instance().CurrencyController->IsEnough(CurrencyType::Soft, _price);
    PriceText->Value = std::to_string(_price);
    // Too few coins change only the look of the price. The button can still be clicked, and the
    // action has to deal with the shortage.
    PriceText->Material = Engine::Assets::Get().Material(isEnough ? EnoughMaterial : NotEnoughMaterial);
}

}  // namespace Rerorod
