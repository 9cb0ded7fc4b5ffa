#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/objects/Ref.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class BuyButtonWrapper;
class LoadingAnim;
struct PurchaseInfo;
struct PurchaseStarted;
struct PurchaseStateUpdated;
struct UpdateShopView;

/// A window that sells one thing. It shows that a payment is on its way, and closes when it has ended. New
/// configs change what it says, but not while a payment is open.
class BasePurchasesPackWindow : public BaseWindow {
public:
    Engine::Ref<Rerorod::LoadingAnim> LoadingAnim;
    Engine::Ref<Rerorod::BuyButtonWrapper> BuyButtonWrapper;

    virtual Rerorod::PlacementType PlacementType() const = 0;
    void DeInit() override;

    void OnFrame() override;

protected:
    using CustomAction = std::function<void(const PurchaseStateUpdated& result)>;

    /// `closeOnPurchase`: also when another product is bought. An action takes the place of the window that
    /// tells the result.
    void BaseInit(const std::string& productName, bool closeOnPurchase = true,
                  CustomAction customAction = {});
    /// The product as it is sold now. False when it cannot be shown any more.
    virtual bool TryShowProduct(const std::shared_ptr<const PurchaseInfo>& product) = 0;

private:
    void OnPurchaseStarted(const PurchaseStarted&);
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
    void OnUpdateShopView(const UpdateShopView&) { _isStale = true; }
    void HideWindowsAbove() const;
    void OnPurchaseCompleted(const PurchaseStateUpdated& event);

    std::string _productName;
    bool _closeOnPurchaseComplete = true;
    bool _isStale = false;
    CustomAction _customAction;
};

}  // namespace Rerorod
