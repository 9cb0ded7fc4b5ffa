#include "game/core/state/BaseState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseState, "Rerorod.Core.Controller.State.BaseState") {
    type.property("CfgVer", &BaseState::CfgVer, &BaseState::SetCfgVer).note(QL::JsonName{"cfg_ver"});
}

bool BaseState::ShouldSerialize() const {
    return typeid(*this) != typeid(BaseState);
}

}  // namespace Rerorod
