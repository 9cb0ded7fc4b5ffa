/*
 * Turns a change of progress into one sequence that fills the bar stage by stage and keeps the
 * item text in step with it. Setup must come first, as playing relies on its manager and getter. A
 * run fills up the stages that are left behind, announces each change around an optional sequence
 * from outside, and then fills the last stage up to the end position.
 */
#include "game/screens/live_events/progress/CascadeEventProgressAnimator.h"

#include <algorithm>

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Slider.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(CascadeEventProgressAnimator, "Rerorod.Common.UI.CascadeEventProgressAnimator") {
    type.base<Engine::Component>();
    type.member("TotalStageAnimationTime", &CascadeEventProgressAnimator::TotalStageAnimationTime);
    type.member("AnimationEase", &CascadeEventProgressAnimator::AnimationEase);
    type.member("ProgressBar", &CascadeEventProgressAnimator::ProgressBar);
    type.member("ProgressText", &CascadeEventProgressAnimator::ProgressText);
    type.member("EventItemIcon", &CascadeEventProgressAnimator::EventItemIcon);
}

namespace {

// A stage that requires nothing counts as full, which also avoids dividing by zero. 5 of 20 items
// give 0.25, and 25 of 20 are cut to 1.
float StageFraction(int32_t items, int32_t required) {
    return required > 0 ? std::clamp(static_cast<float>(items) / static_cast<float>(required), 0.f, 1.f) : 1;
}

}  // namespace

void CascadeEventProgressAnimator::Setup(std::function<Progress()> getProgress,
                                         std::shared_ptr<QL::CascadeEventActiveEventManager> manager) {
    TweenHelper::ResetSequence(_sequence);
    _getProgress = std::move(getProgress);
    _manager = std::move(manager);
    ShowCurrentProgress();
}

void CascadeEventProgressAnimator::PlayProgressAnimation(Progress start, Progress end) {
    if (start == end || !_manager->HasActiveEvent()) {
        ShowCurrentProgress();
        // Fired without an animation too, so that listeners waiting for the end are not left
        // hanging.
        OnAnimationRoutineFinished.Fire({start, end});
        return;
    }
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    AnimateProgressChange(start, end);
    const Engine::Punch punch{.Strength = {0.2f, 0.2f, 0.2f}, .Vibrato = 1, .Elasticity = 0};
    _sequence.Join(Engine::PunchScale(EventItemIcon->Owner(), punch, 0.4).SetEase(Engine::Ease::Linear));
    _sequence.SetEase(AnimationEase);
    _sequence.AppendCallback([this, start, end] { OnAnimationRoutineFinished.Fire({start, end}); });
}

void CascadeEventProgressAnimator::AnimateProgressChange(Progress start, Progress end) {
    const int32_t last = _manager->IsMaxedProgress(end) ? _manager->TotalEventStages() : end.Stage;
    int32_t items = start.ItemsCount;
    // From stage 1 with 4 items to stage 3 with 2, the loop fills stage 1 from 4 to full and stage
    // 2 from empty to full; the fill after it takes stage 3 from 0 to 2.
    for (int32_t stage = start.Stage; stage < last; ++stage) {
        AppendFill(stage, std::exchange(items, 0), std::nullopt);
        _sequence.AppendCallback([this, stage] { OnBeforeStageChanged.Fire(stage); });
        // Asked while the sequence is being built, so before the fills have played.
        if (BeforeStageChangedSequenceGetter) {
            if (const Engine::Sequence between = BeforeStageChangedSequenceGetter(stage); between.IsActive())
                _sequence.Append(between);
        }
        _sequence.AppendCallback([this, stage] { OnStageChanged.Fire(stage + 1); });
    }
    // Left out when the end lies past the last stage, so the bar stays full.
    if (last <= _manager->MaxStageIndex()) AppendFill(last, items, end.ItemsCount);
}

void CascadeEventProgressAnimator::AppendFill(int32_t stage, int32_t fromItems,
                                              std::optional<int32_t> toItems) {
    const QL::CascadeEventStageInfo* info =
        _manager->GetStageInfo(std::min(stage, _manager->MaxStageIndex()));
    const int32_t required = info ? info->RequiredItems : 0;
    const float from = StageFraction(fromItems, required);
    const float to = StageFraction(toItems.value_or(required), required);
    // Time goes by the share that is filled: from 5 to 15 of 20 items is half a stage and takes
    // half of TotalStageAnimationTime. A fill that would go backwards takes no time.
    _sequence.Append(Engine::TweenTo<float>(
        this, [from] { return from; },
        [this, required](float fraction) { UpdateProgressBar(fraction, required); }, to,
        std::max(to - from, 0.f) * TotalStageAnimationTime));
}

void CascadeEventProgressAnimator::ShowCurrentProgress() {
    if (!_manager->HasActiveEvent()) return;  // it can end while its items are flying
    const int32_t required = _manager->RequiredItemsForCurrentStage();
    UpdateProgressBar(StageFraction(_getProgress().ItemsCount, required), required);
}

void CascadeEventProgressAnimator::UpdateProgressBar(float fraction, int32_t itemsInStage) {
    // Rounding keeps the count right where the product falls just short of a whole number. A half
    // goes to the even neighbour, so 0.5 of 5 items shows 2.
    const int32_t items =
        Runtime::TruncateToInt32(Runtime::RoundHalfEven(fraction * static_cast<float>(itemsInStage)));
    ProgressText->SetTextFormat(InProgressTextId, items, itemsInStage);
    ProgressBar->SetValue(fraction);
}

}  // namespace Rerorod
