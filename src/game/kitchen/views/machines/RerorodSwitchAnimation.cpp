/*
 * Plays one animation variant for each state that a place reports, chosen by the level of the
 * upgrade. OnRerorodStateChange resets the pace, and SetupAnimationVariant then sets the skin and
 * lines up lead-in, main and lead-out animations. For raw and ready food PlayTimed goes on to fit
 * the pace to the time that the state lasts. That fitting measures the animations just set, so it
 * has to come after them. Any of the places can drive the machine, and the latest event wins.
 */
#include "game/kitchen/views/machines/RerorodSwitchAnimation.h"

#include <algorithm>

#include "game/events/SceneEvents.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/views/UpgradeLevels.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AnimationNamesList, "Rerorod.Kitchen.Views.AnimationNamesList") {
    type.member("AnimationNames", &AnimationNamesList::AnimationNames);
}

DESCRIBE(AnimationVariant, "Rerorod.Kitchen.Views.AnimationVariant") {
    type.member("LevelAnimations", &AnimationVariant::LevelAnimations);
    type.member("LevelSkins", &AnimationVariant::LevelSkins);
    type.member("Loop", &AnimationVariant::Loop);
    type.member("LevelInAnimation", &AnimationVariant::LevelInAnimation);
    type.member("LevelOutAnimations", &AnimationVariant::LevelOutAnimations);
    type.member("AdaptiveAnimationSpeed", &AnimationVariant::AdaptiveAnimationSpeed);
    type.member("LevelAdaptiveAnimations", &AnimationVariant::LevelAdaptiveAnimations);
}

DESCRIBE(RerorodSwitchAnimation, "Rerorod.Kitchen.Views.RerorodSwitchAnimation") {
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &RerorodSwitchAnimation::Upgrade);
    type.member("IgnoreEmptyVariantLevelInAnimationsOnInit",
                &RerorodSwitchAnimation::IgnoreEmptyVariantLevelInAnimationsOnInit);
    type.member("IgnoreEmptyVariantLevelInAnimationsAfterBurnt",
                &RerorodSwitchAnimation::IgnoreEmptyVariantLevelInAnimationsAfterBurnt);
    type.member("EmptyVariant", &RerorodSwitchAnimation::EmptyVariant);
    type.member("RawVariant", &RerorodSwitchAnimation::RawVariant);
    type.member("ReadyVariant", &RerorodSwitchAnimation::ReadyVariant);
    type.member("BurntVariant", &RerorodSwitchAnimation::BurntVariant);
    type.member("RerorodPlaces", &RerorodSwitchAnimation::RerorodPlaces);
    type.member("Animation", &RerorodSwitchAnimation::Animation);
    type.member("LayerSettings", &RerorodSwitchAnimation::LayerSettings);
}

void RerorodSwitchAnimation::Init(LevelStarter&) {
    for (const auto& place : RerorodPlaces)
        place->OnStateChanged.Subscribe(this, {this, &RerorodSwitchAnimation::OnRerorodStateChange});
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &RerorodSwitchAnimation::OnGamePause});
    // The empty variant is set without a call to StartAnimation, which comes with the first change
    // of state.
    SetupAnimationVariant(EmptyVariant, IgnoreEmptyVariantLevelInAnimationsOnInit);
}

void RerorodSwitchAnimation::OnRerorodStateChange(const FoodPlaceState& state) {
    Animation->SetupTimeScale(1);  // the last state may have had a pace of its own
    switch (state.State) {
        case RerorodState::Raw:
            PlayTimed(RawVariant, state.Place->RerorodTime().Sec());
            break;
        case RerorodState::Ready:
            PlayTimed(ReadyVariant, state.Place->OvercookTime().Sec());
            break;
        case RerorodState::Burnt:
            // Remembered until the place is free, where it decides whether the empty variant skips
            // its lead-in.
            _wasBurnt = true;
            SetupAnimationVariant(BurntVariant);
            break;
        case RerorodState::Free:
            SetupAnimationVariant(EmptyVariant, _wasBurnt && IgnoreEmptyVariantLevelInAnimationsAfterBurnt);
            _wasBurnt = false;
            break;
    }
    // Lifts a pause in each case, even when the variant was empty and the old animation goes on.
    StartAnimation();
}

