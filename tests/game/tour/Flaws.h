#pragma once

#include <string>
#include <vector>

/// What a program can see to be wrong with the screen as it is now, a sentence each: a text that is raw, too
/// small or too long for its place, a substitute picture, a button too small for a finger or outside the safe
/// area.
std::vector<std::string> FindFlaws();
