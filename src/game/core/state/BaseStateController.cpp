/*
 * Supplies controllers with a readable class name and with the step that readies a record for
 * saving: a record with nothing to save becomes null and is spared PreSave.
 */
#include "game/core/state/BaseStateController.h"

#include "game/core/state/BaseState.h"
#include "runtime/Exception.h"

namespace Rerorod {

std::string BaseStateController::DebugName() const {
    return Runtime::ShortTypeName(typeid(*this));
}

std::shared_ptr<BaseState> BaseStateController::Prepare(const std::shared_ptr<BaseState>& state) {
    if (!state->ShouldSerialize()) return nullptr;
    state->PreSave();
    return state;
}

}  // namespace Rerorod
