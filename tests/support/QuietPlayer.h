#pragma once

#include "support/Player.h"

/// A player on the main screen, so early in the game that no lesson and no offer gets in a test's way.
struct QuietPlayer : Player {
    explicit QuietPlayer(Launch launch = {}, Progress progress = Progress::AfterWins(2))
        : Player(std::move(progress), std::move(launch)) {
        Wait(1);
    }
};
