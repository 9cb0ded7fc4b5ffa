#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/state/BaseManager.h"
#include "game/kitchen/model/CallbackTimer.h"
#include "game/kitchen/model/OrderModel.h"
#include "game/screens/level/KitchenRules.h"

namespace Rerorod {

class IFoodPool;
class OrderItemController;
class VisitorOrderController;
class VisitorsHolder;

/// Decides when the next visitor comes, and with which order. The level's orders and intervals begin anew
/// when they run out. Visitors who find no seat are owed, up to a number, and come as soon as one is free.
class VisitorsManager : public BaseManager, public IKitchenVisitors {
public:
    static constexpr int32_t MaxMissedVisitors = 8;
    static constexpr int32_t MaxDishesPerVisitor = 3;

    VisitorsManager(Engine::Ref<Rerorod::VisitorsHolder> holder, Engine::Ref<IFoodPool> foodPool);
    void DeInit() override;

    const Engine::Ref<Rerorod::VisitorsHolder> VisitorsHolder;

    /// The first visitor comes after the first interval.
    void StartLevel();
    bool SpawnActive() const { return _spawnActive; }
    /// The next visitor comes at once.
    void ResumeSpawnVisitor();
    void PauseSpawnVisitor();
    /// Also fires VisitorLastVisitorLeft when that has happened, unless more are to come by then.
    void StopSpawnVisitor();
    Engine::Promise<> FinishVisitors() override;
    // Their walks and their patience
    void PauseVisitors();
    void ResumeVisitors();

    /// The next of the level's orders; false without a seat or an order.
    bool SpawnNext();
    /// Outside the level's orders, whether those are coming or not.
    bool SpawnSpecialOrderVisitor(bool force, bool pauseTimer,
                                  const Engine::Ref<VisitorOrderController>& seat,
                                  const std::vector<std::string>& aliases, bool markAsSpecial = true);
    /// Visitors who order so many dishes in all, preferably some that are ready; after them nobody comes.
    bool TryGenerateRandomVisitors(int32_t totalDishes);
    static int32_t GetNeededVisitorsAmountForBooster(int32_t totalDishes) {
        return (totalDishes + MaxDishesPerVisitor - 1) / MaxDishesPerVisitor;
    }

    /// Or to the first after that one who has room for it.
    void AddDishToNextVisitor(const OrderItemController& item);
    void ReplaceNextVisitorOrderWithDish(const OrderItemController& item);
    void ResetLevelOrders();
    const std::deque<OrderModel>& LevelOrders() const { return _levelOrders; }

    void Cheat_CompleteOrder();

private:
    float GetNewVisitorSpawnTime();
    void StartSpawnTimer(void (VisitorsManager::*onEnd)());
    void OnSpawnerTick();
    Engine::Task<> SpawnTask();
    void AnnounceWhenAllHaveLeft();

    Engine::Ref<IFoodPool> _foodPool;
    std::deque<OrderModel> _levelOrders;
    std::deque<float> _spawnTimes;
    std::shared_ptr<CallbackTimer> _spawnTicker;
    std::optional<Engine::CancellationSource> _spawnTask;
    int32_t _missedSpawnCount = 0;
    bool _spawnActive = false;
};

}  // namespace Rerorod
