/*
 * Runs a number from a start to an end value in the inherited text, then calls back.
 * StartAnimation builds its tween from the stored counts, so they have to be set before it.
 */
#include "game/common_ui/views/AnimatedCounter.h"

#include "game/basics/motion/TweenHelper.h"

namespace Rerorod {

DESCRIBE(AnimatedCounter, "Rerorod.Common.UI.AnimatedCounter") {
    type.base<BaseCountView>();
    type.member("Ease", &AnimatedCounter::Ease);
}

void AnimatedCounter::SetupStartCount(int32_t count) {
    _startCount = count;
    SetupText(count);
}

void AnimatedCounter::StartAnimation(float duration, float timeScale) {
    _seq = TweenHelper::ReplaceSequence(this, _seq, false);
    _seq.SetTimeScale(timeScale)
        .Append(Engine::TweenTo<int>(
                    this, [this] { return _startCount; }, [this](int count) { SetupText(count); }, _endCount,
                    duration)
                    .SetEase(Ease))
        .AppendCallback([this] { Finish(); });
}

void AnimatedCounter::ForceCompleteAnimation() {
    TweenHelper::ResetSequence(_seq, true, true);
}

void AnimatedCounter::Finish() {
    SetupText(_endCount);
    // The field is emptied before the call, so the callback runs once, and one that it registers
    // for the next count is not wiped.
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

}  // namespace Rerorod
