#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "game/basics/SoundId.h"

namespace Rerorod {

/// Plays a sound when its object is tapped.
class TapListenerSoundPlayer : public Engine::Component, public Engine::IPointerClick {
public:
    SoundId Sound;
    /// Seconds after which the sound is cut off; 0 lets it end by itself.
    float PlayDuration = 0;

    void PlaySound();

    void OnPointerClick(const Engine::PointerEvent&) override { PlaySound(); }

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
