#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/rewards/RewardTitleInfo.h"
#include "game/screens/rewards/BaseRewardWindow.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class Image;
class LayoutGroup;
class ParticleSystem;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class BaseRewardItemView;
class ButtonWrapper;

/// One of the looks that the reward window's title can have.
class RewardWindowTitle : public Engine::Component {
public:
    RewardTitleType TitleType = RewardTitleType::Default;
    Engine::Ref<Engine::Text> Title;
    /// May be missing.
    Engine::Ref<Engine::Image> TitleBack;

    /// Only a title of its own type is shown.
    void Setup(const RewardTitleInfo& titleInfo);
    void SetupBack(const Engine::Asset<Engine::Sprite>& background);
    void Deinit() { SetupBack(nullptr); }
    bool IsActive() const;
};

/// The window in which all rewards are presented: a title, the items that rise into a row and float there,
/// and a button that takes them away.
class RewardWindow : public BaseRewardWindow {
public:
    /// For pictures that need another size or place than the rest.
    struct RewardImageTransformModification {
        Rerorod::RewardItemType RewardItemType = Rerorod::RewardItemType::Unknown;
        Rerorod::BoosterType BoosterType = Rerorod::BoosterType::None;
        float Scale = 1;
        Engine::Vector2 LocalPosition;

        bool IsActiveBoosterType() const { return IsBooster(RewardItemType); }
    };

    /// Boosters are told apart by their own type, all other rewards by their kind alone.
    static bool IsBooster(RewardItemType type) {
        return type == RewardItemType::Booster || type == RewardItemType::EndlessBooster;
    }

    Engine::Ref<ButtonWrapper> CollectRewardButton;
    /// Seconds from the title to the first item.
    float MomentRewardsAppear = 0.23f;
    /// How far below its place an item begins.
    float RewardsAppearShift = 64;
    Engine::Ref<Engine::LayoutGroup> RewardHolderLayoutGroup;
    Engine::Ref<Engine::ParticleSystem> RewardItemParticleFab;
    float RewardItemParticleScale = 140;
    Engine::Vector2 RewardItemParticleLocalPosition{0, -110};
    std::vector<Engine::Ref<RewardWindowTitle>> Titles;
    float StartShowTitleDelay = 0.2f;
    std::vector<RewardImageTransformModification> RewardImageModifications;

    /// Must follow BaseInit.
    void Init(const RewardTitleInfo& titleInfo);
    /// Null when there is none.
    const RewardImageTransformModification* GetImageTransformModification(
        const BaseRewardItemView& view) const;
    void ShowRewardsAnimation(bool getButtonVisibleOnStart) override;
    void DeInit() override;

protected:
    void OnShow() override { PlayShowRewardsAnimation().Forget(); }
    void OnHidden() override {}
    Engine::Sequence GetItemShowAnimation(const Engine::Ref<BaseRewardItemView>& item) override;

private:
    void PrepareRewards();
    Engine::Task<> PlayShowRewardsAnimation();
    Engine::Task<> PlayHideWindowAnimation();
    void OnCollect() { PlayHideWindowAnimation().Forget(); }
    Engine::CancellationToken BeginFlow();
    Engine::Ref<RewardWindowTitle> ActiveTitle() const;
    const Engine::Sequence& AnimateTitle(RewardWindowTitle& title, float delay, float scale, float alpha);
    Engine::Sequence CreateShowRewardAnimation(const Engine::Ref<BaseRewardItemView>& item);
    Engine::Sequence CreateIdleRewardAnimation(const BaseRewardItemView& item);
    void StopIdleAnimations();
    void ShowSparkle(const BaseRewardItemView& item);

    Engine::CancellationSource _flow;
    Runtime::OrderedMap<const BaseRewardItemView*, Engine::Vector2> _rewardLocalPositions;
    Engine::Sequence _titleAnimation;
    std::vector<Engine::Sequence> _idleRewardAnimations;
    std::vector<Engine::Ref<Engine::ParticleSystem>> _rewardItemParticles;
};

}  // namespace Rerorod
