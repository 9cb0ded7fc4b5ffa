/*
 * Runs the button of a sale that is paid for with videos. Init stores the sale and draws the
 * progress; a click shows an ad through ShowAdOrExplain, and a successful end raises the sale's
 * counter, redraws and calls the action. The count itself lives in PurchasesController under the
 * sale's name, and the derived class draws the rest in ShowState.
 */
#include "game/screens/shop/buttons/BaseSaleAdButton.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/ProgressBar.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/buttons/AdButton.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BaseSaleAdButton, "Rerorod.Windows.Common.BaseSaleAdButton") {
    type.base<Engine::Component>();
    type.member("Button", &BaseSaleAdButton::Button);
    type.member("ProgressBar", &BaseSaleAdButton::ProgressBar);
    type.member("ProgressText", &BaseSaleAdButton::ProgressText);
}

void BaseSaleAdButton::Validate() {
    if (!Button) Button = Owner().GetComponent<ButtonWrapper>();
}

void BaseSaleAdButton::Init(std::shared_ptr<const PurchaseInfo> sale, std::function<void()> onAdEnded) {
    _purchaseInfo = std::move(sale);
    _onAdEnded = std::move(onAdEnded);
    Button->RemoveAllAndAddListener({this, &BaseSaleAdButton::Watch});
    UpdateView();
}

bool BaseSaleAdButton::IsActive() const {
    return Owner().IsActive();
}

/// A sale can end while it is on the screen, and then no video counts for it any more.
void BaseSaleAdButton::OnFrame() {
    // Frames may come before Init has given the button a sale.
    if (!_purchaseInfo) return;
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    // A count of zero still leaves the button usable, as no video has been watched yet; only a
    // negative one disables it.
    Button->Button()->Interactable = purchases.GetSaleAdWatchCount(_purchaseInfo->Name) >= 0;
}

void BaseSaleAdButton::Watch() {
    // The callback never reads this value. It is captured so that it lives as long as the callback
    // does, through the whole video.
    const auto end =
        GameState::Instance().PurchasesController->SalesSubController->HoldBack(_purchaseInfo->Name);
    // By the video's end the button may stand for another sale.
    const auto onEnded = [self = Engine::Ref(this), name = _purchaseInfo->Name, action = _onAdEnded,
                          end](bool success) {
        if (!success) return;
        // This comes before the check of the button, so a video watched to its end is reported
        // even if the button is gone by then. The redraw and the action are skipped in that case.
        GameState::Instance().PurchasesController->TryIncreasedSaleAdWatchedCounter(name);
        if (!self) return;
        self->UpdateView();
        action();
    };
    ShowAdOrExplain(AdPlacementType::AdOffer, onEnded);
}

void BaseSaleAdButton::UpdateView() {
    const int32_t needed = _purchaseInfo->PriceInAds;
    // A negative count is drawn as nothing watched: -1 with a price of 3 gives "0/3" and 3
    // remaining.
    const int32_t watched =
        std::max(0, GameState::Instance().PurchasesController->GetSaleAdWatchCount(_purchaseInfo->Name));
    ProgressBar->Setup(static_cast<float>(watched) / static_cast<float>(needed));
    ProgressText->SetupText(Runtime::Format("{0}/{1}", watched, needed));
    ShowState(*_purchaseInfo, needed - watched);
}

}  // namespace Rerorod
