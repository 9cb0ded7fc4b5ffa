#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/BaseConfig.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// A rule that recommends boosters for a level, if it is hard enough and the player has, or has not, certain
/// boosters already. The document lists them between blanks: "BookWorm !ClueBonus" asks for the first and
/// against the second. Both lists must be there.
struct BoosterRecommendation {
    std::string RequiredBoostersStatesRaw;
    int32_t MinDifficulty = 0;
    int32_t MaxDifficulty = 0;
    bool OnlyOnLevelFail = false;
    std::string RecommendedBoosterRaw;

    Runtime::OrderedMap<BoosterType, bool> RequiredBoostersStates;
    std::vector<BoosterType> RecommendedBoosters;

    /// Throws an ArgumentException when a list is missing or requires a booster twice.
    void OnAfterParsing();
};

struct BoosterRecommendationsGroups {
    std::vector<BoosterRecommendation> StartLevelWindowRecommendationInfo;
    std::vector<BoosterRecommendation> LoseLevelBoosterWindowRecommendationInfo;
};

/// Which boosters the windows before a level and after a lost one recommend: the first rule that applies
/// decides.
struct BoostersRecommendationsConfig : BaseConfig {
    BoosterRecommendationsGroups BoostersRecommendationGroups;
};

}  // namespace Rerorod
