#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Engine {
class Image;
}

namespace Rerorod {

class ButtonWrapper;
class CrossPromoBoostersView;

/// Invites the player to another of our games, and shows what following the invitation earns.
class CrossPromoWindow : public BaseWindow {
public:
    Engine::Ref<Engine::Image> PromoImage;
    Engine::Ref<ButtonWrapper> StartPromoButton;
    /// For coins together with boosters.
    Engine::Ref<CrossPromoBoostersView> BigTemplate;
    Engine::Ref<CrossPromoBoostersView> SmallTemplate;

    /// The source tells analytics why it opened.
    void Init(const std::string& source);
    void DeInit() override;

private:
    void ShowReward();
    void StartPromo();

    std::string _promoId;
    std::string _promoProject;
};

}  // namespace Rerorod
