#pragma once

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"

namespace Engine {
class Image;
class Slider;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

struct CascadeEventProgressSpan {
    QL::CascadeEventProgress Start;
    QL::CascadeEventProgress End;
};

/// Fills an event's bar from one position to another, stage after stage, and says when it leaves one.
class CascadeEventProgressAnimator : public Engine::Component {
public:
    using Progress = QL::CascadeEventProgress;
    static constexpr const char* InProgressTextId = "Windows.CascadeEventWindow.Progress";

    /// Seconds for a whole stage.
    float TotalStageAnimationTime = 1;
    Engine::Ease AnimationEase = Engine::Ease::Linear;
    Engine::Ref<Engine::Slider> ProgressBar;
    Engine::Ref<LocaleTextDynamic> ProgressText;
    Engine::Ref<Engine::Image> EventItemIcon;

    /// Fired with the stage that has been filled.
    QL::EventBus<int32_t> OnBeforeStageChanged;
    /// What it gives for a stage is played between those two events. One that is not active stands for none.
    std::function<Engine::Sequence(int32_t stage)> BeforeStageChangedSequenceGetter;
    /// Fired with the stage that is entered.
    QL::EventBus<int32_t> OnStageChanged;
    QL::EventBus<CascadeEventProgressSpan> OnAnimationRoutineFinished;

    /// Shows at once what the getter gives.
    void Setup(std::function<Progress()> getProgress,
               std::shared_ptr<QL::CascadeEventActiveEventManager> manager);
    /// Between equal positions it only shows the getter's, and is finished at once; so it is when the event
    /// has ended.
    void PlayProgressAnimation(Progress start, Progress end);

private:
    void ShowCurrentProgress();
    void AnimateProgressChange(Progress start, Progress end);
    void AppendFill(int32_t stage, int32_t fromItems, std::optional<int32_t> toItems);
    void UpdateProgressBar(float fraction, int32_t itemsInStage);

    std::function<Progress()> _getProgress;
    std::shared_ptr<QL::CascadeEventActiveEventManager> _manager;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
