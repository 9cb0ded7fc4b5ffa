/*
 * Provides the progress bars of cooking places and the pools they come from. InitByObjects creates
 * a common parent and then a pool for each template, sized by the count for its timer type. A view
 * handles the rest itself: it shows progress as the fill of its image and listens from its
 * creation for the end of the level.
 */
#include "game/kitchen/pools/TimerPoolsHolder.h"

#include "engine/motion/FadeTweens.h"
#include "engine/ui/Image.h"
#include "game/events/LevelEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RerorodTimerView, "Rerorod.Kitchen.Timer.RerorodTimerView") {
    type.base<Engine::Component>();
    type.member("Type", &RerorodTimerView::Type);
    type.member("ProgressBar", &RerorodTimerView::ProgressBar);
}

DESCRIBE(TimerPoolsHolder, "Rerorod.Utils.Pool.PoolHolders.TimerPoolsHolder") {
    type.base<Engine::Component>();
}

void RerorodTimerView::OnCreate() {
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &RerorodTimerView::OnLevelFinished});
}

void RerorodTimerView::UpdateProgressBar(float progress) {
    // A view may lack a bar, in which case the progress is dropped.
    if (ProgressBar) ProgressBar->FillAmount = progress;
}

void RerorodTimerView::OnLevelFinished(const LevelFinished&) {
    // Without a canvas group the view stays as it is when the level ends.
    if (const auto group = Owner().GetComponent<Engine::CanvasGroup>()) Engine::FadeTo(*group, 0, 0.65);
}

void TimerPoolsHolder::InitByObjects(const Runtime::OrderedMap<TimerType, int32_t>& timerCounts,
                                     const std::vector<Engine::Ref<RerorodTimerView>>& templates) {
    ParentForControllers = Engine::SceneObject::Create("InGameParentForControllers", &Owner());
    // A type counted twice asks for 3 * 2 = 6 views, and one missing from the counts asks for 0.
    for (const Engine::Ref<RerorodTimerView>& sample : templates)
        CreatePool(sample->Type, sample, "TimerPool_" + sample->Owner().Name,
                   3 * timerCounts.Get(sample->Type));
}

}  // namespace Rerorod
