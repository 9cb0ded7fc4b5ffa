/*
 * Queues rewards by track in the state and hands them out later. An added reward is saved as
 * pending, and the sums show what a track holds without changing it. Collecting empties the track,
 * passes its items to ReceiveReward and fires one RewardCollected per pending reward, not per
 * item. Tracks do not mix, so a reward must be collected from the track it was added to.
 */
#include "game/core/rewards/RewardsController.h"

#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/rewards/ReceiveReward.h"
#include "game/core/state/GameState.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Exception.h"

namespace Rerorod {

// The loader is passed on by reference and must outlive this controller; no config is loaded yet.
RewardsController::RewardsController(GameState& owner, OrvantaContext& context)
    : StateController(owner), RewardInfoProvider(*context.ConfigsLoader) {}
RewardsController::~RewardsController() = default;

void RewardsController::PostInit() {
    // Nobody waits for the bundle, so RewardAssetsHolder may still be unset when others first look
    // at it.
    LoadAssets().Forget();
}

Engine::Task<> RewardsController::LoadAssets() {
    const auto holder = _bundles.LoadAssetFromBundleAsync("rewards", "RewardAssetsHolder");
    RewardAssetsHolder = co_await holder;
}

void RewardsController::AddPendingRewards(const std::vector<RewardItemInfo>& rewardInfos,
                                          const std::string& source, RewardsTrack track) {
    // An empty entry would make HasPendingRewards true with nothing to hand out.
    if (rewardInfos.empty()) return;
    GetRewardsTrack(track).push_back({rewardInfos, source});
    Owner.Save(true);
}

bool RewardsController::HasPendingRewards(RewardsTrack track) const {
    return !GetRewardsTrack(track).empty();
}

std::vector<PendingReward>& RewardsController::GetRewardsTrack(RewardsTrack track) const {
    switch (track) {
        case RewardsTrack::General:
            return _state->PendingRewards;
        case RewardsTrack::AllPurchases:
            return _state->PurchasesRewards;
        case RewardsTrack::BrainCloudCompensations:
            return _state->BrainCloudCompensationRewards;
        case RewardsTrack::LiveEvents:
            return _state->LiveEventRewards;
    }
    throw Runtime::ArgumentOutOfRangeException("There is no such track of rewards");
}

std::vector<RewardItemInfo> RewardsController::GetAllPendingRewardInfos(RewardsTrack track) const {
    std::vector<RewardItemInfo> sum;
    for (const PendingReward& reward : GetRewardsTrack(track))
        sum = SumRewards(std::move(sum), reward.RewardItemInfos);
    return sum;
}

std::vector<std::shared_ptr<RewardItem>> RewardsController::GetAllPendingRewards(RewardsTrack track) const {
    // These items are sums that may span several sources, hence the common source; granting uses
    // the original entries instead.
    return ConvertRewardInfosToRewardItems(GetAllPendingRewardInfos(track), "combined_rewards");
}

/// One bad item must not cost the player the others.
static RewardCollected Grant(const PendingReward& reward) {
    RewardCollected collected;
    for (const RewardItemInfo& info : reward.RewardItemInfos) {
        const std::shared_ptr<RewardItem> item =
            ConvertRewardInfoToRewardItem(std::make_shared<RewardItemInfo>(info));
        if (!item) {
            QL::Log::TraceErrorFormat(RerorodLogTag::Reward,
                                      "Skipped the reward '{0}' of unknown type from '{1}'", info.Name,
                                      reward.Source);
            continue;
        }
        // Must be set before ReceiveReward, which passes it on.
        item->Source = reward.Source;
        try {
            ReceiveReward(*item);
            // Reached after a successful grant, so an item whose controller threw is missing from
            // the event.
            collected.Items.push_back(item);
        } catch (...) {
            QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        }
    }
    return collected;
}

void RewardsController::CollectAllPendingRewards(RewardsTrack track) {
    const UnsaveGroup group = Owner.BeginGroupSave();
    // The track is emptied before the first grant, so rewards that listeners add to it meanwhile
    // land in the fresh list and wait for the next collection, and a nested call does not grant
    // the same ones twice.
    for (const PendingReward& reward : std::exchange(GetRewardsTrack(track), {}))
        QL::EventManager::Fire(Grant(reward));
}

}  // namespace Rerorod
