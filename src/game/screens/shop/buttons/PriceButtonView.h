#pragma once

#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class CurrencyAssetView;

/// A price in one of the game's currencies, with its icon.
class PriceButtonView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> PriceText;
    Engine::Ref<CurrencyAssetView> Icon;

    void Init(CurrencyType currencyType, int32_t price);
};

}  // namespace Rerorod
