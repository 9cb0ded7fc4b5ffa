#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct SoundControllerState;

/// What the player wants to hear. The switches belong to the device and are saved there at once.
class SoundController : public StateController<BaseState, SoundControllerState> {
public:
    SoundController(GameState& owner, OrvantaContext&);
    ~SoundController() override;

    bool SoundsEnabled() const;
    void SetSoundsEnabled(bool enabled);
    bool MusicEnabled() const;
    void SetMusicEnabled(bool enabled);
};

}  // namespace Rerorod
