/*
 * Runs the sale of one booster pack. InitWindow hands the type and a callback to the shop item,
 * which reports back through OnBoosterBuyFinish. A completed purchase closes the window; an
 * incomplete one opens the currency store for the amount needed. DeInit stops the two child views
 * that InitWindow started.
 */
#include "game/screens/boosters/BoosterWindow.h"

#include "game/basics/enums/BoosterCategory.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/ContentInfo.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/shop/buttons/BoosterShopItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterWindow, "Rerorod.Common.UI.BoosterWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.Type = WindowContentType::Embedded, .IsCached = true});
    type.member("BoosterShopItem", &BoosterWindow::BoosterShopItem);
    type.member("CoinsCounter", &BoosterWindow::CoinsCounter);
    type.member("PriceCurrency", &BoosterWindow::PriceCurrency);
}

void BoosterWindow::InitWindow(BoosterType boosterType, bool momentOfNeed) {
    // Kept because the price is looked up again after a failed purchase, and it has to be asked
    // for under the same condition that the shop item was given.
    _momentOfNeed = momentOfNeed;
    // The callback holds a plain pointer to this window, so the window must outlive any purchase
    // that can still report back.
    BoosterShopItem->Init(boosterType, std::bind_front(&BoosterWindow::OnBoosterBuyFinish, this),
                          momentOfNeed);
    CoinsCounter->ManualInit();
}

void BoosterWindow::OnBoosterBuyFinish(BoosterType boosterType, bool isComplete) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    // Closing comes before the price lookup, so a finished purchase never leads to the currency
    // store.
    if (isComplete) return HideWhenOnTop(Controller());
    if (const auto currencies = GameState::TryGetManager<CurrencyManager>()) {
        const int32_t price = boosters->GetBoosterPackPrice(boosterType, _momentOfNeed);
        currencies->ShowCurrencyStoreWindow(
            PriceCurrency, currencies->GetCurrencyCountToBuy(PriceCurrency, price),
            BoosterTypeExtensions::GetBoosterCategoryName(boosterType) + "_booster");
    }
}

void BoosterWindow::DeInit() {
    BoosterShopItem->DeInit();
    CoinsCounter->Deinit();
}

}  // namespace Rerorod
