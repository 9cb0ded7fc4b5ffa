#pragma once

#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/screens/room/BaseMetaComponent.h"

namespace Rerorod {

class ButtonWrapper;
class MetaWindowsHelper;

/// The chest on the main screen that a video opens. Once its placement has no more to offer, it stays away
/// until the main screen is built again.
class SponsorAdView : public BaseMetaComponent {
public:
    static constexpr AdPlacementType SponsorChestAd = AdPlacementType::SponsorChest;

    Engine::Ref<ButtonWrapper> Button;

    void Init(StartStarter& starter) override;
    void RefreshView();
    void DeInit();

    static bool CanShowAd();
    static QL::TimeDelta RemainTime();

    void OnDestroy() override { DeInit(); }

private:
    void ShowPreview();

    std::vector<RewardItemInfo> _reward;
    std::shared_ptr<MetaWindowsHelper> _windowsHelper;
};

}  // namespace Rerorod
