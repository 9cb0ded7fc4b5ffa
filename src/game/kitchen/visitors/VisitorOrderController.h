#pragma once

#include <memory>
#include <vector>

#include "engine/tasks/Promise.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/kitchen/model/CallbackTimer.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/kitchen/rules/ILoseByLimitFixable.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

struct BoosterSweetDreamsVisitorSelected;
class IOrderItemCompleter;
class OrderController;
struct OrderHeartCountChanged;
class OrderItemController;
class OrderView;
class PoolVisitorView;
class VisitorController;

/// One seat at the counter. It brings a visitor in, opens the order, and turns the time that passes into
/// hearts and mood; each dish that is served gives full patience again. The order ends with its last dish or
/// with the patience, and the seat is free as soon as the visitor turns to go.
class VisitorOrderController : public BaseLevelComponent, public ILoseByLimitFixable {
public:
    using OrderItems = std::vector<Engine::Ref<OrderItemController>>;

    static constexpr int32_t InitialNumberOfHeart = 3;
    /// No mode of play makes visitors less patient.
    static constexpr float RoyalModeTimeScale = 1;

    Engine::Ref<OrderView> View;

    /// The visitor's patience; null before the first order.
    std::shared_ptr<CallbackTimer> Timer;
    /// Pending while the seat is taken.
    Engine::Promise<> FinishedOrder = Engine::Promise<>::Resolved();

    /// No dish is open.
    bool IsFreeOrder() const;
    bool IsFree() const { return IsFreeOrder() && FinishedOrder.IsResolved(); }
    bool IsWaiting() const { return Timer && Timer->IsActive(); }
    bool IsSpecial() const { return _order.IsSpecial; }
    /// From 0 to 1.
    float UsedPatience() const { return Timer ? Timer->TimerState().NormalizedTime() : 0; }
    static float TimeScaleFromDifficulty();
    /// How fast patience runs out.
    static float SpeedMultiplier() { return TimeScaleFromDifficulty() * RoyalModeTimeScale; }
    /// How long the booster that stops all patience lasts.
    static QL::TimeDelta FreezeTime();

    void InitialSetup(bool left);
    /// Settles when the visitor has arrived. One whose order cannot be shown leaves again at once.
    Engine::Promise<OrderItems> SpawnVisitor(const OrderModel& model, PoolVisitorView& pool, bool force);
    OrderItems SetupOrder(const OrderModel& model);
    bool CompleteItem(OrderItemController& item, IOrderItemCompleter* orderSender);
    /// Sends the visitor away, even one who is still walking in.
    void CloseOrder();

    /// The patience is full again, and stands still.
    void PauseTimer();
    void PlayTimer();
    void BoostInLevelActive(bool active) { active ? PauseTimer() : PlayTimer(); }
    void RefreshTimerMultipliers();
    /// Fresh patience, at whose end the visitor does not count as lost.
    void FixLoseByLimit(LevelLimitType) override;
    void PauseWalkAnimation();
    void ResumeWalkAnimation();

    void Init(LevelStarter&) override;

private:
    void OnArrived(const Engine::Promise<OrderItems>& arrival);
    void StartPatience(CallbackTimer::Action onEnd);
    void OnOrderTimerProgress();
    void OnOrderFinished();
    void OnFinishedOrder();
    void OnOrderHeartChanged(const OrderHeartCountChanged& event);
    void OnSweetDreams(const BoosterSweetDreamsVisitorSelected& event);

    OrderModel _order;
    Engine::Ref<OrderController> _orderController;
    Engine::Ref<VisitorController> _visitorController;
    int32_t _remainingHearts = InitialNumberOfHeart;
};

}  // namespace Rerorod
