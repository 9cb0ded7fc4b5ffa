#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"

namespace Engine {
class Image;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class FlyingRewardBehaviour;
class RewardCountView;
class RewardEffect;
class RewardItemView;
class ShowRewardAnimation;
struct RewardItem;

/// The base of richer pictures of a reward. It holds an ordinary view, copied from a sample, and leaves to it
/// whatever it does not do better.
class CustomRewardItemView : public BaseRewardItemView {
public:
    /// The inner view flies by the FlySettings; otherwise these become the inner view's.
    bool OverrideSettings = false;
    Engine::Ref<FlyingRewardBehaviour> FlySettings;
    Engine::Ref<RewardItemView> BaseRewardView;

    /// The sample is needed until there is an inner view.
    virtual void Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample);
    void Init(const RewardItem& rewardItem) override;
    void ExportSettingsIntoView(RewardItemView& view) const;
    void ImportSettingsFromView(const RewardItemView& view);

    Engine::Ref<RewardCountView> ActiveCountView() const override;
    void ShowGlow() override;
    void HideGlow() override;
    Engine::Sequence GetFlyingAnimation(float startDelay, bool autoHideTarget) override;
    Engine::Ref<ShowRewardAnimation> GetShowRewardAnimation() override;
    Engine::Ref<RewardEffect> GetRewardEffect() const override;

protected:
    void HideInnerImage();

private:
    void OverrideViewSettings();
};

/// A pile of coins in place of the picture.
class CurrencyRewardItemView : public CustomRewardItemView {
public:
    std::vector<Engine::Ref<Engine::Image>> Coins;

    using CustomRewardItemView::Init;
    void Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) override;
};

/// Draws a trail as it flies.
class StarRewardItemView : public CustomRewardItemView {
public:
    Engine::Ref<Engine::SceneObject> TrailFab;

    using CustomRewardItemView::Init;
    void Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) override;

private:
    Engine::Ref<Engine::SceneObject> _trail;
};

/// For events that draw their items themselves.
class EventRewardItemView : public CustomRewardItemView {
public:
    virtual bool IsActive() const = 0;
};

}  // namespace Rerorod
