#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;

/// Shows what the store asks for a purchase, and starts the payment.
class BuyButtonWrapper : public Engine::Component {
public:
    Engine::Ref<Rerorod::ButtonWrapper> ButtonWrapper;
    Engine::Ref<Engine::Text> PriceText;

    void Init(const std::string& purchaseName);
    /// The last click started a payment.
    bool IsPurchaseSucceeded() const { return _isPurchaseSucceeded; }

private:
    void ShowPrice();
    void Purchase();

    std::string _purchaseName;
    bool _isPurchaseSucceeded = false;
};

}  // namespace Rerorod
