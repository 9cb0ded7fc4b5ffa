#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/basics/ids/SoundId.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/windows/BaseWindow.h"

namespace Engine {
class CanvasGroup;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BaseRewardItemView;
class RewardItemViewsHolder;

/// The base of the windows that hand rewards over. The player owns them from the moment the window is set up:
/// all that follows is show, and may be cut short. It offers two animations, the items coming in one after
/// the other and their flight to the counters; what comes after either is the window's own matter.
class BaseRewardWindow : public BaseWindow {
public:
    // Seconds from one item to the next.
    float DelayBetweenFlyingRewards = 0;
    float DelayBetweenShowRewards = 0.1f;
    SoundId ShowRewardsSound{"Rewards", "Common"};
    SoundId StartRewardingSound{"Reward_music", "Common"};
    /// Swallows taps during the flight.
    Engine::Ref<Engine::SceneObject> TapBlock;
    /// May be missing.
    Engine::Ref<Engine::CanvasGroup> GetButtonCanvasGroup;

    /// Gives the player all that waits on the track. Needed before each opening.
    void BaseInit(RewardsTrack track);
    Engine::Ref<RewardItemViewsHolder> RewardHolder() const;
    void InitGetButton(bool isVisible);

    virtual void ShowRewardsAnimation(bool getButtonVisibleOnStart);
    /// Without replacing the sequence, the flight follows what is there.
    virtual void PlayRewardsAnimation(bool replaceSequence);
    void DeInit() override;

    Engine::Sequence RewardsSequence;

protected:
    virtual void OnShow() = 0;
    virtual void OnHidden() = 0;
    /// One that is not active stands for none.
    virtual Engine::Sequence GetItemShowAnimation(const Engine::Ref<BaseRewardItemView>& item);
    const Engine::Sequence& ReplaceRewardsSequence();
    void PlayRewardingMusic() const;

private:
    void SetLayoutEnabled(bool enabled) const;
    void ShowRewardUi() const;
    void HideRewardUi() const;
};

}  // namespace Rerorod
