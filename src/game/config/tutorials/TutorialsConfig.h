#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/config/BaseConfig.h"

namespace Rerorod {

/// Names a tutorial that must have been shown before another one.
struct RequirementTutorialInfo {
    std::string Name;
    std::string Restaurant;
};

/// Names a tutorial after which another one is no longer shown.
struct ProhibitionTutorialInfo {
    std::string Name;
    std::string Restaurant;
};

/// When a tutorial may start: in which scene, after and not after which others, and in which levels. The
/// document writes the levels as "7" (only that one), "3-12" or "20+".
struct TutorialInfo : RequirementTutorialInfo {
    Rerorod::TutorialSceneType TutorialSceneType = Rerorod::TutorialSceneType::All;
    std::vector<RequirementTutorialInfo> RequirementTutorials;
    std::vector<ProhibitionTutorialInfo> ProhibitedIfPlayed;
    std::string Level;
    int32_t FromLevel = -1;  // below 0: no bound
    int32_t ToLevel = -1;

    /// Unreadable levels are logged; the bounds stay as far as they were read.
    void OnAfterParsing();
};

/// Boosters that the player is given when a tutorial ends.
struct TutorialBoosterInfo {
    Rerorod::BoosterType BoosterType{};
    int32_t Amount = 0;
};

/// All tutorials, and a switch that turns them off.
struct TutorialsConfig : BaseConfig {
    bool Enabled = true;
    std::vector<TutorialBoosterInfo> BoostersToAddAfterTutorial;
    std::vector<TutorialInfo> Tutorials;
};

}  // namespace Rerorod
