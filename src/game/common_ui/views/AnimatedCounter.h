#pragma once

#include <functional>

#include "engine/motion/Tween.h"
#include "game/common_ui/views/BaseCountView.h"

namespace Rerorod {

/// Counts from one number to another before the player's eyes, and tells its owner when it is there.
class AnimatedCounter : public BaseCountView {
public:
    Engine::Ease Ease = Engine::Ease::Linear;

    /// Shows the number at once.
    void SetupStartCount(int32_t count);
    void SetupEndCount(int32_t count) { _endCount = count; }
    /// Called once, at the end of the next count.
    void SetupEndAnimationCallback(std::function<void()> callback) { _callback = std::move(callback); }

    /// One that runs already is dropped, and nobody hears of its end.
    void StartAnimation(float duration, float timeScale = 1);
    void ForceCompleteAnimation();
    bool IsPlaying() const { return _seq.IsPlaying(); }

private:
    void Finish();

    int32_t _startCount = 0;
    int32_t _endCount = 0;
    std::function<void()> _callback;
    Engine::Sequence _seq;
};

}  // namespace Rerorod
