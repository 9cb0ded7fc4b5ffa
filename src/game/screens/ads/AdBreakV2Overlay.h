#pragma once

#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/screens/ads/BaseAdBreakOverlay.h"

namespace Rerorod {

class AdBreakV2RewardItemView;
class ButtonWrapper;

/// Offers a reward, drawn once for the level, and stays until the player claims it with a video.
class AdBreakV2Overlay : public BaseAdBreakOverlay {
public:
    Engine::Ref<AdBreakV2RewardItemView> RewardItemView;
    Engine::Ref<ButtonWrapper> RewardButton;

    void Init(LevelStarter& starter) override;
    int32_t Priority() const override { return 2; }
    /// Never without a reward.
    bool TryShow() override { return !_reward.empty() && BaseAdBreakOverlay::TryShow(); }

private:
    AdPlacementType Placement() const override { return AdPlacementType::RewardedAdBreak; }
    void OnClaimButtonClicked() { ShowAd(); }
    void OnWatched() override;

    std::vector<RewardItemInfo> _reward;
};

}  // namespace Rerorod
