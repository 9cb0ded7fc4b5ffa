#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/RewardEffect.h"
#include "game/screens/rewards/views/ShowRewardAnimation.h"

namespace Engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace Engine

namespace Rerorod {

class DifficultyGradeViewsGroup;
class FlyingRewardBehaviour;
class FlyingRewardTarget;
class RewardCountView;
struct RewardItem;

/// Shows any reward as its picture and its amount, and lets it fly to its counter.
class RewardItemView : public BaseRewardItemView {
public:
    /// Seconds in which all but the picture fades before a flight, and in which its counter stays after it.
    static constexpr float FlightPause = 0.5f;

    /// When empty, the one on the same object.
    Engine::Ref<FlyingRewardBehaviour> RewardBehaviour;
    Engine::Ref<Engine::Image> RewardImage;
    Engine::Ref<Engine::Image> RewardBack;
    Engine::Ref<Engine::SceneObject> GlowView;
    bool ShowGlowForAllTypes = false;
    std::vector<Engine::Ref<RewardCountView>> CountViews;
    Engine::Ref<Rerorod::DifficultyGradeViewsGroup> DifficultyGradeViewsGroup;
    Engine::Ref<Rerorod::ShowRewardAnimation> ShowRewardAnimation;
    Engine::Ref<Rerorod::RewardEffect> RewardEffect;

    void Init(const RewardItem& rewardItem) override;
    void SetupSprite(const Engine::Asset<Engine::Sprite>& sprite);
    void DeInit();
    bool IsActive() const;

    Engine::Ref<RewardCountView> ActiveCountView() const override;
    void ShowGlow() override;
    void HideGlow() override;
    Engine::Ref<Rerorod::ShowRewardAnimation> GetShowRewardAnimation() override {
        return ShowRewardAnimation;
    }
    Engine::Ref<Rerorod::RewardEffect> GetRewardEffect() const override { return RewardEffect; }

    Engine::Sequence GetFlyingAnimation(float startDelay, bool autoHideTarget) override;
    /// The beginning of a flight, up to the moment of take-off.
    Engine::Sequence PrepareFlyingAnimation(float startDelay);
    /// Tells the counter that the reward has landed.
    void DoRewardCounterAction(FlyingRewardTarget& target) const;

    void Validate() override;
    void OnDestroy() override { DeInit(); }

private:
    Engine::Sequence _flyingSeq;
    std::optional<Engine::Vector2> _usualImageSize;  // while the picture has its own
};

}  // namespace Rerorod
