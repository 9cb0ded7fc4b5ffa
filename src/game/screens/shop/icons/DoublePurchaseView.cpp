#include "game/screens/shop/icons/DoublePurchaseView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SaleEvents.h"
#include "game/core/state/GameState.h"
#include "ql/core/EventManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(DoublePurchaseBadge, "Rerorod.Room.UI.DoublePurchaseBadge") {
    type.base<Engine::Component>();
}

DESCRIBE(DoublePurchaseView, "Rerorod.Room.UI.DoublePurchaseView") {
    type.base<Engine::Component>();
    type.member("TimerText", &DoublePurchaseView::TimerText);
    type.member("OptionalBadge", &DoublePurchaseView::OptionalBadge);
}

/// It goes on listening while it is hidden: otherwise it would never hear of the start.
void DoublePurchaseBadge::OnEnable() {
    QL::EventManager::Subscribe<DoublePurchaseStarted>(this, {this, &DoublePurchaseBadge::OnStarted});
    QL::EventManager::Subscribe<DoublePurchaseEnded>(this, {this, &DoublePurchaseBadge::OnEnded});
    OnFrame();
}

/// The end is announced by the game's clock, which stands still while the computer sleeps.
void DoublePurchaseBadge::OnFrame() {
    if (GameState::Find()) UpdateView();
}

void DoublePurchaseBadge::OnEnded(const DoublePurchaseEnded&) {
    Owner().SetActive(false);
}

void DoublePurchaseBadge::UpdateView() {
    Owner().SetActive(GameState::Instance().PurchasesController->IsDoubleFirstPurchaseActive());
}

void DoublePurchaseView::Init() {
    Owner().SetActive(GameState::Instance().PurchasesController->IsDoubleFirstPurchaseActive());
    if (!Owner().IsActive()) return;
    if (OptionalBadge) OptionalBadge->Owner().SetActive(true);
    QL::EventManager::Subscribe<DoublePurchaseEnded>(this, {this, &DoublePurchaseView::OnEnded});
    OnFrame();
}

void DoublePurchaseView::Deinit() {
    QL::EventManager::Unsubscribe<DoublePurchaseEnded>({this, &DoublePurchaseView::OnEnded});
}

void DoublePurchaseView::OnFrame() {
    const QL::TimeDelta left = GameState::Instance().PurchasesController->LeftDoublePurchaseTime();
    TimerText->Value = TimeDeltaExtensions::GetTimeString(left, 2, TimePrecision::Minutes);
    if (left <= QL::TimeDelta::Zero()) Owner().SetActive(false);
}

void DoublePurchaseView::OnEnded(const DoublePurchaseEnded&) {
    Owner().SetActive(false);
}

}  // namespace Rerorod
