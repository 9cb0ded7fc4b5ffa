#pragma once

#include <optional>
#include <string>
#include <vector>

#include "libs/cascade_event/CascadeEventProgress.h"
#include "runtime/DateTime.h"

namespace QL {

struct CascadeEventActiveEventState {
    std::string Id;
    int32_t StageIndex = 0;
    int32_t CurrentItemsCount = 0;   // toward the current stage
    int32_t TotalItemsCount = 0;     // in the whole event
    int32_t TotalStageProgress = 0;  // completed stages, at most the index of the last
    Runtime::DateTime EndTime;       // as the config had it at the start
    CascadeEventFinishReason FinishReason = CascadeEventFinishReason::None;
};

/// What the host keeps for the library, as JSON text.
struct CascadeEventState {
    int32_t StateVersion = 0;
    std::optional<CascadeEventActiveEventState> ActiveEventState;
    /// An event that ended only because its entry or its pictures went missing: it goes on with them.
    std::optional<CascadeEventActiveEventState> BackupEventState;
    /// The last events that were played until their time ran out. A clock that is set back must not start
    /// them again, with all their rewards.
    std::vector<std::string> FinishedEventsNamesList;
};

}  // namespace QL
