#pragma once

#include <functional>
#include <memory>

#include "engine/objects/Component.h"

namespace Rerorod {

class ButtonWrapper;
class ProgressBar;
class TextWrapper;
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
    void OnFrame() override;

protected:
    virtual void ShowState(const PurchaseInfo& sale, int32_t remaining) = 0;

private:
    void Watch();
    void UpdateView();

    std::shared_ptr<const PurchaseInfo> _purchaseInfo;
    std::function<void()> _onAdEnded;
};

}  // namespace Rerorod
