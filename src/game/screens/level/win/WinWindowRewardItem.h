#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

class AnimatedCounter;
class BaseAnimationWrapper;
class BasicInOutAnimationEffect;

/// One kind of reward in the win window, with its number.
class WinWindowBaseRewardItem : public Engine::Component {
public:
    std::string CountFormat = "{0}";
    Engine::Ref<Rerorod::AnimatedCounter> AnimatedCounter;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;

    /// It takes its place in the row, and waits unseen for its turn.
    virtual void Setup(int32_t income, bool showIfZero);
    void SetupStaticValue(int32_t value);
    /// Counts there within a second.
    void SetupAnimatedValue(int32_t value);
    /// It fades in while its number counts up. No sequence at all for a line that is inactive.
    Engine::Sequence GetItemAnimSequence(float delay, float duration);
    virtual void PlayAnimation() {}
    virtual void Reset() {}

private:
    void Count(int32_t from, int32_t to, float seconds);

    Engine::Sequence _seq;
    int32_t _value = 0;
};

/// One whose picture lights up as it appears.
class WinWindowRewardItem : public WinWindowBaseRewardItem {
public:
    Engine::Ref<BasicInOutAnimationEffect> IconEffect;

    void PlayAnimation() override;
    void Reset() override;
};

/// Lives: a number of them, or a time in which they are endless.
class WinWindowLivesRewardItem : public WinWindowBaseRewardItem {
public:
    Engine::Ref<Engine::Text> EndlessText;
    Engine::Ref<Engine::SceneObject> EndlessIcon;

    void Setup(int32_t income, bool showIfZero) override;
    void SetupEndless(QL::TimeDelta timeDelta);
};

/// Coins on a line of their own, with a splash that waits to be played.
class TotalIncomeLine : public Engine::Component {
public:
    Engine::Ref<WinWindowRewardItem> TotalIncome;
    Engine::Ref<BaseAnimationWrapper> SplashAnimation;

    void Setup(int32_t income);
    void PlaySplashAnimation();
};

}  // namespace Rerorod
