/*
 * Declares the buttons by which a sale card gives a sale for ads, for free or for soft currency.
 * The ad view takes a shared pointer because its callback keeps the whole sale, while the
 * callbacks of the other two copy just the name.
 */
#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "game/screens/shop/buttons/BaseSaleAdButton.h"
#include "game/screens/shop/buttons/SaleHardButton.h"

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;
struct PurchaseInfo;

// The ways to have a sale in the shop without money.

class BundleAdButtonView : public BaseSaleAdButton {
public:
    Engine::Ref<LocaleTextDynamic> SingleAdState;
    Engine::Ref<LocaleTextDynamic> MultipleAdState;

    void Init(const std::shared_ptr<const PurchaseInfo>& sale);

private:
    void ShowState(const PurchaseInfo& sale, int32_t remaining) override;
};

class BundleFreeButtonView : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> Button;

    void Init(const PurchaseInfo& sale);
};

class BundleHardButtonView : public SaleHardButton {
public:
    void Init(const PurchaseInfo& sale);
};

}  // namespace Rerorod
