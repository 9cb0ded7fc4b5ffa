#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "game/basics/enums/LevelEnums.h"

namespace Rerorod {

/// Names a kitchen: the group that a level belongs to. The game has "Rido" for the regular levels and "Words"
/// for the prestige rounds.
struct KitchenId {
    std::string KitchenName;

    bool IsValid() const { return !KitchenName.empty(); }
    bool operator==(const KitchenId&) const = default;
    /// The name, or "Unknown".
    std::string ToString() const;
};

/// Names one level: its kitchen, its index there, counted from 0, and how it is played. A phrase and a
/// crossword of the same kitchen and index are different levels. A default one is empty and not valid.
struct LevelId {
    Rerorod::KitchenId KitchenId;
    int32_t LevelIndex = 0;
    LevelHandlerType LevelType = LevelHandlerType::Regular;

    bool IsValid() const { return KitchenId.IsValid() && LevelIndex >= 0; }
    bool IsRegular() const;
    bool IsPrestige() const;
    /// The key of the level's kitchen in configs and analytics; empty when the id is not valid.
    std::string RestaurantName() const;
    bool operator==(const LevelId&) const = default;

    /// IsValid(), on demand with a line in the log.
    static bool CheckLevelValid(const LevelId& levelId, bool logError);

    /// "Rido,5" or "Words,3,Prestige", as configs, saves and logs hold it; "Unknown" when it is not valid.
    /// Regular phrases and crosswords share one form, which reads back as a phrase.
    std::string ToString() const;
    /// Never fails: what is unreadable is taken as index 0 and as a regular phrase.
    static LevelId TryParse(std::string_view text);
    /// "Scene 6"
    std::string ToStartLevelString() const;
};

}  // namespace Rerorod

template <>
struct std::hash<Rerorod::KitchenId> {
    size_t operator()(const Rerorod::KitchenId& id) const { return std::hash<std::string>()(id.KitchenName); }
};
template <>
struct std::hash<Rerorod::LevelId> {
    size_t operator()(const Rerorod::LevelId& id) const {
        const auto index = static_cast<uint32_t>(id.LevelIndex);
        return std::hash<Rerorod::KitchenId>()(id.KitchenId) + index * 4 +
               static_cast<uint32_t>(id.LevelType);
    }
};
