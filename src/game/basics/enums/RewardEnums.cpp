/*
 * Describes the enums of currencies, boosters, rewards and conditions to the runtime by type name
 * and enumerator names.
 */
#include "game/basics/enums/RewardEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// The list has no numbers: Soft is 1 and Unknown is -1, as the header sets them.
DESCRIBE_ENUM(CurrencyType, "Rerorod.Common.Enum.CurrencyType", Soft, Prestige, Unknown)
DESCRIBE_ENUM(BoosterType, "Rerorod.Common.Enum.BoosterType", CandleLight, AdditionalReward, BookWorm,
              ClueBonus, LetterClue, None)
DESCRIBE_ENUM(RewardItemType, "Rerorod.Core.Config.RewardItemType", Unknown, Booster, Currency, Energy,
              EndlessEnergy, NoAds, EndlessBooster, CascadeEvent, Tournament)
DESCRIBE_ENUM(ConditionType, "Rerorod.Common.Enum.ConditionType", Greater, GreaterEquals, Equal, LessEquals,
              Less, Interval, None)

}  // namespace Rerorod
