/*
 * Carries what happens to visitors, their orders, food places, tips and combos as small structs
 * told apart by type, so one without fields says everything by being sent. Controllers, places and
 * views are raw pointers that start as null and do not own their target, while food lists are held
 * by value. A listener that keeps such a pointer for later has to make sure itself that the object
 * still lives.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "game/basics/ids/KitchenModels.h"

namespace Engine {
class SceneObject;
}

/// Visitors, their orders, and the places where food is made.
namespace Rerorod {

class IPlace;
class OrderItemController;
class OrderView;
class PlaceBase;
class VisitorOrderController;

// The derived events add nothing to this payload, but remain separate types to subscribe to.
struct VisitorMoment {
    // The type is qualified because the member takes the same name, which would otherwise change
    // its meaning within the struct.
    Rerorod::VisitorOrderController* VisitorOrderController = nullptr;
};
struct VisitorSpawned : VisitorMoment {};
struct VisitorArrived : VisitorMoment {};
struct VisitorItemCompleted {
    bool IsLastDish = false;
    int32_t HeartCount = 0;
};
struct VisitorAllItemsCompleted {
    int32_t ActiveHearts = 0;
};
struct VisitorLikeReceived {};
struct VisitorTimerFinished {};
struct VisitorLastVisitorLeft {};
struct OrderShown {};
struct OrderCompleted : VisitorMoment {};
struct OrderCompleteOrderItem {
    /// By their names.
    std::vector<FoodModel> Foods;
};
struct OrderFailedOrderItem {
    OrderItemController* Item = nullptr;
};
struct OrderHeartCountChanged {
    Rerorod::OrderView* OrderView = nullptr;
    int32_t ActiveHeartsCount = 0;
};
struct KitchenBurnFood {
    Rerorod::PlaceBase* PlaceBase = nullptr;
};
struct KitchenTrashFood {
    Rerorod::PlaceBase* PlaceBase = nullptr;
};
struct KitchenFoodReady {};
struct KitchenTipsReceived {};
struct KitchenProgressChanged {};
struct KitchenStartCompleteOrderItem {};
struct KitchenUpgradeEffect {};
struct CoinsTargetSet {
    Engine::SceneObject* CoinsTarget = nullptr;
};
struct CoinsDeliveryFinished {};
struct CoinDeliveryFinished {};
struct ComboStepChanged {
    int32_t Step = 0;
    int32_t Money = 0;
    float Cooldown = 0;
    int32_t Score = 0;
    int32_t TotalMoney = 0;
    int32_t TotalScore = 0;
};
struct ComboStepView {
    int32_t Step = 0;
};
// The foods travel as a list of their own, so a listener need not ask the place, whose contents
// may have moved on by then.
struct PlaceBasePlaceFreed {
    std::vector<FoodModel> FoodModels;
    IPlace* Place = nullptr;
};
struct PlaceBasePlaceReceivedFood {
    std::vector<FoodModel> Foods;
    IPlace* Place = nullptr;
};
struct PlaceBasePlaceChangeState {
    IPlace* Place = nullptr;
};

}  // namespace Rerorod
