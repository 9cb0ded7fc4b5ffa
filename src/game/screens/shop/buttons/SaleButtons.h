#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;
class ProgressBar;
class TextWrapper;
struct CurrencyChanged;
struct PurchaseInfo;

/// What the buttons of a sale that costs videos have in common, in its window and in the shop: they count the
/// videos, and show how many of them are watched.
class BaseSaleAdButton : public Engine::Component {
public:
    static constexpr const char* OneAdRemainingLocaleId = "Windows.SaleWindow.OneAdRemaining";
    static constexpr const char* MoreThenOneAdRemainingLocaleId = "Windows.SaleWindow.MoreThenOneAdRemaining";

    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Rerorod::ProgressBar> ProgressBar;
    Engine::Ref<TextWrapper> ProgressText;

    /// The action follows each video that was watched to its end.
    void Init(std::shared_ptr<const PurchaseInfo> sale, std::function<void()> onAdEnded);
    bool IsActive() const;

    void Validate() override;

protected:
    virtual void ShowState(const PurchaseInfo& sale, int32_t remaining) = 0;

private:
    void Watch();
    void UpdateView();

    std::shared_ptr<const PurchaseInfo> _purchaseInfo;
    std::function<void()> _onAdEnded;
};

/// In the sale's window.
class SaleAdButton : public BaseSaleAdButton {
public:
    static constexpr const char* OneAdWithMultiplierTextId =
        "Windows.SaleWindow.OneAdRemainingWithMultiplier";
    static constexpr const char* MoreThanOneAdTextWithMultiplier =
        "Windows.SaleWindow.MoreThanOneAdRemainingWithMultiplier";

    Engine::Ref<Engine::SceneObject> MoreThanOneAdTextRoot;
    Engine::Ref<LocaleTextDynamic> MoreThanOneAdText;
    Engine::Ref<Engine::SceneObject> OneAdRemainingRoot;
    Engine::Ref<LocaleTextDynamic> OneAdRemainingText;

private:
    void ShowState(const PurchaseInfo& sale, int32_t remaining) override;
};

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
