#pragma once

#include <memory>
#include <vector>

#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

class CommonWindowsHelper;
struct KitchenBalance;
struct LevelInfo;
struct LevelStartParams;
struct UpdateProgress;

/// Knows the level that a scene is about, follows the player's progress to the next one, and passes on the
/// wishes to start, repeat and leave it. The main screen and each kind of level have one of their own.
class BaseLevelManager : public BaseManager {
public:
    void DeInit() override;

    /// Null for crosswords, and for levels beyond the last.
    std::shared_ptr<const LevelInfo> CurrentLevelInfo() const { return GetLevelInfoById(CurrentLevelId); }
    std::shared_ptr<const LevelInfo> GetLevelInfoById(const LevelId& levelId) const;
    /// Null when the level has no kitchen.
    std::shared_ptr<const Rerorod::KitchenBalance> KitchenBalance() const;
    Rerorod::LevelType LevelType() const { return Rerorod::LevelType::Visitors; }

    bool CanStartLevel(const LevelId& level) const;
    virtual void StartLevel(const LevelStartParams& parameters);
    void ReplayLevel(const std::vector<BoosterType>& activeBoosters,
                     const std::vector<BoosterType>& recommendedBoosters);
    void ExitLevel();

    void OnLevelFailed();
    void ShowStartLevelWindowWithRecommendation(BoosterType booster);

    const std::shared_ptr<CommonWindowsHelper> WindowsHelper;
    LevelId CurrentLevelId;

protected:
    BaseLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, LevelId currentLevel);
    ~BaseLevelManager() override;

    virtual void OnUpdateProgress(const UpdateProgress& event);
};

}  // namespace Rerorod
