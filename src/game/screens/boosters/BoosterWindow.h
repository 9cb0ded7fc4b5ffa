#pragma once

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class BoosterShopItem;
class CurrencyUI;

/// Sells a pack of one booster. It closes when the player has got some, and leads to the shop when the coins
/// are not enough.
class BoosterWindow : public BaseWindow {
public:
    Engine::Ref<Rerorod::BoosterShopItem> BoosterShopItem;
    Engine::Ref<CurrencyUI> CoinsCounter;
    CurrencyType PriceCurrency = CurrencyType::Soft;

    void InitWindow(BoosterType boosterType, bool momentOfNeed);
    void OnBoosterBuyFinish(BoosterType boosterType, bool isComplete);
    void DeInit() override;

private:
    bool _momentOfNeed = false;
};

}  // namespace Rerorod
