/*
 * Takes one seat through its orders. SpawnVisitor starts the walk; at its end OnArrived opens the
 * order and starts the patience timer. The last dish, the end of the patience or CloseOrder leads
 * to OnOrderFinished, which waits for the order to close before OnFinishedOrder sends the visitor
 * off and resolves FinishedOrder. The heart count comes in by event. Init and InitialSetup both
 * have to run before the first visitor, since they find the two controllers that the rest relies
 * on.
 */
#include "game/kitchen/visitors/VisitorOrderController.h"

#include "game/config/boosters/BalanceInfo.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/orders/OrderController.h"
#include "game/kitchen/orders/OrderView.h"
#include "game/kitchen/visitors/VisitorController.h"
#include "game/screens/level/LevelManager.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VisitorOrderController, "Rerorod.Kitchen.Visitor.VisitorOrderController") {
    type.base<BaseLevelComponent>();
    type.member("View", &VisitorOrderController::View);
}

void VisitorOrderController::Init(LevelStarter&) {
    _orderController = Owner().GetComponentInChildren<OrderController>();
    QL::EventManager::Subscribe<BoosterSweetDreamsVisitorSelected>(
        this, {this, &VisitorOrderController::OnSweetDreams});
    QL::EventManager::Subscribe<OrderHeartCountChanged>(this,
                                                        {this, &VisitorOrderController::OnOrderHeartChanged});
    View->InitHearts(InitialNumberOfHeart);
}

void VisitorOrderController::InitialSetup(bool left) {
    _visitorController = Owner().GetComponentInChildren<VisitorController>();
    _visitorController->Left = left;
}

bool VisitorOrderController::IsFreeOrder() const {
    return View->IsFree();
}

float VisitorOrderController::TimeScaleFromDifficulty() {
    const auto level = GameState::TryGetManager<LevelManager>();
    // Without a level manager patience runs at normal speed.
    return level ? level->VisitorWaitTimeModifier() : 1;
}

QL::TimeDelta VisitorOrderController::FreezeTime() {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.PositiveFreeze.FreezeLevelTime;
}

Engine::Promise<VisitorOrderController::OrderItems> VisitorOrderController::SpawnVisitor(
    const OrderModel& model, PoolVisitorView& pool, bool force) {
    const Engine::Promise<> walk = _visitorController->SpawnVisitor(pool, force);
    // Whoever waits for a visitor who is replaced waits for this one.
    if (FinishedOrder.IsSettled()) FinishedOrder = {};
    _order = model;  // the level asks at once whether it is special

    const Engine::Promise<OrderItems> arrival;
    walk.Then([self = Engine::Ref<VisitorOrderController>(this), arrival] {
        if (self) self->OnArrived(arrival);
    });
    return arrival;
}

void VisitorOrderController::OnArrived(const Engine::Promise<OrderItems>& arrival) {
    OrderItems items;
    try {
        items = SetupOrder(_order);
    } catch (...) {
        // A failed setup rejects the arrival, but still fires OrderCompleted and frees the seat.
        arrival.Reject(Runtime::ExceptionPtr::Current());
        QL::EventManager::Fire(OrderCompleted{{this}});
        return OnFinishedOrder();
    }
    arrival.Resolve(items);
    _visitorController->ShowEmotion(VisitorEmotionType::idle);
}

VisitorOrderController::OrderItems VisitorOrderController::SetupOrder(const OrderModel& model) {
    _order = model;
    // An order without content hides the order display and starts no patience.
    if (_order.IsEmpty()) {
        _orderController->Hide();
        return {};
    }
    const OrderItems items = _orderController->Setup(_order);
    StartPatience([this] {
        QL::EventManager::Fire(VisitorTimerFinished{});
        OnOrderFinished();
    });
    // StartPatience makes a new timer, which has to be given the multiplier anew.
    RefreshTimerMultipliers();
    return items;
}

void VisitorOrderController::StartPatience(CallbackTimer::Action onEnd) {
    // The old timer goes first, so its end cannot finish the new order as well.
    if (Timer) Timer->RemoveTimer();
    Timer = CallbackTimer::Start(this, _order.WaitTime.Sec(), std::move(onEnd),
                                 [this] { OnOrderTimerProgress(); });
}

