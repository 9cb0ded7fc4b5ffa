#pragma once

#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class BoostersController;
class OrvantaContext;
class ProgressController;
struct RandomBoosterConfig;
struct RandomBoosterLevelInfo;
struct RandomBoosterState;

/// Before some levels a watched video brings a booster by lot. This decides where that is offered and how
/// often, draws the booster, and keeps what was drawn until a level starts. The video itself is the
/// advertisement manager's matter.
class RandomBoosterController : public StateController<RandomBoosterState> {
public:
    RandomBoosterController(GameState& owner, OrvantaContext& context, ProgressController& progress,
                            BoostersController& boosters);
    ~RandomBoosterController() override;

    /// The boosters that the last start of a level took along.
    std::vector<BoosterType> PreviousAdBoosters;

    /// Counted from 1, among the regular levels or among those of the prestige rounds.
    int32_t CurrentLevelGlobalIndex() const;
    const std::vector<RandomBoosterLevelInfo>& AffectedLevels() const;
    const RandomBoosterLevelInfo* GetRandomBoosterLevelInfo(int32_t globalIndex) const;
    int32_t MaxRandomBoostersOnCurrentLevel() const;
    /// True only for the first try at a level.
    bool IsEnabledRandomBoosterOnCurrentLevel() const;
    /// Whether there is a booster left to draw.
    bool HasNotForceSelectedUnlockedBoosters() const;
    bool SelectedMaxAdBoosters() const;

    /// Prefers those of which the player has none. None when there is nothing to draw.
    BoosterType GetRandomUnlockedPreLevelBooster(
        const std::vector<BoosterType>& notSelectedManuallyBoosters) const;
    void SelectRandomPreLeveLBooster(const std::vector<BoosterType>& notSelectedManuallyBoosters);
    void SelectPreLevelBoosterByAd(BoosterType type);
    const std::vector<BoosterType>& SelectedPreLevelAdBoosters() const;
    bool HasAdBoosterForLevel(BoosterType type) const;
    void ClearAdBoostersSelection();

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

private:
    bool CanBeDrawn(BoosterType type) const;

    OrvantaContext& _context;
    ProgressController& _progress;
    BoostersController& _boosters;
    std::shared_ptr<const RandomBoosterConfig> _config;
};

}  // namespace Rerorod
