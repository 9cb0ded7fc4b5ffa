#pragma once

#include <string>
#include <vector>

enum class Edition { Production, Qa };

/// Plays the game as the arguments say, or tells what is wrong with them. Gives the program's exit code.
int RunCommandLine(std::vector<std::string> arguments, Edition edition);
