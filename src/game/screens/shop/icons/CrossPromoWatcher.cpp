/*
 * Works out on each frame which state the cross-promo button should have, and fires OnStateChanged
 * only when it differs from the last one. Nothing is checked before Init, which makes the first
 * check at once.
 */
#include "game/screens/shop/icons/CrossPromoWatcher.h"

#include <utility>

#include "game/core/live_events/CrossPromoController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CrossPromoWatcher, "Rerorod.Room.UI.CrossPromoWatcher") {
    type.base<BaseMetaComponent>();
}

void CrossPromoWatcher::Init(StartStarter&) {
    _isWatching = true;
    OnFrame();
}

void CrossPromoWatcher::OnFrame() {
    if (!_isWatching) return;
    using enum CrossPromoButtonState;
    const CrossPromoController& promos = *GameState::Instance().CrossPromoController;
    // A reward waiting to be collected goes before a promo that is running.
    const CrossPromoButtonState state = promos.HasPendingRewards() ? Reward
                                        : promos.HasActivePromo()  ? Promo
                                                                   : Disabled;
    // The new state is stored before the event fires, so a listener that leads back here finds no
    // change to report.
    if (std::exchange(_activeState, state) != state) OnStateChanged.Fire(state);
}

}  // namespace Rerorod
