#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

class TapListener;

/// Plays a sound for each tap that its listener reports.
class TapListenerSoundPlayer : public Engine::Component {
public:
    Engine::Ref<Rerorod::TapListener> TapListener;
    SoundId Sound;
    /// Seconds after which the sound is cut off; 0 lets it end by itself.
    float PlayDuration = 0;

    void PlaySound();

    void OnEnable() override;

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
