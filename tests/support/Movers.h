#pragma once

#include <string>
#include <vector>

#include "support/Player.h"

/// The paths of what changes its look again and again within a few frames, though nobody touches anything.
/// For each change the program draws a frame, and a still screen is what spares a player's battery.
std::vector<std::string> Movers(Player& player);
