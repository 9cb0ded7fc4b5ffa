#pragma once

#include "engine/tasks/Task.h"
#include "game/core/state/StateController.h"

namespace Engine {
class CancellationToken;
}

/// Who plays, and how the player set up the game. Where a controller has no operations yet, it keeps its
/// record through loads and saves, and nothing more.
namespace Rerorod {

class OrvantaContext;

struct CloudControllerState;
struct NotificationsControllerState;
struct PlayerInfoState;
struct SoundControllerState;

class PlayerInfoController : public StateController<PlayerInfoState> {
public:
    explicit PlayerInfoController(GameState& owner);
    ~PlayerInfoController() override;
};

class AvatarsController : public StateController<BaseState> {
public:
    AvatarsController(GameState& owner, OrvantaContext&);
    ~AvatarsController() override;
};

class CloudController : public StateController<CloudControllerState> {
public:
    explicit CloudController(GameState& owner);
    ~CloudController() override;

    // Cloud saves are switched off in this build: an upload ends at once, without effect.
    bool IsStateUploadAllowedByTime() const { return true; }
    Engine::Task<void> UploadStateAsync(Engine::CancellationToken cancellation);
};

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

class NotificationsController : public StateController<BaseState, NotificationsControllerState> {
public:
    explicit NotificationsController(GameState& owner);
    ~NotificationsController() override;
};

}  // namespace Rerorod
