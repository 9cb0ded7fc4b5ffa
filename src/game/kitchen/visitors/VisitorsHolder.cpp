/*
 * Keeps one list of open dishes for all seats and matches served food against it. Init has to run
 * first, as it fills the seats and the pool that spawning uses. A visitor's dishes enter the list
 * when the seat's promise resolves, and leave it when they are completed, when they fail, or when
 * the seat gets the dishes of a new visitor. Serving, the boosters' choice by cost and the demand
 * checks read that list, while the seats themselves tell who is free, waiting or short of
 * patience.
 */
#include "game/kitchen/visitors/VisitorsHolder.h"

#include <algorithm>
#include <utility>

#include "engine/tasks/Waits.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/levels/VisitorsController.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "game/kitchen/orders/OrderItemController.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/visitors/VisitorView.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/LevelStarter.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorsHolder, "Rerorod.Kitchen.Visitor.VisitorsHolder") {
    type.base<BaseLevelComponent>();
}

void VisitorsHolder::Init(LevelStarter& starter) {
    InitPool(starter.RestaurantName());
    VisitorOrderControllers = Owner().GetComponentsInChildren<VisitorOrderController>();
    // The first half of the seats gets true, the rest false. With five seats 5 / 2 is 2, so seats
    // 0 and 1 get true and the middle one goes with the right half.
    for (size_t i = 0; i < VisitorOrderControllers.size(); ++i)
        VisitorOrderControllers[i]->InitialSetup(i < VisitorOrderControllers.size() / 2);
    QL::EventManager::Subscribe<OrderFailedOrderItem>(this, {this, &VisitorsHolder::OnFailedOrderItem});
}

void VisitorsHolder::InitPool(const std::string& restaurant) {
    std::vector<Engine::Ref<VisitorViewPoolItem>> kinds;
    for (const auto& visitor : GameState::Instance().VisitorsController->GetVisitors(restaurant)) {
        // Visitors without this component are left out of the pool.
        if (const auto kind = visitor->GetComponent<VisitorViewPoolItem>()) kinds.push_back(kind);
    }
    _pool = Owner().GetComponentInChildren<PoolVisitorView>();
    _pool->Initialize(kinds.empty() ? nullptr : kinds.front(), &_pool->Owner(), "VisitorView", 0);
    _pool->AddFromList(kinds);
}

Engine::Ref<VisitorOrderController> VisitorsHolder::FreeOrder() const {
    for (const auto& seat : VisitorOrderControllers) {
        if (seat->IsFree()) return seat;
    }
    return nullptr;
}

std::vector<Engine::Ref<VisitorOrderController>> VisitorsHolder::WaitingVisitors() const {
    // A copy, so that the erasing below leaves the real list of seats whole.
    auto seats = VisitorOrderControllers;
    std::erase_if(seats, [](const auto& seat) { return !seat->IsWaiting(); });
    return seats;
}

int32_t VisitorsHolder::AvailableCustomersCount() const {
    return static_cast<int32_t>(WaitingVisitors().size());
}

Engine::Promise<> VisitorsHolder::IsAllVisitorsLeft() const {
    return Engine::WhenAll(VisitorsFinishPromise());
}

std::vector<Engine::Promise<>> VisitorsHolder::VisitorsFinishPromise() const {
    std::vector<Engine::Promise<>> departures;
    for (const auto& seat : VisitorOrderControllers) departures.push_back(seat->FinishedOrder);
    return departures;
}

void VisitorsHolder::SpawnVisitor(VisitorOrderController& slot, const OrderModel& order, bool force,
                                  bool pauseTimer) {
    // An empty order leaves the seat as it is and fires neither event.
    if (order.IsEmpty()) return;
    slot.SpawnVisitor(order, *_pool, force)
        .Then([this, &slot, pauseTimer](const VisitorOrderController::OrderItems& items) {
            // The dishes are listed before VisitorArrived fires, so its listeners can already find
            // and serve them. The callback holds the seat by reference, so the seat has to outlive
            // the promise.
            SetupOrders(slot, items, pauseTimer);
            QL::EventManager::Fire(VisitorArrived{{&slot}});
        })
        .Catch(QL::Log::TracePromiseException);
    // Fired without waiting for the promise; the dishes may not be in the list yet.
    QL::EventManager::Fire(VisitorSpawned{{&slot}});
}

