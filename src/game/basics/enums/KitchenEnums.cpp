/*
 * Describes the enumerations of kitchens, visitors and upgrades to the runtime, so that their
 * values can be handled by name. A value added to a declaration has to be added to its list here
 * as well, in the same spelling.
 */
#include "game/basics/enums/KitchenEnums.h"

#include "runtime/Describe.h"

namespace Rerorod {

// Free comes first as in the declaration, though its number is -1; a place in this list is
// therefore not the value's number.
DESCRIBE_ENUM(RerorodState, "Rerorod.Kitchen.PlaceFry.RerorodState", Free, Raw, Ready, Burnt)
DESCRIBE_ENUM(TimerType, "Rerorod.Kitchen.Models.TimerType", Regular, Burning)
DESCRIBE_ENUM(ProviderAnimationType, "Rerorod.Kitchen.Views.ProviderAnimationType", None, Punch, Custom)
DESCRIBE_ENUM(VisitorEmotionType, "Rerorod.Kitchen.Visitor.VisitorEmotionType", idle, happy, wait, angry)
DESCRIBE_ENUM(UpgradesGroup, "Rerorod.Manager.Common.UpgradesGroup", None, Recommended, Money, Time)
DESCRIBE_ENUM(UpgradeDialogEventType, "Rerorod.Common.Enum.UpgradeDialogEventType", RecommendedTabClick,
              MoneyTabClick, TimeTabClick, PuzzleTabClick, LockUpgradeItemClick, DeliveredUpgradeItemClick,
              NotMaxMoneyUpgradeItemClick, NotMaxTimeUpgradeItemClick, MaxUpgradeItemClick, CompleteUpgrade,
              CompleteUpgradeMachine, MaxUpgradeMachine, MaxUpgradeFood, OpenFirstPuzzleChunk,
              OpenPenultimatePuzzleChunk, UpgradeAllFoods, UpgradeAllMachines, UpgradeAll,
              ConcreteUpgradeItemClick, PuzzleComplete, Unknown)

}  // namespace Rerorod
