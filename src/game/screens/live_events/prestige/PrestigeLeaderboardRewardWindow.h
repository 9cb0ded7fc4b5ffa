/*
 * Adds a skeleton animation, with a skin for the place, to the common reward window. OnShow starts
 * the presentation, and Collect follows from a tap once the buttons have their listeners.
 */
#pragma once

#include <functional>

#include "game/screens/rewards/BaseRewardWindow.h"

namespace Rerorod {

class ButtonWrapper;
class SkeletonGraphicsWrapper;

/// Presents the reward of a place, below its medal.
class PrestigeLeaderboardRewardWindow : public BaseRewardWindow {
public:
    float ShowRewardSequenceStartDelay = 2;  // seconds
    // SkinOf gives the first three names to places 1, 2 and 3, and the last to any other.
    std::string GoldenAnimationSkinName = "golden";
    std::string SilverAnimationSkinName = "silver";
    std::string BronzeAnimationSkinName = "bronze";
    std::string ConsolationAnimationSkinName = "box";
    Engine::Ref<SkeletonGraphicsWrapper> Animation;
    std::vector<Engine::Ref<ButtonWrapper>> CollectRewardButtons;

    /// Takes the pending rewards. Places count from 1.
    void Init(int32_t place, std::function<void()> hideAction);

protected:
    void ShowRewardsAnimation(bool getButtonVisibleOnStart) override;
    void PlayRewardsAnimation(bool replaceSequence) override;
    // The get button stays out of sight at first; the sequence brings it in.
    void OnShow() override { ShowRewardsAnimation(false); }
    void OnHidden() override {}

private:
    // Refers to one of the names above, so the result must not outlive the window.
    const std::string& SkinOf(int32_t place) const;
    void Collect() { PlayRewardsAnimation(true); }
};

}  // namespace Rerorod
