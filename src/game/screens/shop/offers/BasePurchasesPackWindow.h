#pragma once

#include <functional>
#include <string>

#include "engine/objects/Ref.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class BuyButtonWrapper;
class LoadingAnim;
struct PurchaseStarted;
struct PurchaseStateUpdated;

/// A window that sells one thing. It shows that a payment is on its way, and closes when it has ended.
class BasePurchasesPackWindow : public BaseWindow {
public:
    Engine::Ref<Rerorod::LoadingAnim> LoadingAnim;
    Engine::Ref<Rerorod::BuyButtonWrapper> BuyButtonWrapper;

    virtual Rerorod::PlacementType PlacementType() const = 0;
    void DeInit() override;

protected:
    using CustomAction = std::function<void(const PurchaseStateUpdated& result)>;

    /// `closeOnPurchase`: also when another product is bought. An action takes the place of the window that
    /// tells the result.
    void BaseInit(const std::string& productName, bool closeOnPurchase = true,
                  CustomAction customAction = {});

private:
    void OnPurchaseStarted(const PurchaseStarted&);
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
    void HideWindowsAbove() const;
    void OnPurchaseCompleted(const PurchaseStateUpdated& event);

    std::string _productName;
    bool _closeOnPurchaseComplete = true;
    CustomAction _customAction;
};

}  // namespace Rerorod
