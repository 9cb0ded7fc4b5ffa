#pragma once

#include <optional>

#include "game/core/analytics/records/LevelRecords.h"
#include "game/core/analytics/sub_controllers/BaseAnalyticsSubController.h"
#include "game/events/LevelEvents.h"

namespace Rerorod {

/// Follows the player from level to level: it logs each start and finish with the boosters that were used,
/// tells how far the player has come, and reports milestones to the attribution. A level that is left for
/// another app is logged as suspended, once, for the player may never return; its real finish follows as
/// usual. Rewards and sales are logged here too.
class ProgressAnalyticsSubController : public BaseAnalyticsSubController {
public:
    using BaseAnalyticsSubController::BaseAnalyticsSubController;

    void Init() override;
    /// The properties count the level that is to be played; with the flag, the one that was just won.
    void UpdateUserProperties(bool skipLevelAndChapterProgress);

private:
    struct LevelContext {
        /// From a level's start to its finish.
        std::optional<LevelId> Level = {};
        std::string KitchenConfigName = {};
        Rerorod::UsedBoosters UsedBoosters = {};
        bool AlreadySentPauseOrQuitEvent = false;
    };

    void Refresh() override { UpdateUserProperties(false); }
    void UpdateThemeProperties();
    std::string GetKitchenConfigName() const;
    EventPrestigeInfo GetPrestigeInfo(const LevelId& level, std::optional<int32_t> previousRoundLevel) const;
    /// Nothing for a level that no config has.
    std::optional<std::vector<RewardItemInfo>> GetLevelRewards(const LevelId& level) const;

    void OnLevelStarted(const LevelStarted& start);
    void AddBoosterUse(BoosterType type, bool isPurchased);
    void OnLevelFinished(const LevelFinished& finish);
    bool TryLogFinish(const LevelFinished& finish);
    void ReportMilestones() const;
    void OnPause(bool isPaused);
    void SuspendLevel();
    void OnPrestigeRoundStarted();

    LevelContext _context;
};

}  // namespace Rerorod
