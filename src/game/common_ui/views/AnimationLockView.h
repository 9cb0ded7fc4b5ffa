#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

class BaseAnimationWrapper;
class ButtonWrapper;

/// A lock that shakes when the player tries it.
class AnimationLockView : public Engine::Component {
public:
    static constexpr const char* TapAnimationName = "animation";
    // The part of the animation that is played, in seconds; the lock rests at its beginning.
    static constexpr float TapAnimationStart = 0.1f;
    static constexpr float TapAnimationEnd = 0.415f;

    Engine::Ref<BaseAnimationWrapper> Animation;
    Engine::Ref<ButtonWrapper> LockTapButton;

    bool IsAnimStarted() const;

    void OnCreate() override;

private:
    void OnTap();
    void Rest();
};

}  // namespace Rerorod
