#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Promise.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/RerorodLogTag.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfoUtils.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/GameState.h"
#include "game/screens/rewards/RewardItemSprite.h"
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

using Engine::Ease;

DESCRIBE(FlyingReward, "Rerorod.Room.Rewards.FlyingReward") {
    type.base<Engine::Component>();
    type.member("FlyingComponent", &FlyingReward::FlyingComponent);
    type.member("RewardImage", &FlyingReward::RewardImage);
    type.member("AppearAnimation", &FlyingReward::AppearAnimation);
    type.member("EventLetterText", &FlyingReward::EventLetterText);
}

DESCRIBE(RewardsStartingPositions, "Rerorod.Room.Rewards.RewardsStartingPositions") {
    type.base<Engine::Component>();
    type.member("CoinRewardStartingPosition", &RewardsStartingPositions::CoinRewardStartingPosition);
    type.member("CascadeRewardStartingPosition", &RewardsStartingPositions::CascadeRewardStartingPosition);
    type.member("PrestigeStartingPosition", &RewardsStartingPositions::PrestigeStartingPosition);
}

DESCRIBE(RewardsCollectionAnimator, "Rerorod.Room.Rewards.RewardsCollectionAnimator") {
    type.base<Engine::Component>();
    type.member("Views", &RewardsCollectionAnimator::Views);
    type.member("ViewsParent", &RewardsCollectionAnimator::ViewsParent);
    type.member("CounterText", &RewardsCollectionAnimator::CounterText);
    type.member("StartingPositions", &RewardsCollectionAnimator::StartingPositions);
    type.member("ItemAppearSound", &RewardsCollectionAnimator::ItemAppearSound);
    type.member("ItemConsumedSound", &RewardsCollectionAnimator::ItemConsumedSound);
}

namespace {

constexpr float ParentMovementDistance = 100;
// Seconds: all icons take off together, and each flies a little longer than the one before.
constexpr float AnimationStartDuration = 0.5f;
constexpr float FirstRewardFlightAnimation = 0.6f;
constexpr float RewardFlightAnimationIncrease = 0.15f;
constexpr float FadeInDuration = 0.2f;
constexpr float CounterAnimationEndDuration = 0.3f;

float FlightTime(int index) {
    return FirstRewardFlightAnimation + RewardFlightAnimationIncrease * static_cast<float>(index);
}

void ShowIcon(FlyingReward& view, const Engine::Asset<Engine::Sprite>& sprite, bool isEventItem) {
    view.Owner().SetActive(true);
    view.AppearAnimation->Hide();
    view.RewardImage->Sprite = sprite;
    view.RewardImage->SetEnabled(sprite != nullptr);
    view.RewardImage->Color.A = 0;
    FadeTo(*view.RewardImage, 1, FadeInDuration).SetEase(Ease::Linear);
    view.EventLetterText->Owner().SetActive(isEventItem);
    if (isEventItem)
        view.EventLetterText->SetupText(
            Runtime::ToText(GameState::Instance().CascadeEventController->GetTargetLetter()));
}

}  // namespace

Engine::Vector3 RewardsStartingPositions::GetStartingPosition(const RewardItemInfo& item) const {
    const bool isCups = RewardItemInfoUtils::IsPrestigeCurrencyInfo(item);
    if (item.Type == RewardItemType::CascadeEvent)
        return CascadeRewardStartingPosition->Transform.GetPosition();
    return (isCups ? PrestigeStartingPosition : CoinRewardStartingPosition)->Transform.GetPosition();
}

void RewardsCollectionAnimator::Init() {
    _counterPosition = CounterText->Owner().Transform.GetLocalPosition();
    ResetAllViews();
}

void RewardsCollectionAnimator::ResetAllViews() {
    for (const Engine::Tween& tween : std::exchange(_tweens, {})) tween.Kill();
    ViewsParent->Transform.LocalScale = {1, 1, 1};
    ViewsParent->Transform.SetLocalPosition({});
    CounterText->Owner().Transform.SetLocalPosition(_counterPosition);
    CounterText->Color.A = 0;
    for (const Engine::Ref<FlyingReward>& view : Views) {
        view->Owner().SetActive(false);
        view->FlyingComponent->Owner().Transform.SetLocalPosition({});
        view->FlyingComponent->Owner().Transform.LocalScale = {};
        view->AppearAnimation->RewindToStartFrame();
        view->AppearAnimation->SetupTimeScale(0);
    }
}

