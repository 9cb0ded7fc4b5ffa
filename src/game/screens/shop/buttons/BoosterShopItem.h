#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BoosterAmountView;
class BoosterView;
class ButtonWrapper;
class HintView;
class PriceButtonView;
class TextWrapper;

/// Sells a pack of one booster for coins. Those that are used inside a level can also be had for a video, one
/// at a time. What follows a purchase, or a lack of coins, is up to the window.
class BoosterShopItem : public Engine::Component {
public:
    using BuyFinishAction = std::function<void(BoosterType type, bool isComplete)>;

    static constexpr int32_t AdBoosterAmount = 1;

    Engine::Ref<ButtonWrapper> BuyButton;
    Engine::Ref<ButtonWrapper> AdButton;
    Engine::Ref<Engine::SceneObject> AdButtonRoot;
    Engine::Ref<Rerorod::PriceButtonView> PriceButtonView;
    Engine::Ref<Rerorod::BoosterView> BoosterView;
    Engine::Ref<TextWrapper> Header;
    Engine::Ref<TextWrapper> Description;
    Engine::Ref<TextWrapper> BuyBoosterAmount;
    // May be missing
    Engine::Ref<BoosterAmountView> AmountView;
    Engine::Ref<HintView> DescriptionHint;
    Engine::Ref<ButtonWrapper> HintIcon;

    void Init(BoosterType type, BuyFinishAction buyFinishAction, bool momentOfNeed);
    void DeInit();

    void OnFrame() override;

private:
    void SetupAdButton();
    void Buy();
    void WatchAd();
    void Finish(bool isComplete);

    BoosterType _boosterType = BoosterType::None;
    BuyFinishAction _buyFinishAction;
    bool _momentOfNeed = false;
};

}  // namespace Rerorod
