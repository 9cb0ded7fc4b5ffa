/*
 * Plain enumerations with a fixed 32-bit base that say how a level is played, limited and judged,
 * and what state an episode is in.
 */
#pragma once

#include <cstdint>

/// How levels are played, judged and announced.
namespace Rerorod {

// The hash of LevelId adds this value to four times the index, so values beyond 3 would collide
// with the next level's.
enum class LevelHandlerType : int32_t { Regular, Prestige, CrosswordRegular, CrosswordPrestige };
enum class LevelLimitType : int32_t { nonLimit = 3, Unknown = -1 };
enum class LevelTarget : int32_t { money, like, dish, Unknown = -1 };
enum class LevelType : int32_t { Time, Visitors, TimeAndVisitors, Unknown = -1 };
enum class DifficultyGrade : int32_t { Normal, Hard, SuperHard };
// Counts from 1, so a zeroed value is neither direction.
enum class CrosswordsRidoDirection : int32_t { Vertical = 1, Horizontal };
enum class EpisodeStatus : int32_t { Unknown, Locked, Available, Completed, Active };
enum class AccuracyGamePosition : int32_t { Max, Average, Lateral };
enum class AccuracyGameVisualType : int32_t { Mult, Percent, Coin, ButtonOnly };
enum class SkillCheckPosition : int32_t { Max, Average, Lateral };

}  // namespace Rerorod
