/*
 * Shows a percentage that grows by one equal step for each trophy, then leaves. PlayTextAnimation
 * shows the first step at once and builds one sequence from the entrance, the remaining steps, the
 * caller's callback and the exit, with the blackout laid over all of it. Text changes are
 * callbacks inside that sequence, so they keep time with the bounces.
 */
#include "game/screens/level/effects/WinWindowPrestigeBonusMessageAnimationProvider.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "game/core/sound/SoundHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowPrestigeBonusMessageAnimationProvider,
         "Rerorod.Windows.Kitchen.WinWindowPrestigeBonusMessageAnimationProvider") {
    type.base<BaseBonusMessage>();
    type.member("TextLine", &WinWindowPrestigeBonusMessageAnimationProvider::TextLine);
    type.member("CounterSound", &WinWindowPrestigeBonusMessageAnimationProvider::CounterSound);
}

void WinWindowPrestigeBonusMessageAnimationProvider::ResetView() {
    ResetTextLine(*TextLine);
    BaseBonusMessage::ResetView();
}

Engine::Task<> WinWindowPrestigeBonusMessageAnimationProvider::PlayTextAnimation(
    int32_t trophiesCount, int32_t totalPercentBonus, std::function<void()> outAnimationStartCallback) {
    ResetView();
    // Leaves before the division below could divide by zero. The message stays hidden and the
    // callback isn't run.
    if (trophiesCount == 0) co_return;
    Owner().SetActive(true);
    // A total of 20 over 4 trophies gives steps of 5, shown as 5, 10, 15 and 20.
    const int32_t stepChange = totalPercentBonus / trophiesCount;
    const float countSeconds = 0.1f * static_cast<float>(trophiesCount);
    ShowPercent(stepChange);
    TextBackgroundGlowAnimation->PlayAppearAnimation();

    const Engine::Sequence message = TweenHelper::CreateSequence(this).Append(PlayInAnimation());
    // The sound is added only for counts of half a second or more, and starts once the entrance is
    // over.
    if (trophiesCount >= 5)
        message.AppendCallback(
            [this, countSeconds] { SoundHelper::PlaySoundWithPitch(CounterSound, countSeconds); });
    message.Append(PlayTextMultiplierRefreshAnimation(trophiesCount, stepChange));
    if (outAnimationStartCallback) message.AppendCallback(outAnimationStartCallback);
    // Inserted at 0, the blackout runs from the very start rather than after the exit. With 5
    // trophies the message takes 0.6 + 0.5 + 0.4 = 1.5 seconds and the blackout 0.2 + 1.2 + 0.2 =
    // 1.6, so the ground clears last.
    message.Append(PlayOutAnimation()).Insert(0, PlayBlackoutAnimation(0.7 + countSeconds));

    const auto played = message.Completion();
    co_await played;
    if (!IsDestroyed()) Owner().SetActive(false);
}

Engine::Sequence WinWindowPrestigeBonusMessageAnimationProvider::PlayInAnimation() {
    return TweenHelper::CreateSequence(this)
        .Append(ScaleTo(*TextRoot, 1.1f, 0.2))
        .Join(ScaleAndFade(*TextLine, 1.06f, 1, 0.2))
        .Append(ScaleTo(*TextRoot, 1, 0.4).SetEase(Engine::Ease::OutBack))
        .Join(ScaleTo(TextLine->Owner(), 0.96f, 0.4).SetEase(Engine::Ease::OutBack));
}

Engine::Sequence WinWindowPrestigeBonusMessageAnimationProvider::PlayTextMultiplierRefreshAnimation(
    int32_t trophiesCount, int32_t stepChange) {
    const Engine::Sequence count = TweenHelper::CreateSequence(this);
    // Starts at 2 because the first step is already on show; a single trophy yields an empty
    // sequence. The last step is held twice as long, so 4 trophies take 0.1 + 0.1 + 0.2 = 0.4
    // seconds, which matches countSeconds.
    for (int32_t trophy = 2; trophy <= trophiesCount; ++trophy)
        count.Append(
            PlayPercentUpdateBounceAnimation(trophy * stepChange, trophy < trophiesCount ? 0.1 : 0.2));
    return count;
}

Engine::Sequence WinWindowPrestigeBonusMessageAnimationProvider::PlayPercentUpdateBounceAnimation(
    int32_t newPercent, double duration) {
    // Part of the duration, not added to it, so each duration passed in must be longer than this.
    constexpr double swell = 0.033;
    return TweenHelper::CreateSequence(this)
        .AppendCallback([this, newPercent] { ShowPercent(newPercent); })
        .Append(ScaleTo(TextLine->Owner(), 1.1f, swell))
        .Append(ScaleTo(TextLine->Owner(), 1, duration - swell));
}

// The glow starts to disappear with the first shrink and is reset only after the text has faded
// out.
Engine::Sequence WinWindowPrestigeBonusMessageAnimationProvider::PlayOutAnimation() {
    return TweenHelper::CreateSequence(this)
        .AppendCallback([this] { TextBackgroundGlowAnimation->PlayDisappearAnimation(); })
        .Append(ScaleTo(*TextRoot, 0.9f, 0.2))
        .Join(ScaleTo(TextLine->Owner(), 0.96f, 0.2))
        .Append(ScaleTo(*TextRoot, 1.3f, 0.2))
        .Join(ScaleAndFade(*TextLine, 1.1f, 0, 0.2))
        .AppendCallback([this] { TextBackgroundGlowAnimation->ResetAnimation(); });
}

void WinWindowPrestigeBonusMessageAnimationProvider::ShowPercent(int32_t percent) {
    TextLine->Value = Runtime::Format("{0}%", percent);
}

}  // namespace Rerorod