Engine::Task<bool> RewardsCollectionAnimator::RunCollectionAnimation(std::optional<RewardItemInfo> item,
                                                                     Engine::CancellationToken token) {
    if (!item) co_return true;
    const Engine::Ref<FlyingRewardTarget> target = FlyingRewardsHelper::GetRewardTarget(*item);
    if (!target) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Room,
                                  "RunCollectionAnimation: can't find target for type [{0}, {1}]", item->Type,
                                  item->Name);
        co_return true;
    }
    const bool isEventItem = item->Type == RewardItemType::CascadeEvent;
    if (isEventItem && !GameState::Instance().CascadeEventController->IsEventActive()) co_return true;

    ResetAllViews();
    const int count =
        std::clamp(item->Duration.IsZero() ? item->Value : 1, 0, static_cast<int>(Views.size()));
    const float duration = AnimationStartDuration + FlightTime(count - 1);
    const auto sprite = RewardItemSprite(RewardItem(std::make_shared<RewardItemInfo>(*item)));

    std::vector<Engine::Promise<>> parts{Engine::Outcome(AnimateParent(duration, *item).Completion(token))};
    AnimateCounter(duration, item->Value);
    for (int i = 0; i < count; ++i) {
        const Engine::Ref<FlyingReward>& view = Views[static_cast<size_t>(i)];
        ShowIcon(*view, sprite.IsResolved() ? sprite.Value() : nullptr, isEventItem);
        parts.push_back(AnimateItem(view, target, item->Type, i).Result());
    }
    SoundHelper::PlaySound(ItemAppearSound);

    const Engine::Promise<> all = Engine::WhenAll(std::move(parts));
    const bool hasLanded = co_await Engine::Until([&] { return all.IsSettled(); }, token);
    if (!hasLanded || IsDestroyed()) co_return false;
    if (target) target->OnAllRewardsCollected();
    ResetAllViews();
    co_await all;
    co_return true;
}

Engine::Tween RewardsCollectionAnimator::AnimateParent(float duration, const RewardItemInfo& item) {
    ViewsParent->Transform.SetPosition(StartingPositions->GetStartingPosition(item));
    ViewsParent->Transform.LocalScale = {0.1f, 0.1f, 0.1f};
    const Engine::Sequence pop = _tweens.emplace_back(TweenHelper::CreateSequence(this));
    for (const float scale : {1.06f, 0.98f, 1.0f})
        pop.Append(ScaleTo(*ViewsParent, scale, 0.2).SetEase(Ease::InOutSine));
    return MoveBy(*ViewsParent, {0, ParentMovementDistance}, duration, Engine::Space::Local)
        .SetEase(Ease::OutSine);
}

void RewardsCollectionAnimator::AnimateCounter(float duration, int32_t amount) {
    CounterText->Value = Runtime::ToText(amount);
    _tweens.emplace_back(TweenHelper::CreateSequence(this))
        .Append(MoveBy(CounterText->Owner(), {0, 50}, duration, Engine::Space::Local).SetEase(Ease::OutSine))
        .Join(FadeTo(*CounterText, 1, FadeInDuration).SetEase(Ease::Linear))
        .Insert(duration - CounterAnimationEndDuration,
                FadeTo(*CounterText, 0, CounterAnimationEndDuration).SetEase(Ease::Linear));
}

Engine::Task<> RewardsCollectionAnimator::AnimateItem(Engine::Ref<FlyingReward> view,
                                                      Engine::Ref<FlyingRewardTarget> target,
                                                      RewardItemType type, int index) {
    const float scale = type == RewardItemType::CascadeEvent ? 1.5f : 1;
    view->RewardImage->Owner().Transform.LocalScale = {scale, scale, scale};
    co_await Engine::Seconds(AnimationStartDuration);
    if (!view || !target) co_return;

    // The group still rises, and takes the end of the way along.
    Engine::SceneObject& icon = view->FlyingComponent->Owner();
    const Engine::Vector2 aim =
        target->RewardTarget->Transform.GetPosition() - Engine::Vector3(0, ParentMovementDistance);
    const auto path = view->FlyingComponent->ConstructPath(icon.Transform.GetLocalPosition(),
                                                           icon.Transform.ToLocal(aim) * scale);
    const Engine::Promise<bool> landed =
        TweenHelper::CreateSequence(this)
            .Append(
                MoveAlong(icon, path, FlightTime(index), Engine::PathKind::CatmullRom, Engine::Space::Local)
                    .SetEase(Ease::InQuint))
            .Join(ScaleTo(view->RewardImage->Owner(), 1, FlightTime(index)))
            .Completion();
    co_await landed;
    if (!view || !target) co_return;

    view->Owner().SetActive(false);
    auto* counter = dynamic_cast<IRewardCounterUi*>(target.Get());
    if (counter && index == 0) counter->StartCounterAnimation(type);
    target->PlayRewardItemCollectedEffect();
    target->OnFlyingItemAcquired();
    SoundHelper::PlaySound(ItemConsumedSound);
}

}  // namespace Rerorod
