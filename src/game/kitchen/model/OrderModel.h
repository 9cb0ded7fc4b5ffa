#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

struct FoodsItem;

/// A dish that is ordered. Copies share its foods.
struct OrderItemModel {
    explicit OrderItemModel(FoodList foods = {}) : Foods(std::make_shared<FoodList>(std::move(foods))) {}

    std::shared_ptr<FoodList> Foods;

    bool IsEmpty() const { return Foods->empty(); }
    void Clear() { Foods->clear(); }
    std::string ToString() const;
};

/// All that one visitor orders. Copies share its items.
struct OrderModel {
    OrderModel() : OrderModel({}, {}, false) {}
    OrderModel(QL::TimeDelta waitTime, std::vector<OrderItemModel> items, bool isSpecial);

    std::shared_ptr<std::vector<OrderItemModel>> OrderItems;
    QL::TimeDelta WaitTime;
    /// A tutorial's: the level does not count its visitor.
    bool IsSpecial = false;

    /// True also when only one of the items is empty.
    bool IsEmpty() const;
    bool OrderContains(const FoodsItem& item) const;
    void Clear();
    std::string ToString() const;
};

}  // namespace Rerorod