void VisitorsHolder::SetupOrders(VisitorOrderController& slot,
                                 const VisitorOrderController::OrderItems& items, bool pauseTimer) {
    // Those of a visitor whom this one has replaced
    std::erase_if(_orders, [&](const OrderStruct& order) { return order.VisitorController == &slot; });
    // Added at the end, which keeps the list oldest first. The tie rule in TryCompleteOrderItem
    // and the cheat depend on that.
    for (const auto& item : items) _orders.push_back({item, &slot});
    if (pauseTimer) slot.PauseTimer();
}

void VisitorsHolder::CloseAllOrders() {
    for (const auto& seat : VisitorOrderControllers) seat->CloseOrder();
}

int32_t VisitorsHolder::CalculateComeOutLayerOffset() {
    // Gives the value from before the step: 0, 1 and so on up to 99, then 0 again, because (99 +
    // 1) % 100 is 0.
    return std::exchange(_comeOutOffset, (_comeOutOffset + 1) % MaxComeOutOffset);
}

bool VisitorsHolder::CanServe(const FoodsItem& item) const {
    // Unlike TryCompleteOrderItem this does not ask whether the visitor is waiting, so a true here
    // does not promise that serving will succeed.
    return std::ranges::any_of(
        _orders, [&](const OrderStruct& order) { return CanServeFoodToOrder(*order.OrderController, item); });
}

bool VisitorsHolder::TryCompleteOrderItem(const FoodsItem& item, IOrderItemCompleter* orderSender) {
    const OrderStruct* mostPressing = nullptr;
    for (const OrderStruct& order : _orders) {
        if (!order.VisitorController->IsWaiting() || !CanServeFoodToOrder(*order.OrderController, item))
            continue;
        // Strictly greater, so on a tie the older dish keeps its place. With used patience of 0.4,
        // 0.7 and 0.7 the second entry is chosen.
        if (!mostPressing ||
            order.VisitorController->UsedPatience() > mostPressing->VisitorController->UsedPatience())
            mostPressing = &order;
    }
    return mostPressing && CompleteOrderStruct(orderSender, *mostPressing);
}

void VisitorsHolder::Cheat_CompleteNextOrderItem() {
    // Takes the oldest dish without asking whether its visitor is waiting, and names no sender.
    if (!_orders.empty()) CompleteOrderStruct(nullptr, _orders.front());
}

// The order is taken by value because callers pass elements of the list, and Forget erases from
// that same list. When the seat refuses the dish, the method returns before Forget and the dish
// stays open.
bool VisitorsHolder::CompleteOrderStruct(IOrderItemCompleter* orderSender, OrderStruct order) {
    if (!order.OrderController || !order.VisitorController->CompleteItem(*order.OrderController, orderSender))
        return false;
    Forget(order.OrderController.Get());
    return true;
}

void VisitorsHolder::Forget(const OrderItemController* item) {
    std::erase_if(_orders, [item](const OrderStruct& order) { return order.OrderController == item; });
}

int32_t VisitorsHolder::GetReadyFoodOrdersCount(const FoodList& foods) const {
    const FoodList ready = FoodUtils::ConvertRawFoodToReady(foods);
    return static_cast<int32_t>(std::ranges::count_if(_orders, [&](const OrderStruct& order) {
        return FoodModelUtils::AreSequenceEqualNotOrderly(order.OrderController->Foods(), ready);
    }));
}

bool VisitorsHolder::CanAddNewFoodSet(const FoodList& foods) const {
    if (!GameState::TryGetManager<LevelManager>()) {
        QL::Log::TraceError(RerorodLogTag::Kitchen,
                            "CanAddNewFoodSet: Something went wrong. allFoodPlaces is null");
        return false;
    }
    // Open dishes that include the cooked foods are counted against places that hold the foods,
    // raw or cooked. If two dishes want them and one place has them, 1 < 2 allows another set;
    // once a second place has them, 2 < 2 does not.
    const FoodList ready = FoodUtils::ConvertRawFoodToReady(foods);
    const auto demand = std::ranges::count_if(_orders, [&](const OrderStruct& order) {
        return IsPartOfTheOrder(*order.OrderController, ready, false);
    });
    const auto supply =
        std::ranges::count_if(ExtractFoods(FoodPlace::GetAllFoodPlaces()), [&](const FoodList& held) {
            return FoodModelUtils::ContainsAll(held, foods) || FoodModelUtils::ContainsAll(held, ready);
        });
    return supply < demand;
}

