#pragma once

#include <vector>

#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// When a booster can be had and what it costs. Who runs out of it in the middle of a level is offered
/// another pack, at another price: the moment of need.
struct BoosterInfo {
    BoosterType Type{};
    int32_t OpenLevel = 0;  // counted from 0
    int32_t PackCount = 3;
    int32_t BoosterPrice = 10;
    int32_t InitialAmount = 0;
    int32_t MomentOfNeedPrice = 0;  // 0: the usual price
    int32_t MomentOfNeedPackCount = 1;

    /// A pack of none sells one.
    void OnAfterParsing();
    int32_t GetPackCount(bool isMomentOfNeed) const {
        return isMomentOfNeed ? MomentOfNeedPackCount : PackCount;
    }
};

struct BoostersInfo {
    std::vector<BoosterInfo> BoosterInfos;
    int32_t FreePostLevelBoostersCount = 0;
};

}  // namespace Rerorod
