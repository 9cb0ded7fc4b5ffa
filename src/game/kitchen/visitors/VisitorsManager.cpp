/*
 * Brings visitors in by two clocks. A timer with the level's intervals tries to seat the next
 * order at each tick and counts a miss when that fails; a polling task works the misses off as
 * seats become free. Both go through SpawnNext, which takes orders from the front of a queue and
 * refills it when it is empty. A pause removes the timer and drops the misses, but the task goes
 * on polling until DeInit cancels it or the holder is gone.
 */
#include "game/kitchen/visitors/VisitorsManager.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/basics/RandomExtension.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/levels/BalanceConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/kitchen/model/OrderModelCreator.h"
#include "game/kitchen/orders/OrderItemController.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/screens/level/LevelManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

/// A dish's name for each place that holds just its foods, in their order.
static std::vector<std::string> FindAliasesForDishesOnPlaces(const BalanceConfigProvider& balance,
                                                             const std::vector<std::string>& aliases) {
    std::vector<std::string> found;
    const auto places = FoodPlace::GetAllFoodPlaces();
    for (const std::string& alias : aliases) {
        const std::vector<std::string> foods = balance.GetFoodsForAlias(alias);
        for (const Engine::Ref<FoodPlace>& place : places) {
            if (std::ranges::equal(place->FoodModels(), foods, {}, &FoodModel::Name)) found.push_back(alias);
        }
    }
    return found;
}

/// None when the level has no dishes.
static std::vector<std::string> SelectAliasesForVisitors(size_t totalDishes) {
    const auto level = GameState::TryGetManager<LevelManager>();
    if (!level) return {};
    const auto balance =
        GameState::Instance().KitchenController->GetBalanceConfigProvider(level->CurrentLevelId);
    const std::vector<std::string> active = balance.GetLevelActiveAliasNames();
    // The random choice below needs at least one name to draw from.
    if (active.empty()) {
        QL::Log::TraceError(RerorodLogTag::Gameplay, "Can't spawn visitors - aliases are not available");
        return {};
    }
    std::vector<std::string> selection;
    // Dishes that already stand on places come first, and random ones, possibly repeated, fill up
    // the rest. For three dishes with one ready, two are drawn; with five ready, the last two are
    // cut off.
    if (level->IsImprovedDishLogicEnabled()) selection = FindAliasesForDishesOnPlaces(balance, active);
    while (selection.size() < totalDishes) selection.push_back(GetRandomElement(active));
    selection.resize(totalDishes);
    return selection;
}

VisitorsManager::VisitorsManager(Engine::Ref<Rerorod::VisitorsHolder> holder, Engine::Ref<IFoodPool> foodPool)
    : VisitorsHolder(std::move(holder)), _foodPool(std::move(foodPool)) {
    Name = "VisitorsManager";
}

void VisitorsManager::DeInit() {
    if (_spawnTask) _spawnTask->Cancel();
    PauseSpawnVisitor();
}

void VisitorsManager::StartLevel() {
    StartSpawnTimer(&VisitorsManager::ResumeSpawnVisitor);
}

float VisitorsManager::GetNewVisitorSpawnTime() {
    // The intervals are copied in again whenever the queue has run dry, so 3 and 5 give waits of
    // 3, 5, 3, 5. Without a list the level's single interval is used, and without level data 5
    // seconds.
    if (const auto parameters = GameState::TryGetManager<LevelParamsManager>();
        _spawnTimes.empty() && parameters && parameters->Spawns)
        _spawnTimes.assign(parameters->Spawns->begin(), parameters->Spawns->end());
    if (!_spawnTimes.empty()) {
        const float seconds = _spawnTimes.front();
        _spawnTimes.pop_front();
        return seconds;
    }
    const auto level = GameState::TryGetManager<LevelManager>();
    const auto info = level ? level->CurrentLevelInfo() : nullptr;
    return info ? info->Spawn.Sec() : 5;
}

