#pragma once

#include <optional>

#include "engine/motion/SkeletonGraphic.h"
#include "game/common_ui/BaseWrapper.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

/// Plays the animations of the skeleton on its object, on numbered tracks; 0 is the main one. Everything here
/// does nothing but log an error when there is no skeleton.
class BaseAnimationWrapper : public BaseWrapper<Engine::SkeletonGraphic> {
public:
    /// An animation began to play, at once or after a pause at its very start.
    QL::EventBus<> OnStartAnimation;
    /// An animation is through, on any track; of a loop, its first round. It is said once after each call
    /// that sets an animation or goes back to its start.
    QL::EventBus<> OnCompleteAnimation;

    Engine::Ref<Engine::SkeletonGraphic> Animation() const { return Value(); }

    /// Makes the skeleton when there is none yet; with `overwrite` anew.
    void Initialize(bool overwrite = false);
    void SetupSkeletonData(const Engine::Asset<Engine::SkeletonData>& data);

    void SetupAnimation(const std::string& name, bool loop = false, int32_t track = 0);
    /// Waits until the track's last animation is through.
    void AddAnimation(const std::string& name, bool loop = false, int32_t track = 0, float delay = 0);
    /// Sets an animation, begins the main track anew and says so. An empty name stands for nothing to play.
    void PlayAnimation(const std::string& name, bool loop = false, int32_t track = 0);
    /// The first of those that the skeleton has.
    void PlayFirstAnimation(bool loop = false, int32_t track = 0);
    void ClearTracks();

    void SetupSkin(const std::string& skin);
    void SetupFlip(bool flipX);

    void RewindToStartFrame(int32_t track = 0);
    void RewindToEndFrame(int32_t track = 0);
    /// Goes to the animation's nearest end when that is shorter.
    void RewindToTime(float time, int32_t track = 0);
    /// Seconds; -1 when nothing was set on the track.
    float GetCurrentTime(int32_t track = 0) const;
    float GetMaxTime(int32_t track = 0) const;

    /// The one at which it runs when it is not paused.
    float PlayingTimeScale() const { return _timeScaleBeforePause.value_or(Animation()->TimeScale); }
    void SetupTimeScale(float scale);
    /// The end of the pause brings back the time scale, also one that was set meanwhile.
    void SetupPause(bool pause);

private:
    Engine::Skeleton* FindSkeleton() const;
    /// Ready to say when an animation is through.
    Engine::Skeleton* ArmedSkeleton();
    Engine::Skeleton::Entry* Entry(int32_t track) const;

    std::optional<float> _timeScaleBeforePause;
};

}  // namespace Rerorod
