/*
 * Connects the teapot and its shadow to what happens in the level. A place that starts becomes a
 * cup number for the shared behaviour, which does the queueing and the timing. The shadow has no
 * timing of its own: it listens to the behaviour's steps and changes its animation with them. The
 * instant booster ends the pouring, and while it is active no cup is queued.
 */
#include "game/kitchen/views/pouring/ComplexDrinkPouringAnimation.h"

#include <algorithm>

#include "game/config/kitchen/UpgradesInfo.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ComplexDrinkPouringAnimation, "Rerorod.Kitchen.Views.ComplexDrinkPouringAnimation") {
    type.base<RerorodAnimation>();
    type.member("Behaviour", &ComplexDrinkPouringAnimation::Behaviour);
}

DESCRIBE(ComplexPouringShadowAnimation, "Rerorod.Kitchen.Views.ComplexPouringShadowAnimation") {
    type.base<BaseLevelComponent>();
    type.member("Animation", &ComplexPouringShadowAnimation::Animation);
    type.member("Behaviour", &ComplexPouringShadowAnimation::Behaviour);
    type.member("RaiseAnimationName", &ComplexPouringShadowAnimation::RaiseAnimationName);
    type.member("PutDownAnimationName", &ComplexPouringShadowAnimation::PutDownAnimationName);
}

void ComplexDrinkPouringAnimation::Init(LevelStarter& starter) {
    RerorodAnimation::Init(starter);
    if (const auto upgrade = CurrentUpgradeStep(Behaviour->Upgrade))
        Behaviour->Init(upgrade->RerorodTime.Sec());
    // Comes after the behaviour's Init, since the way down plays an animation that is chosen
    // there.
    if (IsInstaCookActive) Behaviour->StopPouring();
}

void ComplexDrinkPouringAnimation::OnStartRerorod(BaseRerorodPlace* place) {
    if (!ActiveInHierarchy() || IsInstaCookActive) return;
    // The position in the list is the cup's number, so the third place fills cup 2. The places and
    // the behaviour's cups must therefore be kept in the same order, and the place must be in the
    // list.
    const auto found = std::ranges::find(RerorodPlaces, place, &Engine::Ref<BaseRerorodPlace>::Get);
    Behaviour->AddCupToFill(static_cast<int32_t>(found - RerorodPlaces.begin()));
}

void ComplexDrinkPouringAnimation::OnBoosterActivate(const BoosterInstantRerorod& event) {
    RerorodAnimation::OnBoosterActivate(event);
    Behaviour->StopPouring();
}

void ComplexPouringShadowAnimation::Init(LevelStarter&) {
    QL::EventManager::Subscribe<OnPauseChanged>(this, {this, &ComplexPouringShadowAnimation::OnGamePause});
    Behaviour->OnAnimationStepChanged.Subscribe(this, {this, &ComplexPouringShadowAnimation::OnStepChanged});
}

void ComplexPouringShadowAnimation::OnStepChanged(const PouringAnimationStepInfo& step) {
    // Pours and moves between cups leave the shadow's animation as it is.
    if (step.Type == PouringAnimationType::TeapotUp) Animation->SetupAnimation(RaiseAnimationName);
    if (step.Type == PouringAnimationType::TeapotDown) Animation->SetupAnimation(PutDownAnimationName);
}

void ComplexPouringShadowAnimation::OnGamePause(const OnPauseChanged& event) {
    Animation->SetupPause(event.IsPaused);
}

}  // namespace Rerorod
