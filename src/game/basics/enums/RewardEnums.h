/*
 * Enumerations for currencies, boosters, kinds of reward and ways to compare a value.
 */
#pragma once

#include <cstdint>

/// What the player owns, wins and pays with.
namespace Rerorod {

enum class CurrencyType : int32_t { Soft = 1, Prestige, Unknown = -1 };
// Starts at 1 and jumps from ClueBonus at 4 to LetterClue at 10.
enum class BoosterType : int32_t {
    CandleLight = 1,
    AdditionalReward,
    BookWorm,
    ClueBonus,
    LetterClue = 10,
    None = -1
};
// The numbers have gaps: EndlessEnergy is 5, EndlessBooster 8 and Tournament 10.
enum class RewardItemType : int32_t {
    Unknown = -1,
    Booster,
    Currency = 2,
    Energy = 4,
    EndlessEnergy,
    NoAds = 7,
    EndlessBooster,
    CascadeEvent,
    Tournament
};
enum class ConditionType : int32_t { Greater, GreaterEquals, Equal, LessEquals, Less, Interval, None = -1 };

}  // namespace Rerorod
