#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

namespace Engine {
class Image;
}

namespace Rerorod {

class CascadeEventProgressAnimator;
class SkeletonGraphicsWrapper;
class TournamentButton;
class TournamentWindow;

/// The lock on a tournament whose first stage is not done yet. When the bar reaches that stage's end, it
/// makes the bar wait while it springs open.
class TournamentLockedAnimation : public Engine::Component {
public:
    Engine::Ref<SkeletonGraphicsWrapper> Animation;
    std::string LockingAnimation = "in";
    std::string UnlockingAnimation = "open";
    /// Dims what lies behind the lock.
    Engine::Ref<Engine::Image> Back;
    Engine::Ref<SkeletonGraphicsWrapper> ImpactAnimation;
    // Seconds
    float DelayBeforeLockingAnimation = 0.3f;
    float BackFadeDuration = 0.2f;
    float DelayBeforeImpact = 0.3f;

    void Init(const TournamentButton& button);
    /// A window that opens for the first time shows how the lock closes.
    void Init(const TournamentWindow& window);
    void DeInit();

    bool IsPlaying() const { return _isPlaying; }
    void ShowLockedState() { ShowState(true); }
    void ShowUnlockedState() { ShowState(false); }
    // Each cuts the one that runs short.
    Engine::Task<> PlayLockingAnimation(float delay);
    Engine::Task<> PlayUnlockingAnimation(float delay);

private:
    /// True when the tournament is locked.
    bool Serve(const Engine::Ref<CascadeEventProgressAnimator>& animator);
    void OnBeforeStageChanged(int32_t stage);
    void ShowState(bool isLocked);
    Engine::CancellationToken BeginAnimation(bool isLocked);
    void Play(const std::string& animation);
    bool HasReachedEnd() const;

    Engine::Ref<CascadeEventProgressAnimator> _animator;
    Engine::CancellationSource _running;
    Engine::Tween _backFade;
    bool _isLocked = false;
    bool _isPlaying = false;
};

}  // namespace Rerorod