void VisitorsManager::StartSpawnTimer(void (VisitorsManager::*onEnd)()) {
    // The old timer goes first, so that an early resume does not leave two chains of ticks running
    // side by side.
    if (_spawnTicker) _spawnTicker->RemoveTimer();
    _spawnTicker =
        CallbackTimer::Start(VisitorsHolder, GetNewVisitorSpawnTime(), Runtime::Action(this, onEnd));
}

void VisitorsManager::ResumeSpawnVisitor() {
    // Set before the tick at the end, because SpawnNext refuses to seat anybody while this is
    // false.
    _spawnActive = true;
    // The task is started once and survives pauses. Its cancellation source must exist before the
    // call, since the task takes its token from it.
    if (!_spawnTask) {
        _spawnTask.emplace();
        SpawnTask().Forget();
    }
    OnSpawnerTick();
}

void VisitorsManager::PauseSpawnVisitor() {
    _spawnActive = false;
    // A count left over here would make the polling task call SpawnNext while spawning is off, and
    // each such call sets up one more announcement.
    _missedSpawnCount = 0;
    if (_spawnTicker) _spawnTicker->RemoveTimer();
}

void VisitorsManager::StopSpawnVisitor() {
    PauseSpawnVisitor();
    AnnounceWhenAllHaveLeft();
}

Engine::Promise<> VisitorsManager::FinishVisitors() {
    PauseSpawnVisitor();
    VisitorsHolder->CloseAllOrders();
    return VisitorsHolder->IsAllVisitorsLeft();
}

void VisitorsManager::AnnounceWhenAllHaveLeft() {
    // The weak pointer is tested first, because the other conditions read members of a manager
    // that may be gone when the promise resolves.
    VisitorsHolder->IsAllVisitorsLeft().Then([this, life = weak_from_this()] {
        // Others may have come meanwhile, and sit there.
        if (!life.expired() && !_spawnActive && VisitorsHolder->IsAllVisitorsLeft().IsResolved())
            QL::EventManager::Fire(VisitorLastVisitorLeft{});
    });
}

void VisitorsManager::PauseVisitors() {
    for (const auto& seat : VisitorsHolder->VisitorOrderControllers) {
        seat->PauseWalkAnimation();
        if (seat->Timer) seat->Timer->PauseTimer();
    }
}

void VisitorsManager::ResumeVisitors() {
    for (const auto& seat : VisitorsHolder->VisitorOrderControllers) {
        seat->ResumeWalkAnimation();
        seat->PlayTimer();
    }
}

void VisitorsManager::OnSpawnerTick() {
    // The next timer is started before the spawn, so that a pause set off by the spawn's own
    // events finds it and removes it.
    StartSpawnTimer(&VisitorsManager::OnSpawnerTick);
    // Further misses are not counted once eight are owed.
    if (!SpawnNext()) _missedSpawnCount = std::min(_missedSpawnCount + 1, MaxMissedVisitors);
}

// Pays off at most one miss per poll: with two owed and two seats free, the visitors come on two
// successive polls.
Engine::Task<> VisitorsManager::SpawnTask() {
    const Engine::CancellationToken token = _spawnTask->Token();
    for (;;) {
        const bool isBusy = _spawnActive && GameState::Instance().PauseController->CurTimeScale() > 0;
        const bool goesOn = co_await Engine::Seconds(isBusy ? 0.2 : 0.3, token);
        // Both are checked after the wait, as the task may have been cancelled or the holder
        // destroyed meanwhile.
        if (!goesOn || !VisitorsHolder) co_return;
        // The last visitor of a level clears the debt.
        if (_missedSpawnCount > 0 && SpawnNext() && _missedSpawnCount > 0) --_missedSpawnCount;
    }
}

bool VisitorsManager::SpawnNext() {
    if (_levelOrders.empty()) ResetLevelOrders();
    if (!_spawnActive) {
        AnnounceWhenAllHaveLeft();
        return false;
    }
    const Engine::Ref<VisitorOrderController> seat = VisitorsHolder->FreeOrder();
    // Without a free seat the order stays at the front of the queue for the next try.
    if (!seat || _levelOrders.empty()) return false;

    const OrderModel order = _levelOrders.front();
    _levelOrders.pop_front();
    // An empty order is used up all the same: the new amount is announced and the result is true,
    // so no miss is counted for it.
    if (order.IsEmpty())
        QL::Log::TraceError(RerorodLogTag::Visitor, VisitorsHolder.Get(), "Order IsEmpty");
    else
        VisitorsHolder->SpawnVisitor(*seat, order, false, false);
    QL::EventManager::Fire(LevelOrdersAmountChanged{static_cast<int32_t>(_levelOrders.size())});
    return true;
}