bool VisitorsHolder::IsPartOfTheOrder(const OrderItemController& order, const FoodList& foods,
                                      bool needStrictEqual) {
    // A dish without foods never matches. A dish of three foods matches two of them in the loose
    // mode, but not with needStrictEqual, which also wants equal sizes.
    const FoodList ordered = order.Foods();
    return !ordered.empty() && (!needStrictEqual || ordered.size() == foods.size()) &&
           FoodModelUtils::ContainsAll(ordered, foods);
}

bool VisitorsHolder::IsExactMatch(const OrderItemController& order, const FoodList& foods) {
    return order.Foods() == foods;
}

bool VisitorsHolder::CanServeFoodToOrder(const OrderItemController& order, const FoodsItem& item) {
    return order.Equals(item);
}

std::vector<FoodList> VisitorsHolder::ExtractFoods(const std::vector<Engine::Ref<FoodPlace>>& places) {
    std::vector<FoodList> foods;
    for (const auto& place : places) foods.push_back(place->FoodModels());
    return foods;
}

void VisitorsHolder::OnBoosterSweetDreamActivated() {
    const auto seats = WaitingVisitors();
    // The search for the maximum below must not run on an empty list. The same holds for the check
    // in GetMaxCostVisitor.
    if (seats.empty()) return;
    const auto seat = std::ranges::max(seats, {}, [](const auto& seat) { return seat->UsedPatience(); });
    // Only the choice is made here; the patience itself is left to whoever handles the event.
    QL::EventManager::Fire(BoosterSweetDreamsVisitorSelected{seat.Get()});
}

void VisitorsHolder::OnBoostPatientVisitors() {
    for (const auto& seat : VisitorOrderControllers) seat->RefreshTimerMultipliers();
}

void VisitorsHolder::OnBoostCompleteAllOrders() {
    const auto richest = GetMaxCostVisitor(WaitingVisitors());
    if (!richest) return;
    FakeOrderCompleter sender;
    // Walks over a copy, since every completed dish is erased from the list during the loop.
    for (const OrderStruct& order : std::vector<OrderStruct>(_orders)) {
        if (order.VisitorController == richest) CompleteOrderStruct(&sender, order);
    }
    // Closed after the dishes were offered, and also when the seat refused one of them.
    richest->CloseOrder();
}

Engine::Ref<VisitorOrderController> VisitorsHolder::GetMaxCostVisitor(
    const std::vector<Engine::Ref<VisitorOrderController>>& seats) const {
    if (seats.empty()) return nullptr;
    // A visitor without open dishes costs 0, so a list that is not empty always yields a seat.
    return std::ranges::max(seats, {}, [this](const auto& seat) { return GetOrderCost(*seat); });
}

int32_t VisitorsHolder::GetOrderCost(const VisitorOrderController& visitor) const {
    int32_t cost = 0;
    // Only dishes that are still open count: if dishes worth 30 and 20 are open and the first is
    // served, the cost falls from 50 to 20.
    for (const OrderStruct& order : _orders) {
        if (order.VisitorController == &visitor)
            cost += LevelProcessManager::CalculateMoneyForFoods(order.OrderController->Foods()).first;
    }
    return cost;
}

void VisitorsHolder::OnFailedOrderItem(const OrderFailedOrderItem& event) {
    // Has to come before Forget, because the replacement looks up the failed dish, and through it
    // the seat, in the list.
    if (IsImprovedDishLogicEnabled()) ReplaceNextVisitorOrder(*event.Item);
    Forget(event.Item);
}

// The player may have begun that dish already, so the next visitor wants it.
void VisitorsHolder::ReplaceNextVisitorOrder(const OrderItemController& item) {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    const auto order =
        std::ranges::find_if(_orders, [&](const OrderStruct& open) { return open.OrderController == &item; });
    if (!visitors || order == _orders.end()) return;
    // The first failure at a seat replaces the next order, and further ones in a row at that seat
    // add to it. If dishes A and B fail there one after the other, the next order becomes A and
    // then A with B. The calls must not change the list of open dishes, as the iterator is used
    // again after them.
    if (order->VisitorController == _lastFailedVisitor)
        visitors->AddDishToNextVisitor(item);
    else
        visitors->ReplaceNextVisitorOrderWithDish(item);
    _lastFailedVisitor = order->VisitorController;
}

}  // namespace Rerorod
