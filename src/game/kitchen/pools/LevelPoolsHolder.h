#pragma once

#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class FlyingOrdersPool;
class FoodPoolsHolder;
class TimerPoolsHolder;

/// The pools of a kitchen. Those that its template does not name are looked for below its object.
class LevelPoolsHolder : public BaseLevelComponent {
public:
    Engine::Ref<Rerorod::FoodPoolsHolder> FoodPoolsHolder;
    Engine::Ref<Rerorod::TimerPoolsHolder> TimerPoolsHolder;
    Engine::Ref<Rerorod::FlyingOrdersPool> FlyingOrdersPool;

    void Validate() override;
    void Init(LevelStarter& starter) override;
};

}  // namespace Rerorod
