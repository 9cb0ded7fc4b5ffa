/*
 * Chooses which sounds to start and stop as the food on a place passes from stage to stage.
 * OnRerorodStateChanged turns the new state into a sound type, and the play and stop methods look
 * that type up in Sounds. The struct keeps no record of what is playing, so a sound is stopped by
 * its id.
 */
#include "game/kitchen/places/RerorodPlaceSounds.h"

#include <algorithm>

#include "game/core/sound/SoundHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(RerorodSoundType, "Rerorod.Kitchen.PlaceFry.RerorodSoundType", Regular, Burning, Burned)

DESCRIBE(StageSound, "Rerorod.Kitchen.PlaceFry.StageSound") {
    type.member("Sound", &StageSound::Sound);
    type.member("Type", &StageSound::Type);
}

DESCRIBE(RerorodPlaceSounds, "Rerorod.Kitchen.PlaceFry.RerorodPlaceSounds") {
    type.member("Sounds", &RerorodPlaceSounds::Sounds);
    type.member("ForceStopRerorodSoundOnReady", &RerorodPlaceSounds::ForceStopRerorodSoundOnReady);
}

bool RerorodPlaceSounds::HaveBurnedSound() const {
    return std::ranges::find(Sounds, RerorodSoundType::Burned, &StageSound::Type) != Sounds.end();
}

void RerorodPlaceSounds::PlayRerorodSound(RerorodSoundType type) const {
    for (const StageSound& stage : Sounds) {
        // An entry whose id is not valid is passed over, and a later one of the same type may play
        // instead.
        if (stage.Type == type && stage.Sound.IsValid())
            return SoundHelper::PlayByIdInPool(stage.Sound, false);
    }
}

void RerorodPlaceSounds::StopRerorodSound(RerorodSoundType type) const {
    const auto stage = std::ranges::find(Sounds, type, &StageSound::Type);
    if (stage != Sounds.end()) SoundHelper::StopByIdInPool(stage->Sound, 0);
}

void RerorodPlaceSounds::OnRerorodStateChanged(RerorodState state, bool isTimerActive) const {
    if (state == RerorodState::Raw) PlayRerorodSound(RerorodSoundType::Regular);
    if (state == RerorodState::Burnt) PlayRerorodSound(RerorodSoundType::Burned);
    if (state != RerorodState::Ready) return;
    if (ForceStopRerorodSoundOnReady) StopRerorodSound(RerorodSoundType::Regular);
    // Ready food without an active timer gets no burning sound, just the bell.
    if (isTimerActive) PlayRerorodSound(RerorodSoundType::Burning);
    SoundHelper::PlaySound({"Bell", "Common"});
}

}  // namespace Rerorod
