#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/basics/enums/RewardEnums.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/core/state/StateController.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedSet.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class TimeController;
struct BoosterRecommendation;
struct BoostersControllerState;
struct BoostersRecommendationsConfig;
struct EndlessBoosterState;
struct LevelFinished;

/// The player's boosters: which are unlocked, how many there are of each, and which are endless, that is,
/// free to use for a time. An endless booster is pending until the player knows what it does; then its time
/// runs, also while the game is closed. Using boosters in a level is the matter of the scene's
/// BoosterManager.
class BoostersController : public StateController<BoostersControllerState> {
public:
    BoostersController(GameState& owner, TimeController& timeController, QL::IConfigsLoader& configsLoader);
    ~BoostersController() override;

    /// They count as owned until the next replay has used them. Not saved.
    Runtime::OrderedSet<BoosterType> NextReplayFreeBoosters;

    // In the order of the config
    std::vector<BoosterInfo> BoosterInfos() const;
    std::vector<BoosterType> GetBoosterTypes() const;
    std::optional<BoosterInfo> GetBoosterInfo(BoosterType type) const;
    int32_t GetSingleBoosterPrice(BoosterType type) const;
    std::vector<BoosterRecommendation> GetRecommendationTable(bool forStartLevel) const;

    bool IsBoosterUnlocked(BoosterType type) const;
    /// Unlocks those that the player has come far enough for, each with its first gift.
    void UpdateUnlocks();

    int32_t GetBoosterAmount(BoosterType type) const;
    bool HasBooster(BoosterType type) const;
    void AddBoosters(BoosterType type, int32_t amount, const std::string& source);
    bool TrySpendBoosterParts(BoosterType type);
    void SetBoosterPartsAmount(BoosterType type, int32_t amount, const std::string& reason);
    void TrackSoftPurchase(int32_t soft);
    int32_t UsedPostLevelBoosters() const;
    void SetUsedPostLevelBoosters(int32_t count);

    /// Gifts of tutorials that are not spent yet. Each is given once until then.
    const Runtime::OrderedSet<BoosterType>& PreLevelTutorialBoosters() const;
    void AddBoostersForTutorial(BoosterType type);
    void RemoveTutorialRecord(BoosterType type);

    /// Adds to the time that runs, or else to the one that is pending.
    void AddEndlessBooster(BoosterType type, Runtime::TimeSpan duration, bool isActive);
    /// Lets a pending time run from now, or from the end of the one that still runs.
    void UpdateEndlessUnlocks(BoosterType type);
    void CompleteEndlessBooster(BoosterType type);
    /// True also past the booster's end, until it is completed.
    bool IsEndlessBoosterActive(BoosterType type) const;
    bool IsEndlessBoosterPending(BoosterType type) const;
    const EndlessBoosterState* GetEndlessBoosterState(BoosterType type) const;
    Runtime::DateTime GetEndlessBoosterEndTime(BoosterType type) const;
    Runtime::TimeSpan GetEndlessBoosterPendingTime(BoosterType type) const;

    void Cheat_UnlockAllBoosters();
    void LooseAllBoosters();

    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;

private:
    void OnLevelFinished(const LevelFinished& event);
    bool TryUnlock(const BoosterInfo& info);

    TimeController& _timeController;
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const BoostersRecommendationsConfig> _recommendations;
};

}  // namespace Rerorod
