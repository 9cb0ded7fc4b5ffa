#pragma once

#include <string>
#include <vector>

#include "libs/cross_promo/CrossPromoExternalSettings.h"
#include "libs/cross_promo/CrossPromoInfoProvider.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

class CrossPromoStateManager;

/// The rewards that the player has earned by following promos: those that wait, and those that were
/// collected.
class CrossPromoRewardManager {
public:
    CrossPromoRewardManager(const CrossPromoExternalSettings& settings, CrossPromoStateManager& stateManager,
                            const CrossPromoInfoProvider& promos)
        : _settings(settings), _stateManager(stateManager), _promos(promos) {}

    void AddToPendingRewards(const std::string& promoId);
    /// Those that wait. One whose promo has left the config is dropped; before there is a config, none is.
    const std::vector<std::string>& PromoIds();
    bool HasPendingRewards() { return _promos.HasConfig() && !PromoIds().empty(); }
    /// Empty when none waits.
    std::string GetPendingRewardPromoId();
    /// It has been collected.
    void ApplyReward(const std::string& promoId);

    bool HasPromoInRewardsQueue(const std::string& promoId) const;
    bool WasPromoRewardedPreviously(const std::string& promoId) const;

    /// A promo's reward text as the host's own record; a new one when the text is empty or broken.
    template <class T>
    T TryParseReward(const std::string& json) const {
        if (json.empty()) {
            _settings.Log("Quenlor.CrossPromoRewardManager.TryParseReward: Json is empty");
            return {};
        }
        try {
            T reward = ObjectJsonSerializer().ToObject<T>(json);
            _settings.Log("Quenlor.CrossPromoRewardManager.TryParseReward: Json {0} Parsed successfully",
                          json);
            return reward;
        } catch (const std::exception& failure) {
            _settings.LogError(
                "Quenlor.CrossPromoRewardManager.TryParseReward: Can't parse pending reward json: {0}\n{1}",
                json, failure);
            return {};
        }
    }

private:
    const CrossPromoExternalSettings& _settings;
    CrossPromoStateManager& _stateManager;
    const CrossPromoInfoProvider& _promos;
};

}  // namespace QL
