#pragma once

#include "engine/ui/Text.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ButtonWrapper;
class CounterAnimationProvider;
class LocaleTextWithArguments;

/// Lets the player keep the coins that a lost level has earned, and offers a video that multiplies them. Both
/// wait as pending rewards for the main screen.
/// No flow opens it: only a win pays coins, in the WinWindow.
class LossEarningsWindow : public BaseWindow {
public:
    static constexpr AdPlacementType AdPlacement = AdPlacementType::MultiplicationRewards;

    Engine::Ref<Engine::Text> CoinsText;
    Engine::Ref<ButtonWrapper> AdsButton;
    Engine::Ref<LocaleTextWithArguments> AdsButtonText;
    Engine::Ref<CounterAnimationProvider> CounterAnimation;

    /// With a multiplier of 0 no video is offered.
    void Init(const RewardItemInfo& coinReward, int32_t adMultiplier);

private:
    bool AdsOptionAvailable() const;
    void ShowAdToMultiplyReward();
    void OnAdWatched(bool success);
    void StoreCoins(int32_t count) const;

    RewardItemInfo _coinReward;
    int32_t _adMultiplier = 0;
};

}  // namespace Rerorod
