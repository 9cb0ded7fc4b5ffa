/*
 * Carries a kitchen script from the opening of its scene to its clean-up, and holds the tools that
 * it uses in between. The opened scene leads to InitTutorial, visitors arrive through promises,
 * and Cues runs what follows on them. Timers that are held or paced and foods that are placed go
 * into lists, from which the clean-up undoes them. A script should therefore change these through
 * the helpers here, or DeInit will not know what to give back.
 */
#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/core/state/GameState.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Exception.h"

namespace Rerorod {

using Engine::Promise;
using Engine::Ref;

void BaseRerorodTutorialHandler::Init() {
    QL::EventManager::Subscribe<SceneInitializedPost>(this,
                                                      {this, &BaseRerorodTutorialHandler::OnKitchenOpen});
}

void BaseRerorodTutorialHandler::OnKitchenOpen(const SceneInitializedPost& event) {
    // While another tutorial is active the script is passed over, but it stays subscribed, so a
    // later kitchen can still start it.
    if (event.SceneType == SceneType::Kitchen && !IsActiveAnyTutorial()) InitTutorial();
}

void BaseRerorodTutorialHandler::DeInit() {
    Cues.Clear();  // first, or the script would answer what the clean-up sets off
    ContinueLevel();
    // True is passed however the script ended, so foods marked to outlast the tutorial stay on
    // their places.
    FreeFoodPlaces(true);
    for (const auto& timer : std::exchange(_pacedTimers, {})) timer->SetDeltaTimeMultiplier(1);
    DeInitTutorial();
    QL::EventManager::Unsubscribe<SceneInitializedPost>({this, &BaseRerorodTutorialHandler::OnKitchenOpen});
}

std::vector<Ref<VisitorOrderController>> BaseRerorodTutorialHandler::FindVisitorOrderControllers() {
    std::vector<Seat> seats = FindComponents<VisitorOrderController>();
    // CreateCustomers hands out orders by this sequence, so the sorting decides who sits where.
    // Seats with equal X keep the order in which they were found.
    std::ranges::stable_sort(seats, {},
                             [](const Seat& seat) { return seat->Owner().Transform.GetPosition().X; });
    return seats;
}

Ref<VisitorOrderController> BaseRerorodTutorialHandler::LeftmostSeat(size_t ofAtLeast) {
    const std::vector<Seat> seats = FindVisitorOrderControllers();
    // Asking for at least 3 where there are 2 seats gives null, not the nearest fit.
    return seats.size() >= ofAtLeast ? First(seats) : nullptr;
}

Ref<FoodProvider> BaseRerorodTutorialHandler::FindUnlockedFoodProvider(
    const std::vector<FoodProviderDescription>& descriptions, const std::string& foodName) {
    for (const FoodProviderDescription& description : descriptions) {
        const Ref<FoodProvider>& provider = description.Provider;
        // A locked provider of the right food does not end the search; a later one may be
        // unlocked.
        if (provider && provider->FoodName == foodName && IsFoodProviderUnlocked(provider)) return provider;
    }
    return nullptr;
}

bool BaseRerorodTutorialHandler::IsFoodProviderUnlocked(const Ref<FoodProvider>& provider) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    // A provider without a food name counts as locked, as does any when there is no
    // UpgradeManager.
    return provider && upgrades && !provider->FoodName.empty() &&
           upgrades->IsUpgradeOpened(upgrades->GetFoodUpgrade(provider->FoodName));
}

Promise<> BaseRerorodTutorialHandler::SpawnVisitors(const std::vector<RerorodTutorialVisitorInfo>& visitors) {
    const Promise<> result;
    // The lambda holds its own copies of the promise and the prefix, because it may run after this
    // function has returned.
    const auto fail = [result, prefix = "[" + TutorialName() + "] "](const std::string& reason) {
        QL::Log::TraceError(RerorodLogTag::Tutorial, prefix + reason);
        result.Reject(Runtime::ExceptionPtr::Make<Runtime::Exception>(prefix + reason));
    };
    if (visitors.empty()) {
        fail("visitors is empty");
        return result;
    }
    // As a cue: visitors who never lose patience must not come for a script that has ended meanwhile.
    Cues.After(FinishVisitors(),
               [=] {
                   // The list is a copy by now: WithVisitor passes a temporary, which may be gone
                   // when the earlier visitors have left.
                   const auto spawn = [](const auto& visitor) {
                       return SpawnSpecialVisitor(visitor.OrderController, visitor.Aliases);
                   };
                   // The first failure stops the spawning: if the second of three fails, the first
                   // is already seated and the third is not tried.
                   if (std::ranges::all_of(visitors, spawn))
                       result.Resolve();
                   else
                       fail("visitors spawn error");
               })
        .Catch([fail](const Runtime::ExceptionPtr& error) { fail(error->Message()); });
    return result;
}

