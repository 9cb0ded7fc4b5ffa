#pragma once

#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "ql/json/JsonValue.h"

namespace Quenlor {
class IAdSystem;
}

namespace Rerorod {

/// Gets the game its ads from the maker's own ad system, one at a time: who asks while one is shown is
/// refused. It has no banners.
class AdSystemAdvertisementProvider : public InHouseAdProvider {
public:
    explicit AdSystemAdvertisementProvider(std::shared_ptr<Quenlor::IAdSystem> adSystem)
        : _adSystem(std::move(adSystem)) {}

    Engine::Task<> Init() override;
    bool IsInitialized() const override { return _isInitialized; }
    void Destroy() override;

    bool CanShowAd(AdType adType, const std::string& placementName) override;
    bool ShouldShowNextAd(AdType adType) override;
    void LoadInterstitial() override;
    void ShowAd(AdType adType, FinishAction onFinish, const std::string& source,
                const RewardItems& rewardItems) override;

    /// What the ad system's report of a rewarded video says of its reward.
    static QL::JsonValue::Object CreateRewardAdEventProperties(const RewardItems& rewardItems);

private:
    struct Request {
        std::string Placement;
        AdType Type;
        FinishAction OnFinish;
    };

    bool TryShow(AdType adType, const std::string& source, const RewardItems& rewardItems);
    void OnAdFinished(bool success);

    const std::shared_ptr<Quenlor::IAdSystem> _adSystem;
    std::optional<Request> _current;
    bool _isInitialized = false;
};

}  // namespace Rerorod
