/*
 * Adds to the base button two alternative texts, one for several videos left and one for the last.
 * The base does the counting and calls ShowState to switch between them.
 */
#pragma once

#include "game/screens/shop/buttons/BaseSaleAdButton.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;
struct PurchaseInfo;

/// The button for a sale's videos in the sale's window.
class SaleAdButton : public BaseSaleAdButton {
public:
    // The two texts here replace the base's plain ones when the sale's multiplier is above 1.
    static constexpr const char* OneAdWithMultiplierTextId =
        "Windows.SaleWindow.OneAdRemainingWithMultiplier";
    static constexpr const char* MoreThanOneAdTextWithMultiplier =
        "Windows.SaleWindow.MoreThanOneAdRemainingWithMultiplier";

    Engine::Ref<Engine::SceneObject> MoreThanOneAdTextRoot;
    Engine::Ref<LocaleTextDynamic> MoreThanOneAdText;
    Engine::Ref<Engine::SceneObject> OneAdRemainingRoot;
    Engine::Ref<LocaleTextDynamic> OneAdRemainingText;

private:
    // It is reached through the base's UpdateView, on Init and after each successful video.
    void ShowState(const PurchaseInfo& sale, int32_t remaining) override;
};

}  // namespace Rerorod
