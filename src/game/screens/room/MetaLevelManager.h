#pragma once

#include <memory>
#include <string>

#include "game/screens/scene/BaseLevelManager.h"

namespace Rerorod {

class CommonWindowsHelper;
struct LevelId;

/// The level that the main screen stands before. Entering the room opens the boosters that are due, and
/// counts as the beginning of that level's episode.
class MetaLevelManager : public BaseLevelManager {
public:
    MetaLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, const LevelId& currentLevelId);

    const std::string RestaurantName;
};

}  // namespace Rerorod
