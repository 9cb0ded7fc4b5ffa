#pragma once

#include "engine/tasks/Task.h"
#include "game/core/state/StateController.h"

namespace Engine {
class CancellationToken;
}

namespace Rerorod {

struct CloudControllerState;

class CloudController : public StateController<CloudControllerState> {
public:
    explicit CloudController(GameState& owner);
    ~CloudController() override;

    /// Has the save uploaded even without a login, for the support desk to look into.
    void SetAnonymousStateUploadOverrideEnabled(bool isEnabled);

    // Cloud saves are switched off in this build: an upload ends at once, without effect.
    bool IsStateUploadAllowedByTime() const { return true; }
    Engine::Task<void> UploadStateAsync(Engine::CancellationToken cancellation);
};

}  // namespace Rerorod
