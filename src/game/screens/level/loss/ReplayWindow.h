#pragma once

#include "game/core/ads/AdPlacementType.h"
#include "game/screens/level/loss/PaidChanceWindow.h"

namespace Rerorod {

class ButtonWrapper;
class PriceButtonView;

/// After the third mistake: the player goes on with the same phrase, for coins or a video, or closes the
/// window and loses the level. Each further mistake brings the same offer.
class ReplayWindow : public PaidChanceWindow {
public:
    static constexpr AdPlacementType ReviveAd = AdPlacementType::Revive;

    Engine::Ref<ButtonWrapper> AdReviveButton;
    Engine::Ref<ButtonWrapper> CurrencyReviveButton;
    Engine::Ref<PriceButtonView> PriceView;

    /// Also shows the window.
    void Init();

private:
    static int32_t RevivePrice();
    bool CanRevive() const;
    void OnTapCurrencyReviveButton();
    void OnTapAdReviveButton();
    void Revive();
    void OnHide();

    bool _isRevived = false;
};

}  // namespace Rerorod
