/*
 * Fills the debug menu's rows that end, restart, speed up or play a kitchen level. The managers
 * are looked up at the press, so the level and order cheats do nothing where their manager does
 * not exist. Autoplay serves the visitors who are there and then subscribes to arrivals to serve
 * the later ones. Both Deinit and the destructor end that subscription, since the handler points
 * to this object.
 */
#include "game/debug/cheats/KitchenCheats.h"

#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/KitchenEvents.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"

namespace Rerorod::KitchenLevel {

LevelCheatsSubGroup::LevelCheatsSubGroup() {
    using Session = LevelProcessManager;
    // The cheats are plain function pointers, so the lambdas passed in cannot capture anything;
    // the button copies the pointer and supplies the session.
    const auto addForSession = [this](const char* label, void (*cheat)(Session&)) {
        AddButton(label, [cheat] {
            if (const auto session = GameState::TryGetManager<Session>()) cheat(*session);
        });
    };
    addForSession("Lose Level",
                  [](Session& session) { session.StartLoseLevel(LevelFinishReason::LevelLost); });
    addForSession("Lose Level by Target", [](Session& session) { session.CheatLoseByTarget(); });
    addForSession("Restart Level", [](Session& session) { session.ReplayLevel({}, {}); });
    AddButton("Complete One Order", CompleteOneOrder);
    addForSession("Set Level Timer To 5s", [](Session& session) { session.CheatSetupLevelTime(5); });
    AddButton("Autoplay Level", [this] { AutoplayLevel(); });
    AddButton("Speed Up Game (x10)", [] { State().PauseController->SpeedUp(); });
}

void LevelCheatsSubGroup::Deinit() {
    CheatsGroup::Deinit();
    StopServingArrivals();
}

void LevelCheatsSubGroup::CompleteOneOrder() {
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->Cheat_CompleteOrder();
}

void LevelCheatsSubGroup::CompleteVisitorOrder() {
    const auto tutorials = GameState::TryGetManager<TutorialsManager>();
    // Without a tutorials manager nothing holds the orders back.
    if (tutorials && tutorials->ActiveTutorialHandler()) return;
    // One call completes one order, so it is repeated for the most dishes a visitor can have.
    for (int dish = 0; dish < VisitorsManager::MaxDishesPerVisitor; ++dish) CompleteOneOrder();
}

void LevelCheatsSubGroup::AutoplayLevel() {
    constexpr int seats = 4;
    // A second press turns autoplay off and leaves before the subscribing and serving below.
    _isAutoplayActive = !_isAutoplayActive;
    if (!_isAutoplayActive) return StopServingArrivals();
    QL::EventManager::Subscribe<VisitorArrived>(this, {this, &LevelCheatsSubGroup::OnVisitorArrived});
    // Those already seated have no arrival to come, so they are served here, one round for each of
    // the four seats.
    for (int seat = 0; seat < seats; ++seat) CompleteVisitorOrder();
}

void LevelCheatsSubGroup::StopServingArrivals() {
    // Also runs when autoplay was never on, so it has to bear a missing subscription.
    QL::EventManager::Unsubscribe<VisitorArrived>({this, &LevelCheatsSubGroup::OnVisitorArrived});
}

}  // namespace Rerorod::KitchenLevel
