/*
 * Returns foods by asking each controller to go back itself, so no FoodPool is needed and an empty
 * list does nothing.
 */
#include "game/kitchen/pools/FoodPoolGetterBase.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodPoolGetterBase, "Rerorod.Utils.Pool.PoolHolders.FoodPoolGetterBase") {
    type.base<BaseLevelComponent>();
}

void FoodPoolGetterBase::ReturnToPool(const FoodControllers& foods) {
    for (const Engine::Ref<FoodController>& food : foods) food->ReturnToPool();
}

}  // namespace Rerorod
