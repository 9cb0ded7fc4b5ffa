#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "game/core/rewards/RewardInfoProvider.h"
#include "game/core/rewards/RewardsControllerState.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/StateController.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class GameState;
class OrvantaContext;
struct RewardItem;
struct RewardsControllerState;

/// A reward has reached the player.
struct RewardCollected {
    std::vector<std::shared_ptr<RewardItem>> Items;
};

/// Everything that the player earns waits here, in the save, until a screen collects it. A reward leaves the
/// queue in the same save in which it reaches the player, so that it is neither lost nor given twice,
/// whenever the program ends.
class RewardsController : public StateController<RewardsControllerState> {
public:
    RewardsController(GameState& owner, OrvantaContext& context);
    ~RewardsController() override;

    /// Saves at once. An empty list is no reward.
    void AddPendingRewards(const std::vector<RewardItemInfo>& rewardInfos, const std::string& source,
                           RewardsTrack track = RewardsTrack::General);
    bool HasPendingRewards(RewardsTrack track = RewardsTrack::General) const;
    std::vector<PendingReward>& GetRewardsTrack(RewardsTrack track) const;
    /// All that waits, summed up.
    std::vector<RewardItemInfo> GetAllPendingRewardInfos(RewardsTrack track = RewardsTrack::General) const;
    std::vector<std::shared_ptr<RewardItem>> GetAllPendingRewards(
        RewardsTrack track = RewardsTrack::General) const;
    /// What cannot be given is logged and dropped. What is queued meanwhile waits for the next time.
    void CollectAllPendingRewards(RewardsTrack track = RewardsTrack::General);

    void Init() override { TryRefreshConfig(); }
    void PostInit() override;
    void TryRefreshConfig() override { RewardInfoProvider.TryLoadConfig(); }

    Rerorod::RewardInfoProvider RewardInfoProvider;
    /// The template with the pictures of rewards; empty until its bundle is there.
    Engine::Ref<Engine::SceneObject> RewardAssetsHolder;

private:
    Engine::Task<> LoadAssets();

    BundleDownloadManager _bundles;
};

}  // namespace Rerorod
