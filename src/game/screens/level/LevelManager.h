#pragma once

#include <vector>

#include "game/screens/scene/BaseLevelManager.h"

namespace Rerorod {

struct CrosswordsLevelInfo;

/// What the managers of both level scenes share. A won level moves them on to the next one while the result
/// windows are still open, so they remember the one before.
class PlayedLevelManager : public BaseLevelManager {
public:
    /// Empty until a level was won.
    LevelId PreviousLevelId;

protected:
    PlayedLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, const LevelId& currentLevel);
    void OnUpdateProgress(const UpdateProgress& event) override;
};

/// Knows the phrase level that the scene plays, and what a kitchen level would ask about it.
class LevelManager : public PlayedLevelManager {
public:
    LevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, const LevelId& currentLevel);

    std::shared_ptr<const LevelInfo> PreviousLevelInfo() const { return GetLevelInfoById(PreviousLevelId); }

    int32_t VisitorsAmount() const;
    bool IsCurLevelWithTips() const { return TipsEnabledByLevel(); }
    bool TipsEnabledByBooster() const { return false; }
    bool TipsEnabledByLevel() const;
    float VisitorWaitTimeModifier() const { return 1; }
    float BurnTimeModifier() const { return 1; }
    bool IsImprovedDishLogicEnabled() const;
};

/// Knows the crossword that the scene plays. Asked as a BaseLevelManager, it knows no level's config.
class CrosswordsLevelManager : public PlayedLevelManager {
public:
    CrosswordsLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, const LevelId& currentLevel);

    std::shared_ptr<const CrosswordsLevelInfo> GetLevelInfoById(const LevelId& levelId) const;
    std::shared_ptr<const CrosswordsLevelInfo> CurrentLevelInfo() const {
        return GetLevelInfoById(CurrentLevelId);
    }
    std::shared_ptr<const CrosswordsLevelInfo> PreviousLevelInfo() const {
        return GetLevelInfoById(PreviousLevelId);
    }
};

/// Of the level that the scene's manager works on; Normal without one.
DifficultyGrade CurrentLevelDifficulty();

}  // namespace Rerorod
