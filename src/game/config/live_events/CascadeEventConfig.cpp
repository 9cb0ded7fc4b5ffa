#include "game/config/live_events/CascadeEventConfig.h"

#include "game/config/ConfigUtils.h"
#include "game/config/live_events/EventTimes.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CascadeEventConfig, "Rerorod.Core.Config.CascadeEvent.CascadeEventConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"main", "rewards"}});
    type.member("CascadeEventEventRootInfo", &CascadeEventConfig::CascadeEventEventRootInfo).config("main");
    type.member("RewardInfos", &CascadeEventConfig::RewardInfos).config("reward_pack", {.parent = "rewards"});
}

DESCRIBE(CascadeEventPatternStageInfo, "Rerorod.Core.Config.CascadeEvent.CascadeEventPatternStageInfo") {
    type.member("Letter", &CascadeEventPatternStageInfo::Letter).config("letter");
}

DESCRIBE(CascadeEventPatternInfo, "Rerorod.Core.Config.CascadeEvent.CascadeEventPatternInfo") {
    type.member("Id", &CascadeEventPatternInfo::Id).config("id");
    type.member("StageInfos", &CascadeEventPatternInfo::StageInfos).config("stage");
}

DESCRIBE(CascadeEventPatternRootInfo, "Rerorod.Core.Config.CascadeEvent.CascadeEventPatternRootInfo") {
    type.member("PatternInfos", &CascadeEventPatternRootInfo::PatternInfos).config("pattern");
}

DESCRIBE(CascadeEventPatternConfig, "Rerorod.Core.Config.CascadeEvent.CascadeEventPatternConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"main"}});
    type.member("CascadeEventPatternRootInfo", &CascadeEventPatternConfig::CascadeEventPatternRootInfo)
        .config("main");
}

void CascadeEventConfig::OnAfterParsing() {
    if (CascadeEventEventRootInfo) CheckEventTimes(CascadeEventEventRootInfo->EventInfos);
    CheckNames(RewardInfos, "CascadeEventConfig: duplicate reward entries found: '{0}'");
}

const RewardPackInfo* CascadeEventConfig::FindRewardPackWithName(std::string_view packName) const {
    return FindByName(RewardInfos, packName);
}

}  // namespace Rerorod
