#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class BoosterAnimationView;
class ButtonWrapper;

/// Recommends one booster after a failed attempt. The player buys it, or chooses it for another try; closing
/// the window loses the level.
/// No flow opens it: boosters for the next try are chosen beside the main screen's NextLevelButton.
class PostLevelBoosterRecommendationWindow : public BaseManagedWindow {
public:
    Engine::Ref<ButtonWrapper> UseButton;
    Engine::Ref<ButtonWrapper> BuyButton;
    Engine::Ref<Rerorod::BoosterAnimationView> BoosterAnimationView;
    /// Seen while the player has none.
    Engine::Ref<Engine::SceneObject> BoosterAmount;

    void InitForBooster(BoosterType type);

protected:
    void InitWindow() override {}
    void DeInitWindow() override;

private:
    void Refresh();
    void ShowBoosterWindow();
    void UseBooster();
    void OnCompleteAnimation();
    void OnHide();

    BoosterType _boosterType = BoosterType::None;
    bool _isChosen = false;
};

}  // namespace Rerorod
