#include "game/screens/level/EndLevelEffectsController.h"

#include "engine/tasks/Waits.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/cells/LetterItemAnimator.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndLevelEffectsInputBlocker, "Rerorod.Common.UI.EndLevelEffectsInputBlocker") {
    type.base<Engine::Component>();
}

DESCRIBE(EndLevelEffectsController, "Rerorod.Starter.EndLevelEffectsController") {
    type.base<BaseLevelComponent>();
    type.member("InputBlocker", &EndLevelEffectsController::InputBlocker);
    type.member("StepBetweenLetterCelebrationEffect",
                &EndLevelEffectsController::StepBetweenLetterCelebrationEffect);
    type.member("DelayBeforePostCelebration", &EndLevelEffectsController::DelayBeforePostCelebration);
}

namespace {

using CelebratingLetters = std::vector<Engine::Ref<LetterItem>>;

Engine::Task<> WaitAnimationsCompletedAll(CelebratingLetters letters, Engine::CancellationToken token) {
    for (const auto& letter : letters) {
        while (!token.IsCancelled() && letter && letter->AnimationTracker().IsPlayingAnimation())
            co_await Engine::NextFrame();
    }
}

}  // namespace

void EndLevelEffectsController::Init(LevelStarter&) {
    InputBlocker->Hide();
    InputBlocker->ClickBlock.Subscribe(this, {this, &EndLevelEffectsController::TryCancelAnimation});
}

void EndLevelEffectsController::OnDestroy() {
    if (_animationCancelToken) _animationCancelToken->Cancel();
    _onAnimationEndCallback = nullptr;
}

void EndLevelEffectsController::TryPlayLevelCompletionEffect(std::function<void()> onAnimationEndCallback) {
    if (_onAnimationEndCallback) return;
    _onAnimationEndCallback = std::move(onAnimationEndCallback);
    InputBlocker->Show();
    const Engine::CancellationToken token = _animationCancelToken.emplace().Token();
    // Also after a failure: the win must not depend on its fireworks.
    PlayAllAnimations(token).Result().Always([this, token](const Engine::Promise<>&) {
        if (!token.IsCancelled()) TryCancelAnimation();
    });
}

void EndLevelEffectsController::TryCancelAnimation() {
    if (_animationCancelToken) _animationCancelToken->Cancel();
    InputBlocker->Hide();
    if (const auto callback = std::exchange(_onAnimationEndCallback, nullptr)) callback();
}

Engine::Task<> EndLevelEffectsController::PlayAllAnimations(Engine::CancellationToken token) {
    const CelebratingLetters letters = PhraseField::Instance->Letters;
    co_await WaitAnimationsCompletedAll(letters, token);
    for (const auto& letter : letters) {
        if (token.IsCancelled()) co_return;
        letter->ShowCelebrationEffect();
        co_await Engine::Seconds(StepBetweenLetterCelebrationEffect, token);
    }
    co_await WaitAnimationsCompletedAll(letters, token);
    co_await Engine::Seconds(DelayBeforePostCelebration, token);
    if (token.IsCancelled()) co_return;
    for (const auto& letter : letters) letter->ShowPostCelebrationEffect();
}

}  // namespace Rerorod
