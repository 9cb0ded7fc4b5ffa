/*
 * Gathers the three pools of a kitchen and starts the one for flying orders. Validate fills
 * references that are still empty, and it must have done so before Init, which uses
 * FlyingOrdersPool without a check.
 */
#include "game/kitchen/pools/LevelPoolsHolder.h"

#include "game/kitchen/pools/FlyingOrdersPool.h"
#include "game/kitchen/pools/FoodPoolsHolder.h"
#include "game/kitchen/pools/TimerPoolsHolder.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LevelPoolsHolder, "Rerorod.Kitchen.LevelPoolsHolder") {
    type.base<BaseLevelComponent>();
    type.member("FoodPoolsHolder", &LevelPoolsHolder::FoodPoolsHolder);
    type.member("TimerPoolsHolder", &LevelPoolsHolder::TimerPoolsHolder);
    type.member("FlyingOrdersPool", &LevelPoolsHolder::FlyingOrdersPool);
}

void LevelPoolsHolder::Validate() {
    const auto find = [this]<class T>(Engine::Ref<T>& pool) {
        if (!pool) pool = Owner().GetComponentInChildren<T>();
    };
    find(FoodPoolsHolder);
    find(TimerPoolsHolder);
    find(FlyingOrdersPool);
}

void LevelPoolsHolder::Init(LevelStarter& starter) {
    // The food and timer pools are left out, since their InitByObjects needs templates and other
    // data that a LevelStarter alone does not spell out here.
    FlyingOrdersPool->Init(starter);
}

}  // namespace Rerorod
