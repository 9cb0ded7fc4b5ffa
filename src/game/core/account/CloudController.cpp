#include "game/core/account/CloudController.h"

#include "engine/tasks/Cancellation.h"
#include "game/core/account/CloudControllerState.h"

namespace Rerorod {

CloudController::CloudController(GameState& owner) : StateController(owner) {}
CloudController::~CloudController() = default;

void CloudController::SetAnonymousStateUploadOverrideEnabled(bool isEnabled) {
    _state->IsAnonymousStateUploadOverrideEnabled = isEnabled;
}

Engine::Task<void> CloudController::UploadStateAsync(Engine::CancellationToken) {
    co_return;
}

}  // namespace Rerorod