bool VisitorsManager::SpawnSpecialOrderVisitor(bool force, bool pauseTimer,
                                               const Engine::Ref<VisitorOrderController>& seat,
                                               const std::vector<std::string>& aliases, bool markAsSpecial) {
    if (!seat) return false;
    const OrderModel order = OrderModelCreator::GetSpecialOrder(*_foodPool, aliases, markAsSpecial);
    if (order.IsEmpty()) {
        QL::Log::TraceError(RerorodLogTag::Visitor, "Order IsEmpty");
        return false;
    }
    VisitorsHolder->SpawnVisitor(*seat, order, force, pauseTimer);
    return true;
}

bool VisitorsManager::TryGenerateRandomVisitors(int32_t totalDishes) {
    auto seats = VisitorsHolder->VisitorOrderControllers;
    std::erase_if(seats, [](const auto& seat) { return !seat->IsFree(); });
    // The number of visitors is rounded up: seven dishes at three each need (7 + 3 - 1) / 3 = 3
    // seats. This and the next check come before the first spawn, so a failure changes nothing.
    if (std::ssize(seats) < GetNeededVisitorsAmountForBooster(totalDishes)) {
        QL::Log::TraceError(RerorodLogTag::Gameplay, "Can't spawn visitors - not enough free visitors");
        return false;
    }
    const std::vector<std::string> dishes =
        SelectAliasesForVisitors(static_cast<size_t>(std::max(totalDishes, 0)));
    if (std::ssize(dishes) < totalDishes) {
        QL::Log::TraceError(RerorodLogTag::Gameplay, "Can't spawn visitors - not enough aliases selected");
        return false;
    }
    auto seat = seats.begin();
    // Seven dishes are split into 0 to 3, 3 to 6 and 6 to 7, which makes orders of 3, 3 and 1. The
    // check of the free seats keeps the seat iterator within its list.
    for (int32_t first = 0; first < totalDishes; first += MaxDishesPerVisitor) {
        const int32_t end = std::min(first + MaxDishesPerVisitor, totalDishes);
        SpawnSpecialOrderVisitor(false, false, *seat++, {dishes.begin() + first, dishes.begin() + end},
                                 false);
    }
    // Comes last, so that the seats' promises are collected after the new visitors have been sent
    // to them.
    StopSpawnVisitor();
    return true;
}

void VisitorsManager::AddDishToNextVisitor(const OrderItemController& item) {
    if (_levelOrders.empty()) return;
    const OrderItemModel dish(*item.Model.Foods);
    // With orders of 3, 3 and 2 dishes the third one gets the dish. When all are full, a new order
    // joins the end of the queue and borrows the wait time of the last.
    for (const OrderModel& order : _levelOrders) {
        if (std::ssize(*order.OrderItems) < MaxDishesPerVisitor) return order.OrderItems->push_back(dish);
    }
    _levelOrders.push_back({_levelOrders.back().WaitTime, {dish}, false});
}

void VisitorsManager::ReplaceNextVisitorOrderWithDish(const OrderItemController& item) {
    // The order is emptied but not removed, so it keeps its place and wait time, and the dish is
    // sure to find room in it.
    if (!_levelOrders.empty()) _levelOrders.front().OrderItems->clear();
    AddDishToNextVisitor(item);
}

void VisitorsManager::ResetLevelOrders() {
    _levelOrders = OrderModelCreator::GetOrderModels(*_foodPool);
}

void VisitorsManager::Cheat_CompleteOrder() {
    VisitorsHolder->Cheat_CompleteNextOrderItem();
}

}  // namespace Rerorod
