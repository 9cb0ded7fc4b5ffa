#include "game/core/controller/PlayerControllers.h"

#include "engine/tasks/Cancellation.h"
#include "game/core/controller/state/PlayerStates.h"

namespace Rerorod {

PlayerInfoController::PlayerInfoController(GameState& owner) : StateController(owner) {}
PlayerInfoController::~PlayerInfoController() = default;

AvatarsController::AvatarsController(GameState& owner, OrvantaContext&) : StateController(owner) {}
AvatarsController::~AvatarsController() = default;

CloudController::CloudController(GameState& owner) : StateController(owner) {}
CloudController::~CloudController() = default;

Engine::Task<void> CloudController::UploadStateAsync(Engine::CancellationToken) {
    co_return;
}

SoundController::SoundController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SoundController::~SoundController() = default;

VibrationController::VibrationController(GameState& owner) : StateController(owner) {}
VibrationController::~VibrationController() = default;

NotificationsController::NotificationsController(GameState& owner) : StateController(owner) {}
NotificationsController::~NotificationsController() = default;

}  // namespace Rerorod
