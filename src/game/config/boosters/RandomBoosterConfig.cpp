/*
 * Ties the limits on random boosters for ads to the document, with one list for ordinary levels
 * and one for prestige levels, both made of the same level entries.
 */
#include "game/config/boosters/RandomBoosterConfig.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RandomBoosterLevelInfo, "Rerorod.Core.Config.RandomBooster.RandomBoosterLevelInfo") {
    type.member("GlobalLevelIndex", &RandomBoosterLevelInfo::GlobalLevelIndex).config("index");
    type.member("MaxAdBoostersAmount", &RandomBoosterLevelInfo::MaxAdBoostersAmount)
        .config("max_ad_boosters");
}

DESCRIBE(PrestigeLevelBoostersInfo, "Rerorod.Core.Config.RandomBooster.PrestigeLevelBoostersInfo") {
    // Has the same "levels" and "level" names as the list in RandomBoosterConfig; the enclosing
    // "prestige_levels" element keeps the two apart.
    type.member("AffectedLevels", &PrestigeLevelBoostersInfo::AffectedLevels)
        .config("level", {.parent = "levels"});
}

DESCRIBE(RandomBoosterConfig, "Rerorod.Core.Config.RandomBooster.RandomBoosterConfig") {
    type.config("root");
    type.member("AffectedLevels", &RandomBoosterConfig::AffectedLevels).config("level", {.parent = "levels"});
    type.member("PrestigeLevelBoostersInfo", &RandomBoosterConfig::PrestigeLevelBoostersInfo)
        .config("prestige_levels");
}

}  // namespace Rerorod
