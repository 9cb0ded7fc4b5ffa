/*
 * Keeps two lists in the saved state: promos whose reward waits and promos whose reward was
 * collected. A promo enters the first when it ends with a reward and moves to the second through
 * ApplyReward. Changes made here are saved at once.
 */
#include "libs/cross_promo/CrossPromoRewardManager.h"

#include <algorithm>

#include "libs/cross_promo/CrossPromoSystemState.h"

namespace QL {

void CrossPromoRewardManager::AddToPendingRewards(const std::string& promoId) {
    _settings.Log(
        "Quenlor.CrossPromoRewardManager.AddToPendingRewards: promo {0} reward added to pending rewards",
        promoId);
    // A promo waits at most once; a repeated call changes and saves nothing.
    if (HasPromoInRewardsQueue(promoId)) return;
    _stateManager.State.PendingRewardPromoIds.push_back(promoId);
    _stateManager.SaveState();
}

const std::vector<std::string>& CrossPromoRewardManager::PromoIds() {
    std::vector<std::string>& ids = _stateManager.State.PendingRewardPromoIds;
    const auto hasLeft = [this](const std::string& id) { return !_promos.HasPromoInfo(id); };
    // With a, b and c waiting and only a and c in the config, b is removed. Saving only after a
    // removal keeps this getter, which is called often, from writing each time.
    if (_promos.HasConfig() && std::erase_if(ids, hasLeft) > 0) _stateManager.SaveState();
    return ids;
}

std::string CrossPromoRewardManager::GetPendingRewardPromoId() {
    _settings.Log(
        "Quenlor.CrossPromoRewardManager.GetPendingRewardPromoId: Trying to get rewards. Total pending "
        "rewards: {0}",
        PromoIds().size());
    // New rewards are added at the back, so the front is the one that has waited longest.
    return HasPendingRewards() ? PromoIds().front() : std::string();
}

void CrossPromoRewardManager::ApplyReward(const std::string& promoId) {
    // The history keeps the promo from being offered again, since CrossPromoSystem checks it
    // before showing one.
    _stateManager.State.RewardedPromoHistory.push_back(promoId);
    std::erase(_stateManager.State.PendingRewardPromoIds, promoId);
    _stateManager.SaveState();
}

bool CrossPromoRewardManager::HasPromoInRewardsQueue(const std::string& promoId) const {
    return std::ranges::count(_stateManager.State.PendingRewardPromoIds, promoId) > 0;
}

bool CrossPromoRewardManager::WasPromoRewardedPreviously(const std::string& promoId) const {
    return std::ranges::count(_stateManager.State.RewardedPromoHistory, promoId) > 0;
}

}  // namespace QL
