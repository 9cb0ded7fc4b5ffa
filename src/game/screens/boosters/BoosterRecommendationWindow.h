#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/windows/BaseWindow.h"
#include "game/screens/boosters/BoosterBlock.h"
#include "game/screens/boosters/BoosterRecommendationView.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class AdButton;
class ButtonWrapper;

/// Suggests boosters for the next try at a lost level: those that the player has, or else some to buy.
/// Whoever has failed often enough may watch an ad for them.
/// No flow opens it: boosters for the next try are chosen beside the main screen's NextLevelButton.
class BoosterRecommendationWindow : public BaseWindow {
public:
    Engine::Ref<Engine::Text> Description;
    Engine::Ref<Rerorod::AdButton> AdButton;
    Engine::Ref<ButtonWrapper> ActivateBoosterButton;
    std::vector<Engine::Ref<BoosterBlock>> Blocks;
    std::vector<BoosterSprite> Sprites;

    void Init();
    void DeInit() override;
    static std::vector<BoosterType> GetBoostersToShow();
    void OnBoosterActivationClicked();
    void OnAdEnded(bool success);

private:
    void SetupBlock();
    void SetupAdButton();
    /// The first recommended booster that the player lacks; None when there is none.
    BoosterType FirstMissingBooster() const;

    std::vector<BoosterType> _boosters;
    Engine::Ref<BoosterBlock> _block;
};

}  // namespace Rerorod
