#pragma once

#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "game/common_ui/pool/PoolsHolderBase.h"

namespace Engine {
class Image;
}  // namespace Engine

namespace Rerorod {

struct LevelFinished;

/// The bar over a place that cooks. It fades when the level ends.
class RerorodTimerView : public PoolItemBase<RerorodTimerView> {
public:
    TimerType Type = TimerType::Regular;
    Engine::Ref<Engine::Image> ProgressBar;

    void UpdateProgressBar(float progress);

    void OnCreate() override;

private:
    void OnLevelFinished(const LevelFinished&);
};

/// A pool for each kind of timer.
class TimerPoolsHolder : public PoolsHolderBase<TimerType, RerorodTimerView> {
public:
    /// Timers gather here, so that they are drawn together.
    Engine::Ref<Engine::SceneObject> ParentForControllers;

    /// Makes three views for each rule that shows one. Throws at the second template of one type.
    void InitByObjects(const Runtime::OrderedMap<TimerType, int32_t>& timerCounts,
                       const std::vector<Engine::Ref<RerorodTimerView>>& templates);
    Engine::Ref<RerorodTimerView> GetTimer(TimerType type,
                                           const Engine::Ref<Engine::SceneObject>& withdrawPlace) const {
        return GetItem(type, withdrawPlace);
    }
};

}  // namespace Rerorod
