#pragma once

#include <functional>
#include <string>

#include "engine/objects/Ref.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ButtonWrapper;

/// Asks before an offer closes that will not come back.
class OneTimeOfferConfirmWindow : public BaseWindow {
public:
    /// Lets the offer go.
    Engine::Ref<ButtonWrapper> CancelButton;
    Engine::Ref<ButtonWrapper> ReturnToSaleButton;

    void Init(const std::string& saleName, std::function<void(bool closeSale)> hideCallback);
    void DeInit() override;

private:
    void Answer(bool closeSale);

    std::function<void(bool closeSale)> _hideCallback;
};

}  // namespace Rerorod
