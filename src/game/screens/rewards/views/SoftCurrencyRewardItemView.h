#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/core/windows/GameComponent.h"
#include "game/screens/rewards/views/CustomRewardItemView.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class FlyingRewardTarget;
class RewardItemView;
class ShowRewardAnimation;
class SkeletonGraphicsWrapper;
struct RewardItem;

/// One coin of a pile; it finds back to its place after a flight.
class SoftCurrencyCoinView : public GameComponent {
public:
    void Init();

private:
    struct Pose {
        Engine::Vector3 Position;
        float Rotation = 0;
        Engine::Vector3 Scale;
    };

    std::optional<Pose> _initialPose;
};

/// A pile of coins that fly to their counter one by one. A doubled reward has a larger pile; neither tells
/// the amount.
class SoftCurrencyRewardItemView : public CustomRewardItemView {
public:
    /// The pile at rest: it begins as the small one and ends as the large one.
    Engine::Ref<SkeletonGraphicsWrapper> Animation;
    Engine::Ref<Engine::SceneObject> CoinsRoot;
    std::vector<Engine::Ref<SoftCurrencyCoinView>> Coins;
    std::vector<Engine::Ref<SoftCurrencyCoinView>> DoubleCoins;
    Engine::Ease CoinRotationEase;
    Engine::Ease CoinScaleEase;
    float DelayBetweenFlyingCoins = 0;
    bool DoubleCoinsByDefault = false;

    using CustomRewardItemView::Init;
    void Init(const RewardItem& rewardItem, const Engine::Ref<RewardItemView>& sample) override;
    /// Lets the pile grow before the player's eyes.
    void SetupDoubleCoins();

    Engine::Ref<ShowRewardAnimation> GetShowRewardAnimation() override;
    Engine::Sequence GetFlyingAnimation(float startDelay, bool autoHideTarget) override;

private:
    const std::vector<Engine::Ref<SoftCurrencyCoinView>>& Pile() const {
        return _isDoubled ? DoubleCoins : Coins;
    }
    Engine::Sequence MakeFlyingCoinsSeq(std::vector<Engine::Vector3> path,
                                        const Engine::Ref<FlyingRewardTarget>& target);

    Engine::Sequence _flyingCoinsSeq;
    bool _isDoubled = false;
};

}  // namespace Rerorod
