/*
 * Turns revealed letters that match the event into counted items, with a flight in between. A
 * reveal raises the number of uncounted items and sends a view from the cell to the level's icon.
 * Landing counts one item, while the due event counts all that are left at once. Both go through
 * the same number, so their order does not change the total.
 */
#include "game/screens/live_events/cascade/CascadeEventItemSpawner.h"

#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/live_events/EventItemIconView.h"
#include "game/screens/live_events/cascade/CascadeEventLevelView.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(CascadeEventEffectItemViewPool, "Rerorod.CascadeEventEffectItemViewPool") {
    CascadeEventEffectItemViewPool::Describe(type);
}

DESCRIBE(CascadeEventItemSpawner, "Rerorod.CascadeEventItemSpawner") {
    type.base<BaseLevelComponent>();
    type.member("ViewsPool", &CascadeEventItemSpawner::ViewsPool);
}

void CascadeEventItemSpawner::Init(LevelStarter& starter) {
    _levelView = starter.CascadeEventLevelView;
    _targetLetter = GameState::Instance().CascadeEventController->GetTargetLetter();
    QL::EventManager::Subscribe<LetterRevealed>(this, {this, &CascadeEventItemSpawner::OnLetterRevealed});
    QL::EventManager::Subscribe<CascadeEventItemsDue>(this, {this, &CascadeEventItemSpawner::OnItemsDue});
}

void CascadeEventItemSpawner::OnLetterRevealed(const LetterRevealed& revealed) {
    const bool isEventOn = GameState::Instance().CascadeEventController->IsEventActive();
    // The event is checked again at each reveal, since it can end after Init has stored the
    // letter.
    if (!isEventOn || revealed.LetterItem->Letter != _targetLetter) return;
    // Raised before the flight starts, so a due event that comes in mid-air finds the item.
    ++_uncountedItems;
    ViewsPool->GetItem()->StartSequence(revealed.LetterItem->Owner().Transform.GetPosition(),
                                        _levelView->EventItemIconView->Owner().Transform.GetPosition(),
                                        [this] { CountItem(); });
}

void CascadeEventItemSpawner::OnItemsDue(const CascadeEventItemsDue&) {
    while (_uncountedItems > 0) CountItem();
}

void CascadeEventItemSpawner::CountItem() {
    // Landings that come after the due event end here. With three items in flight, the due event
    // fires three times and the three later landings fire nothing.
    if (_uncountedItems == 0) return;
    // Lowered before firing, so a handler that leads back here sees the item as already counted.
    --_uncountedItems;
    QL::EventManager::Fire(CascadeEventLetterRevealed{});
}

}  // namespace Rerorod
