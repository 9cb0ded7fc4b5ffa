/*
 * Tells the runtime how the saved state maps to JSON: each field is paired with a member name, so
 * that the serializer in CascadeEventSystem.cpp can write the state as text and read it back.
 */
#include "libs/cascade_event/CascadeEventState.h"

#include "runtime/Describe.h"

namespace QL {

// The state is written with enums as numbers, so Victory is stored as 3. Reordering the enum would
// change what existing saves mean.
DESCRIBE_ENUM(CascadeEventFinishReason, "QL.CascadeEvent.CascadeEventFinishReason", None, Config, Time,
              Victory, Cheat, Resources)

DESCRIBE(CascadeEventActiveEventState, "QL.CascadeEvent.Internal.State.CascadeEventActiveEventState") {
    using State = CascadeEventActiveEventState;
    type.member("Id", &State::Id);
    type.member("StageIndex", &State::StageIndex);
    type.member("CurrentItemsCount", &State::CurrentItemsCount);
    type.member("TotalItemsCount", &State::TotalItemsCount);
    type.member("TotalStageProgress", &State::TotalStageProgress);
    type.member("EndTime", &State::EndTime);
    type.member("FinishReason", &State::FinishReason);
}

DESCRIBE(CascadeEventState, "QL.CascadeEvent.Internal.State.CascadeEventState") {
    // These strings are the keys in text that hosts already keep, so a renamed one no longer
    // matches older saves.
    type.member("StateVersion", &CascadeEventState::StateVersion);
    type.member("ActiveEventState", &CascadeEventState::ActiveEventState);
    type.member("BackupEventState", &CascadeEventState::BackupEventState);
    type.member("FinishedEventsNamesList", &CascadeEventState::FinishedEventsNamesList);
}

}  // namespace QL
