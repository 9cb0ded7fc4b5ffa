#pragma once

#include "engine/tasks/Promise.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct MusicConfig;
struct SceneName;
struct SoundConfig;
struct SoundControllerState;

/// What there is to hear, and what of it the player wants to. The switches belong to the device and are saved
/// there at once.
class SoundController : public StateController<BaseState, SoundControllerState> {
public:
    SoundController(GameState& owner, OrvantaContext& context);
    ~SoundController() override;

    bool SoundsEnabled() const;
    void SetSoundsEnabled(bool enabled);
    bool MusicEnabled() const;
    void SetMusicEnabled(bool enabled);

    // Never null.
    std::shared_ptr<const Rerorod::SoundConfig> SoundConfig() const { return _soundConfig; }
    std::shared_ptr<const Rerorod::MusicConfig> MusicConfig() const { return _musicConfig; }

    /// Brings the scene's first track to the device.
    Engine::Promise<> OnSceneLoad(const SceneName& scene);

    void PostLocalLoad() override;
    void PostLoad() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

private:
    OrvantaContext& _context;
    std::shared_ptr<const Rerorod::SoundConfig> _soundConfig;
    std::shared_ptr<const Rerorod::MusicConfig> _musicConfig;
};

}  // namespace Rerorod
