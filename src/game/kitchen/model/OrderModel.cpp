/*
 * Keeps an order as shared lists of foods and compares dishes by their sets of names. Since copies
 * share these lists, whatever changes or clears one copy shows in the others.
 */
#include "game/kitchen/model/OrderModel.h"

#include <algorithm>

#include "game/kitchen/model/FoodsItem.h"

namespace Rerorod {

std::string OrderItemModel::ToString() const {
    std::string text;
    for (const FoodModel& food : *Foods) text += " " + food.Name;
    return text;
}

OrderModel::OrderModel(QL::TimeDelta waitTime, std::vector<OrderItemModel> items, bool isSpecial)
    : OrderItems(std::make_shared<std::vector<OrderItemModel>>(std::move(items))),
      WaitTime(waitTime),
      IsSpecial(isSpecial) {}

bool OrderModel::IsEmpty() const {
    // The first test is needed for an order without items, as any_of is false on an empty list.
    return OrderItems->empty() || std::ranges::any_of(*OrderItems, &OrderItemModel::IsEmpty);
}

bool OrderModel::OrderContains(const FoodsItem& item) const {
    return std::ranges::any_of(*OrderItems,
                               [&](const OrderItemModel& ordered) { return item.Equals(*ordered.Foods); });
}

void OrderModel::Clear() {
    // Empties the food lists before dropping the items, so that a copy of an item held elsewhere
    // is emptied as well.
    for (OrderItemModel& item : *OrderItems) item.Clear();
    OrderItems->clear();
}

std::string OrderModel::ToString() const {
    std::string text;
    for (const OrderItemModel& item : *OrderItems) text += item.ToString() + "\n";
    return text;
}

}  // namespace Rerorod
