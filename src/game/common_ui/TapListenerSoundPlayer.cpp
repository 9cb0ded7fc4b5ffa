/*
 * Plays a pooled sound on each tap and, if a duration is set, plans its stop by the same id.
 */
#include "game/common_ui/TapListenerSoundPlayer.h"

#include "game/basics/TweenHelper.h"
#include "game/core/sound/SoundHelper.h"

namespace Rerorod {

DESCRIBE(TapListenerSoundPlayer, "Rerorod.Common.TapListenerSoundPlayer")
{
    type.base<Engine::Component>();
    type.member("Sound", &TapListenerSoundPlayer::Sound);
    type.member("PlayDuration", &TapListenerSoundPlayer::PlayDuration);
}

void TapListenerSoundPlayer::PlaySound() {
    SoundHelper::PlayByIdInPool(Sound, false);
    if (PlayDuration <= 0) return;
    // A new tap replaces the planned stop, so the time counts from the last tap.
    _sequence = TweenHelper::ReplaceSequence(this, _sequence);
    _sequence.AppendInterval(PlayDuration);
    _sequence.AppendCallback([this] { SoundHelper::StopByIdInPool(Sound, 0); });
}

}  // namespace Rerorod
