#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "support/Player.h"

/// A player in the middle of a level that the test has written itself, with all boosters unlocked and no ads
/// in the way.
struct Puzzler : Player {
    struct Options {
        /// Enough for mistakes to count.
        int Wins = 8;
        std::vector<Rerorod::BoosterType> Boosters = {};
        /// Otherwise the player knows all lessons but those of the first level.
        bool NeedsLessons = false;
        bool HasAds = false;
        std::vector<std::string> Arguments = {};
    };

    /// Every level of the game is this `<level>`; the kind is told from it.
    Puzzler(const std::string& level, const Options& options);
    explicit Puzzler(const std::string& level) : Puzzler(level, Options()) {}

    /// Starts the next level at once, wherever the player is.
    static void Enter(Player& player, const std::vector<Rerorod::BoosterType>& boosters = {});
    static bool IsLevelActive();
    static int Clues();
};

/// Wins levels that ship, by taps: the first, the given one, a few between, the last, and the first of a
/// prestige round; with ORVANTA_ALL_LEVELS=1 in the environment every one. `look` is called in each.
void PlayShippedLevels(Player& player, int longest, const std::function<void()>& look);

std::string PhraseLevelXml(const std::string& solution, const std::string& crypted,
                           const std::string& hint = {});
