#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"

namespace Rerorod {

/// What boosters are called and how they are explained, in the player's language.
struct BoosterTextGetter {
    static std::string GetName(BoosterType type);
    static std::string GetDescription(BoosterType type);
    /// "Lvl 12"
    static std::string GetShortUnlockLevelText(int32_t levelIndex);
    static std::string GetUnlockText(int32_t unlockLevel);
    /// The longer explanation, which names the booster's strength.
    static std::string GetBoosterDescription(BoosterType type, int32_t valueInText);
    /// That explanation, or when the booster opens while it is locked.
    static std::string GetText(BoosterType type, float valueInText);
};

}  // namespace Rerorod
