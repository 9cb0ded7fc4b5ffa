#pragma once

#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

enum class RerorodSoundType : int32_t { Regular, Burning, Burned };

struct StageSound {
    SoundId Sound;
    RerorodSoundType Type = RerorodSoundType::Regular;
};

/// What a place sounds like at each stage of its cooking. A stage without a sound is silent.
struct RerorodPlaceSounds {
    std::vector<StageSound> Sounds;
    bool ForceStopRerorodSoundOnReady = false;

    bool HaveBurnedSound() const;
    void PlayRerorodSound(RerorodSoundType type) const;
    void StopRerorodSound(RerorodSoundType type) const;
    void OnRerorodStateChanged(RerorodState state, bool isTimerActive) const;
};

}  // namespace Rerorod
