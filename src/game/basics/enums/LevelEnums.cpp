/*
 * Describes the enumerations of levels, episodes and the accuracy game to the runtime.
 * AccuracyGamePosition and SkillCheckPosition list the same three names, and their type names tell
 * them apart.
 */
#include "game/basics/enums/LevelEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// Lists take the values as they are spelled in code, so nonLimit and money keep their small first
// letters. The quoted type name is separate text and does not follow a renamed C++ type.
DESCRIBE_ENUM(LevelHandlerType, "Rerorod.Common.LevelHandlerType", Regular, Prestige, CrosswordRegular,
              CrosswordPrestige)
DESCRIBE_ENUM(LevelLimitType, "Rerorod.Common.LevelLimitType", nonLimit, Unknown)
DESCRIBE_ENUM(LevelTarget, "Rerorod.Common.LevelTarget", money, like, dish, Unknown)
DESCRIBE_ENUM(LevelType, "Rerorod.Common.LevelType", Time, Visitors, TimeAndVisitors, Unknown)
DESCRIBE_ENUM(DifficultyGrade, "Rerorod.Common.DifficultyGrade", Normal, Hard, SuperHard)
DESCRIBE_ENUM(CrosswordsRidoDirection, "Rerorod.Common.Enum.CrosswordsRidoDirection", Vertical, Horizontal)
DESCRIBE_ENUM(EpisodeStatus, "Rerorod.Core.Controller.EpisodeStatus", Unknown, Locked, Available, Completed,
              Active)
DESCRIBE_ENUM(AccuracyGamePosition, "Rerorod.Common.AccuracyGamePosition", Max, Average, Lateral)
DESCRIBE_ENUM(AccuracyGameVisualType, "Rerorod.KelvaroConfigs.Config.Common.Enums.AccuracyGameVisualType",
              Mult, Percent, Coin, ButtonOnly)
DESCRIBE_ENUM(SkillCheckPosition, "Rerorod.Common.Enum.SkillCheckPosition", Max, Average, Lateral)

}  // namespace Rerorod
