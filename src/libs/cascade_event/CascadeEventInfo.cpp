#include "libs/cascade_event/CascadeEventInfo.h"

#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace QL {

DESCRIBE(BaseCascadeEventStageInfo, "QL.CascadeEvent.Configs.BaseCascadeEventStageInfo") {
    type.member("RewardId", &BaseCascadeEventStageInfo::RewardId).config("reward_id");
    type.member("RequiredItems", &BaseCascadeEventStageInfo::RequiredItems).config("required_items");
}

DESCRIBE(CascadeEventSubStageInfo, "QL.CascadeEvent.Configs.CascadeEventSubStageInfo") {
    type.base<BaseCascadeEventStageInfo>();
}

DESCRIBE(CascadeEventStageInfo, "QL.CascadeEvent.Configs.CascadeEventStageInfo") {
    type.base<BaseCascadeEventStageInfo>();
    type.member("SubStageInfos", &CascadeEventStageInfo::SubStageInfos).config("sub_stage");
}

DESCRIBE(CascadeEventInfo, "QL.CascadeEvent.Configs.CascadeEventInfo") {
    type.member("Id", &CascadeEventInfo::Id).config("id");
    type.member("ViewId", &CascadeEventInfo::ViewId).config("view_id");
    type.member("StartTime", &CascadeEventInfo::StartTime).config("start_time");
    type.member("EndTime", &CascadeEventInfo::EndTime).config("end_time");
    type.member("MinLevel", &CascadeEventInfo::MinLevel).config("min_level");
    type.member("StageInfos", &CascadeEventInfo::StageInfos).config("stage", {.parent = "stages"});
}

DESCRIBE(CascadeEventRootInfo, "QL.CascadeEvent.Configs.CascadeEventRootInfo") {
    type.member("EventInfos", &CascadeEventRootInfo::EventInfos).config("event");
}

void CascadeEventStageInfo::OnAfterParsing() {
    const size_t removed = std::erase_if(SubStageInfos, [this](const CascadeEventSubStageInfo& subStage) {
        return subStage.RequiredItems > RequiredItems;
    });
    if (removed > 0) {
        Log::TraceErrorFormat(LogTag::Configs,
                              "CascadeEventStageInfo.OnAfterParsing: Extra SubStageInfos removed. Count: {0}",
                              removed);
    }
}

}  // namespace QL
