/*
 * Turns the names of dishes into orders. Each name is looked up among the current level's aliases,
 * the pool gives the foods for what was found, and the items are joined with the level's waiting
 * time. Both the level's own orders and special ones go through GetSpecialOrder.
 */
#include "game/kitchen/model/OrderModelCreator.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/ConfigUtils.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/pools/FoodPoolsHolder.h"
#include "ql/log/Log.h"

namespace Rerorod {

std::deque<OrderModel> OrderModelCreator::GetOrderModels(const IFoodPool& pool) {
    // The type needs its namespace here because the method of the same name hides it; the plain
    // OrderModel in the loop calls that method.
    std::deque<Rerorod::OrderModel> orders;
    const auto parameters = GameState::TryGetManager<LevelParamsManager>();
    if (!parameters || !parameters->Orders) return orders;
    for (const LevelOrderInfo& order : *parameters->Orders) orders.push_back(OrderModel(order, pool));
    return orders;
}

OrderModel OrderModelCreator::OrderModel(const LevelOrderInfo& order, const IFoodPool& pool) {
    return GetSpecialOrder(pool, order.Aliases, false);
}

OrderModel OrderModelCreator::GetSpecialOrder(const IFoodPool& pool, const std::vector<std::string>& aliases,
                                              bool markAsSpecial) {
    std::vector<OrderItemModel> items;
    // The shared pointer from AliasInfo lives until the end of this statement, so the raw pointer
    // stays valid while OrderItem uses it. A name that is not found still adds an item, so items
    // and names stay in step.
    for (const std::string& alias : aliases) items.push_back(OrderItem(AliasInfo(alias).get(), pool));
    const auto parameters = GameState::TryGetManager<LevelParamsManager>();
    // Without level parameters the order is still made, with a default waiting time.
    return {parameters ? parameters->Wait : QL::TimeDelta(), std::move(items), markAsSpecial};
}

std::shared_ptr<const AliasInfo> OrderModelCreator::AliasInfo(const std::string& aliasName) {
    const LevelId level = CurrentKitchenLevelId();
    const auto aliases = GameState::Instance().KitchenController->GetAliasInfos(level);
    if (!aliases) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Visitor,
                                  "OrderModelCreator.AliasInfo: Can't find aliasInfos for level: {0}", level);
        return nullptr;
    }
    // The alias found lies inside the list, so the result is made from the list's pointer as well
    // as its own.
    if (const auto* alias = FindByName(*aliases, aliasName)) return Share(aliases, alias);
    QL::Log::TraceError(RerorodLogTag::Visitor,
                        "OrderModelCreator.AliasInfo: Can't find alias: " + aliasName);
    return nullptr;
}

OrderItemModel OrderModelCreator::OrderItem(const Rerorod::AliasInfo* alias, const IFoodPool& pool) {
    return OrderItemModel(pool.FoodModels(alias));
}

}  // namespace Rerorod