void VisitorOrderController::OnOrderTimerProgress() {
    using enum VisitorEmotionType;
    const float used = UsedPatience();
    _orderController->SliderProgress(1 - used);
    // At 0.4 used the slider stands at 0.6 and the mood is idle; from 0.5 it is wait and from 0.75
    // angry. At 1 the mood is left alone, since the end of the patience is handled by onEnd.
    if (used < 1) _visitorController->ShowEmotion(used < 0.5f ? idle : used < 0.75f ? wait : angry);
}

bool VisitorOrderController::CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender) {
    // A dish the order does not take changes nothing here and fires no event.
    if (!_orderController->CompleteItem(item, orderSender)) return false;
    const bool isLastDish = IsFreeOrder();
    // Copied before OnOrderFinished, because the hearts are filled up again for the next visitor
    // and the last event must report what this one had left.
    const int32_t hearts = _remainingHearts;
    if (isLastDish) {
        // One like per heart left: 2 hearts give two events, 0 give none.
        for (int32_t i = 0; i < hearts; ++i) QL::EventManager::Fire(VisitorLikeReceived{});
        _visitorController->ShowEmotion(VisitorEmotionType::happy);
        QL::EventManager::Fire(VisitorAllItemsCompleted{hearts});
        OnOrderFinished();
    } else if (Timer) {
        Timer->Reset();
    }
    QL::EventManager::Fire(VisitorItemCompleted{isLastDish, hearts});
    return true;
}

void VisitorOrderController::CloseOrder() {
    // ReturnBack stops the walk without its callback, so whoever waits for the arrival has to be
    // released here.
    if (!_visitorController->SpawnPromise.IsSettled()) _visitorController->SpawnPromise.Resolve();
    if (!IsFreeOrder()) OnOrderFinished();
}

void VisitorOrderController::OnOrderFinished() {
    if (Timer) Timer->RemoveTimer();
    // Always runs whether closing succeeds or fails, so the seat is freed either way.
    _orderController->FinishOrder().Always(
        [self = Engine::Ref<VisitorOrderController>(this)](const Engine::Promise<>&) {
            if (self) self->OnFinishedOrder();
        });
    QL::EventManager::Fire(OrderCompleted{{this}});
}

void VisitorOrderController::OnFinishedOrder() {
    try {
        _visitorController->ReturnBack();
        View->InitHearts(InitialNumberOfHeart);
    } catch (...) {
        // The level cannot end before every seat is free.
        QL::Log::TracePromiseException(Runtime::ExceptionPtr::Current());
    }
    FinishedOrder.Resolve();
}

void VisitorOrderController::PauseTimer() {
    if (!Timer) return;
    Timer->Reset();
    Timer->PauseTimer();
}

void VisitorOrderController::PlayTimer() {
    if (Timer) Timer->PlayTimer();
}

void VisitorOrderController::RefreshTimerMultipliers() {
    if (Timer) Timer->SetDeltaTimeMultiplier(SpeedMultiplier());
}

void VisitorOrderController::FixLoseByLimit(LevelLimitType) {
    // Nothing happens without an open order. The callback here fires no VisitorTimerFinished,
    // unlike the one in SetupOrder.
    if (Timer && !IsFreeOrder()) StartPatience([this] { OnOrderFinished(); });
}

void VisitorOrderController::PauseWalkAnimation() {
    _visitorController->PauseWalkAnimation();
}

void VisitorOrderController::ResumeWalkAnimation() {
    _visitorController->ResumeWalkAnimation();
}

void VisitorOrderController::OnOrderHeartChanged(const OrderHeartCountChanged& event) {
    // Hearts of other seats come through the same event, so the view tells them apart.
    if (View == event.OrderView) _remainingHearts = event.ActiveHeartsCount;
}

void VisitorOrderController::OnSweetDreams(const BoosterSweetDreamsVisitorSelected& event) {
    // Meant for one visitor; other seats ignore it, as does a seat that has not had a timer yet.
    if (event.VisitorOrderController != this || !Timer) return;
    View->PlayStartPositiveEffect();
    Timer->Reset();
}

}  // namespace Rerorod
