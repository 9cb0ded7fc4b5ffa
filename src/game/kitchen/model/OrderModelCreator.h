#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "game/kitchen/model/OrderModel.h"

namespace Rerorod {

struct AliasInfo;
class IFoodPool;
struct LevelOrderInfo;

/// Makes orders from the names that the kitchen gives its dishes. An unknown name is logged, and leaves its
/// order empty.
struct OrderModelCreator {
    /// The orders of the level's parameters, in their order.
    static std::deque<Rerorod::OrderModel> GetOrderModels(const IFoodPool& pool);
    static Rerorod::OrderModel OrderModel(const LevelOrderInfo& order, const IFoodPool& pool);
    static Rerorod::OrderModel GetSpecialOrder(const IFoodPool& pool, const std::vector<std::string>& aliases,
                                               bool markAsSpecial = true);

    /// Null when the kitchen has no such dish.
    static std::shared_ptr<const Rerorod::AliasInfo> AliasInfo(const std::string& aliasName);
    static OrderItemModel OrderItem(const Rerorod::AliasInfo* alias, const IFoodPool& pool);
};

}  // namespace Rerorod
