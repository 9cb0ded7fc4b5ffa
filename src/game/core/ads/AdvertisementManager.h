#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/ads/placements/IAdPlacementHandler.h"
#include "game/core/state/BaseManager.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

enum class BoosterType : int32_t;
struct PlacementInfo;

/// Where screens ask for ads. Each scene has its own, which has the next interstitial and the banner loaded
/// when it begins. Asking about a placement that has no name throws a KeyNotFoundException.
class AdvertisementManager : public BaseManager {
public:
    /// Success means that the ad was watched; the caller then gives the reward.
    using CompleteAction = std::function<void(bool success)>;

    AdvertisementManager();
    void Init();
    void DeInit() override;

    /// When it gives true, the action is called once, when the ad is over; else never.
    bool TryShowAd(AdPlacementType type, CompleteAction onComplete = {});
    bool CanShowAd(AdPlacementType type) const;
    bool CanShowAd(AdPlacementType type, AdSkippedReason& reason) const;
    AdStatus GetAdStatus(AdPlacementType type) const;

    /// The placement's rules allow an ad, whether or not one is loaded.
    bool IsPlacementAvailable(AdPlacementType type) const;
    bool IsPlacementCapped(AdPlacementType type) const;
    int32_t GetRemainingAdCount(AdPlacementType type) const;
    QL::TimeDelta GetRemainingCooldown(AdPlacementType type) const;
    QL::TimeDelta GetTimeToNextAd(AdPlacementType type) const;
    int32_t GetAdTotalWatchCount(AdPlacementType type) const;
    bool IsPlacementShownToday(AdPlacementType type) const;
    /// A new draw of what the next ad gives; empty when the placement has no rewards.
    std::vector<RewardItemInfo> GetPlaceReward(AdPlacementType type) const;
    QL::TimeDelta GetAdBreakDelay(AdPlacementType type) const;
    static const std::string& GetPlacementName(AdPlacementType type);
    /// Null when the config does not know it.
    std::shared_ptr<const PlacementInfo> GetPlacementInfo(AdPlacementType type) const;

    template <class T>
    T* GetPlacementHandler() const {
        for (const auto& handler : _placementHandlers) {
            if (T* found = dynamic_cast<T*>(handler.get())) return found;
        }
        ReportMissingHandler(typeid(T));
        return nullptr;
    }

    bool TryRequestAd_Energy(CompleteAction onComplete);
    bool TryRequestAd_SponsorChest(CompleteAction onComplete);

    // A random booster before a level
    bool IsPreLevelAdBoostPlacementAvailable() const;
    std::vector<BoosterType> CurrentPreLevelAdBoost() const;
    bool HasEarnedAllPreLevelAdBoost() const;
    bool TryShowPreLevelAdBoost(CompleteAction onFinish);

    /// The player has sat through an interstitial at the end of a level today.
    bool ShownInterstitialForShopToday() const;
    bool NeedToShowShopByAd() const;

private:
    static void ReportMissingHandler(const std::type_info& type);

    std::vector<std::unique_ptr<IAdPlacementHandler>> _placementHandlers;
};

}  // namespace Rerorod
