#pragma once

#include <functional>
#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
struct CurrencyChanged;
struct PurchaseInfo;

/// Shows a sale's price in coins, and whether the player has so many.
class SaleHardButton : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::Text> PriceText;
    std::string EnoughMaterial;
    std::string NotEnoughMaterial;

    void Init(const PurchaseInfo& sale, std::function<void(int32_t price)> onButtonClicked);
    bool IsActive() const;

private:
    void OnCurrencyChanged(const CurrencyChanged& event);
    void UpdateView();

    int32_t _price = 0;
};

}  // namespace Rerorod
