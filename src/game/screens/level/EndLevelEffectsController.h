#pragma once

#include <functional>
#include <optional>

#include "engine/input/PointerHandlers.h"
#include "engine/tasks/Task.h"
#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

/// Lies over the level while the phrase celebrates, and reports a touch.
class EndLevelEffectsInputBlocker : public Engine::Component, public Engine::IPointerPress {
public:
    QL::EventBus<> ClickBlock;

    void Show() { Owner().SetActive(true); }
    void Hide() { Owner().SetActive(false); }
    void OnPointerDown(const Engine::PointerEvent&) override { ClickBlock.Fire(); }
};

/// Lets the letters of a solved phrase celebrate before the win window opens: one after the other, and then
/// all together. A touch skips the rest.
class EndLevelEffectsController : public BaseLevelComponent {
public:
    Engine::Ref<EndLevelEffectsInputBlocker> InputBlocker;
    // Seconds
    float StepBetweenLetterCelebrationEffect = 0.05f;
    float DelayBeforePostCelebration = 0.25f;

    /// Calls back once, at the end or at the touch. Does nothing while a celebration runs.
    void TryPlayLevelCompletionEffect(std::function<void()> onAnimationEndCallback);
    void TryCancelAnimation();

    void Init(LevelStarter& starter) override;

    void OnDestroy() override;

private:
    Engine::Task<> PlayAllAnimations(Engine::CancellationToken token);

    std::function<void()> _onAnimationEndCallback;
    std::optional<Engine::CancellationSource> _animationCancelToken;
};

}  // namespace Rerorod
