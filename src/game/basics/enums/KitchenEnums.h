/*
 * Holds plain enumerations that count up from 0 except where a number is given.
 */
#pragma once

#include <cstdint>

/// Kitchens, their visitors and upgrades.
namespace Rerorod {

// Raw follows -1 and so is 0, Ready 1 and Burnt 2; a zeroed value means Raw, not Free.
enum class RerorodState : int32_t { Free = -1, Raw, Ready, Burnt };
enum class TimerType : int32_t { Regular, Burning };
enum class ProviderAnimationType : int32_t { None, Punch, Custom };
enum class VisitorEmotionType : int32_t { idle, happy, wait, angry };
enum class UpgradesGroup : int32_t { None, Recommended, Money, Time };
enum class UpgradeDialogEventType : int32_t {
    RecommendedTabClick,
    MoneyTabClick,
    TimeTabClick,
    PuzzleTabClick,
    LockUpgradeItemClick,
    DeliveredUpgradeItemClick,
    NotMaxMoneyUpgradeItemClick,
    NotMaxTimeUpgradeItemClick,
    MaxUpgradeItemClick,
    CompleteUpgrade,
    CompleteUpgradeMachine,
    MaxUpgradeMachine,
    MaxUpgradeFood,
    OpenFirstPuzzleChunk,
    OpenPenultimatePuzzleChunk,
    UpgradeAllFoods,
    UpgradeAllMachines,
    UpgradeAll,
    ConcreteUpgradeItemClick,
    PuzzleComplete,
    // A value placed after this one without a number would become 0 and equal RecommendedTabClick;
    // placed before it, it becomes 20.
    Unknown = -1
};

}  // namespace Rerorod
