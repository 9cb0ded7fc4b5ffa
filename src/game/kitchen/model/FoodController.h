#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "game/common_ui/pool/Pool.h"

namespace Rerorod {

class FoodController;
class GraphicsOrderer;

using FoodControllers = std::vector<Engine::Ref<FoodController>>;

/// One food on the screen: on a place, in a dish or in an order. It draws nothing itself: the views on its
/// object and below it do, each in the situation that it is made for. A food without a view for dishes or
/// orders makes do with the next simpler one.
class FoodController : public PoolItemBase<FoodController> {
public:
    // The room that a food has in an order's bubble
    static constexpr float MaxWidthOrder = 165;
    static constexpr float MaxHeightOrder = 140;

    FoodModel Food;
    /// Its level chooses the food's look.
    UpgradeModel Upgrade;
    /// By an upgrade's name. Whoever hands the food out sets it.
    std::function<int32_t(const std::string&)> GetUpgradeLevel;
    /// The food is on its way to an order.
    bool IsFlyingFood = false;

    int32_t CurUpgradeLevel() const { return GetUpgradeLevel ? GetUpgradeLevel(Upgrade.Name) : 0; }

    // `foods` are all of the dish or order, this one included. The orderer may be null.
    void ShowFood(const GraphicsOrderer* orderer);
    void ShowDish(const FoodControllers& foods, const GraphicsOrderer* orderer);
    void ShowOrder(const FoodControllers& foods, const GraphicsOrderer* orderer);
    // False without such a view.
    bool ShowDishOrder(const FoodControllers& foods);
    bool ShowFoodOrder();

    void HideAll();
    void ReturnToPool() override;
};

FoodList ModelsOf(const FoodControllers& foods);

}  // namespace Rerorod