void BaseRerorodTutorialHandler::WithVisitor(const Seat& seat, const std::string& alias,
                                             Rerorod::Cues::Action then) {
    Cues.After(SpawnVisitors({{seat, {alias}}}), std::move(then));
}

Promise<> BaseRerorodTutorialHandler::CreateCustomers(const std::vector<Names>& orders) {
    const std::vector<Seat> seats = FindVisitorOrderControllers();
    SpawnedVisitors.clear();
    // The size before the push is the index of the seat: 0 for the first order, 1 for the second.
    // The list is filled before anyone arrives, so a seat found through it may still be waiting
    // for its visitor.
    for (const Names& order : orders) SpawnedVisitors.push_back({seats.at(SpawnedVisitors.size()), order});
    return SpawnVisitors(SpawnedVisitors);
}

Promise<> BaseRerorodTutorialHandler::CreateCustomers(const Names& orders) {
    std::vector<Names> singleDishes;
    // Two aliases make two visitors with one dish each, not one visitor with two.
    for (const std::string& alias : orders) singleDishes.push_back({alias});
    return CreateCustomers(singleDishes);
}

Ref<VisitorOrderController> BaseRerorodTutorialHandler::GetCustomerWithOrder(const std::string& order) const {
    for (const auto& [seat, aliases] : SpawnedVisitors) {
        // When several visitors want the dish, the leftmost one's seat is returned.
        if (std::ranges::count(aliases, order) > 0) return seat;
    }
    return nullptr;
}

Promise<> BaseRerorodTutorialHandler::FinishVisitors() {
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) return visitors->FinishVisitors();
    // A rejected promise lets SpawnVisitors report this through its own Catch.
    return Promise<>::Rejected(Runtime::ExceptionPtr::Make<Runtime::Exception>("VisitorsManager is null"));
}

bool BaseRerorodTutorialHandler::SpawnSpecialVisitor(const Seat& seat, const Names& aliases) {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    return visitors && visitors->SpawnSpecialOrderVisitor(/*force*/ true, /*pauseTimer*/ true, seat, aliases);
}

void BaseRerorodTutorialHandler::SetVisitorsTimer(float leftTimeNormalized) {
    const auto lacksTimer = [](const auto& visitor) { return !visitor.OrderController->Timer; };
    // Checked for all before any timer is touched, so the customers are changed together or not at
    // all.
    if (std::ranges::any_of(SpawnedVisitors, lacksTimer)) return;
    for (const RerorodTutorialVisitorInfo& visitor : SpawnedVisitors) {
        const std::shared_ptr<CallbackTimer> patience = visitor.OrderController->Timer;
        const float duration = patience->TimerState().Interval;
        // Reset takes the time already spent: with 0.25 left of 40, that is 30. The share should
        // lie between 0 and 1.
        patience->Reset((1 - leftTimeNormalized) * duration, duration);
        patience->PauseTimer();
    }
}

void BaseRerorodTutorialHandler::PauseVisitorsTimers() {
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->PauseVisitors();
}

void BaseRerorodTutorialHandler::ResumeVisitorsTimers() {
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->ResumeVisitors();
}

void BaseRerorodTutorialHandler::PauseUpdateLevelHandler() {
    if (const auto level = GameState::TryGetManager<LevelProcessManager>()) level->PauseUpdateLevelHandler();
}

void BaseRerorodTutorialHandler::PauseLevel() {
    // Cooking goes on through this; a script that wants it held must also pause the cooking
    // timers.
    PauseUpdateLevelHandler();
    PauseVisitorsTimers();
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->PauseSpawnVisitor();
}

