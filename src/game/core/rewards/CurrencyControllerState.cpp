/*
 * Describes the wallet's state on top of BaseState; CfgVer is a function without a field behind
 * it, hence a property, and carries the JSON name cfg_ver.
 */
#include "game/core/rewards/CurrencyControllerState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CurrencyControllerState, "Rerorod.Core.Controller.State.CurrencyControllerState") {
    type.base<BaseState>();
    type.member("Currencies", &CurrencyControllerState::Currencies);
    type.property("CfgVer", &CurrencyControllerState::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("IsMigrated050", &CurrencyControllerState::IsMigrated050);
}

}  // namespace Rerorod
