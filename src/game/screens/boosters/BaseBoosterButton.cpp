/*
 * Keeps a booster button in step with its booster. FollowBooster draws it once and subscribes to
 * changes of amount, endless time and tutorials; each handler ignores events for other boosters
 * and then redraws through the virtual UpdateView or OnEndlessChanged. Subclasses supply the
 * drawing and call the helpers here, so BoosterType must be set before FollowBooster runs.
 */
#include "game/screens/boosters/BaseBoosterButton.h"

#include "engine/objects/SceneObject.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/boosters/BoosterAmountView.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BaseBoosterButton, "Rerorod.Common.UI.BaseBoosterButton") {
    type.base<ButtonWrapper>();
    type.member("BoosterType", &BaseBoosterButton::BoosterType);
    type.member("BoosterView", &BaseBoosterButton::BoosterView);
    type.member("Amount", &BaseBoosterButton::Amount);
    type.member("PlusIcon", &BaseBoosterButton::PlusIcon);
    type.member("EndlessBoosterTimer", &BaseBoosterButton::EndlessBoosterTimer);
}

void BaseBoosterButton::FollowBooster() {
    // Runs before the subscriptions, so the button is right from the start and doesn't wait for a
    // first event.
    UpdateView();
    QL::EventManager::Subscribe<BoosterAmountChanged>(this,
                                                      {this, &BaseBoosterButton::OnBoosterAmountChanged});
    QL::EventManager::Subscribe<BoosterEndlessChanged>(this,
                                                       {this, &BaseBoosterButton::OnBoosterEndlessChanged});
    QL::EventManager::Subscribe<TutorialComplete>(this, {this, &BaseBoosterButton::OnTutorialComplete});
}

void BaseBoosterButton::StartPendingEndlessBooster() const {
    // Uses this button's booster type; without a booster manager in the scene it does nothing.
    if (const auto boosters = GameState::TryGetManager<BoosterManager>())
        boosters->UpdateEndlessBoosterUnlock(BoosterType);
}

bool BaseBoosterButton::IsTutorialShown() const {
    const auto tutorials = GameState::TryGetManager<TutorialsManager>();
    // A booster's tutorial goes by the text form of its type, the same key that OnTutorialComplete
    // compares. With no tutorials manager, the tutorial counts as not shown.
    return tutorials && tutorials->IsShownCommonTutorial(Runtime::ToText(BoosterType));
}

void BaseBoosterButton::UpdateAmountView() {
    // Inactive children are searched too, so an amount that is hidden at the moment is still
    // brought up to date.
    if (const auto view = Owner().GetComponentInChildren<BoosterAmountView>(Engine::Inactive::Include))
        view->InitView(BoosterType);
}

void BaseBoosterButton::OnBoosterAmountChanged(const BoosterAmountChanged& event) {
    if (event.BoosterType == BoosterType) UpdateView();
}

void BaseBoosterButton::OnBoosterEndlessChanged(const BoosterEndlessChanged& event) {
    // Goes through the hook and not straight to UpdateView, so a subclass can react to endless
    // time starting or ending. By default it just redraws.
    if (event.BoosterType == BoosterType) OnEndlessChanged(event.Active);
}

void BaseBoosterButton::OnTutorialComplete(const TutorialComplete& event) {
    if (event.TutorialName != Runtime::ToText(BoosterType)) return;
    // Comes before the redraw, so that UpdateView draws the button after the pending time has been
    // handled.
    StartPendingEndlessBooster();
    UpdateView();
}

}  // namespace Rerorod
