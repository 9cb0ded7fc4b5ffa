/*
 * Builds the sequence that flies its object to a target while scaling it up from zero.
 * GetFlyingAnimation makes a path, either randomized or shaped by PathCurve, and
 * CreateFlyingSequence runs movement and growth side by side over the same duration. The path
 * begins at the object's position at the time of the call, so the object has to be in place
 * beforehand.
 */
#include "game/screens/rewards/flight/FlyingRewardBehaviour.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FlyingRewardBehaviour, "Rerorod.Common.UI.FlyingRewardBehaviour") {
    type.base<Engine::Component>();
    type.member("RewardMoveDuration", &FlyingRewardBehaviour::RewardMoveDuration);
    type.member("MovementEase", &FlyingRewardBehaviour::MovementEase);
    type.member("PathType", &FlyingRewardBehaviour::PathType);
    type.member("RandomizePath", &FlyingRewardBehaviour::RandomizePath);
    type.member("Variation", &FlyingRewardBehaviour::Variation);
    type.member("PathCurve", &FlyingRewardBehaviour::PathCurve);
    type.member("ScaleEase", &FlyingRewardBehaviour::ScaleEase);
}

void FlyingRewardBehaviour::ImportSettings(const FlyingRewardBehaviour& other) {
    RewardMoveDuration = other.RewardMoveDuration;
    MovementEase = other.MovementEase;
    RandomizePath = other.RandomizePath;
    Variation = other.Variation;
    PathCurve = other.PathCurve;
    ScaleEase = other.ScaleEase;
}

Engine::Sequence FlyingRewardBehaviour::GetFlyingAnimation(const Engine::Ref<FlyingRewardTarget>& target) {
    if (!target) return {};
    // The target is checked again on landing, because it can disappear during the flight.
    return CreateFlyingSequence(ConstructPath(*target)).AppendCallback([target] {
        if (target) target->OnFlyingItemAcquired();
    });
}

Engine::Sequence FlyingRewardBehaviour::GetFlyingAnimation(const Engine::Ref<Engine::SceneObject>& target) {
    // A plain object has nothing to notify, so this flight ends without a landing callback.
    return target ? CreateFlyingSequence(ConstructPath(target->Transform.GetPosition())) : Engine::Sequence();
}

Engine::Sequence FlyingRewardBehaviour::CreateFlyingSequence(Path path) {
    _flyingSeq = TweenHelper::ReplaceSequence(this, _flyingSeq);
    return _flyingSeq
        .Append(MoveAlong(Owner(), std::move(path), RewardMoveDuration, PathType).SetEase(MovementEase))
        .Join(Grow(Owner(), RewardMoveDuration).SetEase(ScaleEase));
}

Engine::Tween FlyingRewardBehaviour::Grow(Engine::SceneObject& object, float seconds) {
    return Engine::NewTween(&object, seconds, [&object]() -> Engine::TweenStep {
        // The eased share is used directly as the scale: 0.5 means half size, and an ease that
        // overshoots 1 makes the object larger than natural for a while.
        return [&object](float share) { object.Transform.LocalScale = {share, share, share}; };
    });
}

FlyingRewardBehaviour::Path FlyingRewardBehaviour::ConstructPath(const FlyingRewardTarget& target) const {
    return ConstructPath(target.RewardTargetPosition());
}

FlyingRewardBehaviour::Path FlyingRewardBehaviour::ConstructPath(Engine::Vector3 target) const {
    return ConstructPath(Owner().Transform.GetPosition(), target);
}

FlyingRewardBehaviour::Path FlyingRewardBehaviour::ConstructPath(Engine::Vector3 start,
                                                                 Engine::Vector3 target) const {
    return RandomizePath ? FlyingRewardsHelper::GetRandomizedPath(start, target, Variation)
                         : ConstructPathFromTemplate(start, target);
}

FlyingRewardBehaviour::Path FlyingRewardBehaviour::ConstructPathFromTemplate(Engine::Vector3 start,
                                                                             Engine::Vector3 target) const {
    Path path;
    // Both ends are included, which gives 11 points for 10 subdivisions.
    for (int i = 0; i <= CurveSubdivisionsAmount; ++i) {
        const float share = static_cast<float>(i) / CurveSubdivisionsAmount;
        // X advances evenly and the curve decides Y. From (0, 0) to (100, 200), the middle point
        // has X = 50, and a curve value of 0.25 there gives Y = 50. The clamp keeps Y between
        // start and target even if the ease overshoots. The path ends at the target's height only
        // if the curve reaches 1. Depth is the same for every point, whatever the start and target
        // have.
        path.emplace_back(Engine::Lerp(start.X, target.X, share),
                          Engine::Lerp(start.Y, target.Y, std::clamp(PathCurve.At(share), 0.0f, 1.0f)),
                          FlyingRewardsHelper::FlightDepth);
    }
    return path;
}

}  // namespace Rerorod