void RerorodSwitchAnimation::SetupAnimationVariant(const AnimationVariant& variant, bool ignoreIn) {
    // Both lists are needed: with either one empty, skin and animation stay as they are.
    if (variant.LevelSkins.empty() || variant.LevelAnimations.empty()) return;
    const int32_t level = CurrentUpgradeLevel(Upgrade.Name);
    const std::string main = AtLevel(variant.LevelAnimations, level);
    const std::string leadIn = NameAtExactLevel(variant.LevelInAnimation, level);
    const std::string leadOut = NameAtExactLevel(variant.LevelOutAnimations, level);
    Animation->SetupSkin(AtLevel(variant.LevelSkins, level));
    // The first animation is set and the others are added behind it, so a full variant plays
    // lead-in, main, lead-out. Only the lead-in can be skipped by the caller.
    if (leadIn.empty() || ignoreIn) {
        Animation->SetupAnimation(main, variant.Loop);
    } else {
        Animation->SetupAnimation(leadIn);
        Animation->AddAnimation(main, variant.Loop);
    }
    if (!leadOut.empty()) Animation->AddAnimation(leadOut, variant.Loop);
}

void RerorodSwitchAnimation::PlayTimed(const AnimationVariant& variant, float workTime) {
    SetupAnimationVariant(variant);
    // The adaptive flag takes precedence over the named lists. Those also need a positive time,
    // because StretchNamedAnimations divides by it.
    if (variant.AdaptiveAnimationSpeed)
        Animation->SetupTimeScale(TimeScaleToFit(Animation->GetMaxTime(), workTime));
    else if (variant.HasLevelAdaptiveAnimations() && workTime > 0)
        StretchNamedAnimations(variant, workTime);
}

// Fits the current and queued animations into workTime by changing the pace of the named ones
// alone. With 2 s of named and 1 s of other animations in 5 s, the named ones get 2 / (5 - 1) =
// 0.5 and last 4 s, which makes 5 s with the rest.
void RerorodSwitchAnimation::StretchNamedAnimations(const AnimationVariant& variant, float workTime) {
    Engine::Skeleton& skeleton = Animation->Animation()->Skeleton();
    if (!skeleton.Current()) return;
    // Pointers are kept, so that the scales set at the end reach the skeleton's own entries.
    std::vector<Engine::Skeleton::Entry*> entries{skeleton.Current()};
    for (Engine::Skeleton::Entry& entry : skeleton.Queued()) entries.push_back(&entry);

    const AnimationNamesList named =
        AtLevel(variant.LevelAdaptiveAnimations, CurrentUpgradeLevel(Upgrade.Name));
    const auto isNamed = [&](const auto* entry) {
        return std::ranges::count(named.AnimationNames, entry->Name()) > 0;
    };
    float adaptiveTime = 0;
    float fixedTime = 0;
    for (const auto* entry : entries)
        (isNamed(entry) ? adaptiveTime : fixedTime) += static_cast<float>(entry->Length());

    // The fixed animations alone fill the time or exceed it, which leaves nothing for the named
    // ones, so all are sped up alike: 1 s named and 3 s fixed in 2 s run at 4 / 2 = 2.
    if (workTime <= fixedTime) return Animation->SetupTimeScale((adaptiveTime + fixedTime) / workTime);
    // Without a named entry adaptiveTime is 0, and each entry runs at its normal pace.
    for (auto* entry : entries)
        entry->TimeScale = isNamed(entry) ? TimeScaleToFit(adaptiveTime, workTime - fixedTime) : 1;
}

void RerorodSwitchAnimation::OnGamePause(const OnPauseChanged& event) {
    Animation->SetupPause(event.IsPaused);
}

}  // namespace Rerorod
