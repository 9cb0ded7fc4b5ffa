/*
 * Turns kitchen events into sounds. On start the component subscribes to seven event types: five
 * go through a shared template that plays one fixed sound, while burning and upgrades have
 * handlers of their own, because they need more than that. It then prepares the valid sounds ahead
 * of use, among them three that it does not play itself.
 */
#include "game/kitchen/places/effects/KitchenSound.h"

#include "game/core/sound/SoundHelper.h"
#include "game/events/KitchenEvents.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/PlaceBase.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KitchenSound, "Rerorod.Kitchen.KitchenSound") {
    type.base<Engine::Component>();
    type.member("BurnSound", &KitchenSound::BurnSound);
    type.member("OrderItemCompleteSound", &KitchenSound::OrderItemCompleteSound);
    type.member("ReadySound", &KitchenSound::ReadySound);
    type.member("TipsSound", &KitchenSound::TipsSound);
    type.member("TrashSound", &KitchenSound::TrashSound);
    type.member("UpgradeSound", &KitchenSound::UpgradeSound);
    type.member("ProgressChangedSound", &KitchenSound::ProgressChangedSound);
    type.member("BubbleTipSound", &KitchenSound::BubbleTipSound);
    type.member("SweetDreamsBoosterSound", &KitchenSound::SweetDreamsBoosterSound);
    type.member("KingsFeastBoosterSound", &KitchenSound::KingsFeastBoosterSound);
}

static void PlayIfSet(const SoundId& sound) {
    if (sound.IsValid()) SoundHelper::PlaySound(sound);
}

template <class Event>
void KitchenSound::PlayOn(const SoundId& sound) {
    // The lambda outlives this call and keeps a reference to the sound, so callers must pass a
    // field of the component and never a temporary. A field that is changed later plays its new
    // value.
    QL::EventManager::Subscribe<Event>(this, {this, "play", [&sound](const Event&) { PlayIfSet(sound); }});
}

void KitchenSound::OnStart() {
    PlayOn<KitchenTrashFood>(TrashSound);
    PlayOn<KitchenStartCompleteOrderItem>(OrderItemCompleteSound);
    PlayOn<KitchenFoodReady>(ReadySound);
    PlayOn<KitchenTipsReceived>(TipsSound);
    PlayOn<KitchenProgressChanged>(ProgressChangedSound);
    QL::EventManager::Subscribe<KitchenBurnFood>(this, {this, &KitchenSound::OnBurn});
    QL::EventManager::Subscribe<KitchenUpgradeEffect>(this, {this, &KitchenSound::OnUpgrade});

    for (const SoundId& sound :
         {BurnSound, OrderItemCompleteSound, ReadySound, TipsSound, TrashSound, UpgradeSound, BubbleTipSound,
          ProgressChangedSound, SweetDreamsBoosterSound, KingsFeastBoosterSound})
        if (sound.IsValid()) SoundHelper::Prepare(sound);
}

// The common sound is for a place without a BaseRerorodPlace, or with one that has no burned sound
// of its own. In the remaining case this handler stays silent.
void KitchenSound::OnBurn(const KitchenBurnFood& event) {
    const auto pan = event.PlaceBase->Owner().GetComponent<BaseRerorodPlace>();
    if (!pan || !pan->RerorodSounds.HaveBurnedSound()) PlayIfSet(BurnSound);
}

void KitchenSound::OnUpgrade(const KitchenUpgradeEffect&) {
    PlayIfSet(UpgradeSound);
    // The handler drops its own subscription after the first event, so five upgrades in a row give
    // one sound, or none if UpgradeSound is not set.
    QL::EventManager::Unsubscribe<KitchenUpgradeEffect>({this, &KitchenSound::OnUpgrade});
}

}  // namespace Rerorod
