/*
 * Registers the fields of both booster state structs with the runtime's type descriptions, pairing
 * a string name with a member pointer. A field added to a struct but not listed here stays unknown
 * to its description.
 */
#include "game/core/boosters/BoostersControllerState.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EndlessBoosterState, "Rerorod.Core.Controller.State.EndlessBoosterState") {
    type.member("EndTime", &EndlessBoosterState::EndTime);
    type.member("PendingDuration", &EndlessBoosterState::PendingDuration);
}

DESCRIBE(BoostersControllerState, "Rerorod.Core.Controller.State.BoostersControllerState") {
    using State = BoostersControllerState;
    type.base<BaseState>();
    // A virtual getter rather than a stored field, so it is listed as a property; the note sets
    // its JSON name to cfg_ver.
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("PreLevelTutorialBoosters", &State::PreLevelTutorialBoosters);
    type.member("BoostersPartsAmount", &State::BoostersPartsAmount);
    type.member("EndlessBoostersState", &State::EndlessBoostersState);
    type.member("UnlockedBoosters", &State::UnlockedBoosters);
    type.member("UsedPostLevelBoosters", &State::UsedPostLevelBoosters);
    type.member("TotalSpentForBooster", &State::TotalSpentForBooster);
}

}  // namespace Rerorod
