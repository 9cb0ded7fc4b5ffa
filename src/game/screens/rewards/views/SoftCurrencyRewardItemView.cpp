/*
 * Shows a coin reward as one resting pile animation, and swaps that for separate coins when the
 * reward flies to its counter. Init resets the coins and holds the animation on its first or last
 * frame; SetupDoubleCoins lets it run and switches to the larger pile. GetFlyingAnimation hides
 * the animation, shows the coins and builds the flight around MakeFlyingCoinsSeq. Pile reads
 * _isDoubled at each call, so SetupDoubleCoins has to come before GetFlyingAnimation, or the small
 * pile flies.
 */
#include "game/screens/rewards/views/SoftCurrencyRewardItemView.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/sound/SoundHelper.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "game/screens/rewards/views/ShowRewardAnimation.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SoftCurrencyCoinView, "Rerorod.Common.UI.SoftCurrencyCoinView") {
    type.base<GameComponent>();
}

DESCRIBE(SoftCurrencyRewardItemView, "Rerorod.Common.UI.SoftCurrencyRewardItemView") {
    type.base<CustomRewardItemView>();
    type.member("Animation", &SoftCurrencyRewardItemView::Animation);
    type.member("CoinsRoot", &SoftCurrencyRewardItemView::CoinsRoot);
    type.member("Coins", &SoftCurrencyRewardItemView::Coins);
    type.member("DoubleCoins", &SoftCurrencyRewardItemView::DoubleCoins);
    type.member("CoinRotationEase", &SoftCurrencyRewardItemView::CoinRotationEase);
    type.member("CoinScaleEase", &SoftCurrencyRewardItemView::CoinScaleEase);
    type.member("DelayBetweenFlyingCoins", &SoftCurrencyRewardItemView::DelayBetweenFlyingCoins);
    type.member("DoubleCoinsByDefault", &SoftCurrencyRewardItemView::DoubleCoinsByDefault);
}

void SoftCurrencyCoinView::Init() {
    Engine::Transform& transform = Owner().Transform;
    // The pose is stored on the first call only. Taking it again later would record the place
    // where the last flight left the coin, and the pile would no longer come back together.
    if (!_initialPose)
        _initialPose = Pose{transform.GetLocalPosition(), transform.Rotation, transform.LocalScale};
    transform.SetLocalPosition(_initialPose->Position);
    transform.Rotation = _initialPose->Rotation;
    transform.LocalScale = _initialPose->Scale;
    Show();
}

void SoftCurrencyRewardItemView::Init(const RewardItem& rewardItem,
                                      const Engine::Ref<RewardItemView>& sample) {
    CustomRewardItemView::Init(rewardItem, sample);
    HideInnerImage();
    // Both piles are reset, whichever is in use, because the view may have flown the other one
    // before. The coin's Init ends by showing it, so Hide has to come second.
    for (const auto* pile : {&Coins, &DoubleCoins}) {
        for (const Engine::Ref<SoftCurrencyCoinView>& coin : *pile) {
            coin->Init();
            coin->Hide();
        }
    }
    _isDoubled = DoubleCoinsByDefault;
    Animation->Initialize();
    if (_isDoubled)
        Animation->RewindToEndFrame();
    else
        Animation->RewindToStartFrame();
    // A time scale of zero holds the frame chosen above until SetupDoubleCoins sets the scale to
    // 1.
    Animation->SetupTimeScale(0);
    Animation->Show();
}

void SoftCurrencyRewardItemView::SetupDoubleCoins() {
    _isDoubled = true;
    Animation->SetupTimeScale(1);
    SoundHelper::PlaySound({"Flying_Soft", "Common"});
}

Engine::Ref<ShowRewardAnimation> SoftCurrencyRewardItemView::GetShowRewardAnimation() {
    const Engine::Ref<ShowRewardAnimation> animation = CustomRewardItemView::GetShowRewardAnimation();
    // Points the scale steps at the root of the coins, so that the whole pile grows. This must
    // happen before CreateAnimation, which binds its tweens to the object found here.
    if (animation) animation->RewardImageTransform = CoinsRoot;
    return animation;
}

Engine::Sequence SoftCurrencyRewardItemView::GetFlyingAnimation(float startDelay, bool autoHideTarget) {
    // Both checks come before anything is hidden or shown, so a reward without a base view or a
    // counter gives an empty sequence and keeps its resting pile.
    if (!BaseRewardView) return {};
    const Engine::Ref<FlyingRewardTarget> target = FlyingRewardsHelper::GetRewardTarget(*RewardItemInfo);
    if (!target) return {};
    Animation->Hide();
    for (const Engine::Ref<SoftCurrencyCoinView>& coin : Pile()) coin->Show();

    return BaseRewardView->PrepareFlyingAnimation(startDelay)
        .AppendCallback([this] {
            BaseRewardView->Owner().Transform.LocalScale = {1, 1, 1};
            if (const auto canvas = BaseRewardView->Canvas()) canvas->SortingOrder = 99;
        })
        .Append(FlyingRewardBehaviour::Grow(Owner(), FlySettings->RewardMoveDuration)
                    .SetEase(FlySettings->ScaleEase))
        .AppendCallback([this, target] {
            BaseRewardView->Hide();
            // The target is tested again in the callbacks, since they run well after the check at
            // the top.
            if (target) BaseRewardView->DoRewardCounterAction(*target);
        })
        .Insert(RewardItemView::FlightPause, MakeFlyingCoinsSeq(FlySettings->ConstructPath(*target), target))
        .AppendInterval(RewardItemView::FlightPause)
        .AppendCallback([this, target, autoHideTarget] {
            for (const Engine::Ref<SoftCurrencyCoinView>& coin : Pile()) coin->Hide();
            if (autoHideTarget && target) target->Hide();
        });
}

Engine::Sequence SoftCurrencyRewardItemView::MakeFlyingCoinsSeq(
    std::vector<Engine::Vector3> path, const Engine::Ref<FlyingRewardTarget>& target) {
    _flyingCoinsSeq = TweenHelper::ReplaceSequence(this, _flyingCoinsSeq);
    const float duration = FlySettings->RewardMoveDuration;
    float start = 0;
    for (const Engine::Ref<SoftCurrencyCoinView>& coin : Pile()) {
        Engine::SceneObject& object = coin->Owner();
        // Each coin starts from where it lies and shares the rest of the route. The path must hold
        // at least one point, as front() on an empty vector is undefined.
        path.front() = object.Transform.GetPosition();  // each tween takes a copy
        _flyingCoinsSeq.Insert(start, MoveAlong(object, path, duration).SetEase(FlySettings->MovementEase))
            .Join(RotateTo(object, 0, duration).SetEase(CoinRotationEase))
            .Join(FlyingRewardBehaviour::Grow(object, duration).SetEase(CoinScaleEase))
            .InsertCallback(start + duration, [coin, target] {
                coin->Hide();
                if (target) target->OnFlyingItemAcquired();
            });
        start += DelayBetweenFlyingCoins;
    }
    return _flyingCoinsSeq;
}

}  // namespace Rerorod
