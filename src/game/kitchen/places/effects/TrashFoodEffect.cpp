/*
 * Times the moment when trashed food vanishes against the animation that covers it. Init has to
 * come first, as it quiets both effects and connects the animation events that keep _isPlaying.
 * Play starts the effects and a delay; either the end of that delay or a press during the
 * animation leads to OnTimeUp, which fires NeedToTrashMoment.
 */
#include "game/kitchen/places/effects/TrashFoodEffect.h"

#include "engine/input/Input.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/rules/KitchenTrashManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TrashFoodEffect, "Rerorod.Kitchen.Place.TrashFoodEffect") {
    type.base<Engine::Component>();
    type.member("RandomBubbles", &TrashFoodEffect::RandomBubbles);
    type.member("BaseEffect", &TrashFoodEffect::BaseEffect);
}

void TrashFoodEffect::Init() {
    RandomBubbles->Stop();
    BaseEffect->SetupPause(true);
    BaseEffect->OnStartAnimation.Subscribe(this, {this, &TrashFoodEffect::OnAnimationStarted});
    BaseEffect->OnCompleteAnimation.Subscribe(this, {this, &TrashFoodEffect::OnAnimationCompleted});
}

void TrashFoodEffect::Play() {
    const auto trash = GameState::TryGetManager<KitchenTrashManager>();
    // Without a trash manager the default timing applies.
    const TrashEffectParams timing = trash ? trash->EffectParams : TrashEffectParams();
    RandomBubbles->Play();
    BaseEffect->SetupPause(false);
    BaseEffect->SetupTimeScale(timing.OnSpotTimeMultiplier);
    BaseEffect->PlayFirstAnimation();

    // A wait left over from an earlier Play is cancelled, so that it cannot fire during this one.
    // The new source is linked to the life token, which ends the wait together with the component.
    _delay.Cancel();
    _delay = Engine::CancellationSource({LifeToken()});
    WaitForMoment(timing.ActualRemovalDelay, _delay.Token()).Forget();
}

Engine::Task<> TrashFoodEffect::WaitForMoment(float seconds, Engine::CancellationToken token) {
    const bool hasCome = co_await Engine::Seconds(seconds, token);
    // A cancelled wait reports nothing, so a press that has already called OnTimeUp is not
    // followed by a second call from the delay.
    if (hasCome) OnTimeUp();
}

void TrashFoodEffect::OnTimeUp() {
    _delay.Cancel();
    NeedToTrashMoment.Fire();
}

void TrashFoodEffect::OnFrame() {
    if (!_isPlaying || !Engine::Input::Get().Primary().WentDown) return;
    OnTimeUp();
    // The rest of the animation is rushed through at ten times the speed. The next Play sets the
    // scale anew.
    BaseEffect->SetupTimeScale(10);
}

}  // namespace Rerorod
