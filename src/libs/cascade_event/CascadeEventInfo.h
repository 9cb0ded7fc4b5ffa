#pragma once

#include <string>
#include <vector>

#include "ql/docs/TimeDelta.h"

namespace QL {

/// Items that the player has to collect, and the name of the pack that rewards it.
struct BaseCascadeEventStageInfo {
    std::string RewardId;
    int32_t RequiredItems = 0;
};

/// A reward on the way through a stage: its items count from the stage's beginning.
struct CascadeEventSubStageInfo : BaseCascadeEventStageInfo {};

struct CascadeEventStageInfo : BaseCascadeEventStageInfo {
    std::vector<CascadeEventSubStageInfo> SubStageInfos;

    /// Drops the rewards that lie beyond the stage's end.
    void OnAfterParsing();
};

/// An event in which the player collects items, stage by stage. The view names its pictures and its title.
struct CascadeEventInfo {
    std::string Id;
    std::string ViewId;
    Runtime::DateTime StartTime;
    Runtime::DateTime EndTime;
    int32_t MinLevel = 0;
    std::vector<CascadeEventStageInfo> StageInfos;

    TimeDelta GetDuration() const {
        return StartTime < EndTime ? TimeDelta(EndTime - StartTime) : TimeDelta();
    }
};

/// Only a clock that went wrong can have started such an event: it lies more than a day ahead.
inline bool IsFarAhead(Runtime::DateTime startTime, Runtime::DateTime now) {
    return startTime - now > Runtime::TimeSpan(Runtime::TimeSpan::TicksPerDay);
}

/// All such events; the first that may start does.
struct CascadeEventRootInfo {
    std::vector<CascadeEventInfo> EventInfos;
};

}  // namespace QL
