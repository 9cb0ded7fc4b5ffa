#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// One thing that the player is given: 50 coins, a booster, two hours of endless lives. Levels, shop packs,
/// events, ads and the saved rewards that still wait for the player all list them. The name says which
/// booster or currency is meant. What lasts for a time tells it in its duration, and its value is then the
/// minutes; a config may give either.
struct RewardItemInfo {
    std::string Name;
    RewardItemType Type = RewardItemType::Unknown;
    int32_t Value = 0;
    QL::TimeDelta Duration;

    void OnAfterParsing();

    /// The same thing, whatever the amount.
    bool IsEqualType(const RewardItemInfo& other) const { return Name == other.Name && Type == other.Type; }
    /// Adds the amount of a reward of the same kind; another kind is logged and changes nothing.
    void Append(const RewardItemInfo& other);
    void Multiply(int32_t multiplier);
    /// Fractions of the value are dropped.
    void Multiply(float multiplier);
};

}  // namespace Rerorod
