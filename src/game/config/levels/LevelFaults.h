#pragma once

#include <string>
#include <vector>

#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"

namespace Rerorod {

// Levels come from downloads, and one that cannot be won would stop the player for good.

/// Why the level cannot be played to its end; empty when it can.
std::string FindFault(const PhraseItemInfo& phrase);
std::string FindFault(const CrosswordsLevelInfo& level);

/// Removes the levels that cannot be played. Each is logged with its number and its fault.
void DropUnplayableLevels(std::vector<LevelInfo>& levels);
void DropUnplayableLevels(std::vector<CrosswordsLevelInfo>& levels);

}  // namespace Rerorod
