/*
 * Plays a sound on each tap and, if PlayDuration is positive, stops it after that time. The
 * listener must be set before the component is enabled, because OnEnable subscribes to it at once.
 */
#include "game/kitchen/places/TapListenerSoundPlayer.h"

#include "game/basics/motion/TweenHelper.h"
#include "game/core/sound/SoundHelper.h"
#include "game/kitchen/places/TapListener.h"

namespace Rerorod {

DESCRIBE(TapListenerSoundPlayer, "Rerorod.Common.TapListenerSoundPlayer") {
    type.base<Engine::Component>();
    type.member("TapListener", &TapListenerSoundPlayer::TapListener);
    type.member("Sound", &TapListenerSoundPlayer::Sound);
    type.member("PlayDuration", &TapListenerSoundPlayer::PlayDuration);
}

void TapListenerSoundPlayer::OnEnable() {
    TapListener->OnTap.Subscribe(this, {this, "sound", [this](const Engine::PointerEvent&) { PlaySound(); }});
}

void TapListenerSoundPlayer::PlaySound() {
    SoundHelper::PlayByIdInPool(Sound, false);
    if (PlayDuration <= 0) return;
    // Replaces the pending stop: with a duration of 2, taps at 0 and 1.5 give a stop at 3.5, not
    // at 2.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.AppendInterval(PlayDuration);
    _sequence.AppendCallback([this] { SoundHelper::StopByIdInPool(Sound, 0); });
}

}  // namespace Rerorod
