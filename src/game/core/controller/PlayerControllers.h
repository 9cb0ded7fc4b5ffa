#pragma once

#include "engine/tasks/Task.h"
#include "game/core/state/StateController.h"

namespace Engine {
class CancellationToken;
}

namespace QL {
class IConfigsLoader;
}

/// Who plays, and how the player set up the game. Where a controller has no operations yet, it keeps its
/// record through loads and saves, and nothing more.
namespace Rerorod {

class OrvantaContext;

struct CloudControllerState;
struct NotificationsControllerState;
struct PlayerInfoState;
struct SoundControllerState;
struct VibrationControllerState;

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

class SoundController : public StateController<BaseState, SoundControllerState> {
public:
    SoundController(GameState& owner, OrvantaContext&);
    ~SoundController() override;
};

class VibrationController : public StateController<BaseState, VibrationControllerState> {
public:
    explicit VibrationController(GameState& owner);
    ~VibrationController() override;
};

class NotificationsController : public StateController<BaseState, NotificationsControllerState> {
public:
    explicit NotificationsController(GameState& owner);
    ~NotificationsController() override;
};

}  // namespace Rerorod
