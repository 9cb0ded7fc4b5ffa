#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace QL {

/// A name that becomes text in the player's own language: a format, and the ids of the texts that fill it.
struct LeaderboardEntityName {
    using Translator = std::function<std::string(const std::string& id)>;

    std::vector<std::string> NameIdPart;
    std::string BaseFormat;
    std::optional<std::string> Gender;  // "M" or "F"

    /// What is longer than so many 16-bit units is cut and ends in "...".
    std::string GetFullName(const Translator& translateFunc, int32_t maxLength) const;
};

/// A row of a leaderboard.
struct LeaderboardViewInfo {
    LeaderboardEntityName Name;
    int32_t Score = 0;
    bool IsPlayer = false;
};

/// From 0; -1 when no row is the player's.
int32_t FindPlayerIndex(const std::vector<LeaderboardViewInfo>& leaderboard);

}  // namespace QL