void BaseRerorodTutorialHandler::ContinueLevel() {
    const auto level = GameState::TryGetManager<LevelProcessManager>();
    // Once the level is over nothing is set going again, the held cooking timers included.
    if (!level || !level->IsLevelActive()) return;
    ResumeRerorodTimers();
    ResumeVisitorsTimers();
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->ResumeSpawnVisitor();
    level->ContinueUpdateLevelHandler();
}

void BaseRerorodTutorialHandler::SetPace(const RerorodPlaces& places, float multiplier) {
    for (const auto& place : places) {
        if (!place || !place->Timer) continue;
        place->SetRerorodTimeMultiplier(multiplier);
        // The timer is remembered and not the place, so the clean-up resets the very timer that
        // was paced, even if the place has another by then.
        if (std::ranges::count(_pacedTimers, place->Timer) == 0) _pacedTimers.push_back(place->Timer);
    }
}

bool BaseRerorodTutorialHandler::RememberAsPaused(const BaseRerorodPlace& place) {
    if (!place.Timer || std::ranges::count(_pausedRerorodTimers, place.Timer) > 0) return false;
    _pausedRerorodTimers.push_back(place.Timer);
    return true;
}

void BaseRerorodTutorialHandler::PauseAllRerorodTimers() {
    for (const auto& place : FindComponents<BaseRerorodPlace>()) {
        if (RememberAsPaused(*place)) place->Timer->PauseTimer();
    }
}

void BaseRerorodTutorialHandler::PauseRerorodTimers(const RerorodPlaces& places) {
    for (const auto& place : places) {
        // A timer that is held already is skipped, so it is not rewound either. Unlike SetPace,
        // this needs places that are not null.
        if (!RememberAsPaused(*place)) continue;
        const std::shared_ptr<CallbackTimer> timer = place->Timer;
        timer->Reset();
        timer->PauseTimer();
    }
}

void BaseRerorodTutorialHandler::ResumeRerorodTimers() {
    for (const auto& timer : std::exchange(_pausedRerorodTimers, {})) timer->PlayTimer();
}

bool BaseRerorodTutorialHandler::TrySpawnFood(const std::string& foodName, FoodPlace& place) {
    return place.TryCombine(FoodModel(foodName));
}

bool BaseRerorodTutorialHandler::TrySpawnFoods(const std::vector<TutorialSpawnFoodInfo>& foodInfos) {
    for (const TutorialSpawnFoodInfo& info : foodInfos) {
        info.FoodPlace->OnPlaceFreed.Subscribe(this, {this, &BaseRerorodTutorialHandler::OnFoodPlaceFreed});
        // Recorded before the foods are tried, so a place that takes the first food and refuses
        // the second is emptied too. The roll-back also clears places filled by earlier calls.
        _spawnedFoodInfos.push_back(info);
        if (std::ranges::all_of(info.Foods,
                                [&](const auto& food) { return TrySpawnFood(food, *info.FoodPlace); }))
            continue;
        FreeFoodPlaces(false);
        return false;
    }
    return true;
}

void BaseRerorodTutorialHandler::FreeFoodPlaces(bool isTutorialCompleted) {
    for (const TutorialSpawnFoodInfo& info : std::exchange(_spawnedFoodInfos, {})) {
        if (!info.FoodPlace) continue;
        // Unsubscribed before the place is freed, so that this clean-up does not call
        // OnFoodPlaceFreed.
        info.FoodPlace->OnPlaceFreed.Unsubscribe({this, &BaseRerorodTutorialHandler::OnFoodPlaceFreed});
        if (info.FreeAfterTutorialCompleted || !isTutorialCompleted) info.FoodPlace->FreePlace(true);
    }
}

/// What comes there next is the player's.
void BaseRerorodTutorialHandler::OnFoodPlaceFreed(FoodPlace* place) {
    // Erases each record of the place, as it may have been listed more than once.
    std::erase_if(_spawnedFoodInfos, [place](const auto& info) { return info.FoodPlace == place; });
    place->OnPlaceFreed.Unsubscribe({this, &BaseRerorodTutorialHandler::OnFoodPlaceFreed});
}

}  // namespace Rerorod
