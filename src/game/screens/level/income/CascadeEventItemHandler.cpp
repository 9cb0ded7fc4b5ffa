/*
 * Adds up a level's event items in a shared reward object and announces the new total after each
 * addition.
 */
#include "game/screens/level/income/CascadeEventItemHandler.h"

#include "game/core/live_events/CascadeEventController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

CascadeEventItemHandler::CascadeEventItemHandler() {
    EventItemReward->Type = RewardItemType::CascadeEvent;
    QL::EventManager::Subscribe<CascadeEventLetterRevealed>(
        this, {this, &CascadeEventItemHandler::OnLetterRevealed});
}

void CascadeEventItemHandler::AddItems(int32_t amount) {
    // With no event running, nothing is added and nothing is announced.
    if (!GameState::Instance().CascadeEventController->IsEventActive()) return;
    EventItemReward->Value += amount;
    // The event carries the total, not the amount added: 3 held and 2 more announce 5.
    QL::EventManager::Fire(CascadeEventLevelProgressChanged{EventItemReward->Value});
}

void CascadeEventItemHandler::CountFlyingItems() {
    QL::EventManager::Fire(CascadeEventItemsDue{});
}

void CascadeEventItemHandler::DeInit() {
    // The destructor calls this again after an explicit DeInit.
    QL::EventManager::Unsubscribe<CascadeEventLetterRevealed>(
        {this, &CascadeEventItemHandler::OnLetterRevealed});
}

}  // namespace Rerorod
