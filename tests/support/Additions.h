#pragma once

#include <string>

// Whoever adds offers, events or A/B tests to the game need not change its tests: these play with what it had
// from the start. Anything else could open over what a test taps, or change what it counts.

std::string WithoutAdditions(const std::string& config);
/// From the configs that ship.
void WithdrawAdditions();
