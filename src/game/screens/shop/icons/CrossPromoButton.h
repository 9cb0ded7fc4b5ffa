#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/room/BaseMetaComponent.h"
#include "game/screens/shop/icons/CrossPromoWatcher.h"
#include "libs/cross_promo/PublicPromoInfo.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class LocaleText;
class StartStarter;

/// Invites to another of our games, or hands out the reward for having tried it.
class CrossPromoButton : public BaseMetaComponent {
public:
    Engine::Ref<Rerorod::CrossPromoWatcher> CrossPromoWatcher;
    Engine::Ref<Engine::Image> PromoImage;
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<LocaleText> RewardText;
    Engine::Ref<Engine::Text> TimerText;

    void Init(StartStarter&) override;
    void OnFrame() override;

private:
    void ApplyState(CrossPromoButtonState state);
    bool TrySetup(bool isReward);
    void OpenPromo();
    void CollectReward();

    CrossPromoButtonState _state = CrossPromoButtonState::Disabled;
    QL::PublicPromoInfo _promoInfo;
};

}  // namespace Rerorod
